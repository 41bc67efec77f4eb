#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/UI/UICellBase.h"

namespace qelvo {

class UIMissionAwardResourceBar;
class UIMissionStarbar;

/// What a star of a mission asks for and what it brings.
class UICellMissionStarCondition : public UICellBase {
public:
    UICellMissionStarCondition();
    const char* getName() const override { return "cell_mission_star_condition"; }

    /// The condition's `star` is how many are lit.
    void setContent(const MissionStarCondition& condition, MissionDifficulty difficulty, MissionType);
    void setAward(const MissionStarCondition& condition);

private:
    engine::Sprite* sprBcg = nullptr;
    engine::LabelTTF* lblRequire = nullptr;
    engine::LabelTTF* lblUnlock = nullptr;
    UIMissionStarbar* starBar = nullptr;

    engine::Node* awardPetGroup = nullptr;
    engine::Sprite* sprPetAvatar = nullptr;
    engine::LabelTTF* lblPetName = nullptr;
    UIMissionAwardResourceBar* resBar = nullptr;
};

} // namespace qelvo
