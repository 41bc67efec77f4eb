/*
 * Fetches the player's state anew, and the player's own details. A sync reply is read in two
 * steps: ResponseSyncData first, then its data, which is text and has to be parsed again as a
 * ResponseSyncDataContent.
 */
#pragma once

#include "Core/Protocols/Messages/Pets/Pets.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"

namespace qelvo {

/// "/player/sync_data"
struct RequestSyncData : JsonObject {
    // newsOnly is 0 and everything 1; the reply has a type as well.
    enum Type { newsOnly, everything };
    JSON_KEY(int, type)
};

struct ResponseSyncData : JsonObject {
    JSON_KEY(int, type)
    JSON_RAW(data) // a ResponseSyncDataContent as text
};

struct ResponseSyncDataContent : JsonObject {
    JSON_KEY(int, character_level)
    JSON_KEY(int, character_xp)
    JSON_LIST(ResponseNpc, pets)
    JSON_LIST(int, unlocked_plots)
    JSON_LIST(int, unlocked_funcs)
    JSON_LIST(ResponseTask, tasks)
};

/// "/player/my_detail"
struct RequestMyDetail : JsonObject {};

struct ResponseMyDetail : JsonObject {
    JSON_KEY(int, female_subor)
    JSON_KEY(int, male_subor)
    JSON_KEY(int, power)
    JSON_KEY(int, power_credit)
    JSON_KEY(long long, conqueror_id)
    JSON_KEY(int, conqueror_fight)
    JSON_KEY(int, title_id)
};

} // namespace qelvo
