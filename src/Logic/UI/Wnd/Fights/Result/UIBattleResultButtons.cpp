// The ways out of the battle result: back, again, the replay, or to where the player can grow stronger.

#include "Engine/Base/Clock.h"
#include "Foundation/Calls.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/StrategyVideoManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/EntryButtons.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

void close_fight_overlay() {
    client().uiSystem.closeWnd("fight_scene");
}

void fight_again(bool useDiamond) {
    call_copy(client().getFightManager()->fightAgainHook, useDiamond);
}

} // namespace

void UIBattleResult::refreshFightAgain() {
    const size_t argumentCount = getWndArgs().size();
    if (argumentCount > 4)
        return;

    if (argumentCount >= 3) {
        const MissionSummary& summary = *client().missionManager.getMissionSummary(chapterId, sectionId);
        if (summary.missionType == MissionType::endless)
            btnRestart->setVisible(false);
        else if (summary.missionType == MissionType::activity)
            refreshRestartForActivity(summary.vpCost);
        else if (summary.missionType == MissionType::common)
            refreshRestartForCommon(summary.vpCost);
    }
    client().designationManager.startShowDesigs();
}

void UIBattleResult::refreshRestartForCommon(int vpCost) {
    if (!lacks_vitality(vpCost))
        return enable_unless(btnRestart, {});

    enable_unless(btnRestart, refuse_offering_vitality());
    prepare_diamond_button(*btnCostDiamond, DiamondEntry::forCommonMission(vpCost), chapterId, sectionId, [] {
        close_fight_overlay();
        fight_again(true);
    });
}

void UIBattleResult::refreshRestartForActivity(int vpCost) {
    const bool vitalityShort = lacks_vitality(vpCost);
    const bool entriesUsedUp = lacks_entries(chapterId, sectionId);
    if (!vitalityShort && !entriesUsedUp)
        return enable_unless(btnRestart, {});

    const DiamondEntry entry = DiamondEntry::forActivityMission(vpCost, vitalityShort, entriesUsedUp);
    prepare_diamond_button(*btnCostDiamond, entry, chapterId, sectionId, [] { fight_again(true); });

    // Where not even diamonds would do, the button stays as it is and the server refuses.
    if (!entriesUsedUp)
        enable_unless(btnRestart, refuse_offering_vitality());
    else if (!entry.refusalKey)
        enable_unless(btnRestart, refuse_with(text("MISSION_NO_ENTER_TIMES")));
}

void UIBattleResult::onBtnOk() {
    client().getWorldBroadcast()->onBattleResultClosed();
    close_fight_overlay();
    hide();
}

/// The button may come up under a finger that still taps, and costs vitality. So it counts only once the hand
/// has rested, or has gone on for a second.
void UIBattleResult::onBtnRestart() {
    constexpr double restTime = 0.4, longestPause = 1;
    const double now = engine::Clock::instance().seconds();
    const double countsFrom = std::min(tappedAt + restTime, shownAt + longestPause);
    tappedAt = now;
    if (now < countsFrom)
        return;

    // Like the one before it, the window stays until the new fight closes it.
    close_fight_overlay();
    if (mode == ResultMode::reward)
        fight_again(false);
    else
        call_copy(client().nearbyPlayerManager.restartFightHandler);
}

void UIBattleResult::onBtnReplay() {
    client().getFightManager()->replay(std::vector(getWndArgs()));
}

void UIBattleResult::onBtnTurn() {
    if (petCardCount > 0)
        panelFlip.runAction(slideSeconds);
}

void UIBattleResult::onBattleFailToStrategy() {
    if (noStrategy)
        return leaveFor("setting", 1);

    client().strategyVideoManager.updateStrayegyVideo(
        client().missionManager.getMissionID(chapterId, sectionId));
    leaveFor("strategy_video");
}

/// The window opens once the scene from before the fight is back.
void UIBattleResult::leaveFor(const char* window, long long argument) {
    const SceneManager& scenes = client().sceneManager;
    if (std::shared_ptr<Scene> before; scenes.find(before, scenes.getPrevSceneName()))
        before->pushEnterSceneEvent([window, argument] { client().uiSystem.openWnd(window, {argument}); });

    client().getWorldBroadcast()->onBattleResultClosed();
    hide();
}

} // namespace qelvo
