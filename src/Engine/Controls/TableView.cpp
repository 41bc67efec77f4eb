/*
 * Shows the rows of a source in a scroll view, with cells only for those in sight. `ends_` holds
 * the running sum of the row sizes, and places, lookups and the container's size follow from it,
 * so it must be rebuilt when rows change. Each scroll reaches `showCells`, which moves cells that
 * left the view from `used_` to `free_` and asks the source for the missing ones. The source can
 * take freed cells back through `dequeueCell`.
 */
#include "Engine/Controls/TableView.h"

#include "Engine/Input/Touch.h"

namespace qelvo::engine {

void TableView::reloadData() {
    // With no cells in use, the new positions have nothing to shift. Setting the offset then
    // reaches `showCells`, which fills the view.
    freeCells();
    updateCellPositions();
    setContentOffset(restingOffset());
}

/// From the last to the first, so that `dequeueCell` then gives each row the cell that it had.
void TableView::freeCells() {
    while (!used_.empty())
        moveCellOutOfSight(used_.back().get());
}

Point TableView::restingOffset() const {
    // Rows of 100 in a view of 400 rest at 300, so that a top-down table touches the upper edge.
    return {0, isTopDown() ? minContainerOffset().y : 0};
}

TableCell* TableView::cellAtIndex(unsigned index) const {
    const auto found = std::find_if(
        used_.begin(), used_.end(), [index](const Ref<TableCell>& cell) { return cell->getIdx() == index; });
    return found == used_.end() ? nullptr : found->get();
}

TableCell* TableView::dequeueCell() {
    if (free_.empty())
        return nullptr;
    TableCell* cell = free_.back().get();
    // Popping may drop the last reference. This one keeps the cell alive, and autoreleasing hands
    // it over without the caller owning it.
    cell->retain();
    free_.pop_back();
    return autoreleased(cell);
}

void TableView::useCell(TableCell* cell, unsigned index) {
    const Ref<TableCell> used = cell;
    // Two cells must not share an index, so the former one of this row goes.
    if (TableCell* former = cellAtIndex(index); former && former != cell)
        moveCellOutOfSight(former);

    cell->setIdx(index);
    cell->setPosition(offsetFromIndex(index));
    // The cell may be in use already; it is taken out and put in again by its new index, which
    // keeps `used_` sorted and free of duplicates.
    std::erase(used_, used);
    const auto next = std::find_if(
        used_.begin(), used_.end(), [index](const Ref<TableCell>& other) { return other->getIdx() > index; });
    used_.insert(next, used);
    if (cell->getParent() != getContainer())
        getContainer()->addChild(cell, 0); // animations may have lowered or lifted it
}

void TableView::moveCellOutOfSight(TableCell* cell) {
    // The list and the parent may hold the only references, and both are about to let go.
    const Ref<TableCell> unused = cell;
    if (std::erase(used_, unused) == 0)
        return;
    cell->removeFromParent();
    cell->setIdx(TableCell::noIndex);
    free_.push_back(unused);
}

void TableView::updateCellAtIndex(unsigned index) {
    // Freed first, so that the source can get this very cell back from `dequeueCell` and fill it
    // anew.
    if (TableCell* former = cellAtIndex(index))
        moveCellOutOfSight(former);
    // Rows may have gone since their places were worked out.
    if (!source_ || index >= ends_.size() || index >= source_->numberOfCellsInTableView(this))
        return;
    if (TableCell* cell = source_->tableCellAtIndex(this, index))
        useCell(cell, index);
}

void TableView::updateCellPositions() {
    // Taken before `ends_` is rebuilt, to know how far the table has grown.
    const float before = length();
    const unsigned count = source_ ? source_->numberOfCellsInTableView(this) : 0;
    ends_.clear();
    for (unsigned i = 0; i < count; ++i) {
        const Size size = source_->tableCellSizeForIndex(this, i);
        // Sizes 50, 80 and 30 give ends 50, 130 and 160. Negative sizes count as 0, because the
        // binary searches need ends that never fall.
        ends_.push_back(startOf(i) + std::max(0.f, isSideways() ? size.width : size.height));
    }

    fitContainer();

    // There all places are counted from the end of the last cell.
    const Point grown{0, isTopDown() ? length() - before : 0};
    // When a top-down table grows from 500 to 600, its cells move up by 100 and the container down
    // by 100, so what is in sight stays where it was.
    for (const auto& cell : used_)
        cell->setPosition(cell->getPosition() + grown);
    getContainer()->setPosition(getContentOffset() - grown);
}

Point TableView::offsetFromIndex(unsigned index) const {
    // An index past the last row gives the place where the table ends.
    const size_t i = std::min<size_t>(index, ends_.size());
    if (isSideways())
        return {startOf(i), 0};
    if (!isTopDown())
        return {0, startOf(i)};
    return {0, i < ends_.size() ? length() - ends_[i] : 0};
}

int TableView::rawIndexFromOffset(Point offset) const {
    const float at = isSideways() ? offset.x : offset.y;
    // Outside the rows there is no index. With ends 50, 130 and 160, a top-down offset of 30 looks
    // for 129.9 and finds row 1, whose lower edge it is.
    if (!(at >= 0 && at < length()))
        return -1;
    // A cell owns its lower edge. Counted from the top, rounding must not push that into the next cell.
    const auto found = isTopDown() ? std::lower_bound(ends_.begin(), ends_.end(), length() - at - 0.1f)
                                   : std::upper_bound(ends_.begin(), ends_.end(), at);
    return static_cast<int>(found - ends_.begin());
}

unsigned TableView::indexFromOffset(Point offset) const {
    const int index = rawIndexFromOffset(offset);
    if (index >= 0 || ends_.empty())
        return static_cast<unsigned>(std::max(index, 0));
    // Beyond the rows the nearest one counts: below 0 that is the last row of a top-down table,
    // otherwise the first.
    const bool before = (isSideways() ? offset.x : offset.y) < 0;
    return before == isTopDown() ? static_cast<unsigned>(ends_.size()) - 1 : 0;
}

void TableView::showCells() {
    const Size view = getContentSize();
    const Point offset = getContentOffset();
    // Measured from the first row, as `ends_` is. A top-down length of 1000, a view of 300 and an
    // offset of -700 give 0 to 300.
    const float from = isSideways() ? -offset.x : isTopDown() ? length() - view.height + offset.y : -offset.y;
    const float to = from + (isSideways() ? view.width : view.height);
    const auto first =
        static_cast<size_t>(std::upper_bound(ends_.begin(), ends_.end(), from) - ends_.begin());
    size_t end = first;
    while (end < ends_.size() && startOf(end) < to)
        ++end;

    // Cells are freed before new ones are asked for, so that they can be reused at once. Freeing
    // takes the entry out of `used_`, so `i` then already stands at the next one.
    for (size_t i = 0; i < used_.size();) {
        if (used_[i]->getIdx() < first || used_[i]->getIdx() >= end)
            moveCellOutOfSight(used_[i].get());
        else
            ++i;
    }
    for (size_t i = first; i < end; ++i)
        if (!cellAtIndex(static_cast<unsigned>(i)))
            updateCellAtIndex(static_cast<unsigned>(i));
}

void TableView::fitContainer() {
    const Size view = getContentSize();
    getContainer()->setContentSize(isSideways() ? Size{length(), view.height} : Size{view.width, length()});
}

void TableView::setContainer(Node* container) {
    // The cells are children of the old container and must leave it before it is replaced.
    freeCells();
    ScrollView::setContainer(container);
    fitContainer();
}

void TableView::setContentSize(Size size) {
    ScrollView::setContentSize(size);
    // The container is as wide, or sideways as high, as the view, and a larger view may show more
    // rows.
    fitContainer();
    showCells();
}

void TableView::scrollViewDidScroll() {
    // The cells are in place before the delegate hears of the scrolling.
    showCells();
    if (delegate_)
        delegate_->scrollViewDidScroll(this);
}

void TableView::onTouchEnded(Touch& touch) {
    const bool tap = isTap(touch);
    ScrollView::onTouchEnded(touch);
    if (!tap || !delegate_)
        return;
    const int index = rawIndexFromOffset(getContainer()->convertTouchToNodeSpace(touch));
    TableCell* cell = index < 0 ? nullptr : cellAtIndex(static_cast<unsigned>(index));
    // The delegate may make the table drop the cell while it handles the tap.
    const KeepAlive alive(cell);
    if (cell)
        delegate_->tableCellTouched(this, cell);
}

} // namespace qelvo::engine
