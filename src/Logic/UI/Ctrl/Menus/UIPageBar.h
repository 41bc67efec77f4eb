#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

/// A row of up to twelve buttons, one for each page.
class UIPageBar : public UIWndBase {
public:
    UIPageBar();

    /// How many of the buttons count. The others report page 0.
    int pageCount = 0;
    std::function<void(int page)> onClickPage;

    void onLoaded() override { setTouchShield(false); }

private:
    void onClickBtnPage(engine::Control* sender, unsigned event);

    UIControlButton* btnPages[12] = {};
};

} // namespace qelvo
