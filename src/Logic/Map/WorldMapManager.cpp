#include "Logic/Map/WorldMapManager.h"

#include "Foundation/Device/Device.h"
#include "platform/Map/Gps.h"

namespace qelvo {

void WorldMapManager::openGps() {
    if (Gps* gps = Device::getCurrentDevice()->getGps())
        gps->openGps();
}

void WorldMapManager::closeGps() {
    if (Gps* gps = Device::getCurrentDevice()->getGps())
        gps->closeGps();
}

} // namespace qelvo
