/*
 * Paces tile requests by time and by distance from a centre. setCenter reorders the waiting ids;
 * ones pushed later stand at the back until it runs again. next takes from the front, at most one
 * id per call.
 */
#include "Logic/Map/TileLoadQueue.h"

#include <algorithm>
#include <cstdlib>
#include <tuple>

namespace qelvo {

namespace {

constexpr float secondsPerTile = 1.f / 30;
constexpr int nearColumns = 4, nearRows = 3;

} // namespace

bool is_near_center(const TileGID& gid, const TileGID& center) {
    return gid.z == center.z && std::abs(gid.x - center.x) <= nearColumns &&
           std::abs(gid.y - center.y) <= nearRows;
}

void TileLoadQueue::setCenter(const TileGID& gid) {
    center = gid;
    // At equal distance the smaller sideways step wins: around (10, 10), tile (11, 11) comes
    // before (12, 10).
    const auto urgency = [this](const TileGID& tile) {
        const int across = std::abs(tile.x - center.x), down = std::abs(tile.y - center.y);
        return std::tuple(std::abs(tile.z - center.z), across + down, across, down, tile);
    };
    std::sort(waiting.begin(), waiting.end(),
        [&urgency](const TileGID& a, const TileGID& b) { return urgency(a) < urgency(b); });
}

std::optional<TileGID> TileLoadQueue::next(float dt) {
    timer += dt;
    if (timer < secondsPerTile)
        return std::nullopt;
    // Subtracting keeps the surplus: a frame of 0.1 seconds leaves about 0.067, which lets the
    // following calls through sooner.
    timer -= secondsPerTile;

    while (!waiting.empty()) {
        const TileGID gid = waiting.front();
        waiting.pop_front();
        if (is_near_center(gid, center))
            return gid;
    }
    return std::nullopt;
}

} // namespace qelvo
