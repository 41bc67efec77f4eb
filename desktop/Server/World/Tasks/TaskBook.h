#pragma once

#include "Logic/Task/TaskRecords.h"
#include "desktop/Server/World/Archive.h"

#include <map>
#include <set>

namespace qelvo {
class TaskModule;
struct ResponseTaskReward;
} // namespace qelvo

/// What the files of this folder share: an account's tasks, and the columns that only a server reads.
namespace qelvo::desktop {

struct Account;
class World;

struct AcceptedTask {
    std::map<int, int> progress;          // by step
    std::map<int, std::set<int>> visited; // missions, by step
    std::map<int, int> choices;           // 1 or 2, by step

    bool isDone(const TaskProgress& step) const;
    void keep(Archive& archive) { archive("progress", progress)("visited", visited)("choices", choices); }
};

struct TaskRecord {
    static constexpr char key[] = "tasks";

    std::map<int, AcceptedTask> accepted;
    std::set<int> done; // ever
    std::set<int> doneToday;
    std::set<int> welcomed;            // whose gift for accepting has been given
    std::set<int> chapters, functions; // unlocked

    void keep(Archive& archive) {
        archive("accepted", accepted)("done", done)("done_today", doneToday)("welcomed", welcomed);
        archive("chapters", chapters)("functions", functions);
    }
};

const TaskModule& task_tables();
std::vector<TaskProgress> steps_of(int taskId);
bool is_completed(int taskId, const AcceptedTask& task);

// A task's column "offered". Without it a task is offered once, when all that it relies on are done.
bool is_daily(int taskId);
/// Its conditions don't count.
bool is_invitation(int taskId);
bool is_offered(const TaskRecord& record, int taskId);

/// A step's column "counts": wins, floors, upgrades, incidents, arena, level or power.
const std::string& counted_by(int stepId);

/// A row of task_reward.txt that comes with the answer to a step's question; 0 for none.
int reward_of_choice(int stepId, int choice);
/// Gives a row of task_reward.txt, and adds to the reply what came of it. Reputation is that of `chapter`.
void give_task_reward(Account& account, int rewardId, int chapter, ResponseTaskReward& told);
/// What the reward opens, without the rest.
void unlock_by_reward(TaskRecord& record, int rewardId, ResponseTaskReward& told);

/// Brings the steps up to date that ask for a level or for power.
void measure_steps(Account& account);
/// Steps that the player reports, and those that the world counts.
void add_task_steps(World& world);

} // namespace qelvo::desktop
