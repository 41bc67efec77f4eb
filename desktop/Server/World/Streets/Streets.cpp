/*
 * Registers the parts of the streets feature with the world, by calling each part's own function.
 */
#include "desktop/Server/World/Streets/Streets.h"

#include "desktop/Server/World/Features.h"

namespace qelvo::desktop {

void add_streets(World& world) {
    add_relations(world);
    add_nearby_players(world);
    add_conquest(world);
    add_incidents(world);
    add_shaking(world);
}

} // namespace qelvo::desktop
