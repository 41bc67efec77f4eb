/*
 * Fills a table from a list of row sizes and checks which rows have cells, where they lie and how
 * cells are used again. The fixture is both source and delegate: the table asks it for sizes and
 * cells and tells it of taps. A change to `sizes` has to be followed by reloadData() or
 * updateCellPositions(). Offsets count from the bottom, so the first row of a top-down table lies
 * highest.
 */
#include "Engine/Controls/TableView.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/CountAllocations.h"
#include "Support/Stage/StageTest.h"

#include <gmock/gmock.h>

using namespace qelvo::engine;
using testing::ElementsAre;

namespace {

class TableViewTest : public StageTest, public TableDataSource, public TableDelegate {
protected:
    TableViewTest() {
        table = create<TableView>(Size{100, 80});
        table->setVerticalFillOrder(TableView::FillOrder::topDown);
        table->setDataSource(this);
        table->setDelegate(this);
        scene->addChild(table.get());
    }

    Size tableCellSizeForIndex(TableView*, unsigned index) override { return {sizes[index], sizes[index]}; }
    unsigned numberOfCellsInTableView(TableView*) override { return static_cast<unsigned>(sizes.size()); }
    TableCell* tableCellAtIndex(TableView*, unsigned index) override {
        // `gap` starts as noIndex, so no row is missing unless a test sets it.
        if (index == gap)
            return nullptr;
        // Cells that scrolled out of view are taken first, so `made` tells how many the table
        // really needs.
        TableCell* cell = table->dequeueCell();
        if (!cell) {
            cell = create<TableCell>();
            cell->addChild(create<Node>());
            ++made;
        }
        return cell;
    }
    void tableCellTouched(TableView*, TableCell* cell) override { touched.push_back(cell->getIdx()); }
    void scrollViewDidScroll(ScrollView*) override { ++scrolls; }

    std::vector<unsigned> shown() const {
        std::vector<unsigned> result;
        for (const auto& cell : table->getUsedCells())
            result.push_back(cell->getIdx());
        return result;
    }

    std::vector<float> sizes{40, 60};
    unsigned gap = TableCell::noIndex;
    int made = 0, scrolls = 0;
    std::vector<unsigned> touched;
    Ref<TableView> table;
};

} // namespace

TEST_F(TableViewTest, a_reload_shows_the_first_row_and_code_scrolls_anywhere) {
    table->reloadData();
    // The rows are 40 + 60 = 100 high in a view of 80, and 80 - 100 = -20 puts the top edge in
    // view. Row 0 starts at 60, above row 1.
    EXPECT_EQ(table->getContentOffset().y, -20);
    EXPECT_THAT(shown(), ElementsAre(0, 1));
    EXPECT_EQ(table->cellAtIndex(0)->getPosition().y, 60);

    table->setContentOffset({0, 500});
    play(0.5f);
    EXPECT_EQ(table->getContentOffset().y, 500);
    EXPECT_THAT(shown(), ElementsAre());

    sizes = {40};
    table->reloadData();
    EXPECT_EQ(table->getContentOffset().y, 40); // fewer than fit hang from the top
    table->setVerticalFillOrder(TableView::FillOrder::bottomUp);
    table->reloadData();
    EXPECT_EQ(table->getContentOffset().y, 0);
}

TEST_F(TableViewTest, places_and_indexes_match_in_every_order) {
    // Sizes with fractions, so that rounding in their sums could push the corner of a row into its
    // neighbour.
    sizes = {30.3f, 50.1f, 20.7f, 40};
    // Top down, bottom up and sideways.
    for (const int order : {0, 1, 2}) {
        SCOPED_TRACE(order);
        table->setDirection(order == 2 ? ScrollView::Direction::horizontal : ScrollView::Direction::vertical);
        table->setVerticalFillOrder(
            order == 0 ? TableView::FillOrder::topDown : TableView::FillOrder::bottomUp);
        table->reloadData();
        const Size content = table->getContainer()->getContentSize();
        for (unsigned i = 0; i < sizes.size(); ++i) {
            const Point corner = table->offsetFromIndex(i);
            EXPECT_EQ(table->rawIndexFromOffset(corner), static_cast<int>(i));
            EXPECT_EQ(table->indexFromOffset(corner + Point{10, 10}), i);
        }
        const Point below{-5, -5}, above{content.width + 5, content.height + 5};
        EXPECT_EQ(table->rawIndexFromOffset(below), -1);
        EXPECT_EQ(table->rawIndexFromOffset(above), -1);
        // Outside the rows the raw index is -1, while indexFromOffset() takes the nearest end.
        // Below the content that is the last row if the table fills from the top, otherwise the
        // first.
        EXPECT_EQ(table->indexFromOffset(below), order == 0 ? 3u : 0u);
        EXPECT_EQ(table->indexFromOffset(above), order == 0 ? 0u : 3u);
    }
    sizes.clear();
    table->reloadData();
    // An empty table answers 0 too, so this index alone does not prove that there is a row.
    EXPECT_EQ(table->indexFromOffset({}), 0u);
}

TEST_F(TableViewTest, a_tap_is_reported_and_a_scroll_is_not) {
    table->reloadData();
    // With the offset at -20 this is 90 in the container, in row 0, which spans 60 to 100. The
    // next tap is at 30, in row 1.
    tap({50, 70});
    tap({50, 10});
    press({50, 10});
    drag({50, 40});
    lift({50, 40});
    press({10, 10});
    // Lifted 80 points from where it was pressed, which is no tap even without a drag in between.
    lift({90, 10});
    EXPECT_THAT(touched, ElementsAre(0, 1));
}

TEST_F(TableViewTest, ten_thousand_rows_live_in_a_few_cells_that_come_back_idle) {
    sizes.assign(10000, 20);
    table->reloadData();
    EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3));
    // Would run on in the cell when it serves another row, if the table didn't stop it.
    table->cellAtIndex(0)->runAction(delay(99));
    const auto scroll = [&] {
        // 500 times 7 points are 3500, or 175 rows of 20. Two such scrolls end at row 350.
        for (int i = 0; i < 500; ++i)
            table->setContentOffset(table->getContentOffset() + Point{0, 7});
    };
    scroll();
    step();
    // Four rows fill the view exactly, and between two rows a fifth is partly visible.
    EXPECT_EQ(made, 5);
    for (const auto& cell : table->getUsedCells())
        EXPECT_EQ(cell->numberOfRunningActions(), 0u);

    const size_t before = allocation_count;
    scroll();
    // Once the cells exist, scrolling must do without new memory.
    EXPECT_EQ(allocation_count - before, 0u);
    EXPECT_THAT(shown(), ElementsAre(350, 351, 352, 353));
}

TEST_F(TableViewTest, a_new_row_pushes_in_without_moving_what_is_in_view) {
    sizes.assign(10, 20);
    table->reloadData();
    table->setContentOffset(table->getContentOffset() + Point{0, 40}); // rows 2 to 5
    const Ref<TableCell> row = table->cellAtIndex(3);
    const Point place = row->convertToWorldSpace({});

    sizes.push_back(20);
    // The content grows from 200 to 220, so row 3 moves up from 120 to 140 in it. The offset has
    // to go down by the same 20, from -80 to -100, to keep the row at 40 on screen.
    table->updateCellPositions();
    EXPECT_EQ(row->convertToWorldSpace({}), place);
    EXPECT_EQ(row->getPosition(), table->offsetFromIndex(3));

    // As tables do that make room with an animation.
    for (const auto& cell : table->getUsedCells())
        if (cell->getIdx() >= 3)
            cell->setIdx(cell->getIdx() + 1);
    // Indexes 3 to 5 have become 4 to 6, which leaves 3 free for a new cell. The old ones must
    // stay in use.
    table->updateCellAtIndex(3);
    EXPECT_THAT(shown(), ElementsAre(2, 3, 4, 5, 6));
    EXPECT_EQ(table->cellAtIndex(4), row.get());
}

TEST_F(TableViewTest, missing_cells_leave_gaps) {
    gap = 0;
    table->reloadData();
    EXPECT_THAT(shown(), ElementsAre(1));
    // Hits the place of row 0, which has no cell to report.
    tap({50, 70});
    EXPECT_THAT(touched, ElementsAre());
}

TEST_F(TableViewTest, without_its_source_it_scrolls_on_over_gaps) {
    sizes.assign(10, 40);
    table->reloadData();
    table->setDataSource(nullptr);
    // Rows 8 and 9 come into view here, but there is no source left to ask for their cells.
    table->setContentOffset({0, 0});
    EXPECT_THAT(shown(), ElementsAre());
}
