#pragma once

#include "desktop/Driver/Step.h"

namespace qelvo::desktop {
class World;
}
namespace qelvo::engine {
class Window;
}

namespace desktop {

// Steps for what happens around a player; docs/tours.md lists them.
Step read_phone_step(
    const std::string& verb, const Words& words, qelvo::engine::Window* window); // null: no `lose`
Step read_world_step(const std::string& verb, const Words& words, qelvo::desktop::World& world);

} // namespace desktop
