#pragma once

#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/UI/UICellBase.h"
#include "Logic/UI/UIWndBase.h"

#include <span>

namespace qelvo {

class UIPetLotteryResultCard;

/// A line of the manual as the card of its first pet. A tap opens the manual's pages there.
class UIPetManualCard : public UIWndBase {
public:
    UIPetManualCard();

    void setContent(const PetManualManager::PetManualData& newLine);

    void onLoaded() override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    UIPetLotteryResultCard* card = nullptr;
    engine::Sprite* sprBcg = nullptr;

    PetManualManager::PetManualData line;
};

/// A row of such cards, which are its children with the tags from 0.
class UICellPetManual : public UICellBase {
public:
    const char* getName() const override { return "cell_pet_manual"; }

    void setContent(std::span<const PetManualManager::PetManualData> lines);
};

} // namespace qelvo
