#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Core/Protocols/Messages/Records.h"
#include "Core/Protocols/ShownName.h"

/// The paths below /arena/. A seat is called a node here.
namespace qelvo {

// The seats of one arena.

struct RequestArenaGroup : JsonObject {
    JSON_KEY(int, arena_id)
};

/// Where the player stands.
struct ResponseArenaAvatar : JsonObject {
    JSON_KEY(int, arena_id) // -1 without a seat
    JSON_KEY(int, layer_index)
    JSON_KEY(int, challenge_times) // that are left
};

struct ResponseArenePlayer : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_KEY(std::string, avatar)
    JSON_KEY(int, gender)
    JSON_KEY(int, title_id)
    JSON_KEY(int, character_type_id)
};

struct ResponseArenePet : JsonObject {
    JSON_KEY(int, team_id) // in the missions' table of teams
};

struct ResponseArenaNode : JsonObject {
    JSON_KEY(int, node_id)
    JSON_NAME(node_name)
    JSON_KEY(int, type) // 0 comes with "player", 1 with "pet"
    JSON_KEY(ResponseArenePlayer, player)
    JSON_KEY(ResponseArenePet, pet)
};

struct ResponseArenaLayer : JsonObject {
    JSON_KEY(int, layer_id)
    JSON_KEY(int, is_lock)
    JSON_LIST(ResponseArenaNode, nodes)
};

struct ResponseArenaCatalog : JsonObject {
    enum Ret { listed, noSuchArena };

    JSON_KEY(int, ret)
    JSON_KEY(ResponseArenaAvatar, avatar)
    JSON_KEY(int, arena_id)
    JSON_LIST(ResponseArenaLayer, layers)
};

// One seat.

struct RequestArenaNodeDetail : JsonObject {
    JSON_KEY(int, arena_id)
    JSON_KEY(int, node_id)
    JSON_KEY(long long, target_player_id) // 0 for a team of pets
};
using RequestArenaChallenge = RequestArenaNodeDetail;

using ResponseArenaHeroSkill = SkillRecord;

struct ResponseArenaPetList : JsonObject {
    JSON_KEY(int, pos) // in the fight: 0, 2 or 4
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
};

struct ResponseArenaNodeDetail : JsonObject {
    enum Ret { shown, noSuchSeat };

    JSON_KEY(int, ret)
    JSON_LIST(ResponseArenaHeroSkill, hero_skills)
    JSON_LIST(ResponseArenaPetList, pet_list)
    JSON_KEY(int, fight_point)
    JSON_KEY(ResponseArenaNearbyPutOnDesig, put_on_desig)
};

struct ResponseArenaChallenge : JsonObject {
    enum Ret { ok, noSuchSeat, noChallenges, outOfRange, layerLocked, otherHolder, ownSeat, noPets };
    JSON_KEY(int, ret)
    JSON_KEY(ResponseFightBody, fight)
    JSON_KEY(int, map_id)
};

// The awards of all arenas.

struct RequestArenaAward : JsonObject {};

struct ResponseArenaLayreAward : JsonObject {
    JSON_KEY(int, layer_index)
    JSON_KEY(int, coin)
    JSON_KEY(int, pet_type_id)
    JSON_KEY(bool, random_pet)
    JSON_KEY(int, pet_count)
};

struct ResponseArenaAward : JsonObject {
    JSON_KEY(int, arena_id)
    JSON_LIST(ResponseArenaLayreAward, layer_award_settings)
};

struct ResponseArenaTotalAward : JsonObject {
    JSON_LIST(ResponseArenaAward, arena_award_settings)
    JSON_LIST(ResponseArenaAward, arena_daily_award_settings)
};

} // namespace qelvo
