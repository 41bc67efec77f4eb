#pragma once

#include <vector>

namespace qelvo {

/// News about a designation; on a player's card, the one that they wear.
struct DesigTipsInfo {
    int id = -1;
    int seriesLevel = 1;
    bool isNew = false;
    std::vector<int> specialIds = {}; // of the active special effects
};

struct DesigSeriesTipInfo {
    int series = 0;
    int exp = 0;      // gained
    int newLevel = 0; // 0 when the level didn't rise
};

/// The news that waits to be shown: at most one tip for each designation, and one for each series.
struct DesigTipManager {
    std::vector<DesigTipsInfo> designations;
    std::vector<DesigSeriesTipInfo> series;
};

/// When news about designations is shown. Who starts a fight holds it back, and the battle result shows it.
enum class DesigTipTimeType { atOnce, afterFight };

/// The kind of fight that is about to start. 6 and 7 are valid, too, and have no fight yet.
enum class DesigFightType {
    none = 0,
    normalMission = 1,   // mission type 1
    endlessMission = 2,  // mission type 3
    activityMission = 3, // mission type 2
    conquest = 4,
    arena = 5,
    ticketMission = 8, // mission type 4
};

/// The player was warned that this designation doesn't count in such fights.
struct DesigUsageTipedInfo {
    int id = -1;
    DesigFightType fightType = DesigFightType::none;

    bool operator==(const DesigUsageTipedInfo&) const = default;
};

} // namespace qelvo
