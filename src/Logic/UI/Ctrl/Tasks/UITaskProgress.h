#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// What is to be done, and how far it is. The window that holds it fills both.
class UITaskProgress : public UIWndBase {
public:
    UITaskProgress();

    void onLoaded() override { setTouchShield(false); }

    UIStyleLabelTTF* lblDesc = nullptr;
    engine::LabelTTF* lblProgress = nullptr;
};

} // namespace qelvo
