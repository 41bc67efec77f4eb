#include "Logic/UI/Wnd/Social/FollowWindow.h"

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
    registerListenEvent(playerList->cellSelectedEvent, [this](int row) { selectedRow = row; });
}

void FollowWindow::onShow() {
    client().nearbyPlayerManager.requestFollowList(true);
    client().nearbyPlayerManager.requestSubordinateList(true);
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
    panels.hideAction([this] { hide(); });
}

void FollowWindow::refreshFollowList() {
    messageRows.refreshRelations();
    selectedRow = -1;
    playerList->refreshUI();
    playerList->selectCell(0);

    layerNoFollow->setVisible(client().nearbyPlayerManager.getFollowList().empty());
    btnConquer->setEnabled(selectedRow >= 0, nullptr);
    btnChat->setEnabled(selectedRow >= 0, nullptr);
}

const ResponseFollowInfo* FollowWindow::selectedPlayer() const {
    const auto& followed = client().nearbyPlayerManager.getFollowList();
    return selectedRow >= 0 && selectedRow < std::ssize(followed) ? &followed[selectedRow] : nullptr;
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
