/*
 * Brings the map's animals to life with chains of actions whose last step starts the next round.
 * Dolphin and whale run two chains side by side, one on the node for the way and one on the sprite
 * for the looks. These and the fish begin in onEnter and stop their chains in onExit, because a
 * chain left over would run beside the new one after the next entry. The eagle's circle starts in
 * prepared instead, and its update derives rotation and size from where the circle has brought it.
 * Waiting times come from the shared generator, so the animals do not move in step.
 */
#include "Logic/MissionMap/Objects/MMECreatures.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Logic/MissionMap/MapChance.h"
#include "Logic/MissionMap/Objects/Heading.h"
#include "Logic/MissionMap/Objects/MapAnimations.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr int dolphinJump = 37, splashSound = 2021;
constexpr int whaleSwim = 47, whaleSpout = 40;
constexpr int fishSwim = 36, fishLeap = 35;

constexpr int eagleFlap = 17, glideTag = 1701, cry = 4003;
constexpr size_t glideFrame = 7;
constexpr char flapTimer[] = "scheduleFlapWing";
constexpr float flapEverySeconds = 15, circleSeconds = 40;
constexpr float nearestY = 673.482f; // the eagle is largest there
constexpr float earshot = 80;

/// Puts a swimmer on the first point of its route, facing the second. Returns the seconds that it needs to
/// get there.
float put_on_route(MMEDisplayBaseNode& swimmer, bool flipped) {
    // Both points are read unchecked, so a caller must first make sure that the route has two.
    const engine::Point from = swimmer.route[0], to = swimmer.route[1];
    swimmer.setFlipX(flipped);
    swimmer.setRotation(heading(from, to, flipped));
    swimmer.setPosition(from);
    return travel_seconds(distance(from, to), swimmer.moveSpeed);
}

} // namespace

// MMEDolphin

bool MMEDolphin::init() {
    // Must be set before the entry, when the base class passes it on to the touch dispatcher.
    // Touches on the dolphin still reach what lies below.
    swallowTouches = false;
    return MMEDisplayBaseNode::init();
}

void MMEDolphin::onEnter() {
    MMEDisplayBaseNode::onEnter();
    swimLoop();
    startJump();
}

void MMEDolphin::onExit() {
    stopAction();
    MMEDisplayBaseNode::onExit();
}

void MMEDolphin::startJump() {
    // The sprite is hidden between jumps while the node swims on, so the dolphin comes up wherever
    // swimLoop has taken it after 3 to 5 seconds.
    const auto under = static_cast<float>(map_chance().between(3, 5));
    sprite->runAction(engine::sequence(
        {engine::delay(under), engine::show(), engine::call([] { client().playSound(splashSound, false); }),
            play_once(dolphinJump), engine::hide(), engine::call([this] { startJump(); })}));
}

void MMEDolphin::swimLoop() {
    // Without a way to swim it stays in place, but it still jumps, since that chain runs on its
    // own.
    if (route.size() < 2)
        return;
    const float seconds = put_on_route(*this, flip);
    // Fading out at the end and in at the start covers the leap from the second point back to the
    // first.
    runAction(
        engine::sequence({engine::fade_in(0.5f), engine::ease_sine_in(engine::move_to(seconds, route[1])),
            engine::fade_out(0.5f), engine::call([this] { swimLoop(); })}));
}

void MMEDolphin::stopAction() {
    stopAllActions();
    // The sprite has actions of its own, which stopping those of the node does not touch.
    sprite->stopAllActions();
}

// MMEWhale

bool MMEWhale::init() {
    swallowTouches = false;
    setZOrder(-1);
    return MMEDisplayBaseNode::init();
}

void MMEWhale::onEnter() {
    MMEDisplayBaseNode::onEnter();
    resumeMoveActions();
    resumeSwimActions();
}

void MMEWhale::onExit() {
    sprite->stopAllActions();
    stopAllActions(); // its way begins anew with each entry
    MMEDisplayBaseNode::onExit();
}

void MMEWhale::resumeMoveActions() {
    if (route.size() < 2)
        return;
    const float seconds = put_on_route(*this, flip);
    // Unlike the dolphin, the whale does not turn back: at the end of its way it tells its owner
    // and starts no new round.
    runAction(engine::sequence({engine::fade_in(3), engine::move_to(seconds, route[1]),
        engine::call([this] { callOnDisplayOver(); })}));
}

void MMEWhale::resumeSwimActions() {
    sprite->runAction(play_for_ever(whaleSwim, whaleSwim));
    // After 10 to 20 seconds the endless swimming is stopped by its tag, as it would otherwise go
    // on changing the frames during the spout. The last step starts both anew.
    sprite->runAction(engine::sequence({engine::delay(map_chance().between(10.f, 20.f)),
        engine::call([this] { sprite->stopActionByTag(whaleSwim); }), play_once(whaleSpout),
        engine::call([this] { resumeSwimActions(); })}));
}

// MMEEagle

bool MMEEagle::init() {
    swallowTouches = false;
    setZOrder(1'000'000'001);
    return MMEDisplayBaseNode::init();
}

void MMEEagle::onEnter() {
    MMEDisplayBaseNode::onEnter();
    schedule(flapTimer, flapEverySeconds, [this](float) { scheduleFlapWing(); });
    // The timer first fires after 15 seconds, so the first flapping is started by hand.
    scheduleFlapWing();
}

void MMEEagle::onExit() {
    unscheduleFlapWing();
    MMEDisplayBaseNode::onExit();
}

void MMEEagle::prepared() {
    initActions();
    scheduleUpdate();
}

void MMEEagle::initActions() {
    constexpr engine::Point start{2868.0508f, 1182.0837f};
    // With no earlier place known, the first update does not turn the eagle along its leap to the
    // start of the circle.
    lastPosition.reset();
    // The last point equals the first, so one round joins the next without a jump.
    runAction(engine::repeat_forever(engine::cardinal_spline_to(
        circleSeconds, {start, {3172.955f, 1137.0983f}, {3149.0432f, 775.7937f}, {2822.5386f, 694.9404f},
                           {2533.042f, 858.6184f}, {2495.8713f, 1066.2421f}, start})));
}

void MMEEagle::update(float) {
    const engine::Point here = getPosition();
    // Two equal places give no direction, so the rotation stays as it was.
    if (lastPosition && *lastPosition != here)
        setRotation(heading(*lastPosition, here, false));
    lastPosition = here;
    // The scale falls with the distance from nearestY: there it is 1.4, and at the start of the
    // circle, about 509 away, it is close to 1.
    setScale(1.4f - 0.4f * std::abs(here.y - nearestY) / 510);
}

void MMEEagle::scheduleFlapWing() {
    // A call during the flapping is ignored, or a second animation and a second glide would be
    // started.
    if (std::exchange(flapping, true))
        return;
    sprite->runAction(play_for_ever(eagleFlap, eagleFlap));
    sprite->after(static_cast<float>(map_chance().between(2, 5)), [this] { glide(); })->setTag(glideTag);
}

void MMEEagle::glide() {
    sprite->stopActionByTag(eagleFlap);
    const auto frames = client().animationManager.getAnimationFrames(eagleFlap);
    // Holds one frame with the wings spread still until the next flapping; an animation of seven
    // frames or fewer just stops where it is.
    if (frames.size() > glideFrame)
        sprite->setDisplayFrame(frames[glideFrame].get());
    flapping = false;
}

void MMEEagle::unscheduleFlapWing() {
    unschedule(flapTimer);
    sprite->stopActionByTag(eagleFlap);
    sprite->stopActionByTag(glideTag);
    // The glide that would clear the flag has just been stopped. Left set, it would make
    // scheduleFlapWing return at once after the next entry.
    flapping = false;
}

bool MMEEagle::onTouchBegan(engine::Touch& touch) {
    const bool claimed = MMEDisplayBaseNode::onTouchBegan(touch);
    const float side = earshot * getScale();
    // The square is centred on the eagle: at scale 1.4 its side is 112, so it reaches 56 to each
    // side. A touch that is merely near makes the eagle cry but is not claimed.
    const bool near = engine::Rect{-side / 2, -side / 2, side, side}.contains(convertTouchToNodeSpace(touch));
    if (claimed || (near && isWithinReach(touch.getLocation())))
        hoot();
    return claimed;
}

void MMEEagle::hoot() {
    client().playSound(cry, false);
}

// Fish

bool Fish::init() {
    if (!ColorNode::init())
        return false;
    sprite = engine::create<engine::Sprite>();
    sprite->setScale(0.15f);
    addChild(sprite);
    return true;
}

void Fish::onEnter() {
    ColorNode::onEnter();
    fishDelayMoveIn();
}

void Fish::onExit() {
    sprite->stopAllActions();
    ColorNode::onExit();
}

void Fish::fishDelayMoveIn() {
    // Sets the fish back whatever state it was in, so the cycle can also begin here after an exit
    // in mid-jump.
    sprite->setVisible(false);
    // The swimming started in fishDelayMoveOut runs on through the fade and ends only here.
    sprite->stopActionByTag(fishSwim);
    sprite->after(map_chance().between(2.f, 15.f), [this] { fishMove(); });
}

void Fish::fishMove() {
    // Clear before it is made visible, or it would flash up for a moment before fading in.
    sprite->setOpacity(0);
    sprite->setVisible(true);
    sprite->runAction(engine::fade_in(1));
    sprite->runAction(play_for_ever(fishSwim, fishSwim));
    sprite->after(1, [this] { fishJump(); });
}

void Fish::fishJump() {
    // Swimming and leaping both set the sprite's frames, so one has to end before the other
    // begins.
    sprite->stopActionByTag(fishSwim);
    sprite->runAction(engine::sequence({play_once(fishLeap), engine::call([this] { fishDelayMoveOut(); })}));
}

void Fish::fishDelayMoveOut() {
    sprite->runAction(play_for_ever(fishSwim, fishSwim));
    sprite->after(0.3f, [this] { fishMoveOut(); });
}

void Fish::fishMoveOut() {
    sprite->runAction(engine::sequence({engine::fade_out(1), engine::call([this] { fishDelayMoveIn(); })}));
}

bool MMEFish::init() {
    if (!Node::init())
        return false;

    constexpr engine::Point places[] = {{3306.03f, 1076.7f}, {3699.53f, 745.123f}, {3386.64f, 663.063f},
        {2840.37f, 649.577f}, {2214.88f, 803.598f}, {1624, 962.754f}, {1456.93f, 499.781f}};
    for (const engine::Point place : places) {
        auto* fish = engine::create<Fish>();
        fish->setPosition(place);
        addChild(fish);
    }
    return true;
}

} // namespace qelvo
