#pragma once

#include "Engine/Actions/NodeAction.h"
#include "Engine/Base/Geometry.h"

#include <functional>
#include <vector>

/// Makers of all actions. Each result is autoreleased, as `create` gives it:
/// `node->runAction(sequence({delay(1), fade_out(0.3f), call([this] { hide(); })}));`
namespace qelvo::engine {

class Animation;

// Moves add their own change since the last step, so that several on one node add up.
IntervalAction* move_to(float duration, Point position);
IntervalAction* move_by(float duration, Point way);
/// Control points and end are places, not ways.
IntervalAction* bezier_to(float duration, Point control1, Point control2, Point end);
/// Through all points in equal times; the node is put on the first one.
IntervalAction* cardinal_spline_to(float duration, std::vector<Point> points, float tension = 0);

IntervalAction* scale_to(float duration, float scale);
IntervalAction* scale_to(float duration, float scaleX, float scaleY);
IntervalAction* rotate_to(float duration, float degrees);
IntervalAction* rotate_by(float duration, float degrees);
IntervalAction* skew_to(float duration, float skewX, float skewY);
/// The camera circles the node: radius, its change, angles and their changes in degrees.
IntervalAction* orbit_camera(float duration, float radius, float deltaRadius, float angleZ, float deltaAngleZ,
    float angleX, float deltaAngleX);

// For nodes with a colour; others are left alone.
/// From 0 to 255 whatever the opacity was.
IntervalAction* fade_in(float duration);
IntervalAction* fade_out(float duration);
IntervalAction* fade_to(float duration, uint8_t opacity);
IntervalAction* tint_to(float duration, Color3 color);

/// Plays an animation on a sprite, see Animate.
IntervalAction* animate(Animation* animation);

IntervalAction* delay(float duration);
NodeAction* call(std::function<void()> fn);
NodeAction* show();
NodeAction* hide();
NodeAction* place(Point position);
NodeAction* remove_self(bool cleanup = true);

/// One after the other; null steps are left out. Time that a finished step leaves over goes to the next one
/// in the same frame. Instant steps run right after the timed one before them, even when one of them stops
/// the whole sequence or removes the node; the next timed step then never begins.
IntervalAction* sequence(const std::vector<NodeAction*>& steps);
/// All at once; as long as the longest.
IntervalAction* parallel(const std::vector<NodeAction*>& actions);
IntervalAction* repeat(NodeAction* action, unsigned times);
/// Rounds that take no time come once a frame.
IntervalAction* repeat_forever(NodeAction* action);

// Eases change how the time of an inner action runs. They nest, the outer one feeding the inner, and take
// parallel actions too. Only back and elastic ones go beyond the ends on their way.
IntervalAction* ease_in(IntervalAction* inner, float rate);
IntervalAction* ease_out(IntervalAction* inner, float rate);
IntervalAction* ease_in_out(IntervalAction* inner, float rate);
IntervalAction* ease_sine_in(IntervalAction* inner);
IntervalAction* ease_sine_out(IntervalAction* inner);
IntervalAction* ease_sine_in_out(IntervalAction* inner);
IntervalAction* ease_exponential_in(IntervalAction* inner);
IntervalAction* ease_exponential_out(IntervalAction* inner);
IntervalAction* ease_back_in(IntervalAction* inner);
IntervalAction* ease_back_out(IntervalAction* inner);
IntervalAction* ease_back_in_out(IntervalAction* inner);
IntervalAction* ease_elastic_out(IntervalAction* inner, float period = 0.3f);

} // namespace qelvo::engine
