/*
 * Fills a card with one pet before the window opens, and shows and hides that card together with
 * the window.
 */
#include "Logic/UI/Wnd/Pets/UIPetDetail.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Detail/UIPetDetailInfo.h"
#include "Logic/UI/UISystem.h"

namespace qelvo {

UIPetDetail::UIPetDetail() {
    bind("petInfo", petInfo);
    setTouchShield(false);
}

void UIPetDetail::setPetInfo(const std::shared_ptr<Npc>& pet) {
    petInfo->setContent(pet);
}

void UIPetDetail::onShow() {
    petInfo->show();
}

void UIPetDetail::onHide() {
    petInfo->hide();
}

void open_pet_detail(const std::shared_ptr<Npc>& pet) {
    // Without the window, the call does nothing.
    if (auto* window = client().uiSystem.getWnd<UIPetDetail>("pet_detail")) {
        window->setPetInfo(pet);
        window->show();
    }
}

} // namespace qelvo
