#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/Vip/VipTables.h"

#include <vector>

namespace qelvo {

/// "vip_privilege": a plain list of what VIPs get, below the days that are left.
class UIVipPrivilege : public UIWndBase, private UITabViewCtrl {
public:
    UIVipPrivilege();

    void onLoaded() override;

private:
    void onShow() override;
    void showDays();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    engine::LabelTTF* lblRemainDays = nullptr;
    engine::LabelTTF* lblTotalDays = nullptr;
    UITableView* privilegeTabView = nullptr;

    std::vector<VipDisplayData> rows;
};

} // namespace qelvo
