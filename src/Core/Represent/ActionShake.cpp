/*
 * Moves a node by an offset that update computes from the progress, either random jitter or a
 * triangle wave along `swing`. The offsets go through place, which keeps the spot without the
 * swing in `rest` and the last set position in `placed`, so startWithTarget has to set both before
 * the first update. stop places the node with no offset, which ends the swing but keeps what
 * others moved.
 */
#include "Core/Represent/ActionShake.h"

#include "Engine/Nodes/Node.h"
#include "Foundation/Random.h"

#include <cfloat>

namespace qelvo {

using engine::Point;

ActionShake* ActionShake::create(float duration, float strength, int periods, Point direction) {
    auto* shake = engine::autoreleased(new ActionShake);
    return shake->initWithDuration(duration, strength, periods, direction) ? shake : nullptr;
}

bool ActionShake::initWithDuration(float duration, float newStrength, int periods, Point direction) {
    strength = newStrength;
    period = periods > 0 ? duration / static_cast<float>(periods) : 0;
    // A zero direction has no length to divide by; the zero swing it gets instead makes update
    // choose the jitter.
    swing = direction == Point{} ? Point{} : direction / direction.length() * strength;
    return IntervalAction::initWithDuration(duration);
}

void ActionShake::startWithTarget(engine::Node* target) {
    IntervalAction::startWithTarget(target);
    rest = placed = target->getPosition();
}

void ActionShake::place(Point offset) {
    // With rest at 100 and placed at 103, a node found at 108 was moved by 5, so rest becomes 105.
    rest += getTarget()->getPosition() - placed; // others may move it, too: the camera, or another shake
    placed = rest + offset;
    getTarget()->setPosition(placed);
}

void ActionShake::update(float progress) {
    if (getDuration() < FLT_EPSILON)
        return;

    if (swing == Point{}) {
        static RandomNumberGenerator random;
        const Point jitter{random.between(-strength, strength), random.between(-strength, strength)};
        place(jitter * progress);
        return;
    }
    if (period <= 0)
        return;

    // A triangle wave from 0 to 1 and back. Two-sided, it starts in its middle, which is the place of rest.
    const float phase = std::fmod(twoSided ? progress + period / 4 : progress, period) / period;
    // Two-sided at progress 0, phase is 0.25 and wave 0.5, so the offset is 0; the swing then
    // reaches half the strength to either side.
    const float wave = phase < 0.5f ? 2 * phase : 2 - 2 * phase;
    place(swing * (twoSided ? wave - 0.5f : wave));
}

void ActionShake::stop() {
    if (getTarget())
        place({});
    IntervalAction::stop();
}

ActionShake* ActionShake::clone() const {
    return engine::autoreleased(new ActionShake(*this));
}

} // namespace qelvo
