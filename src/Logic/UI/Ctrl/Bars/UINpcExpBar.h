#pragma once

#include "Logic/UI/Ctrl/Bars/UIProgressBar.h"

#include <functional>
#include <memory>

namespace qelvo {

class Npc;

/// A pet's XP within its level. What it gains fills one level after the other.
class UINpcExpBar : public UIProgressBar {
public:
    /// Gets each new level as the bar passes into it.
    void setOnLevelUp(std::function<void(int level)> handler) { onLevelUp = std::move(handler); }

    /// Shows the XP that the pet has; "max" at its highest level.
    void setProgressByNpcXP(const std::shared_ptr<Npc>& pet, bool remember);
    /// Shows how far the pet would get within this level.
    void setExpectNpcXP(const std::shared_ptr<Npc>& pet, int xp);
    /// Fills the bar by what the pet is about to gain. The pet itself doesn't change.
    void addNpcXPAnimate(const std::shared_ptr<Npc>& pet, int xp, float seconds);

private:
    void onProgressBarFull() override;

    std::function<void(int)> onLevelUp;
    // Of the pet that gains.
    int level = 0;
    int starLevel = 0;
    int expModel = 0;
};

} // namespace qelvo
