#include "Logic/MissionMap/Objects/MapAnimations.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Animate.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

engine::Action* make(int animationId, bool loop) {
    const auto animation = client().animationManager.createAnimation(animationId, loop, false);
    animation->retain();
    return engine::autoreleased(animation.get());
}

} // namespace

engine::Action* play_once(int animationId) {
    return make(animationId, false);
}

engine::Action* play_for_ever(int animationId, int tag) {
    engine::Action* animation = make(animationId, true);
    animation->setTag(tag);
    return animation;
}

} // namespace qelvo
