/*
 * Turns clicks on one bound button into a call of the owner's handler, silently and only while the
 * layer is visible.
 */
#include "Logic/UI/Ctrl/UITouchLayer.h"

#include "Foundation/Calls.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

UITouchLayer::UITouchLayer() {
    bind("btnBcg", btnBcg);
    on("onBtnBcg", &UITouchLayer::onBtnBcg);
}

void UITouchLayer::onLoaded() {
    btnBcg->setSoundEffectEnable(false);
}

void UITouchLayer::onBtnBcg() {
    if (isVisible())
        call_copy(onTapped);
}

} // namespace qelvo
