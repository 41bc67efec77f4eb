#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A level and a value with its icon. The owner fills the parts.
class UILevelBar : public UIWndBase {
public:
    UILevelBar();

    void onLoaded() override;

    engine::LabelTTF* lblLv = nullptr;
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblValue = nullptr;
};

} // namespace qelvo
