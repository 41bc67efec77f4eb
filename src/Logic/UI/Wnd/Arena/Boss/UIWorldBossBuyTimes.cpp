/*
 * Asks the player to agree to buying fights for diamonds. The price comes first from the window's
 * arguments and later from the manager, whenever its data changes, and both ways end in the method
 * that colours it by what the player can pay. Agreeing runs the stored handler and closes the
 * window; nothing here pays or sends a request, that is left to the handler.
 */
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossBuyTimes.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"

namespace qelvo {

namespace {

constexpr engine::Color3 affordable{226, 226, 211}, tooDear = colors::pureRed;
constexpr size_t lineBytes = 63;

} // namespace

UIWorldBossBuyTimes::UIWorldBossBuyTimes() {
    bind("lblCost", lblCost);
    bind("lblTimes", lblTimes);
    on("onClickBtnSure", &UIWorldBossBuyTimes::onClickBtnSure);
    on("onClickBtnCancel", [this] { hide(); });
}

void UIWorldBossBuyTimes::onLoaded() {
    lblCost->setString("");
    lblTimes->setString("");

    WorldBossManager& boss = client().worldBossManager;
    registerListenEvent(boss.easyChangeDataChanged, [this, &boss] { showPrice(boss.getNextFightPrice()); });
}

void UIWorldBossBuyTimes::onShow() {
    if (getWndArgs().size() != 2)
        return;

    const int price = static_cast<int>(getWndArgs()[0]), fights = static_cast<int>(getWndArgs()[1]);
    showPrice(price);
    lblTimes->setString(cut_utf8(text("WORLD_BOSS_BUY_TWO", fights), lineBytes));
}

void UIWorldBossBuyTimes::showPrice(int price) {
    const bool canPay = client().player.getDiamond().isMeetDeductConditions(static_cast<unsigned>(price));
    lblCost->setString(std::to_string(price));
    lblCost->setColor(canPay ? affordable : tooDear);
}

// A red price doesn't block the button: the handler runs whether or not the player can pay.
void UIWorldBossBuyTimes::onClickBtnSure() {
    call_copy(onConfirm);
    hide();
}

} // namespace qelvo
