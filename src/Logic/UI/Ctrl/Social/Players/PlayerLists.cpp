/*
 * Feeds a table from one of the manager's three lists, picked by cellType, and keeps track of the
 * selected row. Counting the rows also stores the two numbers for the capacity label, and
 * onCellAtIndex then fills a row from the same list. A touch goes through selectCell, which moves
 * the check mark and raises cellSelectedEvent.
 */
#include "Logic/UI/Ctrl/Social/Players/PlayerLists.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

PlayerList::PlayerList(const char* tableName) {
    bind(tableName, table);
    bind("lblCapacity", lblCapacity);
}

void PlayerList::onLoaded() {
    attachTo(*table);
}

void PlayerList::reloadTabView() {
    table->reloadData();
}

void PlayerList::refreshUI(int selected) {
    // Set before the reload, since onCellAtIndex compares a row's index with it to place the check
    // mark.
    selectedRow = selected;
    table->reloadData(selected >= 0);
    // Written after the reload, because count and capacity are set in numberOfCellsInTableView.
    lblCapacity->setString(text_format("%d/%d", count, capacity));
}

void PlayerList::selectCell(int row) {
    auto* cell = table->cellInView<PlayerCell>(row);
    if (!cell || (row == selectedRow && cell->isCheck()))
        return;

    // With row 2 selected and row 5 touched, the exchange stores 5 and gives back 2, whose cell
    // loses its mark if it is in view. One out of view gets the right state when onCellAtIndex
    // fills it again.
    if (auto* previous = table->cellInView<PlayerCell>(std::exchange(selectedRow, row)))
        previous->setCheck(false);
    cell->setCheck(true);
    cellSelectedEvent(row);
}

unsigned PlayerList::numberOfCellsInTableView(engine::TableView*) {
    const NearbyPlayerManager& players = client().nearbyPlayerManager;
    if (cellType == CellType::followed) {
        count = players.getFollowList().size();
        capacity = players.getMaxFollowNum();
    } else if (cellType == CellType::subordinate) {
        count = players.getSubordinateList().size();
        capacity = players.getMaxSubordinateNum();
    } else if (cellType == CellType::nearby) {
        count = players.getCurNearbyPlayerDetails().size();
        // This list has no maximum to ask for, so the label shows the count twice, such as 8/8.
        capacity = static_cast<long long>(count);
    }
    return static_cast<unsigned>(count);
}

void PlayerList::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<PlayerCell*>(cell);
    // The manager's list may have shrunk since the table counted it.
    if (!row || index >= numberOfCellsInTableView(table))
        return;

    const NearbyPlayerManager& players = client().nearbyPlayerManager;
    if (cellType == CellType::followed)
        row->setFollowInfo(players.getFollowList()[index]);
    else if (cellType == CellType::subordinate)
        row->setSubordinateInfo(players.getSubordinateList()[index]);
    else if (cellType == CellType::nearby)
        row->setNearbyPlayerInfo(players.getCurNearbyPlayerDetails()[index]);
    // Called for unselected rows too, as the cell may still carry the mark of a row it showed
    // before.
    row->setCheck(static_cast<int>(index) == selectedRow);
}

void PlayerList::onTabCellTouched(UICellBase* cell) {
    selectCell(static_cast<int>(cell->getIdx()));
}

} // namespace qelvo
