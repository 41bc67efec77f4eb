/*
 * Carries a skill's picture from one point to another and reports the arrival. A look set
 * beforehand serves one flight: fire() shows it and starts the movement after the same delay. At
 * the target onHit() calls back, hides the bullet and wipes the look through reset(), so it has to
 * be set again before the next fire().
 */
#include "Logic/Fight/Playback/Bullet.h"

#include "Core/Represent/EffectManager.h"
#include "Engine/Actions/Actions.h"
#include "Foundation/Calls.h"
#include "Foundation/SharedObject.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

using engine::Point;

namespace {

constexpr float usualSpeed = 480;

} // namespace

std::shared_ptr<Bullet> Bullet::create() {
    return createWithAnimate(nullptr);
}

std::shared_ptr<Bullet> Bullet::createWithAnimate(engine::Animate* animate) {
    auto bullet = make_shared_ccobject<Bullet>();
    return bullet->initWithAnimate(animate) ? bullet : nullptr;
}

bool Bullet::initWithAnimate(engine::Animate* animate) {
    setAnimate(animate);
    return Sprite::init();
}

float Bullet::fire(Point from, Point to, float speed, float delay) {
    target = to;
    setPosition(from);
    setRotation(engine::rotation_along(to - from));
    setVisible(true);

    if (effectId >= 1)
        after(delay, [this] { client().effectManager.playEffect(this, effectId, {}, nullptr, isFlipX()); });
    else if (animation)
        runAction(engine::sequence({engine::delay(delay), animation.get()}));

    // Without a positive speed it flies at 480: a distance of 960 with a delay of 0.5 takes 2
    // seconds and returns 2.5.
    const float seconds = distance(from, to) / (speed > 0 ? speed : usualSpeed);
    engine::NodeAction* flight = engine::sequence(
        {engine::delay(delay), engine::move_to(seconds, to), engine::call([this] { onHit(); })});
    return runAction(flight)->getDuration();
}

void Bullet::onHit() {
    // The callback comes first, so a new look or flight that it gave this bullet would be wiped by
    // the reset below.
    call_copy(hitCallback, *this, target);
    setVisible(false);
    reset();
}

void Bullet::reset() {
    cleanup();
    clear_picture(this);
    client().effectManager.clearEffect(this);
    animation = nullptr;
    effectId = -1;
}

} // namespace qelvo
