/*
 * Lists the ranking rules held by the rank manager, and above them the player's conqueror and
 * total of subordinates. Opening shows the data at hand at once, while loading also asks for the
 * player's details; each update of these runs refresh again.
 */
#include "Logic/UI/Wnd/Ranks/UIRankDesc.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Ranks/RankCells.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

UIRankDesc::UIRankDesc() {
    bind("tabView", tabView);
    bind("lblConquerorName", lblConquerorName);
    bind("lblFollowNumber", lblFollowNumber);
    on("onClickBtnBack", [this] { hide(); });
}

void UIRankDesc::onLoaded() {
    attachTo(*tabView);
    // Registered ahead of the request below, so that its answer can't be missed. The event's flag
    // makes no difference here.
    registerListenEvent(client().getPlayerManager()->onPlayerDataUpdated, [this](bool) { refresh(); });
    client().getPlayerManager()->requestMyDetail(false);
}

void UIRankDesc::refresh() {
    tabView->reloadData();

    const std::string& conqueror = client().nearbyPlayerManager.getConquerorName();
    lblConquerorName->setString(conqueror.empty() ? text("RANK_NO_CONQUER") : as_typed(conqueror));
    const Player& player = client().player;
    // Starting from 0LL makes the whole sum 64 bits wide: two counts of 2,000,000,000 would
    // overflow a 32-bit int.
    const long long subordinates = 0LL + player.getFemaleSubordinateNum() + player.getMaleSubordinateNum();
    lblFollowNumber->setString(std::to_string(subordinates));
}

unsigned UIRankDesc::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(client().rankManager.getRankDescriptionVector().size());
}

void UIRankDesc::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellRankDesc*>(cell)) {
        // The index goes unchecked because the row count comes from the same vector; if that
        // shrinks, the table needs a reload first.
        const RankDescription& rule = client().rankManager.getRankDescriptionVector()[index];
        row->setTouchable(false);
        row->setNumberAndDescription(rule.number, rule.description);
    }
}

} // namespace qelvo
