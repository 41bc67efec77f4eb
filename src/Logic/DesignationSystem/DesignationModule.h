#pragma once

#include "Foundation/IO/File/TabFile/TabFile.h"

namespace qelvo {

/// The titles that exist. There are none so far.
class DesignationModule {
public:
    struct DesignationTabFile {
        TabFile designations, usageScenarios, conditions, specialEffects, series, npcKinds, characters;
    };
    bool init(DesignationTabFile) { return true; }
};

} // namespace qelvo
