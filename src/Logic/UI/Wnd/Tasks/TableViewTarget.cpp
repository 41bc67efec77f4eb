/*
 * Feeds a table with the steps of a task that are to be shown. refresh() takes its own copy and
 * filters it before the reload, so the count, the sizes and the contents all go by the same list.
 */
#include "Logic/UI/Wnd/Tasks/TableViewTarget.h"

#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Ctrl/Tasks/UICellTaskProgress.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

void TableViewTarget::refresh(UITableView& table, const VisibleTask* task) {
    rows.clear();
    if (task)
        rows = task->getProgress();
    // Row numbers count shown steps only: if the second of three is hidden, row 1 is the third.
    std::erase_if(rows, [](const TaskProgress& step) { return !step.shown; });
    table.reloadData();
}

unsigned TableViewTarget::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(rows.size());
}

engine::Size TableViewTarget::tableCellSizeForIndex(engine::TableView* table, unsigned index) {
    // The table must be a UITableView. Its cell instance does the measuring.
    const auto* cell = dynamic_cast<UICellTaskProgress*>(static_cast<UITableView*>(table)->getCellInstance());
    return cell ? cell->sizeFor(index < rows.size() ? &rows[index] : nullptr, heights) : engine::Size();
}

void TableViewTarget::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellTaskProgress*>(cell); row && index < rows.size())
        row->setContent(rows[index]);
}

} // namespace qelvo
