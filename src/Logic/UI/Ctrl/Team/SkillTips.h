#pragma once

#include <string>

namespace qelvo::engine {
class LabelTTF;
class Node;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

struct CharacterSkillType;
struct DesigTipsInfo;

/// What the contract skill adds to the team for so many skill points spent.
struct ContractBonus {
    int hp = 0;
    int attack = 0;
};
ContractBonus contract_bonus(int inputSP);

/// The skill's description with what it does at this level. The contract's level is the skill points spent.
std::string skill_effect_text(const CharacterSkillType& skill, int level);

/// Fills a slot with the skill's icon and "3/10" on its plate. An unknown skill leaves the slot blank.
void show_skill(engine::Sprite& icon, engine::LabelTTF& label, engine::Node& plate, int skillId, int level);

/// "Level 12": the second line of tips.
std::string level_line(int level);

/// Shows name, level and effect of a character skill, the player's or another's, the contract included.
/// False, and no tip, for an unknown skill.
bool show_skill_tip(int skillId, int level);

/// The same for the player's own contract.
bool show_contract_tip();

/// What the special effects of a worn title do, a line for each.
std::string special_effects_text(const DesigTipsInfo& title);

} // namespace qelvo
