// How hard the missions are: the share of fights that an ordinary player wins with pets of the advised level,
// with weaker and with stronger ones. From Whispering Wood on the goals are below 25, 70 to 90, and above 95
// %. A win should bring the character a fifth to a third of a level, and its food half a level to one to each pet.

#include "Support/Balance.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Values.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"

#include <cstdio>

using namespace qelvo;
using namespace qelvo::desktop;

namespace {

constexpr int fights = 100;
constexpr int wantedShare = 80;
constexpr int characterType = 1;

/// What enemy_strength would have to be.
int fitting_strength(MissionRule mission) {
    int low = 5, high = 1000;
    while (high - low > 1) {
        mission.enemyStrength = (low + high) / 2;
        const bool isEasy = share_of_wins(mission, advised_level(mission), fights) >= wantedShare;
        (isEasy ? low : high) = mission.enemyStrength;
    }
    return low;
}

int xp_of_level(int typeId, int level) {
    const NpcType& type = client().npcModule.getNpcTypeById(typeId);
    return client().npcModule.nextLevelXP(type.exp_model_id, type.star_level, level);
}

/// The part of a level that the three pets of the team gain by eating what a win brings.
double levels_by_food(const MissionRule& mission, int level) {
    if (mission.food.empty())
        return 0;
    int xp = 0;
    for (const FightPet& pet : ordinary_team(mission, level).pets)
        xp += xp_of_level(pet.typeId, level);
    const int offered = client().npcModule.getNpcTypeById(mission.food[0]).offers_xp;
    return 1.0 * offered * value_at(mission.food, 1, 1) / xp;
}

void print_row(const MissionRule& mission) {
    const int level = advised_level(mission), difference = clear_difference(level);
    const TabRow row = client().missionManager.getMissionTabFiles().mission.getRow(mission.id);

    std::printf("%5d %-18s %5d", mission.id, row.getString("name", ""), level);
    for (const int petLevel : {level - difference, level, level + difference})
        std::printf("  %3d: %3d %%", std::max(petLevel, 1), share_of_wins(mission, petLevel, fights));
    std::printf("  %8d  %8d", mission.enemyStrength, fitting_strength(mission));
    std::printf("  %9.2f  %4.2f\n", 1.0 * mission.xp / xp_of_level(characterType, level),
        levels_by_food(mission, level));
}

} // namespace

int main() {
    Game game;
    std::puts(
        "                                                                                   levels a win");
    std::puts(
        "mission                  level  won with pets of level            strength  for 80 %  character  "
        "pets");
    for (const auto& [id, mission] : mission_rules())
        if (mission.type != MissionType::endless)
            print_row(mission);
}
