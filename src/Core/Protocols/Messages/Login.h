/*
 * Carries the client from the choice of a zone to the whole state of its player. ResponseZoneList
 * offers zones, and the zone_code of one goes into RequestLogin, or into RequestCreate for an
 * account without a character. ResponseLogin answers both, so one handler can read either reply:
 * first ret, then the token and the ResponsePlayer. That record is a tree whose branches hold the
 * character, pets, limits, tasks, titles and conquest.
 */
#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Core/Protocols/Messages/Team/CharacterSkills.h"

namespace qelvo {

// Choosing a zone and logging in there

/// "/zone_list", to the zone server
struct RequestZoneList : JsonObject {
    JSON_KEY(std::string, channel)
    JSON_KEY(std::string, version_code)
};

struct ResponseZoneInfo : JsonObject {
    JSON_KEY(std::string, zone_code)
    JSON_KEY(std::string, ip)
    JSON_KEY(int, port)
    JSON_KEY(std::string, name)
    JSON_KEY(std::string, channel)
    JSON_KEY(bool, prior)
};

struct ResponseZoneList : JsonObject {
    // The one named code is 0; any other value of ret has no name here.
    enum Ret { listed };

    JSON_KEY(int, ret)
    JSON_LIST(ResponseZoneInfo, list)
};

/// "/player/login"
struct RequestLogin : JsonObject {
    JSON_KEY(int, quick_login)
    JSON_RAW(open_id)
    JSON_RAW(open_token)
    JSON_RAW(zone_code)
    JSON_RAW(aes_key)
};

/// "/player/create"
struct RequestCreate : RequestLogin {
    // These keys join the five of RequestLogin, so creating a character sends the same credentials
    // and zone again.
    JSON_KEY(int, gender) // 0 is male
    JSON_RAW(platform_id)
};

// The player

struct ResponseCharacter : ResponseNpc {
    // Level and xp come from ResponseNpc, which a character shares with pets. sp_bought_times
    // selects the price row in ResponseSettingMisc::sp_infos: after two purchases, row 2 holds.
    JSON_KEY(int, title_id)
    JSON_KEY(int, gender) // 0 is male
    JSON_KEY(int, sp_bought_times)
    JSON_KEY(int, obtained_groove)
    JSON_LIST(int, skills_in_groove)
    JSON_LIST(SkillJsonObject, cur_skills)
};

struct ResponseBasicInfo : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_RAW(player_name)
    JSON_RAW(avatar)
    JSON_RAW(hd_avatar)
};

struct ResponseSettingMisc : JsonObject {
    JSON_KEY(int, max_strategy)
    JSON_KEY(int, max_follow)
    JSON_KEY(int, max_subordinate)
    JSON_LIST(ResponseSpCostInfo, sp_infos)
    JSON_LIST(ResponseSkillGrooveCostInfo, skill_groove_infos)
};

/// The most that a player can have of each currency.
struct ResponseSettingPlayerBasic : JsonObject {
    JSON_KEY(int, max_vp)
    JSON_KEY(int, max_coin)
    JSON_KEY(int, max_diamond)
    JSON_KEY(int, max_cp)
};

struct ResponseSettingNpc : JsonObject {
    JSON_LIST(int, max_npc_levels)
    JSON_KEY(float, feed_offer_xp_ratio)
    JSON_KEY(int, max_pet_num)
};

struct ResponseSettings : JsonObject {
    // Mind the units: ResponseLogin::server_time is in milliseconds, so an interval of 60 here is
    // 60000 there.
    JSON_KEY(int, sync_interval) // seconds
    JSON_LIST(int, num_within_charts)
    JSON_KEY(ResponseSettingMisc, misc)
    JSON_KEY(ResponseSettingPlayerBasic, player_basic)
    JSON_KEY(ResponseSettingNpc, npc)
};

/// Degrees × 1,000,000.
struct ResponsePlayerLocation : JsonObject {
    // An int is wide enough: 52.5 degrees is 52500000, and the extreme longitude of 180 degrees is
    // 180000000.
    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
};

struct ResponseRenameInfo : JsonObject {
    JSON_KEY(int, renamed_times)
    JSON_KEY(int, next_cost_diamond)
};

struct ResponseDesignations : JsonObject {
    // The lists differ in grain: desig_exp has a level for each series, desig_changed the
    // conditions of single titles. Later notifications reuse both records.
    JSON_KEY(int, put_on)
    JSON_LIST(ResponseDesigExp, desig_exp)
    JSON_LIST(ResponseDesigChanged, desig_changed)
};

/// Who conquered the player, and the challenge that is still under way.
struct ResponseConquerData : JsonObject {
    JSON_KEY(int, cp)
    JSON_KEY(long long, conqueror_id)
    JSON_RAW(conqueror_name)
    JSON_KEY(long long, enemy_id)
    JSON_KEY(int, conquer_trip_ret)
    JSON_KEY(int, wait_time)
    JSON_RAW(enemy_name)
    JSON_KEY(int, fight_result) // a ResponseFightBody::Result
};

/// Everything the server knows about the player who logs in.
struct ResponsePlayer : JsonObject {
    // The character is apart from the pets. Both id lists are long long, like the npc_id that
    // identifies a pet.
    JSON_KEY(ResponseCharacter, character)
    JSON_LIST(ResponseNpc, pets)
    JSON_LIST(long long, follow_pet_ids)
    JSON_LIST(long long, defend_pet_ids)
    JSON_KEY(ResponseBasicInfo, basic_info)
    JSON_KEY(ResponseSettings, settings)
    JSON_KEY(ResponsePlayerLocation, location)
    JSON_KEY(ResponseRenameInfo, rename_info)
    JSON_LIST(ResponseTask, tasks)
    JSON_LIST(int, unlocked_funcs)
    JSON_LIST(int, unlocked_plots)
    JSON_KEY(ResponseDesignations, designations)
    JSON_KEY(ResponseConquerData, conquer)
};

/// Answers both, logging in and creating a character.
struct ResponseLogin : JsonObject {
    // The numbers are the server's and have gaps: badZone is 6 and platformFailed 10, while 4, 7
    // and 8 have no name.
    enum Ret {
        welcome,
        noCharacter,
        tryAgain,
        badToken,
        badGender = 5,
        badZone,
        developersOnly = 9,
        platformFailed,
    };

    JSON_KEY(int, ret)
    JSON_KEY(std::string, login_token)
    JSON_KEY(long long, player_id)
    JSON_KEY(long long, server_time) // milliseconds
    JSON_KEY(bool, is_new_account)
    JSON_KEY(ResponsePlayer, player)
};

} // namespace qelvo
