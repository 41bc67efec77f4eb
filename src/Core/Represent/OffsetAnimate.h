#pragma once

#include "Engine/Actions/Animate.h"

namespace qelvo {

/// Plays an animation that may begin part-way through. Copies begin at the start.
class OffsetAnimate : public engine::Animate {
public:
    /// Seconds into the animation; 0 is the start.
    void setStart(float seconds) { start = seconds; }

    void startWithTarget(engine::Node* target) override {
        Animate::startWithTarget(target);
        elapsed_ = start;
    }

private:
    float start = 0;
};

} // namespace qelvo
