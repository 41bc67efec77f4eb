#pragma once

#include "Core/Skill/SkillInfo.h"
#include "Logic/DesignationSystem/DesigTips.h"

#include <string>
#include <vector>

namespace qelvo {

/// Who has won a mission, when, and with which team. The fight itself is fetched by its id.
struct StrategyVideo {
    struct Pet {
        long long id = 0;
        int typeId = 0;
        int level = 0;
    };

    long long playerId = 0;
    std::string playerName, avatar;
    int playerLevel = 0;
    int gender = 0;
    int titleId = 0;
    int star = 0;
    int fight = 0; // the team's power
    long long videoId = 0;
    long long time = 0; // milliseconds since 1970
    std::vector<Pet> pets;
    std::vector<long long> followPetIds; // the team, by position
    std::vector<SkillInfo> heroSkills;
    DesigTipsInfo designation;
};

} // namespace qelvo
