/*
 * Adds each effect of a skill to one stat. Percentages are taken of `in`, so effects don't build
 * on each other, and `out` must hold its starting values beforehand.
 */
#include "Core/Skill/PassiveSkill.h"

#include "Core/Npc/NpcStats.h"
#include "Foundation/Log.h"

namespace qelvo {

void PassiveSkill::calculate(const NpcStats& in, NpcStats& out) const {
    static constexpr int NpcStats::*stats[] = {
        &NpcStats::hp, &NpcStats::attack, &NpcStats::critical_strike, &NpcStats::evasion, &NpcStats::speed};

    for (const auto& effect : getType()->effects) {
        if (!effect ||
            !check(effect->function >= 1 && effect->function <= 10, {"PassiveSkill", 44, "call_function"}))
            continue;
        // Function 7 gives index 3, evasion, and is odd, so a percentage.
        const auto stat = stats[(effect->function - 1) / 2];
        const int value = effect->base + effect->perLevel * (getLevel() - 1);
        const bool isPercent = effect->function % 2 == 1;
        // With base 10, 2 per level and level 3, `value` is 14; 14% of 250 adds 35. The long long
        // product keeps large stats from overflowing.
        out.*stat += isPercent ? static_cast<int>(1LL * in.*stat * value / 100) : value;
    }
}

} // namespace qelvo
