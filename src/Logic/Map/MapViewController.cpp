/*
 * Joins the tiled view, the map manager and the objects pinned to the map. The view asks here for
 * tiles and reports its movements, which go on to the manager as centre tile and viewport.
 * Pinching changes the view's scale until it passes a limit, and then `zoomTo` swaps the level and
 * resets the scale. Pinned objects keep a location and a map point: the point is recomputed when
 * the level changes, while moving and scaling only need the node to be placed again.
 */
#include "Logic/Map/MapViewController.h"

#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/Map/MapManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

namespace {

// Pinching stops at these levels, but `resetMapCenter` with a level takes whatever it is given.
constexpr int farthestZoomLevel = 5, closestZoomLevel = 17;
/// A pinch goes on from one level to the next when the scale passes 1 or 2, so it has to be able to.
constexpr float minScale = 0.999f, maxScale = 2.001f;

engine::Sprite* make_mask(engine::Size size) {
    auto* mask = engine::create<engine::Sprite>();
    load_picture_key(mask, "MAP_MASK");
    // A picture without a size would make the scale a division by zero, so it stays unscaled.
    if (const engine::Size own = mask->getContentSize(); own.width > 0 && own.height > 0) {
        mask->setScaleX(size.width / own.width);
        mask->setScaleY(size.height / own.height);
    }
    mask->setPosition(size.width / 2, size.height / 2);
    return mask;
}

} // namespace

void MapView::update(float dt) {
    // The view moves first, so `onFrame` works with this frame's position.
    UITiledView::update(dt);
    if (onFrame)
        onFrame(dt);
}

MapViewController::MapViewController(MapManager& manager)
    : manager(manager), view(engine::create<engine::Layer>()), objLayer(engine::create<engine::Layer>()),
      map(engine::create<MapView>()) {}

MapViewController::~MapViewController() {
    // Objects may outlive the controller. Without this, their destructors would call `forgetObj`
    // on one that is gone.
    for (MapObjBase* object : pinned)
        object->setPositionProvider(nullptr);
    map->setFlingEndListener(nullptr);
    map->setPinchEndListener(nullptr);
    map->removeFromParent();
}

void MapViewController::initWithViewSize(engine::Size size) {
    buildLayers(size);
    installListeners();
    // Comes after the listeners, so that whatever this first move reports can reach the manager.
    resetMapCenter(manager.getDefaultLocation());
}

// The order of the children is the order of drawing: the map lies lowest, the mask covers it, and
// the pinned objects stand above the mask.
void MapViewController::buildLayers(engine::Size size) {
    view->setContentSize(size);

    map->setContentSize(size);
    map->initWithDataSource(this);
    map->setEntireMapSize(manager.getEntireMapSize());
    map->setZLevel(manager.getZoomLevel());
    map->setContentViewScale(1);
    map->setMinContentViewScale(minScale);
    map->setMaxContentViewScale(maxScale);
    view->addChild(map.get());

    view->addChild(make_mask(size));

    objLayer->setContentSize(size);
    view->addChild(objLayer.get());
}

void MapViewController::installListeners() {
    map->setFlingEndListener([this] { processViewPortMoveEndEvent(); });
    // The manager's load queue and cache both go by this centre, so tiles are fetched and kept
    // around what is on the screen.
    subscriptions.listen(map->onCenterTileChanged, [this](const TileGID& gid) { manager.setCenterGID(gid); });
    subscriptions.listen(map->onViewPortMoved, [this] {
        manager.setViewPortPosition(getViewPortPosition());
        processViewPortMovingEvent();
    });
    map->setPinchingListener([this](float, float scale) { processPinchingEvent(scale); });
    map->setPinchEndListener([this] { processPinchEndEvent(); });

    const auto hideUnderFullWindow = [this](bool covered) { view->setVisible(!covered); };
    subscriptions.listen(client().uiSystem.fullWndShownEvent, hideUnderFullWindow);
    subscriptions.listen(client().uiSystem.fullWndClosedEvent, hideUnderFullWindow);

    // The manager isn't owned here and keeps these two callbacks, so they are tied to `alive` and
    // do nothing once the controller has gone.
    manager.setMapRowColumnChangedListener(
        alive.only([this](engine::Size, engine::Size mapSize) { map->setEntireMapSize(mapSize); }));
    manager.setReceiveTextureCallback(alive.only(
        [this](const TileGID& gid, engine::Texture* texture) { map->updateTileTexture(gid, texture); }));
    map->onFrame = [this](float dt) { manager.updateLoadQueue(dt); };
}

// Moving and zooming

void MapViewController::resetMapCenter(const LocationCoordinate& location) {
    const MapPoint center = manager.locationToScreenPoint(location);
    // The point belongs to the manager's present level, so a change of level has to come before
    // this call.
    map->setViewPortPosition(center.x, center.y, false);
}

void MapViewController::resetMapCenter(const LocationCoordinate& location, int zoomLevel) {
    zoomTo(location, zoomLevel, 1);
}

void MapViewController::processPinchingEvent(float scale) {
    // A pinch moves the viewport too, and the next search has to know.
    manager.setViewPortPosition(getViewPortPosition());

    // One level closer the map is twice as large, so scale 2 goes on as scale 1, and the other way round.
    const int level = manager.getZoomLevel();
    // Both comparisons are strict, so the scale set by a change doesn't trigger the next one. From
    // level 9 a scale of 2.001 leads to level 10 at scale 1, and going below 1 there leads back to
    // level 9 at scale 2. At the last level either way the objects are merely placed again.
    if (scale > 2 && level < closestZoomLevel)
        zoomTo(manager.getScreenCenterLocation(), level + 1, 1);
    else if (scale < 1 && level > farthestZoomLevel)
        zoomTo(manager.getScreenCenterLocation(), level - 1, 2);
    else
        placePinnedObjs();
}

// The centre is given as a location because map points lose their meaning with the level. The
// manager changes first: this also resizes the map through its listener, and the conversions below
// then use the new level.
void MapViewController::zoomTo(LocationCoordinate center, int zoomLevel, float scale) {
    manager.updateZoomLevel(zoomLevel);
    map->setZLevel(manager.getZoomLevel());
    map->setContentViewScale(scale);
    resetMapCenter(center);

    // The stored map points are still those of the old level. One level closer they would lie at
    // half the distance from the map's origin that they should have.
    for (MapObjBase* object : pinned)
        updatePinnedObjLocation(object, object->getLocation());
}

// Objects

void MapViewController::addToObjLayer(MapObjBase* object) {
    // An object that is already in the layer isn't added a second time, so pinning may be
    // repeated.
    if (object && object->getObjNode()->getParent() != objLayer.get())
        objLayer->addChild(object->getObjNode());
}

void MapViewController::pinToObjLayer(MapObjBase* object) {
    if (!object)
        return;

    addToObjLayer(object);
    object->setPositionProvider(this);
    // Entered once however often it is pinned, since `forgetObj` and the loops over `pinned`
    // expect no duplicates.
    if (!contains(pinned, object))
        pinned.push_back(object);
    // Uses the map point that the object already has. One that has only been given a location
    // needs `updatePinnedObjLocation` to be placed rightly.
    refreshObjPosition(*object);
}

void MapViewController::removePinnedObj(MapObjBase* object) {
    if (!object)
        return;

    // Last: the layer may hold the object's only reference.
    forgetObj(*object);
    object->getObjNode()->removeFromParent();
}

// Also called from the destructor of `MapObjBase`, so it must not touch the node or any virtual
// method of the object. For an object that isn't pinned the erase finds nothing.
void MapViewController::forgetObj(MapObjBase& object) {
    object.setPositionProvider(nullptr);
    std::erase(pinned, &object);
}

void MapViewController::updatePinnedObjLocation(MapObjBase* object, const LocationCoordinate& location) {
    if (!object)
        return;

    // The location is kept along with the point, because `zoomTo` derives the point from it again
    // at each level.
    object->setLocation(location);
    object->setAbsolutePosition(manager.locationToScreenPoint(location));
    refreshObjPosition(*object);
}

// Enough while the level stays the same: the map points still hold, and only viewport or scale
// have changed.
void MapViewController::placePinnedObjs() {
    for (MapObjBase* object : pinned)
        refreshObjPosition(*object);
}

void MapViewController::refreshObjPosition(MapObjBase& object) {
    const engine::Size size = objLayer->getContentSize();
    // The viewport position is the map point in the middle of the screen. With it at x = 1000, an
    // object at 1100 and a scale of 1.5, the offset is 150, and in a layer 800 wide the node lands
    // at 400 + 150 = 550.
    const MapPoint offset =
        (object.getAbsolutePosition() - getViewPortPosition()) * map->getContentViewScale();
    object.getObjNode()->setPosition(offset.toPoint() + engine::Point{size.width / 2, size.height / 2});
}

// The tiled view's source

void MapViewController::getTextureWithGID(const TileGID& gid) {
    // The answer comes through the callback set in `installListeners`. For cached tiles and those
    // off the map that happens before this call returns, so the view must be able to take a
    // texture while it is still asking.
    manager.loadTextureWithGID(gid);
}

engine::Texture* MapViewController::getDefaultTexture() {
    return manager.getDefaultTexture();
}

engine::Size MapViewController::getTileSize() {
    return manager.getTileSize();
}

int MapViewController::getVisibleTileRow() {
    return manager.getVisibleMapRow();
}

int MapViewController::getVisibleTileColumn() {
    return manager.getVisibleMapColumn();
}

} // namespace qelvo
