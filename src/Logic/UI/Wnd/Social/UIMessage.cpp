/*
 * Keeps incoming messages in two lists, chat and everything else, and shows one of them in a table
 * inside a sliding drawer. The pointer to the list on show decides whether a new message also
 * becomes a new cell and what the table reads. A single flag says whether the drawer is open, and
 * its position, arrow and visibility are derived from that flag.
 */
#include "Logic/UI/Wnd/Social/UIMessage.h"

#include "Engine/Actions/Actions.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Messages/MessageRows.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellMsg.h"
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
    attachTo(*msgTabView, engine::TableView::FillOrder::bottomUp);

    MessageManager& messages = client().messageManager;
    registerListenEvent(messages.newMessagesEvent, [this](const MessageList& added) {
        for (const auto& message : added)
            addMessage(message);
        // The offset is set once the whole batch is in, because every inserted cell changes the
        // extent of the content.
        msgTabView->setContentOffset(msgTabView->minContainerOffset());
    });
    registerListenEvent(messages.noticeEvent, [this] { sprEdgeNotify->setVisible(true); });

    NearbyPlayerManager& players = client().nearbyPlayerManager;
    registerListenEvent(players.onFollowListChanged, [this] { refresh_message_relations(*msgTabView); });
    registerListenEvent(
        players.onConquerorChanged, [this](long long) { refresh_message_relations(*msgTabView); });

    tabs.addButton(btnGlobal);
    tabs.addButton(btnPrivate);
    tabs.selectTabButtons(btnGlobal);
    hide();
}

// The drawer

engine::Point UIMessage::place() const {
    // Closed, the window is shifted left by the full width of its main layer: a width of 400 gives
    // x = -400, and open gives 0.
    return {isOpen ? 0 : -layerMain->getContentSize().width, 0};
}

void UIMessage::refreshMoveAction() {
    layerMain->setVisible(isOpen);
    setPosition(place());
    sprEdgeHint->setRotation(isOpen ? 180 : 0);
}

// The flag is flipped first because place() and the rotation read it. Running actions are stopped
// so that a second tap in the middle of a slide turns it round from where it is.
void UIMessage::onClickBtnEdge() {
    isOpen = !isOpen;
    stopAllActions();
    sprEdgeHint->stopAllActions();
    runAction(engine::move_to(slideTime, place()));
    sprEdgeHint->runAction(engine::rotate_to(slideTime, isOpen ? 180 : 0));
    if (!isOpen) {
        // The layer stays visible until the slide is over, or it would vanish before it has moved
        // out.
        after(slideTime, [this] { layerMain->setVisible(false); });
        return;
    }

    layerMain->setVisible(true);
    sprEdgeNotify->setVisible(false);
    client().messageManager.requestRefreshMessageList();
    client().nearbyPlayerManager.requestFollowList(true);
}

// The lists

void UIMessage::addMessage(const std::shared_ptr<MessageBody>& message) {
    // The lists are told apart by address, not by content. A message for the list that is not on
    // show is just stored, and appears when showList reloads the table.
    MessageList& list = message->isChat() ? privateMessages : globalMessages;
    list.push_back(message);
    // The message is already in the list, so the fifth one goes in at index 4 and the table's
    // count agrees with the list.
    if (&list == shown)
        msgTabView->insertCellAtIndex(static_cast<unsigned>(list.size() - 1), 0);
}

// The address is kept, so the argument has to be a list that lives as long as the window, as its
// two members do. A tap on the tab already chosen reloads nothing.
void UIMessage::showList(const MessageList& list) {
    if (std::exchange(shown, &list) != &list)
        msgTabView->reloadData();
}

unsigned UIMessage::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(shown->size());
}

void UIMessage::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    // Odd rows get true, so the flag alternates from row to row.
    if (auto* row = dynamic_cast<UICellMsg*>(cell))
        row->setMessageBody((*shown)[index], index % 2 == 1);
}

} // namespace qelvo
