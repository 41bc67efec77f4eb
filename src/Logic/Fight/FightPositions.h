#pragma once

#include "Core/Protocols/Messages/Fights/Fight.h"
#include "Engine/Base/Geometry.h"

#include <array>

namespace qelvo {

/// Where the fighters stand on the fight map. Each stage lies further to the right.
struct FightPositions {
    using Points = std::array<engine::Point, 1 + FIGHT_SLOTS>; // the character first

    int stageDistance = 1;
    int moveSpeed = 1; // of the walk to the next stage, in points a second
    Points offense{}, defense{};

    /// Slots run from -1, the character, to 5.
    engine::Point getFightPosition(int side, int stage, int slot) const {
        const Points& points = side == SIDE_OFFENSE ? offense : defense;
        return points[static_cast<size_t>(slot + 1)] + engine::Point{stageOffset(stage), 0};
    }
    engine::Point getTeamCenterPoint(int side, int stage) const {
        return (getFightPosition(side, stage, 1) + getFightPosition(side, stage, 4)) / 2;
    }
    float stageOffset(int stage) const {
        return static_cast<float>(stage) * static_cast<float>(stageDistance);
    }
};

} // namespace qelvo
