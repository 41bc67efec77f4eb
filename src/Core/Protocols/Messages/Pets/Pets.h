/*
 * Two records that other messages embed: a pet, also the base of the character, and a material
 * with its count.
 */
#pragma once

#include "Core/Protocols/JsonObject.h"

namespace qelvo {

struct ResponseNpc : JsonObject {
    JSON_KEY(long long, npc_id)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(int, xp)
};

struct MaterialInfo : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, count)
};

} // namespace qelvo
