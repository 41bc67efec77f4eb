#pragma once

#include "Logic/UI/Wnd/Shared/ListPopup.h"

namespace qelvo {

/// "worldboss_rank_award": what each band of the world boss's ranking gets.
class UIWorldBossRankAward : public ListPopup {
public:
    UIWorldBossRankAward() : ListPopup("tabView", "flyNode", "mainWindow") {}

private:
    void onShow() override;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
};

} // namespace qelvo
