#pragma once

#include "Engine/Base/Geometry.h"

#include <optional>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

/// Signs that tell the player where to tap, or that a tap has arrived.
namespace qelvo {

/// Lets sparks rise from a place in the holder, and returns their node: null when the game has no such
/// particles. Without a scale they have the particle table's.
engine::Node* add_sparkles(engine::Node& holder, engine::Point place, std::optional<float> scale = {});

/// A flash on the middle of the node, with a chime: "here!". It takes the place of one that still plays.
void point_at(engine::Node& node);
void stop_pointing_at(engine::Node& node);

/// Springs up from nothing, overshoots, and takes `settleSeconds` to come to its size.
void pop_up(engine::Node* node, float settleSeconds);

/// For a control that shrinks as a whole while its button is pressed. It gets the button's touch-down,
/// touch-up and cancel events, and answers whether this one is a click.
bool follow_press(engine::Node& control, unsigned event);

} // namespace qelvo
