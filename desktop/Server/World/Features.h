#pragma once

/// What the world is made of. Each adds its answers, news and listeners, and lives in the folder of its name.
/// The game's tables aren't loaded yet when these run.
namespace qelvo::desktop {

class World;

void add_login(World& world);       // /zone_list, /player/login, /player/create
void add_player_data(World& world); // /player/sync_data, /player/my_detail, /client_track/track
void add_amounts(World& world);     // news about what the player has

void add_pets(World& world);
void add_team(World& world);
void add_shop(World& world);
void add_ranks(World& world);
void add_missions(World& world);
void add_tasks(World& world);
void add_streets(World& world);
void add_arena(World& world);
void add_carnival(World& world);
void add_social(World& world);

} // namespace qelvo::desktop
