#pragma once

#include "Logic/Task/TaskRecords.h"
#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

namespace qelvo {

class VisibleTask;

/// The steps of one task, for a table of `UICellTaskProgress`.
class TableViewTarget : public UITabViewCtrl {
public:
    /// Null empties the table.
    void refresh(UITableView& table, const VisibleTask* task);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView* table, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

private:
    std::vector<TaskProgress> rows;
    TextHeights heights;
};

} // namespace qelvo
