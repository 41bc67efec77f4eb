#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Lists/UITableView.h"

#include <set>
#include <utility>
#include <vector>

namespace qelvo {

/// How much an expandable list holds.
class UIExpandableViewDataSource {
public:
    virtual unsigned numberOfParentNode(engine::TableView* table) = 0;
    virtual unsigned numberOfChildrenNode(engine::TableView* table, unsigned parent) = 0;

protected:
    ~UIExpandableViewDataSource() = default;
};

/// Fills the rows of an expandable list and hears of taps.
class UIExpandableViewDelegate {
public:
    /// `touched` when a tap has just opened or closed the parent.
    virtual void onParentCellAtIndex(
        engine::TableCell* cell, unsigned parent, bool expanded, bool touched) = 0;
    /// `flag` is what `setCellCheck` was given, else false.
    virtual void onChildrenCellAtIndex(
        engine::TableCell* cell, unsigned parent, unsigned child, bool checked, bool flag) = 0;
    /// Always with `expanded` true while touches don't open and close parents.
    virtual void onPanrentCellTouched(UICellBase* cell, unsigned parent, bool expanded) = 0;
    virtual void onChildrenCellTouched(UICellBase* cell, unsigned parent, unsigned child) = 0;

protected:
    ~UIExpandableViewDelegate() = default;
};

/// A list of parents that open to show their children below them. Children can be checked, any number of
/// them. Both come from the one prototype cell and stay open or checked when the list is reloaded, as long as
/// they exist.
class UIExpandableView : public UITableView, private UITabViewCtrl {
public:
    // Set by the owner, before the first reload.
    UIExpandableViewDataSource* expandDataSource = nullptr;
    UIExpandableViewDelegate* expandDelegate = nullptr;

    UIExpandableView();

    void setExpanded(unsigned parent, bool expand);
    bool isExpanded(unsigned parent) const { return expanded.contains(parent); }
    /// On keeps what is open open: touches on parents are only reported.
    void setBlockExpand(bool on) { blockExpand = on; }

    /// `flag` goes to the delegate, which shows the change.
    void setCellCheck(unsigned parent, unsigned child, bool check, bool flag);
    bool isCellChecked(unsigned parent, unsigned child);
    /// Pairs of parent and child, in the order they were checked.
    std::vector<std::pair<unsigned, unsigned>> getCellChecked() const { return checked; }

private:
    struct Entry {
        unsigned parent;
        int child; // -1 for the parent itself
    };

    unsigned parents() { return expandDataSource ? expandDataSource->numberOfParentNode(this) : 0; }
    /// 0 for a parent that isn't there.
    unsigned children(unsigned parent);
    /// False for a row outside the data.
    bool findEntry(unsigned row, Entry& entry);
    /// The row in which the parent stands.
    unsigned getCellIndex(unsigned parent);
    void changeExpand(unsigned parent);

    unsigned numberOfCellsInTableView(engine::TableView* table) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned row) override;
    void onTabCellTouched(UICellBase* cell) override;

    std::set<unsigned> expanded;
    std::vector<std::pair<unsigned, unsigned>> checked;
    bool blockExpand = false;
};

} // namespace qelvo
