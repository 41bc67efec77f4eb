#pragma once

#include "Engine/Base/Geometry.h"

#include <string>

namespace qelvo::engine {
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// Shows a picture drawn for the upright phone, turned and stretched to cover a landscape area of this size.
/// The sprite stands in the middle of its parent, or of the area while it has none.
void show_portrait(engine::Sprite& sprite, const std::string& path, engine::Size area);

/// The same in a new sprite. Autoreleased. A missing picture gives an empty sprite.
engine::Sprite* portrait_background(const std::string& path, engine::Size area);

} // namespace qelvo
