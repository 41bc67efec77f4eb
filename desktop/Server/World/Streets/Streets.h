#pragma once

/// The pieces of the feature, for `add_streets`.
namespace qelvo::desktop {

class World;

void add_relations(World& world);
void add_nearby_players(World& world);
void add_conquest(World& world);
void add_incidents(World& world);
void add_shaking(World& world);

} // namespace qelvo::desktop
