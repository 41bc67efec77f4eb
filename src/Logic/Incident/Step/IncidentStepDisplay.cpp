/*
 * Builds a display node from a randomly picked action, gives it a route and puts it on the layer
 * the action names. World map figures are pinned through the map's controller, and those of other
 * layers become children of a container node. The show keeps the node and its layer while
 * inactive, so that activate() can put the same figure back. Clicks, the end of the display and
 * the end of the award effect come back through callbacks tied to the show's life.
 */
#include "Logic/Incident/Step/IncidentStepDisplay.h"

#include "Engine/Director/Director.h"
#include "Foundation/Log.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"
#include "Logic/Scenes/BasecampScene.h"
#include "Logic/Scenes/FightScene.h"
#include "Logic/Scenes/WorldScene.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"
#include "Logic/World/WorldMapController.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentStepDisplay";
constexpr int endedByItself = 0;

// Null if the running scene is of another kind, which callers have to expect during a change of
// scene.
template<class Kind> Kind* running_scene() {
    return dynamic_cast<Kind*>(engine::Director::instance().getRunningScene());
}

WorldMapController* getWorldMapController() {
    const auto* scene = running_scene<WorldScene>();
    return scene ? scene->getWorldMapController() : nullptr;
}

BasecampScene* getBasecampScene() {
    auto* scene = running_scene<BasecampScene>();
    check(scene != nullptr, LogPlace(logFile));
    return scene;
}

FightScene* getFightScene() {
    auto* scene = running_scene<FightScene>();
    check(scene != nullptr, LogPlace(logFile));
    return scene;
}

engine::Node* getMissionMapHighSky() {
    BasecampScene* scene = getBasecampScene();
    return scene ? scene->getMissionMapHighSkyNode() : nullptr;
}

engine::Node* getMissionMapLowSky() {
    BasecampScene* scene = getBasecampScene();
    return scene ? scene->getMissionMapLowSkyNode() : nullptr;
}

engine::Node* getMissionMapOcean() {
    BasecampScene* scene = getBasecampScene();
    return scene ? scene->getMissionMapOceanNode() : nullptr;
}

// The container belongs to the chapter window, so there is none while that window doesn't exist.
engine::Node* getDetailMissionMapNode() {
    const auto* chapter = existing_window<UIMissionChapter>("mission_chapter");
    return chapter ? chapter->getDetailMissionMapObjContainer() : nullptr;
}

engine::Node* getFightMapNearNode() {
    FightScene* scene = getFightScene();
    return scene ? scene->getMap().getNearLayer() : nullptr;
}

// The world map has no case here, because its figures are pinned by checkPinToObjLayer() instead.
engine::Node* container_node(IncidentContainerLayer layer) {
    switch (layer) {
    case IncidentContainerLayer::highSky:
        return getMissionMapHighSky();
    case IncidentContainerLayer::lowSky:
        return getMissionMapLowSky();
    case IncidentContainerLayer::ocean:
        return getMissionMapOcean();
    case IncidentContainerLayer::detailMap:
        return getDetailMissionMapNode();
    case IncidentContainerLayer::fightMap:
        return getFightMapNearNode();
    default:
        return nullptr;
    }
}

// A click range of -1 gives pixel, 0 gives frame, and 40 gives square, for which createDisplay()
// sets a side of 40.
MMEDisplayBaseNode::TouchMode touch_mode(int clickRange) {
    using Mode = MMEDisplayBaseNode::TouchMode;
    return clickRange < 0 ? Mode::pixel : clickRange == 0 ? Mode::frame : Mode::square;
}

} // namespace

// Covers a show that is dropped without remove(). After a remove() the node is still held, so
// cleanup() runs a second time.
IncidentStepDisplay::~IncidentStepDisplay() {
    if (node)
        node->cleanup();
}

void IncidentStepDisplay::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    // The base's version is enough, as there is no figure to place yet. It comes before the early
    // returns, so that a show without a figure counts as active and isn't woken at each check.
    IncidentShowBase::activate();
    if (!hasActions(step, logFile))
        return;

    const int index =
        client().getIncidentManager()->randomActionIdBetween(0, static_cast<int>(step.actionIds.size()));
    const IncidentDisplayActionSetting& action =
        IncidentSettings::getSingleton().getIncidentDisplayActionSetting(
            step.actionIds[static_cast<size_t>(index)]);
    const bool onStreets = action.containerLayer == IncidentContainerLayer::worldMap;
    // The world map pins the figure at the first point, so it needs one even without a route. This
    // check is what allows the calls of front() further down.
    const bool needsPoints = onStreets || action.routeType != IncidentDisplayActionSetting::noRoute;
    if (!check(!needsPoints || !action.routePoints.empty(), LogPlace(logFile)))
        return;

    createDisplay(action);
    if (!node)
        return;

    setDisplayRoute(action);
    if (onStreets)
        checkPinToObjLayer(action);
    else
        setParent(action.containerLayer);
    // The callbacks are set before prepared(), so that the node has its route, place and listeners
    // by then.
    setOnCompleteFunc();
    node->prepared();
}

void IncidentStepDisplay::createDisplay(const IncidentDisplayActionSetting& action) {
    node = make_display_object(action.displayType);
    if (!node)
        return;

    // The tag is the incident's id, not the step's.
    node->setTag(getIncidentId());
    node->setAnimationId(action.animationId, action.animationLoops);
    if (!action.imagePath.empty())
        node->setSpritePath(action.imagePath);
    node->setFlipX(action.flipX);
    node->setScale(action.scale);
    node->setZOrder(action.zOrder);
    node->setIconType(action.iconType, action.iconPosition);
    node->setContainerLayer(action.containerLayer);
    node->setEffectID(action.effectId);
    node->moveSpeed = action.speed;
    node->randomStartDelay = action.animationDelayType != 0;

    node->touchMode = touch_mode(action.clickRange);
    // A negative range would make no sensible side, so -1 becomes 0 here; its meaning is already
    // in the touch mode.
    node->touchSquareSide = static_cast<float>(std::max(action.clickRange, 0));
    node->swallowTouches = action.touchSwallow;
    node->clickSound = action.soundId;
    node->onProcessAwardOver = alive.only([this] { processAwardOver(); });
}

// A whole route copies all points, a single position takes the first, and without a route the node
// is left as it is.
void IncidentStepDisplay::setDisplayRoute(const IncidentDisplayActionSetting& action) {
    if (action.routeType == IncidentDisplayActionSetting::wholeRoute)
        node->route = action.routePoints;
    else if (action.routeType == IncidentDisplayActionSetting::singlePosition)
        node->setSinglePosition(action.routePoints.front());
}

void IncidentStepDisplay::checkPinToObjLayer(const IncidentDisplayActionSetting& action) {
    WorldMapController* map = getWorldMapController();
    if (!map)
        return;

    container = IncidentContainerLayer::worldMap;
    // The location is set before pinning, here and in activate().
    map->updatePinnedObjLocation(node.get(), {action.routePoints.front().x, action.routePoints.front().y});
    map->pinToObjLayer(node.get());
}

void IncidentStepDisplay::setParent(IncidentContainerLayer layer) {
    // Remembered even if the container is missing just now, so that a later activate() can try the
    // same layer again.
    container = layer;
    if (engine::Node* parent = container_node(layer))
        node->addToParent(parent);
}

void IncidentStepDisplay::setOnCompleteFunc() {
    node->onClicked = alive.only([this] { completeStep(done); });
    node->onDisplayOver = alive.only([this] { completeStep(endedByItself); });
}

// The incident is removed only after the award is reported as over. With a node that happens when
// its effect ends; without one it has to be reported at once.
void IncidentStepDisplay::onAwardReceived(const IncidentAward& award) {
    if (node)
        node->processAwardEffect(award.coin, award.diamond);
    else
        processAwardOver();
}

void IncidentStepDisplay::remove() {
    if (node) {
        node->remove();
        node->cleanup();
        unpin();
    }
    // Reset last, because unpin() still needs to know the layer. A second remove() then skips the
    // unpinning.
    container = IncidentContainerLayer::none;
}

void IncidentStepDisplay::inactivate() {
    IncidentShowBase::inactivate();
    if (node) {
        // The shared pointer keeps the node alive without a parent, and container stays as it is
        // for activate().
        node->removeFromParent(false);
        unpin();
    }
}

void IncidentStepDisplay::activate() {
    IncidentShowBase::activate();
    if (!node)
        return;
    if (container != IncidentContainerLayer::worldMap)
        return setParent(container);

    // The map may have been zoomed meanwhile.
    if (WorldMapController* map = getWorldMapController()) {
        // Takes the node's present location, not the route's first point, so a figure that has
        // moved doesn't jump back.
        map->updatePinnedObjLocation(node.get(), node->getLocation());
        map->pinToObjLayer(node.get());
    }
}

// Does nothing for other layers, or when the world scene is no longer the running one.
void IncidentStepDisplay::unpin() {
    if (WorldMapController* map =
            container == IncidentContainerLayer::worldMap ? getWorldMapController() : nullptr)
        map->removePinnedObj(node.get());
}

} // namespace qelvo
