/*
 * Lays the ranking out in pages of two rows and keeps track of the page and the title in view.
 * Cells are numbered column by column, and each shows two players, found through top_entry().
 * While the table scrolls, it reports title changes and records the fastest drag in each
 * direction; when the finger lifts, these speeds decide between turning a page and settling. All
 * page movements go through choosePage(), which keeps currentPage valid.
 */
#include "Logic/UI/Wnd/Ranks/RankTabViewCtrl.h"

#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Lists/UITableView.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float swipeSpeed = 18; // points a frame

// The entry in the upper half of a cell; the lower half is `columns` further on. Cell 7 is the
// third column of the second page: 7 % 5 + 7 / 5 * 10 = 12, with 17 below it.
int top_entry(int cell) {
    constexpr int columns = RankTabViewCtrl::columns;
    return cell % columns + cell / columns * 2 * columns;
}

// Null outside the ranking, which happens in the unfilled places of the last page. The pointer
// leads into the manager's list, so use it at once.
const PowerRankInfo* entry_at(int index) {
    const auto& entries = client().rankManager.getAllRankInfos();
    return index >= 0 && index < std::ssize(entries) ? &entries[index] : nullptr;
}

} // namespace

// Cells

int RankTabViewCtrl::getPageCount() {
    // Rounds up twice, first to columns of two and then to pages of five. 23 players need 12
    // columns and so 3 pages.
    return ((client().rankManager.getAllPowerRankSize() + 1) / 2 + columns - 1) / columns;
}

unsigned RankTabViewCtrl::numberOfCellsInTableView(engine::TableView*) {
    // Whole pages even if the last one isn't full, so that it can be scrolled to like the others.
    // setRankInfo() marks the spare halves as unused.
    return getPageCount() * columns;
}

void RankTabViewCtrl::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* column = dynamic_cast<UICellRank*>(cell);
    if (!check(column, LogPlace("Logic/UI/Wnd/UIRank")))
        return;
    const int top = top_entry(static_cast<int>(index));
    column->setTouchable(false);
    setRankInfo(top, *column, RankAvatarId::top);
    setRankInfo(top + columns, *column, RankAvatarId::bottom);
    column->setOnAvatarClickedListener(
        [](long long playerId) { client().nearbyPlayerManager.requestNearByPlayerDetail(playerId); });
}

void RankTabViewCtrl::setRankInfo(int entry, UICellRank& cell, RankAvatarId half) {
    if (const PowerRankInfo* info = entry_at(entry))
        cell.setRankInfo(*info, half);
    else
        cell.setNoUse(half);
}

bool RankTabViewCtrl::getRankTitle(int entry, RankTitle& title) {
    const PowerRankInfo* info = entry_at(entry);
    if (info)
        title = info->title;
    return info;
}

// Pages

void RankTabViewCtrl::scrollViewDidScroll(engine::ScrollView* view) {
    auto& table = static_cast<UITableView&>(*view);
    const engine::Point middle =
        engine::Point{table.getContentSize().width / 2, 0} - table.getContentOffset();
    if (RankTitle title = 0; getRankTitle(top_entry(table.getCellIdxWithOffset(middle)), title)) {
        // currentTitle is already the new one when the listener runs.
        if (std::exchange(currentTitle, title) != title)
            call_copy(onTitleChanged, title);
    }
    // Also on a last page that is too short to reach the middle: its arrows depend on it.
    call_copy(onScrolled);

    if (table.isDragging()) {
        fastestRight = std::max(fastestRight, table.getScrollSpeed().x);
        fastestLeft = std::min(fastestLeft, table.getScrollSpeed().x);
    }
}

// The offset goes negative as the table moves on. With a view 500 wide and an offset of -1000,
// (250 + 1000) / 500 = 2.5 gives page 2. The lower bound on the width prevents a division by zero.
int RankTabViewCtrl::getPageByOffset(const UITableView& table) {
    const float width = std::max(table.getContentSize().width, 1.f);
    return static_cast<int>((width / 2 - table.getContentOffset().x) / width);
}

void RankTabViewCtrl::fitPageWhenTouchUp(UITableView& table) {
    // Moving right brings back the previous page. The last branch needn't reset the speeds, as
    // both are within the limit there.
    if (fastestRight > swipeSpeed)
        prePage(table);
    else if (fastestLeft < -swipeSpeed)
        nextPage(table);
    else
        scrollToPage(table, getPageByOffset(table));
}

void RankTabViewCtrl::turnPage(UITableView& table, int step) {
    fastestRight = -1;
    fastestLeft = 1;
    // A finger may have turned it already.
    const int page = std::clamp(getPageByOffset(table), 0, getPageCount());
    // If a drag has already brought page 3 to the middle while currentPage is 2, the swipe
    // finishes on 3 instead of skipping to 4.
    scrollToPage(table, page == currentPage ? page + step : page);
}

bool RankTabViewCtrl::choosePage(UITableView& table, int page, engine::Point& offset) {
    if (isValidPage(page))
        currentPage = page;
    // Checked again, because the ranking may have shrunk below the current page or be empty.
    if (!isValidPage(currentPage))
        return false;

    table.stopAllActions();
    table.getContainer()->stopAllActions();
    offset = table.getCellOffsetWithIndex(currentPage * columns) * -1;
    return true;
}

void RankTabViewCtrl::scrollToPage(UITableView& table, int page) {
    engine::Point offset;
    if (!choosePage(table, page, offset))
        return;
    table.setContentOffsetInDuration(offset, 0.3f);
    // Just after the glide, sets the exact offset, unless a finger has taken hold of the table
    // again.
    table.after(0.31f, [&table, offset] {
        if (!table.isDragging())
            table.setContentOffset(offset);
    });
}

void RankTabViewCtrl::scrollToPageImmediately(UITableView& table, int page) {
    if (engine::Point offset; choosePage(table, page, offset))
        table.setContentOffset(offset);
}

} // namespace qelvo
