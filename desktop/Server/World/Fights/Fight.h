#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Core/Skill/SkillInfo.h"

#include <optional>
#include <vector>

/// The world's one way to compute a fight, for missions, incidents, duels, boss and war:
///
///     const FightOutcome outcome = compute_fight({.offense = {team_of(account)}, .stages = {enemies}});
///     reply.set_fight(outcome.script);
namespace qelvo::desktop {

struct Account;
struct MadeUpPlayer;

struct FightPet {
    int typeId = 0;
    int level = 1;
    int slot = 0; // 0 to 5; 0 to 2 are the front row
    int hp = 0;   // above 0: in place of what type, level and talents give, as for a boss
};

/// Stands behind its pets and casts its skills in turn. Nobody attacks it.
struct FightCharacter {
    int typeId = 0;
    int level = 1;
    int designationId = 0;
    std::vector<SkillInfo> skills = {};
    int skillPointsSpent = 0; // by the contract, each adds to the health and attack of its pets
};

/// What buffs and titles add to each pet of a team.
struct FightBonus {
    int hp = 0, attack = 0, speed = 0, criticalStrike = 0, evasion = 0; // in percent
    int hpPoints = 0, attackPoints = 0;                                 // on top of that
};

struct FightTeam {
    std::optional<FightCharacter> character = {};
    std::vector<FightPet> pets = {};
    FightBonus bonus = {};

    /// Puts a pet at the next of a player's three positions, which are the slots 0, 2 and 4.
    FightTeam& add(int typeId, int level);
};

struct FightSouls {
    int current = 0;
    int max = 0;
};

struct FightSetup {
    std::vector<FightTeam> offense = {};  // the first team, then those that step in when it has fallen
    std::vector<FightTeam> stages = {};   // the defense; a duel has one
    std::optional<FightSouls> souls = {}; // with them the defense drops souls, and super skills spend some
};

/// What `fight_fail_reason` tells the player. A lost fight has one of the first two; whoever gives stars may
/// set one of the others in the script of a won fight.
enum FightEndReason : int {
    allFallen,
    outOfRounds,
    missedStarPetFell,
    missedStarTooSlow,
    missedStarTooHurt,
    missedStarWrongTeam,
    missedStarOther,
};

struct FightOutcome {
    ResponseFightBody script;
    bool won = false;
    int stagesPlayed = 0;
    int rounds = 0;        // of all stages together
    int petsFallen = 0;    // of the offense, revived ones too
    int hpLeftPercent = 0; // of the offense's last team
    int enemiesDefeated = 0;
    long long damageDealt = 0; // hit points that the defense lost
    int soulsDropped = 0;      // the most that the player can have collected
    int soulsSpent = 0;
};

/// The same setup and seed give the same fight.
FightOutcome compute_fight(const FightSetup& setup, long long seed);
/// With a seed from the world's dice.
FightOutcome compute_fight(const FightSetup& setup);

/// The player's character with the title worn and the skills in its grooves, and the team.
FightTeam team_of(const Account& account);
/// The same, with what the title adds in this kind of fight, a DesigFightType.
FightTeam team_of(const Account& account, int fightType, int difficulty = -1);
FightTeam team_of(const MadeUpPlayer& player);

} // namespace qelvo::desktop
