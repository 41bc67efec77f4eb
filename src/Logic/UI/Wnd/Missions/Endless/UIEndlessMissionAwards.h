#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/Wnd/Shared/ListPopup.h"

namespace qelvo {

/// "endless_mission_award": what each floor of the endless tower pays. A touch beside it closes it.
class UIEndlessMissionAwards : public ListPopup {
public:
    UIEndlessMissionAwards() : ListPopup("tabView", "flyContainer", "mainWindow") {}

    void onLoaded() override;

private:
    void onShow() override;
    unsigned numberOfCellsInTableView(engine::TableView*) override { return awards.size(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    std::vector<EndlessMissionAward> awards;
};

} // namespace qelvo
