/*
 * Shows one pet offer with its pictures, price, description and tip, and hands a press of the buy
 * button to onBuy. onLoaded() has to run before the first initWithExchangeData(), since it makes
 * the price icon and notes the gift text's own colour. Each filling sets or clears what the last
 * one left, so a cell can change offers.
 */
#include "Logic/UI/Ctrl/Shop/UICellCounter.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Calls.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Time/Times.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/Vip/PetOffers.h"

namespace qelvo {

UICellCounter::UICellCounter() {
    bind("sprTitle", sprTitle);
    bind("sprBcg", sprBcg);
    bind("sprGift", sprGift);
    bind("lblTitle", lblTitle);
    bind("lblGiftDesc", lblGiftDesc);
    bind("nodeDesc", nodeDesc);
    bind("descTop", descTop);
    bind("descBtm", descBtm);
    bind("btnBuy", btnBuy);
    on("onClickBtnBuy", [this] { call_copy(onBuy); });
}

UICellCounter::~UICellCounter() = default;

void UICellCounter::onLoaded() {
    // Noted before any offer recolours the label, as the colour to return to for offers without
    // one.
    giftColor = lblGiftDesc->getColor();
    priceIcon = engine::create<engine::Sprite>();
    // Moves the title aside to make room for the icon that showPrice() attaches.
    btnBuy->setTitleLabelOffset({15, 0});
}

void UICellCounter::initWithExchangeData(const VipExchangeData& offer) {
    constexpr size_t tipBytes = 127;

    showPictures(offer);
    showPrice(offer);
    showDescription(offer);

    // A tip of -1 stands for none, and the title is then emptied. A longer text is cut to 127
    // bytes by cut_utf8, which minds multi-byte characters.
    const bool hasTip = offer.firstDrawTip != -1;
    lblTitle->setString(
        hasTip ? cut_utf8(text_format(offer.firstDrawFormat, offer.firstDrawTip), tipBytes) : "");
}

void UICellCounter::showPictures(const VipExchangeData& offer) {
    // The result of loading the frame serves as the visibility, so a sprite whose frame isn't
    // found is hidden instead of showing the last offer's.
    sprTitle->setVisible(sprTitle->initWithSpriteFrameName(offer.titleSprite));
    sprGift->setVisible(sprGift->initWithSpriteFrameName(offer.giftSprite));
    show_picture(sprBcg, offer.background);

    const std::vector<int>& rgb = offer.giftTextColor;
    // Doesn't check the index, so it is called just where rgb has three entries or more. {255,
    // 128, 0} gives orange, {255, 128} the layout's colour.
    const auto channel = [&rgb](size_t i) { return static_cast<uint8_t>(rgb[i]); };
    lblGiftDesc->setString(offer.giftText);
    lblGiftDesc->setColor(rgb.size() >= 3 ? engine::Color3{channel(0), channel(1), channel(2)} : giftColor);
}

void UICellCounter::showPrice(const VipExchangeData& offer) {
    constexpr int middle = 1, left = 0;

    // The same sprite is used for every offer, so it comes off the button before it is attached
    // again below.
    btnBuy->detachNode(priceIcon.get());
    // A negative price means none, while 0 still counts as one. Coins go first: coinPrice 0 with
    // diamondPrice 50 shows the coin.
    if (offer.coinPrice >= 0 || offer.diamondPrice >= 0)
        load_picture_key(priceIcon.get(), offer.coinPrice >= 0 ? "RES_ICON_COIN" : "RES_ICON_DIAMOND");
    else
        clear_picture(priceIcon.get());

    btnBuy->setTitleLabelString(offer_price_text(offer));
    btnBuy->attachNode(priceIcon.get(), middle, left, {25, 0});
}

void UICellCounter::showDescription(const VipExchangeData& offer) {
    // Worked out for the moment of the call; lines that depend on the time change only when the
    // cell is filled again.
    const std::optional<OfferLines> lines = offer_lines(offer, times::get_current_time().value());
    nodeDesc->setVisible(lines.has_value());
    descTop->setString(lines ? lines->top : "");
    descBtm->setString(lines ? lines->bottom : "");
}

} // namespace qelvo
