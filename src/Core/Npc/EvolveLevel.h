#pragma once

#include "Engine/Base/Geometry.h"

#include <string>
#include <vector>

namespace qelvo {

/// Pets that are sacrificed besides the common ones.
struct SpecialFeed {
    int typeId = 0;
    int count = 0;
    int minLevel = 0;
};

/// A stage of evolution: what the pet is like in it, and what the next one takes.
struct EvolveLevel {
    int id = -1;
    int evolve_level = 1; // 1 is not evolved yet
    std::string level_name = "wrong evolve level";
    int probability = 0;
    int costs_coin = 0;
    int npc_min_level = 1;
    int feed_min_level = 1;
    int feed_number = 1;
    std::vector<SpecialFeed> special_feed;
    float fight_point_ratio = 0;
    float npc_size = 1;
    engine::Color4 npc_color;
    engine::Color3 portrait_color;
    int aura_id = 0;
};

} // namespace qelvo
