#pragma once

#include "Core/Npc/EvolveLevel.h"

#include <unordered_map>

namespace qelvo {

class TabFile;

/// The stages of evolution.
class EvolveLevels {
public:
    /// False for a table without rows.
    bool init(const TabFile& table);
    /// A record with default values answers for an unknown id.
    const EvolveLevel& getEvolveLevel(int id) const;

private:
    std::unordered_map<int, EvolveLevel> levels;
};

} // namespace qelvo
