/*
 * Shows pets as pages of a scrolling list, with an arrow on each side. `setPetVec` stores the pets
 * and the first page, and `onShow` then loads and scrolls the list. After that `focus` follows the
 * scrolling, whether by finger or by arrow, and decides which arrows are offered.
 * `followsScrolling` keeps the list from changing `focus` while it is being set up.
 */
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Pets/Detail/UICellPetDetail.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Layers/UILayer.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

UIPetLotteryPetDetail::UIPetLotteryPetDetail() {
    bind("petDetailTabView", petDetailTabView);
    bind("btnLeft", btnLeft);
    bind("btnRight", btnRight);
    bindOptional("layerPetDetail", layerPetDetail);
    on("onLeftBtnClicked", [this] { turnPage(-1); });
    on("onRightBtnClicked", [this] { turnPage(1); });
    on("onCloseBtnClicked", [this] { hide(); });
}

void UIPetLotteryPetDetail::setPetVec(const PetList& newPets, int index) {
    pets = newPets;
    focus = index;
}

void UIPetLotteryPetDetail::onLoaded() {
    attachTo(*petDetailTabView);
    petDetailTabView->setBounces(false);
}

void UIPetLotteryPetDetail::onEnter() {
    UIWndBase::onEnter();
    for (UIControlButton* arrow : {btnLeft, btnRight})
        arrow->setTouchPriority(getTouchPriority() - 1); // before the list, which they overlap
}

void UIPetLotteryPetDetail::onShow() {
    followsScrolling = false; // it may be open already
    // Scrolling reported during the reload would overwrite the page that `setPetVec` asked for.
    petDetailTabView->reloadData(true);
    scrollToFocus(false);
    followsScrolling = true;
}

void UIPetLotteryPetDetail::turnPage(int pages) {
    // Starts from the page in view, so an arrow works from there even after a drag. Going too far
    // is cut off in `scrollToFocus`.
    focus = focusFromScrolling() + pages;
    scrollToFocus(true);
}

void UIPetLotteryPetDetail::scrollToFocus(bool animated) {
    // With no pets the upper bound is -1; taking the maximum last still gives 0. With three pets,
    // page 3 becomes 2.
    focus = std::max(std::min(focus, static_cast<int>(pets.size()) - 1), 0);
    petDetailTabView->setContentOffset(-petDetailTabView->getCellOffsetWithIndex(focus), animated);
    refreshBtnState();
}

int UIPetLotteryPetDetail::focusFromScrolling() const {
    const engine::Size card = petDetailTabView->getCellSize();
    // Measures at the middle of the view, so the page that covers it counts. With cards 300 wide
    // and an offset of -400, the point is 550, which lies on page 1.
    return petDetailTabView->getCellIdxWithOffset(
        engine::Point{card.width / 2, card.height / 2} - petDetailTabView->getContentOffset());
}

void UIPetLotteryPetDetail::refreshBtnState() {
    const auto offer = [](UIControlButton& arrow, bool on) {
        arrow.setVisible(on);
        arrow.setEnabled(on, nullptr);
    };
    offer(*btnLeft, focus > 0);
    // The signed size matters: an empty list gives -1 here, and both arrows stay hidden.
    offer(*btnRight, std::max(focus, 0) < std::ssize(pets) - 1);
}

unsigned UIPetLotteryPetDetail::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(pets.size());
}

void UIPetLotteryPetDetail::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* page = dynamic_cast<UICellPetDetail*>(cell); page && index < pets.size())
        page->setPet(pets[index]);
}

void UIPetLotteryPetDetail::scrollViewDidScroll(engine::ScrollView*) {
    if (!followsScrolling)
        return;
    focus = focusFromScrolling();
    refreshBtnState();
}

void open_pet_pager(const PetList& pets, int index) {
    if (auto* pager = client().uiSystem.getWnd<UIPetLotteryPetDetail>("pet_lottery_pet_detail")) {
        pager->setPetVec(pets, index);
        pager->show();
    }
}

void open_line_up_pager(PetList lineUp, int place) {
    // Counted before the gaps are erased, as that moves the pets forward. For a pet, a gap and a
    // pet, place 2 has one gap before it and becomes page 1.
    const auto gapsBefore = std::count(lineUp.begin(), lineUp.begin() + place, nullptr);
    std::erase(lineUp, nullptr);
    open_pet_pager(lineUp, place - static_cast<int>(gapsBefore));
}

} // namespace qelvo
