#pragma once

#include "Core/Npc/FosterTree.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "pet_foster_figure": which pet can be fostered into which, a row for each pet that a line begins with.
class UIPetFosterFigure : public UIWndBase, private UITabViewCtrl {
public:
    UIPetFosterFigure();

    void onLoaded() override { initTabView(); }

private:
    struct Line {
        std::vector<FosterTree> trees;
        engine::Size size;
    };

    void initTabView();
    void onShow() override;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabView = nullptr;
    std::vector<Line> lines;
};

} // namespace qelvo
