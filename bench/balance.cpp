// How hard fights are: the share that an ordinary player wins with pets of the advised level, with weaker and
// with stronger ones. From Whispering Wood on the goals are below 25, 70 to 90, and above 95 %. A win in a
// mission should bring the character a fifth to a third of a level, and its food half a level to one to each
// pet. Below the missions come the tower, the world bosses and the other players, who should be about as
// strong as whoever meets them.

#include "Support/Balance.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Mission/MissionTabFiles.h"
#include "Logic/Shortcuts.h"
#include "Support/Game.h"
#include "desktop/Server/World/Arena/Arena.h"
#include "desktop/Server/World/Arena/Bosses.h"
#include "desktop/Server/World/Roster.h"

#include <cstdio>

using namespace qelvo;
using namespace qelvo::desktop;

namespace {

constexpr int fights = 100;
constexpr int wantedShare = 80;
constexpr int characterType = 1;

/// The strength, in percent, at which `share` of it falls below the wanted one.
template<class Share> int fitting_strength(Share share) {
    int low = 5, high = 1000;
    while (high - low > 1) {
        const int middle = (low + high) / 2;
        (share(middle) >= wantedShare ? low : high) = middle;
    }
    return low;
}

/// `share` takes the pets' level.
template<class Share> void print_shares(const std::string& name, int level, Share share) {
    const int difference = clear_difference(level);
    std::printf("%-24s %5d", name.c_str(), level);
    for (const int petLevel : {level - difference, level, level + difference})
        std::printf("  %3d: %3d %%", std::max(petLevel, 1), share(petLevel));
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

void print_mission(const MissionRule& mission) {
    const int level = advised_level(mission);
    const TabRow row = client().missionManager.getMissionTabFiles().mission.getRow(mission.id);
    print_shares(std::to_string(mission.id) + row.getString("name", ""), level,
        [&](int petLevel) { return share_of_wins(mission, petLevel, fights); });

    const auto shareAt = [&, changed = mission](int strength) mutable {
        changed.enemyStrength = strength;
        return share_of_wins(changed, level, fights);
    };
    std::printf("  %8d  %8d", mission.enemyStrength, fitting_strength(shareAt));
    std::printf("  %9.2f  %4.2f\n", 1.0 * mission.xp / xp_of_level(characterType, level),
        levels_by_food(mission, level));
}

/// One that has a strength of its own. `blessing` is what the player's team has gained, in percent.
void print_enemy(const std::string& name, int level, FightTeam enemy, int blessing = 0) {
    const auto shareWith = [&](int petLevel) {
        FightTeam team = ordinary_team(level, petLevel);
        team.bonus.hp = team.bonus.attack = blessing;
        return share_of_wins(team, enemy, fights);
    };
    print_shares(name, level, shareWith);
    const int strength = 100 + enemy.bonus.hp;
    const auto shareAt = [&](int changed) {
        enemy.bonus.hp = enemy.bonus.attack = changed - 100;
        return shareWith(level);
    };
    std::printf("  %8d  %8d\n", strength, fitting_strength(shareAt));
}

void print_tower() {
    constexpr int blessing = 7; // a day's climb begins with a sweep, and one choice
    for (const FloorRule& floor : floor_rules())
        print_enemy(text_format("floor %d", floor.floor), floor.level, guards_of(floor),
            floor.floor > 1 ? blessing : 0);
}

void print_bosses() {
    for (int id = 0; const boss_rules::Boss& boss : boss_rules::bosses()) {
        int level = 0;
        for (const FightPet& fighter : boss.fighters)
            level = std::max(level, fighter.level);
        print_enemy(text_format("boss %d", ++id), level, boss_rules::team_of(boss));
    }
}

/// The first level at which an ordinary player wins often enough.
int level_against(const FightTeam& enemy) {
    int level = 1;
    while (level < 100 && share_of_wins(ordinary_team(level, level), enemy, fights / 2) < wantedShare)
        ++level;
    return level;
}

void print_arenas() {
    for (const ArenaGroupInfo& arena : client().arenaManager.getArenaGroupInfos()) {
        std::printf("arena %d, from the last seat:", arena.arenaId + 1);
        for (int seat = arenaSeats; seat > 0; --seat)
            std::printf(" %d", level_against(defenders_of(arena, seat)));
        std::puts("");
    }
}

void print_rivals() {
    std::vector<const MadeUpPlayer*> players;
    for (const MadeUpPlayer& player : roster())
        if (player.trait == MadeUpPlayer::Trait::none)
            players.push_back(&player);

    for (const int level : {4, 6, 8, 10, 13, 16, 20, 25, 30, 40, 50}) {
        const FightTeam team = ordinary_team(level, level);
        const MadeUpPlayer& rival = rival_for(power_of(team), players);
        std::printf("level %2d, power %5d: a rival of level %2d and power %5d, %3d %% won\n", level,
            power_of(team), rival.character->getLevel(), rival.power,
            share_of_wins(team, team_of(rival), fights));
    }
}

} // namespace

int main() {
    Game game;
    std::puts("                                                                                         "
              "levels a win");
    std::puts("mission                  level  won with pets of level            strength  for 80 %  "
              "character  pets");
    for (const auto& [id, mission] : mission_rules())
        if (mission.type != MissionType::endless)
            print_mission(mission);

    std::puts("\nThe tower and the world bosses");
    print_tower();
    print_bosses();

    std::puts("\nThe level at which a seat of the arena is won");
    print_arenas();
    std::puts("\nThe player whom war and conquest send");
    print_rivals();
}
