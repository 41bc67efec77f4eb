// What a figure does: stand, walk, cast, take hits and die.
//
// Each animation stops whatever else runs on the pet's sprite. So what a fight waits for, the end of a hit or
// of a death, is timed on the figure itself, where no animation can take it away.
#include "Core/Npc/Npc.h"
#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Core/Represent/TintSprite.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Foundation/Calls.h"
#include "Logic/Fight/Figure/BuffListBar.h"
#include "Logic/Fight/Figure/DamageLabel.h"
#include "Logic/Fight/Figure/HpBar.h"
#include "Logic/Fight/Figure/NpcFigure.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

using engine::call;
using engine::Point;
using engine::sequence;

namespace {

// Plays the pet's animations and effects, moves the figure and carries a hit through to its end.
// Standing and walking loop until something replaces them, while casts and flinches play once and
// lead back to stand. Each hit raises openHits and ends in onHitFinished, after the damage label
// or after a timer. From there a living pet is reported at once, and a dead one goes through
// showDie to finishDying, which makes the callbacks.
constexpr float knockBack = 80;
constexpr float healingTime = 0.5f, dyingTime = 0.5f;
constexpr int damageLabelZ = 60000;
constexpr int dyingTag = 1;

constexpr engine::Color3 white{255, 255, 255}, hurt{255, 99, 71}, healed{0, 255, 0};

// By state. The offsets of the last three are shifted by one against the animations: the figure table is made
// for that.
constexpr int NpcFigureType::*animationIds[] = {&NpcFigureType::stand, &NpcFigureType::move,
    &NpcFigureType::hit, &NpcFigureType::cast, &NpcFigureType::cast2};
constexpr Point NpcFigureType::*particleOffsets[] = {&NpcFigureType::stand_offset,
    &NpcFigureType::move_offset, &NpcFigureType::cast_offset, &NpcFigureType::cast2_offset,
    &NpcFigureType::hit_offset};

} // namespace

engine::Animate* NpcFigure::animationOf(State which) {
    std::shared_ptr<engine::Animate>& animation = animations[which];
    if (!animation) {
        const bool loops = which == standing || which == moving;
        // Standing and moving loop. The others have to end, or the sequence in doTemporaryAction
        // would never get to its stand. The state is the index into animationIds, so the two
        // orders must match.
        animation = client().animationManager.createAnimation(figureType->*animationIds[which], loops, loops);
    }
    return animation.get();
}

void NpcFigure::runStand() {
    // An empty slot marks the first stand. The test has to come before runForeverAction, which
    // fills the slot.
    if (!animations[standing])
        refreshAllPosition();
    runForeverAction(standing);
}

void NpcFigure::runMove() {
    runForeverAction(moving);
}

void NpcFigure::runForeverAction(State which) {
    state = which;
    sprite->setParticleEffectOffset(figureType->*particleOffsets[which]);
    sprite->stopAllActions();

    // Windows ask for the frame's box before the animation has had its first step.
    engine::Animate* animation = animationOf(which);
    if (const auto& frames = animation->getAnimation()->getFrames(); !frames.empty() && !sprite->getTexture())
        sprite->setDisplayFrame(frames.front().get());
    sprite->runAction(animation);
}

void NpcFigure::doTemporaryAction(State which, engine::NodeAction* callback) {
    state = which;
    sprite->stopAllActions();
    // Standing comes before the callback, so that an animation started by the callback isn't
    // replaced by it. The callback may be null, as in hit().
    sprite->runAction(sequence({animationOf(which), call([this] { stand(); }), callback}));
}

void NpcFigure::stand() {
    // A dead pet doesn't get its bar and title back.
    if (isAlive()) {
        showHP(true);
        showDesignation(true);
    }
    runStand();
}

void NpcFigure::move() {
    runMove();
}

void NpcFigure::moveToByDuration(
    Point to, float seconds, bool hideBars, bool showStreak, engine::NodeAction* callback) {
    if (hideBars) {
        hpBar->setVisible(false);
        showDesignation(false);
    }
    // A move adds up small steps, and may end a hair beside its aim.
    runAction(
        sequence({engine::move_to(seconds, to), engine::place(to), call([this] { stand(); }), callback}));
    // The walk plays on the sprite and the move runs on the figure, so stopping the sprite's
    // actions here doesn't stop the move.
    runMove();
    showMotionStreak(showStreak);
}

void NpcFigure::moveToBySpeed(Point to, float speed) {
    // With a speed of 0, a way of 524 points takes 524 / 262 = 2 seconds.
    const float seconds = distance(getPosition(), to) / (speed > 0 ? speed : usualWalkingSpeed);
    moveToByDuration(to, seconds, true, false, nullptr);
}

void NpcFigure::cast(const EffectInfo& effect, int castIndex, engine::NodeAction* callback) {
    doTemporaryAction(castIndex == 1 ? casting2 : casting, callback);
    showVisualEffect(effect, nullptr);
}

void NpcFigure::prepareCast() {
    const auto& frames = animationOf(casting)->getAnimation()->getFrames();
    if (!frames.empty())
        sprite->setDisplayFrame(frames.front().get());
}

float NpcFigure::showVisualEffect(const EffectInfo& effect, std::function<void()> done) {
    client().effectManager.clearEffect(effectSprite);
    effectSprite->cleanup();
    clear_picture(effectSprite);
    effectSprite->setPosition(Point{0, centerHeight * scale} + effect.offset);
    effectSprite->setScale(sprite->getScale());
    if (effect.effectId < 1 && effect.animationId < 1)
        return 0;

    effectSprite->setScale(sprite->getScale() * effect.scale);
    effectSprite->setVisible(true);
    auto end = [this, done = std::move(done)] {
        effectSprite->setScale(sprite->getScale());
        clear_picture(effectSprite);
        effectSprite->setVisible(false);
        // Called last, so that an effect started by done isn't cleared by the lines above.
        call_copy(done);
    };

    if (effect.effectId >= 1) {
        client().effectManager.playEffect(
            effectSprite, effect.effectId, end, getParent(), effectSprite->isFlipX());
        return 0;
    }
    const auto animation = client().animationManager.createAnimation(effect.animationId, false, false);
    effectSprite->runAction(sequence({animation.get(), call(end)}));
    return animation->getDuration();
}

void NpcFigure::hit() {
    doTemporaryAction(flinching, nullptr);
}

float NpcFigure::hit(const DamageInfo& damage, const EffectInfo& /*effect*/, bool playHit) {
    if (hpBar->isVisible())
        hpBar->setHp(getCurrentHP(), npc->getBaseHP(), damage.bloodSplit, damage.bloodInterval);

    // Counted before anything is shown, because onHitFinished takes one off for each hit.
    ++openHits;
    if (damage.miss || !playHit) {
        showDamage(damage, alive.only([this] { onHitFinished(false); }));
        return 0;
    }
    // The label gets no callback here, since the timer in showHit finishes the hit. With both it
    // would be counted off twice.
    showDamage(damage, nullptr);
    return showHit(damage);
}

void NpcFigure::showDamage(const DamageInfo& damage, std::function<void()> done) {
    if (!damageLabel)
        damageLabel = engine::create<DamageLabel>();
    if (!damageLabel->getParent() && getParent())
        getParent()->addChild(damageLabel.get(), damageLabelZ);

    damageLabel->setPosition(getPosition() + Point{0, hpBar->getPosition().y});
    damageLabel->show(damage, std::move(done));
}

float NpcFigure::showHit(const DamageInfo& damage) {
    float length = healingTime;
    if (damage.damage) {
        if (isDead())
            hpBar->setVisible(false);
        sprite->setColor(hurt);
        // A second hit may come while the picture is pushed back. It keeps the first hit's rest
        // position, so the displacement doesn't add up.
        restPosition = restPosition.value_or(sprite->getPosition());
        sprite->setPosition(*restPosition);
        // This stops the sprite's actions, so the knock back has to be started after it.
        doTemporaryAction(flinching, nullptr);

        length = animationOf(flinching)->getDuration();
        const Point away{isFaceLeft() ? knockBack : -knockBack, 0};
        sprite->runAction(sequence({engine::move_by(length / 2, away), engine::move_by(length / 2, -away)}));
    } else {
        sprite->runAction(
            sequence({engine::tint_to(length / 2, healed), engine::tint_to(length / 2, white)}));
    }

    after(length, [this] { onHitFinished(true); });
    return length;
}

void NpcFigure::onHitFinished(bool standAfter) {
    const engine::KeepAlive self(this);
    // With two hits open, the first to finish leaves 1 and is just reported. The second leaves 0
    // and restores colour and position.
    if (--openHits > 0) { // the last one tidies up
        call_copy(hitCallback, *this);
        return;
    }

    sprite->setColor(white);
    if (restPosition)
        sprite->setPosition(*std::exchange(restPosition, std::nullopt));
    // The hit callback is left to finishDying here; calling it in both places would report the hit
    // twice.
    if (isDead()) {
        showDie();
        return;
    }

    call_copy(hitCallback, *this);
    // After a miss, or a hit without a flinch, the sprite's present animation simply goes on.
    if (standAfter)
        stand();
}

void NpcFigure::die() {
    showDie();
}

void NpcFigure::showDie() {
    hpBar->setVisible(false);
    buffList->clear();
    if (designationCell)
        std::exchange(designationCell, nullptr)->removeFromParent();
    aura->stopAllActions();

    // A pet caught in a cast disappears at once, without the fade.
    if (state == casting || state == casting2) {
        aura->setVisible(false);
        shadow->setVisible(false);
        finishDying();
        return;
    }

    aura->runAction(engine::fade_out(dyingTime));
    shadow->runAction(engine::fade_out(dyingTime));
    sprite->runAction(engine::fade_out(dyingTime))->setTag(dyingTag);
    after(dyingTime, [this] { finishDying(); });
}

void NpcFigure::finishDying() {
    const engine::KeepAlive self(this);
    // The fade is stopped before the opacity is restored, or a last step could make the sprite
    // transparent again. The sprite is then hidden at full opacity, ready to be shown again.
    sprite->stopActionByTag(dyingTag);
    sprite->setShouldTintColor(figureType->should_tint_color);
    sprite->setOpacity(255);
    setFigureVisible(false);
    showParticle(false);

    call_copy(hitCallback, *this);
    call_copy(dieCallback, *this);
}

void NpcFigure::npcAction(engine::NodeAction* action) {
    sprite->runAction(action);
}

void NpcFigure::stopAction() {
    sprite->stopAllActions();
}

// Just the sprite pauses; a hit or death timed on the figure still finishes.
void NpcFigure::pauseAction() {
    sprite->pause();
}

void NpcFigure::resumeAction() {
    sprite->resume();
}

void NpcFigure::reset() {
    sprite->stopAllActions();
    for (engine::Sprite* part : {shadow, static_cast<engine::Sprite*>(sprite)}) {
        part->setOpacity(255);
        part->setVisible(true);
    }
    // Comes last, because showHP shows the bar only if the sprite is already visible.
    stand();
}

} // namespace qelvo
