/*
 * Runs a drawer of messages at the edge of the screen, with one list for chats and one for the
 * rest. New messages are sorted into the two lists as they arrive, whether the drawer is open or
 * not, and the two tab buttons choose which one the rows show. A notice lights a mark that goes
 * out when the drawer is opened, which also asks for fresh messages and follows.
 */
#include "Logic/UI/Wnd/Social/Messages/UIMessage.h"

#include "Engine/Actions/Actions.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {
constexpr float slideTime = 0.3f;
}

UIMessage::UIMessage() {
    bind("btnGlobal", btnGlobal);
    bind("btnPrivate", btnPrivate);
    bindOptional("btnEdge", btnEdge);
    bind("msgTabView", msgTabView);
    bind("layerMain", layerMain);
    bindOptional("layerEdge", layerEdge);
    bind("sprEdgeHint", sprEdgeHint);
    bind("sprEdgeNotify", sprEdgeNotify);
    on("onClickBtnGlobal", [this] { showList(globalMessages); });
    on("onClickBtnPrivate", [this] { showList(privateMessages); });
    on("onClickBtnEdge", &UIMessage::onClickBtnEdge);
}

void UIMessage::onLoaded() {
    rows.init(*msgTabView, nullptr);
    rows.show(globalMessages);

    MessageManager& messages = client().messageManager;
    registerListenEvent(messages.newMessagesEvent, [this](const MessageList& added) { addMessages(added); });
    registerListenEvent(messages.noticeEvent, [this] { sprEdgeNotify->setVisible(true); });

    NearbyPlayerManager& players = client().nearbyPlayerManager;
    registerListenEvent(players.onFollowListChanged, [this] { rows.refreshRelations(); });
    registerListenEvent(players.onConquerorChanged, [this](long long) { rows.refreshRelations(); });

    tabs.addButton(btnGlobal);
    tabs.addButton(btnPrivate);
    tabs.selectTabButtons(btnGlobal);
    hide();
}

// The drawer

engine::Point UIMessage::place() const {
    // Closed, the window stands its main layer's width to the left: a width of 400 gives x = -400.
    return {isOpen ? 0 : -layerMain->getContentSize().width, 0};
}

void UIMessage::refreshMoveAction() {
    layerMain->setVisible(isOpen);
    setPosition(place());
    sprEdgeHint->setRotation(isOpen ? 180 : 0);
}

void UIMessage::onClickBtnEdge() {
    isOpen = !isOpen;
    // Ends a slide still under way from an earlier tap, so that two moves don't work against each
    // other.
    stopAllActions();
    sprEdgeHint->stopAllActions();
    runAction(engine::move_to(slideTime, place()));
    sprEdgeHint->runAction(engine::rotate_to(slideTime, isOpen ? 180 : 0));
    if (!isOpen) {
        // Hidden after the slide, or the layer would vanish before it had moved out.
        after(slideTime, [this] { layerMain->setVisible(false); });
        return;
    }

    layerMain->setVisible(true);
    sprEdgeNotify->setVisible(false);
    client().messageManager.requestRefreshMessageList();
    client().nearbyPlayerManager.requestFollowList(true);
}

// The lists

void UIMessage::addMessages(const MessageList& added) {
    for (const auto& message : added)
        (message->isChat() ? privateMessages : globalMessages).push_back(message);
    rows.reload();
}

void UIMessage::showList(const MessageList& list) {
    // Pressing the button of the list already on show leaves the rows alone.
    if (!rows.isShowing(list))
        rows.show(list);
}

} // namespace qelvo
