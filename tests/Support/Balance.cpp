/*
 * Builds the team an ordinary player would field at a level and measures how it fares. A mission's
 * enemies give the advised level, that level gives the character, skills and pet forms, and the
 * finished team goes into seeded fights whose wins are counted as a percentage. Pet levels come
 * from the caller, so a test can vary them while the rest of the team stays at the advised level.
 */
#include "Support/Balance.h"

#include "Core/Npc/EvolveLevel.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Missions/Missions.h"

#include <algorithm>

namespace qelvo {

using namespace desktop;

namespace {

constexpr int firstAttack = 100;
constexpr int lastOfTheFirstSteps = 102; // there the player has neither skills nor a full team

/// Evolving takes stones, coins and pets of the same kind, which come together some levels after it is
/// allowed.
constexpr int levelsToEvolve = 5;

/// The last form that a pet will have reached at this level.
int form_at(int typeId, int level) {
    // Climbs one form at a time and stops at the last form or at one the level doesn't yet allow.
    // If a form's minimum level is 20, level 24 keeps it because 20 + 5 > 24, and level 25 moves
    // on.
    for (;;) {
        const auto pet = client().npcModule.createNpc(0, typeId, level, 0);
        const int next = pet->getType().evolve_next;
        if (next == 0 || pet->getEvolveLevel().npc_min_level + levelsToEvolve > level)
            return typeId;
        typeId = next;
    }
}

/// With the skill points of its levels, all of them spent on the first attack.
FightCharacter ordinary_character(int level) {
    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    int points = 0;
    // Starts at 2 because points come with reaching a level, and level 1 is where a character
    // begins.
    for (int reached = 2; reached <= level; ++reached)
        points += scripts.callGlobalFunction("npc_character_upgrade_add_sp", reached);

    int skillLevel = 0, spent = 0;
    // Reads `skillLevel` by reference, so each call gives the price of the next step. With prices
    // 1, 2 and 3 and 4 points, the loop buys two steps, spends 3 and leaves 1 over.
    const auto price = [&] { return scripts.callGlobalFunction("character_skill_sp", skillLevel); };
    for (; spent + price() <= points; ++skillLevel)
        spent += price();
    return {.typeId = 1, .level = level, .skills = {{firstAttack, skillLevel}}, .skillPointsSpent = spent};
}

int share_of_wins(const FightSetup& setup, int fights) {
    int wins = 0;
    // The seeds start at 0 every time, so different setups are compared over the same ones.
    // `fights` must be at least 1, as it is the divisor, and the percentage is rounded down: 2
    // wins of 3 give 66.
    for (int seed = 0; seed < fights; ++seed)
        wins += compute_fight(setup, seed).won;
    return wins * 100 / fights;
}

} // namespace

// The highest level among the enemy pets of the mission's teams, or 0 if there are none.
int advised_level(const MissionRule& mission) {
    int level = 0;
    for (const FightTeam& team : enemies_of(mission, mission.teams))
        for (const FightPet& enemy : team.pets)
            level = std::max(level, enemy.level);
    return level;
}

int clear_difference(int advisedLevel) {
    // A fifth of the level, rounded to the nearest, but at least 4: level 22 gives 4, 23 gives 5
    // and 40 gives 8.
    return std::max((advisedLevel + 2) / 5, 4);
}

FightTeam ordinary_team(int level, int petLevel) {
    FightTeam team{.character = ordinary_character(level)};
    // The form follows the character's level, not the pet's, so a lower `petLevel` weakens the
    // pets without undoing their evolution. It is raised to 1 if a caller's subtraction takes it
    // lower.
    for (const int typeId : {301, 401, level < 10 ? 201 : 501})
        team.add(form_at(typeId, level), std::max(petLevel, 1));
    return team;
}

FightTeam ordinary_team(const MissionRule& mission, int petLevel) {
    const int advised = advised_level(mission);
    if (mission.id <= lastOfTheFirstSteps)
        return FightTeam{.character = FightCharacter{1, advised}}.add(301, std::max(petLevel, 1));
    return ordinary_team(advised, petLevel);
}

// Adds up the spent skill points, the skill levels and the pets' own fight points. The team must
// have a character.
int power_of(const FightTeam& team) {
    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    int power = scripts.callGlobalFunction("contract_fight", team.character->skillPointsSpent);
    for (const SkillInfo& skill : team.character->skills)
        power += scripts.callGlobalFunction("character_skill_fight", skill.level, 1);
    for (const FightPet& pet : team.pets)
        power += client().npcModule.createNpc(0, pet.typeId, pet.level, 0)->getFightPoint();
    return power;
}

int share_of_wins(const MissionRule& mission, int petLevel, int fights) {
    FightSetup setup{
        .offense = {ordinary_team(mission, petLevel)}, .stages = enemies_of(mission, mission.teams)};
    // A reserve team fights on the player's side, after the player's own team.
    if (mission.reserveTeam != 0)
        setup.offense.push_back(enemy_team(mission.reserveTeam));
    return share_of_wins(setup, fights);
}

int share_of_wins(const FightTeam& team, const FightTeam& enemy, int fights) {
    return share_of_wins(FightSetup{.offense = {team}, .stages = {enemy}}, fights);
}

} // namespace qelvo
