#pragma once

#include "Core/Protocols/JsonObject.h"

/// How far the player has come in the missions, as the server tells it.
namespace qelvo {

struct ResponseMission : JsonObject {
    JSON_KEY(int, mission_id)
    JSON_KEY(int, star)
    JSON_KEY(int, vp)
};

/// "mission_list": the missions that are open.
struct ResponseNotificationMissionList : JsonObject {
    JSON_LIST(ResponseMission, missions)
};

struct ResponseActivityMission : JsonObject {
    JSON_KEY(int, mission_id)
    JSON_KEY(bool, is_open)
    JSON_KEY(int, star)
    JSON_KEY(int, remain_time) // seconds until it closes, or until it opens
    JSON_KEY(int, complete)
    JSON_KEY(int, total)
    JSON_KEY(int, vp)
};

struct RequestActivityMissionList : JsonObject {};

/// "activity_mission_list", and the reply of /mission/request_activity_mission.
struct ResponseActivityMissionList : JsonObject {
    JSON_LIST(ResponseActivityMission, missions)
};

/// "endless_mission".
struct ResponseNotificationEndlessMission : JsonObject {
    JSON_KEY(int, vp)
    JSON_KEY(int, remain_times)
    JSON_KEY(int, mission_count) // may be absent
    JSON_KEY(bool, can_slaughter)
    JSON_KEY(int, slaughter_max)
    JSON_KEY(int, max)
};

/// What the pets have gained in the present endless run, in percent.
struct ResponseAdditionProperty : JsonObject {
    JSON_KEY(int, hp)
    JSON_KEY(int, attack)
    JSON_KEY(int, speed)
};

/// A gain that the player may choose for the next floor.
struct ResponseAdditionOption : JsonObject {
    JSON_KEY(int, addition_type)
    JSON_KEY(int, addition_percentage)
};

struct ResponseMissionBuff : JsonObject {
    JSON_KEY(int, buff_type)
    JSON_KEY(int, value) // percent
    JSON_KEY(int, count) // fights that it lasts
};

/// "mission_buff".
struct ResponseNotificationMissionBuffList : JsonObject {
    JSON_LIST(ResponseMissionBuff, buff_list)
};

struct MissionTickets : JsonObject {
    JSON_KEY(int, type)
    JSON_KEY(int, count)
    JSON_KEY(int, max)
};

struct TicketMissions : JsonObject {
    JSON_KEY(int, mission_id)
    JSON_KEY(int, star)
    JSON_KEY(int, vp)
    JSON_KEY(int, ticket_type)
    JSON_KEY(int, ticket_cost)
};

/// "ticket_mission". Either list may be absent.
struct TicketMissionNotification : JsonObject {
    JSON_LIST(MissionTickets, tickets)
    JSON_LIST(TicketMissions, missions)
};

/// "express_pay": how often the player has paid diamonds to enter.
struct ExpressPayNotification : JsonObject {
    JSON_KEY(int, pay_normal_mission_vp)
    JSON_KEY(int, pay_activity_mission_vp)
    JSON_KEY(int, pay_activity_mission_limit)
};

} // namespace qelvo
