#pragma once

#include "Logic/UI/Ctrl/Shop/ChargeStar.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"
#include "Logic/Vip/PetAndMaterialShow.h"
#include "Logic/Vip/VipExchangeData.h"

#include <vector>

namespace qelvo {

enum class CostType;

/// "pet_market": a row of counters at which the player draws pets. Prices and countdowns are those that
/// the server told last.
class UIPetMarket : public UIWndBase, private UITabViewCtrl {
public:
    UIPetMarket();

    /// Whether the player can pay is the server's question.
    void buyPet(int index);
    /// Draws the last offer once more. False, after the prompt to buy more, when the player can't pay.
    bool requestExchangeAgain();
    bool checkCost(const VipExchangeData& offer);
    void onExchangePetResult(int ret, const std::vector<PetAndMaterialShow>& cards);

    void onLoaded() override;

private:
    void onShow() override;
    void onHide() override;

    void refreshUI();
    void showResult(const std::vector<PetAndMaterialShow>& cards);
    void queryCost(int& cost, CostType& type) const;
    /// Null when there is no such offer.
    const VipExchangeData* offerAt(int index) const;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* tabView = nullptr;
    UIFlyNode* flyContainer = nullptr;
    UIControlButton* btnCharge = nullptr;
    FlyPopup popup;
    ChargeStar chargeStar;

    std::vector<VipExchangeData> offers;
    int lastBought = 0;
    VensoMenuCover menuCover;
};

} // namespace qelvo
