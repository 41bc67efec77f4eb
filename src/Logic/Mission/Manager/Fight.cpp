// A mission's fight, from its script to its reward and the way back.

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Protocols/Post.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Wnd/Fights/Result/UIBattleResult.h"
#include "Logic/WorldBroadcast.h"

#include <utility>

namespace qelvo {

namespace {

/// Lets the story speak before or after the present stage.
FightPlan::Interlude story(int missionId, bool afterStage) {
    return [missionId, afterStage](const std::function<void()>& goOn) {
        // The stage is read when the interlude runs, since one plan serves all stages of the
        // fight.
        const int stage = client().getFightManager()->getFightController()->currentStage();
        bool handled = false;
        // Two numbers for each stage keep the moments apart: stage 1 gives 2 before it and 3 after
        // it, stage 2 gives 4 and 5.
        client().triggerManager.missionStageEvent(missionId, stage * 2 + (afterStage ? 1 : 0), handled, goOn);
        // Someone has to call `goOn`, or the fight waits for ever. A handler that sets `handled`
        // takes that on and may do so later.
        if (!handled)
            goOn();
    };
}

} // namespace

const ResponseMissionReward& MissionManager::getMissionReward() const {
    return impl->reward;
}

MissionType MissionManager::getCurMissionType() const {
    return impl->curMissionType;
}

bool MissionManager::Impl::fightMission(int missionId, const ResponseFightBody& script) {
    const TabRow row = tables.mission.getRow(missionId);
    // Without a row no fight can be set up, but the server has already granted the reward, so it
    // is paid at once instead of being lost.
    if (row.isNullRow()) {
        processMissionReward(reward, missionId);
        return false;
    }

    const MissionMapInfo map = owner.getMissionMapInfo(missionId);
    const bool begun = startFight(missionId, script, map);
    // Incidents stand on the mission's own map only.
    if (begun && map.mapId == row.getInt("map_id", 0))
        client().getWorldBroadcast()->onMissionFightStart(missionId);
    return begun;
}

bool MissionManager::Impl::startFight(
    int missionId, const ResponseFightBody& script, const MissionMapInfo& map) {
    const TabRow row = tables.mission.getRow(missionId);
    const int chapterId = row.getInt("chapter_id", 0);
    const int sectionId = row.getInt("section_id", 0);
    // Noted now because processMissionReward() raises the level during the fight's end.
    // leaveResult() compares against this value to see whether the stars changed.
    const int starsBefore = owner.getStarLevel(chapterId, sectionId);
    // Set before the plan is built, since the result window gets its type from here.
    curMissionType = owner.getMissionType(chapterId, sectionId);

    // The plan takes copies of the reward, the ids and the old stars. `reward` may be overwritten
    // by a later reply before the callbacks run, and they must still speak of this fight.
    const FightPlan plan{.script = script,
        .mapId = map.mapId,
        .mapMask = map.mapMask,
        .info = fightBaseInfo(missionId, row),
        .beforeStage = story(missionId, false),
        .afterStage = story(missionId, true),
        .result = {UIBattleResult::mission, chapterId, sectionId, static_cast<int>(curMissionType)},
        .takeReward = [this, missionId, won = reward] { processMissionReward(won, missionId); },
        .souls = true,
        .handInSouls = submitSoulCollected,
        .afterResult = [this, missionId, chapterId, sectionId,
                           starsBefore] { leaveResult(missionId, chapterId, sectionId, starsBefore); },
        .onReturn = [] { client().getWorldBroadcast()->onReturnFromFight(); }};
    return client().getFightManager()->start(plan, LogPlace("MissionManager"));
}

FightBaseInfo MissionManager::Impl::fightBaseInfo(int missionId, const TabRow& row) const {
    // The number of the present endless floor decides which kind of title and buffs the fight
    // gets. A mission without a section has an empty title.
    if (missionId != endless.getMissionID()) {
        const auto section = sectionOf(missionId);
        return {.title = section ? section->name : "",
            .missionBuff = true,
            .canUseBuff = row.getBool("can_use_buff", false)};
    }
    // The count is the one that updateEndlessRun() took from the same reply, so it has to run
    // before the fight is started.
    const std::string title =
        text("MISSION_THE_FLOOR_NUM", row.getString("name", ""), endless.getMissionCount());
    return {.title = cut_utf8(title, 127), .selfBuff = true};
}

void MissionManager::Impl::leaveResult(int missionId, int chapterId, int sectionId, int starsBefore) {
    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    const bool won = client().getFightManager()->getFightResult() != 0;
    const bool starsChanged = owner.getStarLevel(chapterId, sectionId) != starsBefore;
    const auto leave = [] { client().getWorldBroadcast()->onFightExit(); };

    bool handled = false;
    // `leave` is handed over so that a listener can finish the exit itself later. When it sets
    // `handled`, neither the exit nor the next floor is started here.
    broadcast.onMissionFightFinished(chapterId, sectionId, won, starsChanged, handled, leave);
    if (handled)
        return;

    // Only a won floor of a run still under way leads on to the next choice; everything else goes
    // back out of the fight.
    if (!won || missionId != endless.getMissionID() || !endless.isClimbing())
        return leave();

    // The server counts the souls of this floor when it computes the next.
    client().getFightManager()->settle();
    // With no gains on offer there is nothing to choose, so the player goes straight to the
    // enemies. Otherwise selectSelfAddition() leads there after its own choice.
    if (endless.getSelfAdditionOptions().empty())
        selectEnemyType();
    else
        selectSelfAddition();
}

void MissionManager::Impl::submitSoulCollected(int count) {
    // Sent without the busy sign and without a handler for the answer, so nothing waits for it.
    post<JsonObject>("/mission/submit_soul", RequestSubmitSoul().set_count(count), LogPlace("MissionManager"),
        {}, {}, {.busy = false});
}

void MissionManager::Impl::processMissionReward(const ResponseMissionReward& won, int missionId) {
    // Takes in the buff news that arrived in the meantime, even for a mission without a section.
    owner.updateMissionBuffData();
    if (const auto section = sectionOf(missionId)) {
        if (section->type == MissionType::activity)
            section->completeNum = checkedCount(won.get_complete());
        // Stars only ever rise here. A section with 2 stars keeps them after a result of 1, and a
        // reply of 7 is cut to 3 first.
        if (const int stars = checkedStars(won.get_star()); stars > section->starLevel) {
            // The exchange stores the new level and yields the old one, because the broadcast
            // needs both and its listeners should already find the new level in the section.
            const int before = std::exchange(section->starLevel, stars);
            client().getWorldBroadcast()->onSectionStarRaised(
                owner.getChapterOfMission(missionId), section->sectionId, before, stars);
        }
    }

    // The server splits the pets by the reason for which they were won; each list is added in the
    // same way.
    for (const auto& pets : {won.get_pets(), won.get_star_pets(), won.get_vip_pets(), won.get_buff_pets()})
        gain_pets(pets);
    upgradeCharacter(won);

    for (const ResponseNextMissionInfo& next : won.get_next_missions()) {
        // Opens what this victory unlocked and takes over its current price. A mission without a
        // section is skipped.
        if (const auto opened = sectionOf(next.get_mission_id())) {
            opened->isOpen = true;
            opened->vpCost = next.get_vp();
        }
    }
    // Comes last, so that listeners see the stars, pets, level and opened missions in their final
    // state.
    client().getWorldBroadcast()->onMissionRewardDone();
}

void MissionManager::Impl::upgradeCharacter(const ResponseMissionReward& won) {
    // A reward that names no level must not take the character back to level 0.
    if (won.___exist("current_level"))
        client().player.getCharacter().npc->upgrade(won.get_current_level(), won.get_current_xp());
}

} // namespace qelvo
