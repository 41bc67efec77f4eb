#pragma once

#include "Core/Protocols/Messages/Arena/WorldBossRewards.h"
#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Protocols/ShownName.h"

/// The paths below /abyss_invasion/, and the notifications whose keys begin with "abyss_invasion_".
namespace qelvo {

/// Every request names the settings that the game holds. For others the server answers "outdated".
struct RequestWorldBoss : JsonObject {
    JSON_KEY(std::string, data_version)
};

struct RequestCheckEnter : RequestWorldBoss {};
struct RequestWroldBossRank : RequestWorldBoss {};
struct RequestBuyBossFightTimes : RequestWorldBoss {};
struct RequestFreeRefreshPlayer : RequestWorldBoss {};
struct RequestDiamondRefreshPlayer : RequestWorldBoss {};

struct ResponseChenkEnter : JsonObject {
    enum Ret { running, outdated, levelTooLow, notRunning };

    JSON_KEY(int, ret)
    JSON_KEY(int, level) // that the character needs
};

struct ResponseBuyBossFightTimes : JsonObject {
    enum Ret { bought, outdated, tooFewDiamonds, soldOut, notRunning };

    JSON_KEY(int, ret)
};

struct ResponseFreeRefreshPlayer : JsonObject {
    enum Ret { refreshed, outdated, noneLeft, notRunning };

    JSON_KEY(int, ret)
};

struct ResponseDiamondRefreshPlayer : JsonObject {
    enum Ret { bought, outdated, tooFewDiamonds, soldOut, notRunning };

    JSON_KEY(int, ret)
};

struct ResponseWorldBossRankPlayerList : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_NAME(player_name)
    JSON_KEY(int, character_type_id)
    JSON_KEY(int, level)
    JSON_KEY(std::string, avatar)
    JSON_KEY(int, gender)
    JSON_KEY(int, title_id)
    JSON_KEY(int, ranking)
    JSON_KEY(int, round_num)
    JSON_KEY(int, win_num)
};

struct ResponseWroldBossRank : JsonObject {
    enum Ret { listed };
    JSON_KEY(int, ret)
    JSON_LIST(ResponseWorldBossRankPlayerList, player_list)
};

// The challenge.

struct RequestPetInfo : JsonObject {
    JSON_KEY(long long, player_id) // the pet's owner
    JSON_KEY(long long, pet_id)
    JSON_KEY(int, source) // 1 the player, 2 the conqueror, 3 a helper
    JSON_KEY(int, pos)    // in the fight: 0, 2 or 4
};

struct RequestWorldBossFight : JsonObject {
    JSON_KEY(std::string, data_version)
    JSON_KEY(int, id) // of the boss
    JSON_LIST(RequestPetInfo, pet_list)
};

struct ResponseWorldBossFight : JsonObject {
    enum Ret {
        ok,
        outdated, // the bosses have changed
        petMissing,
        noFights,
        closed,
        badPosition,
        noPets,
        conquerorTired,
        helperTired,
        bossUnknown,
        bossBeaten,
        noRent, // too few coins for the pets
        helperGone
    };
    JSON_KEY(int, ret)
    JSON_KEY(ResponseFightBody, fight)
    JSON_KEY(ResponseReward, reward)
};

// "abyss_invasion_setting"

/// The price, in diamonds, of the purchase with this number. They count from 1.
struct ResponseBuyFightSpend : JsonObject {
    JSON_KEY(int, time)
    JSON_KEY(int, spend)
};
using ResponseDiamondRefreshSpend = ResponseBuyFightSpend;

struct ResponseBossTeamMember : JsonObject {
    JSON_KEY(int, pos)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
};

struct ResponseBossInfo : JsonObject {
    JSON_KEY(int, id) // 1, 2, 3 ... in the order of the list
    JSON_KEY(int, map_id)
    JSON_KEY(int, show_image_id) // the pet type that stands for the boss
    JSON_KEY(std::string, require)
    JSON_LIST(ResponseBossTeamMember, enemy_list)
    JSON_KEY(ResponseBossReward, require_reward)
};

struct ResponseWorldBossSeting : JsonObject {
    JSON_KEY(std::string, data_version)
    JSON_KEY(int, longitude) // millionths of a degree
    JSON_KEY(int, latitude)
    JSON_KEY(int, start_time)
    JSON_KEY(int, end_time)
    JSON_KEY(int, icon_show_level) // from this level on the star diagram shows the boss
    JSON_LIST(ResponseBossInfo, boss_list)
    JSON_KEY(int, total_fight_num)
    JSON_KEY(int, total_conqueror_num) // how often the conqueror helps
    JSON_KEY(int, total_player_num)    // how often each other helper does
    JSON_KEY(int, total_buy_fight_num) // purchases allowed
    JSON_KEY(int, buy_fight_num)       // fights that one purchase brings
    JSON_LIST(ResponseBuyFightSpend, buy_fight_num_spend)
    JSON_KEY(int, player_refresh_num)        // free changes of the helpers
    JSON_KEY(int, total_diamond_refresh_num) // paid ones
    JSON_LIST(ResponseDiamondRefreshSpend, diamond_refresh_spend)
};

// "abyss_invasion_conqueror_info"

struct ResponseWorldBossConquerorTeamMember : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(long long, pet_id)
};

struct ResponseWorldBossConqueror : JsonObject {
    JSON_KEY(long long, player_id) // -1 is nobody
    JSON_NAME(name)
    JSON_LIST(ResponseWorldBossConquerorTeamMember, conqueror_pet_list)
};

// "abyss_invasion_players_info"

struct ResponseWorldBossPlayerTeamMember : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(long long, pet_id)
    JSON_KEY(int, spend) // the rent, in coins
};

struct ResponseWorldBossPlayerInfo : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_NAME(name)
    JSON_KEY(int, cur_player_num) // how often this player has helped
    JSON_LIST(ResponseWorldBossPlayerTeamMember, pet_list)
};

struct ResponseWorldBossPlayer : JsonObject {
    JSON_KEY(int, cur_player_refresh_num)
    JSON_KEY(int, cur_diamond_refresh_num)
    JSON_LIST(ResponseWorldBossPlayerInfo, player_list)
};

// "abyss_invasion_num_info"

struct ResponseEasyChangeDataBossList : JsonObject {
    JSON_KEY(int, id)
    JSON_KEY(bool, is_meet) // the player has got as far as this boss
    JSON_KEY(int, round_num)
};

struct ResponseEasyChangeData : JsonObject {
    JSON_KEY(int, total_fight_num) // fights left
    JSON_KEY(int, cur_conqueror_num)
    JSON_KEY(int, ranking)
    JSON_KEY(int, cur_buy_fight_num)
    JSON_LIST(ResponseEasyChangeDataBossList, boss_meet)
};

} // namespace qelvo
