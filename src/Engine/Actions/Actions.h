#pragma once

#include "Engine/Actions/Action.h"
#include "Engine/Base/Geometry.h"

#include <functional>
#include <initializer_list>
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
/// Through all points in equal times; the node stands at the second one's predecessor when it starts.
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

/// Shows an animation on a sprite.
IntervalAction* animate(Animation* animation);

IntervalAction* delay(float duration);
Action* call(std::function<void()> fn);
Action* show();
Action* hide();
Action* place(Point position);
Action* remove_self(bool cleanup = true);

/// One after the other. Time that a finished step leaves over goes to the next one in the same frame, and
/// instant steps run right after the timed one before them, even when one of them stops the whole sequence.
Action* sequence(std::initializer_list<Action*> steps);
Action* sequence(const std::vector<Action*>& steps);
/// All at once; as long as the longest.
Action* parallel(std::initializer_list<Action*> actions);
Action* parallel(const std::vector<Action*>& actions);
Action* repeat(Action* action, unsigned times);
Action* repeat_forever(Action* action);

// Eases change how the time of an inner action runs. They nest, the outer one feeding the inner.
IntervalAction* ease_in(Action* inner, float rate);
IntervalAction* ease_out(Action* inner, float rate);
IntervalAction* ease_in_out(Action* inner, float rate);
IntervalAction* ease_sine_in(Action* inner);
IntervalAction* ease_sine_out(Action* inner);
IntervalAction* ease_sine_in_out(Action* inner);
IntervalAction* ease_exponential_in(Action* inner);
IntervalAction* ease_exponential_out(Action* inner);
IntervalAction* ease_back_in(Action* inner);
IntervalAction* ease_back_out(Action* inner);
IntervalAction* ease_back_in_out(Action* inner);
IntervalAction* ease_elastic_out(Action* inner, float period = 0.3f);

} // namespace qelvo::engine
