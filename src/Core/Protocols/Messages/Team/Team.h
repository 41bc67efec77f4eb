#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// "/team/reset_team": a pet id for each of the three positions, 0 for an empty one.
struct RequestResetTeam : JsonObject {
    JSON_LIST(long long, follow_pets)
    JSON_LIST(long long, defend_pets)
};

struct ResponseResetTeam : JsonObject {
    enum Ret { saved, tooMany, unknownPet, namedTwice, unfitPet, emptyTeam };

    JSON_KEY(int, ret)
    JSON_LIST(long long, follow_pets)
};

} // namespace qelvo
