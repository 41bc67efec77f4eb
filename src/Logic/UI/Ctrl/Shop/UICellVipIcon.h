#pragma once

#include "Logic/UI/UICellBase.h"

#include <string>

namespace qelvo {

/// One of a row of pictures to choose from: a VIP level, or a carnival.
class UICellVipIcon : public UICellBase {
public:
    UICellVipIcon();

    const char* getName() const override { return "cell_vip_icon"; }
    void setContent(const std::string& picture);
    /// The chosen one shines; the others are dimmed.
    void setCheck(bool chosen);
    void setHint(bool hasHint);

private:
    engine::Sprite* sprVip = nullptr;
    engine::NineSlice* spr9Highlight = nullptr;
    engine::Node* layerMask = nullptr;
    UIControlButton* controlButton = nullptr;
};

} // namespace qelvo
