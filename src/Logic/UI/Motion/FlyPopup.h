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
    /// One that is flying out comes back afterwards.
    void in();
    void out();

private:
    UIFlyNode* panel = nullptr;
    bool wanted = false;
};

} // namespace qelvo
