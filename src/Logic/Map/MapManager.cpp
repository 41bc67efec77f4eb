/*
 * Stands between a map view and the tile service: it answers tile requests from a cache or queues
 * them, and passes on zoom and coordinate questions. A request that has to wait is sent by
 * `updateLoadQueue`, and its texture returns through the geometry's listener into the cache and
 * then to the callback. The queue's centre decides which cached tiles stay, so the view must keep
 * it up to date.
 */
#include "Logic/Map/MapManager.h"

#include "Engine/Textures/Textures.h"
#include "Foundation/Calls.h"
#include "Foundation/Device/Device.h"
#include "Foundation/IO/File/PropertiesFile.h"
#include "Foundation/Log.h"
#include "Foundation/Values.h"
#include "Logic/Map/AMapUtil.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"
#include "platform/Map/Gps.h"

namespace qelvo {

namespace {

constexpr int firstZoomLevel = 9;

// Latitude and longitude stand in the file as whole millionths of a degree: 31230000 means 31.23.
// Without the file the result is a default-constructed location.
LocationCoordinate read_default_location() {
    PropertiesFile settings;
    if (!check(settings.open("common/settings/gpsmap/gpsmap_setting.txt"), LogPlace("MapManager")))
        return {};

    int latitude = 0, longitude = 0;
    settings.getInt(latitude, "default_latitude");
    settings.getInt(longitude, "default_longitude");
    return LocationCoordinate::fromMillionths(latitude, longitude);
}

// Columns and rows run from 0 to 2^z - 1, so at level 9 x = 511 is on the map and x = 512 is not.
bool is_on_map(const TileGID& gid) {
    const double tilesPerSide = std::ldexp(1.0, gid.z);
    return gid.x >= 0 && gid.y >= 0 && gid.x < tilesPerSide && gid.y < tilesPerSide;
}

} // namespace

MapManager::MapManager() : geometry(AMapUtil::getSingleton()) {
    // The geometry is shared and outlives its users' settings, so each new manager puts it back to
    // the first level.
    geometry.updateZoomLevel(firstZoomLevel);
    subscriptions.install(geometry.tileTextureListener, [this](const TileGID& gid, engine::Texture* texture) {
        insertTile(gid, texture);
        // The texture is passed on even if `insertTile` has just dropped it from the cache for
        // being too far out.
        call_copy(receiveTexture, gid, texture);
    });
}

MapManager::~MapManager() = default;

void MapManager::openGps() {
    if (Gps* gps = Device::getCurrentDevice()->getGps())
        gps->openGps();
}

void MapManager::closeGps() {
    if (Gps* gps = Device::getCurrentDevice()->getGps())
        gps->closeGps();
}

LocationCoordinate MapManager::getDefaultLocation() {
    // Not read with the manager's construction: package and updates aren't in place by then.
    if (!defaultLocation)
        defaultLocation = read_default_location();
    return *defaultLocation;
}

// Geometry

void MapManager::updateZoomLevel(int level) {
    // The geometry changes first, so that whoever hears the event already converts with the new
    // level.
    geometry.updateZoomLevel(level);
    onZoomLevelChanged(level);
}

int MapManager::getZoomLevel() const {
    return geometry.getZoomLevel();
}

engine::Size MapManager::getTileSize() const {
    return geometry.getTileSize();
}

engine::Size MapManager::getEntireMapSize() const {
    return geometry.getEntireMapSize();
}

void MapManager::setMapRowColumnChangedListener(std::function<void(engine::Size, engine::Size)> listener) {
    // There is one such listener, and a new one replaces the old. It hears of later changes and
    // isn't told the present size.
    geometry.mapSizeListener = std::move(listener);
}

TileGID MapManager::getTiledGIDWithLocation(const LocationCoordinate& location) const {
    return geometry.getTiledGIDWithLocation(location);
}

MapPoint MapManager::locationToScreenPoint(const LocationCoordinate& location) const {
    return geometry.locationToScreenPoint(location);
}

LocationCoordinate MapManager::screenPointToLocation(const MapPoint& point) const {
    return geometry.screenPointToLocation(point);
}

// Tiles

engine::Texture* MapManager::getDefaultTexture() {
    return engine::Textures::instance().load(
        client().imagePathConfig.getImageSrcPath("DEFAULT_TILE_TEXTURE"));
}

void MapManager::setReceiveTextureCallback(std::function<void(const TileGID&, engine::Texture*)> callback) {
    receiveTexture = std::move(callback);
}

// Places beyond the edge get the default picture at once and never reach the queue. Known tiles
// are answered within this call too, so the callback has to be ready before the first request.
void MapManager::loadTextureWithGID(const TileGID& gid) {
    if (!is_on_map(gid))
        call_copy(receiveTexture, gid, getDefaultTexture());
    else if (const auto* cached = find_in(cache, gid))
        call_copy(receiveTexture, gid, cached->get());
    else
        queue.push(gid);
}

void MapManager::updateLoadQueue(float dt) {
    // At most one tile is requested for each call, which spreads the loading over frames.
    if (const auto gid = queue.next(dt))
        geometry.getTextureWithGID(*gid);
}

void MapManager::insertTile(const TileGID& gid, engine::Texture* texture) {
    cache.insert_or_assign(gid, texture);

    // The neighbouring zoom levels stay wherever they lie, so that pinching back and forth loads nothing.
    std::erase_if(cache, [&center = queue.getCenter()](const auto& entry) {
        // With the centre at level 9, tiles of levels 8 and 10 stay regardless of place. Those of
        // level 9 or any level further off go unless `is_near_center` accepts them, which can hit
        // the tile just inserted.
        return std::abs(entry.first.z - center.z) != 1 && !is_near_center(entry.first, center);
    });
}

void MapManager::clearTileTextureCache() {
    cache.clear();
}

} // namespace qelvo
