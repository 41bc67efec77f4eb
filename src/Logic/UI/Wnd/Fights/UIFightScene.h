#pragma once

#include "Logic/UI/Ctrl/Fights/UIMissionBuffBarCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class LabelProtocol;
} // namespace qelvo::engine

namespace qelvo {

class UIPlayerPortrait;
class UISoulBar;

/// What lies over a fight: title, counters, buffs, the soul gauge and the speed button. Touches beside its
/// controls reach the field. It serves one fight, whose controller opens it.
class UIFightScene : public UIWndBase {
public:
    UIFightScene();

    void onLoaded() override;
    void onShow() override { refreshUI(); }
    bool onTouchBegan(engine::Touch&) override { return false; }

    void hideFightResultImage();
    void hideStageReward();

private:
    void onReset() override;
    void registerEvent();
    void refreshUI();
    bool buffGroupVisible() const;
    void showControls(bool show, bool withSouls);

    void onStageStart();
    void onRoundStart();
    void onStageEnd(bool goesOn);
    void flySoulParticle(int value, engine::Point world);

    UIPlayerPortrait* avatarPortrait = nullptr;
    UIPlayerPortrait* opponentPortrait = nullptr;
    engine::Layer* layerInfo = nullptr;
    engine::Layer* layerDesc = nullptr;
    engine::LabelProtocol* lblDesc = nullptr;
    engine::LabelProtocol* lblStage = nullptr;
    engine::LabelProtocol* lblRound = nullptr;
    engine::Sprite* sprVS = nullptr;
    engine::Sprite* sprWin = nullptr;
    engine::Sprite* sprLose = nullptr;
    engine::Node* nodeSpeed = nullptr;
    UIControlButton* btnAcceSpeed = nullptr;
    UILabelTTF* lblSpeed = nullptr;
    engine::Layer* layerAwardBox = nullptr;
    engine::Sprite* sprBoxBack = nullptr;
    engine::Sprite* sprBox = nullptr;
    engine::Sprite* sprBoxShadow = nullptr;
    UISoulBar* soulBar = nullptr;
    UIMissionBuffBarCtrl buffBar;
};

} // namespace qelvo
