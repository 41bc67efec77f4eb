/*
 * Puts a text field into layerEditName, empties it each time the window is shown, and passes what
 * was typed to okCallback.
 */
#include "Logic/UI/Wnd/Login/UINameSpecialLogin.h"

#include "Engine/Controls/EditBox.h"
#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/TextField.h"

namespace qelvo {

UINameSpecialLogin::UINameSpecialLogin() {
    bind("layerEditName", layerEditName);
    on("onClickBtnOK", &UINameSpecialLogin::onClickBtnOK);
    on("onClickBtnCancel", &UINameSpecialLogin::onClickBtnCancel);
}

void UINameSpecialLogin::onLoaded() {
    constexpr size_t longestName = 50;
    editName = add_text_field(*layerEditName, {"INPUT_BCG", longestName, text("PLACE_HOLDER_NOTICE")});
}

void UINameSpecialLogin::onShow() {
    editName->setText("");
}

void UINameSpecialLogin::onClickBtnOK() {
    // The pointer is sure to hold only during the call, so a callback that keeps the name must
    // copy it.
    call_copy(okCallback, editName->getText().c_str());
}

} // namespace qelvo
