#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// An amount that a mission gives: its icon, and "x" with the number.
class UIMissionAwardResourceBar : public UIWndBase {
public:
    UIMissionAwardResourceBar();

    void showCoin(int amount) { showOnly(sprCoin, amount); }
    void showDiamond(int amount) { showOnly(sprDiamond, amount); }
    void showVip(int amount) { showOnly(sprVip, amount); }
    /// `image` is a key of the image table or a file. An empty one keeps the present picture.
    void showDesigExp(int amount, const std::string& image);

    void setCount(int amount);
    /// The icons; the number stays.
    void hideAll();

private:
    void showOnly(engine::Node* icon, int amount);

    engine::Node* sprCoin = nullptr;
    engine::Node* sprDiamond = nullptr;
    engine::Node* sprVip = nullptr;
    engine::Sprite* sprDesigExp = nullptr;
    engine::LabelTTF* lblCount = nullptr;
};

} // namespace qelvo
