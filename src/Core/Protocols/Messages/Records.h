#pragma once

#include "Core/Protocols/JsonObject.h"

/// Records that several messages hold. Each of them has its own name for it.
namespace qelvo {

/// A pet that the player has, or gets.
struct PetRecord : JsonObject {
    JSON_KEY(long long, id)
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
};

/// Some alike that the player will get.
struct PetsRecord : JsonObject {
    JSON_KEY(int, type_id)
    JSON_KEY(int, level)
    JSON_KEY(int, count)
};

struct SkillRecord : JsonObject {
    JSON_KEY(int, skill_id)
    JSON_KEY(int, level)
};

struct TitleXpRecord : JsonObject {
    JSON_KEY(int, series_id)
    JSON_KEY(int, exp)
};

} // namespace qelvo
