#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "rank_desc": the rules of the ranking, below the player's conqueror and number of subordinates.
class UIRankDesc : public UIWndBase, private UITabViewCtrl {
public:
    UIRankDesc();

    void onLoaded() override;

private:
    void onShow() override { refresh(); }
    void refresh();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabView = nullptr;
    engine::LabelTTF* lblConquerorName = nullptr;
    engine::LabelTTF* lblFollowNumber = nullptr;
};

} // namespace qelvo
