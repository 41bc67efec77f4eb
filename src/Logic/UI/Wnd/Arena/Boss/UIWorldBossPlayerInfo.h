#pragma once

#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Arena/Boss/WorldBossTableView.h"

namespace qelvo {

class UIDiamondButton;

/// "worldbossplayerinfo": the player puts together three pets against the selected boss, and starts the
/// fight. One tab offers the own pets and the conqueror's, the other those for rent, which can be exchanged
/// for others. Each new window begins with an empty team.
class UIWorldBossPlayerInfo : public UIWndBase {
public:
    UIWorldBossPlayerInfo();

    void onLoaded() override;
    void onEnter() override;

private:
    using Tab = WorldBossTableView::SelectCheckType;

    void onShow() override { panels.showAction(); }
    void slideOut();

    void selectTab(Tab tab);
    void colorTabs();
    void onLendersChanged(Tab tab);
    void refreshButtons();
    void offerPaidRefresh();

    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;
    UITeamCtrl* worldbossPets = nullptr;
    UITableView* tabviewWorldBoss = nullptr;
    engine::Sprite* sprHighlight = nullptr;
    UIControlButton* btnMy = nullptr;
    UIControlButton* btnOther = nullptr;
    UIStyleLabelTTF* labelRefreshDesc = nullptr;
    UIControlButton* btnFreeRefresh = nullptr;
    UIDiamondButton* btnDiamond = nullptr;

    WorldBossTableView lenders;
    UIWndAction panels;
};

} // namespace qelvo
