#pragma once

#include "Logic/UI/Wnd/Shared/ListPopup.h"

namespace qelvo {

/// "legion_war_awards": what winning the war brings, and what each rank does.
class UILegionWarAwards : public ListPopup {
public:
    UILegionWarAwards() : ListPopup("tabView", "flyContainer", "mainWindow") {}

    void onLoaded() override { initUI(); }

private:
    void initUI();
    void onShow() override;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
};

} // namespace qelvo
