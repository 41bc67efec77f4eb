#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIIcon;

/// One line of a reward: what it is, by its icon, and a text.
class UIAwardBar : public UIWndBase {
public:
    UIAwardBar();

    // Each hides the other icons. The pet's is `getIconPet`.
    void showDiamondIcon();
    void showVipIcon();
    void showCoinIcon();
    void showPetIcon();
    /// Tints icons and background, not the text.
    void setColor(engine::Color3 color) override;

    engine::Sprite* getSprDiamondIcon() const { return sprDiamond; }
    engine::Sprite* getSprVipIcon() const { return sprVip; }
    engine::Sprite* getSprCoinIcon() const { return sprCoin; }
    engine::Sprite* getSprPetIcon() const { return sprPet; }
    engine::LabelTTF* getLblDesc() const { return lblDesc; }
    UIIcon* getIconPet() const { return iconPet; }

private:
    void showOnly(const engine::Node* icon);

    engine::NineSlice* sprBcg = nullptr;
    engine::Sprite* sprDiamond = nullptr;
    engine::Sprite* sprVip = nullptr;
    engine::Sprite* sprCoin = nullptr;
    engine::Sprite* sprPet = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    UIIcon* iconPet = nullptr;
};

} // namespace qelvo
