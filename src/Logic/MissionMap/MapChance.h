#pragma once

#include "Foundation/Random.h"

namespace qelvo {

/// The one generator for all that lives on the maps. Generators that are made in the same moment begin alike,
/// and their fish would jump in step.
inline RandomNumberGenerator& map_chance() {
    static RandomNumberGenerator generator;
    return generator;
}

} // namespace qelvo
