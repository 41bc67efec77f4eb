/*
 * Checks an expandable list by tapping it or calling it, then reading back what its rows show and
 * what it reported. The fixture is data source and delegate in one: the list asks it for the
 * counts in `children`, and the fill callbacks write a short text into the cell, which shown()
 * collects again. Reports go to `heard`, a log that tests clear between steps. Rows slide after a
 * change, so places are compared both before and after play().
 */
#include "Logic/UI/Lists/UIExpandableView.h"
#include "Logic/UI/UICellBase.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Point;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct EntryCell : UICellBase {
    const char* getName() const override { return "entry"; }
    std::string text;
};

// The letter is 'A' plus the index, so 2 gives C. With thirty parents it runs past Z, which does
// no harm where only places are compared.
std::string entry(unsigned parent) {
    return std::string(1, static_cast<char>('A' + parent));
}
std::string entry(unsigned parent, unsigned child) {
    std::string name = entry(parent);
    return name += std::to_string(child);
}

/// A list with room for ten rows of 20 points. Parents are A, B, C..., children of A are A0, A1...
class UIExpandableViewTest : public WindowTest,
                             public UIExpandableViewDataSource,
                             public UIExpandableViewDelegate {
protected:
    // The cell class has to be registered and both layouts written before control() loads the
    // list. Source and delegate are set before reloadData(), which makes the list ask for its
    // rows. `children` is filled by then, as member initialisers run before this body.
    UIExpandableViewTest() {
        ui.getLoaderLibrary().add<EntryCell>("EntryCell");
        writeLayout("client/ui/ctrl/entry.ccbi", R"({"class": "EntryCell", "contentSize": [100, 20]})");
        writeLayout("client/ui/ctrl/entries.ccbi", R"({"class": "UIExpandableView", "contentSize": [100, 200],
            "container": "client/ui/ctrl/entry.ccbi"})");
        list = control<UIExpandableView>("entries");
        list->expandDataSource = this;
        list->expandDelegate = this;
        list->reloadData();
    }

    unsigned numberOfParentNode(engine::TableView*) override {
        return static_cast<unsigned>(children.size());
    }
    // at() throws for a parent that is not in the data, so a list that asks for one fails the
    // test.
    unsigned numberOfChildrenNode(engine::TableView*, unsigned parent) override {
        return children.at(parent);
    }
    // Each call renews the text, with a dash for an open parent, but the log gets a line only when
    // `touched` is set.
    void onParentCellAtIndex(engine::TableCell* cell, unsigned parent, bool expanded, bool touched) override {
        dynamic_cast<EntryCell*>(cell)->text = entry(parent) + (expanded ? "-" : "");
        if (touched)
            heard.push_back(entry(parent) + (expanded ? " opened" : " closed"));
    }
    // An x marks a checked child. The log depends on `flag`, which lets a test tell a reported
    // change from a plain fill.
    void onChildrenCellAtIndex(
        engine::TableCell* cell, unsigned parent, unsigned child, bool checked, bool flag) override {
        dynamic_cast<EntryCell*>(cell)->text = entry(parent, child) + (checked ? "x" : "");
        if (flag)
            heard.push_back(entry(parent, child) + (checked ? " checked" : " unchecked"));
    }
    void onPanrentCellTouched(UICellBase*, unsigned parent, bool expanded) override {
        heard.push_back(entry(parent) + (expanded ? " touched open" : " touched"));
    }
    void onChildrenCellTouched(UICellBase*, unsigned parent, unsigned child) override {
        heard.push_back(entry(parent, child) + " touched");
    }

    std::vector<std::string> shown() const {
        std::vector<std::string> result;
        for (const auto& cell : list->getUsedCells())
            result.push_back(dynamic_cast<EntryCell*>(cell.get())->text);
        return result;
    }
    /// Taps the row that has this place in the view, counted from the top.
    void tapRow(int row) {
        // Row 0 has its middle at 190 and row 3 at 130. The pause lets the rows finish sliding, so
        // that the next tap meets them at rest.
        tap({50, 190 - 20.f * static_cast<float>(row)});
        play(0.2f);
    }
    // Gives the lower left corner. The row must have a cell at that moment, as the pointer is used
    // unchecked.
    Point placeOf(unsigned row) const { return list->cellAtIndex(row)->convertToWorldSpace({}); }

    std::vector<unsigned> children{2, 0, 3, 1};
    std::vector<std::string> heard;
    UIExpandableView* list = nullptr;
};

} // namespace

TEST_F(UIExpandableViewTest, a_touched_parent_opens_and_closes_and_only_that) {
    tapRow(0);
    EXPECT_THAT(shown(), ElementsAre("A-", "A0", "A1", "B", "C", "D"));
    EXPECT_THAT(heard, ElementsAre("A opened", "A touched open"));
    heard.clear();
    // With A open, row 3 is B, which leaves nothing in the log, and row 2 is A1.
    tapRow(3); // without children
    tapRow(2);
    EXPECT_THAT(heard, ElementsAre("A1 touched"));
    heard.clear();
    tapRow(0);
    EXPECT_THAT(shown(), ElementsAre("A", "B", "C", "D"));
    EXPECT_THAT(heard, ElementsAre("A closed", "A touched"));
}

TEST_F(UIExpandableViewTest, blocked_parents_stay_open_and_report_touches) {
    list->setExpanded(0, true);
    list->setBlockExpand(true);
    tapRow(0);
    EXPECT_THAT(heard, ElementsAre("A touched open"));
    // Blocking holds A open against code too, yet C can still be opened. Index 9 lies beyond the
    // four parents and is ignored.
    list->setExpanded(0, false);
    list->setExpanded(2, true);
    list->setExpanded(9, true);
    EXPECT_THAT(shown(), ElementsAre("A-", "A0", "A1", "B", "C-", "C0", "C1", "C2", "D"));
    EXPECT_FALSE(list->isExpanded(9));
}

TEST_F(UIExpandableViewTest, checks_and_open_parents_last_as_long_as_their_entries) {
    list->setExpanded(0, true);
    list->setCellCheck(2, 1, true, true); // not in view
    list->setCellCheck(0, 1, true, true);
    list->setCellCheck(0, 1, true, true);
    list->setCellCheck(1, 0, true, true); // no such child
    // Four calls leave one line: C is closed, the second call for A1 changes nothing and B has no
    // children. The check on C1 is kept all the same.
    EXPECT_THAT(heard, ElementsAre("A1 checked"));
    EXPECT_THAT(list->getCellChecked(), ElementsAre(Pair(2, 1), Pair(0, 1)));

    list->setExpanded(2, true);
    EXPECT_THAT(shown(), ElementsAre("A-", "A0", "A1x", "B", "C-", "C0", "C1x", "C2", "D"));
    // Checks are taken away during the walk, so what getCellChecked() returned must stay usable
    // meanwhile.
    for (const auto& [parent, child] : list->getCellChecked())
        if (parent == 0)
            list->setCellCheck(parent, child, false, false);
    EXPECT_THAT(list->getCellChecked(), ElementsAre(Pair(2, 1)));

    // C leaves the data and takes its open state and its check along, while A stays open.
    children = {2, 0};
    list->reloadData();
    EXPECT_THAT(list->getCellChecked(), IsEmpty());
    EXPECT_FALSE(list->isExpanded(2));
    EXPECT_THAT(shown(), ElementsAre("A-", "A0", "A1", "B"));
}

TEST_F(UIExpandableViewTest, rows_above_stay_and_rows_below_slide) {
    children.assign(30, 3);
    list->reloadData();
    // Thirty closed rows are 600 high, so the lowest offset is 200 - 600 = -400. At -300 five rows
    // lie above the view and row 7 stands at 140.
    list->setContentOffset(list->minContainerOffset() + Point{0, 100}); // from parent 5 on
    const Point parent = placeOf(7), next = placeOf(8);

    list->setExpanded(7, true);
    EXPECT_EQ(placeOf(7), parent);
    EXPECT_EQ(placeOf(9), parent); // children come out from under it
    EXPECT_LT(list->cellAtIndex(9)->getZOrder(), list->cellAtIndex(7)->getZOrder());
    play(0.2f);
    EXPECT_EQ(placeOf(8), next);

    list->setExpanded(7, false);
    EXPECT_EQ(placeOf(7), parent);
    // Row 8 is the next parent again. It starts three child rows of 20 below its final place and
    // slides up.
    EXPECT_EQ(placeOf(8), next - (Point{0, 60}));
    play(0.2f);
    EXPECT_EQ(placeOf(8), next);
}

TEST_F(UIExpandableViewTest, a_list_that_gets_short_comes_back_into_view) {
    children.assign(8, 6);
    list->reloadData();
    list->setExpanded(6, true);
    list->setContentOffset({0, 0}); // the end
    // Open, the list has 14 rows and is 280 high; closed, it is 160 high and shorter than the
    // view. At offset 0 its first row would stand at 140 instead of 180.
    list->setExpanded(6, false);
    play(0.2f);
    EXPECT_EQ(placeOf(0), (Point{0, 180}));
}
