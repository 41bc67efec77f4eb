/*
 * Extends the engine's table with a prototype cell, sliding rows, entrance and exit effects,
 * scrolling to a row, and events for the end of a scroll. Changes to rows follow one pattern: lay
 * the table out anew, then let `glide` carry cells from their old places to those their indexes
 * now give. `insertCellAtIndex` and `removeCellAction` expect data that has already changed, while
 * `removeCellAtIndex` expects the row to be still there. Finger moves set flags, from which
 * `update` and `scrollViewDidScroll` later make the stop events and the ticking sound.
 */
#include "Logic/UI/Lists/UITableView.h"

#include "Engine/Actions/Actions.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UICellBase.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int slideTag = 0x7AB1E; // of all actions by which the table moves its cells
constexpr int tickSound = 2038;

// The y axis points up, so a way down is negative.
engine::Point way_of(Direction direction, engine::Size way) {
    switch (direction) {
    case TOP_TO_BOTTOM:
        return {0, -way.height};
    case BOTTOM_TO_TOP:
        return {0, way.height};
    case LEFT_TO_RIGHT:
        return {way.width, 0};
    default:
        return {-way.width, 0};
    }
}

/// The rows of a list as if one of them had gone.
struct RowsWithoutOne : engine::TableDataSource {
    RowsWithoutOne(engine::TableDataSource& all, unsigned gone) : all(all), gone(gone) {}

    unsigned numberOfCellsInTableView(engine::TableView* table) override {
        return all.numberOfCellsInTableView(table) - 1;
    }
    engine::Size tableCellSizeForIndex(engine::TableView* table, unsigned index) override {
        // With row 2 gone, rows 0 and 1 keep their numbers and row 2 asks for the old row 3.
        return all.tableCellSizeForIndex(table, index < gone ? index : index + 1);
    }
    engine::TableCell* tableCellAtIndex(engine::TableView* table, unsigned index) override {
        return all.tableCellAtIndex(table, index < gone ? index : index + 1);
    }

    engine::TableDataSource& all;
    unsigned gone;
};

} // namespace

// Cells

engine::Size UITableView::getCellSize() const {
    return cellInstance ? cellInstance->getContentSize() : engine::Size{};
}

engine::TableCell* UITableView::createCell() const {
    return cellInstance ? dynamic_cast<engine::TableCell*>(cellInstance->clone()) : nullptr;
}

void UITableView::setTouchPriority(int priority) {
    engine::TableView::setTouchPriority(priority);
    // Cells in use are told as children. These come back later, with buttons that must not lie below the
    // table.
    for (const auto& cell : getFreeCells())
        set_ui_touch_priority(cell.get(), priority);
}

void UITableView::refreshCellInViewportWithFunc(const std::function<void(UICellBase*)>& refresh) {
    if (!refresh)
        return;
    const auto cells = getUsedCells(); // a copy: the function may reload the table
    // The function gets null for a cell that isn't a `UICellBase`.
    for (const auto& cell : cells)
        refresh(dynamic_cast<UICellBase*>(cell.get()));
}

// Rows that come and go

unsigned UITableView::getRowCount() {
    return getDataSource() ? getDataSource()->numberOfCellsInTableView(this) : 0;
}

void UITableView::reloadData(bool keepOffset) {
    if (keepOffset) {
        const engine::Point offset = getContentOffset();
        const float fromFirst = offset.y - restingOffset().y;
        // Decided before the new layout. A list at its first row, or pulled beyond it, goes to the
        // resting offset of the new layout; one scrolled further keeps its offset as far as the
        // new bounds allow.
        const bool showsFirst = isTopDown() ? fromFirst <= 0 : fromFirst >= 0;
        freeCells();
        updateCellPositions();
        setContentOffset({std::max(offset.x, std::min(0.f, minContainerOffset().x)),
            showsFirst ? restingOffset().y : withinBounds(offset).y});
    } else {
        engine::TableView::reloadData();
    }
    reloadEvent();
}

// Unlike `reloadData(true)`, this doesn't hold the offset within the bounds. Callers animate the
// cells in use and then call `returnToBounds`.
void UITableView::reloadInPlace() {
    freeCells();
    updateCellPositions();
    setContentOffset(getContentOffset());
    reloadEvent();
}

void UITableView::insertCellAtIndex(unsigned index, float duration) {
    if (index >= getRowCount())
        return;

    // Both the row and its place must be read before `updateCellPositions`, as the shift below
    // compares old with new.
    const unsigned first = firstInView();
    const engine::Point offset = getContentOffset(), place = offsetFromIndex(first);
    updateCellPositions();

    // A row before those in view moves nothing that can be seen.
    const bool unseen = index < first;
    for (const auto& cell : getUsedCells())
        if (cell->getIdx() >= index)
            _setIndexForCell(cell->getIdx() + 1, cell.get(), unseen ? 0 : duration);

    if (unseen) {
        // The first row in view is now `first + 1`; moving the container by the difference of its
        // places keeps it still on the screen. In a bottom-up list with rows 100 high, old row 4
        // goes from 400 to 500, so the container moves by -100.
        getContainer()->setPosition(offset + place - offsetFromIndex(first + 1)); // and scrolls on
        scrollViewDidScroll();
    } else if (duration > 0) {
        // Waits until the later rows have slid aside.
        after(duration, [this] { showCells(); });
    } else {
        showCells();
    }
    returnToBounds(duration);
}

// The rows must have left the data already. Cells from `index` on start `count` rows further
// ahead: with two rows gone at 2, the new row 2 starts where row 4 stood.
void UITableView::removeCellAction(unsigned index, float duration, int count) {
    reloadInPlace();
    const engine::Point gap = rowsAhead(count);
    for (const auto& cell : getUsedCells())
        if (cell->getIdx() >= index)
            glide(cell.get(), cell->getPosition() + gap, duration);
    returnToBounds(duration);
}

// The row must still be in the data: `RowsWithoutOne` hides it for the new layout, so a row taken
// out beforehand would be counted off twice.
void UITableView::removeCellAtIndex(unsigned index, float duration) {
    if (index >= getRowCount())
        return;
    // The row behind the last in view will slide in.
    if (!getUsedCells().empty())
        updateCellAtIndex(getUsedCells().back()->getIdx() + 1);
    engine::TableCell* removed = cellAtIndex(index);
    if (!removed)
        return;

    moveCellOutOfSight(removed);
    RowsWithoutOne remaining(*getDataSource(), index);
    setDataSource(&remaining);
    updateCellPositions();
    // `remaining` lives on the stack, so the real source has to be back before this method ends.
    setDataSource(&remaining.all);
    for (const auto& cell : getUsedCells())
        if (cell->getIdx() >= index)
            _setIndexForCell(cell->getIdx() - 1, cell.get(), duration);
}

void UITableView::_setIndexForCell(unsigned index, engine::TableCell* cell, float duration) {
    // The index comes first because `glide` derives the target from it.
    cell->setIdx(index);
    glide(cell, cell->getPosition(), duration);
}

// Looks half a point inside the view's leading edge, in the container's space. For a top-down view
// 400 high at offset -600 that is 0.5 + 600 + 399 = 999.5.
unsigned UITableView::firstInView() const {
    engine::Point edge = engine::Point{0.5f, 0.5f} - getContentOffset();
    if (isTopDown())
        edge.y += getContentSize().height - 1;
    return indexFromOffset(edge);
}

// The way from a row to the one `count` rows later. Top-down with cells 80 high, three rows give
// -240. It goes by the prototype's size, so rows of other sizes aren't measured.
engine::Point UITableView::rowsAhead(int count) const {
    const engine::Size size = getCellSize() * static_cast<float>(count);
    if (isSideways())
        return {size.width, 0};
    return {0, isTopDown() ? -size.height : size.height};
}

// Stops the cell's running actions first, or an earlier slide would go on pulling it elsewhere.
// Without a duration the cell jumps to its place and `from` is ignored.
void UITableView::glide(engine::TableCell* cell, engine::Point from, float duration) {
    const engine::Point place = offsetFromIndex(cell->getIdx());
    cell->stopAllActions();
    cell->setPosition(duration > 0 ? from : place);
    if (duration > 0)
        cell->runAction(engine::move_to(duration, place))->setTag(slideTag);
}

void UITableView::returnToBounds(float duration) {
    const engine::Point offset = getContentOffset(), inside = withinBounds(offset);
    if (inside != offset)
        setContentOffsetInDuration(inside, duration);
}

// Effects

void UITableView::playEffect(Towards towards, qelvo::Direction direction, float duration, float delayFactor,
    bool reverse, bool bounce) {
    // A hidden table schedules no finish event either.
    if (!isVisible())
        return;

    const engine::Size view = getContentSize(), cellSize = getCellSize();
    // One cell more than the view, so that a cell is wholly out of sight at the far end of its
    // way.
    const engine::Point way = way_of(direction, {view.width + cellSize.width, view.height + cellSize.height});
    // Top-down lists ignore `reverse` and let the first cell lead. In others the last one leads if
    // the list is vertical and `reverse` is set, or sideways and it isn't.
    const bool lastFirst = !isTopDown() && reverse != isSideways();

    const auto& cells = getUsedCells();
    float longest = 0;
    for (size_t i = 0; i < cells.size(); ++i) {
        engine::TableCell* cell = cells[i].get();
        if (towards == EFFECT_IN) {
            // From its own place, not from where it has just been sent.
            while (cell->getActionByTag(slideTag))
                cell->stopActionByTag(slideTag);
            // Starts one whole way before its place, so that `go` ends exactly on it.
            cell->setPosition(offsetFromIndex(cell->getIdx()) - way);
        }

        // Cells start one after the other: with a duration of 0.2 s and a factor of 0.5, the third
        // waits 0.2 s.
        const auto order = static_cast<float>(lastFirst ? cells.size() - 1 - i : i);
        engine::NodeAction* wait = engine::delay(order * duration * delayFactor);
        engine::NodeAction* go = engine::move_by(duration, way);
        engine::NodeAction* back = engine::move_by(0.3f * duration, way * -0.05f);
        engine::NodeAction* forth = engine::move_by(0.3f * duration, way * 0.05f);
        std::vector<engine::NodeAction*> steps{wait, go};
        // The swing follows the arrival on the way in and precedes the departure on the way out.
        // Its two halves cancel out, so the cell still ends where `go` alone would take it.
        if (bounce)
            steps.insert(towards == EFFECT_IN ? steps.end() : steps.end() - 1, {back, forth});

        engine::IntervalAction* effect = engine::sequence(steps);
        effect->setTag(slideTag);
        cell->runAction(effect);
        // The finish event has to wait for the slowest cell. Three cells at 0.2 s, factor 0.5 and
        // a bounce give 0.2 + 0.2 + 0.12 = 0.52 s; with no cells it stays 0.
        longest = std::max(longest, effect->getDuration());
    }

    if (towards == EFFECT_IN)
        schedule(
            "effect in", longest, [this](float) { onEffectInFinish(); }, 0);
    else
        schedule(
            "effect out", longest, [this](float) { onEffectOutFinish(); }, 0);
}

// Scrolling by rows

engine::Point UITableView::getOffsetByIndex(int index) {
    const int last = static_cast<int>(getRowCount()) - 1;
    if (index < 0 || index > last)
        return {};
    const engine::Point first = maxContainerOffset(), end = minContainerOffset();
    // Spreads the rows evenly over the scrolling range: of five rows, index 1 lies a quarter of
    // the way from the maximum to the minimum offset. A single row is handled apart, as it would
    // divide by zero.
    return last == 0 ? first : first + (end - first) * (static_cast<float>(index) / static_cast<float>(last));
}

void UITableView::setOffsetByIndex(int index, float duration) {
    // Checked here as well, because `getOffsetByIndex` answers a wrong index with the zero point,
    // which is also a real offset.
    if (index >= 0 && index < static_cast<int>(getRowCount()))
        setContentOffsetInDuration(withinBounds(getOffsetByIndex(index)), duration);
}

void UITableView::adjustPositionByIndex(int index, float duration) {
    const int count = static_cast<int>(getRowCount());
    const float row = getCellSize().height;
    const engine::Point offset = getContentOffset();
    if (index < 0 || index >= count)
        return;
    if (isTopDown()) {
        // Puts the row at the top of the view: with a minimum of -600 and rows 100 high, row 2
        // gives -400. Rows near the end stop at the bounds.
        const float y = minContainerOffset().y + static_cast<float>(index) * row;
        setContentOffsetInDuration(withinBounds({offset.x, y}), duration);
    } else if (static_cast<float>(index) * row >= getContentSize().height) {
        setContentOffset({offset.x, static_cast<float>(index - count) * row}, duration != 0);
    }
}

// Fingers

void UITableView::onTouchMoved(engine::Touch& touch) {
    // Armed before the base class moves the content, so that this very move can tick. Scrolling by
    // code before the first finger move stays silent.
    tickArmed = true;
    engine::TableView::onTouchMoved(touch);
    touchMoved = true;
}

void UITableView::onTouchEnded(engine::Touch& touch) {
    // Cleared before the base class ends the touch, so that it finds no distance left to coast on.
    if (!enableAcce)
        setScrollDistance({});
    engine::TableView::onTouchEnded(touch);
    touchEndedEvent(touch);
}

void UITableView::onTouchCancelled(engine::Touch& touch) {
    engine::TableView::onTouchCancelled(touch);
    touchCancelledEvent(touch);
}

void UITableView::onEnter() {
    engine::TableView::onEnter();
    scheduleUpdate();
}

void UITableView::onExit() {
    unscheduleUpdate();
    engine::TableView::onExit();
}

void UITableView::update(float) {
    // Waits for the finger to lift after a drag. Within the bounds it then waits until the speed
    // is down to 1 on both axes; outside them it reports at once, whatever the speed. Clearing
    // `touchMoved` makes it one event per drag.
    if (!touchMoved || isDragging())
        return;
    const engine::Point outside = getContentOffset() - withinBounds(getContentOffset());
    const engine::Point speed = getScrollSpeed();
    if (outside == engine::Point{} && std::max(std::abs(speed.x), std::abs(speed.y)) > 1)
        return;

    touchMoved = false;
    if (outside == engine::Point{})
        scrollStopEvent();
    else
        outSideEvent(outside.x > 0 || outside.y > 0 ? BEYOND_MAX_OFFSET : BEYOND_MIN_OFFSET);
}

void UITableView::scrollViewDidScroll() {
    if (tickArmed)
        tick();
    engine::TableView::scrollViewDidScroll();
}

void UITableView::tick() {
    const engine::Size view = getContentSize();
    // The view's top right corner in the container's space. The sound plays when the row there
    // differs from the last one that ticked; -1 means that no row is there.
    const int index = rawIndexFromOffset(engine::Point{view.width, view.height} - getContentOffset());
    if (index == -1 || index == lastTickIndex)
        return;
    lastTickIndex = index;
    client().playSound(tickSound, false);
}

// From layout files

void UITableViewLoader::onHandlePropTypeLayoutFile(
    engine::Node* node, std::string_view name, engine::Node* value) {
    // Here the layout's "container" is the prototype cell, so it mustn't reach the scroll view's
    // own handling. The cast relies on this loader being used for `UITableView` nodes.
    if (name == "container")
        static_cast<UITableView*>(node)->setCellInstance(value);
    else
        engine::ScrollViewLoader::onHandlePropTypeLayoutFile(node, name, value);
}

} // namespace qelvo
