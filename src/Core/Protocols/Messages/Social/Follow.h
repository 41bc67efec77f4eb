/*
 * Messages for following other players and for listing one's subordinates. Both lists build on
 * ResponseListedPlayer, but each adds the level under a key of its own, `level` or `player_level`,
 * so shared code can't read it through the base. Follow and delete answer with a `ret` that is to
 * be compared with the Ret of the same reply.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// What the lists of other players show of each.
struct ResponseListedPlayer : JsonObject {
    JSON_KEY(long long, player_id)
    JSON_RAW(player_name)
    JSON_KEY(int, gender)
    JSON_RAW(avatar)
    JSON_KEY(int, title_id)
    JSON_KEY(std::string, distance)   // shown as it stands
    JSON_KEY(long long, conqueror_id) // 0 is nobody
    JSON_RAW(conqueror_name)
};

struct ResponseFollowInfo : ResponseListedPlayer {
    JSON_KEY(int, level)
};

struct ResponseSubordinate : ResponseListedPlayer {
    JSON_KEY(int, player_level)
    JSON_KEY(int, player_type_id)
    JSON_KEY(int, active)
};

/// "/follow/request_list"
struct RequestFollowList : JsonObject {};

// Declares no `ret`, which `post` needs by default, so a caller names another key, such as
// "follow_list".
struct ResponseFollowList : JsonObject {
    JSON_LIST(ResponseFollowInfo, follow_list)
};

/// "/follow/follow"
struct RequestFollowPlayer : JsonObject {
    JSON_KEY(long long, player_id)
};

struct ResponseFollowPlayer : JsonObject {
    enum Ret { followed, followedBefore, noSuchPlayer, listFull };

    JSON_KEY(int, ret)
    JSON_KEY(ResponseFollowInfo, follow_info)
};

/// "/follow/delete"
struct RequestDeleteFollow : JsonObject {
    JSON_KEY(long long, player_id)
};

struct ResponseDeleteFollow : JsonObject {
    enum Ret { deleted, notFollowed, noSuchPlayer };

    JSON_KEY(int, ret)
    JSON_KEY(long long, player_id)
};

/// "/world/subordinates_list"
struct RequestSubordinateList : JsonObject {};

struct ResponseSubordinateList : JsonObject {
    JSON_LIST(ResponseSubordinate, subordinates)
};

} // namespace qelvo
