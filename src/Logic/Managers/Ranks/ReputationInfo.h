#pragma once

#include <map>

namespace qelvo {

/// The player's reputation of one type.
struct ReputationInfo {
    int typeId = 0;
    int level = 0;
    int current = 0;
    int max = 0;
    int total = 0;
    std::map<int, bool> receivedBoxes = {}; // by box type
};

} // namespace qelvo
