/*
 * Covers what a player does to pets: feeding, evolving, fostering, selling and discharging. Pets
 * are named by their long long ids, and the first three requests also list the pets to be used up
 * in feed_ids. Each reply has its own Ret, so a number must be read with the enum of its own
 * message.
 */
#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Records.h"

namespace qelvo {

/// "/npc/upgrade": a pet eats others.
struct RequestNpcUpgrade : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_LIST(long long, feed_ids)
};

struct ResponseNpcUpgrade : JsonObject {
    enum Ret { ok, noCoin = 2, atMostLevel = 3, unknownPet = 4, busyPet = 6, impossible = 9 };

    JSON_KEY(int, ret)
    JSON_KEY(int, add_xp)
    JSON_KEY(int, critical_multiple)
    JSON_KEY(int, new_level)
    JSON_KEY(int, new_xp)
    JSON_KEY(int, remain_coin)
    JSON_LIST(ResponseNpc, pet_bag) // all pets, with unknownPet and busyPet
};

/// "/npc/evolve". Materials aren't named: the server takes what is needed.
struct RequestNpcEvolve : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_LIST(long long, feed_ids)
};

struct ResponseNpcEvolve : JsonObject {
    // wrongSacrifices is 5 and busyPet 6, counted on from unknownPet. outdated is 12 here but 7 in
    // ResponseNpcTrain.
    enum Ret { ok, noMoney = 2, unknownPet = 4, wrongSacrifices, busyPet, impossible = 9, outdated = 12 };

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
    enum Ret { fostered, lost, noMoney, unknownPet = 4, wrongSacrifices, busyPet, outdated, impossible = 9 };

    // Neither a coin balance nor new values of the pet come with this code.
    JSON_KEY(int, ret)
};

/// "/npc/sell"
struct RequestSellPets : JsonObject {
    JSON_LIST(long long, sell_ids)
};

struct ResponseSellPets : JsonObject {
    enum Ret { ok, unknownPet = 4, busyPet = 6, impossible = 9 };

    JSON_KEY(int, ret)
    JSON_LIST(long long, sell_ids)
    JSON_KEY(int, remain_coin)
};

/// "/npc/discharge"
struct RequestDischargePets : JsonObject {
    JSON_KEY(long long, npc_id)
};

using ResponsePets = PetRecord;

struct ResponseDischargePets : JsonObject {
    // Here unknownPet is 1 and impossible 3, not 4 and 9 as in the other replies.
    enum Ret { ok, unknownPet, inTeam, impossible };

    JSON_KEY(int, ret)
    JSON_LIST(ResponsePets, pets)
};

} // namespace qelvo
