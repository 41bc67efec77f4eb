#pragma once

#include "Logic/UI/Ctrl/Shop/ChargeStar.h"
#include "Logic/UI/Motion/FrameLights.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "first_recharge": a carnival that shows the gift for the first charge, and leads to the diamond mall.
class UIFirstRecharge : public UIWndBase {
public:
    UIFirstRecharge();

    void onEnter() override;

private:
    void refresh();

    UIControlButton* btnCharge = nullptr;
    engine::Node* flyContainer = nullptr;
    FrameLights lights;
    ChargeStar chargeStar;
};

} // namespace qelvo
