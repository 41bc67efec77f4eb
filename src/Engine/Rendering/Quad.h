#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo::engine {

/// What the vertex shaders read, 24 bytes.
struct Vertex {
    float x = 0, y = 0, z = 0;
    Color4 color;
    float u = 0, v = 0;
};

/// In the order of a triangle strip: upper left, lower left, upper right, lower right.
struct Quad {
    Vertex corners[4];
};

} // namespace qelvo::engine
