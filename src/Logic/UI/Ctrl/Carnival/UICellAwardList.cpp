#include "Logic/UI/Ctrl/Carnival/UICellAwardList.h"

#include "Logic/Award/AwardPreview.h"
#include "Logic/Mission/MissionRecords.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"

namespace qelvo {

UICellAwardList::UICellAwardList() {
    bind("awardListTitle", awardListTitle);
    bind("nodeScrollview", nodeScrollview);
    bind("parentLayer", parentLayer);
}

void UICellAwardList::setContent(const EndlessMissionAward& floor) {
    awardListTitle->setString(text("ENDLESS_MISSION_LAYER_AWARD", floor.count));

    std::vector<AwardUIInfo> awards;
    preview_amount(awards, AwardKind::coin, floor.coin);
    preview_amount(awards, AwardKind::diamond, floor.diamond);
    for (const EndlessMissionAwardPet& pet : floor.pets)
        preview_pets(awards, pet.typeId, pet.count);

    strip.setContent(awards);
    strip.center();
}

} // namespace qelvo
