#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "carnival_stam": the gift of vitality. Its rings turn while it is on offer.
class UICarnivalStam : public UIWndBase {
public:
    UICarnivalStam();

    void onLoaded() override;

private:
    void showState();
    void activeCarnivalStam();
    void startWaitAction();
    void stopAnimations();
    void onClickBtnStam();

    engine::Sprite* sprCircles[3] = {};
    UIControlButton* btnStam = nullptr;
    engine::Sprite* sprWait = nullptr;
    UIStyleLabelTTF* textStamAdd = nullptr;
    engine::Node* nodeStamAdd = nullptr;
};

} // namespace qelvo
