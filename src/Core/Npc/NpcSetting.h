#pragma once

#include "Foundation/Singleton.h"

#include <vector>

namespace qelvo {

/// Limits that the server sets for pets.
struct NpcSetting : Singleton<NpcSetting, NpcSetting> {
    std::vector<int> max_npc_levels; // by star level
    int maxLevelCount = 0;
    float feed_offer_xp_ratio = 0.7f;
    int max_pet_num = 10;
};

} // namespace qelvo
