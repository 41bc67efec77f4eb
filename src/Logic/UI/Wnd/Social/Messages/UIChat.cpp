/*
 * Shows the chat with one partner and sends what the player types through a callback.
 * showDefaultChatView sets the partner, loads the lines and installs that callback before it shows
 * the window. After that, a line sent or a notice makes the window ask for new messages, and their
 * arrival makes it read the partner's lines again.
 */
#include "Logic/UI/Wnd/Social/Messages/UIChat.h"

#include "Engine/Controls/EditBox.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/TextField.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellChat.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {
constexpr size_t longestLine = 18;
}

void open_chat(long long playerId, const std::string& playerName) {
    if (auto* chat = client().uiSystem.getWnd<UIChat>("chat"))
        chat->showDefaultChatView(playerId, playerName);
}

UIChat::UIChat() {
    bind("lblName", lblName);
    bind("layerEditBox", layerEditBox);
    bind("chatMsgTabView", chatMsgTabView);
    on("onClickBtnSend", &UIChat::onClickBtnSend);
    on("onClickBtnClose", [this] { hide(); });
}

void UIChat::onLoaded() {
    editBox = add_text_field(*layerEditBox,
        {"EDIT_BOX_BG", longestLine, cut_utf8(text("MSG_CHAT_PLACE_HOLDER", longestLine), 31)});
    attachTo(*chatMsgTabView);

    MessageManager& messages = client().messageManager;
    registerListenEvent(messages.chatSendResultEvent, [&messages](bool sent) {
        if (sent)
            messages.requestRefreshMessageList();
        else
            toast("MSG_SEND_FAILED");
    });

    registerListenEvent(messages.noticeEvent, [this, &messages] {
        if (isVisible())
            messages.requestRefreshMessageList();
    });
    registerListenEvent(messages.newMessagesEvent, [this](const MessageList&) {
        if (isVisible())
            showNewLines();
    });
}

void UIChat::showDefaultChatView(long long playerId, const std::string& playerName) {
    partnerId = playerId;
    lines = client().messageManager.getPlayerChatMsg(partnerId);
    chatMsgTabView->reloadData();
    chatMsgTabView->setContentOffset(endOffset());

    setName(playerName);
    // Needed at each opening, because onHide drops the callback. The id is captured by value, so
    // the line goes to the partner given here.
    setOnClickSend(
        [playerId](const std::string& line) { client().messageManager.sendMessageToPlayer(playerId, line); });
    show();
}

void UIChat::setName(const std::string& name) {
    lblName->setString(as_typed(name));
}

void UIChat::onShow() {
    client().messageManager.requestRefreshMessageList();
}

void UIChat::onClickBtnSend() {
    if (!onSend)
        return;
    // A callback that hides the window empties onSend while it is still running, hence call_copy
    // instead of a direct call.
    call_copy(onSend, editBox->getText());
    editBox->setText("");
}

/// From the line that was the last to the one that is.
void UIChat::showNewLines() {
    const size_t before = lines.size();
    lines = client().messageManager.getPlayerChatMsg(partnerId);
    chatMsgTabView->reloadData(true);

    // With 5 lines before and 7 now, the view jumps to row 4, the last old one, and then glides to
    // the end. If there were no lines, or there are fewer now, no such row exists and the view
    // glides from where it is.
    if (before >= 1 && before <= lines.size()) {
        const engine::Point row = chatMsgTabView->getCellOffsetWithIndex(static_cast<int>(before) - 1);
        chatMsgTabView->setContentOffset({row.x, std::max(-row.y, chatMsgTabView->minContainerOffset().y)});
    }
    chatMsgTabView->setContentOffsetInDuration(endOffset(), 0.15f);
}

/// A chat that doesn't fill the view rests at its top.
engine::Point UIChat::endOffset() const {
    // The minimum wins when it is the higher: a maximum of 0 and a minimum of 200 give 200.
    return {0, std::max(chatMsgTabView->maxContainerOffset().y, chatMsgTabView->minContainerOffset().y)};
}

unsigned UIChat::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(lines.size());
}

void UIChat::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellChat*>(cell); row && index < lines.size())
        row->setChatInfo(lines[index]);
}

} // namespace qelvo
