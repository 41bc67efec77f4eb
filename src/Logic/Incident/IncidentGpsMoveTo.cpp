/*
 * Moves a map figure by interpolating between two screen points and writing the result back as a
 * location. startWithTarget records where the figure stands, and update converts both ends again
 * whenever the zoom level differs from the one they were made for.
 */
#include "Logic/Incident/IncidentGpsMoveTo.h"

#include "Logic/Map/AMapUtil.h"
#include "Logic/Map/MapObjBase.h"

namespace qelvo {

IncidentGpsMoveTo* IncidentGpsMoveTo::create(
    MapObjBase* object, float duration, const LocationCoordinate& target) {
    auto* action = engine::autoreleased(new IncidentGpsMoveTo);
    return object && action->initWithDuration(object, duration, target) ? action : nullptr;
}

bool IncidentGpsMoveTo::initWithDuration(
    MapObjBase* object, float duration, const LocationCoordinate& target) {
    mapObj = object;
    targetLocation = target;
    return IntervalAction::initWithDuration(duration);
}

IncidentGpsMoveTo* IncidentGpsMoveTo::clone() const {
    return engine::autoreleased(new IncidentGpsMoveTo(*this));
}

void IncidentGpsMoveTo::startWithTarget(engine::Node* node) {
    IntervalAction::startWithTarget(node);
    // Forgets the points of an earlier run, so that update makes them anew at the first zoom level
    // other than 0.
    zoomLevel = 0;
    if (mapObj)
        startLocation = mapObj->getLocation();
}

void IncidentGpsMoveTo::update(float progress) {
    if (!mapObj)
        return;

    if (zoomLevel != gps_coord_assist::getZoomLevel()) {
        zoomLevel = gps_coord_assist::getZoomLevel();
        startPoint = gps_coord_assist::locationToScreenPoint(startLocation);
        endPoint = gps_coord_assist::locationToScreenPoint(targetLocation);
    }

    // With x going from 100 to 300, a progress of 0.25 gives 150.
    const MapPoint point = startPoint + (endPoint - startPoint) * progress;
    mapObj->setLocation(gps_coord_assist::screenPointToLocation(point));
    mapObj->setAbsolutePosition(point);
    mapObj->refreshObjPosition();
}

} // namespace qelvo
