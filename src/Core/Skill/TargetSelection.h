#pragma once

#include <string>

namespace qelvo {

class RandomNumberGenerator;

/// Whom a skill hits.
struct TargetSelection {
    std::string mode; // "all", "random", "forward" (from the first place on) or "backward"
    int number = 0;   // of targets; below 1 counts as 1
};

/// Marks the places that are hit, out of `count`, which is at most 6.
void select_target(const TargetSelection& selection, bool flags[], int count, RandomNumberGenerator& random);

} // namespace qelvo
