#include "Logic/UI/Ctrl/Pets/Detail/UICellPetDetail.h"

#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"

namespace qelvo {

UICellPetDetail::UICellPetDetail() {
    bind("petDetail", petDetail);
}

void UICellPetDetail::onLoaded() {
    petDetail->setTouchShield(false); // the pager is dragged by its cards
}

void UICellPetDetail::setPet(const std::shared_ptr<Npc>& pet) {
    petDetail->setContent(pet);
    petDetail->showFront(); // the list may have used this card for another page
}

} // namespace qelvo
