#pragma once

#include "Logic/Managers/Arena/ArenaSeats.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "arena", opened with an arena's id: its seats layer by layer, and where the player stands. It asks the
/// server for them each time it is shown and after a return from the background, and comes back after a
/// fight.
class UIArena : public UIWndBase, private UITabViewCtrl {
public:
    UIArena();

    void onLoaded() override;

private:
    void onShow() override;

    void showSeats(const ResponseArenaCatalog& reply);
    void showStanding();
    void showArena();

    unsigned numberOfCellsInTableView(engine::TableView*) override { return rows.size(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    engine::LabelTTF* lblNotice = nullptr;
    engine::LabelTTF* lblCurRank = nullptr;
    engine::LabelTTF* lblFight = nullptr;
    engine::LabelTTF* lblRemainCount = nullptr;
    engine::LabelTTF* lblListName = nullptr;
    UITableView* tabView = nullptr;
    UIControlButton* btnAward = nullptr;

    int arenaId = -1;
    std::vector<ArenaLayer> layers;
    std::vector<ArenaRow> rows;
};

} // namespace qelvo
