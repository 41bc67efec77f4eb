#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIDiamondButton;
struct LegionWarBossCost;

/// "legion_select_buff": another try against the enemy's leader costs diamonds, and brings one of three
/// buffs. Choosing one starts the fight; a tap beside the panel closes it, and so does the end of the day.
class UILegionSelectBuff : public UIWndBase {
public:
    UILegionSelectBuff();

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override { hide(); }

private:
    static constexpr size_t offerCount = 3;

    void initBuffsAndButtons();
    void setOffer(UIDiamondButton& button, const LegionWarBossCost& offer);

    engine::LabelTTF* lblBuff[offerCount] = {};
    UIDiamondButton* btnFight[offerCount] = {};
    engine::Node* nodeContent = nullptr;
};

} // namespace qelvo
