#pragma once

#include "Core/Map/LocationCoordinate.h"

#include <deque>
#include <optional>

namespace qelvo {

/// Whether a tile lies in the window of 9 by 7 tiles around the centre, at the centre's zoom level. Only
/// these are worth loading and keeping.
bool is_near_center(const TileGID& gid, const TileGID& center);

/// The tiles that wait for their turn at the map service: thirty a second, nearest first.
class TileLoadQueue {
public:
    void push(const TileGID& gid) { waiting.push_back(gid); }

    /// Sorts the waiting tiles by their distance from it.
    void setCenter(const TileGID& gid);
    const TileGID& getCenter() const { return center; }

    /// Once a frame: the tile to ask for now, if any. Those that the map has left behind are dropped.
    std::optional<TileGID> next(float dt);

private:
    std::deque<TileGID> waiting;
    TileGID center;
    float timer = 0;
};

} // namespace qelvo
