/*
 * Shows a line of the pet manual as a card in a grid. Since the same touch may drag the grid, the
 * card takes a touch for a tap only when it ends, by how far it has moved.
 */
#include "Logic/UI/Ctrl/Pets/Manual/UIPetManualCard.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Shop/UIPetLotteryResultCard.h"
#include "Logic/UI/Lists/Grid.h"
#include "Logic/UI/Wnd/Pets/Manual/UIPetManualEvolve.h"

namespace qelvo {

namespace {
constexpr float tapLimit = 40;
}

UIPetManualCard::UIPetManualCard() {
    bind("card", card);
    bind("sprBcg", sprBcg);
}

void UIPetManualCard::onLoaded() {
    // The grid is dragged by its cards.
    setTouchShield(false);
    card->setBtnEnable(false);
}

void UIPetManualCard::setContent(const PetManualManager::PetManualData& newLine) {
    // A copy, because a later tap needs the line's pets.
    line = newLine;
    card->setPetInfo(line.basePet, 0);
    card->adjustSprSize();
    if (line.basePet)
        load_picture(sprBcg, image_path("PET_MANUAL_BCG", line.basePet->getType().star_level));
}

void UIPetManualCard::onTouchEnded(engine::Touch& touch) {
    const engine::Point place = touch.getLocation();
    // A finger that has moved 40 or more was dragging. The end point must also lie on the card and
    // within reach, and the line needs a pet to open.
    const bool isTap = distance(touch.getStartLocation(), place) < tapLimit;
    if (isTap && covers(place) && isWithinReach(place) && !line.evolvePets.empty())
        open_pet_in_manual(line.evolvePets.front());
}

void UICellPetManual::setContent(std::span<const PetManualManager::PetManualData> lines) {
    fill_tiles<UIPetManualCard>(*this, lines);
}

} // namespace qelvo
