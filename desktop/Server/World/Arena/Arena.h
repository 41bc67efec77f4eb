#pragma once

namespace qelvo {
struct ArenaGroupInfo;
}

namespace qelvo::desktop {

class World;
struct Account;
struct FightTeam;

void add_ladders(World& world);    // /arena/
void add_world_boss(World& world); // /abyss_invasion/
void add_legion_war(World& world); // /legion_war/
void add_star_map(World& world);   // /world/player_star_dist

/// Boss, war and star map are open at every hour, except in the zone that shows them closed.
bool is_in_season(const Account& account);

constexpr int arenaSeats = 17;
/// Who holds this seat, from 1 at the top, when it isn't the player.
FightTeam defenders_of(const ArenaGroupInfo& arena, int seat);

/// Why a prize lies in the inbox, by the types of award_desc.txt. Their texts take a layer or a rank.
enum PrizeReason { forArenaSeat = 7, forArenaLayer = 8, forBossRank = 18, forWarWon = 19, forWarRank = 20 };

} // namespace qelvo::desktop
