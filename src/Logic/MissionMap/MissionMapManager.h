#pragma once

#include "Engine/Base/Geometry.h"
#include "Foundation/FinalClass.h"

#include <functional>
#include <map>
#include <string>

namespace qelvo {

/// Where an area lies: as an island on the island map, and as a part of the detail map.
struct IslandAreaInfo {
    engine::Point position;       // the island's centre
    engine::Point detailPosition; // what the detail map shows first
    float detailLeft = 0, detailRight = 0, detailBottom = 0, detailTop = 0;
    std::string img; // the island's shape, for touches
};

/// The table of the islands.
class MissionMapManager : private virtual FinalClass<MissionMapManager, true> {
public:
    void init() { initIslandConfig(); }

    /// By ascending id.
    void getAllIslandAreaInfo(const std::function<void(int id, const IslandAreaInfo&)>& visit) const;
    /// All zero for an unknown id.
    const IslandAreaInfo& getIslandAreaInfo(int id) const;

    /// The area's detail map opens at this point from now on.
    void setIslandAreaPosition(int id, engine::Point detailPosition);
    /// And again where the table says.
    void resetIslandAreaPosition(int id);

private:
    void initIslandConfig();

    std::map<int, IslandAreaInfo> areas;
    std::map<int, engine::Point> tablePositions;
};

} // namespace qelvo
