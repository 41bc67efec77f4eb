#pragma once

#include "Logic/UI/Ctrl/Shop/ChargeStar.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/Motion/FrameLights.h"
#include "Logic/UI/UIWndBase.h"

#include <vector>

namespace qelvo {

/// The privileges of one VIP level, three in a row.
class TabviewVipPrivilegesCtrl : public UITabViewCtrl {
public:
    void init(UITableView& privilegeTable);
    /// The present rows slide out, and then the new ones in.
    void setVipLevel(int level);

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* table = nullptr;
    std::vector<std::vector<int>> rows, nextRows;
    Subscriptions subscriptions;
};

/// "vip_privileges": what each VIP level grants, and how far the player is from the next.
class UIVipPrivileges : public UIWndBase, private UITabViewCtrl {
public:
    UIVipPrivileges();

    void onLoaded() override;

private:
    void onShow() override;

    void refresh();
    void showProgress();
    void setLevel(int level);
    /// Nothing for the one that is chosen already.
    void select(int index);

    // The row of levels.
    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    UITableView* tabviewVipIcon = nullptr;
    UITableView* tabviewPrivileges = nullptr;
    engine::Sprite* sprAd = nullptr;
    engine::Sprite* sprProgress = nullptr;
    engine::LabelTTF* lblCurrentVipLevel = nullptr;
    engine::LabelTTF* lblNextCost = nullptr;
    engine::LabelTTF* lblNextLevel = nullptr;
    engine::LabelTTF* lblVipMax = nullptr;
    UIStyleLabelTTF* lblVipPrivileges = nullptr;
    engine::Node* layerNext = nullptr;
    engine::Node* layerProgress = nullptr;
    UIControlButton* btnCharge = nullptr;
    UIFlyNode* flyContainer = nullptr;

    FrameLights lights;
    FlyPopup popup;
    ChargeStar chargeStar;
    TabviewVipPrivilegesCtrl privileges;
    int selected = 0; // the level shown, less one
};

} // namespace qelvo
