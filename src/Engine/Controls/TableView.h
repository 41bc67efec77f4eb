#pragma once

#include "Engine/Controls/ScrollView.h"

#include <vector>

namespace qelvo::engine {

class TableView;

/// A row, or a column in a table that scrolls sideways. Used again and again for other places in the table.
class TableCell : public Node {
public:
    static constexpr unsigned noIndex = ~0u;

    /// Its place in the table.
    unsigned getIdx() const { return index_; }
    void setIdx(unsigned index) { index_ = index; }

private:
    unsigned index_ = noIndex;
};

/// Says what a table shows.
class TableDataSource {
public:
    virtual ~TableDataSource() = default;
    /// Asked anew for every cell on each reload.
    virtual Size tableCellSizeForIndex(TableView* table, unsigned /*index*/) {
        return cellSizeForTable(table);
    }
    virtual Size cellSizeForTable(TableView*) { return {}; }
    /// Fills `dequeueCell()` or a new one. Null leaves a gap.
    virtual TableCell* tableCellAtIndex(TableView* table, unsigned index) = 0;
    virtual unsigned numberOfCellsInTableView(TableView* table) = 0;
};

class TableDelegate {
public:
    virtual ~TableDelegate() = default;
    /// A tap; a touch that scrolls is none.
    virtual void tableCellTouched(TableView*, TableCell*) {}
    virtual void scrollViewDidScroll(ScrollView*) {}
};

/// A list of any length that only keeps the cells that can be seen.
///
/// Filled top-down, its minimum offset shows the first row and its maximum the last. Sideways the first cell
/// is at offset 0 and cell i at minus its place.
class TableView : public ScrollView {
public:
    enum class FillOrder { topDown, bottomUp };

    TableView() { setDirection(Direction::vertical); }

    // Neither is retained.
    void setDataSource(TableDataSource* source) { source_ = source; }
    TableDataSource* getDataSource() const { return source_; }
    void setDelegate(TableDelegate* delegate) { delegate_ = delegate; }

    /// Bottom-up at first. Counts from the next reload.
    void setVerticalFillOrder(FillOrder order) { order_ = order; }

    /// Asks the data source for everything again and shows the first cell.
    void reloadData();

    // For tables that move their cells about themselves. When a row has come in between:
    // `updateCellPositions`, then renumber the cells behind it and let them glide, then `updateCellAtIndex`
    // for the new one.

    /// The cells in use, by index.
    const std::vector<Ref<TableCell>>& getUsedCells() const { return used_; }
    /// Those that wait for a row.
    const std::vector<Ref<TableCell>>& getFreeCells() const { return free_; }
    /// The cell in use with this index, or null.
    TableCell* cellAtIndex(unsigned index) const;
    /// A cell that is free to be filled anew, without actions; null when there is none.
    TableCell* dequeueCell();
    /// Puts a cell in use at its index and place; one that was there goes.
    void useCell(TableCell* cell, unsigned index);
    /// Frees a cell.
    void moveCellOutOfSight(TableCell* cell);
    /// Asks the data source for this cell again.
    void updateCellAtIndex(unsigned index);
    /// Asks for the number and sizes of the cells again. What can be seen stays where it is.
    void updateCellPositions();

    /// The lower left corner of a cell in the container.
    Point offsetFromIndex(unsigned index) const;
    /// The cell at a point of the container, or the nearest one. 0 in an empty table.
    unsigned indexFromOffset(Point offset) const;
    /// The same, but -1 outside the cells.
    int rawIndexFromOffset(Point offset) const;

    void setContainer(Node* container) override;
    void setContentSize(Size size) override;
    void scrollViewDidScroll() override;
    void onTouchEnded(Touch& touch) override;

protected:
    bool isSideways() const { return getDirection() == Direction::horizontal; }
    bool isTopDown() const { return !isSideways() && order_ == FillOrder::topDown; }
    Point restingOffset() const override;
    void freeCells();
    /// Brings in the cells that are missing in the view, and frees those outside.
    void showCells();

private:
    float startOf(size_t index) const { return index == 0 ? 0 : ends_[index - 1]; }
    /// Of all cells together.
    float length() const { return ends_.empty() ? 0 : ends_.back(); }
    void fitContainer();

    TableDataSource* source_ = nullptr;
    TableDelegate* delegate_ = nullptr;
    FillOrder order_ = FillOrder::bottomUp;
    std::vector<float> ends_;          // where each cell ends, counted from where the first begins
    std::vector<Ref<TableCell>> used_; // sorted by index
    std::vector<Ref<TableCell>> free_;
};

} // namespace qelvo::engine
