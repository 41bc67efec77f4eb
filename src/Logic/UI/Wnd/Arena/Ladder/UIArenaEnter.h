#pragma once

#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

namespace qelvo {

/// "arena_enter": the three arenas, each with a pet that stands for it and the fight points that it is for.
/// All can be looked into; who may fight where is the server's to say.
class UIArenaEnter : public UIWndBase {
public:
    UIArenaEnter();

    void onLoaded() override;

private:
    static constexpr int arenaCount = 3;

    void onShow() override;
    void onHide() override;

    void placeFigures();
    void refresh();
    void onClickBtnEnter(engine::Control* sender, unsigned event);

    engine::LabelTTF* lblNotice[arenaCount] = {};
    engine::Node* nodeNpc[arenaCount] = {};
    engine::LabelTTF* lblAvatarFightPoint = nullptr;
    UIFlyNode* flyContainer = nullptr;
    FlyPopup popup;
    VensoMenuCover menuCover;
};

} // namespace qelvo
