#pragma once

#include "Logic/UI/UIWndBase.h"

#include <string>

namespace qelvo {

/// A styled text that tells of a reward.
class UIAwardTips : public UIWndBase {
public:
    UIAwardTips();

    /// An empty text hides the tip.
    void setContent(const std::string& text);

private:
    UIStyleLabelTTF* lblText = nullptr;
};

} // namespace qelvo
