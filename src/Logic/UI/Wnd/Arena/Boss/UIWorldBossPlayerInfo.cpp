/*
 * Lets the player choose a team from two lists of lenders and start the fight with it. The list
 * object does the choosing and keeps the team in the manager; this window switches its tab,
 * recolours the tab buttons and decides which refresh button is offered. Requests go to the
 * manager, and their results come back as its events, which rebuild the list or the buttons. A
 * change of settings closes the window.
 */
#include "Logic/UI/Wnd/Arena/Boss/UIWorldBossPlayerInfo.h"

#include "Engine/Drawing/Sprite.h"
#include "Logic/Managers/Arena/Boss/WorldBossManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Amounts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Ctrl/Team/UITeamCtrl.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIDiamondButton.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

constexpr engine::Color3 activeTab{246, 194, 124}, idleTab = colors::grey;

} // namespace

UIWorldBossPlayerInfo::UIWorldBossPlayerInfo() {
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("worldbossPets", worldbossPets);
    bind("tabviewWorldBoss", tabviewWorldBoss);
    bind("sprHighlight", sprHighlight);
    bind("btnMy", btnMy);
    bind("btnOther", btnOther);
    bindOptional("labelRefreshDesc", labelRefreshDesc);
    bind("btnFreeRefresh", btnFreeRefresh);
    bind("btnDiamond", btnDiamond);
    on("onBtnClickedReturn", &UIWorldBossPlayerInfo::slideOut);
    on("onBtnClickedChallenge", [] { client().worldBossManager.requestBossFight(); });
    on("onBtnClickedMy", [this] { selectTab(Tab::ownTab); });
    on("onBtnClickedOther", [this] { selectTab(Tab::otherTab); });
    on("onBtnClickedRefresh", [] { client().worldBossManager.requestFreeRefresh(); });
}

void UIWorldBossPlayerInfo::onLoaded() {
    WorldBossManager& boss = client().worldBossManager;
    boss.clearFightTeam();

    worldbossPets->show();
    // Has to come before the first show(), which works on the table that is handed over here.
    lenders.init(*tabviewWorldBoss, *worldbossPets);
    colorTabs();
    btnDiamond->setOnClicked([&boss] { boss.requestDiamondRefresh(); });
    panels.add(layerLeft, UIWndAction::left);
    panels.add(layerRight, UIWndAction::right);

    registerListenEvent(boss.easyChangeDataChanged, [this] { refreshButtons(); });
    registerListenEvent(boss.helpPlayerChanged, [this] { onLendersChanged(Tab::otherTab); });
    registerListenEvent(boss.conquerorChanged, [this] { onLendersChanged(Tab::ownTab); });
    registerListenEvent(boss.setingChanged, [this] { slideOut(); });
}

void UIWorldBossPlayerInfo::onEnter() {
    UIWndBase::onEnter();
    // Shows the current tab again, so that entering reads its rows anew without a change of tab.
    lenders.show(lenders.getTab());
    refreshButtons();
}

void UIWorldBossPlayerInfo::slideOut() {
    panels.hideAction([this] { hide(); });
}

// The list must switch before the colours and buttons are set, because both ask it which tab is in
// front.
void UIWorldBossPlayerInfo::selectTab(Tab tab) {
    sprHighlight->setPosition((tab == Tab::ownTab ? btnMy : btnOther)->getPosition());
    lenders.show(tab);
    colorTabs();
    refreshButtons();
}

void UIWorldBossPlayerInfo::colorTabs() {
    const bool own = lenders.getTab() == Tab::ownTab;
    btnMy->setLabelColor(own ? activeTab : idleTab);
    btnOther->setLabelColor(own ? idleTab : activeTab);
}

// Just the tab in front is rebuilt; the other one reads its rows when it is selected. The team is
// emptied before the rows are replaced, because each member remembers its row and slot in the old
// list, and those numbers may point at another player's pet afterwards.
void UIWorldBossPlayerInfo::onLendersChanged(Tab tab) {
    refreshButtons();
    if (lenders.getTab() != tab)
        return;

    lenders.emptyTeam();
    lenders.show(tab);
}

void UIWorldBossPlayerInfo::refreshButtons() {
    const WorldBossManager& boss = client().worldBossManager;
    const bool renting = lenders.getTab() == Tab::otherTab;
    // With 3 free refreshes granted, the free button shows while 0 to 2 are used; from the third
    // on the diamond button takes its place. The own tab has neither.
    const bool isFree = boss.getWorldBossHelpPlayer().get_cur_player_refresh_num() <
                        boss.getWorldBossSeting().get_player_refresh_num();

    btnFreeRefresh->setVisible(renting && isFree);
    btnDiamond->setVisible(renting && !isFree);
    if (btnDiamond->isVisible())
        offerPaidRefresh();
}

void UIWorldBossPlayerInfo::offerPaidRefresh() {
    const WorldBossManager& boss = client().worldBossManager;
    const int price = boss.getNextRefreshPrice();
    btnDiamond->setTitle(text("WORLD_BTN_BOSS_FRESH_PLAYER"));
    btnDiamond->setTextColor(colors::white);
    btnDiamond->setCost(price);
    btnDiamond->setCostColor(colors::white);

    // A negative price means that no further refresh is for sale, just as a used up total does.
    const bool onOffer = price >= 0 && boss.getWorldBossHelpPlayer().get_cur_diamond_refresh_num() <
                                           boss.getWorldBossSeting().get_total_diamond_refresh_num();
    const bool canPay = has_diamonds(price);
    // The toast names the diamonds whenever they are short, and the used up refreshes only if the
    // player could have paid.
    btnDiamond->setEnabled(onOffer && canPay,
        [canPay] { toast(canPay ? "WORLD_BOSS_BUY_NO_FRESH_TIMES" : "NOT_ENOUGH_DIAMOND"); });
}

} // namespace qelvo
