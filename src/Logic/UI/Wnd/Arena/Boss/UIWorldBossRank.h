#pragma once

#include "Logic/UI/Wnd/Shared/ListPopup.h"

namespace qelvo {

/// "world_boss_rank": the best players against the world boss, or all legions. Its one argument is a `Use`.
class UIWorldBossRank : public ListPopup {
public:
    enum Use : int { worldBoss = 1, legionWar = 2 };

    UIWorldBossRank();

    void onLoaded() override;

private:
    void onShow() override;
    void refresh();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UILabelTTF* lblRankTitle = nullptr;
    Use use = worldBoss;
};

} // namespace qelvo
