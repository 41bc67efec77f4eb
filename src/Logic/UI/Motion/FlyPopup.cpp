/*
 * Notes the latest wish in `wanted` and acts on it when the panel has flown out: hide the window,
 * or fly in again.
 */
#include "Logic/UI/Motion/FlyPopup.h"

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

void FlyPopup::init(UIWndBase& window, UIFlyNode* flyNode) {
    panel = flyNode;
    panel->initStatus();
    // Each call of `init` adds another handler, so call it once.
    panel->flyOutEvent += [this, &window] {
        if (!wanted)
            return window.hide();
        panel->stopAllActions(); // this one hasn't quite ended
        in();
    };
}

void FlyPopup::in() {
    wanted = true;
    panel->fly(FLY_RIGHT_TO_LEFT, FLY_IN);
}

void FlyPopup::out() {
    wanted = false;
    panel->fly(FLY_LEFT_TO_RIGHT, FLY_OUT);
}

} // namespace qelvo
