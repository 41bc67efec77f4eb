#pragma once

namespace qelvo {

/// What holds a figure of a map. The numbers are those of the tables.
enum class IncidentContainerLayer {
    none = 0,
    // Of the island map.
    highSky = 1,
    lowSky = 2,
    ocean = 3,

    detailMap = 4,
    fightMap = 5,
    /// Pinned to the streets: x is a latitude there and y a longitude.
    worldMap = 6,
};

} // namespace qelvo
