#pragma once

#include "Logic/DesignationSystem/DesignationInfo.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Ranks/DesigSpecialRows.h"

#include <memory>
#include <vector>

namespace qelvo {

class Npc;
class UICellDesig;
class UIPetDetailInfo;
class UIProgressBar;
class UIPullDownMenu;

/// "designation": the titles of one series, and all about the selected one, which can be worn here.
class UIDesignation : public UIWndBase, private UITabViewCtrl {
public:
    UIDesignation();

    void onLoaded() override;
    void onEnter() override;

private:
    void onShow() override;
    void onHide() override;

    void changeSeries(int newSeries);
    void showSeriesLine();
    void showExpTip() const;

    void refreshList();
    void selectRow(int row);
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    /// -1 shows none.
    void showDetail(int id);
    void refreshDetail();
    /// The pet type that stands for the player under the selected title; below 1 for none.
    int figureType() const;
    void showFigure();
    void closeFigure();
    void showKinds() const;
    void onClickBtnEquip();

    engine::Node* layerLeft = nullptr;
    UIControlButton* btnPVE = nullptr;
    UIControlButton* btnPVP = nullptr;
    engine::Node* sprHighlight = nullptr;
    UIStyleLabelTTF* lblSeriesLevel = nullptr;
    engine::Sprite* sprExp = nullptr;
    UIProgressBar* barEXP = nullptr;
    engine::Node* layerProgress = nullptr;
    engine::Sprite* sprProgress = nullptr;
    UITableView* tabviewDesigs = nullptr;
    UIPullDownMenu* pulldownSift = nullptr;

    engine::Node* layerRight = nullptr;
    engine::Node* nodeDetail = nullptr; // all that belongs to the selected title
    engine::Node* lblNoTitle = nullptr;
    UICellDesig* baseDesigFigure = nullptr;
    UIStyleLabelTTF* lblGettedCondition = nullptr;
    UIStyleLabelTTF* lblLife = nullptr;
    UIStyleLabelTTF* lblFight = nullptr;
    UIStyleLabelTTF* lblBaseUsage = nullptr;
    UITableView* tabviewSpecial = nullptr;
    UIControlButton* btnEquip = nullptr;
    UIControlButton* btnPlayerFigure = nullptr;
    UIControlButton* btnDesigNpcKind = nullptr;
    engine::Node* nodeNpcFigure = nullptr;
    UIPetDetailInfo* npcFigure = nullptr;

    UIWndAction panels;
    DesigSpecialRows specialRows;
    int series = DESIG_SERIES_PVE;
    DesignationType kind = DesignationType::all;
    std::vector<DesignationInfo> designations;
    int selectedRow = -1;
    int selectedId = -1;
    bool firstSelection = true; // the window's own, which leaves the mark of a new title
    std::shared_ptr<Npc> figure;
};

} // namespace qelvo
