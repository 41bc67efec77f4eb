#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"

namespace qelvo {

/// "/npc/upgrade": a pet eats others.
struct RequestNpcUpgrade : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_LIST(long long, feed_ids)
};

struct ResponseNpcUpgrade : JsonObject {
    JSON_KEY(int, ret)
    JSON_KEY(int, add_xp)
    JSON_KEY(int, critical_multiple)
    JSON_KEY(int, new_level)
    JSON_KEY(int, new_xp)
    JSON_KEY(int, remain_coin)
    JSON_LIST(ResponseNpc, pet_bag) // all pets, when the request shows that the game's list is out of date
};

/// "/npc/evolve". Materials aren't named: the server takes what is needed.
struct RequestNpcEvolve : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_LIST(long long, feed_ids)
};

struct ResponseNpcEvolve : JsonObject {
    JSON_KEY(int, ret)
    JSON_KEY(int, new_type_id)
    JSON_KEY(int, remain_coin)
};

/// "/npc/train": fostering.
struct RequestNpcTrain : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_KEY(int, train_type) // the chosen NpcFosterFeedType
    JSON_LIST(long long, feed_ids)
};

struct ResponseNpcTrain : JsonObject {
    enum Ret { fostered, lost };
    JSON_KEY(int, ret)
};

/// "/npc/sell"
struct RequestSellPets : JsonObject {
    JSON_LIST(long long, sell_ids)
};

struct ResponseSellPets : JsonObject {
    JSON_KEY(int, ret)
    JSON_LIST(long long, sell_ids)
    JSON_KEY(int, remain_coin)
};

/// "/npc/discharge"
struct RequestDischargePets : JsonObject {
    JSON_KEY(long long, npc_id)
};

struct ResponsePets : JsonObject {
    JSON_KEY(long long, id)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
};

struct ResponseDischargePets : JsonObject {
    JSON_KEY(int, ret)
    JSON_LIST(ResponsePets, pets)
};

} // namespace qelvo
