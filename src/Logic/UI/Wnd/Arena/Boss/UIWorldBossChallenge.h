#pragma once

#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UICtrlWorldBossChallenge;
class UITaskReward;

/// "worldbosschallenge": the selected boss before the fight, with its fighters, its condition, how far the
/// player has got, and the first three of its rewards.
class UIWorldBossChallenge : public UIWndBase {
public:
    UIWorldBossChallenge();

    void onLoaded() override;
    void onEnter() override;

private:
    void onShow() override;
    void onHide() override;

    void refresh();
    void showRound(int round);
    void slideOut();

    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;
    UIStyleLabelTTF* labelConditionDesc = nullptr;
    UIStyleLabelTTF* labelRound = nullptr;
    UIStyleLabelTTF* labelFinishState = nullptr;
    UIStyleLabelTTF* labelRewardDesc = nullptr;
    UITaskReward* rewards[3] = {};
    UICtrlWorldBossChallenge* monsters = nullptr;
    UIWndAction panels;
};

} // namespace qelvo
