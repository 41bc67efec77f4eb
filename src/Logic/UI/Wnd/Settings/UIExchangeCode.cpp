#include "Logic/UI/Wnd/Settings/UIExchangeCode.h"

#include "Engine/Drawing/LabelProtocol.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/TextFormat.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {
constexpr int shortest = 8, longest = 14;
}

UIExchangeCode::UIExchangeCode() {
    bind("layerMain", layerMain);
    bind("layerEditBox", layerEditBox);
    bind("lblTitle", lblTitle);
    bind("button", button);
    on("onClickBtn", &UIExchangeCode::confirm);
}

UIExchangeCode::~UIExchangeCode() {
    if (box)
        box->setDelegate(nullptr);
}

void UIExchangeCode::onLoaded() {
    auto* background = engine::create<engine::NineSlice>();
    background->setSpriteFrame(client().imagePathConfig.getSprFrame("INPUT_BCG"));
    const engine::Size size = layerEditBox->getContentSize();
    box = engine::create<engine::EditBox>(size, background);
    box->setPosition(size.width / 2, size.height / 2);
    box->setFontSize(22);
    box->setFontColor({});
    box->setMaxLength(longest);
    box->setDelegate(this);
    layerEditBox->addChild(box.get());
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
    box->setText("");
    check();
}

bool UIExchangeCode::check() {
    const int length = utf8_length(box->getText());
    const bool usable = length >= shortest && length <= longest;
    button->setEnabled(usable, [] { toast("CDKEY_INPUT_INVALID_FORMAT"); });
    return usable;
}

void UIExchangeCode::confirm() {
    if (check())
        call_copy(onCode, box->getText());
}

void UIExchangeCode::onTouchEnded(engine::Touch& touch) {
    if (!covers(layerMain, touch.getLocation()))
        hide();
}

} // namespace qelvo
