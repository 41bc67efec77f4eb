#include "Logic/UI/Ctrl/Icons/UILevelBar.h"

#include "Engine/Drawing/LabelTTF.h"

namespace qelvo {

UILevelBar::UILevelBar() {
    bind("lblLv", lblLv);
    bind("sprIcon", sprIcon);
    bind("lblValue", lblValue);
}

void UILevelBar::onLoaded() {
    setTouchShield(false);
}

} // namespace qelvo
