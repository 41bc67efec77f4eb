/*
 * Finds other players on the map and describes them in two degrees of detail. A query by position,
 * zoom and conditions yields ResponseNearbyPlayer icons batch by batch; player_ids can then go
 * into a detail request, which yields a ResponseNearbyPlayerDetail for the card. A search by name
 * leads to the same card without the map. Positions are whole numbers, so 52.52 degrees are sent
 * as 52,520,000, and even 180 degrees fit an int.
 */
#pragma once

#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Core/Protocols/Messages/Records.h"
#include "Core/Protocols/Messages/Team/CharacterSkills.h"

// Latitudes and longitudes are degrees × 1,000,000.
namespace qelvo {

/// "/world/report_location"
struct RequestReportLocation : JsonObject {
    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
};

/// "/world/nearby_players"
struct RequestNearbyPlayers : JsonObject {
    /// One condition of each ten.
    enum Condition {
        // The tens digit names the question and the last digit the answer, with 0 for no
        // preference. Free females of any strength are 12, 22 and 30 in `conditions`.
        anyGender = 10,
        male = 11,
        female = 12,
        anyState = 20,
        conquered = 21,
        free = 22,
        anyStrength = 30,
        weaker = 31,
        matching = 32,
    };

    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
    JSON_KEY(int, level) // of the map's zoom
    JSON_LIST(int, conditions)
    JSON_KEY(int, next_times) // which batch, from 0
};

/// A player as an icon on the map shows one.
struct ResponseNearbyPlayer : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
    JSON_KEY(int, character_type_id)
    JSON_KEY(int, power_rank)
    JSON_KEY(int, gender)
    JSON_KEY(int, title_id)
    JSON_RAW(avatar)
    JSON_KEY(long long, conqueror_id) // 0 is nobody
    JSON_RAW(conqueror_name)
    JSON_KEY(int, conqueror_level)
};

struct ResponseNearbyPlayers : JsonObject {
    JSON_LIST(ResponseNearbyPlayer, players)
    JSON_KEY(int, next_times)
};

/// "/world/nearby_players_detail"
struct RequestNearbyPlayerDetailList : JsonObject {
    JSON_LIST(long long, player_ids)
};

/// "/world/search_player_by_name"; the reply is one ResponseNearbyPlayerDetail.
struct RequestSearchNearbyPlayer : JsonObject {
    JSON_RAW(player_name)
};

// Has no id of its own: player_id stands in the ResponseNearbyPlayerDetail around it.
struct ResponseNearbyCharacter : JsonObject {
    JSON_RAW(player_name)
    JSON_RAW(avatar)
    JSON_RAW(hd_avatar)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(int, xp)
    JSON_KEY(int, fight)
    JSON_KEY(int, power)
    JSON_KEY(int, power_rank)
    JSON_KEY(int, power_credit)
    JSON_KEY(int, gender)
    JSON_KEY(int, title_id)
    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
    JSON_KEY(std::string, distance)
    JSON_KEY(long long, conqueror_id)
    JSON_RAW(conqueror_name)
    JSON_KEY(int, conqueror_fight)
    JSON_KEY(int, male_subor)
    JSON_KEY(int, female_subor)
    JSON_LIST(SkillJsonObject, armed_skills)
};

using ResponseTeamNpc = PetRecord;

/// A player's card.
struct ResponseNearbyPlayerDetail : JsonObject {
    enum Ret { found, noSuchPlayer };

    JSON_KEY(int, ret)
    JSON_KEY(long long, player_id)
    JSON_KEY(ResponseNearbyCharacter, character)
    JSON_LIST(ResponseTeamNpc, follow_npcs)
    JSON_LIST(long long, follow_pet_ids)
    JSON_KEY(ResponseArenaNearbyPutOnDesig, put_on_desig)
};

// Each entry brings its own `ret`, to be checked before its character is used. The list itself
// declares none, so `post` must be given other needed keys than its default.
struct ResponseNearbyPlayerDetailList : JsonObject {
    JSON_LIST(ResponseNearbyPlayerDetail, players)
};

} // namespace qelvo
