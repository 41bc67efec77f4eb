#pragma once

#include "Logic/Managers/Shop/VipManager.h"

#include <optional>
#include <string>

/// What the pet market says about an offer. Times are milliseconds of the server's clock.
namespace qelvo {

/// Applies the offer's countdown and its tip for the first draw to its prices and texts.
void update_shown_offer(VipExchangeData& offer, long long now);

/// The number on its button, or "Free".
std::string offer_price_text(const VipExchangeData& offer);

struct OfferLines {
    std::string top, bottom;
    bool operator==(const OfferLines&) const = default;
};
/// The two lines above its button: free draws, else the countdown, else its description, if it has one.
std::optional<OfferLines> offer_lines(const VipExchangeData& offer, long long now);

/// What the player has too little of for one draw. Diamonds come first.
std::optional<GoodsType> offer_shortage(const VipExchangeData& offer, long long diamonds, long long coins);

} // namespace qelvo
