/*
 * Takes one line of text and passes it to a callback, which showDefaultChatView sets to send a
 * message to the given player. Both buttons close the window, and closing drops the callbacks, so
 * they have to be set again for each use.
 */
#include "Logic/UI/Wnd/Social/Messages/UIInputMsg.h"

#include "Engine/Controls/EditBox.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/StyleString/AsTyped.h"
#include "Logic/Managers/Social/MessageManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/TextField.h"

namespace qelvo {

UIInputMsg::UIInputMsg() {
    bindOptional("lblTitle", lblTitle);
    bind("lblName", lblName);
    bind("lblDay", lblDay);
    bind("lblTime", lblTime);
    bindOptional("layerInfo", layerInfo);
    bind("layerEditBox", layerEditBox);
    on("onClickBtnSend", &UIInputMsg::onClickBtnSend);
    on("onClickBtnCancel", &UIInputMsg::onClickBtnCancel);
}

void UIInputMsg::onLoaded() {
    editBox = add_text_field(*layerEditBox, {"EDIT_BOX_BG", 32, text("MSG_CHAT_PLACE_HOLDER"), {0, 0, 255}});
    lblDay->setVisible(false);
    lblTime->setVisible(false);
}

void UIInputMsg::showDefaultChatView(long long playerId, const std::string& playerName) {
    setName(playerName);
    setOnClickSend(
        [playerId](const std::string& line) { client().messageManager.sendMessageToPlayer(playerId, line); });
    show();
}

void UIInputMsg::setName(const std::string& name) {
    lblName->setString(as_typed(name));
}

void UIInputMsg::onClickBtnSend() {
    if (onSend) {
        call_copy(onSend, editBox->getText());
        editBox->setText("");
    }
    // Comes last, since onHide empties onSend. Without a callback the window still closes, but the
    // text stays in the box.
    hide();
}

void UIInputMsg::onClickBtnCancel() {
    // Before hide for the same reason: onHide empties onCancel.
    call_copy(onCancel);
    hide();
}

void UIInputMsg::onHide() {
    onSend = nullptr;
    onCancel = nullptr;
}

} // namespace qelvo
