/*
 * Loads a fight into the FightManager and arranges there how its stages follow each other and how
 * the player gets back. Closing the result runs a handler if one is set, and otherwise raises
 * onFightExit, which settles, resets the controller and leaves the fight scene. With ownEnd, each
 * stage end passes through the hook, the interlude and the wait to go_on_after_stage. A start must
 * have succeeded before the controller is used, and return callbacks must be set before entering.
 */
#include "Logic/Fight/ServerFight.h"

#include "Foundation/Calls.h"
#include "Foundation/Random.h"
#include "Foundation/Values.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <array>

namespace qelvo {

namespace {

constexpr int fightKind = 3;

FightManager& manager() {
    return *client().getFightManager();
}

// Returns true only for FIGHT_OK. Other codes are logged, with a reason where the table has one
// and as a number otherwise.
bool processFightRetCode(int code, const LogPlace& place) {
    constexpr std::array<const char*, 7> reasons = {nullptr, "战斗还在进行中", "战斗已经结束",
        "攻方的主角不合法", "守方的主角不合法", "攻方宠物不合法", "守方宠物不合法"};
    if (code == FIGHT_OK)
        return true;

    if (const char* reason = value_at(reasons, code))
        LOG_LINE(ERROR, place, "%s\n\n", reason);
    else
        LOG_LINE(ERROR, place, "createFight retCode = %d\n\n", code);
    return false;
}

bool beginFightStage(FightController& fight) {
    const LogPlace place("ServerFight");
    // A refused prepare ends the step here, and transit isn't called.
    return processFightRetCode(fight.prepare(), place) && processFightRetCode(fight.transit(), place);
}

void go_on_after_stage(FightController& fight, const std::function<void()>& finished) {
    // The end of the stage is announced before asking whether the fight is finished. If the next
    // stage can't begin, the exit is raised so that the player isn't left in a fight that has
    // stopped.
    fight.stageEndEvent(true);
    if (fight.isFinished())
        call_copy(finished);
    else if (!beginFightStage(fight))
        client().getWorldBroadcast()->onFightExit();
}

} // namespace

bool ServerFight::start(const ResponseFightBody& body, int mapId, const FightBaseInfo& info,
    const LogPlace& place, bool mapMask) {
    if (!startWithSouls(body, mapId, info, place, mapMask))
        return false;
    // Comes after the load, so a refused fight leaves the collector's setting alone.
    controller().setSoulCollectorValid(false);
    return true;
}

bool ServerFight::startWithSouls(const ResponseFightBody& body, int mapId, const FightBaseInfo& info,
    const LogPlace& place, bool mapMask) {
    FightController* fight = nullptr;
    if (!processFightRetCode(manager().createFight(&fight, mapId, fightKind, body, true, mapMask), place))
        return false;
    manager().setFightBaseInfo(info);

    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    manager().starterListeners.listen(broadcast.onBattleResultClosed, [&broadcast] {
        // The handler is looked up when the result closes, so it can still be set after the start.
        if (manager().resultClosedHandler)
            call_once(manager().resultClosedHandler);
        else
            broadcast.onFightExit();
    });
    manager().starterListeners.listen(broadcast.onFightExit, [fight] {
        manager().starterListeners.clear();
        // Settling has to come before the reset, because the settlement may still read the fight
        // from the controller.
        settle();
        fight->reset();
        if (is_in_fight_scene())
            client().sceneManager.popToPrevScene();
    });
    return true;
}

FightController& ServerFight::controller() const {
    return *manager().getFightController();
}

void ServerFight::ownEnd(int waitSeconds, std::function<void()> finished, Interlude interlude) {
    FightController& fight = controller();
    auto goOn =
        fight.whileLoaded([&fight, finished = std::move(finished)] { go_on_after_stage(fight, finished); });
    auto wait = [waitSeconds, goOn] { Application::getSingleton().setTimeout(Seconds(waitSeconds), goOn); };

    // The hook runs once for each stage, so it keeps its wait and hands the interlude a copy. With
    // 2 seconds and three stages there are three waits, and `finished` follows the last.
    fight.stageEndHook = [wait, interlude = std::move(interlude)] {
        if (interlude)
            interlude(wait);
        else
            wait();
    };
}

void ServerFight::onResultClosed(std::function<void()> handler) {
    manager().resultClosedHandler = std::move(handler);
}

void ServerFight::settleWith(std::function<void()> settlement) {
    // Replaces an earlier settlement without running it.
    manager().settlement = std::move(settlement);
}

void ServerFight::settle() {
    call_once(manager().settlement);
}

void ServerFight::onReturn(std::function<void()> callback) {
    std::shared_ptr<Scene> scene;
    // The callback is tied to the scene running now, which is why this has to come before entering
    // the fight. Without a running scene it is dropped.
    if (!is_in_fight_scene() && client().sceneManager.getRunningScene(scene))
        scene->pushEnterSceneEvent(std::move(callback));
}

void ServerFight::reopenOnReturn(const std::string& window, std::vector<long long> args) {
    onReturn([window, args = std::move(args)] { client().uiSystem.openWnd(window, args); });
}

void ServerFight::reopenChapterOnReturn() {
    onReturn([] { client().getWorldBroadcast()->onReturnFromFight(); });
}

void ServerFight::enter() {
    controller().enterFight();
}

bool is_in_fight_scene() {
    return client().sceneManager.getRunningSceneName() == "fight";
}

int random_fight_map() {
    static RandomNumberGenerator random;
    return random.between(firstSharedMap, lastSharedMap);
}

} // namespace qelvo
