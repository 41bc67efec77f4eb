#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Core/Map/MapPoint.h"
#include "Engine/Actions/NodeAction.h"

namespace qelvo {

class MapObjBase;

/// Carries a figure of the street map to a location, in a straight line, however the map zooms meanwhile.
class IncidentGpsMoveTo : public engine::IntervalAction {
public:
    /// Autoreleased; null without an object. The object isn't retained: run the action on its own node.
    static IncidentGpsMoveTo* create(MapObjBase* object, float duration, const LocationCoordinate& target);
    bool initWithDuration(MapObjBase* object, float duration, const LocationCoordinate& target);

    void startWithTarget(engine::Node* node) override;
    void update(float progress) override;
    IncidentGpsMoveTo* clone() const override;

private:
    MapObjBase* mapObj = nullptr;
    LocationCoordinate startLocation, targetLocation;
    int zoomLevel = 0; // of the two points
    MapPoint startPoint, endPoint;
};

} // namespace qelvo
