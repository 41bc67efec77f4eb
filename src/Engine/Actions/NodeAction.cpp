#include "Engine/Actions/NodeAction.h"

namespace qelvo::engine {

float IntervalAction::step(float dt) {
    elapsed_ += dt;
    if (elapsed_ < duration_) {
        update(static_cast<float>(elapsed_ / duration_));
        return -1;
    }
    // Worked out first: the last update may start this action anew.
    const double left = elapsed_ - duration_;
    update(1);
    return static_cast<float>(left);
}

} // namespace qelvo::engine
