#pragma once

#include "Logic/Carnival/CarnivalBase.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UICarnivalAwardBoxBar;

/// The rows of today's tasks.
struct DailyTableView : UITabViewCtrl {
    CarnivalData tasks;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
};

/// "carnival_daily": the tasks of the day, below the bar with the boxes that they open.
class UICarnivalDaily : public UIWndBase {
public:
    UICarnivalDaily();

    void onLoaded() override { initUI(); }
    void onEnter() override;

private:
    void initUI();
    void onShow() override { popup.in(); }
    void onHide() override;
    void refresh();

    engine::LabelTTF* lblActivityValue = nullptr;
    UICarnivalAwardBoxBar* boxBar = nullptr;
    UIFlyNode* flyContainer = nullptr;
    UITableView* tabviewActivity = nullptr;
    FlyPopup popup;
    DailyTableView rows;
};

} // namespace qelvo
