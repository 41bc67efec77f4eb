#pragma once

#include "Engine/Base/Geometry.h"

#include <cmath>

namespace qelvo {

/// The rotation, from 0 to 360, that makes a figure face the way it goes. Figures are drawn facing the lower
/// left, and mirrored ones face the lower right.
inline float heading(engine::Point from, engine::Point to, bool flipped) {
    const engine::Point way = to - from;
    const float degrees = -std::atan2(way.y, way.x) * 57.29578f + 225 + (flipped ? 90.f : 0.f);
    return degrees > 360 ? degrees - 360 : degrees;
}

/// A figure without speed is there at once.
inline float travel_seconds(float length, float speed) {
    return speed > 0 ? length / speed : 0;
}

} // namespace qelvo
