/*
 * Lists the awards of the legion war straight from LegionWarManager, with no copy of its own, and
 * reloads when the manager reports new ones.
 */
#include "Logic/UI/Wnd/Arena/Legion/UILegionWarAwards.h"

#include "Logic/Managers/Arena/LegionWarManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Arena/AwardCells.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

std::string title_of(const LegionWarAward& award) {
    const int rank = award.get_rank();
    // A rank below 1 marks the award for winning; rank 1 has its own text, and rank 3 gets the
    // general one with 3 filled in.
    if (rank < 1)
        return text("LEGION_WAR_WIN_AWARD");
    return text(rank == 1 ? "LEGION_WAR_RANK_FIRST_AWARD" : "LEGION_WAR_RANK_FRONT_AWARD", rank);
}

} // namespace

void UILegionWarAwards::initUI() {
    // The base must be loaded first, as this override stands in for its onLoaded.
    ListPopup::onLoaded();

    LegionWarManager& war = client().legionWarManager;
    // Listens before it asks, so that the answer can't be missed.
    registerListenEvent(war.awardsEvent, [this] { table->reloadData(); });
    if (war.getLegionWarAwards().empty())
        war.requestLegionWarAwards();
}

void UILegionWarAwards::onShow() {
    popup.in();
    table->reloadData();
}

unsigned UILegionWarAwards::numberOfCellsInTableView(engine::TableView*) {
    return client().legionWarManager.getLegionWarAwards().size();
}

void UILegionWarAwards::onCellAtIndex(engine::TableCell* tableCell, unsigned index) {
    auto* cell = dynamic_cast<UICellLegionWarAward*>(tableCell);
    if (!cell)
        return;

    cell->setTouchable(false);
    // The list may have changed since the table counted its rows.
    if (const auto& awards = client().legionWarManager.getLegionWarAwards(); index < awards.size())
        cell->setContent(awards[index], title_of(awards[index]));
}

} // namespace qelvo
