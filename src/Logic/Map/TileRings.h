#pragma once

#include <vector>

namespace qelvo {

/// From the middle tile of a grid: columns to the right, rows downwards.
struct TileOffset {
    int x = 0, y = 0;

    bool operator==(const TileOffset&) const = default;
};

/// Every tile of a grid, in rings from the middle outwards, so that what is seen first is loaded first. The
/// middle is at (columns / 2, rows / 2); its neighbours follow in the order below, above, right, left.
std::vector<TileOffset> tiles_in_rings(int rows, int columns);

} // namespace qelvo
