/*
 * Shows one of two pictures according to the gender, once on loading and again on each refreshUI.
 */
#include "Logic/UI/Ctrl/Social/UIIconGender.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

UIIconGender::UIIconGender() {
    // Both may be missing, so refreshUI tests each pointer before using it.
    bindOptional("sprMale", sprMale);
    bindOptional("sprFemale", sprFemale);
}

void UIIconGender::onLoaded() {
    setTouchShield(false);
    refreshUI();
}

void UIIconGender::refreshUI() {
    if (sprMale)
        sprMale->setVisible(gender == 0);
    if (sprFemale)
        sprFemale->setVisible(gender != 0);
}

} // namespace qelvo
