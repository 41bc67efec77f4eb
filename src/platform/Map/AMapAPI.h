#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Map/MapPoint.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <functional>

namespace qelvo {

/// The map service: pictures of map tiles, and where places lie on the tiled map. Its screen points are
/// pixels of the whole map at a zoom level.
class AMapAPI : public Singleton<AMapAPI, AMapAPI>, private virtual FinalClass<AMapAPI, true> {
public:
    void setContainerSize(float width, float height);

    /// The picture comes to `tileReceiver` in a later frame.
    void getTileData(const TileGID& tile);
    /// Gets the bytes of a picture file, which it has to copy, their number, the tile and a tag.
    std::function<void(const void*, int, const TileGID&, int)> tileReceiver;

    TileGID getTiledGIDWithLocation(const LocationCoordinate& location, int zoom);
    MapPoint locationToScreenPoint(const LocationCoordinate& location, int zoom);
    LocationCoordinate screenPointToLocation(const MapPoint& point, int zoom);
};

} // namespace qelvo
