// How the TaskManager takes in what an accepted or committed task has brought.

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Managers/RoleUpgradeManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

/// The reply doesn't name these; their amounts come as news.
void add_promised(RewardLines& lines, const TaskReward& promised, const TaskModule& tables) {
    lines.amount(AwardKind::diamond, promised.diamond, "TASK_GET_DIAMOND");
    lines.amount(AwardKind::sp, promised.sp, "TASK_GET_SP");

    // Tickets come in two kinds, 0 for ordinary and 1 for limited, which differ in award kind and
    // name but share the image. A row with any other value is skipped.
    for (const TicketReward& reward : promised.tickets) {
        if (reward.limited != 0 && reward.limited != 1)
            continue;
        const Ticket& ticket = tables.getTickInfo(reward.type_id);
        lines.add({reward.limited ? AwardKind::limitedTicket : AwardKind::ticket, reward.count, nullptr,
                      ticket.image_path},
            text("TICKET_REWARD_ICON", reward.limited ? ticket.name_limit : ticket.name));
    }
}

/// A new level is celebrated first, then the award. A dialogue goes on after the last of them.
void gain_xp(const ResponseTaskReward& reward, const RewardLines& lines) {
    // Without a hero there is no level to compare, so neither the XP event nor the award lines
    // follow.
    const auto hero = client().player.getCharacter().npc;
    if (!hero)
        return;

    // Read before the upgrade, which overwrites both; the event and the level display need the old
    // values.
    const int oldLevel = hero->getLevel(), oldXp = hero->getXP();
    // Level and XP are taken over only as a pair. If one is missing, the hero stays as he is, but
    // the gain is still announced.
    if (reward.___exist("current_level") && reward.___exist("current_xp"))
        hero->upgrade(reward.get_current_level(), reward.get_current_xp());
    client().taskManager.taskXpGained(oldLevel, oldXp, reward.get_delta_xp());

    // The lines are captured by value because the celebration may outlast this call. When there is
    // nothing to show, no award window can resume the story later, so it is resumed here.
    client().roleUpgradeManager.updateCurrentLevel(oldLevel, hero->getLevel(), [lines] {
        if (!lines.show())
            client().plotManager.resumeEvent();
    });
}

} // namespace

void TaskManager::handleReward(int taskId, const ResponseTaskReward& reward, bool fromCommit) {
    RewardLines lines;
    lines.pets(reward.get_pets());
    lines.materials(reward.get_material());
    // What the tables promise is due on completion, so accepting a task adds none of it, even if
    // the reply carries a reward.
    if (fromCommit)
        add_promised(
            lines, module->getTaskRewardById(module->getTaskInfoById(taskId).accomplish_reward_id), *module);

    if (reward.___exist("delta_xp"))
        gain_xp(reward, lines);

    // The unlocks don't depend on XP: they are taken in whether or not the reply has brought any.
    for (const int chapter : reward.get_unlocked_plots())
        unlockPlot(chapter);
    for (const int function : reward.get_unlocked_funcs())
        client().functionManager.unlockFunction(function, false);
    // A mission is opened only when both its id and its `vp` are given; an incomplete entry is
    // skipped without stopping the rest.
    for (const auto& mission : reward.get_next_missions())
        if (mission.___exist("mission_id") && mission.___exist("vp"))
            client().missionManager.openMission(mission.get_mission_id(), mission.get_vp());
    if (reward.___exist("reputation")) {
        const ResponseReputationReward reputation = reward.get_reputation();
        client().reputationManager.showReputationReward(reputation.get_type_id(), reputation.get_value());
    }
}

} // namespace qelvo
