#include "Logic/Map/UITiledView.h"

#include "Engine/Base/Clock.h"
#include "Foundation/Calls.h"
#include "Logic/Map/UITiledContentView.h"

namespace qelvo {

namespace {

constexpr double longestMoveGap = 0.1; // seconds; what was dragged before a longer pause throws nothing
// A whole swipe can fall into one long frame, where it seems to take no time.
constexpr double shortestDrag = 0.05; // seconds
constexpr float moveSeconds = 0.3f;
constexpr char moveTimer[] = "animated move";

/// Where a middle must be so that `half` on either side of it lies between the two. `high` wins.
double keep_between(double middle, double half, double low, double high) {
    return std::min(std::max(middle, low + half), high - half);
}

} // namespace

UITiledView::UITiledView() : content(engine::create<UITiledContentView>()) {
    fling.onStep = [this](engine::Point step) { shift(step); };
}

UITiledView::~UITiledView() {
    // Leaving the stage cancels a held touch, which the content view would report to a view that is gone.
    content->onMoveEnded = nullptr;
    content->onZoomEnded = nullptr;
}

void UITiledView::initWithDataSource(UITiledViewDataSource* dataSource) {
    source = dataSource;
    content->initTiles(source->getTileSize(), source->getVisibleTileRow(), source->getVisibleTileColumn());

    content->onTouchDown = [this](engine::Point place) { onFingerDown(place); };
    content->onMoving = [this](engine::Point delta) { onFingerMoved(delta); };
    content->onMoveEnded = [this] { onFingerReleased(); };
    content->onScaleChanged = [this](float before, float after) { onPinching(before, after); };
    content->onCenterChanged = [this](const TileGID& gid) { onCenterTileChanged(gid); };
    addChild(content.get());
}

void UITiledView::onEnter() {
    UINodeRGBA::onEnter();
    scheduleUpdate();
}

void UITiledView::onExit() {
    UINodeRGBA::onExit(); // lets a held finger go, which throws
    fling.stop();
    unscheduleUpdate();
}

void UITiledView::update(float dt) {
    fling.update(dt);
    if (drag.moveGap > longestMoveGap) {
        drag.sum = {};
        drag.moveGap = 0;
    }
}

// The content view's settings

void UITiledView::setZLevel(int z) {
    content->setZLevel(z);
}

const TileGID& UITiledView::getCenterGID() const {
    return content->getCenterGID();
}

void UITiledView::setContentViewScale(float scale) {
    content->resetScale(scale);
}

float UITiledView::getContentViewScale() const {
    return content->getScale();
}

void UITiledView::setMinContentViewScale(float scale) {
    content->setMinScale(scale);
}

void UITiledView::setMaxContentViewScale(float scale) {
    content->setMaxScale(scale);
}

engine::Point UITiledView::getContentViewAnchorPointInPoints() const {
    return content->getAnchorPointInPoints();
}

void UITiledView::setPinchingListener(std::function<void(float, float)> listener) {
    pinchingListener = std::move(listener);
}

void UITiledView::setPinchEndListener(std::function<void()> listener) {
    content->onZoomEnded = std::move(listener);
}

void UITiledView::setFlingEndListener(std::function<void()> listener) {
    fling.onFinished = std::move(listener);
}

void UITiledView::setTouchPriority(int priority) {
    content->setTouchPriority(priority);
}

// Tiles

void UITiledView::updateTileTexture(const TileGID& gid, engine::Texture* texture) {
    content->updateTileTexture(gid, texture);
}

void UITiledView::refreshTiledTextures() {
    refreshViewPortContent(true);
}

void UITiledView::clearTiledTextures() {
    content->clearTiledTextures(nullptr);
}

void UITiledView::clearTiledWithDefaultTexture() {
    content->clearTiledTextures(source ? source->getDefaultTexture() : nullptr);
}

// Fingers

void UITiledView::Drag::step(double now) {
    if (lastMoveTime)
        moveGap = now - *lastMoveTime;
    lastMoveTime = now;
}

void UITiledView::onFingerDown(engine::Point place) {
    fling.stop();
    drag.sum = {};
    drag.downTime = engine::Clock::instance().seconds();
    onTouched(contentOrigin + place);
}

void UITiledView::onFingerMoved(engine::Point delta) {
    if (!dragEnabled)
        return;

    shift(delta);
    drag.sum += delta;
    drag.step(engine::Clock::instance().seconds());
}

void UITiledView::onFingerReleased() {
    if (!dragEnabled)
        return;

    const double now = engine::Clock::instance().seconds();
    drag.step(now);
    // A finger that has rested still throws, and the more gently the longer it lay: the rest counts as time.
    fling.start(drag.sum / static_cast<float>(std::max(now - drag.downTime, shortestDrag)));
}

void UITiledView::onPinching(float before, float after) {
    const MapPoint pivot = contentOrigin + content->getAnchorPointInPoints();
    viewport = clamped(pivot + (viewport - pivot) * (static_cast<double>(before) / after));
    refreshViewPortContent(false);
    call_copy(pinchingListener, before, after);
}

// The viewport

void UITiledView::setEntireMapSize(engine::Size size) {
    mapSize = size;
    setMovingBound({0, size.width, 0, size.height});
}

MapPoint UITiledView::halfView() const {
    return MapPoint(getContentSize().width, getContentSize().height) * (0.5 / content->getScale());
}

Bound UITiledView::getBoundInViewPort() const {
    const engine::Point low = (viewport - halfView()).toPoint(), high = (viewport + halfView()).toPoint();
    return {low.x, high.x, low.y, high.y};
}

MapPoint UITiledView::clamped(MapPoint position) const {
    const MapPoint half = halfView();
    return {keep_between(position.x, half.x, movingBound.left, movingBound.right),
        keep_between(position.y, half.y, movingBound.bottom, movingBound.top)};
}

void UITiledView::setViewPortPosition(double x, double y, bool animated) {
    if (!animated)
        return moveTo({x, y});

    move = {viewport, clamped({x, y})};
    schedule(moveTimer, 0, [this](float dt) { stepAnimatedMove(dt); });
}

void UITiledView::stepAnimatedMove(float dt) {
    if (move.elapsed >= moveSeconds || viewport == move.target) {
        unschedule(moveTimer);
        onMoveEnded();
        return;
    }

    // The last step may pass the target by a frame's share, and the move ends there.
    move.elapsed += dt;
    moveTo(move.start + (move.target - move.start) * (move.elapsed / moveSeconds));
}

void UITiledView::shift(engine::Point delta) {
    moveTo(viewport - MapPoint(delta) / content->getScale());
}

void UITiledView::moveTo(MapPoint position) {
    viewport = clamped(position);
    refreshViewPortContent(false);
    onViewPortMoved();
}

void UITiledView::refreshViewPortContent(bool force) {
    const engine::Size tile = content->getTileSize();
    if (tile.width < 1 || tile.height < 1)
        return;

    const auto column = static_cast<int>(viewport.x / tile.width);
    const auto row = static_cast<int>((mapSize.height - 1.0 - viewport.y) / tile.height);
    if (content->updateTilesGIDWithCenterGID(column, row, *source, force))
        updateContentOrigin();

    const float scale = content->getScale();
    const MapPoint lowerLeft = viewport - halfView();
    content->setPosition(
        ((contentOrigin - lowerLeft) * scale).toPoint() + content->getAnchorPointInPoints() * (scale - 1));
}

void UITiledView::updateContentOrigin() {
    const engine::Size tile = content->getTileSize(), grid = content->getContentSize();
    const TileGID corner = content->getCornerGID();
    const MapPoint before = contentOrigin;
    contentOrigin = {1.0 * corner.x * tile.width, mapSize.height - (corner.y + 1.0) * tile.height};

    // A pinch goes on about the same map point when the grid moves under it. A pivot that has left the grid
    // belongs to no pinch any more.
    const engine::Point pivot = (before - contentOrigin).toPoint() + content->getAnchorPointInPoints();
    if (engine::Rect{0, 0, grid.width, grid.height}.contains(pivot))
        content->setAnchorPoint({pivot.x / grid.width, pivot.y / grid.height});
}

} // namespace qelvo
