#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Map/MapPoint.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <functional>

namespace qelvo {

/// A map service: pictures of map tiles, and where places lie on the tiled map. Its screen points are pixels
/// of the whole map at a zoom level.
class MapService {
public:
    virtual ~MapService() = default;

    virtual void setContainerSize(float width, float height) = 0;

    /// The picture comes to `tileReceiver` in a later frame.
    virtual void getTileData(const TileGID& tile) = 0;
    /// Gets the bytes of a picture file, which it has to copy, their number, the tile and a tag.
    std::function<void(const void*, int, const TileGID&, int)> tileReceiver;

    virtual TileGID getTiledGIDWithLocation(const LocationCoordinate& location, int zoom) = 0;
    virtual MapPoint locationToScreenPoint(const LocationCoordinate& location, int zoom) = 0;
    virtual LocationCoordinate screenPointToLocation(const MapPoint& point, int zoom) = 0;
};

/// The map service of the Java side.
class AMapAPI : public MapService,
                public Singleton<AMapAPI, AMapAPI>,
                private virtual FinalClass<AMapAPI, true> {
public:
    void setContainerSize(float width, float height) override;
    void getTileData(const TileGID& tile) override;
    TileGID getTiledGIDWithLocation(const LocationCoordinate& location, int zoom) override;
    MapPoint locationToScreenPoint(const LocationCoordinate& location, int zoom) override;
    LocationCoordinate screenPointToLocation(const MapPoint& point, int zoom) override;
};

} // namespace qelvo
