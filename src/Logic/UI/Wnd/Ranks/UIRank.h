#pragma once

#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Ranks/RankTabViewCtrl.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

namespace qelvo {

class UIRankAvatar;

/// "rank": the power ranking page by page, the player's own standing, and the ways to shop and gifts.
class UIRank : public UIWndBase {
public:
    UIRank();

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;

    /// Shows the ranking that the manager holds, or asks for a new one.
    void tryUpdate();
    void refreshView();
    void showOwnStanding();
    void showTitle(RankTitle title);
    void refreshArrows();
    void jumpToOwnTitle();

    UITableView* rankTabView = nullptr;
    UIFlyNode* flyContainer = nullptr;
    engine::Sprite* sprRankTitle = nullptr;
    engine::LabelTTF* lblRankRange = nullptr;
    UIControlButton* btnLeftArrow = nullptr;
    UIControlButton* btnRightArrow = nullptr;

    engine::Node* myInfo = nullptr;
    UIRankAvatar* myAvatar = nullptr;
    engine::Sprite* sprMyRankTitle = nullptr;
    engine::LabelTTF* lblMyRank = nullptr;
    engine::LabelTTF* lblCreditIncrease = nullptr;
    engine::LabelTTF* lblCreditTotal = nullptr; // shows the power
    engine::LabelTTF* lblFightPoint = nullptr;
    engine::LabelTTF* lblRankDesc = nullptr;

    RankTabViewCtrl pages;
    FlyPopup popup;
    VensoMenuCover menuCover;
};

} // namespace qelvo
