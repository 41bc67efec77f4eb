#pragma once

#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIPlayerDetailCtrl;
class UIPlayerList;

/// "nearby_player_list": the players of the crowd that was tapped last, beside the selected one's card.
class UINearbyPlayerList : public UIWndBase {
public:
    UINearbyPlayerList();

    void onLoaded() override;

private:
    void onShow() override;
    void refreshPlayers();
    void showCard(int row);
    /// 0 while nobody is.
    long long selectedPlayerId() const;

    void onClickBtnExit();
    void onClickBtnConquer();
    void onClickBtnChat();

    UIPlayerDetailCtrl* detailInfo = nullptr;
    UIPlayerList* playerList = nullptr;
    UIControlButton* btnConquer = nullptr;
    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;

    UIWndAction panels;
};

} // namespace qelvo
