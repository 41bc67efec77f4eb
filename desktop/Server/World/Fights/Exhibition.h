#pragma once

#include "desktop/Server/World/Fights/Fight.h"

namespace qelvo::desktop {

/// A fight between made-up teams, another for each seed: one to three stages, with souls, sometimes with
/// reserves. Between them they use every pet and every skill. For tours, tests and benchmarks.
FightSetup exhibition(int seed);

} // namespace qelvo::desktop
