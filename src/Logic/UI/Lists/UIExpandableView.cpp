/*
 * Shows a two-level list through a flat table by translating between rows and entries. A parent
 * takes one row and, while open, its children take the rows right after it; `findEntry` and
 * `getCellIndex` convert in the two directions, both from the `expanded` set and the data source's
 * present counts. Opening or closing therefore changes the set first, then reloads, then animates
 * the cells from their old places.
 */
#include "Logic/UI/Lists/UIExpandableView.h"

#include "Foundation/Values.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

namespace {

constexpr float slideTime = 0.15f;

} // namespace

UIExpandableView::UIExpandableView() {
    attachTo(*this);
}

// Entries and rows

unsigned UIExpandableView::children(unsigned parent) {
    return parent < parents() ? expandDataSource->numberOfChildrenNode(this, parent) : 0;
}

// Takes whole parents off the row until the rest falls within one. With parent 0 open on two
// children and the others closed, row 4 becomes 1 after parent 0 and 0 after parent 1, so it is
// parent 2; row 2 is child 1 of parent 0.
bool UIExpandableView::findEntry(unsigned row, Entry& entry) {
    const unsigned count = parents();
    for (unsigned parent = 0; parent < count; ++parent) {
        const unsigned open = isExpanded(parent) ? children(parent) : 0;
        if (row <= open) {
            entry = {parent, static_cast<int>(row) - 1};
            return true;
        }
        row -= open + 1;
    }
    return false;
}

// Also gives the length of the whole list when passed the number of parents, since every open one
// then counts.
unsigned UIExpandableView::getCellIndex(unsigned parent) {
    unsigned row = parent;
    for (const unsigned open : expanded)
        if (open < parent)
            row += children(open);
    return row;
}

unsigned UIExpandableView::numberOfCellsInTableView(engine::TableView*) {
    const unsigned count = parents();
    // Done before counting, so that the total and the marks fit the data. A parent that is gone
    // has 0 children, which drops its checks too.
    std::erase_if(expanded, [&](unsigned parent) { return parent >= count; });
    std::erase_if(checked, [&](const auto& pair) { return pair.second >= children(pair.first); });
    return getCellIndex(count);
}

// Cells

void UIExpandableView::onCellAtIndex(engine::TableCell* cell, unsigned row) {
    Entry entry;
    if (!expandDelegate || !findEntry(row, entry))
        return;
    cell->setTag(static_cast<int>(row));
    if (entry.child < 0) {
        expandDelegate->onParentCellAtIndex(cell, entry.parent, isExpanded(entry.parent), false);
        return;
    }
    const auto child = static_cast<unsigned>(entry.child);
    expandDelegate->onChildrenCellAtIndex(
        cell, entry.parent, child, isCellChecked(entry.parent, child), false);
}

void UIExpandableView::onTabCellTouched(UICellBase* cell) {
    Entry entry;
    if (!expandDelegate || !findEntry(cell->getIdx(), entry))
        return;
    const unsigned parent = entry.parent;
    if (entry.child >= 0)
        return expandDelegate->onChildrenCellTouched(cell, parent, static_cast<unsigned>(entry.child));
    if (children(parent) == 0)
        return;
    if (blockExpand)
        return expandDelegate->onPanrentCellTouched(cell, parent, true);

    // The reload may give the touched cell another row, so the parent's cell is looked up again
    // before the delegate hears of it.
    changeExpand(parent);
    auto* now = dynamic_cast<UICellBase*>(cellAtIndex(getCellIndex(parent)));
    if (!now)
        return;
    expandDelegate->onParentCellAtIndex(now, parent, isExpanded(parent), true);
    expandDelegate->onPanrentCellTouched(now, parent, isExpanded(parent));
}

// The early return keeps `checked` free of duplicates. A child under a closed parent is recorded
// too, and its cell gets the check when the parent opens.
void UIExpandableView::setCellCheck(unsigned parent, unsigned child, bool check, bool flag) {
    if (child >= children(parent) || check == isCellChecked(parent, child))
        return;
    if (check)
        checked.emplace_back(parent, child);
    else
        std::erase(checked, std::pair(parent, child));

    // A closed parent has no child rows: the sum would point at some other entry.
    engine::TableCell* cell = isExpanded(parent) ? cellAtIndex(getCellIndex(parent) + child + 1) : nullptr;
    if (cell && expandDelegate)
        expandDelegate->onChildrenCellAtIndex(cell, parent, child, check, flag);
}

bool UIExpandableView::isCellChecked(unsigned parent, unsigned child) {
    return child < children(parent) && contains(checked, std::pair(parent, child));
}

// Opening and closing

void UIExpandableView::setExpanded(unsigned parent, bool expand) {
    // Blocking holds back closing; code can still open a parent.
    if (!expand && blockExpand)
        return;
    if (parent < parents() && expand != isExpanded(parent))
        changeExpand(parent);
}

void UIExpandableView::changeExpand(unsigned parent) {
    const bool open = !isExpanded(parent);
    if (open)
        expanded.insert(parent);
    else
        expanded.erase(parent);
    // No parent below it has to close up.
    if (!open && children(parent + 1) == 0)
        return reloadData(true);

    reloadInPlace();
    const unsigned row = getCellIndex(parent);
    const auto count = static_cast<int>(children(parent));
    engine::TableCell* parentCell = cellAtIndex(row);
    for (const auto& cell : getUsedCells()) {
        const int below = static_cast<int>(cell->getIdx()) - static_cast<int>(row);
        if (below <= 0)
            continue;
        if (!open) { // later rows close up
            // With three children gone below row 1, the new row 2 starts three rows further on,
            // where it stood as row 5.
            glide(cell.get(), cell->getPosition() + rowsAhead(count), slideTime);
        } else if (parentCell && below <= count) { // children come out from under their parent
            // Drawn below the parent so that it hides them at the start. Rows after the children
            // take their new places at once.
            cell->setZOrder(parentCell->getZOrder() - 1);
            glide(cell.get(), parentCell->getPosition(), slideTime);
        }
    }
    returnToBounds(slideTime);
}

} // namespace qelvo
