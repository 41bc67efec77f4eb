/*
 * Asks the player to choose between two answers and sends the choice through the TaskManager. The
 * window's hiding, not the click, decides what follows: if the step is done by then, the answer is
 * reported and the story goes on after that. If it is still open, the story goes on at once and
 * the question is remembered, until a change of the task list shows the step as done and the
 * report is made up for.
 */
#include "Logic/Managers/Tasks/TaskBranchManager.h"

#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Streets/UIIncidentSelect.h"

namespace qelvo {

namespace {

constexpr char choiceWindow[] = "incident_select";

// A task that is no longer in the list counts as not open, just like a finished step.
bool is_open(int taskId, int stepId) {
    const auto task = client().taskManager.getVisibleTask(taskId);
    return task && !task->getProgress(stepId).isDone();
}

} // namespace

bool TaskBranchManager::init() {
    // Drops the listener of an earlier init(), so that a list change isn't handled twice.
    subscriptions.clear();
    subscriptions.listen(client().taskManager.taskListChanged, [this] { findLostAnswer(); });

    static const auto fields = RowFields<BranchInfo>()
                                   .col("id", &BranchInfo::id)
                                   .col("task_id", &BranchInfo::task_id)
                                   .col("progress_id", &BranchInfo::progress_id)
                                   .col("first", &BranchInfo::first)
                                   .col("second", &BranchInfo::second)
                                   .col("speaker_id", &BranchInfo::speaker_id)
                                   .col("content", &BranchInfo::content);
    return read_rows(
        "common/settings/task/make_choice.txt", fields,
        [this](BranchInfo& branch) { branches[branch.id] = branch; }, LogPlace("TaskBranchManager"));
}

void TaskBranchManager::startFromId(int id, std::function<void()> callback) {
    setOnFinished(std::move(callback));
    // Must come before getBranchInfo(), which looks up this id.
    branchId = id;
    openQuestion.reset();

    BranchInfo branch;
    auto* window = getBranchInfo(branch) ? client().uiSystem.getWnd<UIIncidentSelect>(choiceWindow) : nullptr;
    // An unknown question or a missing window must not hold up the story.
    if (!window)
        return finish();

    const int taskId = branch.task_id, stepId = branch.progress_id;
    window->setIncidentSelectionInfo(
        {branch.speaker_id, branch.content, {{1, branch.first}, {2, branch.second}}});
    // The ids are captured by value, since `branch` is gone by the time the player answers. The
    // window closes only from makeChoice()'s callback.
    window->selectionCallback = [taskId, stepId](int answer) {
        client().taskManager.makeChoice(
            taskId, stepId, answer, [] { client().uiSystem.closeWnd(choiceWindow); });
    };
    window->afterHideCallback = [this, taskId, stepId] {
        if (!is_open(taskId, stepId))
            return report(taskId, stepId, [this] { finish(); });
        // The story would only ask again.
        openQuestion = {taskId, stepId};
        finish();
    };
    window->show();
}

void TaskBranchManager::findLostAnswer() {
    if (!openQuestion || is_open(openQuestion->first, openQuestion->second))
        return;
    // Emptied before the report, so that a list change raised by it can't report the same answer
    // again.
    const auto [taskId, stepId] = *std::exchange(openQuestion, std::nullopt);
    report(taskId, stepId, nullptr);
}

void TaskBranchManager::report(int taskId, int stepId, std::function<void()> then) {
    // What comes with the state of all tasks counts as told. This hasn't been.
    TaskManager& tasks = client().taskManager;
    // Sets the step back to 0 silently, then to its value again with effects. A step that stands
    // at 1 goes 1, 0, 1, and only the last change counts as news. If the task is gone, the event
    // below is still sent.
    if (const auto task = tasks.getVisibleTask(taskId)) {
        const int reached = task->getProgress(stepId).progress;
        task->setProgress(stepId, 0, true);
        task->setProgress(stepId, reached, false);
    }
    client().triggerManager.taskProgressEvent(taskId, stepId, -1, std::move(then));
}

void TaskBranchManager::finish() {
    call_once(onFinished);
}

bool TaskBranchManager::getBranchInfo(BranchInfo& info) const {
    return copy_from(branches, branchId, info);
}

// A second answer to the same step replaces the first.
void TaskBranchManager::setChoice(int taskId, int stepId, int answer) {
    choices[{taskId, stepId}] = answer;
}

int TaskBranchManager::getChoice(int taskId, int stepId) const {
    return value_of(choices, {taskId, stepId}, -1);
}

} // namespace qelvo
