#pragma once

#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

/// An icon and a number: a pet's hit points, attack or speed.
class UIAbilityBar : public UIWndBase {
public:
    UIAbilityBar();

    void setIcon(const char* file);
    void setValue(int value);
    void setString(const std::string& text);

    void onLoaded() override;

private:
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblValue = nullptr;
};

} // namespace qelvo
