/*
 * Keeps the tasks that the player sees, and updates them from the server's records at login and
 * from news. Each update ends in taskListChanged, on which marks and rows are rebuilt and other
 * listeners react. Progress comes in two kinds: as a record it is taken silently, otherwise it
 * counts as new and may show as an addition in the rows. Steps that fire during a mission are
 * collected and recorded together after it.
 */
#include "Logic/Managers/Tasks/TaskManager.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcType.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/Managers/Tasks/TaskBranchManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/AcceptanceTest.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <tuple>

namespace qelvo {

namespace {

using NotificationTask = NotificationHandler<ResponseNotificationTask>;

// A step that the server doesn't mention stands at 0.
int reported_progress(const std::vector<ResponseTaskSteps>& reports, int stepId) {
    for (const ResponseTaskSteps& report : reports)
        if (report.get_task_step_id() == stepId)
            return report.get_task_step_progress();
    return 0;
}

// An offer belongs to the chapter where it is accepted, a running task to both of its chapters,
// and a completed one only to the chapter where it is handed in. A committed task belongs nowhere.
bool is_at_task_point(const VisibleTask& task, int chapterId) {
    switch (task.getState()) {
    case TaskState::committed:
        return false;
    case TaskState::acceptable:
    case TaskState::unacceptable:
        return task.getAcceptChapter() == chapterId;
    case TaskState::performed:
        return task.getAcceptChapter() == chapterId || task.getAccomplishChapter() == chapterId;
    default:
        return task.getAccomplishChapter() == chapterId;
    }
}

// The level is a minimum, while the other numbers must match exactly unless they are -1. An empty
// kind or pet_type sets no limit.
bool meets(const Npc& pet, const PetLimits& limit) {
    const auto fits = [](int wanted, int value) { return wanted == -1 || wanted == value; };
    const NpcType& type = pet.getType();
    return pet.getLevel() >= limit.level && fits(limit.npc_type_id, type.type_id) &&
           fits(limit.camp, type.camp->npc_camp) && fits(limit.profession, type.profession->profession) &&
           fits(limit.star_level, type.star_level) &&
           fits(limit.evolve_level, pet.getEvolveLevel().evolve_level) &&
           (limit.kind.empty() || limit.kind == type.kind) &&
           (limit.pet_type.empty() || contains(limit.pet_type, type.pet_type));
}

} // namespace

TaskManager::TaskManager()
    : module(std::make_unique<TaskModule>()), branchManager(std::make_unique<TaskBranchManager>()) {}

TaskManager::~TaskManager() = default;

void TaskManager::init() {
    module->init();
    branchManager->init();

    WorldBroadcast& news = *client().getWorldBroadcast();
    subscriptions.clear();
    // What was loaded at login is recorded as known, so that old progress doesn't appear as newly
    // gained.
    subscriptions.listen(client().player.onLoginLoaded, [this] {
        updateIslandsWithHint();
        resetRecords();
    });
    on_notification<NotificationTask>("task", LogPlace("NotificationTask"), [this](auto& news) {
        // Taken with effects, since news tells of progress that has just been made.
        setAllVisibleTasks(news.get_tasks(), false);
        taskListChanged();
    });
    // Before any window's listener, which then finds marks and rows up to date.
    subscriptions.listen(taskListChanged, [this] { refreshHintsAndRows(); });
    subscriptions.listen(news.onPlayerLoaded, [this](Player&) { taskBagOpen = false; });
    subscriptions.listen(news.onMissionChapterChanged, [this](int chapter) { taskBagChapterId = chapter; });
    // A change of scene closes the chapter without fading it out.
    for (Event<>* closed : {&news.onMissionChapterFadeOutStart, &news.onMissionChapterHidden})
        subscriptions.listen(*closed, [this] { taskBagChapterId = -1; });
    subscriptions.listen(news.onAvatarChangeClicked, [this] {
        pushOpenSteps([](const TaskProgress& step) { return step.type == TaskProgress::changeAvatar; });
    });
}

// The list

void TaskManager::setAllVisibleTasks(const std::vector<ResponseTask>& records, bool asRecord) {
    // Gains of the previous update end here, so that the rows show only those of this one.
    clearAdditions();

    AcceptanceTest test;
    // The records are changes, not the whole list: a task that none of them names stays as it is,
    // and only a closed one is removed.
    for (const ResponseTask& record : records) {
        const int id = record.get_task_id();
        if (!record.get_accepted())
            forgetVisits(id); // whoever takes it up again begins anew
        if (record.get_closed()) {
            tasks.erase(id);
            continue;
        }

        // A known task is updated in place, so whoever holds a pointer to it sees the change. An
        // id for which init() fails is skipped.
        std::shared_ptr<VisibleTask> task = getVisibleTask(id);
        if (!task && !(task = std::make_shared<VisibleTask>())->init(id))
            continue;
        task->setAcceptTime(record.get_accept_time());
        task->setState(record.get_accepted() ? TaskState::performed : TaskState::acceptable);
        task->checkAcceptable(test);

        if (!record.___exist("task_steps"))
            continue;
        const std::vector<ResponseTaskSteps> reports = record.get_task_steps();
        // Goes through the task's own steps, not the reports. With steps 1 and 2 and a report of 3
        // for step 2 alone, step 1 is set to 0 and step 2 to 3; reports of unknown steps are
        // ignored.
        for (const TaskProgress& step : task->getProgress())
            task->setProgress(step.id, reported_progress(reports, step.id), asRecord);
        tasks[id] = std::move(task);
    }
    taskListChanged();
}

TaskManager::Tasks TaskManager::getVisibleTasks(int chapterId) const {
    AcceptanceTest test;
    Tasks list;
    for (const auto& [id, task] : tasks) {
        // Checked again on each call, before the state is read: whether a task can be accepted may
        // have changed since the last update.
        task->checkAcceptable(test);
        if (is_at_task_point(*task, chapterId))
            list.push_back(task);
    }
    return list;
}

TaskManager::Tasks TaskManager::getAcceptedTasks() const {
    Tasks list;
    for (const auto& [id, task] : tasks)
        if (task->isAccepted())
            list.push_back(task);
    return list;
}

// Null for a task that isn't in the list; callers have to check.
std::shared_ptr<VisibleTask> TaskManager::getVisibleTask(int taskId) const {
    return value_of(tasks, taskId);
}

const std::string& TaskManager::getTaskName(int taskId) const {
    return module->getTaskInfoById(taskId).name;
}

// The two states exclude each other: a completed task isn't going when `completed` is false.
bool TaskManager::isTaskGoing(int taskId, bool completed) const {
    const auto task = getVisibleTask(taskId);
    return task && task->getState() == (completed ? TaskState::completed : TaskState::performed);
}

bool TaskManager::hasAcceptedTask(int chapterId) const {
    return std::any_of(tasks.begin(), tasks.end(), [chapterId](const auto& entry) {
        return entry.second->isAccepted() && entry.second->getAccomplishChapter() == chapterId;
    });
}

// With -1 it asks for an accepted task anywhere; with a chapter, an offer can count too.
bool TaskManager::hasRelativeTask(int chapterId) const {
    return std::any_of(tasks.begin(), tasks.end(), [chapterId](const auto& entry) {
        return chapterId == -1 ? entry.second->isAccepted() : entry.second->showOnThisChapter(chapterId);
    });
}

void TaskManager::sort_task_in_mission(Tasks& list) {
    // Smaller keys come first. Hence the negations: false sorts before true, which puts tasks with
    // an addition on top, and the highest urgency follows. Book and page settle the rest, and
    // equal tasks keep their order.
    const auto key = [](const VisibleTask& task) {
        const TaskBook& book = task.getBook();
        return std::tuple(
            !task.hasAddition(), -urgency(task.getState()), book.type, book.id, task.getInfo().page_id);
    };
    std::stable_sort(
        list.begin(), list.end(), [&key](const auto& a, const auto& b) { return key(*a) < key(*b); });
}

// A chapter that isn't open yet is refused without touching `out`.
bool TaskManager::getTaskChapter(int chapterId, TaskChapter& out) const {
    return isTaskChapterOpen(chapterId) && module->getTaskChapter(chapterId, out);
}

// Returns how many pets are required, not how many fit: with a limit of 3 and two fitting pets it
// returns 3 and `out` holds two. For an unknown limit it returns -1 and leaves `out` alone.
int TaskManager::petLimitFilter(int petLimitId, const Pets& pets, Pets& out, bool skipFollowing) const {
    const PetLimits& limit = module->getPetLimitsById(petLimitId);
    if (limit.id == -1)
        return -1;

    // Collected apart, so that `out` may be the same list as `pets`.
    Pets fitting;
    for (const auto& pet : pets)
        if (pet && meets(*pet, limit) && !(skipFollowing && npc_util::is_following(pet)))
            fitting.push_back(pet);
    out = std::move(fitting);
    return limit.num;
}

// Progress, and what the story has seen of it

void TaskManager::setProgress(int taskId, int stepId, int value, bool asRecord) {
    if (const auto task = getVisibleTask(taskId))
        task->setProgress(stepId, value, asRecord);
}

bool TaskManager::chekTaskProgress(int taskId, int stepId, int value) {
    const auto task = getVisibleTask(taskId);
    if (!task || !task->checkProgress(stepId, value))
        return false;
    // Only remembered here; clearRecordAfterMission() records it later.
    firedSteps.emplace_back(taskId, stepId);
    return true;
}

void TaskManager::clearRecordAfterMission() {
    // The list is emptied before the loop, so steps that fire meanwhile go into a fresh one. A
    // task may have left the list since its step fired, and is then skipped.
    for (const auto& [taskId, stepId] : std::exchange(firedSteps, {}))
        if (const auto task = getVisibleTask(taskId))
            task->recordProgress(stepId);
}

void TaskManager::clearAdditions() {
    for (const auto& task : getAcceptedTasks())
        task->clearAddition();
}

// Brings the records of all accepted tasks level with their progress, then drops the additions, so
// that nothing is left to show as new.
void TaskManager::resetRecords() {
    for (const auto& task : getAcceptedTasks())
        for (const TaskProgress& step : task->getProgress())
            task->recordProgress(step.id);
    clearAdditions();
}

} // namespace qelvo
