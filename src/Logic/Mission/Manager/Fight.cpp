// A mission's fight, from its script to its reward and the way back.

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Protocols/Post.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/ServerFight.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/WorldBroadcast.h"

#include <utility>

namespace qelvo {

namespace {

/// Lets the story speak before or after the present stage.
void offer_to_story(int missionId, bool afterStage, const std::function<void()>& goOn) {
    const int stage = client().getFightManager()->getFightController()->currentStage();
    bool handled = false;
    client().triggerManager.missionStageEvent(missionId, stage * 2 + (afterStage ? 1 : 0), handled, goOn);
    if (!handled)
        goOn();
}

} // namespace

const ResponseMissionReward& MissionManager::getMissionReward() const {
    return impl->reward;
}

MissionType MissionManager::getCurMissionType() const {
    return impl->curMissionType;
}

void MissionManager::Impl::fightMission(int missionId, const ResponseFightBody& body) {
    const TabRow row = tables.mission.getRow(missionId);
    const MissionMapInfo map = owner.getMissionMapInfo(missionId);

    ServerFight fight;
    if (row.isNullRow() ||
        !fight.startWithSouls(body, map.mapId, {}, LogPlace("MissionManager"), map.mapMask))
        return abandonFight();

    // Incidents stand on the mission's own map only.
    if (map.mapId == row.getInt("map_id", 0))
        client().getWorldBroadcast()->onMissionFightStart(missionId);
    enterFight(fight, missionId);
}

void MissionManager::Impl::abandonFight() {
    release_title_news();
    client().getPlayerManager()->markBadData();
}

void MissionManager::Impl::enterFight(ServerFight& fight, int missionId) {
    initFightEvent(fight, missionId);
    for (const char* window : {"mission_chapter", "mission_detail", "mission_endless"})
        client().uiSystem.closeWnd(window);
    registerBackToCurSceneEvent(fight);
    fight.enter();
}

void MissionManager::Impl::registerBackToCurSceneEvent(ServerFight& fight) {
    fight.reopenChapterOnReturn();
}

void MissionManager::Impl::initFightEvent(ServerFight& fight, int missionId) {
    removeAllRegistedEvent();
    const TabRow row = tables.mission.getRow(missionId);
    if (row.isNullRow())
        return abandonFight(); // it plays, and leaves by itself

    const int chapterId = row.getInt("chapter_id", 0);
    const int sectionId = row.getInt("section_id", 0);
    const int starsBefore = owner.getStarLevel(chapterId, sectionId);
    curMissionType = owner.getMissionType(chapterId, sectionId);
    setFightBaseInfo(chapterId, sectionId, missionId);

    rewardPending = true;
    FightController* controller = &fight.controller();
    controller->transitHook = [controller, missionId] {
        offer_to_story(missionId, false, controller->whileLoaded([controller] { controller->fight(); }));
    };
    fight.ownEnd(
        0,
        [this, missionId] {
            rewardPending = false;
            owner.updateMissionBuffData();
            processMissionReward(reward, missionId);
        },
        [missionId](const std::function<void()>& goOn) { offer_to_story(missionId, true, goOn); });

    fight.onResultClosed([this, missionId, chapterId, sectionId, starsBefore] {
        leaveResult(missionId, chapterId, sectionId, starsBefore);
    });
    fight.settleWith(submitSoulCollected);
    fightListeners.listen(client().getWorldBroadcast()->onFightExit, [this] {
        curMissionType = MissionType::none;
        // A script that breaks off ends the fight before its result.
        if (std::exchange(rewardPending, false))
            abandonFight();
        return true;
    });
}

void MissionManager::Impl::setFightBaseInfo(int chapterId, int sectionId, int missionId) const {
    const TabRow row = tables.mission.getRow(missionId);
    FightManager& fights = *client().getFightManager();

    if (missionId != endless.getMissionID()) {
        fights.setFightBaseInfo({.title = valueOf(chapterId, sectionId, &MissionSection::name),
            .missionBuff = true,
            .canUseBuff = row.getBool("can_use_buff", false)});
    } else {
        const std::string title =
            text("MISSION_THE_FLOOR_NUM", row.getString("name", ""), endless.getMissionCount());
        fights.setFightBaseInfo({.title = cut_utf8(title, 127), .selfBuff = true});
    }
}

void MissionManager::Impl::leaveResult(int missionId, int chapterId, int sectionId, int starsBefore) {
    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    const bool won = client().getFightManager()->getFightResult() != 0;
    const bool starsChanged = owner.getStarLevel(chapterId, sectionId) != starsBefore;
    const auto leave = [] { client().getWorldBroadcast()->onFightExit(); };

    bool handled = false;
    broadcast.onMissionFightFinished(chapterId, sectionId, won, starsChanged, handled, leave);
    if (handled)
        return;

    if (!won || missionId != endless.getMissionID())
        leave();
    else if (endless.getSelfAdditionOptions().empty())
        selectEnemyType();
    else
        selectSelfAddition();
}

void MissionManager::Impl::submitSoulCollected() {
    const FightController& controller = *client().getFightManager()->getFightController();
    if (controller.isSoulCollectorValid() && !controller.isReplay())
        post<JsonObject>("/mission/submit_soul", RequestSubmitSoul().set_count(controller.getSoulCollected()),
            LogPlace("MissionManager"), {}, {}, {.busy = false});
}

void MissionManager::Impl::processMissionReward(const ResponseMissionReward& won, int missionId) {
    const TabRow row = tables.mission.getRow(missionId);
    if (row.isNullRow())
        return;

    const int chapterId = row.getInt("chapter_id", 0);
    const int sectionId = row.getInt("section_id", 0);
    const auto section = chapters.getMissionSection(chapterId, sectionId);
    const int starsBefore = section ? section->starLevel : 0;
    const int stars = checkedStars(won.get_star());
    const bool starsRose = section && starsBefore < stars;
    if (starsRose)
        section->starLevel = stars;
    if (section && section->type == MissionType::activity)
        section->completeNum = checkedCount(won.get_complete());

    for (const auto& pets : {won.get_pets(), won.get_star_pets(), won.get_vip_pets(), won.get_buff_pets()})
        gain_pets(pets);

    // The window counts up from the character as it was, so it opens first.
    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    openAwardResultUI(chapterId, sectionId, owner.getMissionType(chapterId, sectionId));
    if (starsRose)
        broadcast.onSectionStarRaised(chapterId, sectionId, starsBefore, stars);
    upgradeCharacter(won);

    for (const ResponseNextMissionInfo& next : won.get_next_missions()) {
        if (const auto opened = sectionOf(next.get_mission_id())) {
            opened->isOpen = true;
            opened->vpCost = next.get_vp();
        }
    }
    broadcast.onMissionRewardDone();
}

void MissionManager::Impl::openAwardResultUI(int chapterId, int sectionId, MissionType type) {
    client().uiSystem.openWnd(
        "battle_result", {UIBattleResult::mission, chapterId, sectionId, static_cast<int>(type)});
}

void MissionManager::Impl::upgradeCharacter(const ResponseMissionReward& won) {
    // A reward that names no level must not take the character back to level 0.
    if (won.___exist("current_level"))
        client().player.getCharacter().npc->upgrade(won.get_current_level(), won.get_current_xp());
}

} // namespace qelvo
