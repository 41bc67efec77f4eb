/*
 * Turns the server's news on VIP level, pet draws and exchange prices into the state that the shop
 * windows read, and sends the player's draws and purchases. Handlers registered by init store the
 * news, rebuild the offers by joining them with the local tables, and then fire events, so
 * listeners find fresh data. Row ids tie both sides together: offers are numbered from 1 in table
 * order, and the same number finds the server's entry. Results of requests go to the callback
 * members, while the lists are read through the getters, some of which rebuild them on each call.
 */
#include "Logic/Managers/Shop/VipManager.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/Random.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Shop/UIDiamondMall.h"
#include "Logic/Vip/Goods.h"

#include <algorithm>

namespace qelvo {

namespace {

// Marks a price or count that doesn't apply. It differs from 0, which as a price means free.
constexpr int unused = -1;
constexpr size_t priceTextBytes = 99;

// As a default argument, __builtin_LINE gives the line of the caller, so each registration or
// request is logged with its own place.
constexpr LogPlace in_callback(int line = __builtin_LINE()) {
    return {"VipManager", line, "operator()"};
}

using ExchangePetNotificationProcessor = NotificationHandler<ResponseNotificationExchangePets>;
using ExchangeCoinNotificationProcessor = NotificationHandler<ResponseNotificationExchangeCoin>;
using ExchangeVPNotificationProcessor = NotificationHandler<ResponseNotificationExchangeVP>;
using ExchangeCPNotificationProcessor = NotificationHandler<ResponseNotificationExchangeCP>;
using VipStatusNotificationProcessor = NotificationHandler<ResponseNotificationVip>;
using FightSpeedNotificationProcessor = NotificationHandler<ResponseNotificationFight>;

// An unused price gives an empty text. Otherwise the table's format receives the number and the
// unit's text, and the result is cut to the limit.
std::string price_text(const std::string& format, int price, const char* unitKey) {
    return price == unused ? "" : cut_utf8(text_format(format, price, text(unitKey)), priceTextBytes);
}

/// Rank 1 is the best, and 0 is none.
bool is_low_rank(int worstAllowed) {
    const long long rank = client().player.getPowerRank();
    // A limit below 1 means that there is none. With a limit of 100, rank 100 passes, while 101
    // and the unranked 0 count as too low.
    return worstAllowed >= 1 && (rank < 1 || rank > worstAllowed);
}

} // namespace

bool VipManager::init() {
    // Registered before the tables are read, so the handlers are in place even when a table turns
    // out to be missing.
    registerProcessors();
    return check(tables.initTabFile(), LogPlace("VipManager"));
}

// The server's news

void VipManager::registerProcessors() {
    on_notification<ExchangePetNotificationProcessor>(
        "randompet", in_callback(), [this](auto& news) { setDrawLimits(news); });
    // The three currency handlers differ only in the exchange type and in the field that holds the
    // amount; all of them end in setExchangePrice.
    on_notification<ExchangeCoinNotificationProcessor>("exchange_coin", in_callback(), [this](auto& news) {
        setExchangePrice({exchange_type::coin, news.get_cost_diamond(), news.get_coin()});
    });
    on_notification<ExchangeVPNotificationProcessor>("exchange_vp", in_callback(), [this](auto& news) {
        setExchangePrice({exchange_type::vp, news.get_cost_diamond(), news.get_vp()});
    });
    on_notification<ExchangeCPNotificationProcessor>("exchange_cp", in_callback(), [this](auto& news) {
        setExchangePrice({exchange_type::cp, news.get_cost_diamond(), news.get_cp()});
    });
    on_notification<VipStatusNotificationProcessor>(
        "vip", in_callback(), [this](auto& news) { setVipStatus(news); });
    on_notification<FightSpeedNotificationProcessor>(
        "fight", in_callback(), [this](auto& news) { fightSpeed = news.get_speed(); });
}

void VipManager::setVipStatus(const ResponseNotificationVip& news) {
    // News may come without a level. The old one then stays, but the event below fires all the
    // same.
    if (news.___exist("level")) {
        vipLevel = news.get_level();
        // The row that stands for an unknown level has the level -1, and no maxima.
        if (const VipPrivilege& rules = getVipPrivilege(vipLevel);
            rules.level == vipLevel && vipLevel != -1) {
            // The level's maxima are copied to where the rest of the game reads them: the pet
            // limit to the global settings, the other two to the player's own counters.
            NpcSetting::getSingleton().max_pet_num = rules.max_pet;
            client().player.getVP().setMaxValue(static_cast<unsigned>(rules.max_vp));
            client().player.getCP().setMaxValue(static_cast<unsigned>(rules.max_cp));
        }
    }
    onVipLevelChanged();
}

void VipManager::setDrawLimits(const ResponseNotificationExchangePets& news) {
    // Each piece of news brings the whole list, so draws that it no longer names must not keep
    // their old limits.
    drawLimits.clear();
    // The values are matched to the members of ExchangePetStatus by position, so the order here
    // must follow the order of declaration there.
    for (const ResponseNotificationExchangePet& draw : news.get_limit_list())
        drawLimits[draw.get_random_type()] = {draw.get_random_type(), draw.get_count(),
            draw.get_normal_free_limit(), draw.get_vip_free_limit(), draw.get_coin(), draw.get_diamond(),
            draw.get_max_ranking(), draw.get_after_cd_cost_coin(), draw.get_after_cd_cost_diamond(),
            draw.get_tip_count_down(), draw.get_tip_chance_raise(), draw.get_tip_first_random()};

    // The offers are rebuilt before anyone is told, so that the listeners and the hint about free
    // draws see the new prices.
    refreshPetOffers();
    onExchangeLimitsChanged();
    client().getHintManager()->onRefreshHint(HintManager::freeLottery);
}

// Replaces the entry of one currency and leaves the others, since each currency has news of its
// own. The goods are rebuilt before the two events fire.
void VipManager::setExchangePrice(const ExchangeResourceStatus& status) {
    exchangePrices[status.type] = status;
    refreshExchangeGoods();
    onExchangeLimitsChanged();
    onExchangeChanged();
}

// What is on offer

const std::vector<VipFightSpeed>& VipManager::getVipFightSpeed() {
    // Starts from the full table each time and then shortens the copy, so that a higher VIP level
    // brings back speeds that were cut before.
    openFightSpeeds = tables.getVipFightSpeed();
    // The privilege is the highest index allowed, so one more entry stays: 2 leaves three speeds,
    // and -1 still leaves the first. The minimum below keeps resize from adding empty entries when
    // the table is shorter.
    const auto allowed = static_cast<size_t>(std::max(getVipPrivilege(vipLevel).fight_speed, 0)) + 1;
    openFightSpeeds.resize(std::min(openFightSpeeds.size(), allowed));
    return openFightSpeeds;
}

// Rebuilds on each call, because whether a rank is too low depends on the player's current
// ranking, which can change without news about draws. The reference is to a member that the next
// refresh overwrites.
const std::vector<VipExchangeData>& VipManager::getExchangePetDataVec() {
    refreshPetOffers();
    return petOffers;
}

void VipManager::refreshPetOffers() {
    // Resizing keeps the existing entries, and with them the prices from earlier news. Clearing
    // the list first would lose these for a draw that the latest news leave out.
    petOffers.resize(static_cast<size_t>(tables.getVipExchangePetTabRowDataSize()));
    int id = 0;
    // Ids are counted from 1, so three rows give the offers 1, 2 and 3.
    for (VipExchangeData& offer : petOffers)
        fillPetOffer(offer, ++id);
}

void VipManager::fillPetOffer(VipExchangeData& offer, int id) const {
    const VipExchangePetTabRowData& row = tables.getVipExchangePetTabRowData(id);
    // The table must number its rows in the same way. On a mismatch the offer stays as it was,
    // rather than taking the texts of another row.
    if (!check(row.id == id, LogPlace("VipManager")))
        return;

    offer.id = id;
    offer.kind = VipExchangeData::petDraw;
    offer.petType = row.npc_type_id;
    offer.titleSprite = row.title_sprite;
    offer.star = row.star;
    offer.name = row.type_name;
    offer.itemName = row.item_name;
    offer.count = row.count;
    offer.countdownFormat = row.count_down;
    offer.countdownText = row.count_down_desc;
    offer.firstDrawFormat = row.first_desc;
    offer.chanceRaiseText = row.chance_raise;
    offer.giftSprite = row.gift_sprite;
    offer.background = row.bcg_sprite;
    offer.giftText = row.gift_desc;
    offer.descLines = row.ensure_desc;
    offer.giftTextColor = row.gift_desc_color;

    // The part from the table is filled in by now. Without limits from the server, the remaining
    // fields keep their earlier values.
    const auto* found = find_in(drawLimits, id);
    if (!check(found, LogPlace("VipManager")))
        return;

    const ExchangePetStatus& status = *found;
    offer.coinPrice = status.coin;
    offer.diamondPrice = status.diamond;
    offer.drawCount = status.count;
    offer.freeDraws = status.normal_free_limit;
    offer.vipFreeDraws = status.vip_free_limit;
    offer.hasFreeDraw = offer.freeDraws >= 1;
    offer.hasVipFreeDraw = offer.vipFreeDraws >= 1;
    offer.lowRank = is_low_rank(status.max_ranking);
    offer.coinPriceAfterCountdown = status.after_cd_cost_coin;
    offer.diamondPriceAfterCountdown = status.after_cd_cost_diamond;
    offer.countdownEnd = status.tip_count_down;
    offer.chanceRaiseTip = status.tip_chance_raise;
    offer.firstDrawTip = status.tip_first_random;

    // Zero is tested first, since it would otherwise be printed as a price. Coins then come before
    // diamonds: a coin price of -1 with 280 diamonds shows the diamond price, 0 coins with 280
    // diamonds shows the free text, and -1 for both ends in an empty text.
    if (status.diamond == 0 || status.coin == 0)
        offer.priceText = row.free_desc;
    else if (status.coin != unused)
        offer.priceText = price_text(row.desc, status.coin, "RESOURCE_COIN_UNIT");
    else
        offer.priceText = price_text(row.desc, status.diamond, "RESOURCE_DIAMOND_UNIT");
}

// Not const, because it rebuilds the offers first, so the answer follows the latest limits and
// ranking.
bool VipManager::hasFreeLottery() {
    const std::vector<VipExchangeData>& offers = getExchangePetDataVec();
    return std::any_of(offers.begin(), offers.end(), [](const auto& offer) { return offer.costsNothing(); });
}

const std::vector<VipExchangeData>& VipManager::getExchangeResourceDataVec() {
    refreshExchangeGoods();
    return exchangeGoods;
}

void VipManager::refreshExchangeGoods() {
    exchangeGoods.resize(static_cast<size_t>(tables.getVipExchangeResourceTabRowDataSize()));
    int id = 0;
    for (VipExchangeData& goods : exchangeGoods)
        fillExchangeGoods(goods, ++id);
}

void VipManager::fillExchangeGoods(VipExchangeData& goods, int id) const {
    const VipExchangeResourceTabRowData& row = tables.getVipExchangeResourceTabRowData(id);
    // Prices are stored by the server's exchange type but looked up by row id, so the table's rows
    // must be numbered like those types.
    const auto* found = find_in(exchangePrices, id);
    // A wrong row id is reported, while a price that hasn't arrived yet is normal and passes
    // silently. Both leave the entry unchanged.
    if (!check(row.id == id, LogPlace("VipManager")) || !found)
        return;

    const int cost = found->cost;
    goods.id = id;
    goods.kind = VipExchangeData::currency;
    goods.titleSprite = goods.icon = row.icon;
    goods.name = row.type_name;
    goods.itemName = row.item_name;
    goods.count = row.count;
    goods.diamondPrice = cost;
    goods.priceText = cost == 0 ? row.free_desc : price_text(row.desc, cost, "RESOURCE_DIAMOND_UNIT");

    // The record is shared with pet draws, so the fields that only make sense there are marked as
    // unused instead of keeping 0, which could be read as free.
    goods.petType = goods.coinPrice = goods.drawCount = goods.freeDraws = goods.vipFreeDraws = unused;
    goods.coinPriceAfterCountdown = goods.diamondPriceAfterCountdown = unused;
    goods.countdownEnd = goods.chanceRaiseTip = goods.firstDrawTip = unused;
}

// The kind is tested first because ids of pet draws and of currencies both start at 1, and a
// draw's id would find the wrong row.
int VipManager::getExchangeResourceType(const VipExchangeData& goods) const {
    return goods.kind == VipExchangeData::currency
               ? tables.getVipExchangeResourceTabRowData(goods.id).resource_type
               : 0;
}

// Requests

void VipManager::requestExchange(const VipExchangeData& goods) {
    // Only reports the mistake. Unset goods match neither branch below, so no request is sent.
    check(goods.kind != VipExchangeData::unset, LogPlace("VipManager"));

    if (goods.kind == VipExchangeData::petDraw) {
        client().busyManager.waitForRest();
        post<ResponseRandom>("/randompet/random", RequestRandomPet().set_random_type(goods.id), in_callback(),
            [this](ResponseRandom& reply) { onDrawReply(reply); });
    } else if (goods.kind == VipExchangeData::currency) {
        exchange_currency(goods.id, in_callback(), [this](int ret) { call_copy(onExchangeResult, ret); });
    }
}

// Pets join the player's collection through gain_pet as the cards are made, before the window is
// told. Materials get a display pet and their count. Any other answer than drawn leaves the cards
// empty, but the callback still receives the code.
void VipManager::onDrawReply(const ResponseRandom& reply) {
    std::vector<PetAndMaterialShow> cards;
    if (reply.get_ret() == ResponseRandom::drawn) {
        for (const ResponseAwardPet& pet : reply.get_pets())
            cards.push_back({gain_pet(pet.get_id(), pet.get_type_id(), pet.get_level()), 1});
        for (const MaterialInfo& material : reply.get_material())
            cards.push_back({display_pet(material.get_type_id()), material.get_count()});
    }

    // So that the last card isn't always a material.
    if (cards.size() >= 2) {
        static RandomNumberGenerator random;
        // With five cards the bounds are 0 and 4. If the last card itself is picked, the order
        // stays as it is.
        const int any = random.between(0, static_cast<int>(cards.size()) - 1);
        std::swap(cards[static_cast<size_t>(any)], cards.back());
    }
    call_copy(onRandomPetResult, reply.get_ret(), cards);
}

void VipManager::requestVipPriceList() {
    const auto onReply = [this](ResponseVipPriceList& reply) {
        // Cleared only when the reply arrives, so the old goods stay visible while the request
        // runs. Price and days come from the server, icon and description from the table row of
        // the same id.
        vipDayGoods.clear();
        for (const ResponseVipPrice& price : reply.get_price_list()) {
            const VipDayExchangeTabRowData& row = tables.getVipDayExchangeTabRowData(price.get_id());
            vipDayGoods.push_back(
                {price.get_id(), row.icon, row.desc, price.get_cost_diamond(), price.get_vip_day()});
        }
        onExchangeChanged();
    };
    post<ResponseVipPriceList>("/exchange/vip_price_list", RequestVipPriceList(), in_callback(), onReply, {});
}

void VipManager::requestExchangeVipDay(int id) {
    client().busyManager.waitForRest();
    post<ResponseExchangeVipDay>("/exchange/exchange_vip", RequestExchangeVipDay().set_id(id), in_callback(),
        [this](ResponseExchangeVipDay& reply) {
            call_copy(onExchangeVipDayResult, reply.get_ret());
            // Fires whatever the answer was, so the mall redraws after a refused purchase too.
            onExchangeChanged();
        });
}

void VipManager::askBuyGoods(const std::string& title, const std::string& message, GoodsType goods) {
    // The button's number is its position in the list of captions below, so cancel has to stay
    // first there.
    constexpr int cancel = 0;

    client().uiSystem.MsgBox(title, message,
        [goods](int button) {
            if (button != cancel)
                open_diamond_mall(goods);
        },
        {text("BUTTON_CANCEL"), text("BUY")});
}

void VipManager::askBuyGoods(GoodsType goods) {
    // Without a default case the compiler can warn when a new panel has no texts here; a number
    // outside the enum asks nothing.
    switch (goods) {
    case GoodsType::diamond:
        return askBuyGoods(text("NOT_ENOUGH_DIAMOND"), text("MSG_BUY_DIAMOND"), goods);
    case GoodsType::vitality:
        return askBuyGoods(text("VP"), text("VP_DESC"), goods);
    case GoodsType::coin:
        return askBuyGoods(text("NOT_ENOUGH_COIN"), text("MSG_BUY_COIN"), goods);
    case GoodsType::conquerPoints:
        return askBuyGoods(text("NOT_ENOUGH_CP"), text("MSG_BUY_CP"), goods);
    }
}

} // namespace qelvo
