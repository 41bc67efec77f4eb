#pragma once

#include "desktop/Server/World/Missions/MissionRules.h"

/// How hard the missions are for an ordinary player, who cares for the three pets that everybody gets.
namespace qelvo {

/// The level for which the mission's card says that it is meant.
int advised_level(const desktop::MissionRule& mission);
/// By so many levels more or less than advised a mission should be easy, or hopeless.
int clear_difference(int advisedLevel);

/// Of a character of this level, with its skills and forms, and pets of a level of their own.
desktop::FightTeam ordinary_team(int level, int petLevel);
/// The player's team there, which is one of the advised level but for its pets'.
desktop::FightTeam ordinary_team(const desktop::MissionRule& mission, int petLevel);
/// The power that the game would show for it.
int power_of(const desktop::FightTeam& team);

/// How many percent of the fights an ordinary player wins.
int share_of_wins(const desktop::MissionRule& mission, int petLevel, int fights);
int share_of_wins(const desktop::FightTeam& team, const desktop::FightTeam& enemy, int fights);

} // namespace qelvo
