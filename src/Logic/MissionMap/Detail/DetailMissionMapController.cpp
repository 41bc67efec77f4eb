/*
 * Feeds a tiled view with the pictures of the detail map and keeps a second node aligned over it.
 * The view asks for tiles through getTextureWithGID; a request is served at once or waits in a set
 * until flushGIDs, and its picture is then loaded on the spot or left to the frame worker.
 * initWithViewSize has to come first, since it makes this object the view's data source.
 */
#include "Logic/MissionMap/Detail/DetailMissionMapController.h"

#include "Engine/Textures/Textures.h"
#include "Foundation/Calls.h"
#include "Logic/Mission/MissionChapterManager.h"
#include "Logic/MissionMap/Detail/DetailMapTiles.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr int touchPriority = 9;

} // namespace

bool DetailMissionMap::init() {
    if (!UITiledView::init())
        return false;
    setTouchPriority(touchPriority);
    return true;
}

DetailMissionMapController::DetailMissionMapController()
    : view(engine::create<DetailMissionMap>()), objects(engine::create<engine::ColorNode>()) {}

DetailMissionMapController::~DetailMissionMapController() {
    view->removeFromParent(); // it would go on asking for tiles
}

void DetailMissionMapController::initWithViewSize(engine::Size size) {
    worker.setPerTaskNum(detail_map::window);

    view->setContentSize(size);
    view->initWithDataSource(this);
    view->setEntireMapSize(detail_map::mapSize);
    // Both limits at 1 rule out zooming; alignObjects relies on this, as it shifts the objects but
    // doesn't scale them.
    view->setMinContentViewScale(1);
    view->setMaxContentViewScale(1);

    objects->setContentSize(detail_map::mapSize);
    objects->setAnchorPoint({0, 0});
    objects->setCascadeOpacityEnabled(true);
    objects->setCascadeColorEnabled(true);

    subscriptions.listen(view->onViewPortMoved, [this] {
        // Aligned first, so that the callback finds the objects in their new place.
        alignObjects();
        call_copy(onViewPortMoved);
    });
    // The hint is read on arrival, so the latest setHint counts.
    subscriptions.listen(
        view->onMoveEnded, [this] { client().getWorldBroadcast()->onSectionHint(hintId, hintMode); });
    effects.init();
}

void DetailMissionMapController::showView(engine::Node* parent) {
    view->removeFromParent(false);
    parent->addChild(view.get());
    view->refreshTiledTextures();
    objects->removeFromParent(false);
    parent->addChild(objects.get());
}

void DetailMissionMapController::hide() {
    view->removeFromParent();
    view->clearTiledTextures();
}

void DetailMissionMapController::showEffects() {
    // Takes off the effects shown before, so that a second call adds none twice.
    hideEffects();
    effects.addEffectToParent(objects.get(), chapterId);
}

void DetailMissionMapController::setMapMovingPosition(
    int chapter, engine::Point point, const Bound& bound, bool animated) {
    chapterId = chapter;
    // The bound goes in before the position that it limits.
    view->setMovingBound(bound);
    view->setViewPortPosition(point.x, point.y, animated);
    alignObjects();
}

void DetailMissionMapController::setHint(int id, WorldBroadcast::HintMode mode) {
    hintId = id;
    hintMode = mode;
}

void DetailMissionMapController::alignObjects() {
    const engine::Size size = view->getContentSize();
    // Brings the view port position to the middle of the view: with a view of 960 by 640 and
    // position 1000, 500, the node goes to -520, -180.
    objects->setPosition(engine::Point{size.width / 2, size.height / 2} - getViewPortPosition());
}

// Tiles

engine::Size DetailMissionMapController::getTileSize() {
    return detail_map::tileSize;
}

int DetailMissionMapController::getVisibleTileRow() {
    return detail_map::window;
}

int DetailMissionMapController::getVisibleTileColumn() {
    return detail_map::window;
}

void DetailMissionMapController::getTextureWithGID(const TileGID& gid) {
    // Near the map's edge the window reaches beyond it, and column -1 or 35 has no picture.
    if (!detail_map::has_tile(gid.x, gid.y))
        return;
    if (autoFlush)
        serve(gid);
    else
        pending.insert(gid);
}

void DetailMissionMapController::flushGIDs() {
    // The set is emptied before serving, so a request that comes in meanwhile lands in a fresh
    // one.
    for (const TileGID& gid : std::exchange(pending, {}))
        serve(gid);
}

void DetailMissionMapController::serve(const TileGID& gid) {
    engine::Textures& textures = engine::Textures::instance();
    const std::string path = detail_map::tile_path(gid.x, gid.y);
    // Holds copies of gid and path, since the worker may run it after this call has returned.
    const auto handOver = [this, &textures, gid, path] { view->updateTileTexture(gid, textures.load(path)); };

    if (textures.find(path) || !client().missionChapterManager.getDelayLoadTexture())
        handOver();
    else
        worker.addTask(handOver);
}

} // namespace qelvo
