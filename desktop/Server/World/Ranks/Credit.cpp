/*
 * Runs the shop where credit buys pets, vitality or coins, and the two kinds of credit gift: a
 * daily one that needs a conqueror, and one that costs diamonds. The balance is part of the
 * account and lasts, while purchases and gifts of the day sit in a record that is emptied when a
 * day begins. The views and the actions use the same checks and the same record, so what the game
 * is shown matches what it will be granted. Each new day also brings credit according to the
 * player's title.
 */
#include "Core/Protocols/Messages/Ranks/Ranks.h"
#include "Logic/Award/AwardPreview.h"
#include "desktop/Server/World/Ranks/Ranks.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Streets/Relations.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

constexpr long long dayMillis = 24 * 3'600'000LL;
constexpr int conquerorsGift = 80, paidGift = 150, paidGiftPrice = 30, paidGiftsADay = 2;

/// It gives a pet, vitality or coins.
struct Offer {
    int id, price, timesADay;
    const char* desc;
    int petType = 0, vp = 0, coin = 0;
    // 0 asks for no title. Otherwise it is the highest title number allowed, as lower numbers
    // stand for higher titles.
    int minTitle = 0;
    bool ends = false;
};
// The ids are the keys of the purchases kept in the account, so they must be unique and stay with
// their offers. The order here is the order of the list that the game gets.
constexpr Offer offers[] = {
    {.id = 1, .price = 300, .timesADay = 2, .desc = "A playful friend for your team.", .petType = 501},
    {.id = 2, .price = 150, .timesADay = 5, .desc = "Helps a pet to evolve.", .petType = 2032},
    {.id = 3, .price = 60, .timesADay = 3, .desc = "For a few more missions.", .vp = 20},
    {.id = 4, .price = 800, .timesADay = 1, .desc = "A guest from the reef.", .petType = 801, .ends = true},
    {.id = 5, .price = 100, .timesADay = 1, .desc = "A well-filled purse.", .coin = 10'000},
    {.id = 6, .price = 20'000, .timesADay = 1, .desc = "Worth saving up for.", .petType = 1001},
    {.id = 7, .price = 500, .timesADay = 1, .desc = "For Emperors only.", .petType = 901, .minTitle = 1},
};

/// Of today.
struct CreditDay {
    static constexpr char key[] = "credit";

    std::map<int, int> bought; // by offer
    bool giftTaken = false;
    int paidGifts = 0;

    void keep(Archive& archive) {
        archive("bought", bought)("gift_taken", giftTaken)("paid_gifts", paidGifts);
    }
};

// The shop

int left_of(const Offer& offer, const Account& account) {
    // The lookup adds an entry of 0 for an offer that wasn't bought today, even though the account
    // is const.
    return offer.timesADay - account.record<CreditDay>().bought[offer.id];
}

ResponseCreditExchangeItem describe(const Offer& offer, const Account& account) {
    ResponseCreditExchangeItem item;
    item.set_exchange_id(offer.id).set_need_credit(offer.price).set_min_power_title_id(offer.minTitle);
    item.set_max_times(offer.timesADay).set_left_times(left_of(offer, account));
    // Midnight comes in seconds and the rest is in milliseconds. Seen on a Monday, the next
    // midnight starts Tuesday; three days later less one minute is Thursday, 23:59. The date moves
    // on with each day.
    item.set_activity(offer.ends)
        .set_end_date(offer.ends ? next_midnight() * 1000 + 3 * dayMillis - 60'000 : 0);
    item.set_desc(offer.desc).set_pet_type_id(offer.petType);

    // The first kind that isn't 0 decides title and icon, so an offer should give one kind only.
    if (offer.petType != 0)
        return item.set_title(display_pet(offer.petType)->getName()).set_icon("");
    if (offer.vp != 0)
        return item.set_title(std::to_string(offer.vp) + " vitality")
            .set_icon("client/images/ranks/offer_vitality.png");
    return item.set_title(std::to_string(offer.coin) + " coins")
        .set_icon("client/images/ranks/offer_coins.png");
}

ResponseCreditExchangeList list_offers(Account& account, const RequestCreditExchangeList&) {
    auto reply = ResponseCreditExchangeList()
                     .set_credit(account.credit)
                     .set_next_reset_exchange(next_midnight() * 1000);
    for (const Offer& offer : offers)
        reply.add_exchange_rewards(describe(offer, account));
    return reply;
}

ResponseCreditExchange::Ret objection(const Offer& offer, const Account& account) {
    using enum ResponseCreditExchange::Ret;
    if (left_of(offer, account) < 1)
        return soldOut;
    // With a `minTitle` of 1, title 1 passes and title 2 is refused.
    if (offer.minTitle != 0 && title_of(rank_of(account)) > offer.minTitle)
        return titleTooLow;
    if (account.credit < offer.price)
        return tooLittleCredit;
    // Materials are kept as amounts and need no room among the pets.
    if (offer.petType != 0 && !is_material(offer.petType) && !account.hasRoomFor(1))
        return petsFull;
    // Vitality is refused only when it is full already; one point below the limit is enough to
    // buy.
    return offer.vp != 0 && account.vp >= account.mostVp ? vpFull : done;
}

ResponseCreditExchange exchange(Account& account, const RequestCreditExchange& request) {
    const Offer* offer = std::ranges::find(offers, request.get_exchange_id(), &Offer::id);
    ResponseCreditExchange reply;
    // For an unknown id the pointer is past the end of the array, so `objection` must not be
    // called with it.
    reply.set_ret(
        offer == std::end(offers) ? ResponseCreditExchange::noSuchOffer : objection(*offer, account));
    if (reply.get_ret() != ResponseCreditExchange::done)
        return reply;

    account.credit -= offer->price;
    // Has to be counted before the offer is described for the reply, which then shows the new
    // number of times left.
    ++account.record<CreditDay>().bought[offer->id];
    // What the offer doesn't give stays 0, so one reward serves all kinds.
    Reward reward{.coin = offer->coin, .vp = offer->vp};
    if (offer->petType != 0)
        reward.pets.push_back({offer->petType});
    const Granted granted = grant(account, reward);

    if (!granted.pets.empty())
        reply.set_pets(granted.petsAs<ResponseCreditExchangePet>());
    reply.set_material(granted.materials).set_exchange_reward(describe(*offer, account));
    return reply.set_remain_credit(account.credit);
}

// Gifts

int gift_state(const Account& account) {
    using enum ResponseLookCreditGift::Ret;
    // Without a conqueror the answer is `noConqueror`, even if today's gift was taken before.
    return relations(account).conqueror == 0       ? noConqueror
           : account.record<CreditDay>().giftTaken ? taken
                                                   : available;
}

ResponseLookCreditGift look_at_gifts(Account& account, const RequestLookCreditGift&) {
    ResponseLookCreditGift reply;
    reply.set_ret(gift_state(account)).set_credit(conquerorsGift);
    reply.set_god_credit(paidGift).set_god_diamond_cost(paidGiftPrice);
    reply.set_left_bought_times(paidGiftsADay - account.record<CreditDay>().paidGifts);
    if (const long long conqueror = relations(account).conqueror)
        reply.set_conqueror(card_of(conqueror, account));
    return reply;
}

// Pays out by itself when it succeeds, and then answers with the same code that `gift_state` uses
// for a gift that can be taken. The caller has to tell the two apart by the request.
int buy_gift(Account& account) {
    CreditDay& day = account.record<CreditDay>();
    if (day.paidGifts >= paidGiftsADay)
        return ResponseGetCreditGift::taken;
    if (account.diamond < paidGiftPrice)
        return ResponseGetCreditGift::tooFewDiamonds;

    ++day.paidGifts;
    account.diamond -= paidGiftPrice;
    account.credit += paidGift;
    return ResponseGetCreditGift::available;
}

ResponseGetCreditGift take_gift(Account& account, const RequestGetCreditGift& request) {
    CreditDay& day = account.record<CreditDay>();
    ResponseGetCreditGift reply;
    reply.set_ret(request.get_use_diamond() ? buy_gift(account) : gift_state(account));

    // The conqueror is named with their own gift only: the game takes it as the sign that it was that one.
    if (!request.get_use_diamond() && reply.get_ret() == ResponseGetCreditGift::available) {
        // `gift_state` only looks, so the free gift is booked here. A paid one has been booked in
        // `buy_gift` already.
        day.giftTaken = true;
        account.credit += conquerorsGift;
        reply.set_credit(conquerorsGift).set_conqueror(card_of(relations(account).conqueror, account));
    }
    // `day` refers to the record that `buy_gift` changes, so a gift bought just now is counted:
    // after the first, 2 - 1 = 1 is left.
    reply.set_left_bought_times(paidGiftsADay - day.paidGifts);
    return reply.set_total_credit(account.credit);
}

void begin(Account& account) {
    if (!account.isVeteran())
        return;
    account.credit = 1200;
    // Offer 5 can be had once a day, so a veteran starts with it sold out.
    account.record<CreditDay>().bought[5] = 1;
    // So that one zone has a conqueror's gift from the start.
    if (account.zone == Zone::offSeason)
        relations(account).conqueror = roster()[11].id;
}

} // namespace

void add_credit(World& world) {
    world.answer("/power/credit_exchange_list", list_offers);
    world.answer("/power/credit_exchange", exchange);
    world.answer("/power/credit_gift", look_at_gifts);
    world.answer("/power/get_credit_gift", take_gift);

    world.accountCreated += begin;
    world.dayBegan += [](Account& account) {
        // A fresh record makes all offers and both gifts available again. The credit itself isn't
        // in it and carries over.
        account.record<CreditDay>() = {};
        account.credit += daily_credit(title_of(rank_of(account)));
    };
}

} // namespace qelvo::desktop
