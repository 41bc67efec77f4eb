#pragma once

namespace qelvo {

/// The street map around the player. There is none so far.
class WorldMapManager {
public:
    void openGps() {}
    void closeGps() {}
    void clearTileTextureCache() {}
};

} // namespace qelvo
