#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class LabelTTF;
class NineSlice;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

class UIExplosionEffect;
class UILevelBar;
class UINpcExpBar;
class UIResBarCoin;
class UIResBarPoints;
class UIResBarVipDiamond;

/// The strip along the top of the main screen: who the player is, and what he owns. Rewards fly into it.
class UITopInfoBar : public UIWndBase {
public:
    UITopInfoBar();

    void onLoaded() override;
    void onShow() override;
    void onHide() override;

private:
    void listen();
    /// A finger has come down on the VIP plate.
    static void ctrlCallBack(engine::Control* sender, unsigned event);
    void refreshUI();
    void refreshLevel();
    void refreshXP();
    void refreshVip();
    void refreshName();
    void refreshAvatar();
    void updateTimeLabel();
    /// Fills the bar from what the character had, through all levels gained.
    void animateXP(int level, int xp, int gained);

    UILevelBar* barLV = nullptr;
    UINpcExpBar* barXP = nullptr;
    UIResBarPoints* barVP = nullptr;
    UIResBarPoints* barCP = nullptr;
    UIResBarCoin* barCoin = nullptr;
    UIResBarVipDiamond* barDiamond = nullptr; // follows the diamonds by itself
    engine::Sprite* sprHead = nullptr;
    engine::LabelTTF* labName = nullptr;
    engine::LabelTTF* labTime = nullptr;
    engine::LabelTTF* lblVipLevel = nullptr;
    engine::NineSlice* spr9Vip = nullptr;
    UIControlButton* btnVip = nullptr;
    engine::Layer* layerNotice = nullptr;
    UIExplosionEffect* burst = nullptr;
};

} // namespace qelvo
