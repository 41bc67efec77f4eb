#pragma once

#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

#include <span>

namespace qelvo {

/// "arena_award", opened with an arena's id: what its layers give, and what they give the first time.
class UIArenaAward : public UIWndBase, private UITabViewCtrl {
public:
    UIArenaAward();

    void onLoaded() override;

private:
    enum Tab { layerTab, firstTimeTab, tabCount };

    void onShow() override { refresh(true); }

    void refresh(bool mayRequest);
    void selectTab(Tab newTab);
    void showTab();
    std::span<const ArenaAward::LayerAward> shownAwards() const;

    unsigned numberOfCellsInTableView(engine::TableView*) override { return shownAwards().size(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    engine::Sprite* sprTitleType = nullptr;
    UILabelTTF* awardTitle = nullptr;
    UITableView* tables[tabCount] = {};
    UIControlButton* buttons[tabCount] = {};

    int arenaId = -1;
    Tab tab = layerTab;
};

} // namespace qelvo
