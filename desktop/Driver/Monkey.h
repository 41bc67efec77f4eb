#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Random.h"

#include <array>
#include <optional>

namespace desktop {

/// A player who has never held a phone: taps, drags and types at random, with two fingers, in the middle of
/// every transition. The same seed plays alike.
class Monkey {
public:
    explicit Monkey(long long seed) : random(seed) {}

    /// Does what it likes before a frame.
    void play();
    /// Takes its fingers off the screen.
    void rest();

private:
    void useFinger(int id);
    qelvo::engine::Point somewhere();

    qelvo::RandomNumberGenerator random;
    std::array<std::optional<qelvo::engine::Point>, 2> fingers; // where they touch
};

} // namespace desktop
