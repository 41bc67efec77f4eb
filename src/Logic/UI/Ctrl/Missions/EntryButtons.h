#pragma once

#include "Logic/UI/Common/Refusal.h"

/// What the buttons that enter a mission share, on its card and on the battle result.
namespace qelvo {

class UIDiamondButton;

bool lacks_vitality(int cost);
/// An activity mission has no entries left today.
bool lacks_entries(int chapterId, int sectionId);
/// What to tell a character whose level is too low for the section; else empty.
std::string level_warning(int chapterId, int sectionId);

/// What diamonds can do for a player who lacks vitality or entries.
struct DiamondEntry {
    int price = 0;
    const char* refusalKey = nullptr; // they can't

    static DiamondEntry forCommonMission(int vpCost);
    static DiamondEntry forActivityMission(int vpCost, bool vitalityShort, bool entriesUsedUp);
};

/// Gives the button its price and state, but doesn't show it. `enter` runs only for a character of the
/// section's level.
void prepare_diamond_button(
    UIDiamondButton& button, DiamondEntry entry, int chapterId, int sectionId, std::function<void()> enter);

} // namespace qelvo
