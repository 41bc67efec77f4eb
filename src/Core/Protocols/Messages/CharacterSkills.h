#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

/// A skill of a player's character.
struct SkillJsonObject : JsonObject {
    JSON_KEY(int, skill_id)
    JSON_KEY(int, level)
};

// Prices grow with each purchase: row n holds for a player who has bought n times. -1 is not asked for.

struct ResponseSpCostInfo : JsonObject {
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, cost_vip)
    JSON_KEY(int, cost_coin)
    JSON_KEY(int, sp)
};

struct ResponseSkillGrooveCostInfo : JsonObject {
    JSON_KEY(int, level)
    JSON_KEY(int, cost_diamond)
    JSON_KEY(int, cost_vip)
    JSON_KEY(int, cost_coin)
};

} // namespace qelvo
