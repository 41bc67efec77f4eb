/*
 * Runs the props that stand still on the maps. Their extra animations play on a sprite, not on the
 * figure itself, so whatever starts on entering the stage is stopped on leaving it, and the next
 * entry starts it afresh. The drop box also keeps a count, shared by its tap, its award and its
 * exit, which tells it when to fade.
 */
#include "Logic/MissionMap/Objects/MMEProps.h"

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/MissionMap/Objects/MapAnimations.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

namespace {

constexpr int lightParticles = 4001;
constexpr int eruptionAnimation = 68, flashAnimation = 70;
constexpr engine::Point firstIsland{2929.05f, 944.34f};

} // namespace

// MMEDropBox

bool MMEDropBox::init() {
    if (!MMEDisplayBaseNode::init())
        return false;
    playAnimation = loopAnimation = false;
    setZOrder(100);
    startLightAction();
    return true;
}

void MMEDropBox::startLightAction() {
    const auto light = client().particleManager.createParticle(lightParticles);
    if (!light)
        return;
    light->setScale(1.5f);
    light->setPosition(sprite->getPosition());
    light->setPositionType(engine::ParticleSystem::PositionType::grouped);
    addChild(light.get());
}

void MMEDropBox::onEnter() {
    MMEDisplayBaseNode::onEnter();
    refreshSprite();
}

void MMEDropBox::onExit() {
    sprite->stopAllActions();
    MMEDisplayBaseNode::onExit();
    // Stopping the sprite has dropped the callback that counts the opening, so a count of 2
    // becomes 1 and the award alone brings it to 0.
    if (pendingActions > 0)
        pendingActions = 1; // it won't finish opening now
}

// Shows the first frame, which closes a box that was opened before it left the stage. Without
// frames the sprite keeps what it has.
void MMEDropBox::refreshSprite() {
    const auto frames = client().animationManager.getAnimationFrames(animationId);
    if (!frames.empty())
        sprite->setDisplayFrame(frames.front().get());
    sprite->setFlipX(flip);
    updateSpriteOpacity();
}

// Sets the count before the base class handles the tap, so that an award set off by it counts down
// from 2. Opening and award take one each, and whichever comes second reaches 0.
void MMEDropBox::callOnClicked() {
    pendingActions = 2;
    sprite->runAction(
        engine::sequence({play_once(animationId), engine::call([this] { noticeActionCompleted(); })}));
    MMEDisplayBaseNode::callOnClicked();
}

void MMEDropBox::processAwardEffect(int coins, int) {
    // Off the stage there is nothing to fade, so the coins fly from a fixed spot on the screen and
    // the end is reported at once.
    if (!isRunning()) {
        const engine::Size screen = engine::Director::instance().getWinSize();
        flyAward({screen.width / 2, screen.height / 4}, coins);
        return callOnProcessAwardOver();
    }
    flyAward(convertToWorldSpace({}), coins);
    awardEffectRunning = true;
    after(0, [this] { noticeActionCompleted(); });
}

void MMEDropBox::noticeActionCompleted() {
    // Below 0: the award has come for a box that nobody opened.
    if (--pendingActions <= 0)
        fadeOutAfterAward(0.3f);
}

// MMEAutoDisplayover

bool MMEAutoDisplayover::init() {
    playAnimation = false;
    return MMEDisplayBaseNode::init();
}

void MMEAutoDisplayover::onEnter() {
    MMEDisplayBaseNode::onEnter();
    sprite->runAction(
        engine::sequence({play_once(animationId), engine::call([this] { callOnDisplayOver(); })}));
}

// A show that is cut short never reaches its callback, and the next entry plays it from the start.
void MMEAutoDisplayover::onExit() {
    sprite->stopAllActions();
    MMEDisplayBaseNode::onExit();
}

// MMEVolcano

bool MMEVolcano::init() {
    if (!MMEDisplayBaseNode::init())
        return false;
    swallowTouches = false;
    eruption = engine::create<engine::Sprite>();
    addChild(eruption);
    return true;
}

void MMEVolcano::onEnter() {
    MMEDisplayBaseNode::onEnter();
    resumeActions();
}

void MMEVolcano::onExit() {
    eruption->stopAllActions();
    MMEDisplayBaseNode::onExit();
}

void MMEVolcano::resumeActions() {
    eruption->runAction(play_for_ever(eruptionAnimation));
}

// MMEShadowNpc

void MMEShadowNpc::startAction() {
    auto* shadow = engine::create<engine::Sprite>();
    load_picture_key(shadow, "SHADOW_PNG_NAME");
    addChild(shadow);
}

// MMEFirstFlash

bool MMEFirstFlash::init() {
    if (!Node::init())
        return false;
    flash = engine::create<engine::Sprite>();
    flash->setAnchorPoint({0.5f, 0.2f});
    addChild(flash);
    setPosition(firstIsland);
    return true;
}

void MMEFirstFlash::onEnter() {
    Node::onEnter();
    // The picture is cleared so that the last frame doesn't stay up during the pause of one and a
    // half seconds.
    flash->runAction(engine::repeat_forever(engine::sequence(
        {play_once(flashAnimation), engine::call([this] { clear_picture(flash); }), engine::delay(1.5f)})));
}

void MMEFirstFlash::onExit() {
    flash->stopAllActions();
    Node::onExit();
}

} // namespace qelvo
