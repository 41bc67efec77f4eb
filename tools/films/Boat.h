#pragma once

#include "films/Frame.h"

namespace films {

constexpr int boatWidth = 620, boatHeight = 620;

/// Behind the crew: mast, sail and ropes. The wind's `phase` goes from 0 to 1 and round again.
Canvas paint_sails(float phase);
/// Before the crew.
Canvas paint_hull();

} // namespace films
