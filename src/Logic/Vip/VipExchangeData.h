#pragma once

#include <string>
#include <vector>

namespace qelvo {

/// An offer of the pet market, or an exchange of diamonds for another currency. Among prices, limits and
/// tips, -1 means that it has no such thing.
struct VipExchangeData {
    enum Kind { unset, petDraw, currency };

    int id = 0; // the server's draw type or exchange type
    int kind = unset;
    int petType = 0;
    std::string titleSprite;
    int star = 0;
    std::string name;
    std::string priceText;
    std::string icon;
    std::string itemName;
    int count = 0;

    int coinPrice = 0;
    int diamondPrice = 0;
    int drawCount = 0;
    int freeDraws = 0;
    int vipFreeDraws = 0;
    bool lowRank = false; // the player's power rank isn't good enough
    bool hasFreeDraw = false;
    bool hasVipFreeDraw = false;

    int coinPriceAfterCountdown = 0;
    int diamondPriceAfterCountdown = 0;
    long long countdownEnd = 0; // milliseconds of the server's clock
    int chanceRaiseTip = 0;
    int firstDrawTip = 0;

    std::string countdownFormat, countdownText, firstDrawFormat, chanceRaiseText;
    std::string giftSprite, background, giftText;
    std::vector<std::string> descLines;
    std::vector<int> giftTextColor;

    bool costsNothing() const { return coinPrice <= 0 && diamondPrice <= 0; }
};

/// Days of VIP for diamonds.
struct VipDayExchangeData {
    int id = 0;
    std::string icon, desc;
    int costDiamond = 0;
    int vipDays = 0;
};

} // namespace qelvo
