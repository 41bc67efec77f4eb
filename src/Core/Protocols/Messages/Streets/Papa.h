/*
 * Sends a player's position for shake matching, asks how many tries are left and fetches the
 * result of a draw.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"

/// Shake to match.
namespace qelvo {

/// "/papa/upload_position"; degrees × 1,000,000.
struct RequestPapaUploadPosition : JsonObject {
    JSON_KEY(int, latitude)
    JSON_KEY(int, longitude)
};

struct ResponsePapaUploadPosition : JsonObject {
    enum Ret { accepted = 0, notOpen = 1, over = 2 };
    JSON_KEY(int, ret)
};

/// "/papa/request_papa_left_try_times"
struct RequestPapaLeftAwardTimes : JsonObject {};

struct ResponsePapaLeftAwardTimes : JsonObject {
    JSON_KEY(int, left_times)
};

/// "/papa/request_papa_result"
struct RequestPapaResult : JsonObject {};

struct ResponsePapaResult : JsonObject {
    // `drawn` alone doesn't promise a prize: with ret 0 and reward_id 0 the draw was a blank, so
    // both are checked.
    enum Ret { drawn = 0, nobody = 1, noDrawsLeft = 2 };
    JSON_KEY(int, ret)
    JSON_KEY(int, reward_id) // 0 is a blank
    JSON_KEY(int, character_type_id)
    JSON_KEY(long long, player_id)
    JSON_KEY(int, left_times)
};

} // namespace qelvo
