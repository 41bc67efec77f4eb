#pragma once

#include "Engine/Base/Geometry.h"

#include <functional>

namespace qelvo {

/// A fling: slows to a stop along a cosine curve, within one second.
class EaseStop {
public:
    /// The way of one frame.
    std::function<void(engine::Point step)> onStep;
    /// Not for a fling that was stopped.
    std::function<void()> onFinished;

    /// In points a second.
    void start(engine::Point startVelocity);
    void stop() { running = false; }
    void update(float dt);

private:
    engine::Point velocity;
    float remaining = 0; // seconds
    bool running = false;
};

} // namespace qelvo
