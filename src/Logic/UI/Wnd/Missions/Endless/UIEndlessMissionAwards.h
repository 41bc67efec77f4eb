#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "endless_mission_award": what each floor of the endless tower pays. A touch beside it closes it.
class UIEndlessMissionAwards : public UIWndBase, private UITabViewCtrl {
public:
    UIEndlessMissionAwards();

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void onShow() override;
    unsigned numberOfCellsInTableView(engine::TableView*) override { return awards.size(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabView = nullptr;
    engine::NineSlice* mainWindow = nullptr;
    UIFlyNode* flyContainer = nullptr;
    FlyPopup popup;
    std::vector<EndlessMissionAward> awards;
};

} // namespace qelvo
