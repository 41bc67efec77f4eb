/*
 * Runs the figure's animation on the inherited picture: resume builds it from the id set before,
 * and stop takes it away.
 */
#include "Logic/World/WorldPlayerObj.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"

namespace qelvo {

bool WorldPlayerObj::init() {
    picture->stopAllActions();
    picture->setScale(0.6f);
    return true;
}

void WorldPlayerObj::resume() {
    // Otherwise a second resume would leave two animations running on one picture.
    picture->stopAllActions();
    animation = client().animationManager.createAnimation(animationId, true, true);
    picture->runAction(animation.get());
}

void WorldPlayerObj::stop() {
    picture->stopAllActions();
    clear_picture(picture.get());
    animation = nullptr;
}

} // namespace qelvo
