#pragma once

#include <string>

namespace qelvo {

class DesignationModule;

/// What titles do for the player. Nobody has one so far.
class DesignationManager {
public:
    bool init(DesignationModule*) { return true; }
    /// False, with `progress` unchanged, for an unknown condition.
    bool getAcquireConditionMaxProgress(int /*conditionId*/, int& /*progress*/) const { return false; }
    /// What the worn title adds to a team of this many pets with these fight points.
    int getEquipedDesigFightPoint(int /*pets*/, int /*fightPoints*/) const { return 0; }
    bool getDesigNameAndImagePath(int /*id*/, std::string& /*name*/, std::string& /*path*/) const {
        return false;
    }
    bool isNeedToHintTip() const { return false; }
};

} // namespace qelvo
