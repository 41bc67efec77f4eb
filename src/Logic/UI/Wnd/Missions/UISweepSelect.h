#pragma once

#include "Logic/UI/Common/Refusal.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIDiamondButton;

/// "sweep_select": how often to sweep a section, and more sweeps for sale. Its arguments are the vitality
/// that one sweep costs, the chapter and the section.
class UISweepSelect : public UIWndBase {
public:
    UISweepSelect();

    void onLoaded() override;
    /// A touch that began beside its panel closes the window.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void onShow() override { refresh(); }
    void refresh();
    void refreshBuyPart();
    Refusal refusalFor(int times) const;
    void sweep(int times);

    engine::Node* nodeContent = nullptr;
    UIControlButton* btnSweepOne = nullptr;
    UIControlButton* btnSweepFive = nullptr;
    UIControlButton* btnSweepOver = nullptr;
    UILabelTTF* lblRemainCount = nullptr;
    UIDiamondButton* btnBuyTimes = nullptr;
    UILabelTTF* lblLeftBuyTimes = nullptr;
    engine::Color3 remainColor; // in the layout

    int vpCost = 0;
    int chapterId = 0;
    int sectionId = 0;
};

} // namespace qelvo
