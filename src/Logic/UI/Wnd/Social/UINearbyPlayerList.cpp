/*
 * Shows the nearby players as a list on one side and the selected player's card on the other. A
 * selected row leads through showCard to the NearbyPlayerManager, which supplies the card, and the
 * buttons then act on the player whose card is up. New details from the manager refill the list
 * and select its first row again. The selection has no field of its own here: it is whatever card
 * detailInfo holds.
 */
#include "Logic/UI/Wnd/Social/UINearbyPlayerList.h"

#include "Foundation/Log.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerLists.h"
#include "Logic/UI/Ctrl/Social/Players/UIPlayerDetailCtrl.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Social/Messages/UIChat.h"

namespace qelvo {

UINearbyPlayerList::UINearbyPlayerList() {
    bind("detailInfo", detailInfo);
    bind("playerList", playerList);
    bindOptional("btnConquer", btnConquer);
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    on("onClickBtnExit", &UINearbyPlayerList::onClickBtnExit);
    on("onClickBtnConquer", &UINearbyPlayerList::onClickBtnConquer);
    on("onClickBtnChat", &UINearbyPlayerList::onClickBtnChat);
}

void UINearbyPlayerList::onLoaded() {
    playerList->setCellType(PlayerList::CellType::nearby);
    detailInfo->showFollowBtn(true);
    detailInfo->showLocateBtn(true);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);

    registerListenEvent(detailInfo->followClickedEvent, [this] { detailInfo->toggleFollow(); });
    registerListenEvent(detailInfo->locateClickedEvent, [this] {
        // An id of 0 means that no card is up, so there is no place to go to.
        if (selectedPlayerId() != 0)
            client().worldMapManager.switchToWorldSceneWithCharacterInfo(detailInfo->getCharacterInfo());
    });
    // This listener has to be in place before refreshPlayers runs at the end, so that a selection
    // made there can reach showCard.
    registerListenEvent(playerList->cellSelectedEvent, [this](int row) { showCard(row); });

    NearbyPlayerManager& players = client().nearbyPlayerManager;
    registerListenEvent(players.onNearbyPlayerDetailsReceived, [this] { refreshPlayers(); });
    registerListenEvent(players.onFollowListChanged, [this] { detailInfo->refreshFollowBtn(); });

    // Their cards may have come before this window was built.
    refreshPlayers();
}

void UINearbyPlayerList::onShow() {
    client().nearbyPlayerManager.requestFollowList(true);
    panels.showAction();
    playerList->getTabView()->playEffect(EFFECT_IN, RIGHT_TO_LEFT, 0.3f, 0.3f);
}

// The window is hidden in the callback of the panels' action, not at once, so that the way out can
// be seen.
void UINearbyPlayerList::onClickBtnExit() {
    playerList->getTabView()->playEffect(EFFECT_OUT, LEFT_TO_RIGHT, 0.3f, 0.3f);
    panels.hideAction([this] { hide(); });
}

// The rows are renewed before the first is selected, so the selection applies to the new crowd and
// an earlier choice is lost.
void UINearbyPlayerList::refreshPlayers() {
    playerList->refreshUI();
    playerList->selectCell(0);
}

void UINearbyPlayerList::showCard(int row) {
    const NearbyPlayerManager& players = client().nearbyPlayerManager;
    const auto& crowd = players.getCurNearbyPlayerDetails();
    // With an empty crowd, row 0 already stops here and the card keeps its former content. The
    // same holds for a row that a shorter new crowd no longer has.
    if (row >= std::ssize(crowd))
        return;
    // The row is a position in the manager's current crowd, so the list must show the players in
    // that same order. The id found there leads to the full card.
    detailInfo->setCharacterInfo(players.getNearbyPlayerCharacterInfo(crowd[row].get_player_id()));
    detailInfo->refreshFollowBtn();
}

long long UINearbyPlayerList::selectedPlayerId() const {
    return detailInfo->getCharacterInfo().playerId;
}

// The challenge goes out just when a card is up; an id of 0 is reported by the check and nothing
// is sent.
void UINearbyPlayerList::onClickBtnConquer() {
    if (check(selectedPlayerId() != 0, {"UINearbyPlayerList", 202, "onClickBtnConquer"}))
        client().nearbyPlayerManager.requestChallengePlayer(selectedPlayerId());
}

void UINearbyPlayerList::onClickBtnChat() {
    open_chat(selectedPlayerId(), detailInfo->getCharacterInfo().playerName);
}

} // namespace qelvo
