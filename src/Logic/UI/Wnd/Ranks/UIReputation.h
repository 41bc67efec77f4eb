#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

struct ReputationMapInfo;

/// "reputation": what each people thinks of the player, beside a chart on which the selected one's land is
/// lit and all other land is grey.
class UIReputation : public UIWndBase, private UITabViewCtrl {
public:
    UIReputation();

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override { lightAreas(nullptr); }
    void onClickBtnCancel();

    void selectRow(int row);
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    void showOnMap(int reputationId);
    /// Those of this type and no others; null greys all.
    void lightAreas(const ReputationMapInfo* type);

    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    engine::Node* nodeMap = nullptr;
    engine::Node* nodeIsland = nullptr; // islands tagged with their ids, and in each its areas with theirs
    UITableView* tabView = nullptr;
    engine::Node* layerLeft = nullptr;
    UIControlButton* btnBack = nullptr;

    UIWndAction chart, buttonComing;
    UIWndAction buttonLeaving{0.5f};
    int selectedRow = -1;
};

} // namespace qelvo
