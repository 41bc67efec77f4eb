/*
 * Works out prices and fight points by asking the formula scripts, one call for each level to be
 * learned.
 */
#include "Core/Skill/CharacterSkill.h"

#include "Core/Scripts/ScriptCalculator.h"

#include <algorithm>

namespace qelvo {

int CharacterSkill::getLearnSkillCostSp(int target) const {
    // At level 3, targets up to 4 all give the price of one level.
    return getLearnSkillCostSp(getLevel(), std::max(target, getLevel() + 1));
}

int CharacterSkill::getLearnSkillCostSp(int from, int to) const {
    int sum = 0;
    // The script gets the level being left: from 3 to 5 it is asked for 3 and 4. Without a type,
    // or when from isn't below to, the sum is 0.
    for (int level = from; getType() && level < to; ++level)
        sum += ScriptCalculator::getSingleton().callGlobalFunction(getType()->cost_sp_func, level);
    return sum;
}

int CharacterSkill::getLearnSkillCostCoin(int target) const {
    return getLearnSkillCostCoin(getLevel(), std::max(target, getLevel() + 1));
}

int CharacterSkill::getLearnSkillCostCoin(int from, int to) const {
    int sum = 0;
    for (int level = from; getType() && level < to; ++level)
        sum += ScriptCalculator::getSingleton().callGlobalFunction(
            getType()->cost_coin_func, level, getType()->grade);
    return sum;
}

int CharacterSkill::getFightPoint() const {
    if (!getType())
        return 0;
    return ScriptCalculator::getSingleton().callGlobalFunction(
        getType()->fight_func, getLevel(), getType()->grade);
}

} // namespace qelvo
