#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

/// One currency each: its icon, a number that counts to the new value, and a "+" that leads to the shop. They
/// follow the player's currencies by themselves.
namespace qelvo {

class GameNumber;
class UIBeatsNumber;
enum class GoodsType;

/// What all the bars have: the number, and the way to the shop.
class UIResBar : public UIWndBase {
public:
    void onLoaded() override;

protected:
    /// `icon` beats along with the number. The texts are keys; without them "+" goes to the shop unasked.
    UIResBar(const char* icon, GoodsType goods, const char* title = nullptr, const char* message = nullptr);

    UIBeatsNumber* lblBeats = nullptr;

private:
    void onClickBtnPlus();

    engine::Node* icon = nullptr;
    engine::Node* btnPlus = nullptr;
    GoodsType goods;
    const char *title, *message;
};

/// Points that come back with time: "35/100". Paying players have a more splendid icon.
class UIResBarPoints : public UIResBar {
public:
    void showPoints(bool animate);

    void onLoaded() override;

protected:
    UIResBarPoints(GameNumber& points, const char* plainIcon, const char* vipIcon, GoodsType goods,
        const char* title, const char* message);

private:
    void showIcon();

    GameNumber& points;
    engine::LabelTTF* lblNum = nullptr; // the same without counting
    engine::Sprite* plain = nullptr;
    engine::Sprite* vip = nullptr;
};

/// What missions cost.
class UIResBarVitalityPoint : public UIResBarPoints {
public:
    UIResBarVitalityPoint();
};

/// What challenges on the street map cost.
class UIResBarConquerPoint : public UIResBarPoints {
public:
    UIResBarConquerPoint();
};

/// Shows 99999999 in red when there is more.
class UIResBarCoin : public UIResBar {
public:
    UIResBarCoin();

    void refreshCoin(bool animate);

    void onLoaded() override;
};

/// Its "+" opens the mall without asking.
class UIResBarVipDiamond : public UIResBar {
public:
    UIResBarVipDiamond();

    void refreshDiamonds();

    void onLoaded() override;
};

} // namespace qelvo
