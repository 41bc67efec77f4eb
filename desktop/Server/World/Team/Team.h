#pragma once

#include "Core/Skill/SkillInfo.h"

#include <vector>

namespace qelvo::desktop {

class World;
struct Account;

/// What the character has equipped, with the levels learned, in the order of the grooves.
std::vector<SkillInfo> skills_in_grooves(const Account& account);
/// What those and the points spent add to the team's fight points.
int fight_points_of_skills(const Account& account);

/// On all skills together: the strength of the character's contract with its pets.
int skill_points_spent(const Account& account);

/// Learning, equipping and buying; a part of `add_team`.
void add_skills(World& world);

} // namespace qelvo::desktop
