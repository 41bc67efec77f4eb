#pragma once

#include "films/Props.h"

namespace films {

constexpr int pictureRate = 30; // a second
constexpr double filmLength = 15;

/// One moment of the crossing to Sunny Isle, four bytes a pixel. The hero's is empty when it looks like hers.
struct Moment {
    std::vector<uint8_t> heroine, hero;
};
Moment paint_moment(const Props& props, double seconds);

} // namespace films
