/*
 * Fills the panel with awards, texts and a button, and closes it on a click or a tap beside it.
 * onLoaded hands the bound nodes to the strip, so the setters need a window that has loaded.
 * Title, tips and click handler are each optional: empty texts are hidden, and without a handler a
 * click does nothing.
 */
#include "Logic/UI/Wnd/Carnival/UIAwardList.h"

#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

namespace {

void show_unless_empty(UIStyleLabelTTF& label, const std::string& words) {
    label.setVisible(!words.empty());
    if (!words.empty())
        label.setString(words);
}

} // namespace

UIAwardList::UIAwardList() {
    bind("layerMain", layerMain);
    bind("lblTitle", lblTitle);
    bind("lblTips", lblTips);
    bind("button", button);
    bind("nodeScrollview", nodeScrollview);
    bind("layerArrow", layerArrow);
    on("onClickBtn", &UIAwardList::onClickBtn);
}

void UIAwardList::onLoaded() {
    strip.init(*nodeScrollview, *layerMain);
}

void UIAwardList::setContent(
    const std::vector<AwardUIInfo>& awards, const std::string& title, const std::string& tips) {
    strip.setContent(awards);
    // Awards that fit are locked in place and centred, and the arrow goes; a longer row scrolls
    // instead.
    strip.setScrolling(!strip.fits());
    layerArrow->setVisible(!strip.fits());
    if (strip.fits())
        strip.center();

    show_unless_empty(*lblTitle, title);
    show_unless_empty(*lblTips, tips);
}

void UIAwardList::setButtonVisible(bool visible) {
    button->setVisible(visible);
}

void UIAwardList::setButtonText(const char* title) {
    button->setTitleLabelString(title ? title : "");
}

void UIAwardList::setButtonEnabled(bool enabled, std::function<void()> disableHandle) {
    button->setEnabled(enabled, std::move(disableHandle));
}

void UIAwardList::setOnButtonClicked(std::function<void()> handler, bool hideAfter) {
    onButtonClicked = std::move(handler);
    hideAfterClick = hideAfter;
}

void UIAwardList::onClickBtn() {
    if (!onButtonClicked)
        return;

    call_copy(onButtonClicked);
    // Read after the handler has run, so a handler that calls setOnButtonClicked also decides
    // whether this click hides the window.
    if (hideAfterClick)
        hide();
}

void UIAwardList::onTouchEnded(engine::Touch& touch) {
    // Both ends of the touch have to lie off the panel: a drag that starts on the strip and ends
    // outside leaves the window open.
    if (!layerMain->covers(touch.getStartLocation()) && !layerMain->covers(touch.getLocation()))
        hide();
}

} // namespace qelvo
