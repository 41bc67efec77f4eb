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
    /// All 0, with a line in the log, for an unknown id.
    const GrowthModel& getGrowthModel(int id) const;
    /// Levels count from 1.
    void calculateStatsByLevel(NpcStats& out, int modelId, int level) const;

private:
    std::unordered_map<int, GrowthModel> models;
};

} // namespace qelvo
