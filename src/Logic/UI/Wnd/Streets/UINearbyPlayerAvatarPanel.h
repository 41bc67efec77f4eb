#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "nearby_player_avatar_panel": the players of the icon that was tapped last on the street map. It grows
/// with their number up to three rows of five, and scrolls beyond that. A touch beside them closes it.
class UINearbyPlayerAvatarPanel : public UIWndBase, private UITabViewCtrl {
public:
    UINearbyPlayerAvatarPanel();

    void onLoaded() override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void onShow() override;
    void adjustSizeAndPos();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned row) override;

    engine::Node* container = nullptr;
    UITableView* tabView = nullptr;
    engine::NineSlice* sprBg = nullptr;
};

} // namespace qelvo
