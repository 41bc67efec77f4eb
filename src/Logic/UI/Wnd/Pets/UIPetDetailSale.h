#pragma once

#include "Logic/UI/Ctrl/Pets/PetRows.h"
#include "Logic/UI/Ctrl/Pets/PetTicks.h"
#include "Logic/UI/Ctrl/Pets/UICellPetCommon.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"

#include <optional>

namespace qelvo {

class UIPetDetailInfo;

/// "pet_detail_sale", the bag: all pets beside the card of one. In the mode `coins` the player ticks pets and
/// sells them; otherwise one pet is chosen at a time, and may be discharged.
class UIPetDetailSale : public UIWndBase, private PetRows {
public:
    UIPetDetailSale();

    /// Before `show`.
    void setMode(ShowAbilityMode newMode) { mode = newMode; }
    /// The sale then leads back to the team window, and not to the bag.
    void setIsFromTeam(bool fromTeam) { isFromTeam = fromTeam; }
    /// Lets the team window come back when the bag has slid out, if it is open behind it.
    static void turnToTeam();

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;
    bool isSelling() const { return mode == ShowAbilityMode::coins; }

    // The list
    /// Begins anew, with nothing ticked.
    void refresh();
    /// After a sync and news of materials: what the player has ticked, chosen and sorted stays.
    void keepUp();
    void takePets();
    void refreshButtons();
    void sortPets();
    void sortNpc(npc_util::SortMode newOrder);
    void fillRow(UICellPetCommon& row, int index) override;
    void select(int index) override;
    void selectModeBag(int index);
    void selectModeSale(int index);
    void autoSelect(int item);
    /// Null hides the card.
    void showDetail(const std::shared_ptr<Npc>& pet);
    void checkCanSale();
    void refreshSaleBtnState();

    // Parting with pets
    void prepareToSale();
    void discharge();

    // Slides
    void runMoveAction();
    void slideListIn();
    void prepareToHide();
    void turnToBagMode();

    UITableView* tabviewPets = nullptr;
    engine::LabelTTF* lblCapacity = nullptr;
    engine::Node *layerLeft = nullptr, *layerTable = nullptr;
    engine::Node *layerButtons = nullptr, *layerButtonsSale = nullptr;
    UIPetDetailInfo* detailInfo = nullptr;
    UIPullDownMenu *pullDownSort = nullptr, *pullDownAuto = nullptr;
    UIControlButton *btnSure = nullptr, *btnDischarge = nullptr;

    UIWndAction cardPanel, listPanels;
    ShowAbilityMode mode = ShowAbilityMode::abilities;
    bool isFromTeam = false;
    std::optional<npc_util::SortMode> order; // by the menu
    static constexpr int none = -1;          // until the player touches a row, if the chosen pet has gone
    int chosen = 0;                          // the row, in the bag
    PetTicks ticks;                          // in the sale
    std::optional<PetIdentity> shownPet;     // on the card
    VensoMenuCover menuCover;
};

} // namespace qelvo
