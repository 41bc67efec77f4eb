/*
 * Joins the arena features to the world and tells, from the account's zone alone, whether the
 * season is on.
 */
#include "desktop/Server/World/Arena/Arena.h"

#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

void add_arena(World& world) {
    add_ladders(world);
    add_world_boss(world);
    add_legion_war(world);
    add_star_map(world);
}

bool is_in_season(const Account& account) {
    return account.zone != Zone::offSeason;
}

} // namespace qelvo::desktop
