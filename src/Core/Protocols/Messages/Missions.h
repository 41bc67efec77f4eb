/*
 * Sets the tickets held of each type beside the missions that take them; ticket_type links a
 * mission to its MissionTickets, whose count ticket_cost draws on.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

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

struct TicketMissionNotification : JsonObject {
    JSON_LIST(MissionTickets, tickets)
    JSON_LIST(TicketMissions, missions)
};

} // namespace qelvo
