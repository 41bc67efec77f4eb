// From the press on the fight button to the server's answer.

#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Strings.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/ServerFight.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <optional>

namespace qelvo {

namespace {

constexpr std::pair<MissionRet, const char*> refusals[] = {
    {MissionRet::notOpen, "MISSION_NOT_OPEN"},
    {MissionRet::levelLow, "MISSION_CHARACTER_LEVEL_LOW"},
    {MissionRet::noVP, "MISSION_NO_VP"},
    {MissionRet::tooManyPets, "MISSION_PET_NUM_OVERFLOW"},
    {MissionRet::noTeam, "MISSION_NO_FOLLOW_PET"},
    {MissionRet::noTimes, "MISSION_NO_ENTER_TIMES"},
    {MissionRet::noNextMission, "MISSION_NO_NEXT_MISSION"},
    {MissionRet::unknownMission, "MISSION_MISSION_ID_ERROR"},
    {MissionRet::taskNotAccepted, "MISSION_TASK_NOT_ACCEPT"},
    {MissionRet::taskNotDone, "MISSION_TASK_NOT_DONE"},
    {MissionRet::noTicket, "MISSION_TASK_NO_TICKET"},
};

/// Who wanted to fight again is still in the fight scene, and needs a way out of it.
void tell_refusal(const std::string& message) {
    if (!is_in_fight_scene())
        return toast_text(message);

    inform(message, [] { client().getWorldBroadcast()->onBattleResultClosed(); });
}

/// A mission that belongs to tasks is open only while one of them is under way.
std::optional<std::string> task_refusal(const std::vector<int>& taskIds) {
    const TaskManager& tasks = client().taskManager;
    const auto any = [&tasks, &taskIds](bool completed) {
        return std::any_of(taskIds.begin(), taskIds.end(),
            [&tasks, completed](int id) { return tasks.isTaskGoing(id, completed); });
    };

    if (taskIds.empty() || any(false))
        return std::nullopt;
    if (any(true))
        return text("TASK_OF_MISSION_COMPLETED");

    std::string message = text("TASK_OF_MISSION_NOT_ACCEPT");
    return strings::str_replace_all(message, "%s", tasks.getTaskName(taskIds.front()));
}

} // namespace

void MissionManager::enterMission(int chapterId, int sectionId, bool useDiamond) {
    hold_title_news();

    const auto request = [this, chapterId, sectionId, useDiamond] {
        if (!impl->requestEnterMission(chapterId, sectionId, useDiamond))
            release_title_news();
    };
    bool handled = false;
    client().getWorldBroadcast()->onMissionEntering(chapterId, sectionId, handled, request);
    if (!handled)
        request();

    client().getFightManager()->fightAgainHook = [this, chapterId, sectionId](bool forDiamonds) {
        ServerFight::settle();
        enterMission(chapterId, sectionId, forDiamonds);
    };
}

bool MissionManager::Impl::requestEnterMission(int chapterId, int sectionId, bool useDiamond) {
    const auto section = chapters.getMissionSection(chapterId, sectionId);
    if (!section)
        return false;

    client().triggerManager.recordCurrentTask(section->missionId);
    const TabRow row = tables.mission.getRow(section->missionId);
    if (row.isNullRow())
        return false;

    if (const auto refusal = task_refusal(row.getInts("rely_on_task_ongoing"))) {
        tell_refusal(*refusal);
        return false;
    }

    // Only a warning: vitality comes back with time, so the server may know of more.
    if (!useDiamond && client().player.getVP().getValue() < static_cast<unsigned>(section->vpCost))
        tell_refusal(text("MISSION_NO_VP"));

    if (hasTooManyPets()) {
        tell_refusal(text("MISSION_PET_NUM_OVERFLOW"));
        return false;
    }
    return requestEnterMission(section->missionId, useDiamond);
}

bool MissionManager::Impl::requestEnterMission(int missionId, bool useDiamond) {
    post<ResponseEnterMission>("/mission/request_enter_mission",
        RequestEnterMission().set_mission_id(missionId).set_use_diamond(useDiamond), at(549),
        [this](ResponseEnterMission& reply) { processEnterMission(reply); }, {"mission"},
        {.busyAtOnce = true, .onEnd = releaseTitleNewsUnless});
    return true;
}

void MissionManager::Impl::processEnterMission(const ResponseEnterMission& reply) {
    const ResponseMissionData mission = reply.get_mission();
    if (!processEnterMissionRetCode(mission.get_ret()))
        return release_title_news();

    reward = reply.get_reward();
    fightMission(mission.get_mission_id(), reply.get_fight());
}

bool MissionManager::Impl::processEnterMissionRetCode(int ret) {
    const MissionRet code{ret};
    if (code == MissionRet::success || code == MissionRet::swept)
        return true;

    const auto* known = std::find_if(std::begin(refusals), std::end(refusals),
        [code](const auto& refusal) { return refusal.first == code; });
    tell_refusal(known != std::end(refusals) ? text(known->second) : text("UNKNOWN_ERROR", ret));
    return false;
}

bool MissionManager::Impl::hasTooManyPets() {
    return client().player.getPets().size() > NpcSetting::getSingleton().max_pet_num;
}

void MissionManager::Impl::releaseTitleNewsUnless(bool answered) {
    if (!answered)
        release_title_news();
}

} // namespace qelvo
