/*
 * Gathers a floor's coins, diamonds and pets, in that order, into one list of previews and hands
 * it to the inherited row under a title that carries the floor's count.
 */
#include "Logic/UI/Ctrl/Carnival/UICellAwardList.h"

#include "Logic/Award/AwardPreview.h"
#include "Logic/Mission/MissionRecords.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void UICellAwardList::setContent(const EndlessMissionAward& floor) {
    std::vector<AwardUIInfo> awards;
    preview_amount(awards, AwardKind::coin, floor.coin);
    preview_amount(awards, AwardKind::diamond, floor.diamond);
    for (const EndlessMissionAwardPet& pet : floor.pets)
        preview_pets(awards, pet.typeId, pet.count);

    showAwards(text("ENDLESS_MISSION_LAYER_AWARD", floor.count), awards);
}

} // namespace qelvo
