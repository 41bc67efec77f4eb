#pragma once

namespace qelvo::desktop {

class World;

/// Recorded fights of the made-up players. A message's video has the id of the player who fought in it.
void add_videos(World& world);

} // namespace qelvo::desktop
