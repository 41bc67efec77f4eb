/*
 * Three groups of messages around power and credit. The ranking shows players with their power and
 * credit, the shop exchanges credit for pets and materials, and gifts bring credit, either free
 * from the conqueror or for diamonds. The groups share credit as their currency, and several
 * replies carry the new balance.
 */
#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Records.h"
#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"

namespace qelvo {

// The power ranking

struct RequestPowerRankList : JsonObject {
    JSON_KEY(int, from)
};

struct ResponsePowerRank : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_RAW(name)
    JSON_KEY(int, rank)
    JSON_RAW(avatar)
    JSON_KEY(int, gender)
    JSON_KEY(std::string, desc)
    JSON_KEY(int, power)
    JSON_KEY(int, male)
    JSON_KEY(int, female)
    JSON_KEY(int, total_credit)
    JSON_KEY(int, delta_credit)
    JSON_KEY(int, title_id)
    JSON_KEY(long long, conqueror_id)
};

/// The player's own entry, then the ranking from its first place on.
struct ResponsePowerRankList : JsonObject {
    // Index and place differ by the player's own entry: index 0 is the player, index 1 the first
    // place, index 10 the tenth. A player near the top can thus appear twice.
    JSON_LIST(ResponsePowerRank, ranks)
};

struct ResponseNotificationPowerRank : JsonObject {
    JSON_KEY(int, power)
    JSON_KEY(int, rank)
    JSON_KEY(bool, update_charts)
    JSON_KEY(std::string, desc)
    JSON_KEY(int, delta_credit)
};

// The credit shop

struct RequestCreditExchangeList : JsonObject {};

struct ResponseCreditExchangeItem : JsonObject {
    JSON_KEY(int, exchange_id)
    JSON_KEY(int, need_credit)
    JSON_KEY(int, max_times)
    JSON_KEY(int, left_times)
    JSON_KEY(bool, activity)
    JSON_KEY(std::string, desc)
    JSON_KEY(std::string, title)
    JSON_KEY(int, pet_type_id)
    JSON_KEY(std::string, icon)
    JSON_KEY(long long, end_date)
    JSON_KEY(int, min_power_title_id)
};

struct ResponseCreditExchangeList : JsonObject {
    JSON_LIST(ResponseCreditExchangeItem, exchange_rewards)
    JSON_KEY(int, credit)
    JSON_KEY(long long, next_reset_exchange)
};

struct RequestCreditExchange : JsonObject {
    JSON_KEY(int, exchange_id)
};

using ResponseCreditExchangePet = PetRecord;

struct ResponseCreditExchange : JsonObject {
    // Numbered by position, from done = 0 to vpFull = 7. A code inserted in the middle would shift
    // those after it away from the server's numbers. titleTooLow goes with the item's
    // min_power_title_id.
    enum Ret { done, noSuchOffer, soldOut, notOpen, tooLittleCredit, petsFull, titleTooLow, vpFull };

    JSON_KEY(int, ret)
    JSON_KEY(int, remain_credit)
    JSON_KEY(ResponseCreditExchangeItem, exchange_reward)
    JSON_LIST(ResponseCreditExchangePet, pets)
    JSON_LIST(MaterialInfo, material)
};

// Credit gifts: a free one from the player's conqueror, and others for diamonds.

struct RequestLookCreditGift : JsonObject {};

struct ResponseLookCreditGift : JsonObject {
    enum Ret { available, noConqueror, taken };

    JSON_KEY(int, ret)
    JSON_KEY(int, credit)
    JSON_KEY(int, god_credit)
    JSON_KEY(int, god_diamond_cost)
    JSON_KEY(int, left_bought_times)
    JSON_KEY(ResponseNearbyPlayerDetail, conqueror)
};

struct RequestGetCreditGift : JsonObject {
    JSON_KEY(bool, use_diamond)
};

struct ResponseGetCreditGift : ResponseLookCreditGift {
    // Continues the inherited Ret, whose last value, taken, is 2; an enum can't be extended by a
    // derived struct, so this is a constant to compare with ret.
    static constexpr int tooFewDiamonds = 3;

    JSON_KEY(int, total_credit)
};

} // namespace qelvo
