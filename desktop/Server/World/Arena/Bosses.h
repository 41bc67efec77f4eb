#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Protocols/Messages/Arena/WorldBoss.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Rewards.h"

#include <vector>

/// The rules of the world boss: who the bosses are, what they bring, and what help costs.
namespace qelvo::desktop::boss_rules {

constexpr char dataVersion[] = "rift-1";
constexpr int enterLevel = 10;
/// Close enough to home to leave the player in sight when the star diagram leads here. The game knows only
/// whole degrees.
constexpr LocationCoordinate place{30, 123};

// For each day.
constexpr int fights = 5;
constexpr int conquerorHelps = 2, helperHelps = 1;
constexpr int freeRefreshes = 1;
// In diamonds, one after the other. There are as many purchases as prices.
constexpr int fightPrices[] = {20, 40, 80}, fightsPerPurchase = 2;
constexpr int refreshPrices[] = {10, 20, 30};

struct Boss {
    int face; // the pet type that stands for it
    const char* condition;
    std::vector<FightPet> fighters; // meant for pets of their highest level
    int strength;                   // in percent of what their levels give

    // For each win.
    Reward reward;
    int rounds = 0;
    int randomPetFamilies = 0; // the surprise is one of the first so many; 0 for none
    int series = 0, seriesExp = 0;
};

/// Their ids are 1, 2, 3 ...
const std::vector<Boss>& bosses();
FightTeam team_of(const Boss& boss);

/// What some places of the ranking get when the day is over.
struct Band {
    int lastRank;
    const char* name;
    Reward reward;
    bool randomPet;
    int seriesExp; // of exploring
};
const std::vector<Band>& bands();

ResponseWorldBossSeting settings(bool inSeason);
ResponseRankReward rank_rewards();

} // namespace qelvo::desktop::boss_rules
