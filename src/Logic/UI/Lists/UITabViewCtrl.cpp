/*
 * Feeds a table with cells cloned from its prototype, reusing cells that have scrolled away, and
 * passes taps on to the list. Derived classes supply the row count and fill the cells, since a
 * reused cell still carries its former row's content.
 */
#include "Logic/UI/Lists/UITabViewCtrl.h"

#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

namespace {

constexpr int touchSound = 2036;

} // namespace

void UITabViewCtrl::attachTo(UITableView& table, engine::TableView::FillOrder order) {
    table.setVerticalFillOrder(order);
    table.setDataSource(this);
    table.setDelegate(this);
}

engine::Size UITabViewCtrl::cellSizeForTable(engine::TableView* table) {
    const auto* list = dynamic_cast<UITableView*>(table);
    return list ? list->getCellSize() : engine::Size{};
}

engine::TableCell* UITabViewCtrl::tableCellAtIndex(engine::TableView* table, unsigned index) {
    auto* list = dynamic_cast<UITableView*>(table);
    if (!list)
        return nullptr;
    engine::TableCell* cell = list->dequeueCell();
    if (!cell) {
        cell = list->createCell();
        if (!cell)
            return nullptr;
        // Needed for new cells alone: `UITableView::setTouchPriority` keeps the waiting ones up to
        // date.
        set_ui_touch_priority(cell, list->getTouchPriority());
    }
    // Set before filling, so that `onCellAtIndex` can rely on the cell's index.
    cell->setIdx(index);
    onCellAtIndex(cell, index);
    return cell;
}

void UITabViewCtrl::tableCellTouched(engine::TableView* table, engine::TableCell* touched) {
    auto* cell = dynamic_cast<UICellBase*>(touched);
    if (!cell || !cell->isTouchable())
        return;
    cell->onTouched();
    call_copy(cellTouchHandle, table, touched);
    client().playSound(touchSound, false);
    onTabCellTouched(cell);
}

} // namespace qelvo
