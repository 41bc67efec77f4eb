/*
 * Turns a strip of tiles about its pivot, moved by a finger, by momentum or by an action. These
 * ways meet in the rotation setters, which tell the listeners and mark the tiles dirty; the next
 * update then shows the tiles on the screen, gives them textures and hides the others. While
 * `rotating` is set an action owns the angle and touches change nothing, so whatever ends such an
 * action has to clear it. Apart from this a worker brings the textures into the cache ahead of
 * need.
 */
#include "Logic/MissionMap/Island/MissionMap.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qelvo {

namespace {

constexpr float tileSide = 512;
// In shares of the strip's size, which is 5120 by 1536: about 2885 from its left edge and 4598
// below its bottom.
constexpr engine::Point pivot{0.563469f, -2.993490f};
constexpr engine::Point basePosition{-2884.962891f, -808.238525f};
constexpr float mapScale = 0.75f;
constexpr int touchPriority = 11;

constexpr float dragScale = 9000; // with it, 100 points turn the map by 1.27 degrees
constexpr float momentumKept = 0.95f, leastMomentum = 0.00001f;
constexpr char momentumTimer[] = "deaccelerateRotating";
constexpr double leastRefreshedTurn = 0.01;

constexpr float screenMiddleAngle = 8.54973f; // the pivot lies below the screen's right edge
constexpr float turnSecondsPerDegree = 0.03f, returnSeconds = 0.5f;
constexpr int turnTag = 100'001;

float within_limits(float degrees) {
    return std::clamp(degrees, MissionMap::minRotation, MissionMap::maxRotation);
}

} // namespace

bool MissionMap::init() {
    if (!Layer::init())
        return false;
    setTouchMode(TouchMode::oneByOne);
    setTouchPriority(touchPriority);
    setTouchEnabled(true);

    setContentSize({columns * tileSide, rows * tileSide});
    // The position now means the lower left corner, while turning and scaling still go about the
    // pivot.
    ignoreAnchorPointForPosition(true);
    setAnchorPoint(pivot);
    setRotation(initialRotation);
    setScale(mapScale);
    const float screenWidth = engine::Director::instance().getWinSize().width;
    // Scaling about the pivot pulls the strip's top edge down by a quarter of its distance from
    // there. That is 0.25 * (1536 + 4598), about 1533.5 points, by which the position is raised to
    // keep the top edge where it was.
    const float shrunk = (1 - mapScale) * (getContentSize().height - getAnchorPointInPoints().y);
    setPosition(basePosition + engine::Point{screenWidth, shrunk});

    for (size_t index = 0; index < tiles.size(); ++index) {
        const size_t row = index / columns, column = index % columns;
        engine::Sprite* tile = tiles[index] = engine::create<engine::Sprite>();
        // Index 0 is the top left tile, but y grows upwards: row 0 lies at (3 - 1 - 0) * 512 =
        // 1024 and row 2 at 0.
        tile->setAnchorPoint({0, 0});
        tile->setPosition(
            static_cast<float>(column) * tileSide, static_cast<float>(rows - 1 - row) * tileSide);
        addChild(tile);
    }
    return true;
}

void MissionMap::onEnter() {
    Layer::onEnter();
    scheduleUpdate();
    tileDirty = true;
}

void MissionMap::onExit() {
    Layer::onExit();
    cancelRotation(); // its island would come close when the player is back, and nothing would open
    unscheduleUpdate();
    // So far from any angle within the limits that the next turn, however small, marks the tiles
    // dirty.
    refreshedRotation = neverRefreshed;
}

void MissionMap::update(float dt) {
    Layer::update(dt);
    // Before the check of the flag: when the last task is done the worker's callback refreshes the
    // tiles and clears it, which saves a second refresh in this frame.
    worker.update(dt);
    if (tileDirty)
        refreshMapTextures();
}

// Tiles

std::string MissionMap::tilePath(int index) {
    // The format gets the index, then row and column counted from 1: for index 13 these are 13, 2
    // and 4.
    return text_format(client().imagePathConfig.getImageSrcPath("MAP_TEXTURE_PATH_FORMAT"), index,
        index / columns + 1, index % columns + 1);
}

bool MissionMap::isTileInScreen(int row, int column) const {
    if (!check(row >= 0 && row < rows && column >= 0 && column < columns, LogPlace("MissionMap")))
        return false;

    // It is off the screen when all its corners lie beyond one edge: when the box around it does.
    const engine::Point corner = tiles[static_cast<size_t>(row * columns + column)]->getPosition();
    const engine::Rect box =
        nodeToWorldTransform().apply(engine::Rect{corner.x, corner.y, tileSide, tileSide});
    const engine::Size screen = engine::Director::instance().getWinSize();
    return box.intersects({0, 0, screen.width, screen.height});
}

void MissionMap::refreshMapTextures() {
    tileDirty = false;
    for (int index = 0; index < rows * columns; ++index) {
        engine::Sprite* tile = tiles[static_cast<size_t>(index)];
        tile->setVisible(isTileInScreen(index / columns, index % columns));
        if (!tile->isVisible())
            continue;

        engine::Texture* texture = engine::Textures::instance().load(tilePath(index));
        // When loading fails the tile keeps the texture it has, and one that already has the right
        // texture isn't set up again.
        if (texture && texture != tile->getTexture())
            tile->initWithTexture(texture);
    }
}

void MissionMap::loadMapTextures(bool visibleNow) {
    // Drops what an earlier call left in the queue, so no tile waits there twice.
    worker.reset();
    for (int index = 0; index < rows * columns; ++index) {
        const auto load = [path = tilePath(index)] { engine::Textures::instance().load(path); };
        if (visibleNow && isTileInScreen(index / columns, index % columns))
            load();
        else
            worker.addTask(load);
    }
    // Has to come after the reset, which clears it. It runs only when a task empties the queue,
    // not when nothing was queued.
    worker.finishCallback = [this] { refreshMapTextures(); };
}

void MissionMap::unloadMapTextures() {
    for (int index = 0; index < rows * columns; ++index)
        engine::Textures::instance().remove(tilePath(index));
}

// Turning

void MissionMap::setRotation(float degrees) {
    Layer::setRotation(degrees);
    onRotated(degrees);
}

void MissionMap::setRotationX(float degrees) {
    Layer::setRotationX(degrees);
    onRotated(degrees);
}

void MissionMap::setRotationY(float degrees) {
    Layer::setRotationY(degrees);
    onRotated(degrees);
}

void MissionMap::onRotated(float degrees) {
    rotationChanged();
    // Compared with the angle that last marked the tiles, not with the previous one, so slow turns
    // add up: three steps of 0.004 degrees reach the threshold together.
    if (std::abs(static_cast<double>(degrees - refreshedRotation)) >= leastRefreshedTurn) {
        tileDirty = true;
        refreshedRotation = degrees;
    }
}

float MissionMap::turnBy(float degrees) {
    const float before = getRotation();
    // At 11.5, a turn by 1 stops at 11.9049, and the caller is told about 0.4.
    setRotation(within_limits(before + degrees));
    return getRotation() - before;
}

void MissionMap::rotateToIslandPosition(engine::Point island, std::function<void()> done) {
    if (rotating)
        return;
    rotating = true;
    unschedule(momentumTimer); // what is left of a drag would carry the island on

    const engine::Point way = island - getAnchorPointInPoints();
    const float target = within_limits(-engine::rotation_towards(way) - 90 - screenMiddleAngle);
    // The time grows with the way. From -3.54973 to 11.9049 it is about 15.45 degrees, hence 0.46
    // seconds.
    const float seconds = std::abs(getRotation() - target) * turnSecondsPerDegree;
    const auto arrive = [this, done = std::move(done)] {
        // The flag falls before `done` is called, so that `done` may start another turn.
        onRotateBackComplete();
        call_copy(done);
    };
    runAction(
        engine::sequence({engine::ease_sine_out(engine::rotate_to(seconds, target)), engine::call(arrive)}))
        ->setTag(turnTag);
}

void MissionMap::cancelRotation() {
    stopActionByTag(turnTag);
    // The stopped sequence doesn't reach its closing call, so the flag is cleared here, and `done`
    // is not called.
    rotating = false;
}

bool MissionMap::rotateBackToBorder() {
    const float border = within_limits(getRotation());
    // Inside the limits clamping hands back the same value, so the exact comparison holds.
    if (border == getRotation())
        return false;

    rotating = true;
    runAction(engine::sequence({engine::ease_exponential_out(engine::rotate_to(returnSeconds, border)),
        engine::call([this] { onRotateBackComplete(); })}));
    return true;
}

// The finger

bool MissionMap::onTouchBegan(engine::Touch&) {
    if (!rotating) {
        unschedule(momentumTimer);
        // A tap without a move then leaves steps of 0, and the momentum ends at its first call.
        steps = {};
        stopAllActions();
    }
    // Accepted even while an action turns the map: the moves are ignored until it ends, then the
    // same finger can drag on.
    return true;
}

void MissionMap::onTouchMoved(engine::Touch& touch) {
    if (rotating)
        return;
    stopAllActions();

    const double dragged = touch.getDelta().x / dragScale;
    // Keeps the turn that took place, not the one asked for, so pushing against a limit builds up
    // no momentum. The new move replaces the older of the two, and the index then names the move
    // before it. After a single move that slot still holds 0.
    steps[olderStep] = turnBy(static_cast<float>(dragged / (std::numbers::pi / 2) * 180));
    olderStep = 1 - olderStep;
}

void MissionMap::onTouchEnded(engine::Touch&) {
    if (!rotating && !rotateBackToBorder())
        schedule(momentumTimer, 0, [this](float) { deaccelerateRotating(); });
}

void MissionMap::onTouchCancelled(engine::Touch&) {
    // Turning by nothing still clamps, so an angle beyond the limits comes back at once. No
    // momentum follows.
    turnBy(0);
}

void MissionMap::deaccelerateRotating() {
    // Not the finger's very last move, which is cut short by its lifting.
    float& step = steps[olderStep];
    const float turned = turnBy(step);
    // Ends when the step has faded or a limit holds the map. Losing 5% at each call, a step of 1
    // degree lasts for about 225 calls and would add up to some 20 degrees if no limit came first.
    if (std::abs(step) <= leastMomentum || std::abs(turned) < leastMomentum)
        unschedule(momentumTimer);
    step *= momentumKept;
}

} // namespace qelvo
