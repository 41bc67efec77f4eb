/*
 * Passes each GPS fix on to the player, the server, the listeners and the search for nearby
 * players, in that order. Two flags hold back repeats: one lets a single report through per
 * opening, the other a single search in this object's life. The two switch methods hand their
 * target to a handler set from outside, then change the scene.
 */
#include "Logic/Map/WorldMapManager.h"

#include "Core/Protocols/Messages/Streets/NearbyPlayers.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/Device/Device.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "platform/Map/Gps.h"

namespace qelvo {

namespace {

void report_location(const LocationCoordinate& location) {
    RequestReportLocation request;
    request.set_latitude(location.latitudeInMillionths()).set_longitude(location.longitudeInMillionths());
    post<JsonObject>("/world/report_location", request, LogPlace("WorldMapManager"), nullptr, {});
}

} // namespace

WorldMapManager::WorldMapManager() {
    // A device without GPS gives null here, and onGpsFix is then never called.
    if (Gps* gps = Device::getCurrentDevice()->getGps())
        subscriptions.listen(
            gps->onLocationUpdated, [this](Gps&, const LocationCoordinate& location) { onGpsFix(location); });
}

void WorldMapManager::openGps() {
    MapManager::openGps();
    reportOnNextFix = true;
}

void WorldMapManager::closeGps() {
    MapManager::closeGps();
    // A fix that still comes in after closing updates the player and the listeners but isn't
    // reported.
    reportOnNextFix = false;
}

// The search flag is tested last, so a fix in another scene or while one player is shown doesn't
// use it up.
void WorldMapManager::onGpsFix(const LocationCoordinate& location) {
    client().player.setLocation(location);
    if (std::exchange(reportOnNextFix, false))
        report_location(location);
    onLocationChanged(location); // the map goes there, and the search asks for its middle
    // The search waits while a located player is shown, whom its result would replace.
    if (client().sceneManager.getRunningSceneName() == "world" && !call_copy(isFocused) &&
        std::exchange(searchOnNextFix, false))
        client().nearbyPlayerManager.requestNearbyPlayers(false);
}

void WorldMapManager::switchToWorldSceneWithCharacterInfo(const CharacterAvatarInfo& info) {
    call_copy(focusHandler, info);
    client().uiSystem.closeWnd("nearby_player_list");
    client().uiSystem.closeWnd("social");
    client().sceneManager.switchTo("world");
}

void WorldMapManager::switchToWorldSceneWithLocation(const LocationCoordinate& location, int zoomLevel) {
    call_copy(recenterHandler, location, zoomLevel);
    client().sceneManager.switchTo("world");
}

} // namespace qelvo
