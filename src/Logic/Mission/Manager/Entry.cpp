// From the press on the fight button to the server's answer.

#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Missions/MissionEntry.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/Manager/MissionManagerImpl.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <optional>

namespace qelvo {

namespace {

using Ret = ResponseMissionData::Ret;

// Maps the server's refusals to text keys. A code without an entry here is shown by
// processEnterMissionRetCode() as an unknown error with its number, so a new code needs a row to
// get its own message.
constexpr RetText refusals[] = {
    {Ret::notOpen, "MISSION_NOT_OPEN"},
    {Ret::levelLow, "MISSION_CHARACTER_LEVEL_LOW"},
    {Ret::noVP, "MISSION_NO_VP"},
    {Ret::tooManyPets, "MISSION_PET_NUM_OVERFLOW"},
    {Ret::noTeam, "MISSION_NO_FOLLOW_PET"},
    {Ret::noTimes, "MISSION_NO_ENTER_TIMES"},
    {Ret::noNextMission, "MISSION_NO_NEXT_MISSION"},
    {Ret::unknownMission, "MISSION_MISSION_ID_ERROR"},
    {Ret::taskNotAccepted, "MISSION_TASK_NOT_ACCEPT"},
    {Ret::taskNotDone, "MISSION_TASK_NOT_DONE"},
    {Ret::noTicket, "MISSION_TASK_NO_TICKET"},
};

/// A mission that belongs to tasks is open only while one of them is under way.
std::optional<std::string> task_refusal(const std::vector<int>& taskIds) {
    const TaskManager& tasks = client().taskManager;
    // With false it looks for a task still being worked on, with true for one that is completed
    // but still counted as going.
    const auto any = [&tasks, &taskIds](bool completed) {
        return std::any_of(taskIds.begin(), taskIds.end(),
            [&tasks, completed](int id) { return tasks.isTaskGoing(id, completed); });
    };

    // One unfinished task is enough. With tasks 7 and 9, where 7 is completed and 9 is not, the
    // mission is open; the test for completed tasks must therefore come second.
    if (taskIds.empty() || any(false))
        return std::nullopt;
    if (any(true))
        return text("TASK_OF_MISSION_COMPLETED");

    // Only the first task of the list is named, even when several would open the mission.
    std::string message = text("TASK_OF_MISSION_NOT_ACCEPT");
    return strings::str_replace_all(message, "%s", tasks.getTaskName(taskIds.front()));
}

} // namespace

void MissionManager::enterMission(int chapterId, int sectionId, bool useDiamond) {
    // Captures by value, because a listener of the broadcast may keep the request and call it
    // after this function has returned.
    const auto request = [this, chapterId, sectionId, useDiamond] {
        impl->requestEnterMission(chapterId, sectionId, useDiamond);
    };
    bool handled = false;
    client().getWorldBroadcast()->onMissionEntering(chapterId, sectionId, handled, request);
    // A listener that sets `handled` takes over the duty to call `request`; calling it here as
    // well would enter the mission twice.
    if (!handled)
        request();

    // Each entry replaces the hook, so fighting again means the mission entered last. Whether
    // diamonds pay is decided anew each time and not taken from the first entry.
    client().getFightManager()->fightAgainHook = [this, chapterId, sectionId](bool forDiamonds) {
        // The server counts the souls of this fight when it computes the next.
        client().getFightManager()->settle();
        enterMission(chapterId, sectionId, forDiamonds);
    };
}

void MissionManager::Impl::requestEnterMission(int chapterId, int sectionId, bool useDiamond) {
    // An unknown section, or below a mission without a row, ends the attempt without a message.
    // The checks after them do tell the player why.
    const auto section = chapters.getMissionSection(chapterId, sectionId);
    if (!section)
        return;

    client().triggerManager.recordCurrentTask(section->missionId);
    const TabRow row = tables.mission.getRow(section->missionId);
    if (row.isNullRow())
        return;

    if (const auto refusal = task_refusal(row.getInts("rely_on_task_ongoing")))
        return refuse_fight(*refusal);

    // Only a warning: vitality comes back with time, so the server may know of more.
    if (!useDiamond && client().player.getVP().getValue() < static_cast<unsigned>(section->vpCost))
        refuse_fight(text("MISSION_NO_VP"));

    if (hasTooManyPets())
        return refuse_fight(text("MISSION_PET_NUM_OVERFLOW"));
    requestEnterMission(section->missionId, useDiamond);
}

void MissionManager::Impl::requestEnterMission(int missionId, bool useDiamond) {
    request_fight<ResponseEnterMission>("/mission/request_enter_mission",
        RequestEnterMission().set_mission_id(missionId).set_use_diamond(useDiamond), at(549),
        [this](ResponseEnterMission& reply) { return processEnterMission(reply); }, {"mission"},
        {.busyAtOnce = true});
}

bool MissionManager::Impl::processEnterMission(const ResponseEnterMission& reply) {
    const ResponseMissionData mission = reply.get_mission();
    if (!processEnterMissionRetCode(mission.get_ret()))
        return false;

    // Stored before fightMission(), which reads it in both cases: it goes into the plan of the
    // fight, or is paid out directly when the mission has no row.
    reward = reply.get_reward();
    return fightMission(mission.get_mission_id(), reply.get_fight());
}

bool MissionManager::Impl::processEnterMissionRetCode(int ret) {
    // A sweep passes as a success here. processEndlessReply() tells the two apart afterwards.
    if (ret == Ret::success || ret == Ret::swept)
        return true;

    const RetText* known = find_by(refusals, ret, &RetText::ret);
    refuse_fight(known ? text(known->key) : text("UNKNOWN_ERROR", ret));
    return false;
}

bool MissionManager::Impl::hasTooManyPets() {
    // Holding exactly the maximum is still allowed: with a limit of 100, the 100th pet passes and
    // the 101st is refused.
    return client().player.getPets().size() > NpcSetting::getSingleton().max_pet_num;
}

} // namespace qelvo
