/*
 * Lists the offers for drawing pets and handles a draw from the button to the result window.
 * buyPet remembers the index of the offer and sends the request; the answer arrives through
 * onRandomPetResult and leads to the cards, to the purchase of what is lacking, or to a message.
 * The result window comes back here through two callbacks, for another draw and for its price, and
 * both use the remembered index. `offers` is replaced at every refresh, so indexes are kept
 * between calls rather than pointers.
 */
#include "Logic/UI/Wnd/Shop/UIPetMarket.h"

#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Foundation/Time/Times.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Shop/UICellCounter.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"
#include "Logic/UI/Wnd/Shop/UIPetLotteryResult.h"
#include "Logic/Vip/PetOffers.h"

namespace qelvo {

namespace {

constexpr const char* resultWindow = "pet_lottery_result";
// With three offers or fewer the list doesn't react to dragging; from the fourth on it does.
constexpr size_t offersInView = 3;

constexpr RetText refusals[] = {
    {ResponseRandom::noDrawLeft, "PET_SHOP_RANDOM_LIMIT"},
    {ResponseRandom::tooManyPets, "PET_SHOP_PET_LIMIT"},
    {ResponseRandom::rankTooLow, "POWER_RANK_TOO_LOW"},
};

VipManager& vip() {
    return *client().getVipManager();
}

} // namespace

UIPetMarket::UIPetMarket() {
    bind("tabView", tabView);
    bind("flyContainer", flyContainer);
    bind("btnCharge", btnCharge);
    on("onClickBtnBack", [this] { popup.out(); });
    on("onClickedBtnCharge", [] { open_diamond_mall(GoodsType::diamond); });
}

void UIPetMarket::onLoaded() {
    // The list has to be attached before refreshUI below, whose reload asks this object for its
    // cells.
    attachTo(*tabView);
    registerListenFunc(
        vip().onRandomPetResult, [this](int ret, const std::vector<PetAndMaterialShow>& cards) {
            // After a refusal no news come, and yet the countdowns have gone on.
            registerTimeOutProc(FPS(0), [this] { refreshUI(); });
            onExchangePetResult(ret, cards);
        });
    // News about the limits refresh the list whether or not a draw led to them.
    registerListenEvent(vip().onExchangeLimitsChanged, [this] { refreshUI(); });
    refreshUI();
    popup.init(*this, flyContainer);
}

void UIPetMarket::onShow() {
    chargeStar.circle(*btnCharge);
    popup.in();
    menuCover.set(true);
}

void UIPetMarket::onHide() {
    menuCover.set(false);
    client().getHintManager()->onRefreshHint(HintManager::freeLottery);
}

// Offers

void UIPetMarket::refreshUI() {
    offers = vip().getExchangePetDataVec();
    // Brings the window's own copies up to the current time before the cells are drawn from them.
    for (VipExchangeData& offer : offers)
        update_shown_offer(offer, times::get_current_time().value());

    // The guide finds the counters by their tags.
    tabView->getContainer()->setTag(0);
    tabView->setTouchEnabled(offers.size() > offersInView);
    tabView->reloadData(true);

    // Comes after the offers are renewed, because showCost asks queryCost, which reads the price
    // from them.
    if (auto* result = existing_window<UIPetLotteryResult>(resultWindow))
        result->showCost();
}

unsigned UIPetMarket::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(offers.size());
}

void UIPetMarket::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* counter = dynamic_cast<UICellCounter*>(cell);
    if (!counter)
        return;

    counter->initWithExchangeData(offers[index]);
    // The button keeps the index, not the offer, which the next refresh would replace. offerAt
    // checks the index again when the button is pressed.
    counter->setOnClickBtnBuy([this, index] { buyPet(static_cast<int>(index)); });
    counter->setTag(static_cast<int>(index));
}

// Null for an index outside the list, as when a refresh has brought fewer offers. The pointer
// holds until the next refreshUI.
const VipExchangeData* UIPetMarket::offerAt(int index) const {
    return index >= 0 && index < std::ssize(offers) ? &offers[static_cast<size_t>(index)] : nullptr;
}

// Drawing

void UIPetMarket::buyPet(int index) {
    if (const VipExchangeData* offer = offerAt(index)) {
        // Set before the request, since the answer doesn't pass the offer on: showResult and
        // queryCost go by this index. The purse isn't checked here; an answer of too few coins or
        // diamonds is dealt with in onExchangePetResult.
        lastBought = index;
        vip().requestExchange(*offer);
    }
}

bool UIPetMarket::requestExchangeAgain() {
    const VipExchangeData* offer = offerAt(lastBought);
    // True although nothing is drawn, because false tells the result window that the player can't
    // pay.
    if (!offer)
        return true;
    if (!checkCost(*offer))
        return false;

    vip().requestExchange(*offer);
    return true;
}

bool UIPetMarket::checkCost(const VipExchangeData& offer) {
    Player& player = client().player;
    // Empty if the player can pay, otherwise the goods that are lacking, which are then offered
    // for sale.
    const std::optional<GoodsType> lacking =
        offer_shortage(offer, player.getDiamond().getValue(), player.getCoin().getValue());
    if (lacking)
        vip().askBuyGoods(*lacking);
    return !lacking;
}

// Too few coins or diamonds lead to an offer to buy them. Other refusals become a short message,
// for which `refusals` gives the text keys.
void UIPetMarket::onExchangePetResult(int ret, const std::vector<PetAndMaterialShow>& cards) {
    if (ret == ResponseRandom::drawn)
        showResult(cards);
    else if (ret == ResponseRandom::tooFewCoins)
        vip().askBuyGoods(GoodsType::coin);
    else if (ret == ResponseRandom::tooFewDiamonds)
        vip().askBuyGoods(GoodsType::diamond);
    else
        toast_ret(ret, refusals);
}

void UIPetMarket::showResult(const std::vector<PetAndMaterialShow>& cards) {
    auto* result = client().uiSystem.getWnd<UIPetLotteryResult>(resultWindow);
    if (!result)
        return;

    // That window outlives this one.
    registerListenFunc(result->onOnceAgain, [this] { return requestExchangeAgain(); });
    registerListenFunc(result->onQueryCost, [this](int& cost, CostType& type) { queryCost(cost, type); });

    // The window is filled before it opens, since its onShow reads the cards, the panel number and
    // the view type. The place of the offer in the list serves as the panel number: the first
    // offer is panel 0, where three stars are enough to shine.
    result->setPetVector(cards);
    result->setPetPanelNumber(lastBought);
    result->setTitleType(cards.size() <= 1 ? PetLotteryViewType::oneCard : PetLotteryViewType::manyCards);
    // Opened by a timer and by name, without a pointer to the window or to this one.
    registerTimeOutProc(FPS(1), [] { client().uiSystem.openWnd(resultWindow); });
}

void UIPetMarket::queryCost(int& cost, CostType& type) const {
    const VipExchangeData* offer = offerAt(lastBought);
    // A negative price means that the offer isn't sold for that currency, while 0 is a price.
    // Diamonds go first: -1 diamonds and 500 coins give 500 coins, but 0 diamonds and 500 coins
    // give 0 diamonds. Without an offer or a price both values stay as they came.
    if (offer && offer->diamondPrice >= 0) {
        cost = offer->diamondPrice;
        type = CostType::diamond;
    } else if (offer && offer->coinPrice >= 0) {
        cost = offer->coinPrice;
        type = CostType::coin;
    }
}

} // namespace qelvo
