/*
 * Turns a skill id and a level into what the player sees and reads. The numbers in a description
 * come from script functions, while name, icon and highest level come from the skill itself. The
 * contract takes the same way as other skills, with the spent skill points standing in for its
 * level. Nothing is kept between calls.
 */
#include "Logic/UI/Ctrl/Team/SkillTips.h"

#include "Core/Scripts/ScriptCalculator.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Tips/Tips.h"

namespace qelvo {

ContractBonus contract_bonus(int inputSP) {
    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    return {scripts.callGlobalFunction("contract_hp", inputSP),
        scripts.callGlobalFunction("contract_attack", inputSP)};
}

// The description is itself the format, so its placeholders must match what is passed: two numbers
// for the contract, hp before attack, and one for any other skill.
std::string skill_effect_text(const CharacterSkillType& skill, int level) {
    constexpr size_t longest = 255;
    if (skill.skill_id == CharacterSkillManager::contractSkill) {
        const ContractBonus bonus = contract_bonus(level);
        return cut_utf8(text_format(skill.desc, bonus.hp, bonus.attack), longest);
    }

    // The script function is picked by name: skill 12 at level 3 calls calc_skill_effect_12 with
    // 3.
    const int effect = ScriptCalculator::getSingleton().callGlobalFunction(
        text_format("calc_skill_effect_%d", skill.skill_id), level);
    return cut_utf8(text_format(skill.desc, effect), longest);
}

void show_skill(engine::Sprite& icon, engine::LabelTTF& label, engine::Node& plate, int skillId, int level) {
    const CharacterSkill* skill = client().characterSkillManager.findSkill(skillId);
    show_picture(&icon, skill ? skill->getType()->icon_path : "");

    // The contract has no levels.
    const bool hasLevel = skill && skillId != CharacterSkillManager::contractSkill;
    set_visible({&label, &plate}, hasLevel);
    // A hidden label keeps its old text, as only a skill with levels writes to it.
    if (hasLevel)
        label.setString(text_format("%d/%d", level, skill->getType()->max_level));
}

std::string level_line(int level) {
    return cut_utf8(text_format("%s %d", text("PLAYER_INFO_LEVEL"), level), 31);
}

bool show_skill_tip(int skillId, int level) {
    const CharacterSkill* skill = client().characterSkillManager.findSkill(skillId);
    if (!skill)
        return false;

    show_tips(skill->getName(), level_line(level), skill_effect_text(*skill->getType(), level));
    return true;
}

bool show_contract_tip() {
    return show_skill_tip(
        CharacterSkillManager::contractSkill, client().characterSkillManager.getTotalInputSP());
}

std::string special_effects_text(const DesigTipsInfo& title) {
    std::string lines;
    for (const int effectId : title.specialIds) {
        std::string line;
        client().designationManager.getDesigSpecialDesc(title.id, effectId, line);
        // An effect without a description adds no empty line. The break goes before each line but
        // the first, so none trails at the end.
        if (!line.empty())
            lines += (lines.empty() ? "" : "\n") + line;
    }
    return lines;
}

} // namespace qelvo
