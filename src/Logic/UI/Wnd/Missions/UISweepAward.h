#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIJumpNumber;
class UINpcExpBar;
struct ResponseMissionReward;

/// A row of the grid below: three cards, tagged from 0.
class UICellSweepAward : public UICellBase {
public:
    static constexpr unsigned cardCount = 3;

    const char* getName() const override { return "cell_sweep_award"; }
    void onLoaded() override { setTouchable(false); }
};

/// "sweep_award": what the last sweep has brought. It has to open before the character gains the experience.
class UISweepAward : public UIWndBase, private UITabViewCtrl {
public:
    Event<> hideEvent;

    UISweepAward();

    void onLoaded() override;
    /// A touch that began beside its panel closes the window.
    void onTouchEnded(engine::Touch& touch) override;

private:
    struct Award {
        int typeId, count;
    };

    void onShow() override;
    void onHide() override { hideEvent(); }
    void listAwards(const ResponseMissionReward& reward);
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned row) override;

    engine::Node* nodeContent = nullptr;
    engine::Node* nodeExp = nullptr;
    engine::Node* nodeSum = nullptr;
    UINpcExpBar* progressBar = nullptr;
    engine::Layer* layerProgress = nullptr;
    engine::Sprite* sprProgress = nullptr;
    engine::LabelTTF* lblLv = nullptr;
    engine::LabelTTF* lblLvAdd = nullptr;
    UIJumpNumber* lblSumExp = nullptr;
    UIJumpNumber* lblSumCoin = nullptr;
    UITableView* tabView = nullptr;

    std::vector<Award> awards;
};

} // namespace qelvo
