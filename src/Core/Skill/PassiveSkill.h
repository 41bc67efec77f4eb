#pragma once

#include "Core/Skill/Skill.h"
#include "Foundation/FinalClass.h"

#include <array>
#include <optional>

namespace qelvo {

struct NpcStats;

struct PassiveSkillType : SkillType {
    /// `function` raises hit points by percent (1) or points (2); 3 to 10 do the same for attack, critical
    /// strike, evasion and speed.
    struct Effect {
        int function = 0;
        int base = 0;
        int perLevel = 0;
    };
    std::array<std::optional<Effect>, 4> effects;
};

/// A skill that raises the stats of its pet.
class PassiveSkill : public Skill<PassiveSkillType>, private virtual FinalClass<PassiveSkill, true> {
public:
    /// Adds to `out` what the skill makes of `in`.
    void calculate(const NpcStats& in, NpcStats& out) const;
};

} // namespace qelvo
