#pragma once

#include "Core/Map/MapPoint.h"
#include "Engine/Base/Counted.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Map/TileLoadQueue.h"

#include <map>
#include <optional>

namespace qelvo::engine {
class Texture;
} // namespace qelvo::engine

namespace qelvo {

class AMapUtil;

/// The model behind a view of the street map: gets its tiles from the map service, keeps those around the
/// centre, and switches the GPS. Map points are those of the present zoom level.
class MapManager {
public:
    /// The new level; also when it is the same as before.
    Event<int> onZoomLevelChanged;

    MapManager();
    virtual ~MapManager();

    virtual void openGps();
    virtual void closeGps();

    virtual void updateZoomLevel(int level);
    int getZoomLevel() const;
    engine::Size getTileSize() const;
    engine::Size getEntireMapSize() const;
    int getVisibleMapRow() const { return 5; }
    int getVisibleMapColumn() const { return 7; }
    void setMapRowColumnChangedListener(
        std::function<void(engine::Size tilesPerSide, engine::Size mapSize)> listener);

    TileGID getTiledGIDWithLocation(const LocationCoordinate& location) const;
    MapPoint locationToScreenPoint(const LocationCoordinate& location) const;
    LocationCoordinate screenPointToLocation(const MapPoint& point) const;

    /// The view tells where its middle is.
    void setViewPortPosition(const MapPoint& position) { viewport = position; }
    LocationCoordinate getScreenCenterLocation() const { return screenPointToLocation(viewport); }
    /// Where the map opens before the GPS has spoken.
    LocationCoordinate getDefaultLocation();

    // Tiles.

    virtual engine::Texture* getDefaultTexture();
    void setReceiveTextureCallback(std::function<void(const TileGID&, engine::Texture*)> callback);
    /// The texture comes to the callback: at once when it is known, else when the tile has had its turn.
    void loadTextureWithGID(const TileGID& gid);
    void setCenterGID(const TileGID& gid) { queue.setCenter(gid); }
    /// Once a frame.
    void updateLoadQueue(float dt);
    void clearTileTextureCache();
    size_t getCachedTileCount() const { return cache.size(); }

protected:
    Subscriptions subscriptions;

private:
    void insertTile(const TileGID& gid, engine::Texture* texture);

    AMapUtil& geometry;
    MapPoint viewport;
    std::optional<LocationCoordinate> defaultLocation;
    TileLoadQueue queue;
    std::map<TileGID, engine::Ref<engine::Texture>> cache;
    std::function<void(const TileGID&, engine::Texture*)> receiveTexture;
};

} // namespace qelvo
