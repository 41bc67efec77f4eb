/*
 * Wraps the animation manager's animations as actions that a caller can run or put into a sequence
 * without owning them.
 */
#include "Logic/MissionMap/Objects/MapAnimations.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Animate.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

engine::NodeAction* make(int animationId, bool loop) {
    const auto animation = client().animationManager.createAnimation(animationId, loop, false);
    // The local reference gives up its hold on return, so this extra one keeps the action alive
    // until it is handed over to autorelease.
    animation->retain();
    return engine::autoreleased(animation.get());
}

} // namespace

engine::NodeAction* play_once(int animationId) {
    return make(animationId, false);
}

engine::NodeAction* play_for_ever(int animationId, int tag) {
    engine::NodeAction* animation = make(animationId, true);
    animation->setTag(tag);
    return animation;
}

} // namespace qelvo
