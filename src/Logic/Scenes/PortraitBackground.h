#pragma once

#include "Engine/Base/Geometry.h"

#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// A picture drawn for the upright phone, turned and stretched to cover a landscape area of this size.
/// Autoreleased. A missing picture gives an empty sprite.
engine::Sprite* portrait_background(const std::string& path, engine::Size area);

} // namespace qelvo
