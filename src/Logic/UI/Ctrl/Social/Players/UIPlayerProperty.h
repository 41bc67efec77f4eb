/*
 * Declares a card that takes a whole player record at once and hands its own copy back on request.
 */
#pragma once

#include "Logic/NearbyPlayer/CharacterInfo.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

// Declaring the names is enough here, as the card holds only pointers to them.
class UIIcon;
class UIProgressBar;

/// A small card with a player's numbers.
class UIPlayerProperty : public UIWndBase {
public:
    UIPlayerProperty();

    void setCharacterInfo(const CharacterInfo& player);
    const CharacterInfo& getCharacterInfo() const { return info; }

    void onLoaded() override;

private:
    UIIcon* icon = nullptr;
    UIProgressBar* xpBar = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblLv = nullptr;
    engine::LabelTTF* lblFight = nullptr;
    engine::LabelTTF* lblPowerPoint = nullptr;
    engine::LabelTTF* lblPowerRank = nullptr;

    // A copy, so the caller's record needn't outlive the call.
    CharacterInfo info;
};

} // namespace qelvo
