/*
 * Lays a nearly invisible picture over an island and turns a tap on it into a call with the
 * island's id. The node takes touches only between entering and leaving the scene. A touch has to
 * pass the same hit test when it begins and when it ends, and must still count as a tap in
 * between. The picture sets the node's size, and with it the centre on which badge and sparkle
 * sit.
 */
#include "Logic/MissionMap/Island/MissionIslandArea.h"

#include "Core/Represent/ParticleManager.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Engine/Rendering/RenderTexture.h"
#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"

namespace qelvo {

namespace {

constexpr int touchPriority = 10; // just before the map
constexpr int sparkleParticles = 4001, sparkleTag = 40'010'001;

} // namespace

bool MissionIslandArea::init() {
    if (!Node::init())
        return false;
    setAnchorPoint({0.5f, 0.5f});
    shape = engine::create<engine::Sprite>();
    addChild(shape);

    badge = load_control<UITaskHintIcon>("task_hint_icon");
    addChild(badge);
    setState(HintState::none);
    return true;
}

void MissionIslandArea::onEnter() {
    Node::onEnter();
    engine::Director::instance().touches().add(this, touchPriority, false);
}

void MissionIslandArea::onExit() {
    Node::onExit();
    engine::Director::instance().touches().remove(this);
}

engine::Point MissionIslandArea::center() const {
    return {getContentSize().width / 2, getContentSize().height / 2};
}

void MissionIslandArea::setTexture(const char* path) {
    if (path)
        load_picture(shape, path);
    else
        clear_picture(shape);
    shape->setOpacity(1); // too faint to be seen, enough to be hit

    // A new picture moves the centre, so the children that are already there, a sparkle among
    // them, are placed anew.
    setContentSize(shape->getContentSize());
    for (Node* child : getChildren())
        child->setPosition(center());
}

// Badges

void MissionIslandArea::setState(HintState state) {
    if (badge)
        badge->setState(state);
}

void MissionIslandArea::setHintRotation(float degrees) {
    if (badge)
        badge->setRotation(degrees);
}

void MissionIslandArea::setReputationAwardHint(bool waiting) {
    if (!waiting)
        return removeChildByTag(sparkleTag);
    // Asking twice keeps the running sparkle instead of laying a second one over it.
    if (getChildByTag(sparkleTag))
        return;

    const auto sparkle = client().particleManager.createParticle(sparkleParticles);
    if (!sparkle)
        return;
    sparkle->setPositionType(engine::ParticleSystem::PositionType::grouped);
    sparkle->setPosition(center());
    sparkle->setScale(2);
    addChild(sparkle.get(), 0, sparkleTag);
}

MissionIslandArea::IslandPos MissionIslandArea::getIslandPos() const {
    // Only the centre's x counts. On a screen 1000 wide, -1 is left of it, 0 and 1000 are still on
    // it, and 1001 is right of it.
    const float x = convertToWorldSpace(center()).x;
    if (x < 0)
        return leftOfScreen;
    return x > engine::Director::instance().getWinSize().width ? rightOfScreen : onScreen;
}

// Touches

bool MissionIslandArea::isTouchInside(const engine::Touch& touch) const {
    // Hidden behind a chapter or a full window, it would open a chapter from below.
    if (!covers(touch.getLocation()) || !isWithinReach(touch.getLocation()))
        return false;
    // Within the box the picture decides: where it has no alpha the touch misses, so the outline
    // counts and not the rectangle.
    return engine::alpha_at(*shape, shape->convertTouchToNodeSpace(touch)) != 0;
}

bool MissionIslandArea::onTouchBegan(engine::Touch& touch) {
    tap.begin();
    return isTouchInside(touch);
}

void MissionIslandArea::onTouchEnded(engine::Touch& touch) {
    // Tested again, since the finger may lift off the island.
    if (tap.isTap() && isTouchInside(touch))
        processOnClicked();
}

void MissionIslandArea::processOnClicked() {
    call_copy(onClicked, areaId);
}

} // namespace qelvo
