#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo {

/// The rotation, from 0 to 360, that makes a figure face the way it goes. Figures are drawn facing the lower
/// left, and mirrored ones face the lower right.
inline float heading(engine::Point from, engine::Point to, bool flipped) {
    const float degrees = engine::rotation_towards(to - from) + 225 + (flipped ? 90.f : 0.f);
    return degrees > 360 ? degrees - 360 : degrees;
}

/// A figure without speed is there at once.
inline float travel_seconds(float length, float speed) {
    return speed > 0 ? length / speed : 0;
}

} // namespace qelvo
