/*
 * Shows a bobbing icon over a pulsing halo for a task state, or a bubble with dots that appear one
 * by one. setState picks the pictures, hides the bubble and stops old motion, then resetAction
 * starts what suits the new state. onEnter calls resetAction too, so the motion starts again when
 * the icon enters a scene. The bubble ties its animation to its visibility, so showing or hiding
 * it is enough.
 */
#include "Logic/UI/Ctrl/Tasks/UITaskHintIcon.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Motion/Effects.h"

#include <iterator>

namespace qelvo {

namespace {

constexpr float dotSeconds = 1, loopSeconds = 1;
constexpr float wideHalo = 2;
constexpr engine::Point iconLift{0, 20};

/// By HintState.
constexpr struct {
    // The state's number is the index, so the order here has to follow the enum; a state past the
    // end has no pictures.
    const char *halo, *icon;
} pictures[] = {
    {"HINT_HALO_FINISHED", "HINT_ICON_FINISHED"},
    {"HINT_HALO_ACCEPT", "HINT_ICON_ACCEPT"},
    {"HINT_HALO_ACCEPT_DAILY", "HINT_ICON_ACCEPT_DAILY"},
    {"HINT_HALO_VISIT", "HINT_ICON_VISIT"},
    {"HINT_HALO_FIGHT", "HINT_ICON_FIGHT"},
    {"HINT_HALO_ELITE", "HINT_ICON_ELITE"},
};

} // namespace

UITaskBubble::UITaskBubble() {
    bind("sprBubble", sprBubble);
}

void UITaskBubble::setVisible(bool visible) {
    UIWndBase::setVisible(visible);
    if (sprBubble) // a layout file may hide it before its members are there
        showAction(visible);
}

void UITaskBubble::showAction(bool showing) {
    // One step more than there are dots. Three dots give a cycle of 4 seconds: they appear at 1, 2
    // and 3 and all vanish at 4, which leaves a second with none.
    const float cycle = static_cast<float>(sprBubble->getChildren().size() + 1) * dotSeconds;
    float wait = 0;
    for (engine::Node* dot : sprBubble->getChildren()) {
        wait += dotSeconds;
        dot->stopAllActions();
        dot->setVisible(false);
        if (showing)
            dot->runAction(engine::repeat_forever(engine::sequence(
                {engine::delay(wait), engine::show(), engine::delay(cycle - wait), engine::hide()})));
    }
}

UITaskHintIcon::UITaskHintIcon() {
    bind("sprHalo", sprHalo);
    bind("sprIcon", sprIcon);
    bind("bubble", bubble);
}

void UITaskHintIcon::onLoaded() {
    setTouchShield(false);
    setState(state);
}

void UITaskHintIcon::onEnter() {
    UIWndBase::onEnter();
    resetAction();
}

void UITaskHintIcon::setState(HintState newState) {
    // A repeated state leaves the running motion undisturbed. Only none passes again, which lets
    // onLoaded set up the sprites while the state is still none.
    if (newState == state && state != HintState::none)
        return;
    state = newState;

    const auto index = static_cast<size_t>(state);
    const bool hasPictures = index < std::size(pictures);
    // A picture that can't be loaded hides its sprite, so no earlier picture stays in view.
    sprHalo->setVisible(hasPictures && load_picture_key(sprHalo, pictures[index].halo));
    sprHalo->setScale(1);
    sprIcon->setVisible(hasPictures && load_picture_key(sprIcon, pictures[index].icon));
    sprIcon->setAnchorPoint({0.5f, 0});
    sprIcon->setPosition(0, 0);
    bubble->setVisible(false);

    // noMark has no pictures but must stay visible, as its bubble is a part of this node.
    setVisible(hasPictures || state == HintState::noMark);
    // Needed even though resetAction follows: that returns early for a hidden icon or a bubble,
    // and the old motion would run on.
    stopActions();
    resetAction();
}

void UITaskHintIcon::resetAction() {
    if (!isVisible())
        return;
    if (state == HintState::noMark)
        return bubble->setVisible(true);

    pulse(sprHalo, wideHalo, 1, loopSeconds);
    // Rises by 20 in one second and sinks back in the next, in step with loopSeconds.
    run_endless(sprIcon,
        engine::sequence({engine::move_to(loopSeconds, iconLift), engine::move_to(loopSeconds, {})}));
}

void UITaskHintIcon::stopActions() {
    sprHalo->stopAllActions();
    sprIcon->stopAllActions();
}

} // namespace qelvo
