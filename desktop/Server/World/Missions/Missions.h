#pragma once

#include "desktop/Server/World/Fights/Fight.h"

/// What other features may ask of the missions, and give for them. The game is told by itself.
namespace qelvo::desktop {

struct Account;

/// Answers what the mission costs in vitality; 0, and nothing happens, for an unknown one.
int open_mission(Account& account, int missionId);
bool is_mission_open(const Account& account, int missionId);
int stars_of(const Account& account, int missionId);

/// As many as there is room for, or with `raisesLimit` that much more room.
void give_tickets(Account& account, int type, int count, bool raisesLimit = false);
/// A row of mission_buff.txt. One that the player holds already lasts longer.
void give_buff(Account& account, int buffId);

/// A row of team.txt. Without pets for an unknown one.
FightTeam enemy_team(int teamId);

} // namespace qelvo::desktop
