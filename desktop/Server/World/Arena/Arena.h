#pragma once

#include <string>

namespace qelvo::desktop {

class World;
struct Account;
struct Reward;

void answer_ladders(World& world);    // /arena/
void answer_world_boss(World& world); // /abyss_invasion/
void answer_legion_war(World& world); // /legion_war/
void answer_star_map(World& world);   // /world/player_star_dist

/// Boss, war and star map are open at every hour, except in the zone that shows them closed.
bool is_in_season(const Account& account);

void send_prize(Account& account, const std::string& title, const std::string& text, const Reward& reward);

} // namespace qelvo::desktop
