/*
 * Sells vp, coins and cp for diamonds, at a price that climbs with each exchange of the same kind
 * on one day. One table holds the rules of each kind, so the request handler, the prices and the
 * notifications all work from a type number. The day's counts live in a record of the account and
 * decide both the price and the limit. The start of a day empties them.
 */
#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Logic/Vip/VipModule.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Shop/Shop.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

namespace {

constexpr int exchangesEachDay = 3; // of each kind; one more for each VIP level

struct Exchange {
    int firstPrice; // the second of a day costs twice as much, and so on
    int Reward::*gives;
    bool (*isFull)(const Account&);
    ResponseExchange::Ret full, limit;
};

const std::map<int, Exchange> exchanges = {
    {exchange_type::vp, {30, &Reward::vp, [](const Account& account) { return account.vp >= account.mostVp; },
                            ResponseExchange::vpFull, ResponseExchange::vpLimit}},
    {exchange_type::coin,
        {20, &Reward::coin, [](const Account& account) { return account.coin >= Account::mostCoin; },
            ResponseExchange::coinFull, ResponseExchange::coinLimit}},
    {exchange_type::cp, {20, &Reward::cp, [](const Account& account) { return account.cp >= account.mostCp; },
                            ResponseExchange::cpFull, ResponseExchange::cpLimit}},
};

struct ExchangesToday {
    static constexpr char key[] = "exchanges";

    // Bounds an archived count and with it the price: at 100 the dearest kind costs 30 * 101 =
    // 3030 diamonds.
    static constexpr int mostTimes = 100;

    std::map<int, int> times; // by type

    void keep(Archive& archive) {
        archive("times", times);
        for (auto& [type, count] : times)
            count = std::min(count, mostTimes);
    }
};

// Expects a type from the table, as at() throws for others. A type not yet exchanged today enters
// the counts as 0, so vp costs 30, then 60, then 90.
int price_of(const Account& account, int type) {
    return exchanges.at(type).firstPrice * (account.record<ExchangesToday>().times[type] + 1);
}

int amount_of(int type) {
    return vip_tables().getVipExchangeResourceTabRowData(type).count;
}

ResponseExchange::Ret exchange(Account& account, int type) {
    if (!exchanges.contains(type))
        return ResponseExchange::unknown;

    const Exchange& rules = exchanges.at(type);
    // Taken only after the check above, so an unknown type leaves no entry. The reference outlasts
    // the lookups of price_of, since a std::map doesn't move its entries.
    int& times = account.record<ExchangesToday>().times[type];
    if (rules.isFull(account))
        return rules.full;
    // At VIP level 2 five exchanges pass; the sixth finds times at 5 and is refused.
    if (times >= exchangesEachDay + account.vipLevel)
        return rules.limit;
    if (account.diamond < price_of(account, type))
        return ResponseExchange::tooFewDiamonds;

    // Paid before the count rises, because price_of reads the count: the other way round, the
    // first vp exchange of a day would take 60 instead of 30.
    account.diamond -= price_of(account, type);
    ++times;
    Reward reward;
    reward.*rules.gives = amount_of(type);
    grant(account, reward);
    did(account, {Deed::currencyBought, type});
    return ResponseExchange::exchanged;
}

ResponseExchange answer(Account& account, const RequestExchange& request) {
    return ResponseExchange().set_ret(exchange(account, request.get_exchange_type()));
}

} // namespace

void add_exchanges(World& world) {
    using namespace exchange_type;

    world.dayBegan += [](Account& account) { account.record<ExchangesToday>() = {}; };
    world.tell("exchange_vp", [](const Account& account) {
        return ResponseNotificationExchangeVP().set_cost_diamond(price_of(account, vp)).set_vp(amount_of(vp));
    });
    world.tell("exchange_coin", [](const Account& account) {
        return ResponseNotificationExchangeCoin()
            .set_cost_diamond(price_of(account, coin))
            .set_coin(amount_of(coin));
    });
    world.tell("exchange_cp", [](const Account& account) {
        return ResponseNotificationExchangeCP().set_cost_diamond(price_of(account, cp)).set_cp(amount_of(cp));
    });
    world.answer("/exchange/exchange", answer);
}

} // namespace qelvo::desktop
