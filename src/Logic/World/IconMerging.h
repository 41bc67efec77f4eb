#pragma once

#include "Core/Map/MapPoint.h"

#include <span>
#include <vector>

/// The geometry by which the icons of players keep out of each other's way.
namespace qelvo {

/// Rectangles that only touch don't intersect.
template<class Number>
bool rect_intersect(Number left1, Number right1, Number bottom1, Number top1, Number left2, Number right2,
    Number bottom2, Number top2) {
    return std::max(left1, left2) < std::min(right1, right2) &&
           std::max(bottom1, bottom2) < std::min(top1, top2);
}

struct MergeIcon {
    MapPoint position;
    engine::Size size;
    int powerRank = 0;

    // What `merge_icons` finds out.
    bool merged = false;
    std::vector<size_t> members = {}; // the other icons that this one stands for
};

/// Lets each icon absorb the later ones that it overlaps; the ten best players take no part. A group that has
/// the neighbourhood to itself then splits in two.
void merge_icons(std::span<MergeIcon> icons);

/// How far an icon has to go to leave an obstacle. `place` is where the icon hangs, and `box` its rectangle.
engine::Point way_off_obstacle(
    engine::Point obstacle, engine::Size obstacleSize, engine::Point place, const engine::Rect& box);

} // namespace qelvo
