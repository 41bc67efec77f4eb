#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo {

/// A pixel of a whole map, from its lower left corner. The closest street map is 33 million pixels wide, and
/// floats would step by two there: subtract first, and make a `Point` of the difference.
struct MapPoint {
    double x = 0, y = 0;

    MapPoint() = default;
    MapPoint(double x, double y) : x(x), y(y) {}
    MapPoint(engine::Point point) : x(point.x), y(point.y) {}

    engine::Point toPoint() const { return {static_cast<float>(x), static_cast<float>(y)}; }

    MapPoint operator+(MapPoint other) const { return {x + other.x, y + other.y}; }
    MapPoint operator-(MapPoint other) const { return {x - other.x, y - other.y}; }
    MapPoint operator*(double factor) const { return {x * factor, y * factor}; }
    MapPoint operator/(double divisor) const { return {x / divisor, y / divisor}; }
    bool operator==(const MapPoint&) const = default;
};

} // namespace qelvo
