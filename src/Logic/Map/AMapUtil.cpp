/*
 * Turns map service calls into textures and coordinates for one zoom level. The level held here
 * goes into each conversion, so map points from before a change of level no longer fit afterwards.
 * Tiles are asked for by `getTextureWithGID` and come back through the service's receiver, which
 * decodes them and passes them to the texture listener.
 */
#include "Logic/Map/AMapUtil.h"

#include "Engine/Textures/Textures.h"
#include "Foundation/Calls.h"
#include "platform/Map/AMapAPI.h"

#include <cmath>

namespace qelvo {

AMapUtil::AMapUtil() : service(AMapAPI::getSingleton()) {
    // The receiver captures `this`, so the destructor has to take it away again.
    service.tileReceiver = [this](const void* bytes, int count, const TileGID& gid, int) {
        onTileReceived(bytes, count, gid);
    };
}

AMapUtil::~AMapUtil() {
    service.tileReceiver = nullptr;
}

void AMapUtil::updateZoomLevel(int level) {
    if (level == zoomLevel)
        return;

    // Set before the sizes are computed, since they derive from it. At level 9 there are 2^9 = 512
    // tiles a side, and 512 * 256 makes the map 131072 points wide.
    zoomLevel = level;
    const engine::Size size = getEntireMapSize();
    service.setContainerSize(size.width, size.height);
    call_copy(mapSizeListener, getTilesPerSide(), size);
}

engine::Size AMapUtil::getTilesPerSide() const {
    const float tiles = std::ldexp(1.f, zoomLevel);
    return {tiles, tiles};
}

engine::Size AMapUtil::getEntireMapSize() const {
    return getTileSize() * getTilesPerSide().width;
}

TileGID AMapUtil::getTiledGIDWithLocation(const LocationCoordinate& location) const {
    return service.getTiledGIDWithLocation(location, zoomLevel);
}

MapPoint AMapUtil::locationToScreenPoint(const LocationCoordinate& location) const {
    return service.locationToScreenPoint(location, zoomLevel);
}

LocationCoordinate AMapUtil::screenPointToLocation(const MapPoint& point) const {
    return service.screenPointToLocation(point, zoomLevel);
}

void AMapUtil::getTextureWithGID(const TileGID& gid) {
    service.getTileData(gid);
}

void AMapUtil::onTileReceived(const void* bytes, int count, const TileGID& gid) {
    const std::span file(static_cast<const uint8_t*>(bytes), static_cast<size_t>(count));
    // Bytes that give no texture are dropped without a word to the listener. The reference held
    // here ends with the block, so a listener that wants the texture later needs its own.
    if (const auto texture = engine::Textures::instance().loadFromMemory(file))
        call_copy(tileTextureListener, gid, texture.get());
}

int gps_coord_assist::getZoomLevel() {
    return AMapUtil::getSingleton().getZoomLevel();
}

MapPoint gps_coord_assist::locationToScreenPoint(const LocationCoordinate& location) {
    return AMapUtil::getSingleton().locationToScreenPoint(location);
}

LocationCoordinate gps_coord_assist::screenPointToLocation(const MapPoint& point) {
    return AMapUtil::getSingleton().screenPointToLocation(point);
}

} // namespace qelvo
