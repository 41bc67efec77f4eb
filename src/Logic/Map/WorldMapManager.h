#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Foundation/Event.h"

namespace qelvo {

/// The street map around the player. There is none so far, but the phone already looks where it is.
class WorldMapManager {
public:
    /// The player has come to another place.
    Event<const LocationCoordinate&> onLocationChanged;

    void openGps();
    void closeGps();
    void clearTileTextureCache() {}
};

} // namespace qelvo
