#pragma once

#include "Logic/UI/UICellBase.h"

#include <memory>
#include <string>

/// Rows for shops that are plain lists. The market and the mall have cells of their own.
namespace qelvo {

class Npc;
class UIIcon;
struct VipExchangeData;

/// A privilege.
class UICellVipPrivilege : public UICellBase {
public:
    UICellVipPrivilege();

    const char* getName() const override { return "cell_vip_privilege"; }
    void setVipDisplayData(const VipDisplayData& row) override;

private:
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
};

/// Something that is sold for money.
class UICellProduct : public UICellBase {
public:
    void setIcon(const std::string& picture);
    void setName(const std::string& name);
    void setPrice(const std::string& price);

protected:
    UICellProduct();

private:
    engine::Sprite* sprIcon = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblPrice = nullptr;
};

/// A product with a fixed description.
class UICellVipRecharge : public UICellProduct {
public:
    UICellVipRecharge();

    const char* getName() const override { return "cell_vip_recharge"; }

private:
    engine::Node* lblDesc = nullptr;
};

/// A product with a line of tips.
class UICellRecharge : public UICellProduct {
public:
    UICellRecharge();

    const char* getName() const override { return "cell_recharge"; }
    void setTips(const std::string& tips);

private:
    engine::LabelTTF* lblTips = nullptr;
};

/// An offer of the pet market, with marks for free draws. It takes no taps while the player's rank is too
/// low.
class UICellOffer : public UICellBase {
protected:
    UICellOffer();

    void showMarks(bool free, bool vipFree, bool lowRank);

private:
    engine::Sprite* sprFree = nullptr;
    engine::Sprite* sprVipFree = nullptr;
    engine::Sprite* sprLowRank = nullptr;
};

/// Its icon opens the card of the offer's pet.
class UICellVipExchange : public UICellOffer {
public:
    UICellVipExchange();

    const char* getName() const override { return "cell_vip_exchange"; }
    void setVipExchangeData(const VipExchangeData& offer);

    void onLoaded() override;

private:
    UIIcon* wndIcon = nullptr;
    engine::LabelTTF* lblName = nullptr;
    engine::LabelTTF* lblAwardDesc = nullptr;
    engine::LabelTTF* lblAwardCount = nullptr;

    std::shared_ptr<Npc> pet;
};

/// An offer with its price in diamonds.
class UICellPetLottery : public UICellOffer {
public:
    UICellPetLottery();

    const char* getName() const override { return "cell_pet_lottery"; }
    void setPetLotteryData(const VipExchangeData& offer);

private:
    engine::Sprite* sprPetIcon = nullptr;
    engine::Sprite* sprDiamond = nullptr;
    engine::LabelTTF* lblPetName = nullptr;
    engine::LabelTTF* lblDesc = nullptr;
    engine::LabelTTF* lblPrice = nullptr;
};

} // namespace qelvo
