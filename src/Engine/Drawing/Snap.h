#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo::engine {

/// Shifted onto whole pixels, where upright texts are sharp. Turned or scaled ones stay.
inline Affine snapped(Affine place, float pixelsPerPoint = 1) {
    if (place.a == 1 && place.b == 0 && place.c == 0 && place.d == 1) {
        place.tx = std::round(place.tx * pixelsPerPoint) / pixelsPerPoint;
        place.ty = std::round(place.ty * pixelsPerPoint) / pixelsPerPoint;
    }
    return place;
}

} // namespace qelvo::engine
