/*
 * Plays one decoration: a sprite with an endless animation, a particle system, or both, where an
 * id of -1 leaves that part out. The sprite hangs under this node or in an outside batch, and
 * placeSprite gives it coordinates to match. Both setEffectInfo and onEnter start the parts anew
 * in place of what ran before.
 */
#include "Logic/MissionMap/Effects/SimpleEffect.h"

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr float fadeInSeconds = 2;

} // namespace

SimpleEffect::SimpleEffect() : sprite(engine::create<engine::Sprite>()) {}

SimpleEffect::~SimpleEffect() {
    destoryAnimationEffect();
    destoryParticleEffect();
}

bool SimpleEffect::init() {
    if (!UINodeRGBA::init())
        return false;
    addChild(sprite.get());
    setContentSize({60, 60});
    return true;
}

void SimpleEffect::onEnter() {
    UINodeRGBA::onEnter();
    resumeAnimationEffect();
}

void SimpleEffect::setEffectInfo(const SimpleEffectInfo& newInfo) {
    info = newInfo;
    setPosition(info.position);
    setRotation(info.rotation);
    placeSprite();
    resumeAnimationEffect();
}

void SimpleEffect::setAnimationBatch(engine::SpriteBatch* batch) {
    sprite->removeFromParent();
    if (batch) {
        // A batch draws all its children with one texture, so the sprite takes that texture before
        // it joins.
        sprite->setTexture(batch->getTexture());
        batch->addChild(sprite.get());
    } else {
        addChild(sprite.get());
    }
    placeSprite();
}

void SimpleEffect::placeSprite() {
    // In a batch the sprite no longer inherits this node's place and turn, so it needs its own
    // copy. Under this node it stays at the origin, or they would count twice: an effect at 100,
    // 50 would appear at 200, 100.
    const bool batched = sprite->getParent() != this;
    sprite->setPosition(batched ? info.position : engine::Point{});
    sprite->setRotation(batched ? info.rotation : 0);
}

void SimpleEffect::pauseAction() {
    // Reaches the sprite's actions only, not the particles.
    sprite->pause();
}

void SimpleEffect::resumAction() {
    sprite->resume();
}

void SimpleEffect::resumeAnimationEffect() {
    if (info.animation_id != -1)
        updateAnimationEffect(info.animation_id);
    if (info.particle_id != -1)
        updateParticleEffect(info.particle_id);
}

void SimpleEffect::updateAnimationEffect(int id) {
    // Without this, each restart would add another animation and fade to those still running.
    sprite->stopAllActions();
    // The fade raises the opacity from here while the animation already plays.
    sprite->setOpacity(0);
    sprite->runAction(client().animationManager.createAnimation(id, true, true).get());
    sprite->runAction(engine::fade_in(fadeInSeconds));
}

void SimpleEffect::updateParticleEffect(int id) {
    destoryParticleEffect();
    particles = client().particleManager.createParticle(id);
    // On failure the effect goes on without particles; its animation has already been started.
    if (!check(particles != nullptr, LogPlace("SimpleEffect")))
        return;
    particles->setPositionType(engine::ParticleSystem::PositionType::relative);
    addChild(particles.get());
}

void SimpleEffect::destoryAnimationEffect() {
    sprite->removeFromParent(); // it may hang in a batch
}

void SimpleEffect::destoryParticleEffect() {
    // The field is emptied first, so a repeated call finds nothing to remove.
    if (const auto old = std::exchange(particles, nullptr))
        old->removeFromParent();
}

} // namespace qelvo
