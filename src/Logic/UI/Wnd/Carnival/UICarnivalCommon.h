#pragma once

#include "Logic/Carnival/CarnivalCommon.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/Motion/FrameLights.h"
#include "Logic/UI/UIWndBase.h"

#include <vector>

namespace qelvo {

/// "carnival_common": the targets of one common carnival that are still to be claimed. Its arguments are the
/// carnival's type id and id.
class UICarnivalCommon : public UIWndBase, private UITabViewCtrl {
public:
    UICarnivalCommon();

    void onLoaded() override { initUI(); }
    void onEnter() override;

private:
    void initUI();
    void refreshUI();
    /// An unknown carnival leaves the window as it is.
    void showCarnival();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabviewAward = nullptr;
    engine::Sprite* sprAd = nullptr;
    engine::Sprite* sprTitle = nullptr;
    UIStyleLabelTTF* lblTime = nullptr;
    UIFlyNode* flyContainer = nullptr;
    FrameLights lights;
    FlyPopup popup;

    CarnivalCommon::Key asked, shown;
    std::vector<CarnivalCommonCellInfo> targets;
};

} // namespace qelvo
