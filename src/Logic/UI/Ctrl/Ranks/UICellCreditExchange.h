/*
 * Declares a cell that shows one credit shop offer and reports a wish to exchange it. The owner
 * sets onExchange and calls setInfo for the offer to show; a later call replaces the content and
 * the ids that clicks use.
 */
#pragma once

#include "Logic/UI/UICellBase.h"

#include <functional>

namespace qelvo {

class UIIconCellInfo;
class UIStarBar;
struct CreditExchangeInfo;

/// An offer of the credit shop. One that the player can't have is grey and has no button.
class UICellCreditExchange : public UICellBase {
public:
    // Called with the id from the latest setInfo when the exchange button is clicked.
    std::function<void(int exchangeId)> onExchange;

    UICellCreditExchange();

    const char* getName() const override { return "cell_credit_exchange"; }

    void setInfo(const CreditExchangeInfo& offer);

    void onLoaded() override;

private:
    // Relies on petTypeId, so setInfo must store that first.
    void showIcon(const CreditExchangeInfo& offer);
    void showAvailable(bool available);
    void onClickBtnDetail() const;

    engine::Node* sprBg = nullptr;
    engine::Node* sprDisableBg = nullptr;
    engine::Node* spr9wordsBcg = nullptr;
    engine::Node* spr9DisablewordsBcg = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    engine::LabelTTF* lblEndDate = nullptr;
    engine::LabelTTF* lblNeedCredit = nullptr;
    engine::LabelTTF* lblTimes = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    UIStarBar* starBar = nullptr;
    UIControlButton* btnExchange = nullptr;
    UIIconCellInfo* iconInfor = nullptr;

    int exchangeId = 0;
    // 0 for an offer that is no pet.
    int petTypeId = 0;
};

} // namespace qelvo
