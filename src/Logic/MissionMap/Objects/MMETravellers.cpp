/*
 * Moves figures over the maps by building one sequence of actions per journey: fade in, one move
 * for each pair of neighbouring points, fade out, report. A figure on the streets turns at the
 * start of each leg, while a ship with a route turns by the way it has really moved since the last
 * update. The controller needs no route: it gives pooled ships a fixed crossing and takes them
 * back when they arrive or when it leaves the stage.
 */
#include "Logic/MissionMap/Objects/MMETravellers.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Logic/Incident/IncidentGpsMoveTo.h"
#include "Logic/Map/AMapUtil.h"
#include "Logic/MissionMap/MapChance.h"
#include "Logic/MissionMap/Objects/Heading.h"
#include "Logic/MissionMap/Objects/MapAnimations.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/ImagePathConfig.h"

#include <iterator>
#include <numbers>

namespace qelvo {

namespace {

constexpr float fadeSeconds = 1;

constexpr int waveAnimation = 34, waveTag = 34, smallShipAnimation = 31;
constexpr float waveGrowthSeconds = 10;
constexpr int attackStart = 72, attackLoop = 73, attackEnd = 74, attackLoops = 5;

constexpr float crossingSeconds = 70;
constexpr int nextShipTag = 1;
constexpr const char* corsairPictures[] = {"CORSAIR_IMG_PATH_A", "CORSAIR_IMG_PATH_B", "CORSAIR_IMG_PATH_C"};
// The flipped crossings are those that run towards greater x; the other two run towards smaller x.
constexpr struct {
    engine::Point start, end;
    bool flipped;
} slots[] = {
    {{1300.61f, 857.778f}, {2212.25f, 527.82f}, true},
    {{3164.27f, 1051.39f}, {3719.6f, 504.893f}, true},
    {{2650.83f, 1046.93f}, {2185.82f, 556.595f}, false},
    {{3682.43f, 978.666f}, {3090.55f, 598.091f}, false},
};

LocationCoordinate location_of(engine::Point point) {
    return {point.x, point.y};
}

/// Along the great circle, to four decimals.
float kilometres(const LocationCoordinate& from, const LocationCoordinate& to) {
    // This is the haversine formula, on coordinates in degrees. One degree of latitude along a
    // meridian gives 6378.137 * pi / 180, rounded to 111.3195.
    constexpr double earthRadius = 6378.137, radians = std::numbers::pi / 180;
    const double north = std::sin((to.latitude - from.latitude) * radians / 2);
    const double east = std::sin((to.longitude - from.longitude) * radians / 2);
    const double parallels = std::cos(from.latitude * radians) * std::cos(to.latitude * radians);
    const double way = 2 * earthRadius * std::asin(std::sqrt(north * north + parallels * east * east));
    return static_cast<float>(std::floor(way * 10'000 + 0.5) / 10'000);
}

/// Turns the figure, though not by a trifle, and keeps its marker upright.
void steer(MMEDisplayBaseNode& figure, float degrees) {
    // The marker gets the opposite angle, so the two cancel out: a figure turned by 30 has its
    // marker at -30.
    if (std::abs(degrees - figure.getRotation()) < 0.1f)
        return;
    figure.setRotation(degrees);
    figure.updateIconRotation(-degrees);
}

/// Fades the figure in, takes it from point to point and fades it out again.
void travel(MMEDisplayBaseNode& figure,
    const std::function<engine::NodeAction*(engine::Point from, engine::Point to)>& leg) {
    // A route of three points gives five steps: fade in, two legs, fade out and the report. All
    // legs are made here, before the figure sets out, so a later change to the route or the speed
    // doesn't reach a journey under way.
    std::vector<engine::NodeAction*> steps{engine::fade_in(fadeSeconds)};
    for (size_t i = 1; i < figure.route.size(); ++i)
        steps.push_back(leg(figure.route[i - 1], figure.route[i]));
    steps.push_back(engine::fade_out(fadeSeconds));
    steps.push_back(engine::call([&figure] { call_copy(figure.onDisplayOver); }));
    figure.runAction(engine::sequence(steps));
}

} // namespace

// MMEAutoMove

void MMEAutoMove::startAction() {
    if (route.size() < 2)
        return;
    // Street points are latitudes and longitudes, not positions in the parent, so there the
    // placing is left to the move action.
    if (!isOnStreets())
        setPosition(route[0]);
    // The figure must already face its first leg while it fades in, before the sequence gets to
    // that leg.
    setRoute(route[0], route[1]);

    travel(*this, [this](engine::Point from, engine::Point to) {
        // The turn is a step of its own, so that it happens when the leg begins and not while the
        // sequence is being built.
        return engine::sequence({engine::call([this, from, to] { setRoute(from, to); }), leg(from, to)});
    });
}

engine::NodeAction* MMEAutoMove::leg(engine::Point from, engine::Point to) {
    if (!isOnStreets())
        return engine::move_to(travel_seconds(distance(from, to), moveSpeed), to);
    const float seconds = travel_seconds(kilometres(location_of(from), location_of(to)), moveSpeed);
    return IncidentGpsMoveTo::create(this, seconds, location_of(to));
}

void MMEAutoMove::setRoute(engine::Point from, engine::Point to) {
    using gps_coord_assist::locationToScreenPoint;
    // Differences in latitude and longitude are no direction on the screen, so both ends are
    // converted to screen points first.
    const engine::Point way =
        isOnStreets()
            ? (locationToScreenPoint(location_of(to)) - locationToScreenPoint(location_of(from))).toPoint()
            : to - from;
    steer(*this, heading({}, way, flip));
}

// MMECorsair

bool MMECorsair::init() {
    if (!MMEDisplayBaseNode::init())
        return false;
    swallowTouches = false;
    setZOrder(1);
    wave = engine::create<engine::Sprite>();
    wave->setOpacity(0);
    addChild(wave, -1);
    return true;
}

void MMECorsair::onEnter() {
    MMEDisplayBaseNode::onEnter();
    scheduleUpdate();
    resumeWaveAndSprite();
}

void MMECorsair::onExit() {
    unscheduleUpdate();
    clearWaveAndSprite();
    MMEDisplayBaseNode::onExit();
}

void MMECorsair::startAction() {
    if (route.size() < 2)
        return;
    // With the last position set to the start, the first update sees no jump from an older place
    // and keeps the heading set here.
    setPosition(lastPosition = route[0]);
    setRotation(heading(route[0], route[1], flip));
    updateIconRotation(-getRotation());

    travel(*this, [this](engine::Point from, engine::Point to) {
        return engine::move_to(travel_seconds(distance(from, to), moveSpeed), to);
    });
}

void MMECorsair::update(float) {
    // The last position is renewed on each update, even if the ship doesn't turn. A ship at rest
    // has no direction and keeps its heading, and so does one without a route, such as those the
    // controller sends.
    const engine::Point before = std::exchange(lastPosition, getPosition());
    if (before != lastPosition && route.size() >= 2)
        steer(*this, heading(before, lastPosition, flip));
}

void MMECorsair::processAwardEffect(int coins, int diamonds) {
    // Ends the voyage first, so that its fade-out and its report don't run into the award effect.
    stopAllActions();
    MMEDisplayBaseNode::processAwardEffect(coins, diamonds);
}

void MMECorsair::resumeWaveAndSprite() {
    setFlipX(flip);
    showWave();
}

void MMECorsair::clearWaveAndSprite() {
    wave->stopAllActions();
    clear_picture(wave);
    clearSprite();
}

void MMECorsair::showWave() {
    wave->stopAllActions();
    wave->runAction(
            engine::sequence({engine::delay(static_cast<float>(startDelay)), play_for_ever(waveAnimation)}))
        ->setTag(waveTag);

    // A wake that is partly visible needs only the rest of the ten seconds: from opacity 51, 204 /
    // 255 * 10 gives 8. This lets the method be called again while the wake is growing.
    const float missing = static_cast<float>(255 - wave->getOpacity()) / 255;
    wave->runAction(engine::ease_exponential_in(engine::fade_to(missing * waveGrowthSeconds, 255)));
    updateWaveFlipX();
}

void MMECorsair::hideWave() {
    // The animation goes on until the wake has faded, and its tag lets it be stopped without
    // touching the wave's other actions.
    wave->runAction(engine::sequence(
        {engine::fade_to(fadeSeconds, 0), engine::call([this] { wave->stopActionByTag(waveTag); })}));
}

// Flipping the picture doesn't move the sprite, so each side has its own offset, and the small
// ship has its own pair.
void MMECorsair::updateWaveFlipX() {
    wave->setFlipX(flip);
    if (animationId == smallShipAnimation)
        wave->setPosition(flip ? engine::Point{-18, 26} : engine::Point{22, 32});
    else
        wave->setPosition(flip ? engine::Point{-9, 41} : engine::Point{4, 38});
}

// MMEAttackedShip

void MMEAttackedShip::onEnter() {
    MMECorsair::onEnter();
    resumeActions();
}

void MMEAttackedShip::onExit() {
    sprite->stopAllActions();
    MMECorsair::onExit();
}

// The callback is the last step, so an attack that is cut short by leaving the stage isn't
// reported, and it begins again on the next entry.
void MMEAttackedShip::resumeActions() {
    sprite->setScale(0.8f);
    sprite->runAction(
        engine::sequence({play_once(attackStart), engine::repeat(play_once(attackLoop), attackLoops),
            play_once(attackEnd), engine::call([this] { callOnDisplayOver(); })}));
}

// MMECorsairController

void MMECorsairController::onEnter() {
    Node::onEnter();
    scheduleNext();
}

void MMECorsairController::onExit() {
    Node::onExit();
    // Stopping the tagged action breaks the chain in which each ship schedules the next. Each
    // `recycle` takes one ship out of `sailing`, which ends the loop.
    stopActionByTag(nextShipTag);
    while (!sailing.empty())
        recycle(sailing.front());
}

void MMECorsairController::scheduleNext() {
    const auto next = [this] {
        scheduleNext();
        generate();
    };
    after(map_chance().between(10.f, 20.f), next)->setTag(nextShipTag);
}

void MMECorsairController::generate() {
    // A new ship is made only when none is idle. With 10 to 20 seconds between departures and
    // crossings of over 70, several are at sea together.
    if (idle.empty())
        idle.push_back(engine::create<MMECorsair>());
    MMECorsair* ship = sailing.emplace_back(idle.front()).get();
    idle.pop_front();

    const char* picture =
        corsairPictures[map_chance().between(0, static_cast<int>(std::size(corsairPictures)) - 1)];
    ship->setCorsairImg(client().imagePathConfig.getImageSrcPath(picture));
    ship->setScale(map_chance().between(0.5f, 1.f));

    const auto& slot = slots[std::exchange(nextSlot, (nextSlot + 1) % std::size(slots))];
    ship->setRotation(heading(slot.start, slot.end, slot.flipped));
    ship->setFlipX(slot.flipped);
    ship->setPosition(slot.start);
    addChild(ship);
    // Entering the stage has already started the wake; `showWave` starts it over after the
    // fade-in, going on from the opacity it has reached.
    ship->runAction(
        engine::sequence({engine::fade_in(fadeSeconds), engine::call([ship] { ship->showWave(); }),
            engine::ease_sine_in(engine::move_to(crossingSeconds, slot.end)),
            engine::call([this, ship] { recycle(ship); })}));
}

// The copy in `idle` comes first. It keeps the ship alive while it is taken from `sailing` and
// from its parent, and it is what `erase` compares with, since `ship` may itself refer to an
// element of `sailing` that is about to go.
void MMECorsairController::recycle(const Ship& ship) {
    idle.push_back(ship);
    std::erase(sailing, idle.back());
    idle.back()->removeFromParent();
}

} // namespace qelvo
