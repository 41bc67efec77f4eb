/*
 * Both ways of entering, a normal mission and an endless one, are answered with the same three
 * parts: the mission data with its ret, the reward, and the fight to play back. A sweep has no
 * fight and returns just a code and a reward. The remaining messages submit souls, read the
 * endless awards and buy further sweeps.
 */
#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Protocols/Messages/Missions/MissionReward.h"

/// Entering and sweeping missions.
namespace qelvo {

/// /mission/request_enter_mission
struct RequestEnterMission : JsonObject {
    JSON_KEY(int, mission_id)
    JSON_KEY(int, use_diamond)
};

struct ResponseMissionData : JsonObject {
    /// Of both entries, and with one exception of a sweep.
    enum Ret {
        // Each number is written out because the server sends it; 11 to 14 have no name here.
        success = 0,
        notOpen = 1,
        levelLow = 2,
        noVP = 3,
        tooManyPets = 4,
        noTeam = 5,
        noTimes = 6,
        noNextMission = 7,
        unknownMission = 8,
        taskNotAccepted = 9,
        taskNotDone = 10,
        swept = 15, // the endless run began with a sweep
        noTicket = 16,
    };
    JSON_KEY(int, ret)
    JSON_KEY(int, mission_id)
    JSON_LIST(int, reward_level)
};

struct ResponseEnterMission : JsonObject {
    JSON_KEY(ResponseMissionData, mission)
    JSON_KEY(ResponseMissionReward, reward)
    JSON_KEY(ResponseFightBody, fight)
};

/// /mission/submit_soul
struct RequestSubmitSoul : JsonObject {
    // Souls belong to the fight played back: its soul_info tells whether they can be collected,
    // and the current and maximum number.
    JSON_KEY(int, count)
};

/// /mission/request_enter_endless_mission
struct RequestEnterEndlessMission : JsonObject {
    JSON_KEY(int, enemy_type) // 1 high hit points, 2 high attack, 3 balanced
    JSON_KEY(int, self_addition_type)
};

struct ResponseEndlessMissionData : JsonObject {
    // self_addition is what the run has gained so far. The options are offers for the next floor,
    // and the chosen addition_type goes back as self_addition_type.
    JSON_KEY(int, ret) // a ResponseMissionData::Ret
    JSON_KEY(int, mission_id)
    JSON_KEY(int, mission_count)
    JSON_KEY(int, have_next)
    JSON_KEY(ResponseAdditionProperty, self_addition)
    JSON_LIST(ResponseAdditionOption, self_addition_option_list)
};

struct ResponseEnterEndlessMission : JsonObject {
    JSON_KEY(ResponseEndlessMissionData, mission)
    JSON_KEY(ResponseMissionReward, reward)
    JSON_KEY(ResponseFightBody, fight)
};

/// /mission/request_endless_mission_award_setting
struct RequestMissionEndlessAward : JsonObject {};

struct ResponseMissionEndlessAwardPet : JsonObject {
    // This count belongs to the pet award; the count of the enclosing settings is the floor.
    JSON_KEY(int, count)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
};

struct ResponseMissionEndlessAwardSettings : JsonObject {
    JSON_KEY(int, count) // the floor
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(ResponseMissionEndlessAwardPet, pet)
};

struct ResponseMissionEndlessAward : JsonObject {
    JSON_LIST(ResponseMissionEndlessAwardSettings, endless_mission_award_settings)
};

/// /mission/slaughter_mission
struct RequestSweepMission : JsonObject {
    JSON_KEY(int, mission_id)
    JSON_KEY(int, time) // 0 is as often as possible
};

struct ResponseSweepMission : JsonObject {
    /// All other codes are those of ResponseMissionData.
    enum Ret { swept, noSweepsLeft = 6 };
    // Qualify the names: swept is 0 here but 15 in ResponseMissionData. A 6 means noSweepsLeft
    // here and noTimes there, while a 3 is noVP for a sweep too.
    JSON_KEY(int, ret)
    JSON_KEY(ResponseMissionReward, reward)
};

/// /mission/buy_slaughter_time
struct RequestBuySweepTimes : JsonObject {};

struct ResponseBuySweepTimes : JsonObject {
    enum Ret { bought, tooFewDiamonds, soldOut, failed };

    // The reply has no new total; that is in the notification "slaughter".
    JSON_KEY(int, ret)
};

} // namespace qelvo
