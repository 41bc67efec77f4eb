#include "Logic/Vip/Goods.h"

#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Core/Protocols/Post.h"
#include "Logic/Managers/BusyManager.h"
#include "Logic/Managers/Shop/IAPManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr int purchaseSound = 2023;

struct ExchangePanel {
    GoodsType panel;
    int exchangeType;
    const char* goodsKey;
    const char* titleKey;
};
constexpr ExchangePanel exchangePanels[] = {
    {GoodsType::vitality, exchange_type::vp, "VP", "BUY_VP"},
    {GoodsType::coin, exchange_type::coin, "COIN", "BUY_COIN"},
    {GoodsType::conquerPoints, exchange_type::cp, "CP", "BUY_CP"},
};

constexpr RetText exchangeTexts[] = {
    {ResponseExchange::exchanged, "VIP_EXCHANGE_SUCCESS"},
    {ResponseExchange::tooFewDiamonds, "NOT_ENOUGH_DIAMOND"},
    {ResponseExchange::cpFull, "CP_FULL"},
    {ResponseExchange::vpFull, "VP_FULL"},
    {ResponseExchange::coinFull, "COIN_FULL"},
    {ResponseExchange::cpLimit, "CP_BUY_LIMIT"},
    {ResponseExchange::vpLimit, "VP_BUY_LIMIT"},
    {ResponseExchange::coinLimit, "COIN_BUY_LIMIT"},
};
constexpr RetText vipDayTexts[] = {
    {ResponseExchangeVipDay::exchanged, "VIP_EXCHANGE_SUCCESS"},
    {ResponseExchangeVipDay::tooFewDiamonds, "NOT_ENOUGH_DIAMOND"},
    {ResponseExchangeVipDay::failed, "VIP_EXCHANGE_FAILED"},
};

const ExchangePanel* find_exchange(GoodsType panel) {
    for (const ExchangePanel& exchange : exchangePanels)
        if (exchange.panel == panel)
            return &exchange;
    return nullptr;
}

std::vector<GoodsInfo> diamond_goods() {
    std::vector<GoodsInfo> goods;
    for (const IAPProduct& product : client().iapManager.getDiamondProducts())
        goods.push_back({
            .title = product.productName,
            .desc = product.desc,
            .icon = product.icon,
            .productId = product.productId,
            .kind = GoodsInfo::charge,
            .background = static_cast<int>(goods.size() / 2), // each row is grander than the one above
            .priceText = product.displayPrice,
        });
    return goods;
}

std::vector<GoodsInfo> exchange_goods(const ExchangePanel& exchange) {
    std::vector<GoodsInfo> goods;
    for (const VipExchangeData& data : client().getVipManager()->getExchangeResourceDataVec())
        if (data.id == exchange.exchangeType)
            goods.push_back({
                .exchangeType = data.id,
                .title = text(exchange.goodsKey),
                .desc = data.priceText,
                .icon = data.icon,
                .kind = GoodsInfo::exchange,
                .background = 2,
                .price = data.diamondPrice,
            });
    return goods;
}

void charge(const GoodsInfo& goods) {
    client().iapManager.buy(goods.productId, [](bool success) {
        client().getVipManager()->onExchangeChanged();
        if (success)
            client().playSound(purchaseSound, false);
    });
}

void exchange(const GoodsInfo& goods) {
    if (static_cast<long long>(client().player.getDiamond().getValue()) < goods.price)
        return toast("NOT_ENOUGH_DIAMOND");

    const auto onRet = [type = goods.exchangeType](int ret) {
        toast_ret(ret, exchangeTexts);
        if (ret == ResponseExchange::exchanged) {
            if (type == exchange_type::coin)
                client().getWorldBroadcast()->onCoinBarRefresh();
            client().playSound(purchaseSound, false);
        }
        client().getVipManager()->onExchangeChanged();
    };
    exchange_currency(goods.exchangeType, {"UICellGoods", __LINE__, "operator()"}, onRet);
}

} // namespace

std::string goods_title(GoodsType panel) {
    const ExchangePanel* found = find_exchange(panel);
    return text(found ? found->titleKey : "BUY_DIAMOND");
}

std::vector<GoodsInfo> goods_of(GoodsType panel) {
    const ExchangePanel* found = find_exchange(panel);
    return found ? exchange_goods(*found) : diamond_goods();
}

void exchange_currency(int type, const LogPlace& place, std::function<void(int ret)> onRet) {
    client().busyManager.waitForRest();
    post<ResponseExchange>("/exchange/exchange", RequestExchange().set_exchange_type(type), place,
        [onRet = std::move(onRet)](ResponseExchange& reply) { onRet(reply.get_ret()); });
}

void buy_goods(const GoodsInfo& goods) {
    if (goods.kind == GoodsInfo::charge)
        charge(goods);
    else if (goods.kind >= GoodsInfo::exchange && goods.kind <= GoodsInfo::lastExchange)
        exchange(goods);
}

void show_vip_day_result(int ret) {
    toast_ret(ret, vipDayTexts);
    if (ret == ResponseExchangeVipDay::exchanged)
        client().playSound(purchaseSound, false);
}

} // namespace qelvo
