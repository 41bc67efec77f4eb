/*
 * Bends the course of an inner action by putting a curve between its time and its progress. The
 * base step counts the time and calls `update`, which sends the progress through the curve and
 * hands the result to the inner `update`; the inner `step` is used only for endless actions.
 * Start, stop and cancel are passed on, so both run on the same node. The makers below differ just
 * in the curve and its one parameter.
 */
#include "Engine/Actions/Actions.h"

namespace qelvo::engine {

namespace {

constexpr float pi = 3.14159265f;
constexpr float overshoot = 1.70158f;

/// From a progress between 0 and 1 to the eased one; 0 and 1 stay what they are.
using Curve = float (*)(float t, float parameter);

class Ease final : public IntervalAction {
public:
    Ease(IntervalAction* inner, Curve curve, float parameter)
        : IntervalAction(inner->getDuration()), inner_(inner), curve_(curve), parameter_(parameter) {}

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        inner_->startWithTarget(target);
    }
    void stop() override {
        // The inner action may have ended already, for one object can run in two places.
        if (inner_->getTarget())
            inner_->stop();
        IntervalAction::stop();
    }
    void cancel() override {
        inner_->cancel();
        IntervalAction::cancel();
    }
    /// What never ends has no course that could be changed, and runs as it is.
    float step(float dt) override {
        // Elapsed time divided by infinity is 0, so the base step would hold the inner action at
        // its beginning.
        return std::isinf(duration_) ? inner_->stepOn(getTarget(), dt) : IntervalAction::step(dt);
    }
    void update(float progress) override {
        if (!inner_->getTarget())
            inner_->startWithTarget(getTarget());
        // An outer ease may overshoot; the curves are only made for 0 to 1.
        const bool inside = progress > 0 && progress < 1;
        // Passing the ends on as they are also makes them exact: the exponential curve would give
        // 1/1024 at 0.
        inner_->update(inside ? curve_(progress, parameter_) : progress);
    }
    Ease* clone() const override { return autoreleased(new Ease(inner_->clone(), curve_, parameter_)); }

private:
    Ref<IntervalAction> inner_;
    Curve curve_;
    float parameter_;
};

IntervalAction* ease(IntervalAction* inner, Curve curve, float parameter = 0) {
    return autoreleased(new Ease(inner, curve, parameter));
}

float power(float t, float rate) {
    return std::pow(t, rate);
}

/// Runs `in` forwards in the first half and backwards in the second.
float in_out(Curve in, float t, float parameter) {
    // With `power` and a rate of 2, 0.25 gives 0.125 and 0.75 gives 0.875.
    return t < 0.5f ? in(2 * t, parameter) / 2 : 1 - in(2 - 2 * t, parameter) / 2;
}

float back_in(float t, float amount) {
    // Below 0 until t reaches amount / (amount + 1), about 0.63 for 1.70158; that is the swing
    // back.
    return t * t * ((amount + 1) * t - amount);
}

} // namespace

IntervalAction* ease_in(IntervalAction* inner, float rate) {
    return ease(inner, power, rate);
}

IntervalAction* ease_out(IntervalAction* inner, float rate) {
    return ease(inner, power, 1 / rate);
}

IntervalAction* ease_in_out(IntervalAction* inner, float rate) {
    // The lambda captures nothing, as a `Curve` is a plain function pointer; the rate comes in as
    // the parameter.
    return ease(
        inner, [](float t, float rate) { return in_out(power, t, rate); }, rate);
}

IntervalAction* ease_sine_in(IntervalAction* inner) {
    return ease(inner, [](float t, float) { return 1 - std::cos(t * pi / 2); });
}

IntervalAction* ease_sine_out(IntervalAction* inner) {
    return ease(inner, [](float t, float) { return std::sin(t * pi / 2); });
}

IntervalAction* ease_sine_in_out(IntervalAction* inner) {
    return ease(inner, [](float t, float) { return (1 - std::cos(t * pi)) / 2; });
}

IntervalAction* ease_exponential_in(IntervalAction* inner) {
    return ease(inner, [](float t, float) { return std::exp2(10 * (t - 1)); });
}

IntervalAction* ease_exponential_out(IntervalAction* inner) {
    return ease(inner, [](float t, float) { return 1 - std::exp2(-10 * t); });
}

IntervalAction* ease_back_in(IntervalAction* inner) {
    return ease(inner, back_in, overshoot);
}

IntervalAction* ease_back_out(IntervalAction* inner) {
    return ease(
        inner, [](float t, float amount) { return 1 - back_in(1 - t, amount); }, overshoot);
}

IntervalAction* ease_back_in_out(IntervalAction* inner) {
    // `in_out` halves the curve and its swing with it. The larger amount makes up for that, so the
    // dip stays at about a tenth of the way.
    return ease(
        inner, [](float t, float amount) { return in_out(back_in, t, amount); }, overshoot * 1.525f);
}

IntervalAction* ease_elastic_out(IntervalAction* inner, float period) {
    return ease(
        inner,
        [](float t, float period) {
            // At 0 the sine is -1 for any period, so the curve starts at 0. With 0.3 it first
            // crosses 1 at 0.075 and peaks near 1.35 around 0.15, then swings ever less.
            return std::exp2(-10 * t) * std::sin((t - period / 4) * 2 * pi / period) + 1;
        },
        period);
}

} // namespace qelvo::engine
