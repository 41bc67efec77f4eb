/*
 * Turns the pets and characters of a setup into fighters with final stats and a list of skills.
 * Stats come from an Npc made for the type and level, then take the team's bonus; skills get their
 * rule from the table of moves and their power from script formulas. A pet's regular skill has to
 * stay first in `arts`, because turns and souls tell super skills by their place.
 */
#include "desktop/Server/World/Fights/Fighter.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Core/Skill/SkillModule.h"
#include "Logic/Shortcuts.h"

#include <climits>

namespace qelvo::desktop {

namespace {

constexpr int tackle = 900; // for pets that have learned nothing
constexpr int firstTalentRepresent = 21000;

int formula(const std::string& name, int argument) {
    return ScriptCalculator::getSingleton().callGlobalFunction(name, argument);
}

// The skill must have a look; callers check that first.
const Move& move_of(const ActiveSkillType& skill) {
    return desktop::move_of(skill.represent->represent_id);
}

void learn(Fighter& fighter, const SkillInfo& known) {
    const ActiveSkillType* skill = client().skillModule.getActiveSkillType(known.skillId);
    if (!skill || !skill->represent)
        return;

    // A skill with buffs becomes an icon and isn't cast. With 5 as its first buff, the icon is
    // 21005.
    if (!skill->buff_ids.empty()) {
        fighter.talents.push_back({firstTalentRepresent + skill->buff_ids.front(), skill->name});
        return;
    }
    // A level bonus of 20 makes a power of 120 percent of the attack.
    const Art art{known.skillId, &move_of(*skill), 100 + formula("skill_level_bonus", known.level)};
    // Takes the place of the tackle, so `arts` mustn't be empty here.
    if (skill->isRegular())
        fighter.arts.front() = art;
    else
        fighter.arts.push_back(art);
}

} // namespace

int percent_of(int value, int percent) {
    // Multiplies as long long, rounds toward zero, and stops at half of what an int holds, so that
    // two results can be added.
    return static_cast<int>(std::clamp<long long>(1LL * value * percent / 100, -INT_MAX / 2, INT_MAX / 2));
}

Fighter Fighter::ofPet(int side, const FightPet& pet, const FightBonus& bonus) {
    const auto npc = client().npcModule.createNpc(0, pet.typeId, pet.level, 0);

    Fighter fighter;
    fighter.side = side;
    fighter.slot = pet.slot;
    fighter.typeId = pet.typeId;
    fighter.level = pet.level;
    // 1000 points with 10 percent and 50 points on top make 1150. A given hp passes the bonus by.
    // At least 1, or the pet would start as fallen.
    fighter.hp = fighter.maxHP =
        std::max(pet.hp > 0 ? pet.hp : percent_of(npc->getTotalHP(), 100 + bonus.hp) + bonus.hpPoints, 1);
    fighter.attack = percent_of(npc->getTotalAttack(), 100 + bonus.attack) + bonus.attackPoints;
    fighter.speed = percent_of(npc->getTotalSpeed(), 100 + bonus.speed);
    fighter.criticalStrike = percent_of(npc->getTotalCriticalStrike(), 100 + bonus.criticalStrike);
    fighter.evasion = percent_of(npc->getTotalEvasion(), 100 + bonus.evasion);

    // No move has the look 0, so this yields the plain blow.
    fighter.arts.push_back({tackle, &desktop::move_of(0)});
    for (const SkillInfo& known : npc->getType().skills)
        learn(fighter, known);
    return fighter;
}

Fighter Fighter::ofCharacter(int side, const FightCharacter& character) {
    // Built like a pet for its stats; what its type knows is then cleared in favour of the
    // grooves.
    Fighter fighter = ofPet(side, {character.typeId, character.level, CHARACTER_SLOT}, {});
    fighter.arts.clear();
    fighter.talents.clear();
    for (const SkillInfo& known : character.skills) {
        const ActiveSkillType* skill = client().skillModule.getActiveSkillType(known.skillId);
        if (!skill || !skill->represent)
            continue;
        const int power = formula("calc_skill_effect_" + std::to_string(known.skillId), known.level);
        fighter.arts.push_back({known.skillId, &move_of(*skill), std::max(power, 1)});
    }
    return fighter;
}

void Fighter::joinContract(int skillPointsSpent) {
    if (skillPointsSpent < 1)
        return;
    // Sets both to the new maximum, so this is for fresh fighters, not for wounded ones.
    hp = maxHP += formula("contract_hp", skillPointsSpent);
    attack += formula("contract_attack", skillPointsSpent);
}

int Fighter::buffed(int value, int BuffKind::*change) const {
    // Percentages are added up before they apply: hasty and chilled together make 100 + 50 - 40 =
    // 110 percent of the speed.
    int percent = 100;
    for (const Buff& buff : buffs)
        percent += buff.kind->*change;
    return percent_of(value, percent);
}

ResponseTargetBody Fighter::reference() const {
    return ResponseTargetBody().set_c(side).set_i(slot);
}

ResponseNpcBody Fighter::record() const {
    ResponseNpcBody body;
    body.set_type_id(typeId).set_hp(maxHP).set_level(level);
    if (!isCharacter())
        body.set_pos(slot);
    return body;
}

} // namespace qelvo::desktop
