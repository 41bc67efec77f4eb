#pragma once

#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

namespace qelvo {

class UIIcon;
class UIIconSkill;
class UIResBarCoin;
class UIResBarVipDiamond;

/// A window for studying one skill. It has no rules of its own: whoever opens it fills its texts, found with
/// `getMember`, and hears of the study button.
class UISkill : public UIWndBase {
public:
    UISkill();

    /// Holds until the window hides.
    void setOnClickStudy(std::function<void()> handler) { onClickStudy = std::move(handler); }
    void refreshUI() {}

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;

    UIControlButton *btnAttack = nullptr, *btnStudy = nullptr;
    UIIconSkill* iconSkill = nullptr;
    engine::Node *layerDetail = nullptr, *layerEquipBar = nullptr;
    engine::LabelTTF *lblSkillName = nullptr, *lblSkillLevel = nullptr;
    engine::LabelTTF *lblSkillDesc = nullptr, *lblSkillTip = nullptr;
    engine::LabelTTF *lblCostCoin = nullptr, *lblCostSP = nullptr, *lblSP = nullptr;
    UIIcon* equipSkills[3] = {};
    UIResBarCoin* resCoinBar = nullptr;
    UIResBarVipDiamond* resDiamondBar = nullptr;

    std::function<void()> onClickStudy;
    VensoMenuCover menuCover;
};

} // namespace qelvo
