#include "Logic/UI/Motion/FlyPopup.h"

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

void FlyPopup::init(UIWndBase& window, UIFlyNode* flyNode) {
    panel = flyNode;
    panel->initStatus();
    panel->flyOutEvent += [&window] { window.hide(); };
}

} // namespace qelvo
