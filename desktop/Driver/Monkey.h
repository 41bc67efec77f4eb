#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/Random.h"
#include "desktop/Driver/Step.h"

#include <array>
#include <map>
#include <optional>
#include <set>
#include <string>

namespace desktop {

/// A player who has never held a phone: taps, drags and types at random, with two fingers, in the middle of
/// every transition. It likes best what it hasn't tried yet. The same seed plays alike.
class Monkey {
public:
    enum class Aim { deeper, out };

    Monkey(long long seed, Aim aim) : random(seed), aim(aim) {}

    /// Does what it likes before a frame.
    void play();
    /// Takes its fingers off the screen.
    void rest();

private:
    void useFinger(int id);
    void useKeys();
    qelvo::engine::Point somewhere();

    qelvo::RandomNumberGenerator random;
    Aim aim;
    std::array<std::optional<qelvo::engine::Point>, 2> fingers; // where they touch
    std::map<std::string, int> tries;                           // by kind of target
    int idleFrames = 0;
};

/// `monkey SEED SECONDS`, and `escape SEED`, which fails when the player is locked in.
Step read_monkey_step(const std::string& verb, const Words& words);

/// By name, also those that a full window hides.
std::set<std::string> stacked_windows();

} // namespace desktop
