#pragma once

#include "Core/Skill/Skill.h"
#include "Engine/Base/Geometry.h"
#include "Foundation/FinalClass.h"

#include <vector>

namespace qelvo {

class Npc;

/// How a skill looks and sounds in a fight. Ids are those of animations, effects and sounds; times are
/// seconds.
struct SkillRepresent {
    int represent_id = 0;

    int cast_animation_id = 0;
    int cast_effect_id = -1;
    int cast_effect_scale = 1;
    engine::Point cast_effect_offset;
    int cast_sound_id = 0;

    int bullet_animation_id = -1;
    int bullet_effect_id = -1;
    int bullet_speed = 1500; // points a second
    float bullet_delay = 0;
    int bullet_type = 0;

    int hit_animation_id = -1;
    int hit_effect_id = -1;
    float hit_effect_scale = 1;
    engine::Point hit_effect_offset;
    int hit_sound_id = 0;
    float hit_delay_show = 0;
    int blood_split = 1; // numbers that the damage is shown in, and the time between them
    float blood_interval = 0;

    int npc_cast_index = 0; // which of the pet's two cast animations
    int rampage_type = 0;
    int rampage_effect_id = -1;
    bool show_hit_action = true;
    bool hide_cast = false;
};

struct ActiveSkillType : SkillType {
    std::string category;
    std::vector<int> buff_ids;
    const SkillRepresent* represent = nullptr;

    /// An everyday attack, whose name isn't shown. So is one without a category.
    bool isRegular() const { return std::string_view("regular").starts_with(category.substr(0, 7)); }
};

/// A skill that a pet fights with. The server computes what it does.
class ActiveSkill : public Skill<ActiveSkillType>, private virtual FinalClass<ActiveSkill, true> {
public:
    /// Null for a skill without one.
    const SkillRepresent* getRepresent() const { return getType() ? getType()->represent : nullptr; }
    /// Takes hit points from the pet and returns what it has left.
    int apply(Npc& npc, int amount) const;
};

} // namespace qelvo
