#pragma once

#include "pictures/Paint/Canvas.h"

namespace pictures {

/// The island on a summer morning, seen from a hill above the sea. 1136 × 640.
Canvas landscape();

} // namespace pictures
