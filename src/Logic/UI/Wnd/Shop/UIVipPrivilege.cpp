/*
 * Shows the rows that the VIP manager hands out in a table that takes no touches, along with the
 * remaining and the total VIP days. Showing the window takes the rows anew, reloads the table and
 * writes the days, while a change of the VIP level rewrites the days alone.
 */
#include "Logic/UI/Wnd/Shop/UIVipPrivilege.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

UIVipPrivilege::UIVipPrivilege() {
    bind("lblRemainDays", lblRemainDays);
    bind("lblTotalDays", lblTotalDays);
    bind("privilegeTabView", privilegeTabView);
    on("onReturnBtnClicked", [this] { hide(); });
}

void UIVipPrivilege::onLoaded() {
    privilegeTabView->setTouchEnabled(false);
    attachTo(*privilegeTabView);
    registerListenEvent(client().getVipManager()->onVipLevelChanged, [this] { showDays(); });
}

void UIVipPrivilege::onShow() {
    // Must come before reloadData, since the table gets its count and its cells from this copy.
    rows = client().getVipManager()->getVipDisplayerDataVec();
    privilegeTabView->reloadData();
    showDays();
}

void UIVipPrivilege::showDays() {
    const VipManager& vip = *client().getVipManager();
    lblRemainDays->setString(
        vip.lessThanOneVipDay() ? text("VIP_LESS_THAN_ONE_DAY") : std::to_string(vip.getRemainVipDays()));
    lblTotalDays->setString(std::to_string(vip.getTotalVipDays()));
}

unsigned UIVipPrivilege::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(rows.size());
}

void UIVipPrivilege::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellBase*>(cell)) {
        row->setTouchable(false);
        row->setVipDisplayData(rows[index]);
    }
}

} // namespace qelvo
