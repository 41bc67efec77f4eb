/*
 * Fills a progress bar with the experience gained out of what the next level needs, or shows it
 * full where that need is zero or less.
 */
#include "Logic/UI/Ctrl/Social/Players/HeroExp.h"

#include "Core/Npc/NpcModule.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"

namespace qelvo {

void show_hero_exp(UIProgressBar& bar, int expModel, int starLevel, int level, int xp) {
    const int needed = client().npcModule.nextLevelXP(expModel, starLevel, level);
    if (needed > 0)
        bar.setProgress(xp, needed, false, true);
    else
        bar.showFull(true);
}

} // namespace qelvo
