/*
 * Connects a level label and, where the layout has them, an icon and a value.
 */
#include "Logic/UI/Ctrl/Icons/UILevelBar.h"

#include "Engine/Drawing/LabelTTF.h"

namespace qelvo {

UILevelBar::UILevelBar() {
    bind("lblLv", lblLv);
    bindOptional("sprIcon", sprIcon);
    bindOptional("lblValue", lblValue);
}

void UILevelBar::onLoaded() {
    setTouchShield(false);
}

} // namespace qelvo
