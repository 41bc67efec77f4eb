/*
 * Colours the stars by tag: those below the count are lit, the one at the count blinks, the rest
 * stay dark.
 */
#include "Logic/UI/Ctrl/Missions/UIMissionStarbar.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"

namespace qelvo {

void UIMissionStarbar::setStarCount(int count) {
    for (int tag = 0; tag < std::ssize(getChildren()); ++tag) {
        auto* star = dynamic_cast<engine::Sprite*>(getChildByTag(tag));
        if (!star)
            continue;

        // Blinking from an earlier call would tint over the colour set next.
        star->stopAllActions();
        star->setColor(tag < count ? lit : unlit);
        if (tag == count)
            star->runAction(engine::repeat_forever(engine::sequence(
                {engine::tint_to(blinkSeconds, lit), engine::tint_to(blinkSeconds, unlit)})));
    }
}

} // namespace qelvo
