// Offers tasks, and lets the player accept them, give them up and hand them in.

#include "desktop/Server/World/Tasks/Tasks.h"

#include "Core/Protocols/Messages/Login.h"
#include "Core/Protocols/Messages/PlayerSync.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Logic/Task/TaskModule.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/Tasks/TaskBook.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

constexpr int firstChapter = 1;
constexpr int veteransStory = 37;         // on offer; all that leads up to it is done
constexpr int veteransTasks[] = {13, 22}; // one that is done at once, and one under way

// A null `task` is one that the player hasn't accepted. `accept_time` is no clock time here: it
// only tells yes or no, with yes for an accepted task and for an invitation.
ResponseTask describe(int taskId, const AcceptedTask* task) {
    ResponseTask message;
    message.set_task_id(taskId)
        .set_accepted(task != nullptr)
        .set_accept_time(task || is_invitation(taskId))
        .set_task_steps({});
    if (task)
        for (const auto& [stepId, progress] : task->progress)
            message.add_task_steps(
                ResponseTaskSteps().set_task_step_id(stepId).set_task_step_progress(progress));
    return message;
}

/// `withClosed` for a game that merges them into the list that it has.
std::vector<ResponseTask> task_list(Account& account, bool withClosed) {
    // No deed moves the steps for level and power, so they are brought up to date before the list
    // is built.
    measure_steps(account);
    const TaskRecord& record = account.record<TaskRecord>();

    // A set, so that the list runs by rising id whatever order the table has.
    std::set<int> ids;
    for (const auto& [id, info] : task_tables().getAllTaskInfo())
        ids.insert(id);

    std::vector<ResponseTask> list;
    for (const int id : ids) {
        if (const auto found = record.accepted.find(id); found != record.accepted.end())
            list.push_back(describe(id, &found->second));
        else if (is_offered(record, id))
            list.push_back(describe(id, nullptr));
        else if (withClosed)
            list.push_back(ResponseTask().set_task_id(id).set_closed(true));
    }
    return list;
}

// Serves both the login and syncing, whose messages take the same three fields. Closed tasks are
// left out.
template<class Message> void add_state(Account& account, Message& message) {
    const TaskRecord& record = account.record<TaskRecord>();
    message.set_tasks(task_list(account, false))
        .set_unlocked_plots({record.chapters.begin(), record.chapters.end()})
        .set_unlocked_funcs({record.functions.begin(), record.functions.end()});
}

/// The conditions are the game's to check.
ResponseTaskAccept accept(Account& account, const RequestTaskAccept& request) {
    TaskRecord& record = account.record<TaskRecord>();
    const TaskInfo& task = task_tables().getTaskInfoById(request.get_task_id());
    // An unknown task has the id -1 and is refused here too, as is one already accepted.
    if (!is_offered(record, task.id))
        return ResponseTaskAccept().set_ret(ResponseTaskAccept::refused);

    record.accepted[task.id];
    ResponseTaskAccept reply = ResponseTaskAccept().set_ret(ResponseTaskAccept::done);
    // The gift comes once per task: after giving up and accepting again, the insertion fails and
    // the reply has no reward.
    if (!task.accept_reward_id.empty() && record.welcomed.insert(task.id).second) {
        ResponseTaskReward told;
        for (const int reward : task.accept_reward_id)
            give_task_reward(account, reward, task.accept_chapter_id, told);
        reply.set_reward(told);
    }
    return reply;
}

// Closes the task first and rewards it afterwards, so the same request sent again finds nothing to
// hand in. The task's reward and those for the player's answers go into one reply.
ResponseTaskCommit commit(Account& account, const RequestTaskCommit& request) {
    TaskRecord& record = account.record<TaskRecord>();
    const TaskInfo& task = task_tables().getTaskInfoById(request.get_task_id());
    const auto found = record.accepted.find(task.id);
    if (found == record.accepted.end() || !is_completed(task.id, found->second))
        return ResponseTaskCommit().set_ret(ResponseTaskCommit::refused);

    // Taken out before the entry is erased, as the answers are still needed for the rewards below.
    const std::map<int, int> choices = std::move(found->second.choices);
    record.accepted.erase(found);
    // Both sets are filled for any task; `is_offered` picks the one that matters.
    record.done.insert(task.id);
    record.doneToday.insert(task.id);
    ResponseTaskReward told;
    give_task_reward(account, task.accomplish_reward_id, task.accomplish_chapter_id, told);
    for (const auto& [stepId, choice] : choices)
        if (const int reward = reward_of_choice(stepId, choice); reward != 0)
            give_task_reward(account, reward, task.accomplish_chapter_id, told);
    did(account, {Deed::taskDone, task.id});
    return ResponseTaskCommit().set_ret(ResponseTaskCommit::done).set_reward(told);
}

// The progress goes with the entry, and what the steps have cost isn't given back.
ResponseTaskAccept give_up(Account& account, const RequestTaskGiveUp& request) {
    const bool had = account.record<TaskRecord>().accepted.erase(request.get_task_id()) > 0;
    return ResponseTaskAccept().set_ret(had ? ResponseTaskAccept::done : ResponseTaskAccept::refused);
}

// Goes back through all that the task relies on: if 3 relies on 2 and 2 on 1, then 3 follows on 1.
// The table must not hold a circle, or the recursion wouldn't end.
bool follows_on(int taskId, int earlier) {
    const std::vector<int>& before = task_tables().getTaskInfoById(taskId).relyon_task_id;
    return std::ranges::any_of(before, [=](int id) { return id == earlier || follows_on(id, earlier); });
}

/// A veteran has most of the story behind them, and all that it opens.
void begin(Account& account) {
    TaskRecord& record = account.record<TaskRecord>();
    record.chapters.insert(firstChapter);
    if (!account.isVeteran())
        return;

    ResponseTaskReward unheard;
    const TaskInfo* task = &task_tables().getTaskInfoById(veteransStory);
    // Walks back to a task that relies on nothing, by the first reliance of each. Each task on the
    // way counts as done and opens its chapter and functions, but pays no coins or pets. The
    // starting task itself isn't marked, so it can still be offered.
    while (!task->relyon_task_id.empty()) {
        task = &task_tables().getTaskInfoById(task->relyon_task_id.front());
        record.done.insert(task->id);
        unlock_by_reward(record, task->accomplish_reward_id, unheard);
    }
    for (const int id : veteransTasks)
        open_task(account, id);
}

} // namespace

// Doesn't ask `is_offered`, so a task can be opened whatever has been done before. The table is
// checked first, so an unknown id gets no entry.
bool open_task(Account& account, int taskId) {
    return task_tables().getTaskInfoById(taskId).id != -1 &&
           account.record<TaskRecord>().accepted.try_emplace(taskId).second;
}

bool has_begun_tasks(const Account& account) {
    const TaskRecord& record = account.record<TaskRecord>();
    return !record.accepted.empty() || !record.done.empty();
}

// False as soon as all steps are done, even before the task is handed in.
bool is_task_under_way(const Account& account, int taskId) {
    const std::map<int, AcceptedTask>& accepted = account.record<TaskRecord>().accepted;
    const auto found = accepted.find(taskId);
    return found != accepted.end() && !is_completed(taskId, found->second);
}

// Accepted tasks that follow lose their progress. Gifts for accepting stay marked as given, so
// they don't come again.
void turn_back_story(Account& account, int taskId) {
    TaskRecord& record = account.record<TaskRecord>();
    std::erase_if(record.done, [=](int id) { return follows_on(id, taskId); });
    std::erase_if(record.accepted, [=](const auto& task) { return follows_on(task.first, taskId); });
    record.done.insert(taskId);
}

// A step's two lists belong together by position: missions {5, 8} and teams {70, 71} put 71 into
// mission 8. Where the lengths differ, the surplus is ignored. The first open step for which the
// table gives teams decides, in order of task id.
std::vector<int> task_enemies(const Account& account, int missionId) {
    std::vector<int> teams;
    for (const auto& [taskId, task] : account.record<TaskRecord>().accepted)
        for (const TaskProgress& step : steps_of(taskId))
            for (size_t i = 0;
                 i < std::min(step.exclusive_mission_ids.size(), step.change_fight_team_ids.size()); ++i)
                if (step.exclusive_mission_ids[i] == missionId && !task.isDone(step) &&
                    task_tables().getChangedPetTeams(step.change_fight_team_ids[i], teams))
                    return teams;
    return teams;
}

void add_tasks(World& world) {
    world.answer("/task/accept", accept);
    world.answer("/task/commit", commit);
    world.answer("/task/give_up", give_up);
    add_task_steps(world);

    world.tell("task",
        [](Account& account) { return ResponseNotificationTask().set_tasks(task_list(account, true)); });
    world.accountCreated += begin;
    // Lets the daily tasks be offered again; `done` stays.
    world.dayBegan += [](Account& account) { account.record<TaskRecord>().doneToday.clear(); };
    world.loggingIn += add_state<ResponsePlayer>;
    world.syncing += add_state<ResponseSyncDataContent>;
}

} // namespace qelvo::desktop
