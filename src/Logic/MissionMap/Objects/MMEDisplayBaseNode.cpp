/*
 * The common part of the map's figures: a node with one sprite that shows an animation, a picture
 * or an effect, takes taps and reports to its owner through callbacks. The setters for animation
 * and picture store their value and apply it at once only on the stage; onEnter starts everything
 * from the stored values and onExit clears it, so a figure can leave and come back. A touch is
 * tested against the same area when it begins and when it ends. An award ends in one report,
 * either after the fade or at the exit.
 */
#include "Logic/MissionMap/Objects/MMEDisplayBaseNode.h"

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/EffectManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Nodes/Layer.h"
#include "Engine/Rendering/RenderTexture.h"
#include "Foundation/Calls.h"
#include "Logic/Carnival/CarnivalEnterFigure.h"
#include "Logic/MissionMap/MapChance.h"
#include "Logic/MissionMap/Objects/MapAnimations.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/WorldBroadcast.h"

#include <iterator>

namespace qelvo {

namespace {

constexpr int animationTag = 1'045'726;
constexpr int usualClickSound = 4004;
constexpr float fadeInSeconds = 0.3f, fadeOutSeconds = 0.5f;
constexpr int longestStartDelay = 3;
constexpr const char* iconKeys[] = {
    "INCIDENT_ICON_A", "INCIDENT_ICON_B", "INCIDENT_ICON_C", "INCIDENT_ICON_D"};

} // namespace

MMEDisplayBaseNode::MMEDisplayBaseNode() : sprite(engine::create<engine::Sprite>()) {}

MMEDisplayBaseNode::~MMEDisplayBaseNode() = default;

bool MMEDisplayBaseNode::init() {
    if (!ColorNode::init())
        return false;
    addChild(sprite.get());
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    return true;
}

void MMEDisplayBaseNode::addToParent(engine::Node* parent) {
    if (parent)
        parent->addChild(this);
}

void MMEDisplayBaseNode::onEnter() {
    ColorNode::onEnter();
    // A figure that takes only one click can be clicked again after each new entry.
    clicked = false;
    // The priority has to be settled first, since the dispatcher is given its value on the next
    // line.
    updateTouchPriority();
    engine::Director::instance().touches().add(this, touchPriority, swallowTouches);

    resumeAnimationEffect();
    resumeSprite();
    updateSpriteOpacity();
    resumeEffect();
    runAction(engine::fade_in(fadeInSeconds));
}

void MMEDisplayBaseNode::onExit() {
    const engine::KeepAlive self(this); // its owner may drop it when it hears of the award
    ColorNode::onExit();
    engine::Director::instance().touches().remove(this);
    // If the figure leaves during the fade, the owner is told now and need not wait for a fade
    // that was cut short.
    if (awardEffectRunning)
        callOnProcessAwardOver();

    // Only the animation started here is stopped; subclasses stop what they run on the sprite
    // themselves.
    sprite->stopActionByTag(animationTag);
    clearSprite();
    clearEffect();
}

// Looks

void MMEDisplayBaseNode::setEnterFigure(const CarnivalEnterFigure& figure) {
    setAnimationId(figure.animationId, true);
    setZOrder(figure.zorder);
    setScale(figure.scale);
    setIsClickOnlyOnce(false);
    setTouchMultiple(figure.touchMultiple);
    // Figures further in front get the smaller number: z order 5 gives -50, z order 2 gives -20.
    touchPriority = -10 * figure.zorder;
    touchMode = static_cast<TouchMode>(figure.touchType);
    swallowTouches = false;

    const auto frames = client().animationManager.getAnimationFrames(figure.animationId);
    setAnchorPoint({0.5f, 0.5f});
    // Without frames a size of 30 by 100 stands in, so the figure still has an extent.
    setContentSize(frames.empty() ? engine::Size{30, 100} : frames.front()->getRect().size());
}

void MMEDisplayBaseNode::setAnimationId(int id, bool loop) {
    // An id of 0 means no change; it does not end the animation that is playing.
    if (id == 0)
        return;
    animationId = id;
    loopAnimation = loop;
    // Off the stage the id is only kept, and onEnter starts it.
    if (isRunning())
        updateAnimationEffect(id);
}

void MMEDisplayBaseNode::resumeAnimationEffect() {
    if (animationId != 0)
        updateAnimationEffect(animationId);
}

void MMEDisplayBaseNode::updateAnimationEffect(int id) {
    if (!playAnimation)
        return;

    // Replaces the stored delay by a whole number of seconds from 0 to 3 at each start, so that
    // figures of one kind do not move alike.
    if (randomStartDelay)
        startDelay = map_chance().between(0, longestStartDelay);
    engine::NodeAction* animation = loopAnimation ? play_for_ever(id) : play_once(id);
    // Without this a second call would leave two animations changing the frames of one sprite.
    sprite->stopActionByTag(animationTag);
    sprite->runAction(engine::sequence({engine::delay(static_cast<float>(startDelay)), animation}))
        ->setTag(animationTag);
    sprite->setFlipX(flip);
}

void MMEDisplayBaseNode::setSpritePath(const std::string& path) {
    spritePath = path;
    if (isRunning())
        resumeSprite();
}

void MMEDisplayBaseNode::resumeSprite() {
    // The picture is cleared at each exit, so it is loaded from the stored path at each entry.
    if (!spritePath.empty())
        load_picture(sprite.get(), spritePath);
    sprite->setFlipX(flip);
}

void MMEDisplayBaseNode::clearSprite() {
    clear_picture(sprite.get());
}

void MMEDisplayBaseNode::setFlipX(bool on) {
    flip = on;
    sprite->setFlipX(on);
}

void MMEDisplayBaseNode::updateSpriteOpacity() {
    // A figure that joins a parent which is already half clear takes over that opacity at once.
    if (const ColorNode* parent = engine::color_node(getParent()))
        updateDisplayedOpacity(parent->getDisplayedOpacity());
}

void MMEDisplayBaseNode::resumeEffect() {
    if (effectId > 0)
        client().effectManager.playEffect(this, effectId, {}, nullptr, flip);
}

void MMEDisplayBaseNode::clearEffect() {
    client().effectManager.clearEffect(this);
}

void MMEDisplayBaseNode::setIconType(int type, engine::Point offset) {
    // The old icon goes before the type is checked, so a type outside 1 to 4, such as 0, simply
    // takes the icon away.
    if (icon)
        std::exchange(icon, nullptr)->removeFromParent();
    if (type < 1 || type > std::ssize(iconKeys))
        return;

    // The picture hangs under a pivot at the figure's origin, so that its offset stays upright too.
    auto* picture = engine::create<engine::Sprite>();
    load_picture_key(picture, iconKeys[type - 1]);
    picture->setPosition(offset);
    icon = engine::create<engine::Sprite>();
    icon->setCascadeOpacityEnabled(true);
    icon->addChild(picture);
    addChild(icon, 1);
}

void MMEDisplayBaseNode::updateIconRotation(float degrees) {
    if (icon)
        icon->setRotation(degrees);
}

// Touches

void MMEDisplayBaseNode::leadNearestLayerBy(int priorities) {
    // Climbs to the closest layer above and takes a smaller number than it has: a layer at -20 led
    // by 1 gives -21. Without a layer the priority stays as it was, and before the figure has a
    // parent there is nothing to climb.
    for (Node* above = getParent(); above; above = above->getParent()) {
        if (const auto* layer = dynamic_cast<engine::Layer*>(above)) {
            touchPriority = layer->getTouchPriority() - priorities;
            return;
        }
    }
}

bool MMEDisplayBaseNode::onTouchBegan(engine::Touch& touch) {
    if (!isWithinReach(touch.getLocation()) || !isTouchInside(touch))
        return false;
    tap.begin();
    return true;
}

void MMEDisplayBaseNode::onTouchEnded(engine::Touch& touch) {
    // The finger must also be lifted over the figure, so a touch that slides off does not count as
    // a click.
    if (clicked || !tap.isTap() || !isWithinReach(touch.getLocation()) || !isTouchInside(touch))
        return;
    // Set before the owner is told, so that a click-once figure already counts as clicked during
    // the callback.
    clicked = clickOnlyOnce;
    callOnClicked();
}

bool MMEDisplayBaseNode::isTouchInside(const engine::Touch& touch) const {
    switch (touchMode) {
    case TouchMode::pixel:
        return isTouchInsideOnPixel(touch);
    case TouchMode::frame:
        return isTouchInsideSprite(touch);
    case TouchMode::square:
        return isTouchInsideInRect(touch);
    }
    // Reached when the number that setEnterFigure casts matches none of the modes; such a figure
    // takes no touches.
    return false;
}

bool MMEDisplayBaseNode::isTouchInsideOnPixel(const engine::Touch& touch) const {
    // The bounds are tested first, so the alpha is read only for points that lie on the sprite.
    return sprite->covers(touch.getLocation()) &&
           engine::alpha_at(*sprite, sprite->convertTouchToNodeSpace(touch)) != 0;
}

bool MMEDisplayBaseNode::isTouchInsideSprite(const engine::Touch& touch) const {
    const engine::Rect frame = getFrameRect();
    // The area grows about the frame's centre: a frame of 40 by 60 with a multiple of 1.5 becomes
    // 60 by 90, 10 more at each side and 15 more above and below.
    const engine::Size size = frame.size() * touchMultiple;
    const engine::Rect area{
        frame.center().x - size.width / 2, frame.center().y - size.height / 2, size.width, size.height};
    // Without a frame the area is empty and no touch is inside.
    return !area.empty() && area.contains(sprite->convertToNodeSpaceAR(touch.getLocation()));
}

engine::Rect MMEDisplayBaseNode::getFrameRect() const {
    const engine::SpriteFrame* frame = sprite->displayFrame();
    if (!frame)
        return {};

    const engine::Point anchor = sprite->getAnchorPoint();
    const engine::Point half{frame->getRect().width * anchor.x, frame->getRect().height * anchor.y};
    // Measured from the anchor. With a centred anchor, a frame of 100 by 60 with offset 10, 0 has
    // its corner at -40, -30 and spans -40 to 60 across; mirrored by the negative scale it spans
    // -60 to 40.
    const engine::Point corner = frame->getOffset() - half;
    const auto mirrored = [](float scale, bool flipped) { return flipped ? -scale : scale; };
    return engine::Affine()
        .scaled(mirrored(sprite->getScaleX(), sprite->isFlipX()),
            mirrored(sprite->getScaleY(), sprite->isFlipY()))
        .apply(engine::Rect{corner.x, corner.y, 2 * half.x, 2 * half.y});
}

bool MMEDisplayBaseNode::isTouchInsideInRect(const engine::Touch& touch) const {
    // A square side of 0 turns this kind of touch off.
    const float side = getScale() * touchSquareSide;
    return side > 0 &&
           engine::Rect{-side / 2, -side / 2, side, side}.contains(convertTouchToNodeSpace(touch));
}

// What its owner hears

void MMEDisplayBaseNode::callOnClicked() {
    // A click sound of -1 stands for the usual one.
    client().playSound(clickSound == -1 ? usualClickSound : clickSound, false);
    call_copy(onClicked);
}

void MMEDisplayBaseNode::callOnDisplayOver() {
    call_copy(onDisplayOver);
}

void MMEDisplayBaseNode::processAwardEffect(int coins, int) {
    // With fewer than one coin nothing flies, but the figure still fades and reports.
    flyAward(convertToWorldSpace({}), coins);
    awardEffectRunning = true;
    fadeOutAfterAward(fadeOutSeconds);
}

void MMEDisplayBaseNode::fadeOutAfterAward(float seconds) {
    const auto report = [this] {
        // The exit may have reported already; the flag keeps the owner from hearing of the same
        // award twice.
        if (awardEffectRunning)
            callOnProcessAwardOver();
    };
    runAction(engine::sequence({engine::fade_out(seconds), engine::call(report)}));
}

void MMEDisplayBaseNode::flyAward(engine::Point world, int coins) {
    if (coins >= 1)
        client().getWorldBroadcast()->onAwardFly(world, coins, nullptr);
}

void MMEDisplayBaseNode::callOnProcessAwardOver() {
    // Cleared before the call, because the owner may remove the figure in it, and onExit would
    // then report once more.
    awardEffectRunning = false;
    call_copy(onProcessAwardOver);
}

} // namespace qelvo
