#include "Logic/Vip/PetOffers.h"

#include "Logic/Shortcuts.h"

namespace qelvo {

namespace {

constexpr int none = -1;
constexpr long long minute = 60'000, hour = 60 * minute;
constexpr size_t priceTextBytes = 99, buttonBytes = 31, lineBytes = 63;

/// Not below 0.
long long time_left(const VipExchangeData& offer, long long now) {
    return offer.countdownEnd > now ? offer.countdownEnd - now : 0;
}

void apply_countdown(VipExchangeData& offer, long long now) {
    if (const long long left = time_left(offer, now); left > 0) {
        offer.countdownText =
            cut_utf8(text_format(offer.countdownFormat, left / hour, left % hour / minute), priceTextBytes);
        return;
    }

    offer.priceText = offer.countdownText;
    offer.coinPrice = offer.coinPriceAfterCountdown;
    offer.diamondPrice = offer.diamondPriceAfterCountdown;
    if (offer.coinPrice == 0 && offer.diamondPrice == 0)
        offer.hasFreeDraw = true;
}

OfferLines worded(const char* topKey, const char* bottomKey, long long number) {
    return {text(topKey), cut_utf8(text(bottomKey, number), lineBytes)};
}

} // namespace

void update_shown_offer(VipExchangeData& offer, long long now) {
    if (static_cast<long long>(offer.freeDraws) + offer.vipFreeDraws >= 1)
        return;

    if (offer.countdownEnd != none)
        apply_countdown(offer, now);
    if (offer.firstDrawTip != none)
        offer.priceText = cut_utf8(text_format(offer.firstDrawFormat, offer.firstDrawTip), priceTextBytes);
}

std::string offer_price_text(const VipExchangeData& offer) {
    if (offer.costsNothing())
        return cut_utf8(text("VIP_FREE"), buttonBytes);
    return std::to_string(offer.coinPrice >= 0 ? offer.coinPrice : offer.diamondPrice);
}

std::optional<OfferLines> offer_lines(const VipExchangeData& offer, long long now) {
    if (offer.freeDraws >= 1)
        return worded("VIP_REMAIN", "VIP_FREE_COUNT", offer.freeDraws);
    if (offer.vipFreeDraws >= 1)
        return worded("VIP_TITLE", "VIP_FREE_COUNT", offer.vipFreeDraws);

    if (offer.countdownEnd == none) {
        if (offer.descLines.size() < 2)
            return std::nullopt;
        return OfferLines{offer.descLines[0], offer.descLines[1]};
    }

    const long long left = time_left(offer, now);
    if (left == 0)
        return OfferLines{"", offer.countdownText};
    return left >= hour ? worded("VIP_COUNT_DOWN", "VIP_COUNT_DOWN_HOUR", left / hour)
                        : worded("VIP_COUNT_DOWN", "VIP_COUNT_DOWN_MINUTE", left / minute);
}

std::optional<GoodsType> offer_shortage(const VipExchangeData& offer, long long diamonds, long long coins) {
    if (offer.diamondPrice > diamonds)
        return GoodsType::diamond;
    if (offer.coinPrice > coins)
        return GoodsType::coin;
    return std::nullopt;
}

} // namespace qelvo
