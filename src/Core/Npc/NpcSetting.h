#pragma once

#include "Foundation/Singleton.h"
#include "Foundation/Values.h"

#include <vector>

namespace qelvo {

/// Limits that the server sets for pets. There are no levels before the login.
struct NpcSetting : Singleton<NpcSetting, NpcSetting> {
    static constexpr int highestLevel = 200; // the tables of levels end there

    std::vector<int> max_npc_levels; // by star level
    float feed_offer_xp_ratio = 0.7f;
    int max_pet_num = 10;

    /// The highest level of a pet with so many stars; 0 when there are no such pets.
    int levelCap(int starLevel) const {
        return std::min(value_at(max_npc_levels, starLevel, 0), highestLevel);
    }
};

} // namespace qelvo
