/*
 * An orb that can be picked up while it floats. setSoulScaleByType() must come before floating(),
 * which reads the animation chosen there. Both ways to the end, floating out and being touched, go
 * through destroy(), which tells the owner and leaves the scene. Touches reach the orb only
 * between onEnter() and onExit().
 */
#include "Logic/Fight/Souls/SoulNode.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr engine::Size orbSize{140, 210};
constexpr int touchPriority = -100000;
constexpr int touchSound = 2013;

struct Look {
    float scale;
    int animationId;
};
// Indexed by the enum's value, so both must keep the same order. The first three share an
// animation and differ in scale.
constexpr Look looks[] = {{4.f / 3, 32}, {1, 32}, {2.f / 3, 32}, {1, 99}}; // by SoulType

} // namespace

int SoulNode::animationOf(int soulType) {
    return soulType >= SOUL_LARGE && soulType <= SOUL_RARE ? looks[soulType].animationId : 0;
}

bool SoulNode::init() {
    setContentSize(orbSize);
    setAnchorPoint({0.5f, 0.5f});

    sprite = engine::create<engine::Sprite>();
    sprite->setContentSize(orbSize);
    sprite->setPosition(getAnchorPointInPoints());
    addChild(sprite);
    return true;
}

void SoulNode::setSoulScaleByType(int soulType) {
    animationId = animationOf(soulType);
    if (animationId > 0)
        sprite->setScale(looks[soulType].scale);
}

void SoulNode::floating() {
    using namespace engine;
    constexpr float downTime = 1, upTime = 3.5f, fadeOutTime = 0.5f;
    constexpr float moveDownDis = -20, moveUpDis = 150;

    // Clears what an earlier call left running, so that floating() can start afresh.
    cleanup();
    runAction(sequence(
        {move_by(downTime, {0, moveDownDis}), move_by(upTime, {0, moveUpDis}), call([this] { destroy(); })}));
    // The fade starts after 1 + 3.5 - 0.5 = 4 seconds and ends at 4.5, just when the movement is
    // over and destroy() runs.
    sprite->runAction(sequence({delay(downTime + upTime - fadeOutTime), fade_out(fadeOutTime)}));
    if (animationId > 0)
        sprite->runAction(client().animationManager.createAnimation(animationId, true, false).get());
}

void SoulNode::destroy() {
    // The callback may drop the owner's reference and removeFromParent() the parent's; without
    // this one the orb could be deleted in the middle of the method.
    const engine::KeepAlive self(this);
    call_once(onDestroyed);
    removeFromParent();
}

void SoulNode::onEnter() {
    Node::onEnter();
    engine::Director::instance().touches().add(this, touchPriority, true);
}

void SoulNode::onExit() {
    Node::onExit();
    engine::Director::instance().touches().remove(this);
}

bool SoulNode::onTouchBegan(engine::Touch& touch) {
    if (!covers(touch.getLocation()) || !isWithinReach(touch.getLocation()))
        return false;
    // A further touch before the removal is still swallowed, but brings no second sound or event.
    if (std::exchange(touched, true))
        return true;

    // Stops the float, whose last step would call destroy() as well.
    stopAllActions();
    sprite->setVisible(false);
    // Put off, so that the orb is still in its place when its world position is taken below.
    after(0, [this] { destroy(); });
    client().playSound(touchSound, false);
    client().getWorldBroadcast()->onSoulTouched(value, convertToWorldSpaceAR({}));
    return true;
}

} // namespace qelvo
