#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Core/Protocols/Messages/Records.h"

/// Fights that the server has recorded.
namespace qelvo {

/// /video/request_mission_strategy_list
struct RequestMissionStrategy : JsonObject {
    JSON_KEY(int, mission_id)
};

using ResponsePetList = PetRecord;

using ResponseHeroSkills = SkillRecord;

/// How another player has won a mission. The last four keys may be absent.
struct ResponseStrategy : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_RAW(player_name)
    JSON_KEY(int, player_level)
    JSON_RAW(avatar)
    JSON_KEY(int, gender)
    JSON_KEY(int, title_id)
    JSON_KEY(long long, time) // milliseconds since 1970
    JSON_KEY(int, star)
    JSON_KEY(int, fight) // the team's power
    JSON_KEY(long long, video_id)
    JSON_LIST(ResponsePetList, pet_list)
    JSON_LIST(long long, follow_pet_ids) // the team, by position
    JSON_LIST(ResponseHeroSkills, hero_skills)
    JSON_KEY(ResponseArenaNearbyPutOnDesig, put_on_desig)
};
using StrategyVideo = ResponseStrategy;

struct ResponseStrategyList : JsonObject {
    JSON_LIST(ResponseStrategy, strategy_list)
};

/// /video/request_play_video
struct RequestPlayVideo : JsonObject {
    JSON_KEY(long long, video_id)
    JSON_KEY(int, video_type)
};

struct ResponsePlayVideo : JsonObject {
    enum Ret { ok, expired };
    JSON_KEY(int, ret)
    JSON_KEY(int, video_type)
    JSON_KEY(ResponseFightBody, fight)
    JSON_RAW(offence_player_name)
    JSON_RAW(defence_player_name)
};

} // namespace qelvo
