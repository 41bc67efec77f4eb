#pragma once

#include "Engine/Nodes/Node.h"

#include <string>

namespace qelvo {

/// The place where a fight is played. It is empty so far.
class FightMap : public engine::Node {
public:
    /// A row of the table of fight maps.
    struct MapInfo {
        int mapId = 0;
        int musicId = 1;
        std::string near, far; // pictures
        float nearScale = 1, farScale = 1;
        int weatherId = 0;
    };

    void initWithMapInfo(const MapInfo&) {}
    void clearMapInfo() {}
    void showMask(bool) {}
};

} // namespace qelvo
