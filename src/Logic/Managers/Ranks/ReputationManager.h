#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

namespace qelvo {

struct ReputationMapInfo;

struct ReputationTabFiles {
    TabFile represents, levels, boxes, boxTypes, boxRewards;
};

/// What the islands think of the player. They think nothing so far.
class ReputationManager {
public:
    bool init(ReputationTabFiles&) { return true; }
    /// What a reputation type is about; null for an unknown one.
    const ReputationMapInfo* getMapInfo(int /*typeId*/) const { return nullptr; }
};

} // namespace qelvo
