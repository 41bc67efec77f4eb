/*
 * Shows the frames of an animation on a sprite as time passes. A finite animation runs through the
 * base step, which turns time into a progress for `update`; an endless one keeps its own clock in
 * `step`. Both meet in `show`, which picks the frame.
 */
#include "Engine/Actions/Animate.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"

#include <limits>

namespace qelvo::engine {

bool Animate::init(Animation* animation) {
    if (!animation)
        return false;
    animation_ = animation;
    return initWithDuration(animation->getLoops() == Animation::endless
                                ? std::numeric_limits<float>::infinity()
                                : animation->getDuration() * static_cast<float>(animation->getLoops()));
}

void Animate::startWithTarget(Node* target) {
    IntervalAction::startWithTarget(target);
    sprite_ = dynamic_cast<Sprite*>(target);
    // Forgotten, so that a new run sets its first frame even if the last run ended on the same
    // one.
    shown_ = nullptr;
}

float Animate::step(float dt) {
    if (animation_->getLoops() != Animation::endless)
        return IntervalAction::step(dt);

    const double pass = animation_->getDuration();
    // Wrapped to one pass, so the clock stays small however long it plays.
    elapsed_ = pass > 0 ? std::fmod(elapsed_ + dt, pass) : 0;
    show(pass > 0 ? elapsed_ / animation_->getDelayPerFrame() : 0);
    return -1;
}

void Animate::update(float progress) {
    const auto frames = static_cast<double>(animation_->getFrames().size()) * animation_->getLoops();
    // Held at the last frame: 4 frames in 2 loops make 8, and progress 1 gives 7, so index 3,
    // where 8 would wrap to the first.
    show(std::clamp<double>(progress * frames, 0, std::max(frames - 1, 0.)));
}

void Animate::show(double framesPassed) {
    const auto& frames = animation_->getFrames();
    if (!sprite_ || frames.empty())
        return;
    // Rounding must not hold a frame back that is due now.
    SpriteFrame* frame = frames[static_cast<size_t>(framesPassed + 1e-3) % frames.size()].get();
    if (frame == shown_)
        return;
    shown_ = frame;
    sprite_->setDisplayFrame(frame);
}

Animate* Animate::clone() const {
    return create<Animate>(animation_.get());
}

IntervalAction* animate(Animation* animation) {
    return create<Animate>(animation);
}

} // namespace qelvo::engine
