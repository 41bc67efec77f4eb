#pragma once

#include "Foundation/Log.h"
#include "Logic/Managers/Shop/VipManager.h"

#include <functional>
#include <string>
#include <vector>

/// What the diamond mall sells, and what buying it does.
namespace qelvo {

struct GoodsInfo {
    enum Kind { unset, charge, exchange, lastExchange = 4 };

    int exchangeType = 0;
    std::string title = {}, desc = {}, icon = {};
    std::string productId = {};
    int kind = unset;
    int background = 0;         // 0 to 2
    int price = 0;              // diamonds
    std::string priceText = {}; // stands in its place, for prices in money
};

/// The title of this panel, and what is on it. Exchanges whose price the server hasn't named are missing.
std::string goods_title(GoodsType panel);
std::vector<GoodsInfo> goods_of(GoodsType panel);

/// Trades diamonds for another currency, an `exchange_type`, and hands over the ResponseExchange::Ret.
void exchange_currency(int type, const LogPlace& place, std::function<void(int ret)> onRet);
/// Starts the charge or the exchange, and tells the player how it went.
void buy_goods(const GoodsInfo& goods);
/// Tells the player how an exchange for VIP days went.
void show_vip_day_result(int ret);

} // namespace qelvo
