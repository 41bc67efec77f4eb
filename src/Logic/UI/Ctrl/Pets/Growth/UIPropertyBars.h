#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

enum class ShowPropertyMode { hp, attack, speed, criticalStrike, evasion };

/// One ability of a pet: icon, name, value, and what it is about to gain, which pulses.
class UIPropertyBarCommon : public UIWndBase {
public:
    UIPropertyBarCommon();

    /// An unknown mode leaves icon and name as they are.
    void setMode(ShowPropertyMode newMode);
    void setNumber(const char* words);
    void setAdd(const char* words);

    void onEnter() override;

private:
    void onShow() override { resume(); }
    void onHide() override { pause(); }

    engine::LabelTTF* labName = nullptr;
    engine::LabelTTF* labNumber = nullptr;
    engine::LabelTTF* labAdd = nullptr;
    engine::Sprite* sprIcon = nullptr;

    ShowPropertyMode mode = ShowPropertyMode::hp;
};

/// A name and a value, as the layout has them.
class UIPropertyBar : public UIWndBase {
public:
    UIPropertyBar();

private:
    engine::LabelTTF *lblKey = nullptr, *lblValue = nullptr;
};

/// A value before and after, as the layout has them.
class UIPropertyChangeBar : public UIWndBase {
public:
    UIPropertyChangeBar();

private:
    engine::LabelTTF *lblSrc = nullptr, *lblDes = nullptr;
};

} // namespace qelvo
