#pragma once

#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A mission's stars: its children, tagged from 0.
class UIMissionStarbar : public UIWndBase {
public:
    static constexpr engine::Color3 unlit{50, 50, 50}, lit = colors::white;
    static constexpr float blinkSeconds = 0.8f;

    /// Lights so many, and lets the next one blink.
    void setStarCount(int count);

    void onLoaded() override { setTouchShield(false); }
};

} // namespace qelvo
