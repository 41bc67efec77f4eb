#pragma once

#include "Core/Protocols/JsonObject.h"
#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"

namespace qelvo {

struct RequestGetPlayerStarDist : JsonObject {};

/// How many players there are in each cell of a grid that lies over the land.
struct ResponseGetPlayerStarDist : JsonObject {
    JSON_KEY(bool, close)      // nothing else counts then
    JSON_KEY(int, ld_latitude) // the lower left corner, in millionths of a degree
    JSON_KEY(int, ld_longitude)
    JSON_KEY(int, rt_latitude) // the upper right one
    JSON_KEY(int, rt_longitude)
    JSON_KEY(int, horizontal_piece)              // rows
    JSON_KEY(int, vertical_piece)                // columns
    JSON_LIST(int, dist)                         // row by row, from the lower left
    JSON_LIST(RequestReportLocation, player_pos) // of the top players
};

} // namespace qelvo
