#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo {

/// The animated figure on a map through which the player enters an event.
struct CarnivalEnterFigure {
    int enterId = -1; // -1 is no entry of the table
    engine::Point position;
    int zorder = 0;
    int animationId = -1;
    float scale = 1;
    int touchType = 0;
    float touchMultiple = 1;
};

} // namespace qelvo
