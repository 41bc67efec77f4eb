/*
 * Stages fights on one FightMap, which is refilled for each place from a table of places keyed by
 * id. setMapInfo stores the choice; prepareLoadResources looks it up and builds it. The fight
 * speed acts on the director's scheduler, which the scene shares with everything else that runs
 * there, so leaving has to put the scale back.
 */
#include "Logic/Scenes/FightScene.h"

#include "Engine/Director/Director.h"
#include "Engine/Director/Scheduler.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr float fightsAreFaster = 1.5f;

void set_time_scale(float scale) {
    engine::Director::instance().scheduler().setTimeScale(scale);
}

} // namespace

void FightScene::initOnce() {
    map = engine::create<FightMap>();
    addChild(map.get());
    loadMapInfos();
}

void FightScene::loadMapInfos() {
    using Info = FightMap::MapInfo;
    static const auto fields = RowFields<Info>()
                                   .col("map_id", &Info::mapId)
                                   .col("music_id", &Info::musicId)
                                   .col("near", &Info::near)
                                   .col("far", &Info::far)
                                   .col("near_scale", &Info::nearScale)
                                   .col("far_scale", &Info::farScale)
                                   .col("weather", &Info::weatherId);
    places.clear();
    // emplace doesn't replace, so of two rows with the same map_id the first one counts.
    read_rows("client/settings/fight/maps.txt", fields,
        [this](Info& place) { places.emplace(place.mapId, std::move(place)); },
        {"FightScene", 60, "loadMapInfos"});
}

void FightScene::setMapInfo(int newMapId, bool newMask) {
    if (newMapId == mapId)
        return;
    mapId = newMapId;
    mask = newMask;
    if (client().sceneManager.getRunningSceneName() == getName())
        prepareLoadResources();
}

void FightScene::prepareLoadResources() {
    const auto* place = find_in(places, mapId);
    if (!place)
        return;
    // The old place is taken down first because both use the same FightMap. An unknown id has
    // returned above and leaves the old place standing.
    map->clearMapInfo();
    map->showMask(mask);
    map->initWithMapInfo(*place);
}

void FightScene::onExitScene() {
    UISystem& ui = client().uiSystem;
    map->clearMapInfo();
    ui.closeWnd("fight_scene");
    ui.closeWnd("battle_result");
    speed = 1;
    // Plain 1 instead of reset(), which would leave the scheduler at 1.5 for the next scene.
    set_time_scale(1);
}

void FightScene::setFightSpeed(float newSpeed) {
    speed = std::max(newSpeed, 0.f);
    // A speed of 1 gives a scale of 1.5 and 2 gives 3, while -1 was raised to 0 and stops
    // scheduled time. getFightSpeed returns the value without the factor.
    set_time_scale(speed * fightsAreFaster);
}

void FightScene::playMusic() const {
    if (const auto* place = find_in(places, mapId))
        client().playBG(place->musicId, true, true);
}

} // namespace qelvo
