#pragma once

#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "proclamation": the operators' notices, one below the other. A touch beside them closes it.
class UIProclamation : public UIWndBase, private UITabViewCtrl {
public:
    UIProclamation();

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void onShow() override;
    void onHide() override;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    UITableView* proclamationView = nullptr;
    engine::Node* layerMain = nullptr;
    UIFlyNode* flyNode = nullptr;
    engine::Node* sprNotic = nullptr; // there is more below

    FlyPopup popup;
    TextHeights heights;
    engine::Point noticPlace;
};

} // namespace qelvo
