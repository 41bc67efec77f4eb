#pragma once

#include "Logic/Managers/Pets/Lists/NpcKinds.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UILayer;

/// "pet_lottery_pet_detail", the pager: the cards of several pets, one at a time, turned by arrows or by
/// hand.
class UIPetLotteryPetDetail : public UIWndBase, private UITabViewCtrl {
public:
    UIPetLotteryPetDetail();

    /// It will open on the pet at `index`.
    void setPetVec(const PetList& newPets, int index);
    /// An arrow shows only where there is a pet to go to.
    void refreshBtnState();

    void onLoaded() override;
    void onEnter() override;

private:
    void onShow() override;

    void turnPage(int pages);
    void scrollToFocus(bool animated);
    int focusFromScrolling() const;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

    UITableView* petDetailTabView = nullptr;
    UIControlButton* btnLeft = nullptr;
    UIControlButton* btnRight = nullptr;
    UILayer* layerPetDetail = nullptr;

    PetList pets;
    int focus = 0;
    bool followsScrolling = false; // not while the list is being set up
};

/// Opens the pager on the pet at `index`, above windows of hierarchy 3 and below.
void open_pet_pager(const PetList& pets, int index);
/// The same for a line-up with empty places, which are null and get no page.
void open_line_up_pager(PetList lineUp, int place);

} // namespace qelvo
