#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The sign of a player's gender. Layout: "icon_gender".
class UIIconGender : public UIWndBase {
public:
    /// 0 is male, all else female. `refreshUI` shows it.
    int gender = 0;

    UIIconGender();
    /// Autoreleased, and without the pictures that a layout brings.
    static UIIconGender* create() { return engine::create<UIIconGender>(); }

    void refreshUI();
    void onLoaded() override;

private:
    engine::Sprite* sprMale = nullptr;
    engine::Sprite* sprFemale = nullptr;
};

} // namespace qelvo
