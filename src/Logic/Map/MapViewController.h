#pragma once

#include "Engine/Nodes/Layer.h"
#include "Foundation/Alive.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Map/MapObjBase.h"
#include "Logic/Map/UITiledView.h"

#include <vector>

namespace qelvo {

class MapManager;

/// The tiled view of the street map. Its frames drive the loading of tiles.
class MapView : public UITiledView {
public:
    std::function<void(float dt)> onFrame;

    void update(float dt) override;
};

/// Shows a map manager's map, keeps objects on their places while it moves, and turns pinches into zoom
/// levels. Null objects are ignored everywhere.
class MapViewController : private UITiledViewDataSource, private MapObjPositionProvider {
public:
    explicit MapViewController(MapManager& manager);
    virtual ~MapViewController();

    /// Once, before the view is shown. The map begins at the default location.
    virtual void initWithViewSize(engine::Size size);
    virtual void viewWillAppear() {}
    virtual void viewWillDisappear() {}

    /// Holds the map and, above it, the object layer.
    engine::Layer* getView() const { return view.get(); }
    engine::Layer* getObjLayer() const { return objLayer.get(); }
    MapManager& getMapManager() const { return manager; }
    void setMapTouchPriority(int priority) { map->setTouchPriority(priority); }

    MapPoint getViewPortPosition() const { return map->getViewPortPosition(); }
    void resetMapCenter(const LocationCoordinate& location);
    void resetMapCenter(const LocationCoordinate& location, int zoomLevel);

    void refreshMapTextures() { map->refreshTiledTextures(); }
    void clearMapTextures() { map->clearTiledTextures(); }
    void clearMapWithDefaultTexture() { map->clearTiledWithDefaultTexture(); }

    /// Shows an object that stays where it is on the screen.
    void addToObjLayer(MapObjBase* object);
    /// Shows an object at its absolute position. The controller doesn't own it.
    void pinToObjLayer(MapObjBase* object);
    void removePinnedObj(MapObjBase* object);
    void updatePinnedObjLocation(MapObjBase* object, const LocationCoordinate& location);

protected:
    virtual void processViewPortMovingEvent() { placePinnedObjs(); }
    /// The map has come to rest after a drag.
    virtual void processViewPortMoveEndEvent() {}
    virtual void processPinchingEvent(float scale);
    virtual void processPinchEndEvent() { placePinnedObjs(); }

    Subscriptions subscriptions;

private:
    void buildLayers(engine::Size size);
    void installListeners();
    void zoomTo(LocationCoordinate center, int zoomLevel, float scale);
    void placePinnedObjs();

    void getTextureWithGID(const TileGID& gid) override;
    engine::Texture* getDefaultTexture() override;
    engine::Size getTileSize() override;
    int getVisibleTileRow() override;
    int getVisibleTileColumn() override;

    void refreshObjPosition(MapObjBase& object) override;
    void forgetObj(MapObjBase& object) override;

    MapManager& manager;
    engine::Ref<engine::Layer> view, objLayer;
    engine::Ref<MapView> map;
    std::vector<MapObjBase*> pinned;
    Alive alive; // the manager outlives its controller
};

} // namespace qelvo
