#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "desktop/Server/World/Fights/Fight.h"

#include <map>
#include <vector>

/// The mission tables as the server reads them: mission.txt has more columns than the game looks at.
namespace qelvo::desktop {

struct MissionRule {
    int id = 0;
    int chapterId = 0;
    MissionType type = MissionType::none;

    // Who may enter.
    int levelLimit = 0;
    int vitality = 0;
    std::vector<int> tasks; // one of them has to be under way
    int dailyEntries = 0;
    int opensIn = 0; // seconds after the account was made
    int ticketType = 0, ticketCost = 0;

    // The fight.
    std::vector<int> teams;  // one for each stage
    int enemyStrength = 100; // percent of what their levels give
    int reserveTeam = 0;     // steps in when the player's has fallen
    bool canUseBuff = false;
    bool hasSouls = false;

    // What each win brings.
    int xp = 0, coin = 0, reputation = 0;
    std::vector<int> drops; // one of these pet types
    int dropChance = 0;
    std::vector<int> material; // type and count
    std::vector<int> food;     // the same
    int buffId = 0;
};

struct StarRule {
    std::vector<int> opens;
    int rewardId = 0;
    int mostRounds = 0; // 0 for any number
};

struct FloorRule {
    int floor = 0;
    int level = 0;      // of its guards, and of the pets that it is meant for
    int strength = 100; // in percent of what that gives
    std::vector<int> enemies;
    int coin = 0, diamond = 0;
    int petType = 0, petCount = 0;
};

struct BuffRule {
    int type = 0;
    int fights = 0;
};

const std::map<int, MissionRule>& mission_rules();
/// Null for an unknown mission.
const MissionRule* mission_rule(int missionId);
/// The one mission of its type. Null when the tables have none.
const MissionRule* endless_rule();
StarRule star_rule(int missionId, int star);
const std::vector<FloorRule>& floor_rules();

/// Of type 0 for an unknown buff.
BuffRule buff_rule(int buffId);
int buff_percent(int buffType);
int daily_sweeps(int vipLevel);

/// These teams, as strong as the mission makes its enemies.
std::vector<FightTeam> enemies_of(const MissionRule& mission, const std::vector<int>& teamIds);
FightTeam guards_of(const FloorRule& floor);

} // namespace qelvo::desktop
