/*
 * Adds short-lived signs to a node, or animates the node's own scale. The pointer sprite is found
 * again by its tag among the node's children, so no caller has to keep it. `pop_up` and
 * `follow_press` stop all actions of their node first, endless effects included, because two
 * actions on the same scale would work against each other.
 */
#include "Logic/UI/Motion/Cues.h"

#include "Core/Represent/AnimationManager.h"
#include "Core/Represent/ParticleManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Controls/Control.h"
#include "Engine/Drawing/ParticleSystem.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Nodes.h"

namespace qelvo {

namespace {

constexpr int sparkleParticles = 4001;
constexpr int pointerAnimation = 70, pointerSound = 22, pointerTag = 99;

} // namespace

engine::Node* add_sparkles(engine::Node& holder, engine::Point place, std::optional<float> scale) {
    const auto sparkles = client().particleManager.createParticle(sparkleParticles);
    if (!sparkles)
        return nullptr;

    holder.addChild(sparkles.get());
    sparkles->setPosition(place);
    if (scale)
        sparkles->setScale(*scale);
    return sparkles.get();
}

void point_at(engine::Node& node) {
    // Without this a second call would leave two children with the same tag, and a later stop
    // would have two to find.
    stop_pointing_at(node);
    auto* pointer = engine::create<engine::Sprite>();
    pointer->setPosition(middle_of(node));
    node.addChild(pointer, 1, pointerTag);

    client().playSound(pointerSound, false);
    const auto animation = client().animationManager.createAnimation(pointerAnimation, false, false);
    pointer->runAction(engine::sequence({animation.get(), engine::remove_self()}));
}

void stop_pointing_at(engine::Node& node) {
    node.removeChildByTag(pointerTag);
}

void pop_up(engine::Node* node, float settleSeconds) {
    node->stopAllActions();
    node->setScale(0.01f);
    node->runAction(engine::sequence({engine::scale_to(0.2f, 1.3f), engine::scale_to(settleSeconds, 1)}));
}

bool follow_press(engine::Node& control, unsigned event) {
    constexpr float pressedScale = 0.9f, seconds = 0.1f;

    control.stopAllActions();
    if (!control.isRunning()) { // closed under the finger, and nothing moves it any more
        control.setScale(1);
        // Even a touch-up inside is no click once the control has stopped running.
        return false;
    }
    if (event == engine::Control::touchDown) {
        control.runAction(engine::scale_to(seconds, pressedScale));
        return false;
    }

    // A quick tap can end before the 0.1 s of shrinking are over; starting from the pressed scale
    // gives each release the same full rebound.
    control.setScale(pressedScale);
    control.runAction(engine::scale_to(seconds, 1));
    return event == engine::Control::touchUpInside;
}

} // namespace qelvo
