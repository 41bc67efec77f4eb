#include "Logic/Managers/Tasks/TaskBranchManager.h"

#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Lookups.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Streets/UIIncidentSelect.h"

namespace qelvo {

namespace {

constexpr char choiceWindow[] = "incident_select";

} // namespace

bool TaskBranchManager::init() {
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
    branchId = id;

    BranchInfo branch;
    auto* window = getBranchInfo(branch) ? client().uiSystem.getWnd<UIIncidentSelect>(choiceWindow) : nullptr;
    if (!window)
        return finish();

    const int taskId = branch.task_id, stepId = branch.progress_id;
    window->setIncidentSelectionInfo(
        {branch.speaker_id, branch.content, {{1, branch.first}, {2, branch.second}}});
    window->selectionCallback = [this, taskId, stepId](int answer) {
        setChoice(taskId, stepId, answer);
        client().taskManager.makeChoice(
            taskId, stepId, answer, [] { client().uiSystem.closeWnd(choiceWindow); });
    };
    window->afterHideCallback = [this, taskId, stepId] {
        client().triggerManager.taskProgressEvent(taskId, stepId, -1, [this] { finish(); });
    };
    window->show();
}

void TaskBranchManager::finish() {
    call_once(onFinished);
}

bool TaskBranchManager::getBranchInfo(BranchInfo& info) const {
    const auto found = branches.find(branchId);
    if (found == branches.end())
        return false;
    info = found->second;
    return true;
}

bool TaskBranchManager::setChoice(int taskId, int stepId, int answer) {
    return choices.emplace(TaskNProgress{taskId, stepId}, answer).second;
}

int TaskBranchManager::getChoice(int taskId, int stepId) const {
    return value_of(choices, {taskId, stepId}, -1);
}

} // namespace qelvo
