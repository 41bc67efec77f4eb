/*
 * Keeps a list of followed players beside a table of messages, with buttons that act on the chosen
 * player. The choice is held as an id in selectedId and looked up in the manager's follow list
 * whenever it is needed, so it survives a list that comes back in another order. Showing the
 * window asks for fresh lists, refills the messages through the derived class and slides the
 * panels in; later answers arrive through the listeners set up in onLoaded.
 */
#include "Logic/UI/Wnd/Social/FollowWindow.h"

#include "Foundation/Values.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Players/PlayerLists.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Wnd/Social/Messages/UIChat.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {
constexpr float slideTime = 0.3f;
}

FollowWindow::FollowWindow(const char* listName) {
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("layerButtons", layerButtons);
    bind("btnConquer", btnConquer);
    bind("btnChat", btnChat);
    bind("msgListTableView", msgListTableView);
    bind("layerNoMessage", layerNoMessage);
    bind("layerNoFollow", layerNoFollow);
    bind(listName, playerList);
    on("onClickBtnChat", &FollowWindow::onClickBtnChat);
    on("onClickBtnConquer", &FollowWindow::onClickBtnConquer);
    on("onClickBtnExit", &FollowWindow::onClickBtnExit);
}

void FollowWindow::onLoaded() {
    layerNoFollow->setVisible(false);
    messageRows.init(*msgListTableView, layerNoMessage);
    playerList->setCellType(PlayerList::CellType::followed);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);
    panels.add(layerButtons, UIWndAction::right);

    NearbyPlayerManager& players = client().nearbyPlayerManager;
    registerListenEvent(client().messageManager.newMessagesEvent, [this](const MessageList& added) {
        addMessages(added);
        messageRows.reload();
    });
    registerListenEvent(players.onFollowListChanged, [this] { refreshFollowList(); });
    registerListenEvent(players.onConquerorChanged, [this](long long) { messageRows.refreshRelations(); });
    registerListenEvent(client().getWorldBroadcast()->onWorldMapPlayerFocused, [this] { hide(); });
    registerListenEvent(playerList->cellSelectedEvent, [this, &players](int row) {
        const auto& followed = players.getFollowList();
        // A row beyond the list, such as row 0 of an empty one, gives id 0, which stands for no
        // choice.
        selectedId = row < std::ssize(followed) ? followed[row].get_player_id() : 0;
    });
}

void FollowWindow::onShow() {
    client().nearbyPlayerManager.requestFollowList(true);
    client().nearbyPlayerManager.requestSubordinateList(true);
    // Cleared first, since getAllMessages hands over the stored messages again and they would
    // otherwise be added to those of the last showing.
    clearMessages();
    addMessages(client().messageManager.getAllMessages());
    messageRows.reload();

    panels.showAction();
    layerLeft->after(slideTime, [] { client().messageManager.requestRefreshMessageList(); });
    playerList->getTabView()->playEffect(EFFECT_IN, RIGHT_TO_LEFT, slideTime, 0.3f);
    menuCover.set(true);
}

void FollowWindow::onClickBtnExit() {
    playerList->getTabView()->playEffect(EFFECT_OUT, LEFT_TO_RIGHT, slideTime, 0.3f);
    // The window hides in the callback, after the panels have gone, so the menu cover that onHide
    // lifts stays on during the slide.
    panels.hideAction([this] { hide(); });
}

void FollowWindow::refreshFollowList() {
    messageRows.refreshRelations();

    const auto& followed = client().nearbyPlayerManager.getFollowList();
    if (const ResponseFollowInfo* player = selectedPlayer()) {
        // The pointer lies within the follow list, so its distance from the start is the row: the
        // third player gives 2.
        playerList->refreshUI(static_cast<int>(player - followed.data()));
    } else {
        playerList->refreshUI();
        // The chosen player is no longer followed, or none was chosen yet, so the choice falls to
        // the first row.
        playerList->selectCell(0);
    }

    layerNoFollow->setVisible(followed.empty());
    // Looked up again rather than reusing player, because selecting a cell can change selectedId
    // through cellSelectedEvent.
    btnConquer->setEnabled(selectedPlayer(), nullptr);
    btnChat->setEnabled(selectedPlayer(), nullptr);
}

const ResponseFollowInfo* FollowWindow::selectedPlayer() const {
    return find_by(
        client().nearbyPlayerManager.getFollowList(), selectedId, &ResponseFollowInfo::get_player_id);
}

void FollowWindow::onClickBtnChat() {
    if (const ResponseFollowInfo* player = selectedPlayer())
        open_chat(player->get_player_id(), player->get_player_name());
}

void FollowWindow::onClickBtnConquer() {
    if (const ResponseFollowInfo* player = selectedPlayer())
        client().nearbyPlayerManager.requestChallengePlayer(player->get_player_id());
}

} // namespace qelvo
