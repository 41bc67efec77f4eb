/*
 * Puts the world map on the screen and ties it to the player's location. The map controller is
 * made with the scene and hears of location changes through `forEver`, until `destroyAll`. The two
 * standing windows, the GPS and the `whileShown` subscriptions start at entry and end at exit.
 */
#include "Logic/Scenes/WorldScene.h"

#include "Engine/Base/NotificationCenter.h"
#include "Foundation/Device/Device.h"
#include "Logic/Map/WorldMapManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/World/WorldMapController.h"

namespace qelvo {

namespace {

constexpr int musicId = 16;
constexpr char newContext[] = "event_come_to_foreground";

} // namespace

WorldScene::WorldScene() = default;
WorldScene::~WorldScene() = default;

void WorldScene::initOnce() {
    map = std::make_unique<WorldMapController>(client().worldMapManager);
    map->initWithViewSize(getContentSize());
    addChild(map->getView());
    // Kept apart from `whileShown`, so the map follows the player even while another scene is on.
    forEver.listen(client().worldMapManager.onLocationChanged,
        [this](const LocationCoordinate& location) { map->updatePlayerLocation(location); });
}

void WorldScene::destroyAll() {
    // Goes first, so that no location change reaches the map once its view has left the scene.
    forEver.clear();
    Scene::destroyAll();
}

void WorldScene::onEnterScene() {
    client().uiSystem.openWnd("uibasecamp");
    client().uiSystem.openWnd("top_info_bar");
    map->viewWillAppear();

    Device& device = *Device::getCurrentDevice();
    // Bound to the time on screen; otherwise a return to the foreground would start the GPS under
    // another scene.
    whileShown.listen(device.onEnterBackground, [] { client().worldMapManager.closeGps(); });
    whileShown.listen(device.onEnterForeground, [] { client().worldMapManager.openGps(); });
    whileShown.listen(client().nearbyPlayerManager.onNearbyPlayerDetailsReceived,
        [] { client().uiSystem.openWnd("nearby_player_avatar_panel"); });
    engine::NotificationCenter::instance().observe(
        this, newContext, [this](engine::Counted*) { onComebackToForeground(); });

    client().worldMapManager.openGps();
    client().playBG(musicId, true, true);
}

void WorldScene::onExitScene() {
    client().uiSystem.closeWnd("uibasecamp");
    client().uiSystem.closeWnd("top_info_bar");
    client().worldMapManager.closeGps();
    client().worldMapManager.clearTileTextureCache();
    map->viewWillDisappear();
    whileShown.clear();
    // This observer is not part of `whileShown` and has to be removed by itself.
    engine::NotificationCenter::instance().remove(this, newContext);
}

void WorldScene::onComebackToForeground() {
    map->clearMapWithDefaultTexture();
    map->refreshMapTextures();
}

} // namespace qelvo
