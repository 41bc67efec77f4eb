/*
 * Shows the player's points, coins and diamonds as counting numbers. The constructors bind the
 * layout's nodes; onLoaded then draws the current value and registers a listener that draws it
 * again at a change. The listeners ignore the numbers handed to them and read the player's value
 * anew, so a direct call of a refresh method gives the same result. A change is animated while the
 * bar is running and otherwise set at once.
 */
#include "Logic/UI/Ctrl/Bars/UIResBars.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Texts/UIBeatsNumber.h"
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr int coinSound = 2025;
constexpr unsigned mostCoinsShown = 99'999'999;
constexpr engine::Color3 coinColor{142, 89, 16}, tooManyCoinsColor = colors::warningRed;

} // namespace

UIResBar::UIResBar(const char* iconName, GoodsType goods, const char* title, const char* message)
    : goods(goods), title(title), message(message) {
    bind("lblBeats", lblBeats);
    bind(iconName, icon);
    bindOptional("btnPlus", btnPlus);
    on("onClickBtnPlus", &UIResBar::onClickBtnPlus);
}

void UIResBar::onLoaded() {
    setTouchShield(false);
    lblBeats->setBeatNode(icon);
}

void UIResBar::onClickBtnPlus() {
    // The title alone decides: with one, the VIP manager asks first; a null title leads straight
    // to the mall.
    if (title)
        client().getVipManager()->askBuyGoods(text(title), text(message), goods);
    else
        open_diamond_mall(goods);
}

// Points

UIResBarPoints::UIResBarPoints(GameNumber& points, const char* plainIcon, const char* vipIcon,
    GoodsType goods, const char* title, const char* message)
    : UIResBar("sprIcon", goods, title, message), points(points) {
    // A layout may lack this label, so showPoints tests it for null.
    bindOptional("lblNum", lblNum);
    bind(plainIcon, plain);
    bind(vipIcon, vip);
}

void UIResBarPoints::onLoaded() {
    UIResBar::onLoaded();
    lblBeats->setDelayTime(0);
    // The first value appears without counting up to it.
    showPoints(false);
    showIcon();
    registerListenEvent(points.onValueChanged, [this](unsigned, unsigned) { showPoints(isRunning()); });
    registerListenEvent(client().getVipManager()->onVipLevelChanged, [this] { showIcon(); });
}

void UIResBarPoints::showPoints(bool animate) {
    if (lblNum)
        lblNum->setString(text_format("%u/%u", points.getValue(), points.getMaxValue()));
    // The maximum becomes part of the format, so that only the points count: 35 of 100 gives the
    // format "%d/100" and the number 35.
    lblBeats->setFormat("%d/" + std::to_string(points.getMaxValue()));
    lblBeats->setNumber(static_cast<int>(points.getValue()), animate);
}

void UIResBarPoints::showIcon() {
    const bool privileged = client().getVipManager()->hasVipPrivilege();
    plain->setVisible(!privileged);
    vip->setVisible(privileged);
}

// The base keeps a reference to the player's own number, not a copy, so that number must outlive
// the bar.
UIResBarVitalityPoint::UIResBarVitalityPoint()
    : UIResBarPoints(
          client().player.getVP(), "sprVPIcon", "sprVipVPIcon", GoodsType::vitality, "VP", "VP_DESC") {}

UIResBarConquerPoint::UIResBarConquerPoint()
    : UIResBarPoints(
          client().player.getCP(), "sprCPIcon", "sprVipCPIcon", GoodsType::conquerPoints, "CP", "CP_DESC") {}

// Coins and diamonds

UIResBarCoin::UIResBarCoin() : UIResBar("sprResIcon", GoodsType::coin, "COIN", "COIN_DESC") {}

void UIResBarCoin::onLoaded() {
    UIResBar::onLoaded();
    lblBeats->setSoundId(coinSound);
    refreshCoin(false);
    registerListenEvent(
        client().player.getCoin().onValueChanged, [this](unsigned, unsigned) { refreshCoin(isRunning()); });
    registerListenEvent(client().getWorldBroadcast()->onCoinBarRefresh,
        [this] { registerTimeOutProc(FPS(1), [this] { lblBeats->refresh(); }); });
}

void UIResBarCoin::refreshCoin(bool animate) {
    const unsigned coins = client().player.getCoin().getValue();
    lblBeats->setColor(coins > mostCoinsShown ? tooManyCoinsColor : coinColor);
    // The cap comes before the cast, as a large unsigned value would not fit an int. 123456789
    // coins show as 99999999 in the warning colour; exactly 99999999 keeps the usual one.
    lblBeats->setNumber(static_cast<int>(std::min(coins, mostCoinsShown)), animate);
}

UIResBarVipDiamond::UIResBarVipDiamond() : UIResBar("sprDiamondIcon", GoodsType::diamond) {}

void UIResBarVipDiamond::onLoaded() {
    UIResBar::onLoaded();
    lblBeats->setDelayTime(0);
    refreshDiamonds();
    registerListenEvent(
        client().player.getDiamond().onValueChanged, [this](unsigned, unsigned) { refreshDiamonds(); });
}

void UIResBarVipDiamond::refreshDiamonds() {
    lblBeats->setNumber(static_cast<int>(client().player.getDiamond().getValue()), isRunning());
}

} // namespace qelvo
