/*
 * Gives the growth pages their common frame: tabs to the other pages, panels that slide in and out
 * at the sides, a lock and checks of the price. Tabs and the return button don't open or close
 * anything themselves but fire events of the strong manager. The lock holds while a page
 * celebrates, and then neither news about the player nor a change of money alters what is shown.
 * Pages follow through keepUp and onLockChanged.
 */
#include "Logic/UI/Wnd/Pets/Growth/GrowthPage.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Pets/StrongMananger.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Ctrl/Pets/PetLooks.h"

namespace qelvo {

GrowthPage::GrowthPage(Page own) {
    bind("layerLeft", layerLeft);
    bind("layerPage", layerPage);
    bind("layerRight", layerRight);
    bind("layerBtn", layerBtn);
    bind("labState", labState);

    // Each tab remembers which event to fire as a pointer to a member. The tab of the page itself
    // does nothing, so a tap on it doesn't open the page again.
    const auto tab = [this, own](const char* selector, Page page, Event<> StrongMananger::*open) {
        on(selector, [page, own, open] {
            if (page != own)
                (client().strongManager.*open)();
        });
    };
    tab("onPageUpgrade", Page::upgrade, &StrongMananger::openPetUpgradeEvent);
    tab("onPageEvolve", Page::evolve, &StrongMananger::openPetEvolveEvent);
    tab("onPageFoster", Page::foster, &StrongMananger::openPetFosterEvent);
    on("onClickBtnReturn", &GrowthPage::hideAction);
}

void GrowthPage::onLoaded() {
    panels.add(layerRight, UIWndAction::right);
    panels.add(layerBtn, UIWndAction::right);
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerPage, UIWndAction::left);
    // A page that isn't running has nothing to keep up, and a locked one still shows the pets as
    // they were before the change.
    registerListenEvent(client().getPlayerManager()->onCaughtUp, [this] {
        if (isRunning() && !locked)
            keepUp();
    });
}

void GrowthPage::showAction() {
    panels.showAction();
}

void GrowthPage::hideAction() {
    panels.hideAction([] { client().strongManager.closePetGrowthEvent(); });
}

// The flag is set before the hook runs, because overrides ask isLocked() for the new state.
void GrowthPage::setLocked(bool on) {
    locked = on;
    lock.renew();
    onLockChanged();
}

// The price is a function, asked anew at each change, since it may depend on the chosen pet. Only
// the money is followed: the page colours the label itself at first and when the price changes.
// The money is held by reference and has to outlive the listener.
void GrowthPage::followPrice(GameNumber& money, engine::LabelTTF* label, std::function<int()> price) {
    registerListenEvent(
        money.onValueChanged, [this, &money, label, price = std::move(price)](unsigned, unsigned) {
            // While the page celebrates, what it shows has been paid.
            if (!locked)
                label->setColor(need_color(can_pay(money, price())));
        });
}

// Spends nothing. When the coins fall short it offers to buy some, so it belongs in the answer to
// a tap and not in a refresh.
bool GrowthPage::checkCostsCoin(int price) {
    const bool enough = can_pay(client().player.getCoin(), price);
    if (!enough)
        client().getVipManager()->askBuyGoods(GoodsType::coin);
    return enough;
}

// The same for diamonds, with the same offer as a side effect.
bool GrowthPage::checkCostsDiamond(int price) {
    const bool enough = can_pay(client().player.getDiamond(), price);
    if (!enough)
        client().getVipManager()->askBuyGoods(GoodsType::diamond);
    return enough;
}

} // namespace qelvo
