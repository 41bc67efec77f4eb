#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo {

/// Fills the screen and hears taps anywhere on it, as for "tap to go on".
class UITouchLayer : public UIWndBase {
public:
    UITouchLayer();

    void setOnBtn(std::function<void()> function) { onTapped = std::move(function); }

    void onLoaded() override;

private:
    void onBtnBcg();

    UIControlButton* btnBcg = nullptr;
    std::function<void()> onTapped;
};

} // namespace qelvo
