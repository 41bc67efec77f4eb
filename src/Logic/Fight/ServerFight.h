#pragma once

#include "Foundation/Log.h"
#include "Logic/Fight/FightManager.h"

#include <functional>
#include <string>
#include <vector>

namespace qelvo {

/// The way into a fight that the server has computed, and the way back:
///
///     ServerFight fight;
///     if (!fight.start(reply.get_fight(), mapId, {.title = name}, LogPlace("WorldBossManager")))
///         return;
///     fight.ownEnd(2, [] { client().uiSystem.openWnd("battle_result", {kind}); });
///     fight.reopenOnReturn("world_boss");
///     fight.enter();
///
/// Without `ownEnd` the fight scene is left three seconds after the end. With it the player stays until
/// `onFightExit` is raised, which closing the result (`onBattleResultClosed`) does.
///
/// It holds nothing itself, and may go at once: what it arranges lasts until the next fight starts.
class ServerFight {
public:
    /// Lets the fight wait for something, such as a dialogue, until it calls `goOn`.
    using Interlude = std::function<void(std::function<void()> goOn)>;

    /// Loads the fight, without souls. False, with a line in the log and nothing arranged, when it is
    /// refused.
    bool start(const ResponseFightBody& body, int mapId, const FightBaseInfo& info, const LogPlace& place,
        bool mapMask = false);
    /// The same with souls, where the script has them.
    bool startWithSouls(const ResponseFightBody& body, int mapId, const FightBaseInfo& info,
        const LogPlace& place, bool mapMask = false);

    // Between `start` and `enter`:

    FightController& controller() const;
    /// At the end of each stage: the interlude if there is one, a wait (0 is one frame),
    /// `stageEndEvent(true)`, and then the next stage or, after the last, `finished`. A stage that can't be
    /// prepared raises `onFightExit`.
    void ownEnd(int waitSeconds, std::function<void()> finished, Interlude interlude = {});
    /// Runs once in place of raising `onFightExit` when the result is closed.
    void onResultClosed(std::function<void()> handler);
    /// Runs once while the controller still knows the fight: before it is left, replayed or followed by
    /// another, or at `settle`. For handing in the souls.
    void settleWith(std::function<void()> settlement);
    /// Runs when the present scene is entered again. Nothing happens when that is the fight scene already.
    void onReturn(std::function<void()> callback);
    void reopenOnReturn(const std::string& window, std::vector<long long> args = {});
    /// Leads back into the chapter that was open last.
    void reopenChapterOnReturn();

    /// Goes to the fight scene.
    void enter();

    /// Runs the settlement of the present fight now, unless it has run.
    static void settle();
};

bool is_in_fight_scene();
/// A map id for a fight that has no place of its own: one of those that all fights share.
constexpr int firstSharedMap = 1, lastSharedMap = 10;
int random_fight_map();

} // namespace qelvo
