/*
 * Looks up what a task asks for, whether it can be offered and what it gives, and pays out
 * rewards. Some facts come from the game's own loaded tables, others from columns read here on
 * first use and then kept. Whether a task is offered or completed is worked out afresh from the
 * account's record. `give_task_reward` changes the account and gathers in one reply what came of
 * it; its last step, `unlock_by_reward`, can also be called alone.
 */
#include "desktop/Server/World/Tasks/TaskBook.h"

#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "desktop/Server/World/Missions/Missions.h"
#include "desktop/Server/World/Ranks/Reputation.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

// One of these is drawn for a reward row that has a `reward_id`.
constexpr int surprisePets[] = {501, 601, 701, 801};

/// One column of a table, by the rows' ids.
template<class Value> class Column {
public:
    // Reads the whole table at construction. If the file can't be opened, the column stays empty
    // and each id gets the default value.
    Column(const char* path, const std::function<Value(const TabRow&)>& read) {
        TabFile table;
        if (table.open(path))
            table.forEach([&](const TabRow& row) { values[row.getInt("id", -1)] = read(row); });
    }

    // An id without a row gets a default value, such as an empty text or 0, which is stored on the
    // way. References handed out earlier stay valid, as a map doesn't move its entries.
    const Value& operator[](int id) { return values[id]; }

private:
    std::map<int, Value> values;
};

const std::string& how_offered(int taskId) {
    static Column<std::string> column(
        "common/settings/task/task.txt", [](const TabRow& row) { return row.getString("offered", ""); });
    return column[taskId];
}

struct RewardExtras {
    std::vector<int> functions;
    int reputation = 0;
};

const RewardExtras& extras_of(int rewardId) {
    static Column<RewardExtras> column("common/settings/task/task_reward.txt", [](const TabRow& row) {
        return RewardExtras{row.getInts("unlock_funcs"), row.getInt("reputation", 0)};
    });
    return column[rewardId];
}

Reward amounts_and_pets(const TaskReward& row) {
    // Negative amounts in the table count as nothing.
    const auto some = [](int amount) { return std::max(amount, 0); };
    Reward reward{.xp = some(row.exp),
        .coin = some(row.coin),
        .diamond = some(row.diamond),
        .vp = some(row.vp),
        .skillPoints = some(row.sp)};
    // The list holds type, count and level, in that order: {2001, 3, 1} is three pets of level 1.
    // If it isn't empty, all three must be there.
    if (!row.certain_pet.empty())
        reward.pets.push_back(
            {.typeId = row.certain_pet[0], .level = row.certain_pet[2], .count = row.certain_pet[1]});
    if (row.reward_id != -1)
        reward.pets.push_back({one_of(surprisePets)});
    return reward;
}

} // namespace

const TaskModule& task_tables() {
    return client().taskManager.getTaskModule();
}

std::vector<TaskProgress> steps_of(int taskId) {
    std::vector<TaskProgress> steps;
    for (const int id : task_tables().getTaskInfoById(taskId).accomplish_condition_id)
        steps.push_back(task_tables().getTaskProgressById(id));
    return steps;
}

// A step without an entry stands at 0, so one whose goal is 0 is done from the start.
bool AcceptedTask::isDone(const TaskProgress& step) const {
    const auto found = progress.find(step.id);
    return (found == progress.end() ? 0 : found->second) >= step.dest_progress;
}

// A task without steps counts as completed.
bool is_completed(int taskId, const AcceptedTask& task) {
    const std::vector<TaskProgress> steps = steps_of(taskId);
    return std::all_of(
        steps.begin(), steps.end(), [&task](const TaskProgress& step) { return task.isDone(step); });
}

bool is_daily(int taskId) {
    return how_offered(taskId) == "daily";
}

bool is_invitation(int taskId) {
    return how_offered(taskId) == "invitation";
}

bool is_offered(const TaskRecord& record, int taskId) {
    const TaskInfo& task = task_tables().getTaskInfoById(taskId);
    if (task.id == -1 || record.accepted.contains(taskId) || how_offered(taskId) == "incident")
        return false;
    // A daily task is barred only by having been done today, any other by having been done ever.
    if ((is_daily(taskId) ? record.doneToday : record.done).contains(taskId))
        return false;
    // `done` also for daily ones: having finished them on an earlier day is enough.
    return std::all_of(task.relyon_task_id.begin(), task.relyon_task_id.end(),
        [&record](int earlier) { return record.done.contains(earlier); });
}

const std::string& counted_by(int stepId) {
    static Column<std::string> column("common/settings/task/accomplish_condition.txt",
        [](const TabRow& row) { return row.getString("counts", ""); });
    return column[stepId];
}

int reward_of_choice(int stepId, int choice) {
    static Column<std::pair<int, int>> column("common/settings/task/make_choice.txt", [](const TabRow& row) {
        return std::pair(row.getInt("first_reward", 0), row.getInt("second_reward", 0));
    });
    const auto& [first, second] = column[task_tables().getTaskProgressById(stepId).param];
    // Anything but 1 takes the second; `settle` lets only 1 and 2 through.
    return choice == 1 ? first : second;
}

// Can be called several times with the same `told`: XP adds up, so 100 and then 50 gives 150,
// while level and current XP are those after the last call.
void give_task_reward(Account& account, int rewardId, int chapter, ResponseTaskReward& told) {
    const TaskReward& row = task_tables().getTaskRewardById(rewardId);
    const Reward reward = amounts_and_pets(row);
    const Granted granted = grant(account, reward);

    // Also without XP: the game shows the award only after it has counted that.
    told.set_delta_xp(told.get_delta_xp() + reward.xp)
        .set_current_level(granted.level)
        .set_current_xp(granted.xp);
    for (const auto& pet : granted.petsAs<ResponseTaskRewardPets>())
        told.add_pets(pet);
    for (const MaterialInfo& material : granted.materials)
        told.add_material(material);

    for (const TicketReward& ticket : row.tickets)
        give_tickets(account, ticket.type_id, ticket.count, ticket.limited == 1);
    if (row.mission_buff_id != -1)
        give_buff(account, row.mission_buff_id);
    // Only a mission that is still closed is opened and told.
    if (const int mission = row.unlock_mission_id; mission != -1 && !is_mission_open(account, mission))
        told.add_next_missions(
            ResponseNextMissionInfo().set_mission_id(mission).set_vp(open_mission(account, mission)));
    if (const int reputation = extras_of(rewardId).reputation; reputation > 0) {
        gain_reputation(account, chapter, reputation);
        told.set_reputation(ResponseReputationReward().set_type_id(chapter).set_value(reputation));
    }
    unlock_by_reward(account.record<TaskRecord>(), rewardId, told);
}

// The record holds sets, so unlocking something twice changes nothing there; the reply names it
// anyway.
void unlock_by_reward(TaskRecord& record, int rewardId, ResponseTaskReward& told) {
    if (const int chapter = task_tables().getTaskRewardById(rewardId).unlock_plot_id; chapter != -1) {
        record.chapters.insert(chapter);
        told.add_unlocked_plots(chapter);
    }
    for (const int function : extras_of(rewardId).functions) {
        record.functions.insert(function);
        told.add_unlocked_funcs(function);
    }
}

} // namespace qelvo::desktop
