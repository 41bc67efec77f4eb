/*
 * Drives a table view through reloads, insertions, removals, effects, drags and scrolling by code,
 * and checks which numbers it shows and where. The fixture is also the list's controller:
 * `numbers` is the data, fill() replaces it and reloads, and onCellAtIndex() copies a number into
 * the cell that the list hands over. shown() and placeOf() read the cells in use, so they see what
 * the list did rather than what the data says. Changes that take time are checked twice, right
 * after the call and again after play().
 */
#include "Logic/UI/Lists/UITableView.h"
#include "Engine/Actions/Actions.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UICellBase.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Point;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using FillOrder = engine::TableView::FillOrder;
using Scroll = engine::ScrollView::Direction;

struct RowCell : UICellBase {
    const char* getName() const override { return "row"; }
    void onTouched() override { heard.push_back("onTouched"); }

    // Shared by the cells, which the list makes itself, and the fixture, so that calls on both
    // sides are logged in one order. It outlives a single test, which is why the fixture's
    // constructor clears it.
    static inline std::vector<std::string> heard;
    // fill() produces no negative numbers, so a cell that was not filled stands out.
    int shown = -1;
};

/// A list 100 points high and wide, of rows 20 high and columns 20 wide, that shows numbers.
class UITableViewTest : public WindowTest, public UITabViewCtrl {
protected:
    // The row class must be known and both layouts written before control() builds the list from
    // them. The Layer inside the row is there for its touch priority, which one of the tests
    // reads.
    UITableViewTest() {
        ui.getLoaderLibrary().add<RowCell>("RowCell");
        writeLayout("client/ui/ctrl/row.ccbi", R"({"class": "RowCell", "contentSize": [20, 20],
            "children": [{"class": "Layer"}]})");
        writeLayout("client/ui/ctrl/list.ccbi", R"({"class": "UITableView", "contentSize": [100, 100],
            "container": "client/ui/ctrl/row.ccbi"})");
        list = control<UITableView>("list");
        attachTo(*list);
        RowCell::heard.clear();
    }

    // Numbers equal their indices after this, so a test that inserts a value outside the range can
    // tell the new row from the rest.
    void fill(int count) {
        numbers.clear();
        for (int i = 0; i < count; ++i)
            numbers.push_back(i);
        list->reloadData();
    }
    unsigned numberOfCellsInTableView(engine::TableView*) override {
        return static_cast<unsigned>(numbers.size());
    }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override {
        // at() throws on an index past the end, so a list that still counts on a removed row fails
        // here instead of showing something stale.
        dynamic_cast<RowCell*>(cell)->shown = numbers.at(index);
    }
    void onTabCellTouched(UICellBase*) override { RowCell::heard.push_back("onTabCellTouched"); }

    std::vector<int> shown() const {
        std::vector<int> result;
        for (const auto& cell : list->getUsedCells())
            result.push_back(dynamic_cast<RowCell*>(cell.get())->shown);
        return result;
    }
    /// Where a number's lower left corner can be seen; nowhere gives (-1, -1).
    Point placeOf(int number) const {
        // Cells are searched by number and not by index, because an index shifts when rows come or
        // go. (-1, -1) cannot be mistaken for a place in these tests, whose expected corners
        // differ from it.
        for (const auto& cell : list->getUsedCells())
            if (dynamic_cast<RowCell*>(cell.get())->shown == number)
                return cell->convertToWorldSpace({});
        return {-1, -1};
    }
    void scrollTo(Point offset) { list->setContentOffset(offset); }

    UITableView* list = nullptr;
    std::vector<int> numbers;
};

} // namespace

TEST_F(UITableViewTest, rows_are_copies_of_the_prototype_and_take_the_tables_touch_priority_all_their_life) {
    fill(100);
    EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3, 4));
    // The content is 2000 high. At -1900 five rows fit exactly; at -1890 the first and the sixth
    // are both cut, so six cells are needed. The reload then goes back to five and leaves one
    // free.
    scrollTo({0, -1890}); // 1 to 6, one more cell than before
    fill(100);
    EXPECT_FALSE(list->getFreeCells().empty());

    // Set while one cell lies free. When scrolling calls for six rows again, that one must carry
    // the new priority as much as those that stayed in use.
    set_ui_touch_priority(list, -70);
    scrollTo({0, -1890});
    EXPECT_THAT(shown(), ElementsAre(0, 1, 2, 3, 4, 5));
    for (const auto& cell : list->getUsedCells())
        EXPECT_EQ(dynamic_cast<engine::Layer*>(cell->getChildren()[0])->getTouchPriority(), -70);
}

TEST_F(UITableViewTest, without_a_readable_prototype_the_list_is_empty) {
    list->setCellInstance(nullptr);
    fill(10);
    // Insertion and effects have to cope with a list that has data but nothing to make rows from.
    list->insertCellAtIndex(3, 0);
    list->playEffect(EFFECT_IN, TOP_TO_BOTTOM);
    EXPECT_THAT(shown(), IsEmpty());

    list->setCellInstance(engine::create<engine::Node>()); // no cell
    fill(10);
    EXPECT_THAT(shown(), IsEmpty());
}

TEST_F(UITableViewTest, a_tap_is_told_in_order_and_only_for_cells_that_take_touches) {
    fill(3);
    // The handle clears itself while it runs, so the list side must survive losing it in the
    // middle of the call and still go on to onTabCellTouched. The log entry comes first, because
    // the closure may be gone after the assignment.
    cellTouchHandle = [this](engine::TableView*, engine::TableCell*) {
        RowCell::heard.push_back("cellTouchHandle");
        cellTouchHandle = nullptr;
    };
    tap({10, 90});
    EXPECT_THAT(RowCell::heard, ElementsAre("onTouched", "cellTouchHandle", "onTabCellTouched"));

    RowCell::heard.clear();
    list->refreshCellInViewportWithFunc([](UICellBase* cell) { cell->setTouchable(false); });
    tap({10, 90});
    EXPECT_THAT(RowCell::heard, IsEmpty());
}

TEST_F(UITableViewTest, a_reload_that_keeps_the_offset_leaves_no_view_without_rows) {
    fill(50);
    scrollTo({0, -300});
    numbers.resize(8);
    list->reloadData(true);
    // Eight rows are 160 high, so the lowest offset is 100 - 160 = -60. Keeping -300 would leave
    // the view past the rows.
    EXPECT_EQ(list->getContentOffset(), (Point{0, -60}));

    list->setVerticalFillOrder(FillOrder::topDown);
    // One row is added to a list resting at its top. With 8 rows the offset is -60 and has to
    // become -80 for row 0 to stay at 80; with 2 rows it goes from 60 to 40.
    for (const int rows : {2, 8, 50, 3}) {
        fill(rows);
        numbers.push_back(rows);
        list->reloadData(true);
        EXPECT_EQ(placeOf(0), (Point{0, 80})) << "a list at its top stays there";
    }

    struct Case {
        int columns;
        float before, after;
    };
    // Ten columns are 200 wide, which limits the offset to -100, and three are narrower than the
    // view, which gives 0. An offset of 40, pulled beyond the start, is kept because columns can
    // still be seen there.
    for (const auto& [columns, before, after] :
        {Case{50, -300, -300}, Case{10, -300, -100}, Case{3, -300, 0}, Case{50, 40, 40}}) {
        list->setDirection(Scroll::horizontal);
        fill(50);
        scrollTo({before, 0});
        numbers.resize(static_cast<size_t>(columns));
        list->reloadData(true);
        EXPECT_EQ(list->getContentOffset().x, after) << columns;
    }
}

TEST_F(UITableViewTest, a_new_row_shows_once_the_others_have_made_room) {
    struct Case {
        const char* name;
        Scroll direction;
        FillOrder order;
        Point offset, way; // from a row to the next
    };
    // The offsets differ so that the three layouts begin with the same five numbers. Of 400
    // points, the view at -200 covers 200 to 300; counted from the top that starts at row 5, as
    // does -100 counted from the bottom or the left.
    for (const Case& at : {Case{"top-down", Scroll::vertical, FillOrder::topDown, {0, -200}, {0, -20}},
             Case{"bottom-up", Scroll::vertical, FillOrder::bottomUp, {0, -100}, {0, 20}},
             Case{"sideways", Scroll::horizontal, FillOrder::bottomUp, {-100, 0}, {20, 0}}}) {
        SCOPED_TRACE(at.name);
        list->setDirection(at.direction);
        list->setVerticalFillOrder(at.order);
        fill(20);
        scrollTo(at.offset);
        ASSERT_THAT(shown(), ElementsAre(5, 6, 7, 8, 9));
        const Point six = placeOf(6), seven = placeOf(7);

        // The data changes before the list is told. Number 70 has no cell at first, and 6 and 7
        // still stand where they were; 7 then moves one row on and 70 takes its place.
        numbers.insert(numbers.begin() + 7, 70);
        list->insertCellAtIndex(7, 0.2f);
        EXPECT_EQ(placeOf(6), six);
        EXPECT_EQ(placeOf(7), seven);
        EXPECT_EQ(placeOf(70), (Point{-1, -1}));
        play(0.3f);
        EXPECT_THAT(shown(), ElementsAre(5, 6, 70, 7, 8));
        EXPECT_EQ(placeOf(6), six);
        EXPECT_EQ(placeOf(70), seven);
        EXPECT_EQ(placeOf(7), seven + at.way);

        // One that nobody sees moves nothing.
        numbers.insert(numbers.begin() + 2, 20);
        // The new row lies before the view, so the visible cells keep their places but their
        // indices grow by one: number 5, first in view, goes from 5 to 6.
        list->insertCellAtIndex(2, 0.2f);
        play(0.3f);
        EXPECT_THAT(shown(), ElementsAre(5, 6, 70, 7, 8));
        EXPECT_EQ(placeOf(6), six);
        EXPECT_EQ(list->getUsedCells()[0]->getIdx(), 6u);
    }
}

TEST_F(UITableViewTest, changes_in_quick_succession_end_in_order) {
    fill(3);
    // Each insertion gets 0.2 seconds but only 0.1 is played, so the second one and then the
    // effect start while rows are still moving. Five rows fill the view exactly, which makes a
    // wrong resting place show.
    for (const int number : {10, 11}) {
        numbers.insert(numbers.begin(), number);
        list->insertCellAtIndex(0, 0.2f);
        play(0.1f);
    }
    list->playEffect(EFFECT_IN, LEFT_TO_RIGHT);
    play(1);
    EXPECT_THAT(shown(), ElementsAre(11, 10, 0, 1, 2));
    EXPECT_EQ(placeOf(11), (Point{0, 80}));
    EXPECT_EQ(placeOf(2), (Point{0, 0}));
}

TEST_F(UITableViewTest, rows_close_up_when_one_goes) {
    for (const bool beforehand : {true, false}) { // the data has lost it already, or does so after the call
        fill(20);
        scrollTo({0, -200});
        const Point six = placeOf(6), seven = placeOf(7), nine = placeOf(9);
        // Two entry points for the same result: removeCellAtIndex is called while the data still
        // has the row, removeCellAction once it is gone.
        if (!beforehand)
            list->removeCellAtIndex(7, 0.2f);
        numbers.erase(numbers.begin() + 7);
        if (beforehand)
            list->removeCellAction(7, 0.2f);
        // The row goes at once and 10 joins at the far end, but 9 has not moved yet. Only after
        // the pause does 8 stand where 7 was.
        EXPECT_THAT(shown(), ElementsAre(5, 6, 8, 9, 10));
        EXPECT_EQ(placeOf(6), six);
        EXPECT_EQ(placeOf(9), nine);
        play(0.3f);
        EXPECT_EQ(placeOf(6), six);
        EXPECT_EQ(placeOf(8), seven);
    }
}

TEST_F(UITableViewTest, a_list_that_loses_its_last_rows_does_not_hang_beyond_its_end) {
    fill(20);
    // Offset 0 is the end of a top-down list, so 19 sits at the bottom edge. When it goes, 14 has
    // to come in at the top and the others move down by one row.
    scrollTo({0, 0});
    numbers.pop_back();
    list->removeCellAction(19, 0.2f);
    play(0.3f);
    EXPECT_THAT(shown(), ElementsAre(14, 15, 16, 17, 18));
    EXPECT_EQ(placeOf(18), (Point{0, 0}));
}

TEST_F(UITableViewTest, effects_bring_cells_in_and_take_them_away_one_after_the_other) {
    std::vector<Towards> ends;
    list->effectEndEvent += [&](Towards towards) { ends.push_back(towards); };
    struct Case {
        Direction direction;
        Point way;
    };
    // The way is 120 points, the view's 100 plus one cell of 20, so a cell at either edge is out
    // of sight at its far point.
    for (const auto& [direction, way] : {Case{TOP_TO_BOTTOM, {0, -120}}, Case{BOTTOM_TO_TOP, {0, 120}},
             Case{LEFT_TO_RIGHT, {120, 0}}, Case{RIGHT_TO_LEFT, {-120, 0}}}) {
        for (const bool bounce : {false, true}) {
            SCOPED_TRACE(direction);
            fill(20);
            const Point first = placeOf(0), last = placeOf(4);
            ends.clear();

            list->playEffect(EFFECT_IN, direction, 0.3f, 0.2f, true, bounce);
            EXPECT_EQ(placeOf(0), first - way);
            play(0.15f);
            const float way0 = distance(placeOf(0), first), way4 = distance(placeOf(4), last);
            // Measured in mid-flight: the first cell is closer to its place than the last, so it
            // set out earlier.
            EXPECT_LT(way0, way4);
            // A second start puts the cells back at the beginning. The interrupted run must not
            // report an end, which is why a single EFFECT_IN is expected below. The 0.8 seconds
            // outlast the 0.3 and 0.2 taken together.
            list->playEffect(EFFECT_IN, direction, 0.3f, 0.2f, true, bounce); // all begin again
            EXPECT_EQ(placeOf(0), first - way);
            play(0.8f);
            EXPECT_NEAR(distance(placeOf(0), first), 0, 0.01f);
            EXPECT_NEAR(distance(placeOf(4), last), 0, 0.01f);
            EXPECT_THAT(ends, ElementsAre(EFFECT_IN));

            list->playEffect(EFFECT_OUT, direction, 0.3f, 0.2f, true, bounce);
            play(0.8f);
            EXPECT_NEAR(distance(placeOf(4), last + way), 0, 0.01f);
            EXPECT_THAT(ends, ElementsAre(EFFECT_IN, EFFECT_OUT));
        }
    }

    ends.clear();
    fill(0);
    // Without cells the end is still reported, but in the next step and not inside the call. A
    // hidden list reports nothing.
    list->playEffect(EFFECT_IN, TOP_TO_BOTTOM);
    EXPECT_THAT(ends, IsEmpty());
    step();
    EXPECT_THAT(ends, ElementsAre(EFFECT_IN));
    list->setVisible(false);
    list->playEffect(EFFECT_OUT, TOP_TO_BOTTOM);
    step();
    EXPECT_THAT(ends, ElementsAre(EFFECT_IN));
}

TEST_F(UITableViewTest, the_order_of_effects_follows_the_fill_order) {
    struct Case {
        Scroll direction;
        FillOrder order;
        bool reverse, lastFirst;
    };
    // The flag has no influence on a top-down list, which starts with its first row either way.
    // Set to true, it makes a bottom-up list start with the last row, but a horizontal one with
    // the first.
    for (const auto& [direction, order, reverse, lastFirst] :
        {Case{Scroll::vertical, FillOrder::topDown, true, false},
            Case{Scroll::vertical, FillOrder::topDown, false, false},
            Case{Scroll::vertical, FillOrder::bottomUp, true, true},
            Case{Scroll::vertical, FillOrder::bottomUp, false, false},
            Case{Scroll::horizontal, FillOrder::topDown, true, false},
            Case{Scroll::horizontal, FillOrder::topDown, false, true}}) {
        list->setDirection(direction);
        list->setVerticalFillOrder(order);
        fill(5);
        const Point first = placeOf(0), last = placeOf(4);
        list->playEffect(EFFECT_OUT, TOP_TO_BOTTOM, 0.3f, 0.2f, reverse);
        play(0.1f);
        // In an outward effect the cell that left earlier is farther from its place, so a smaller
        // distance for row 0 means that the last one went first.
        EXPECT_EQ(distance(placeOf(0), first) < distance(placeOf(4), last), lastFirst)
            << int(direction) << int(order) << reverse;
    }
}

TEST_F(UITableViewTest, the_end_of_a_drag_is_told_once) {
    std::vector<std::string> heard;
    list->touchEndedEvent += [&](engine::Touch&) { heard.push_back("lifted"); };
    list->scrollStopEvent += [&] { heard.push_back("stopped"); };
    list->outSideEvent += [&](OUT_SIDE side) { heard.push_back(side == BEYOND_MIN_OFFSET ? "min" : "max"); };
    // The log is emptied before the press and checked before the lift, so a report during the drag
    // itself would be caught. The two seconds at the end give the list time to come to rest or
    // spring back.
    const auto drag_by = [&](float y) {
        heard.clear();
        press({50, 50});
        drag({50, 50 + y});
        play(0.3f); // a resting finger throws nothing
        EXPECT_THAT(heard, IsEmpty());
        lift({50, 50 + y});
        play(2);
    };

    fill(50);
    drag_by(40);
    EXPECT_THAT(heard, ElementsAre("lifted", "stopped"));
    // Pulled past an end, the list names the side in place of "stopped". The lowest offset is the
    // top of this list, and offset 0 is its bottom.
    scrollTo(list->minContainerOffset());
    drag_by(-40);
    EXPECT_THAT(heard, ElementsAre("lifted", "min"));
    scrollTo({0, 0});
    drag_by(40);
    EXPECT_THAT(heard, ElementsAre("lifted", "max"));

    fill(2); // hangs from the top, which is where it belongs
    drag_by(4);
    EXPECT_THAT(heard, ElementsAre("lifted", "stopped"));
    // The log is not cleared here: it must still hold just the two entries of the drag before.
    scrollTo({0, -300}); // by code
    play(1);
    EXPECT_THAT(heard, ElementsAre("lifted", "stopped"));
}

TEST_F(UITableViewTest, without_inertia_the_list_stops_where_the_finger_lifts) {
    // At 4000 points the list has plenty of room to run on after the lift.
    fill(200);
    for (const bool inertia : {true, false}) {
        list->setEnableAcce(inertia);
        list->reloadData();
        // No time is played between the moves and the lift, so the finger leaves the list in
        // motion.
        press({50, 20});
        drag({50, 40});
        drag({50, 60});
        lift({50, 60});
        const float lifted = list->getContentOffset().y;
        play(1);
        EXPECT_EQ(list->getContentOffset().y > lifted, inertia);
    }
}

TEST_F(UITableViewTest, code_scrolls_to_rows) {
    for (const FillOrder order : {FillOrder::bottomUp, FillOrder::topDown}) {
        list->setVerticalFillOrder(order);
        fill(11);
        const Point resting = list->getContentOffset();
        // Eleven rows are 220 high and leave 120 points to scroll. The offsets lie in proportion
        // to the index, 5 of 10 giving -60, and are the same for both fill orders. Index 11 does
        // not exist: asking for it gives zero, and setting it leaves the list where it was.
        EXPECT_EQ(list->getOffsetByIndex(0), (Point{0, 0}));
        EXPECT_EQ(list->getOffsetByIndex(5), (Point{0, -60}));
        EXPECT_EQ(list->getOffsetByIndex(10), (Point{0, -120}));
        EXPECT_EQ(list->getOffsetByIndex(11), (Point{0, 0}));
        list->setOffsetByIndex(11);
        EXPECT_EQ(list->getContentOffset(), resting);
        list->setOffsetByIndex(5, 0.5f);
        play(0.6f);
        EXPECT_EQ(list->getContentOffset(), (Point{0, -60}));

        fill(2); // too short to scroll
        const Point place = placeOf(0);
        list->setOffsetByIndex(1);
        EXPECT_EQ(placeOf(0), place);
    }
}

TEST_F(UITableViewTest, a_row_comes_to_the_upper_end_as_far_as_the_list_goes) {
    fill(11);
    list->adjustPositionByIndex(3, 0.5f);
    play(0.6f);
    // Row 3 has its upper edge at 220 - 60 = 160, so offset -60 brings it to the top. Row 9 cannot
    // get there, as only one row follows it; the list stops with row 10 at the bottom.
    EXPECT_EQ(placeOf(3), (Point{0, 80}));
    list->adjustPositionByIndex(9);
    EXPECT_EQ(placeOf(10), (Point{0, 0}));

    list->setVerticalFillOrder(FillOrder::bottomUp);
    fill(11);
    list->adjustPositionByIndex(4);
    EXPECT_EQ(list->getContentOffset(), (Point{0, 0}));
    list->adjustPositionByIndex(6);
    EXPECT_EQ(list->getContentOffset(), (Point{0, -100}));
}

TEST_F(UITableViewTest, a_row_that_goes_out_of_view_moves_nothing_and_is_never_asked_for) {
    fill(20);
    scrollTo({0, -200});
    const Point six = placeOf(6);
    // The content shrinks from 400 to 380 below the view, so the offset has to rise from -200 to
    // -180 for row 6 to stay at 60. After the scroll to the end, a request for index 19 would
    // throw.
    list->removeCellAtIndex(19, 0.2f);
    numbers.pop_back();
    EXPECT_EQ(placeOf(6), six);
    scrollTo({0, 0});
    EXPECT_EQ(shown().back(), 18);
}
