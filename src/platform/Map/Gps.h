#pragma once

#include "Core/Map/LocationCoordinate.h"
#include "Foundation/Event.h"

namespace qelvo {

/// Tells where the player is. The device has one: `Device::getGps`.
class Gps {
public:
    virtual ~Gps() = default;

    // False when there is nothing to switch.
    virtual bool openGps() = 0;
    virtual bool closeGps() = 0;

    Event<Gps&, const LocationCoordinate&> onLocationUpdated;
};

/// The phone's own GPS.
class AndroidGps : public Gps {
public:
    bool openGps() override;
    bool closeGps() override;
};

} // namespace qelvo
