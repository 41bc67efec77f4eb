/*
 * Asks for a code in a text field and passes it to the onCode callback once its length fits. The
 * field is created on loading, so the hint can be set and the text cleared only after that.
 */
#include "Logic/UI/Wnd/Settings/UIExchangeCode.h"

#include "Engine/Drawing/LabelProtocol.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Foundation/TextFormat.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/TextField.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

namespace {
// Both ends count: 8 and 14 characters pass, 7 and 15 don't.
constexpr int shortest = 8, longest = 14;
}

UIExchangeCode::UIExchangeCode() {
    bind("layerMain", layerMain);
    bind("layerEditBox", layerEditBox);
    bindOptional("lblTips", lblTips);
    bind("lblTitle", lblTitle);
    bind("button", button);
    on("onClickBtn", &UIExchangeCode::confirm);
}

UIExchangeCode::~UIExchangeCode() {
    // The field holds a plain pointer to this window, which must not outlast it. There is no field
    // if loading never took place.
    if (box)
        box->setDelegate(nullptr);
}

void UIExchangeCode::onLoaded() {
    box = add_text_field(*layerEditBox, {"INPUT_BCG", longest, ""});
    box->setDelegate(this);
}

void UIExchangeCode::setTitle(const std::string& title) {
    lblTitle->setString(title);
}
void UIExchangeCode::setBtnString(const std::string& title) {
    button->setTitleLabelString(title);
}
void UIExchangeCode::setDefaultString(const std::string& hint) {
    box->setPlaceHolder(hint);
}

void UIExchangeCode::clear() {
    if (lblTips)
        lblTips->setVisible(false);
    box->setText("");
    check();
}

bool UIExchangeCode::check() {
    // Counts characters rather than bytes, so an accented letter is one.
    const int length = utf8_length(box->getText());
    const bool usable = length >= shortest && length <= longest;
    button->setEnabled(usable, [] { toast("CDKEY_INPUT_INVALID_FORMAT"); });
    return usable;
}

void UIExchangeCode::confirm() {
    // Checked once more on the press, so that what is sent fits the limits whatever the button's
    // last state was.
    if (check())
        call_copy(onCode, box->getText());
}

void UIExchangeCode::onTouchEnded(engine::Touch& touch) {
    if (!layerMain->covers(touch.getLocation()))
        hide();
}

} // namespace qelvo
