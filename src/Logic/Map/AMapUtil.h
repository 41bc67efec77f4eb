#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Map/MapPoint.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Singleton.h"

#include <functional>

namespace qelvo::engine {
class Texture;
} // namespace qelvo::engine

namespace qelvo {

class AMapAPI;

/// The geometry of the street map at its present zoom level, and the way to its tiles. At level z the map has
/// 2^z tiles a side.
class AMapUtil : public Singleton<AMapUtil, AMapUtil>, private virtual FinalClass<AMapUtil, true> {
public:
    AMapUtil();
    ~AMapUtil();

    void updateZoomLevel(int level);
    int getZoomLevel() const { return zoomLevel; }
    engine::Size getTileSize() const { return {256, 256}; }
    engine::Size getEntireMapSize() const;

    TileGID getTiledGIDWithLocation(const LocationCoordinate& location) const;
    MapPoint locationToScreenPoint(const LocationCoordinate& location) const;
    LocationCoordinate screenPointToLocation(const MapPoint& point) const;

    /// The texture comes to `tileTextureListener` in a later frame, or never.
    void getTextureWithGID(const TileGID& gid);

    /// Takes a reference of its own to keep the texture.
    std::function<void(const TileGID&, engine::Texture*)> tileTextureListener;
    /// The zoom level has changed.
    std::function<void(engine::Size tilesPerSide, engine::Size mapSize)> mapSizeListener;

private:
    engine::Size getTilesPerSide() const;
    void onTileReceived(const void* bytes, int count, const TileGID& gid);

    AMapAPI& service;
    int zoomLevel = 0;
};

/// The street map's conversions, for those who hold no map manager.
namespace gps_coord_assist {

int getZoomLevel();
MapPoint locationToScreenPoint(const LocationCoordinate& location);
LocationCoordinate screenPointToLocation(const MapPoint& point);

} // namespace gps_coord_assist

} // namespace qelvo
