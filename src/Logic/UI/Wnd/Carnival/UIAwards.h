#pragma once

#include "Logic/Award/Award.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <vector>

namespace qelvo {

/// The rows of the inbox: letters, then what can be collected, then what has to wait. A tap collects.
class AwardCtrl : public UITabViewCtrl {
public:
    void updateAwardCellInfoList(const AwardList& awards);
    void removeAwardCell(UITableView& table, long long awardId);
    /// And tells the player how it went.
    static void requestAward(long long awardId);

    const std::vector<AwardCellInfo>& getRows() const { return rows; }

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    std::vector<AwardCellInfo> rows;
};

/// "awards": the inbox.
class UIAwards : public UIWndBase {
public:
    UIAwards();

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;

    void showAwards(bool keepOffset);
    void showCount();

    UIFlyNode* flyContainer = nullptr;
    UITableView* tabviewAwards = nullptr;
    engine::LabelTTF* lblAwardCount = nullptr;
    FlyPopup popup;
    AwardCtrl awards;
    VensoMenuCover menuCover;
};

} // namespace qelvo
