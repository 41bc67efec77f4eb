/*
 * Looks up a row by id, shows the progress of the task step it names as a toast, and calls back at
 * once. The callback runs in any case, even when the row, the task or the step is unknown and
 * nothing is shown.
 */
#include "Logic/Managers/Tasks/PlotPropsManager.h"

#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/VisibleTask.h"

namespace qelvo {

namespace {

// The id -1 marks a step that the task doesn't have. The row's text is a format that takes
// progress and goal in this order, such as 2 and 5 for two found of five.
void show(const PlotPropsManager::Props& prop) {
    const auto task = client().taskManager.getVisibleTask(prop.task_id);
    if (!task)
        return;
    const TaskProgress& step = task->getProgress(prop.progress_id);
    if (step.id == -1)
        return;

    task->recordProgress(step.id);
    toast_text(text_format(prop.desc, step.progress, step.dest_progress));
}

} // namespace

bool PlotPropsManager::init() {
    TabFile table;
    if (!table.open("client/settings/trigger/props.txt")) {
        LOG_LINE(ERROR, LogPlace("PlotPropsManager"), "load props file failed");
        return false;
    }

    static const auto fields = RowFields<Props>()
                                   .col("id", &Props::id)
                                   .col("task_id", &Props::task_id)
                                   .col("progress_id", &Props::progress_id)
                                   .col("desc", &Props::desc);
    // Keyed by id, so a later row replaces an earlier one with the same id.
    read_rows(table, fields, [this](Props& prop) { props[prop.id] = prop; });
    return true;
}

void PlotPropsManager::startFromId(int id, std::function<void()> callback) {
    setOnFinished(std::move(callback));
    if (const auto* found = find_in(props, id))
        show(*found);
    call_once(onFinished);
}

} // namespace qelvo
