#include "desktop/Server/World/Arena/Arena.h"

#include "desktop/Server/World/Features.h"
#include "desktop/Server/World/World.h"

namespace qelvo::desktop {

void add_arena(World& world) {
    answer_ladders(world);
    answer_world_boss(world);
    answer_legion_war(world);
    answer_star_map(world);
}

bool is_in_season(const Account& account) {
    return account.zone != Zone::offSeason;
}

} // namespace qelvo::desktop
