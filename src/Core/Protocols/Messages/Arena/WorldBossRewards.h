#pragma once

#include "Core/Protocols/Messages/Records.h"

/// What bosses and ranks promise, and what a fight against a boss has brought.
namespace qelvo {

/// Experience in a series of titles: 1 adventure, 2 athletics.
using ResponseRewardDesigExp = TitleXpRecord;

using ResponseRewardPets = PetsRecord;

/// The promise for beating a boss.
struct ResponseBossReward : JsonObject {
    JSON_KEY(int, coin)
    JSON_KEY(int, round)
    JSON_KEY(int, diamond)
    JSON_KEY(int, sp)
    JSON_KEY(int, credit)
    JSON_KEY(bool, random_pet)
    JSON_LIST(ResponseRewardDesigExp, desig_exp)
    JSON_LIST(ResponseRewardPets, pets)
};

/// The promise for one band of ranks.
struct ResponseRankRewardInfo : JsonObject {
    JSON_KEY(int, ranking)
    JSON_KEY(std::string, desc)
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(int, vp)
    JSON_LIST(ResponseRewardPets, pets)
    JSON_KEY(bool, random_pet)
    JSON_LIST(ResponseRewardDesigExp, desig_exp)
};

/// The notification "abyss_invasion_rank_reward_info".
struct ResponseRankReward : JsonObject {
    JSON_LIST(ResponseRankRewardInfo, reward_list)
};

/// A pet that now belongs to the player.
using ResponseFightRewardPets = PetRecord;

struct ResponseFightMaterial : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, count)
};

/// What beating the boss has brought. Any key may be missing.
struct ResponseRequireReward : JsonObject {
    JSON_KEY(int, round)
    JSON_LIST(ResponseRewardDesigExp, desig_exp)
    JSON_KEY(int, diamond)
    JSON_KEY(int, sp)
    JSON_KEY(int, credit)
    JSON_KEY(int, coin)
    JSON_LIST(ResponseFightRewardPets, pets)
    JSON_LIST(ResponseFightMaterial, material)
};

/// What the fight itself has brought. Any key may be missing.
struct ResponseRewardCommon : JsonObject {
    JSON_KEY(int, coin)
    JSON_KEY(int, xp)
};

/// All that a challenge has brought. Any key may be missing.
struct ResponseReward : JsonObject {
    JSON_KEY(int, current_level) // of the character, after the fight
    JSON_KEY(int, current_xp)
    JSON_KEY(ResponseRequireReward, require_reward)
    JSON_KEY(ResponseRewardCommon, reward)
};

} // namespace qelvo
