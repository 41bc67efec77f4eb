#pragma once

#include "Engine/Base/Clock.h"
#include "Foundation/Time/Application.h"

namespace qelvo::test {

/// While it lives, time stands still but for `pass`, which also runs the game's timers frame by frame.
class GameTime {
public:
    GameTime() { engine::Clock::instance().setSpeed(0); }
    ~GameTime() { engine::Clock::instance().setSpeed(1); }

    void pass(double seconds) {
        constexpr double frame = 1.0 / 60;
        for (tick(); seconds > 0; seconds -= frame) {
            engine::Clock::instance().advance(frame);
            tick();
        }
    }
    /// Moves the clock by exactly this, without a tick.
    void advance(double seconds) { engine::Clock::instance().advance(seconds); }
    void tick() { Application::getSingleton().tick(); }
};

} // namespace qelvo::test
