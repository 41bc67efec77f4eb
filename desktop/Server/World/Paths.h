#pragma once

/// Who answers what. A feature adds a file and a line here and in World.cpp.
namespace qelvo::desktop {

class World;

void answer_login(World& world);       // /zone_list, /player/login, /player/create
void answer_player_data(World& world); // /player/sync_data, /player/my_detail, /client_track/track
void answer_pets(World& world);        // /npc/…
void answer_gifts(World& world);       // /carnival/request_cdkey
void tell_amounts(World& world);       // news about what the player has

} // namespace qelvo::desktop
