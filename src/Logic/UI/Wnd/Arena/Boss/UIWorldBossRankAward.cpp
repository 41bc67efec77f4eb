/*
 * Lists the ranking's reward bands straight from the manager, without a copy of its own, as rows
 * that can't be tapped.
 */
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossRankAward.h"

#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/AwardCells.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

void UIWorldBossRankAward::onShow() {
    table->reloadData(false);
    popup.in();
}

unsigned UIWorldBossRankAward::numberOfCellsInTableView(engine::TableView*) {
    return client().worldBossManager.getRankReward().size();
}

void UIWorldBossRankAward::onCellAtIndex(engine::TableCell* tableCell, unsigned index) {
    auto* cell = dynamic_cast<UICellWorldBossRankAward*>(tableCell);
    if (!cell)
        return;

    cell->setTouchable(false);
    // The bands are read anew for each cell, so the index is checked again in case the list has
    // become shorter since the rows were counted.
    if (const auto& bands = client().worldBossManager.getRankReward(); index < bands.size())
        cell->setContent(bands[index]);
}

} // namespace qelvo
