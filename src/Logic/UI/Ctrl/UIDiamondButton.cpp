/*
 * Forwards title, price, colours and the enabled state to a button and a label from the layout,
 * and passes clicks on to the owner's handler. Both pointers are used unchecked, so the setters
 * need a loaded layout.
 */
#include "Logic/UI/Ctrl/UIDiamondButton.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Cues.h"

namespace qelvo {

UIDiamondButton::UIDiamondButton() {
    bind("button", button);
    bind("lblCost", lblCost);
    on("onClicked", &UIDiamondButton::onClicked);
}

void UIDiamondButton::onLoaded() {
    setTouchShield(false);
    // The window shrinks as a whole; the button's own zoom would come on top.
    button->setZoomOnTouchDown(false);
}

void UIDiamondButton::setTitle(const std::string& text) {
    button->setTitleLabelString(text);
}
void UIDiamondButton::setTextColor(engine::Color3 color) {
    button->setLabelColor(color);
}
void UIDiamondButton::setCost(int diamonds) {
    lblCost->setString(std::to_string(diamonds));
}
void UIDiamondButton::setCostColor(engine::Color3 color) {
    lblCost->setColor(color);
}
void UIDiamondButton::setEnabled(bool enabled, std::function<void()> disableHandle) {
    button->setEnabled(enabled, std::move(disableHandle));
}

void UIDiamondButton::onClicked(engine::Control*, unsigned event) {
    // Only an event for which follow_press returns true reaches the handler.
    if (follow_press(*this, event))
        call_copy(clickHandler);
}

} // namespace qelvo
