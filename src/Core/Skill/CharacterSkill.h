#pragma once

#include "Core/Skill/Skill.h"
#include "Foundation/FinalClass.h"

#include <map>
#include <string>
#include <vector>

namespace qelvo {

/// A skill that the player's character can learn. It has a place in one of the series of skills.
/// Prices and fight points come from functions of the formula scripts, here by name.
struct CharacterSkillType : SkillType {
    int series = 0;
    int grade = 0; // second argument of the functions for coins and fight points
    int node_id = 0;
    int max_level = 0;
    int character_level = 0; // needed
    int series_sp_input = 0; // skill points needed in the rest of the series
    int pos_x = 0, pos_y = 0;
    std::string icon_path;
    std::string cost_sp_func, cost_coin_func, fight_func;
    std::vector<int> rely_skills_id, rely_skills_level; // needed skills
};

/// A skill of the character; level 0 is not learned yet. Without a type everything costs nothing.
class CharacterSkill : public Skill<CharacterSkillType>, private virtual FinalClass<CharacterSkill, true> {
public:
    // The price of learning: up to a level from the present one, at least one level; or from level to level.
    int getLearnSkillCostSp(int target) const;
    int getLearnSkillCostSp(int from, int to) const;
    int getLearnSkillCostCoin(int target) const;
    int getLearnSkillCostCoin(int from, int to) const;
    int getFightPoint() const;

    /// Skills that need this one, by the level that they need.
    std::map<int, std::vector<int>> relyBackSkills;
};

} // namespace qelvo
