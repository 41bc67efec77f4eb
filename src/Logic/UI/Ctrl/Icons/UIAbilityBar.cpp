/*
 * Fills an icon and a label bound from the layout; a number is written out in decimal and takes
 * the same way as a ready text.
 */
#include "Logic/UI/Ctrl/Icons/UIAbilityBar.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

UIAbilityBar::UIAbilityBar() {
    bind("sprIcon", sprIcon);
    bind("lblValue", lblValue);
}

void UIAbilityBar::onLoaded() {
    setTouchShield(false);
}

void UIAbilityBar::setIcon(const char* file) {
    load_picture(sprIcon, file);
}
void UIAbilityBar::setValue(int value) {
    setString(std::to_string(value));
}
void UIAbilityBar::setString(const std::string& text) {
    lblValue->setString(text);
}

} // namespace qelvo
