/*
 * Fills the rows of plain shop lists from table rows, ready texts or pet offers. Products and
 * offers each share a base class that binds the common nodes, and the derived constructors add
 * their own. Both kinds of offer end their filling in showMarks(), which also decides whether the
 * row can be touched.
 */
#include "Logic/UI/Ctrl/Shop/ShopRows.h"

#include "Core/Npc/Npc.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Log.h"
#include "Foundation/TextFormat.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Icons/UIIcon.h"
#include "Logic/UI/Wnd/Pets/UIPetDetail.h"
#include "Logic/Vip/VipExchangeData.h"
#include "Logic/Vip/VipTables.h"

namespace qelvo {

// Privileges

UICellVipPrivilege::UICellVipPrivilege() {
    bind("sprIcon", sprIcon);
    bind("lblName", lblName);
    bind("lblDesc", lblDesc);
}

void UICellVipPrivilege::setVipDisplayData(const VipDisplayData& row) {
    show_picture(sprIcon, row.icon);
    lblName->setString(row.name);
    lblDesc->setString(row.desc);
}

// Products

UICellProduct::UICellProduct() {
    bind("sprIcon", sprIcon);
    bind("lblName", lblName);
    bind("lblPrice", lblPrice);
}

void UICellProduct::setIcon(const std::string& picture) {
    show_picture(sprIcon, picture);
}

void UICellProduct::setName(const std::string& name) {
    lblName->setString(name);
}

void UICellProduct::setPrice(const std::string& price) {
    lblPrice->setString(price);
}

UICellVipRecharge::UICellVipRecharge() {
    // The text is never set from here, so the layout may do without this node.
    bindOptional("lblDesc", lblDesc);
}

UICellRecharge::UICellRecharge() {
    bind("lblTips", lblTips);
}

void UICellRecharge::setTips(const std::string& tips) {
    lblTips->setString(tips);
}

// Offers

UICellOffer::UICellOffer() {
    bind("sprFree", sprFree);
    bind("sprVipFree", sprVipFree);
    bind("sprLowRank", sprLowRank);
}

void UICellOffer::showMarks(bool free, bool vipFree, bool lowRank) {
    sprFree->setVisible(free);
    sprVipFree->setVisible(vipFree);
    sprLowRank->setVisible(lowRank);
    // Set both ways on each call, so a reused row takes taps again once its offer's rank is no
    // longer too low.
    setTouchable(!lowRank);
}

UICellVipExchange::UICellVipExchange() {
    bind("wndIcon", wndIcon);
    bind("lblName", lblName);
    bind("lblAwardDesc", lblAwardDesc);
    bind("lblAwardCount", lblAwardCount);
}

void UICellVipExchange::onLoaded() {
    // Set once, but it reads pet at the time of the tap, so it follows whichever offer the row
    // shows then. Before the first offer there is no pet and the tap does nothing.
    wndIcon->onClickIcon = [this](UIIcon*) {
        if (pet)
            open_pet_detail(pet);
    };
}

void UICellVipExchange::setVipExchangeData(const VipExchangeData& offer) {
    constexpr size_t itemNameBytes = 25;

    // Held by the row, since the icon's handler opens the card long after this call has returned.
    pet = display_pet(offer.petType);
    wndIcon->showIcon(pet->getIcon().c_str());
    wndIcon->setStarCount(offer.star);
    lblName->setString(offer.name);
    lblAwardDesc->setString(offer.priceText);
    // The limit counts bytes, not characters: nine characters of three bytes make 27 and are too
    // long. The label then stays as it was.
    if (check(offer.itemName.size() <= itemNameBytes, LogPlace("UICellVipExchange")))
        lblAwardCount->setString(text_format("%s x %d", offer.itemName, offer.count));
    showMarks(offer.hasFreeDraw, offer.hasVipFreeDraw, offer.lowRank);
}

UICellPetLottery::UICellPetLottery() {
    // Neither picture is changed by setPetLotteryData, so a layout may leave them out.
    bindOptional("sprPetIcon", sprPetIcon);
    bindOptional("sprDiamond", sprDiamond);
    bind("lblPetName", lblPetName);
    bind("lblDesc", lblDesc);
    bind("lblPrice", lblPrice);
}

void UICellPetLottery::setPetLotteryData(const VipExchangeData& offer) {
    constexpr size_t priceDigits = 9;
    lblPetName->setString(offer.name);
    lblDesc->setString(offer.priceText);
    lblPrice->setString(std::to_string(offer.diamondPrice).substr(0, priceDigits));
    // The plain free mark wins: with both draws open just sprFree shows, unlike in
    // UICellVipExchange, which passes both on.
    showMarks(offer.hasFreeDraw, offer.hasVipFreeDraw && !offer.hasFreeDraw, offer.lowRank);
}

} // namespace qelvo
