#pragma once

#include "Core/Npc/NpcSetting.h"

#include <array>
#include <vector>

namespace qelvo {

class Npc;
class TabFile;

/// How much XP each level takes. Types name one of several models.
/// Every question is answered false, with `out` unchanged, for a pet whose model, stars or level don't exist.
class NpcLevels {
public:
    /// Reads the list of models, and the table of each.
    void init(const TabFile& index);

    /// Level and XP after gaining `add`. What goes beyond the highest level is lost.
    bool newLevelAfterXP(int& level, int& xp, const Npc& npc, int add) const;
    /// All XP gained since level 1.
    bool totalXP(const Npc& npc, int& out) const;
    /// False at the highest level.
    bool nextLevelXP(int model, int starLevel, int level, int& out) const;

private:
    struct Model {
        std::array<int, NpcSetting::highestLevel + 1> toNext{};       // by level
        std::array<long long, NpcSetting::highestLevel + 1> before{}; // levels 1 to this one's start
    };

    bool isValid(int model, int starLevel, int level, const char* function, std::array<int, 3> lines) const;

    std::vector<Model> models;
};

} // namespace qelvo
