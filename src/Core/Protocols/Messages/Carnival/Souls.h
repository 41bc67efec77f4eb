/*
 * Declares the messages about souls: a notification with two counts, and pairs of request and
 * answer to list, receive and send them. Each answer carries a ret, read against its own Ret enum.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// The notification "soul".
struct ResponseNotificationSoul : JsonObject {
    JSON_KEY(int, current)
    JSON_KEY(int, max)
};

/// A soul that another player has sent.
struct ResponseReceiveSoulList : JsonObject {
    // Name and avatar are raw: a player called "@Str{HELLO}" keeps that name instead of getting a
    // text of the string table.
    JSON_KEY(long long, id)
    JSON_KEY(long long, player_id)
    JSON_KEY(int, soul_count)
    JSON_RAW(player_name)
    JSON_KEY(int, character_type_id)
    JSON_KEY(int, level)
    JSON_RAW(avatar)
    JSON_KEY(int, gender)
    JSON_KEY(int, title_id)
};

/// "/soul/request_soul_carnival_info"
struct RequestExchangeSoulList : JsonObject {};
struct ResponseExchangeSoulList : JsonObject {
    enum Ret { listed };

    JSON_KEY(int, ret)
    JSON_KEY(int, total)
    JSON_KEY(int, remain)
    JSON_LIST(long long, send_list)
    JSON_LIST(ResponseReceiveSoulList, receive_soul_list)
};

/// "/soul/request_receive_soul"
struct RequestReceiveSoul : JsonObject {
    JSON_KEY(long long, id)
};
struct ResponseReceiveSoul : JsonObject {
    enum Ret { received, unknown, full };

    JSON_KEY(int, ret)
};

/// "/soul/request_send_soul"
struct RequestSendSoul : JsonObject {
    JSON_KEY(long long, target_player_id)
};
struct ResponseSendSoul : JsonObject {
    // The order fixes the numbers: sentBefore is 2. An answer without ret reads as 0, which is
    // sent.
    enum Ret { sent, noneLeft, sentBefore, notFollowed };

    JSON_KEY(int, ret)
    JSON_KEY(long long, target_player_id)
};

} // namespace qelvo
