#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

/// What the screen over a fight shows of it.
struct FightBaseInfo {
    std::string title = {};
    // Whose buffs the row shows; the first that is set counts.
    bool selfBuff = false;
    bool missionBuff = false;
    bool legionBuff = false;
    bool canUseBuff = false;
    /// Every speed is open, as in replays.
    bool freeSpeed = false;
};

/// A fight that the server has computed, with all that whoever starts it arranges. Only the script and the
/// map are needed.
struct FightPlan {
    /// Lets the fight wait for something, such as a dialogue, until it calls `goOn`.
    using Interlude = std::function<void(std::function<void()> goOn)>;

    ResponseFightBody script = {};
    int mapId = 0;
    bool mapMask = false;
    FightBaseInfo info = {};

    Interlude beforeStage = {}, afterStage = {};
    /// After the last stage, when the player has seen who won.
    Interlude beforeResult = {};
    /// "battle_result" opens with these arguments. Without any, the fight scene is left three seconds after
    /// the end.
    std::vector<long long> result = {};

    /// Takes what the server has granted. Runs once, also for a fight that can't be played or breaks off;
    /// else when the result has opened, which counts up from what the player had.
    std::function<void()> takeReward = {};
    /// Souls can be collected, where the script has any.
    bool souls = false;
    /// Gets those collected, once, before the fight is forgotten or played again.
    std::function<void(int count)> handInSouls = {};

    /// Runs in place of leaving the fight scene when the result is closed.
    std::function<void()> afterResult = {};
    /// The scene from before is back. Not for a fight that began in the fight scene.
    std::function<void()> onReturn = {};
};

/// An interlude that only takes time.
FightPlan::Interlude fight_pause(int seconds);

} // namespace qelvo
