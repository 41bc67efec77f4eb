#pragma once

#include "pictures/Creatures/Figure.h"

#include <functional>

namespace pictures {

/// Draws somebody in a pose, with the feet at {0, 0}.
using Actor = std::function<void(Canvas&, const Pose&)>;
Actor actor_of(void (*form)(Figure&));

/// The box around all that is drawn, seen from the feet.
Rect drawn_part(const Actor& actor);
constexpr int closeUpSide = 384;
/// All that the box holds, standing on the lower edge of a square picture: for stories and popups.
Canvas close_up(const Actor& actor, const Rect& whole);

} // namespace pictures
