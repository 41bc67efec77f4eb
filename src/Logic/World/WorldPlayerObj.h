#pragma once

#include "Logic/Map/MapObj.h"

#include <memory>

namespace qelvo::engine {
class Animate;
} // namespace qelvo::engine

namespace qelvo {

/// The player's own figure on the street map. It takes no taps.
class WorldPlayerObj : public MapObj {
public:
    bool init() override;

    /// Counts from the next `resume` on.
    virtual void setAnimation(int id) { animationId = id; }
    virtual void resume();
    /// Leaves it without a picture.
    virtual void stop();

private:
    int animationId = -1;
    std::shared_ptr<engine::Animate> animation;
};

} // namespace qelvo
