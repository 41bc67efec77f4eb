#pragma once

#include "pictures/Paint/Canvas.h"

/// What stands on the islands, lit from the upper left. All take the same arguments, so that tables can name
/// them: where the thing touches the ground, about how high it is, and its main colour.
namespace pictures {

using Scenery = void(Canvas& canvas, Point foot, float size, Color4F color);

Scenery add_tree, add_bush, add_fir, add_snowy_fir, add_palm, add_flowers, add_tuft;
Scenery add_rock, add_crystal, add_mountain, add_volcano;
Scenery add_hut, add_windmill, add_lighthouse, add_castle, add_igloo, add_pier, add_boat;
/// These two float: they take their middle, and the colour's alpha counts.
Scenery add_cloud, add_glow;

} // namespace pictures
