#pragma once

#include "desktop/Server/World/Missions/MissionRules.h"

/// How hard the missions are for an ordinary player, who cares for the three pets that everybody gets.
namespace qelvo {

/// The level for which the mission's card says that it is meant.
int advised_level(const desktop::MissionRule& mission);
/// By so many levels more or less than advised a mission should be easy, or hopeless.
int clear_difference(int advisedLevel);

/// The player's team there, with pets of this level. Character, skills and forms are always those of the
/// advised one.
desktop::FightTeam ordinary_team(const desktop::MissionRule& mission, int petLevel);
/// How many percent of the fights an ordinary player wins.
int share_of_wins(const desktop::MissionRule& mission, int petLevel, int fights);

} // namespace qelvo
