/*
 * Shows an icon with an optional mark and calls onClick when a touch that began on it ends as a
 * tap.
 */
#include "Logic/UI/Ctrl/Icons/UIIconCellInfo.h"

#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Foundation/Calls.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

UIIconCellInfo::UIIconCellInfo() {
    bind("sprIcon", sprIcon);
    bind("sprActivity", sprActivity);
}

void UIIconCellInfo::onLoaded() {
    setTouchShield(false);
}

void UIIconCellInfo::initSpr(const std::string& activityPath, const std::string& iconPath) {
    show_picture(sprActivity, activityPath);
    // Anchors the icon by its lower right corner, but only once a picture was shown.
    if (show_picture(sprIcon, iconPath))
        sprIcon->setAnchorPoint({1, 0});
}

bool UIIconCellInfo::onTouchBegan(engine::Touch& touch) {
    // Starts afresh with each touch, so that onTouchEnded judges this one and not the last.
    tap.begin();
    return UIWndBase::onTouchBegan(touch);
}

void UIIconCellInfo::onTouchEnded(engine::Touch&) {
    if (tap.isTap())
        call_copy(onClick);
}

} // namespace qelvo
