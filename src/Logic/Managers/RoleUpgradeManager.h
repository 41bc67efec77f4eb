#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"

#include <functional>

namespace qelvo {

/// Celebrates new levels of the player's character. The server has already granted what they bring.
class RoleUpgradeManager : private virtual FinalClass<RoleUpgradeManager, true> {
public:
    /// Level reached, skill points and vitality gained.
    Event<int, int, int> onLevelUp;

    /// `goOn` runs when the celebration is over; at once when there is nothing to celebrate.
    void updateCurrentLevel(int oldLevel, int newLevel, std::function<void()> goOn);
};

} // namespace qelvo
