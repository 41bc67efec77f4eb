#pragma once

#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The rows of RankManager's offers.
class CreditCtrl : public UITabViewCtrl {
public:
    /// Those that are sold out go to the end.
    static void sortAwards();

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
};

/// "credit_exchange": the shop in which credit buys pets and other goods.
class UICreditExchange : public UIWndBase {
public:
    UICreditExchange();

    void onLoaded() override;

private:
    void onShow() override;
    void refresh(bool keepOffset);
    void onShowCreditTipsBtnClicked(engine::Control* sender, unsigned event);

    UITableView* tabviewCredit = nullptr;
    engine::LabelTTF* lblCredit = nullptr;
    engine::LabelTTF* lblRefreshTime = nullptr;
    UIFlyNode* flyContainer = nullptr;

    CreditCtrl rows;
    FlyPopup popup;
    bool isListed = false; // from the first offers on, after which the rows stay in place
};

} // namespace qelvo
