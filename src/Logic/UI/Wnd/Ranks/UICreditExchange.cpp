/*
 * Shows the exchange offers that RankManager holds and passes purchases on to it. Opening the
 * window draws the offers already known and asks for fresh ones; replies come back as events
 * registered in onLoaded(). The list, the result of a purchase and its rewards are separate
 * events, so nothing is changed at the moment of the click. Rows find their offers by index, which
 * is why refresh() sorts before it reloads.
 */
#include "Logic/UI/Wnd/Ranks/UICreditExchange.h"

#include "Core/Protocols/Messages/Ranks/Ranks.h"
#include "Core/Protocols/Post.h"
#include "Engine/Controls/Control.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Time/Calendar.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Ctrl/Ranks/UICellCreditExchange.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Tips/Tips.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Shop/UIPetLotteryResult.h"

#include <algorithm>
#include <utility>

namespace qelvo {

namespace {

using Reply = ResponseCreditExchange;

// What the player is told for each result code. The listener passes CREDIT_EXCHANGE_FAILED along
// for codes that aren't listed.
constexpr RetText resultTexts[] = {
    {Reply::done, "CREDIT_EXCHANGE_SUCCESS"},
    {Reply::noSuchOffer, "CREDIT_INVALID_EXCHANGE"},
    {Reply::soldOut, "CREDIT_NO_EXCHANGE"},
    {Reply::notOpen, "CREDIT_EXCHANGE_IS_UNOPEN"},
    {Reply::tooLittleCredit, "CREDIT_NO_ENOUGH_CREDIT"},
    {Reply::petsFull, "CREDIT_PET_FULL"},
    {Reply::titleTooLow, "CREDIT_TITLE_LOW_LEVEL"},
    {Reply::vpFull, "VP_FULL"},
};

// Rewards open in the window that also shows lottery results. If that can't be had, nothing is
// shown.
void show_rewards(const std::vector<PetAndMaterialShow>& rewards) {
    if (auto* result = client().uiSystem.getWnd<UIPetLotteryResult>("pet_lottery_result")) {
        result->setTitleType(PetLotteryViewType::plain);
        result->setPetVector(rewards);
        result->show();
    }
}

} // namespace

// Sorts RankManager's own list in place. False comes before true, so offers with something left
// lead, and within each group the smaller id comes first: ids 3, 5 and 7 with 0, 2 and 1 left
// become 5, 7, 3.
void CreditCtrl::sortAwards() {
    std::ranges::sort(client().rankManager.getCreditExchangeInfoList(), {},
        [](const CreditExchangeInfo& offer) { return std::pair(offer.leftTimes < 1, offer.exchangeId); });
}

unsigned CreditCtrl::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(client().rankManager.getCreditExchangeInfoList().size());
}

void CreditCtrl::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellCreditExchange*>(cell);
    if (!row)
        return;
    row->setTouchable(false);
    // An index beyond the list leaves the cell as it is.
    if (const auto& offers = client().rankManager.getCreditExchangeInfoList(); index < offers.size()) {
        row->setInfo(offers[index]);
        // Only sends the request. The row changes when a successful result reaches the window and
        // calls refresh().
        row->onExchange = [](int exchangeId) { client().rankManager.requestCreditExchange(exchangeId); };
    }
}

UICreditExchange::UICreditExchange() {
    bind("tabviewCredit", tabviewCredit);
    bind("lblCredit", lblCredit);
    bind("lblRefreshTime", lblRefreshTime);
    bind("flyContainer", flyContainer);
    on("onShowCreditTipsBtnClicked", &UICreditExchange::onShowCreditTipsBtnClicked);
    on("onClickBtnClose", [this] { popup.out(); });
}

void UICreditExchange::onLoaded() {
    rows.attachTo(*tabviewCredit);
    popup.init(*this, flyContainer);

    RankManager& ranks = client().rankManager;
    registerListenEvent(ranks.creditExchangeListEvent, [this] {
        // The first list starts at the top and slides in; later ones keep the scroll position and
        // appear without the effect. isListed must therefore be read here before the next line
        // sets it.
        refresh(isListed);
        if (!std::exchange(isListed, true))
            tabviewCredit->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    });
    registerListenEvent(ranks.creditExchangeResultEvent, [this](int ret) {
        toast_ret(ret, resultTexts, "CREDIT_EXCHANGE_FAILED");
        // A refusal leaves the rows alone; success redraws offers and credit in place.
        if (ret == Reply::done)
            refresh(true);
    });
    registerListenEvent(ranks.creditExchangeRewardsEvent, show_rewards);
    // A reply was lost, and with it perhaps what a purchase has left.
    registerListenEvent(client().getPlayerManager()->onCaughtUp, [this] {
        if (isVisible())
            repeat_quietly([] { client().rankManager.requestCreditExchangeList(); });
    });
}

void UICreditExchange::onShow() {
    RankManager& ranks = client().rankManager;
    // With offers from an earlier opening, the rows stand there at once and the reply only updates
    // them. Without any, the reply counts as the first list and brings the entrance effect.
    isListed = !ranks.getCreditExchangeInfoList().empty();
    if (isListed)
        refresh(false);
    ranks.requestCreditExchangeList();
    popup.in();
}

void UICreditExchange::refresh(bool keepOffset) {
    // Must precede the reload, or the rows would show the offers in their old order.
    CreditCtrl::sortAwards();
    tabviewCredit->reloadData(keepOffset);

    // The manager gives the reset as a point in time in milliseconds; only its hour and minute are
    // shown.
    const Calendar reset(MilliSeconds(client().rankManager.getNextResetExchangeTime()));
    lblCredit->setString(std::to_string(client().player.getCredit()));
    lblRefreshTime->setString(text("CREDIT_EXCHANGE_REFRESH_TIME", reset.getHour(), reset.getMinute()));
}

void UICreditExchange::onShowCreditTipsBtnClicked(engine::Control*, unsigned event) {
    // The tip stays for as long as the button is held: any event other than the first touch takes
    // it away.
    if (event != engine::Control::touchDown)
        return client().uiSystem.hideTips();
    const std::string detail = text("CREDIT_OBTAIN_CREDIT", client().rankManager.getMyRankInfo().deltaCredit);
    show_tips(text("POWER_CREDIT"), "", detail);
}

} // namespace qelvo
