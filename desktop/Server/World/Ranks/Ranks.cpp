/*
 * Passes one world to each rank feature, so a single call adds them all.
 */
#include "desktop/Server/World/Ranks/Ranks.h"

#include "desktop/Server/World/Features.h"

namespace qelvo::desktop {

void add_ranks(World& world) {
    add_designations(world);
    add_reputation(world);
    add_ranking(world);
    add_credit(world);
}

} // namespace qelvo::desktop
