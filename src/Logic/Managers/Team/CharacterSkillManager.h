#pragma once

#include "Core/Protocols/Messages/CharacterSkills.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <memory>
#include <vector>

namespace qelvo {

class CharacterSkill;

/// The skills that the player's character has learned. There are none to learn so far.
class CharacterSkillManager {
public:
    struct CharacterSkillSettings {
        TabFile tree, positions;
    };
    bool init(CharacterSkillSettings&) { return true; }

    /// Skill ids, one for each groove; 0 is an empty one.
    std::vector<int>& getEquipSkills() { return equipSkills; }
    /// False for a skill that the character doesn't have.
    bool getSkill(std::shared_ptr<CharacterSkill>&, int /*skillId*/) const { return false; }
    /// Skill points put into all skills.
    int getTotalInputSP() const { return 0; }
    int getFightPoint() const { return 0; }

    std::vector<ResponseSpCostInfo>& getBuySpCostInfo() { return spCosts; }
    std::vector<ResponseSkillGrooveCostInfo>& getBuySkillGrooveCostInfo() { return grooveCosts; }
    void setGrooveNum(int) {}
    void setSpBoughtTimes(int) {}
    void updateCharacterSkills(const std::vector<SkillJsonObject>&) {}

private:
    std::vector<int> equipSkills = {0, 0, 0, 0};
    std::vector<ResponseSpCostInfo> spCosts;
    std::vector<ResponseSkillGrooveCostInfo> grooveCosts;
};

} // namespace qelvo
