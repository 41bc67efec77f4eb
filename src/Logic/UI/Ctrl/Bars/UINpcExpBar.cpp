/*
 * Feeds a pet's XP into the progress bar and carries its gain across levels. addNpcXPAnimate
 * copies level and model numbers from the pet, and onProgressBarFull counts on from these copies.
 */
#include "Logic/UI/Ctrl/Bars/UINpcExpBar.h"

#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Foundation/Calls.h"
#include "Foundation/Saturated.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void UINpcExpBar::setProgressByNpcXP(const std::shared_ptr<Npc>& pet, bool remember) {
    const int needed = pet->nextLevelXP();
    if (needed > 0)
        setProgress(pet->getXP(), needed, false, remember);
    else
        showFull(remember);
}

void UINpcExpBar::setExpectNpcXP(const std::shared_ptr<Npc>& pet, int xp) {
    // The sum is made in long long, so a large gain can't overflow before saturated brings it back
    // to int.
    setExpectProgress(saturated(0LL + pet->getXP() + xp), pet->nextLevelXP());
}

void UINpcExpBar::addNpcXPAnimate(const std::shared_ptr<Npc>& pet, int xp, float seconds) {
    setProgressByNpcXP(pet, true);
    level = pet->getLevel();
    starLevel = pet->getType().star_level;
    expModel = pet->getType().exp_model_id;
    if (const int needed = pet->nextLevelXP(); needed > 0)
        addProgressWithAnimate(xp, needed, seconds);
}

void UINpcExpBar::onProgressBarFull() {
    ++level;
    // The next level needs its own amount of XP. Below 1, the base class ends the animation at its
    // next update.
    maxValue = client().npcModule.nextLevelXP(expModel, starLevel, level);
    call_copy(onLevelUp, level);
}

} // namespace qelvo
