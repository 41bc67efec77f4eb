#include "Logic/Map/EaseStop.h"

#include "Foundation/Calls.h"

#include <cmath>
#include <numbers>

namespace qelvo {

namespace {

constexpr float duration = 1;
constexpr float reach = 0.4f; // the whole way is as long as so many seconds at the first velocity
constexpr float standstill = 0.001f;

} // namespace

void EaseStop::start(engine::Point startVelocity) {
    velocity = startVelocity;
    remaining = duration;
    running = true;
}

void EaseStop::update(float dt) {
    // A frame without time would look like the standstill.
    if (!running || dt <= 0)
        return;

    remaining -= dt;
    const float factor = dt * (1 - std::cos(std::numbers::pi_v<float> * remaining)) * reach;
    call_copy(onStep, velocity * factor);

    if (factor < standstill || remaining <= 0) {
        running = false;
        call_copy(onFinished);
    }
}

} // namespace qelvo
