#pragma once

#include "Foundation/Event.h"

namespace qelvo {

/// Rewards that wait for the player to fetch them. None so far.
class AwardsManager {
public:
    void init() {}

    bool hasNewAward() const { return false; }

    /// Whether any award waits.
    Event<bool> newAwardStateChanged;
};

} // namespace qelvo
