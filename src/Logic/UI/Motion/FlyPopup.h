#pragma once

#include "Logic/UI/Motion/UIFlyNode.h"

namespace qelvo {

class UIWndBase;

/// A window whose panel flies in from the right, and out before the window closes:
///
///     void UIAwards::onLoaded() { popup.init(*this, flyContainer); }
///     void UIAwards::onShow() { popup.in(); }
///     void UIAwards::onClickBtnClose() { popup.out(); }
class FlyPopup {
public:
    /// The panel stands where it belongs.
    void init(UIWndBase& window, UIFlyNode* panel);
    void in() { panel->fly(FLY_RIGHT_TO_LEFT, FLY_IN); }
    void out() { panel->fly(FLY_LEFT_TO_RIGHT, FLY_OUT); }

private:
    UIFlyNode* panel = nullptr;
};

} // namespace qelvo
