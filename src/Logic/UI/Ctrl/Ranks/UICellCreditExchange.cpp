/*
 * Fills a cell of the credit shop from an offer and passes its clicks on. setInfo stores the ids
 * of offer and pet, writes the texts, and then sets icon and availability. The exchange button
 * reports the stored offer id through onExchange, while the detail button and the icon both open
 * the pet's details.
 */
#include "Logic/UI/Ctrl/Ranks/UICellCreditExchange.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcType.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Foundation/Time/Calendar.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Colors.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Icons/UIIconCellInfo.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Ctrl/UIStarBar.h"
#include "Logic/UI/Wnd/Pets/UIPetLotteryPetDetail.h"

namespace qelvo {

namespace {

constexpr engine::Color3 titleColor = colors::sand, textColor = colors::parchment,
                         unavailable = colors::greyText;
constexpr engine::Color3 affordable{224, 255, 252}, tooDear = colors::warningRed;

// Only activity offers show an end; for the others the label is emptied, which also clears a
// reused cell. Minutes are padded but hours aren't, so seven past nine reads 9:07.
std::string end_text(const CreditExchangeInfo& offer) {
    if (!offer.activity)
        return "";
    const Calendar end(MilliSeconds(offer.endDate));
    return text_format("%u.%u.%u %u:%02u%s", end.getYear(), end.getMonth(), end.getDay(), end.getHour(),
        end.getMinute(), text("CREDIT_END"));
}

// With 2 of 5 exchanges left the text ends in 2/5; from 0 down a fixed text replaces the count.
std::string times_text(const CreditExchangeInfo& offer) {
    if (offer.leftTimes < 1)
        return text("CREDIT_NO_EXCHANGE_TIME");
    return text_format("%s %d/%d", text("CREDIT_REMAIN_TIME"), offer.leftTimes, offer.maxTimes);
}

} // namespace

UICellCreditExchange::UICellCreditExchange() {
    bind("sprBg", sprBg);
    bind("sprDisableBg", sprDisableBg);
    bind("spr9wordsBcg", spr9wordsBcg);
    bind("spr9DisablewordsBcg", spr9DisablewordsBcg);
    bind("lblTitle", lblTitle);
    bind("lblEndDate", lblEndDate);
    bind("lblNeedCredit", lblNeedCredit);
    bind("lblTimes", lblTimes);
    bind("lblDesc", lblDesc);
    bind("starBar", starBar);
    bind("btnExchange", btnExchange);
    bind("iconInfor", iconInfor);
    on("onExchangeBtnClicked", [this] { call_copy(onExchange, exchangeId); });
    on("onClickBtnDetail", [this] { onClickBtnDetail(); });
}

// The icon's handler is set here and not in the constructor, because iconInfor has to be loaded
// before it can be called.
void UICellCreditExchange::onLoaded() {
    iconInfor->setOnClick([this] { onClickBtnDetail(); });
}

void UICellCreditExchange::setInfo(const CreditExchangeInfo& offer) {
    // Both ids are stored first: showIcon reads petTypeId below, and the click handlers read them
    // later.
    exchangeId = offer.exchangeId;
    petTypeId = offer.petTypeId;

    lblTitle->setString(offer.title);
    starBar->setStarCount(offer.star);
    lblEndDate->setString(end_text(offer));
    lblDesc->setString(offer.desc);
    lblTimes->setString(times_text(offer));
    lblNeedCredit->setString(std::to_string(offer.needCredit));
    // The price is coloured by the player's credit alone. showAvailable leaves this label out, so
    // the colour stays on a greyed offer too. Credit equal to the price counts as enough.
    lblNeedCredit->setColor(client().player.getCredit() >= offer.needCredit ? affordable : tooDear);
    showIcon(offer);
    showAvailable(client().rankManager.canExchange(offer));
}

void UICellCreditExchange::showIcon(const CreditExchangeInfo& offer) {
    std::string icon = offer.icon;
    // For a pet the figure's icon replaces the offer's own, and a pet type without a figure gets
    // an empty icon path.
    if (petTypeId != 0) {
        const NpcFigureType* figure = client().npcModule.getNpcTypeById(petTypeId).figure;
        icon = figure ? figure->icon : "";
    }
    iconInfor->initSpr(offer.activity ? image_path("ICON_ACTIVITY") : "", icon);
}

// Switches between two sets of backgrounds, exactly one of which is visible, and hides the button
// along with the normal set.
void UICellCreditExchange::showAvailable(bool available) {
    sprBg->setVisible(available);
    spr9wordsBcg->setVisible(available);
    btnExchange->setVisible(available);
    sprDisableBg->setVisible(!available);
    spr9DisablewordsBcg->setVisible(!available);

    lblTitle->setColor(available ? titleColor : unavailable);
    for (engine::LabelTTF* label : {lblTimes, lblEndDate, lblDesc})
        label->setColor(available ? textColor : unavailable);
}

void UICellCreditExchange::onClickBtnDetail() const {
    // A type id of 0 means that the offer is no pet, so there are no details to open.
    if (petTypeId != 0)
        open_pet_pager({display_pet(petTypeId)}, 0);
}

} // namespace qelvo
