/*
 * Joins the hub windows with the island map. Entering places the map, opens two windows, loads the
 * map view and starts the music; leaving closes the windows and unloads the view, while the
 * controller and firstEntry last as long as the scene object.
 */
#include "Logic/Scenes/BasecampScene.h"

#include "Engine/Director/Director.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/MissionMap/Island/MissionMapView.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <utility>

namespace qelvo {

namespace {

constexpr int musicId = 1;
constexpr int dailyCarnival = 0;

} // namespace

void BasecampScene::initOnce() {
    if (MAP_VIEW_SWITCH)
        missionMap.initWithParentView(this);
}

void BasecampScene::onEnterScene() {
    scheduleUpdate();
    adjustMapPos();
    client().uiSystem.openWnd("uibasecamp");
    client().uiSystem.openWnd("top_info_bar");
    if (MAP_VIEW_SWITCH) {
        // std::exchange hands over the old value and stores false, so loadView gets true on the
        // first entry of this object and false on later ones.
        missionMap.loadView(std::exchange(firstEntry, false));
        missionMap.refreshMissionMap();
    }
    client().playBG(musicId, true, true);
    client().getWorldBroadcast()->onCarnivalEntryAward(
        dailyCarnival, !client().getCarnivalManager()->isFinishDailyCarnival());
}

void BasecampScene::onExitScene() {
    UISystem& ui = client().uiSystem;
    unscheduleUpdate();
    ui.closeWnd("uibasecamp");
    ui.closeWnd("top_info_bar");
    missionMap.unloadView();
}

void BasecampScene::update(float dt) {
    Scene::update(dt);
    missionMap.update(dt);
}

engine::Node* BasecampScene::getMissionMapHighSkyNode() const {
    return missionMap.getMapView()->getHighSkyNode();
}

engine::Node* BasecampScene::getMissionMapLowSkyNode() const {
    return missionMap.getMapView()->getLowSkyNode();
}

engine::Node* BasecampScene::getMissionMapOceanNode() const {
    return missionMap.getMapView()->getOceanNode();
}

void BasecampScene::adjustMapPos() {
    const engine::Size window = engine::Director::instance().getWinSize(), scene = getContentSize();
    // Half the difference centres the scene's area in the window: a window 960 wide and a scene
    // 2000 wide give x = -520, so equal parts hang over on both sides.
    missionMap.getView()->setPosition((window.width - scene.width) / 2, (window.height - scene.height) / 2);
}

} // namespace qelvo
