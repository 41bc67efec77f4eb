#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// One reward, as a picture and a text. The window that holds it fills both. Its layouts are
/// "cell_reputation_reward" and "task_reward".
class UITaskReward : public UIWndBase {
public:
    UITaskReward();

    /// Shows the picture of a file at its full size.
    void setContent(const std::string& iconPath, const std::string& value);
    void onLoaded() override { setTouchShield(false); }

    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblValue = nullptr;
};

} // namespace qelvo
