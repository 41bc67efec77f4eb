#pragma once

#include "Logic/Managers/Ranks/RankTitle.h"
#include "Logic/UI/Ctrl/Ranks/RankCells.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

#include <functional>

namespace qelvo {

/// The ranking in a sideways table that turns by pages. A page has five columns: its first five players stand
/// in the upper row, the next five in the lower.
class RankTabViewCtrl : public UITabViewCtrl {
public:
    static constexpr int columns = 5;

    /// That of the player in the middle of the view.
    RankTitle currentTitle = 1;
    int currentPage = 0;
    std::function<void(RankTitle)> onTitleChanged;
    std::function<void()> onScrolled;

    static int getPageCount();
    static bool isValidPage(int page) { return page >= 0 && page < getPageCount(); }
    /// The page under the middle of the view.
    static int getPageByOffset(const UITableView& table);
    /// False for an index that the ranking doesn't have.
    static bool getRankTitle(int entry, RankTitle& title);

    void nextPage(UITableView& table) { turnPage(table, 1); }
    void prePage(UITableView& table) { turnPage(table, -1); }
    // For a page that doesn't exist, both go to the current one.
    void scrollToPage(UITableView& table, int page);
    void scrollToPageImmediately(UITableView& table, int page);
    /// A swipe turns the page; a slow drag settles on the nearest.
    void fitPageWhenTouchUp(UITableView& table);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void scrollViewDidScroll(engine::ScrollView* view) override;

private:
    static void setRankInfo(int entry, UICellRank& cell, RankAvatarId half);
    void turnPage(UITableView& table, int step);
    /// Makes it the current one, if it exists, and stops the table. False when there is no page to go to.
    bool choosePage(UITableView& table, int page, engine::Point& offset);

    // Points a frame, since the last turn of a page.
    float fastestRight = -1, fastestLeft = 1;
};

} // namespace qelvo
