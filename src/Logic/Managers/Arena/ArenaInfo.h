#pragma once

namespace qelvo {

/// Where the player stands in the arena.
struct ArenaInfo {
    int challengeTimes = 0;
    int arenaId = -1; // -1 is none
    int layerIndex = 0;
};

} // namespace qelvo
