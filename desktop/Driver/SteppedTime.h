#pragma once

namespace qelvo::desktop {
class World;
}

/// Time that passes only from frame to frame, so that a run is alike every time and on any machine.
namespace desktop {

constexpr double stepSeconds = 1.0 / 60;

/// Gives all chances a seed, and sets the date to a Wednesday at noon.
void fix_chances_and_date(long long seed);

/// Waits for what the server and the workers still have to do, and moves the stopped clock on by one frame.
/// `world` is null for a server that isn't ours.
void step_time(qelvo::desktop::World* world);

} // namespace desktop
