#pragma once

#include "Engine/Base/Geometry.h"

namespace qelvo::engine {
class NodeAction;
class ColorNode;
class Node;
} // namespace qelvo::engine

/// Motions that go on for ever and draw the eye. A node has one at a time, and null is ignored. They belong
/// into the owner's `onEnter` or `onShow`: hiding a window drops all actions in it.
namespace qelvo {

/// Repeats the action for ever, in place of the endless one that the node still has.
void run_endless(engine::Node* node, engine::NodeAction* action);

/// Turns clockwise.
void spin(engine::Node* node, float secondsForOneTurn);
/// Grows and shrinks between two scales.
void pulse(engine::Node* node, float first, float second, float secondsEachWay);
/// Moves that way and back.
void bob(engine::Node* node, engine::Point way, float secondsEachWay);

/// Brightens and dims a little.
void glow(engine::Node* node, uint8_t brightest = 255);
/// Fades between two opacities.
void fade_between(engine::Node* node, uint8_t first, uint8_t second, float secondsEachWay);
/// Fades in from nothing, and out again.
void blink(engine::Node* node, float secondsIn, float secondsOut);
/// Shows the node blinking, or hides it and lets it rest.
void show_blinking(engine::Node* node, bool visible, float secondsIn, float secondsOut);

/// Darkens to this tint, and comes back to its own colours.
void tint_between(engine::Node* node, engine::Color3 dark, float secondsEachWay);
/// For a halo: starts dark, lights up as it grows to the one scale, and darkens as it shrinks to the other.
void shimmer(
    engine::ColorNode* node, engine::Color3 dark, float litScale, float darkScale, float secondsEachWay);

} // namespace qelvo
