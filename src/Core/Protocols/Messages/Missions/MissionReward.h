#pragma once

#include "Core/Protocols/Messages/Missions/Missions.h"
#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Records.h"

namespace qelvo {

using ResponseMissionRewardPet = PetRecord;

struct ResponseReputationReward : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, value)
};

/// A mission that a result opens.
struct ResponseNextMissionInfo : JsonObject {
    JSON_KEY(int, mission_id)
    JSON_KEY(int, vp)
};

/// What a fight or a sweep has won. Besides the base share there are those of the mission buffs, of VIP
/// status, and of stars earned for the first time.
struct ResponseMissionReward : JsonObject {
    JSON_KEY(int, xp)
    JSON_KEY(int, buff_xp)
    JSON_KEY(int, vip_xp)

    JSON_KEY(int, coin)
    JSON_KEY(int, buff_coin)
    JSON_KEY(int, vip_coin)
    JSON_KEY(int, star_coin)
    JSON_KEY(int, star_diamond)
    JSON_KEY(int, star_vip_day)

    JSON_LIST(ResponseMissionRewardPet, pets)
    JSON_LIST(ResponseMissionRewardPet, buff_pets)
    JSON_LIST(ResponseMissionRewardPet, vip_pets)
    JSON_LIST(ResponseMissionRewardPet, star_pets)

    JSON_LIST(MaterialInfo, material)
    JSON_LIST(MaterialInfo, star_material) // may be absent, as may the next two
    JSON_KEY(ResponseReputationReward, reputation)
    JSON_LIST(ResponseMissionBuff, new_buff_list)

    // How things stand afterwards.
    JSON_KEY(int, current_level)
    JSON_KEY(int, current_xp)
    JSON_KEY(int, star)     // of this fight
    JSON_KEY(int, complete) // entries used of an activity mission
    JSON_LIST(ResponseNextMissionInfo, next_missions)
};

} // namespace qelvo
