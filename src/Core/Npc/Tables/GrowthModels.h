#pragma once

#include "Core/Npc/NpcStats.h"

#include <unordered_map>

namespace qelvo {

class TabFile;

/// Stats that grow by the same amount with every level.
struct GrowthModel {
    int model_id = 0;
    NpcStats initial, perLevel;
};

class GrowthModels {
public:
    void init(const TabFile& table);
    /// Stats at a level from 1. All 0 for an unknown model.
    NpcStats statsAtLevel(int modelId, int level) const;

private:
    std::unordered_map<int, GrowthModel> models;
};

} // namespace qelvo
