/*
 * Builds fight teams from accounts and made-up players, and places pets in slots. The functions
 * for players share one helper that takes character and pets, then add title and skills; a bonus
 * comes in just with the kind of fight.
 */
#include "desktop/Server/World/Account.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Ranks/Designations.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/Team/Team.h"

namespace qelvo::desktop {

namespace {

constexpr int slotsPerPosition = 2; // the slots between are left for summons

FightTeam team_of(const Npc& character, const std::vector<std::shared_ptr<Npc>>& pets) {
    FightTeam team{.character = FightCharacter{character.getType().type_id, character.getLevel()}};
    // An empty position still moves the slot on, so pets at the first and third position stand at
    // 0 and 4.
    for (int slot = 0; const auto& pet : pets) {
        if (pet)
            team.pets.push_back({pet->getType().type_id, pet->getLevel(), slot});
        slot += slotsPerPosition;
    }
    return team;
}

} // namespace

FightTeam& FightTeam::add(int typeId, int level) {
    // Counts from the pet added last. A fourth would get slot 6, which the battle leaves out.
    pets.push_back({typeId, level, pets.empty() ? 0 : pets.back().slot + slotsPerPosition});
    return *this;
}

FightTeam team_of(const Account& account) {
    FightTeam team = team_of(*account.character, account.teamPets());
    team.character->designationId = worn_designation(account).get_id();
    team.character->skills = skills_in_grooves(account);
    team.character->skillPointsSpent = skill_points_spent(account);
    return team;
}

FightTeam team_of(const Account& account, int fightType, int difficulty) {
    FightTeam team = team_of(account);
    // Without this, the team keeps a bonus of zero.
    team.bonus = designation_boost(account, fightType, difficulty);
    return team;
}

FightTeam team_of(const MadeUpPlayer& player) {
    FightTeam team = team_of(*player.character, player.team);
    team.character->designationId = player.designation;
    // Their order here is the order of casting.
    for (const auto& [id, level] : player.skills)
        team.character->skills.push_back({id, level});
    return team;
}

} // namespace qelvo::desktop
