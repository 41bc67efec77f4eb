#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

class UIDiamondHint;
class UIRankAvatar;
struct ResponseGetCreditGift;
struct ResponseLookCreditGift;

/// "credit_get": the daily gift of credit from the player's conqueror, beside one that costs diamonds.
class UICreditGet : public UIWndBase {
public:
    UICreditGet();

    /// Who opens the window fills it.
    void updateCreditInfo(const ResponseLookCreditGift& reply);

    void onLoaded() override;
    /// Outside its panel it closes the window.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void showConqueror(const ResponseLookCreditGift& reply);
    void showNoConqueror();
    void showPaidGift(const ResponseLookCreditGift& reply);
    void request(bool paid);
    void onCreditGetFromGodBtnClicked();
    void onGiftAnswered(const ResponseGetCreditGift& reply);

    engine::Node* layerMain = nullptr;
    engine::Node* nodeRankInfo = nullptr;
    engine::Node* nodeCreditInfo = nullptr;
    engine::Node* nodeNoConqueror = nullptr;
    engine::Node* nodeCreditInfoRight = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblRank = nullptr;
    engine::LabelTTF* lblCreditGet = nullptr;
    engine::LabelTTF* lblCreditGetRight = nullptr;
    engine::Sprite* sprRankTitle = nullptr;
    engine::Sprite* sprGender = nullptr;
    engine::Sprite* sprNoConqueror = nullptr;
    UIRankAvatar* avatar = nullptr;
    UIControlButton* btnGet = nullptr;
    UIControlButton* btnGetFromGod = nullptr;
    UIDiamondHint* diamondHint = nullptr; // on btnGetFromGod; null without its picture

    long long conquerorId = 0;
    int diamondCost = 0;
    bool askedForPaid = false; // by the last request: its reply doesn't say
};

} // namespace qelvo
