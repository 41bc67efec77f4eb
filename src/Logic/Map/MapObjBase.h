#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Map/MapPoint.h"

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class MapObjBase;

/// Who puts pinned objects on their places on the screen.
class MapObjPositionProvider {
public:
    virtual void refreshObjPosition(MapObjBase& object) = 0;
    /// The object is being destroyed; its node has gone already.
    virtual void forgetObj(MapObjBase& object) = 0;

protected:
    ~MapObjPositionProvider() = default;
};

/// Anything that can be pinned to a place on the street map. It unpins itself when it is destroyed.
class MapObjBase {
public:
    MapObjBase() = default;
    MapObjBase(const MapObjBase&) = delete;
    MapObjBase& operator=(const MapObjBase&) = delete;
    virtual ~MapObjBase() {
        if (provider)
            provider->forgetObj(*this);
    }

    /// The node that shows the object.
    virtual engine::Node* getObjNode() = 0;

    /// Only stored: `MapViewController::updatePinnedObjLocation` moves an object.
    virtual void setLocation(const LocationCoordinate& newLocation) { location = newLocation; }
    virtual const LocationCoordinate& getLocation() const { return location; }
    /// The location's map point at the present zoom level.
    virtual void setAbsolutePosition(const MapPoint& position) { absolutePosition = position; }
    virtual const MapPoint& getAbsolutePosition() const { return absolutePosition; }

    void setPositionProvider(MapObjPositionProvider* newProvider) { provider = newProvider; }
    /// Puts the node where the absolute position says, if the object is pinned.
    void refreshObjPosition() {
        if (provider)
            provider->refreshObjPosition(*this);
    }

private:
    LocationCoordinate location;
    MapPoint absolutePosition;
    MapObjPositionProvider* provider = nullptr;
};

} // namespace qelvo
