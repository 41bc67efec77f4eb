/*
 * Puts the island map together and keeps its parts in step. The map's angle leads: each change of
 * it is passed on to the ocean and the two skies. Opening an island runs in two stages, the turn
 * of the map and then, from its callback, the zoom of this whole view. Changes of scale are
 * reported to the map, which has to look again which tiles are on the screen. Beside this the view
 * plays a sound at random intervals and keeps the first flash in line with the player's profile.
 */
#include "Logic/MissionMap/Island/MissionMapView.h"

#include "Core/Profile/UserProfile.h"
#include "Engine/Actions/Actions.h"
#include "Foundation/Log.h"
#include "Logic/MissionMap/Island/MissionMap.h"
#include "Logic/MissionMap/Island/MissionMapEffects.h"
#include "Logic/MissionMap/Island/MissionSky.h"
#include "Logic/MissionMap/MapChance.h"
#include "Logic/MissionMap/Objects/MMEProps.h"
#include "Logic/MissionMap/TaskDirectionHint.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr int effectsZOrder = 100;
constexpr float lowSkySpeed = 1.2f, highSkySpeed = 1.4f; // of the map's

constexpr float bigScale = 5, zoomSeconds = 1.1666666f;
constexpr int zoomTag = 100'000;

constexpr int firstIsland = 1, flashTag = 1001;
constexpr int seaSound = 4001, shortestSilence = 12, longestSilence = 16;

} // namespace

bool MissionMapView::init() {
    if (!Layer::init())
        return false;
    // Has to come first: the effect layers copy the map's geometry and listen to its turns.
    initMissionMap();
    initSky();
    initMapEffect();
    initIslandHint();
    return true;
}

void MissionMapView::initMissionMap() {
    map = engine::create<MissionMap>();
    addChild(map);
}

void MissionMapView::initSky() {
    auto* sky = engine::create<MissionSky>();
    sky->setAnchorPoint({1, 1});
    sky->setPosition(getContentSize().width, getContentSize().height);
    addChild(sky);
}

void MissionMapView::initMapEffect() {
    ocean = engine::create<MissionMapOceanEffect>();
    lowSky = engine::create<MissionMapLowSkyEffect>();
    highSky = engine::create<MissionMapHighSkyEffect>();
    for (Node* layer : {ocean, lowSky, highSky}) {
        setMapEffectProps(*layer);
        addChild(layer);
    }

    subscriptions.listen(map->rotationChanged, [this] { followRotation(); });
    subscriptions.listen(client().getWorldBroadcast()->onMissionChapterShown,
        [this](int areaId) { return onChapterShown(areaId); });
}

void MissionMapView::initIslandHint() {
    directionHint = engine::create<TaskDirectionHint>();
    addChild(directionHint);
}

void MissionMapView::setMapEffectProps(Node& layer) const {
    // With the strip's size, pivot, place and scale, a point has the same coordinates on a layer
    // as on the strip, as long as their angles agree.
    layer.setPosition(map->getPosition());
    layer.setContentSize(map->getContentSize());
    layer.setAnchorPoint(map->getAnchorPoint());
    layer.ignoreAnchorPointForPosition(true);
    layer.setScale(map->getScale());
    layer.setRotation(map->getRotation());
    layer.setZOrder(effectsZOrder);
}

void MissionMapView::followRotation() {
    // Counted from the initial angle, where all layers lie in line. When the map has turned by 10
    // degrees to 6.45027, the low sky has turned by 12 to 8.45027 and the high sky by 14 to
    // 10.45027.
    const float turned = map->getRotation() - MissionMap::initialRotation;
    ocean->setRotation(map->getRotation());
    lowSky->setRotation(MissionMap::initialRotation + turned * lowSkySpeed);
    highSky->setRotation(MissionMap::initialRotation + turned * highSkySpeed);
}

void MissionMapView::onEnter() {
    Layer::onEnter();
    refreshFlash();
    // Undoes the zoom with which an island was opened.
    setScale(1);
    beginRandomSound();
}

void MissionMapView::onExit() {
    Layer::onExit();
    stopAllActions();
}

void MissionMapView::setIslandHint(bool left, bool right) {
    directionHint->updateHints(left, right, false, false);
}

void MissionMapView::beginRandomSound() {
    // The silence counts from the start of the last sound, not from its end.
    after(static_cast<float>(map_chance().between(shortestSilence, longestSilence)), [this] {
        client().playSound(seaSound, false);
        beginRandomSound();
    });
}

// The first flash

void MissionMapView::refreshFlash() {
    UserProfile profile;
    // If the profile can't be opened, the flag and the flash stay as they are.
    if (!check(profile.open(), LogPlace("MissionMapView")))
        return;

    firstFlash = profile.getFirstFlash();
    if (!firstFlash)
        ocean->removeChildByTag(flashTag); // the scene was left in the second before its removal
    else if (!ocean->getChildByTag(flashTag))
        ocean->addChild(engine::create<MMEFirstFlash>(), 0, flashTag);
}

bool MissionMapView::onChapterShown(int areaId) {
    if (areaId != firstIsland)
        return false;
    if (!firstFlash)
        return true;

    after(1, [this] { ocean->removeChildByTag(flashTag); });
    UserProfile profile;
    // The flag is still set here, and false keeps the subscription, so the next showing of this
    // island tries again to save it.
    if (!check(profile.open(), LogPlace("MissionMapView")))
        return false;
    firstFlash = false;
    profile.setFirstFlash(false);
    profile.save();
    return true;
}

// Zoom

void MissionMapView::rotateToIslandPosition(engine::Point island) {
    // The zoom hangs on the end of the turn: if the map refuses the turn or it is cancelled, there
    // is no zoom either.
    map->rotateToIslandPosition(island, [this, island] { scaleToIslandPosition(island); });
}

void MissionMapView::scaleToIslandPosition(engine::Point island) {
    // Worked out only now, after the turn, since it asks where the island has come to lie. Scaling
    // goes about the anchor point, so the island stays in place while the rest grows away from it.
    // In a view of 1000 by 600, a focus at (500, 300) gives (0.5, 0.5).
    const engine::Point focus = map->nodeToParentTransform().apply(island);
    setAnchorPoint({focus.x / getContentSize().width, focus.y / getContentSize().height});
    runAction(engine::ease_sine_out(engine::scale_to(zoomSeconds, bigScale)))->setTag(zoomTag);
}

void MissionMapView::cancelRotateScaleActions() {
    // This also drops the callback that would start the zoom; the next line stops one that already
    // runs.
    map->cancelRotation();
    stopActionByTag(zoomTag);
}

void MissionMapView::setBigScale() {
    // The anchor point isn't touched, so the view grows about the one set last.
    setScale(bigScale);
}

void MissionMapView::setScale(float scale) {
    Layer::setScale(scale);
    // Scaling changes which tiles are on the screen without turning the map, so its own check of
    // the angle wouldn't notice.
    map->setTileDirty();
}

void MissionMapView::setScaleX(float scale) {
    Layer::setScaleX(scale);
    map->setTileDirty();
}

void MissionMapView::setScaleY(float scale) {
    Layer::setScaleY(scale);
    map->setTileDirty();
}

} // namespace qelvo
