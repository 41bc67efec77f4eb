#pragma once

#include "Foundation/Event.h"

#include <string>

namespace qelvo {

enum class GoodsType { diamond = 1, vitality, coin, conquerPoints };

/// What paying players get. Nobody is one so far.
class VipManager {
public:
    void init() {}

    int getVipLevel() const { return 0; }
    int getRemainVipDays() const { return 0; }
    bool hasVipPrivilege() const { return false; }
    bool hasFreeLottery() const { return false; }
    /// Asks whether to buy more of something, and leads to the shop.
    void askBuyGoods(const std::string& title, const std::string& message, GoodsType goods);

    Event<> onVipLevelChanged;
    Event<> onExchangeChanged;
};

} // namespace qelvo
