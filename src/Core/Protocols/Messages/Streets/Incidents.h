/*
 * Messages that carry an incident from its announcement through its steps to its award. The
 * requests for paying, fighting and opening a task share the two ids of RequestIncidentStep, and
 * their replies report the outcome in `ret`. Steps that are done are listed in the incident's
 * complete_key_steps, and the award request names steps by number. Each reply has its own Ret, and
 * equal names differ in value: notOpen is 5 for a submit, 2 for a deduct and 3 for a fight.
 */
#pragma once

#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Core/Protocols/Messages/Pets/Pets.h"

// Currency types are 0 for coins and 1 for diamonds.
namespace qelvo {

/// A step that the server has seen done: a hand-in, a payment or a fight.
struct ResponseNotificationIncidentCompleteKeyStep : JsonObject {
    // A currency_type of 0 means coins, so 0 can't stand for an absent one; ask ___exist before
    // reading the fields that may be missing.
    JSON_KEY(int, step_id)
    JSON_KEY(int, step_type)
    // Each may be absent.
    JSON_KEY(int, fight_result)
    JSON_KEY(int, tag)
    JSON_KEY(int, currency_type)
    JSON_KEY(int, currency_count)
};

struct ResponseNotificationIncident : JsonObject {
    // desplay_end_time needs a wider type before it is turned into seconds: from 35,791,395
    // minutes on, 60 times the value exceeds a 32-bit int.
    JSON_KEY(int, incident_id)
    JSON_KEY(int, delete_time)
    JSON_KEY(int, desplay_end_time) // minutes since 1970
    JSON_LIST(ResponseNotificationIncidentCompleteKeyStep, complete_key_steps)
};

/// "incident_list"
struct ResponseNotificationIncidentList : JsonObject {
    JSON_LIST(ResponseNotificationIncident, incident_list)
};

/// "/incident/request_incident_award"
struct RequestIncidentAward : JsonObject {
    JSON_KEY(int, incident_id)
    JSON_LIST(int, steps)
};

using ResponseIncidentAwardPet = ResponseAwardPet;
using ResponseIncidentAwardReputation = ResponseReputationReward;

struct ResponseIncidentAwardObj : JsonObject {
    JSON_KEY(int, coin)
    JSON_KEY(int, diamond)
    JSON_KEY(int, vp)
    JSON_KEY(int, cp)
    JSON_KEY(int, sp)
    JSON_KEY(int, vip_day)
    JSON_KEY(int, hero_exp)
    JSON_KEY(int, current_hero_exp)
    JSON_KEY(int, current_hero_level)
    JSON_LIST(ResponseIncidentAwardPet, pet_list)
    JSON_LIST(MaterialInfo, material)
    JSON_KEY(ResponseIncidentAwardReputation, reputation) // may be absent
};

struct ResponseIncidentAward : JsonObject {
    // The values jump from unfinished, 3, to lastRefusal, 6; 4 and 5 have no name and fall to a
    // default branch.
    enum Ret { granted, tooLate, notOpen, unfinished, lastRefusal = 6 };

    JSON_KEY(int, ret)
    JSON_KEY(ResponseIncidentAwardObj, award)
    JSON_KEY(int, incident_reward_id)
    JSON_LIST(int, next_incident_ids)
};

/// What the requests of all steps begin with.
struct RequestIncidentStep : JsonObject {
    JSON_KEY(int, incident_id)
    JSON_KEY(int, step_id)
};

/// "/incident/request_incident_submit"
struct RequestIncidentSubmit : RequestIncidentStep {
    JSON_KEY(int, tag)
    JSON_KEY(int, currency_type)
    JSON_KEY(int, currency_count)
};

struct ResponseIncidentSubmit : JsonObject {
    enum Ret { paid, paidBefore, tooPoor, wrongPrice, noSuchStep, notOpen, wrongType };

    JSON_KEY(int, ret)
};

/// "/incident/request_incident_deduct"
struct RequestIncidentDeduct : RequestIncidentStep {
    JSON_KEY(int, currency_type)
    JSON_KEY(int, currency_count)
};

struct ResponseIncidentDeduct : JsonObject {
    enum Ret { taken, noSuchStep, notOpen, wrongType, wrongPrice };

    JSON_KEY(int, ret)
    JSON_KEY(int, currency_type)
    JSON_KEY(int, currency_count)
};

/// "/incident/request_incident_fight"
struct RequestIncidentFight : RequestIncidentStep {};

// Both 0 and 1 are good answers; refusals begin at 2. With `decided` there is no script to play,
// so the outcome has to come from fight_result.
struct ResponseIncidentFight : JsonObject {
    /// What was decided before comes without a script.
    enum Ret { toBePlayed, decided, noSuchStep, notOpen, wrongType };

    JSON_KEY(int, incident_id)
    JSON_KEY(int, step_id)
    JSON_KEY(int, ret)
    JSON_KEY(int, fight_result) // a ResponseFightBody::Result
    JSON_KEY(ResponseFightBody, fight)
};

/// "/incident/request_incident_open_task"
struct RequestIncidentOpenTask : RequestIncidentStep {};

struct ResponseIncidentOpenTask : JsonObject {
    enum Ret { opened, openedBefore, noSuchStep, notOpen, wrongType };

    JSON_KEY(int, ret)
    JSON_KEY(int, task_id)
};

} // namespace qelvo
