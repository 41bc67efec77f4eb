#pragma once

#include "Foundation/Event.h"

namespace qelvo {

/// Celebrates a new level of the player's character. Nobody celebrates so far.
class RoleUpgradeManager {
public:
    /// Level reached, skill points and vitality gained.
    Event<int, int, int> onLevelUp;
};

} // namespace qelvo
