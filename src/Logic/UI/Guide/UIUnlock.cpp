/*
 * Plays a lock's opening once beside a text, then closes the window. `onShow` takes the time until
 * closing from the length of the animation, and `onHide` clears the picture, which matters when a
 * touch closes the window before the animation has ended.
 */
#include "Logic/UI/Guide/UIUnlock.h"

#include "Core/Represent/AnimationManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

namespace {

constexpr int lockAnimation = 22;
constexpr float readingSeconds = 1; // after the lock has gone

} // namespace

UIUnlock::UIUnlock() {
    bind("sprLock", sprLock);
    bind("lblDesc", lblDesc);
}

void UIUnlock::setDesc(const std::string& desc) {
    lblDesc->setString(desc);
}

void UIUnlock::onShow() {
    const auto opening = client().animationManager.createAnimation(lockAnimation, false, false);
    sprLock->stopAllActions();
    // The last showing ended by hiding the sprite, so it has to be made visible again.
    sprLock->setVisible(true);
    sprLock->setScale(2);
    sprLock->runAction(
        engine::sequence({opening.get(), engine::hide(), engine::call([this] { clear_picture(sprLock); })}));

    stopAllActions();
    // An animation of 2 seconds keeps the window open for 3.
    after(opening->getDuration() + readingSeconds, [this] { hide(); });
}

void UIUnlock::onHide() {
    clear_picture(sprLock);
}

} // namespace qelvo
