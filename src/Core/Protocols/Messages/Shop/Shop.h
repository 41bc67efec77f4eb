#pragma once

#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Core/Protocols/Messages/Pets/Pets.h"

namespace qelvo {

/// The notification "vip".
struct ResponseNotificationVip : JsonObject {
    JSON_KEY(int, level)
};

/// The notification "fight".
struct ResponseNotificationFight : JsonObject {
    JSON_KEY(int, speed)
};

/// What diamonds can be exchanged for. These are not the numbers of `GoodsType`.
namespace exchange_type {
inline constexpr int vp = 1, coin = 2, cp = 3;
}

// The notifications "exchange_vp", "exchange_coin" and "exchange_cp": the next exchange.
struct ResponseNotificationExchangeVP : JsonObject {
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, vp)
};
struct ResponseNotificationExchangeCoin : JsonObject {
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, coin)
};
struct ResponseNotificationExchangeCP : JsonObject {
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, cp)
};

/// The state of one kind of draw. -1 stands for a currency, countdown or tip that it doesn't use.
struct ResponseNotificationExchangePet : JsonObject {
    JSON_KEY(int, random_type)
    JSON_KEY(int, count)
    JSON_KEY(int, normal_free_limit)
    JSON_KEY(int, vip_free_limit)
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(int, max_ranking) // the worst power rank that may draw; below 1: anybody
    JSON_KEY(int, after_cd_cost_coin)
    JSON_KEY(int, after_cd_cost_diamond)
    JSON_KEY(long long, tip_count_down) // its end, in milliseconds of the server's clock
    JSON_KEY(int, tip_chance_raise)
    JSON_KEY(int, tip_first_random)
};
/// The notification "randompet".
struct ResponseNotificationExchangePets : JsonObject {
    JSON_LIST(ResponseNotificationExchangePet, limit_list)
};

/// "/randompet/random"
struct RequestRandomPet : JsonObject {
    JSON_KEY(int, random_type)
};
struct ResponseRandom : JsonObject {
    enum Ret { drawn, noDrawLeft, tooManyPets, rankTooLow, tooFewCoins, tooFewDiamonds };

    JSON_KEY(int, ret)
    JSON_LIST(ResponseAwardPet, pets)
    JSON_LIST(MaterialInfo, material)
};

/// "/exchange/exchange"
struct RequestExchange : JsonObject {
    JSON_KEY(int, exchange_type)
};
struct ResponseExchange : JsonObject {
    enum Ret { exchanged, tooFewDiamonds, cpFull, unknown, vpFull, coinFull, cpLimit, vpLimit, coinLimit };

    JSON_KEY(int, ret)
};

/// "/exchange/vip_price_list"
struct RequestVipPriceList : JsonObject {};
struct ResponseVipPrice : JsonObject {
    JSON_KEY(int, id)
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, vip_day)
};
struct ResponseVipPriceList : JsonObject {
    JSON_LIST(ResponseVipPrice, price_list)
};

/// "/exchange/exchange_vip"
struct RequestExchangeVipDay : JsonObject {
    JSON_KEY(int, id)
};
struct ResponseExchangeVipDay : JsonObject {
    enum Ret { exchanged, tooFewDiamonds, failed = 3 };

    JSON_KEY(int, ret)
};

} // namespace qelvo
