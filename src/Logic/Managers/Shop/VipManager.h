#pragma once

#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Logic/Vip/PetAndMaterialShow.h"
#include "Logic/Vip/VipExchangeData.h"
#include "Logic/Vip/VipModule.h"

#include <functional>
#include <map>
#include <string>
#include <vector>

namespace qelvo {

struct ResponseNotificationExchangePets;
struct ResponseNotificationVip;
struct ResponseRandom;

/// The panels of the diamond mall. These are not the server's exchange types.
enum class GoodsType { diamond = 1, vitality, coin, conquerPoints };

/// The player's VIP level and what it allows, the draws of the pet market, and the exchange of diamonds for
/// other currencies.
class VipManager : private virtual FinalClass<VipManager, true> {
public:
    /// False when a table is missing; it works on with those before that one.
    bool init();

    int getVipLevel() const { return vipLevel; }
    const int* getVipStatus() const { return &vipLevel; }
    bool hasVipPrivilege() const { return vipLevel > 0; }
    int getMaxVipLevel() const { return tables.getMaxVipLevel(); }

    // Being VIP is a level that never ends; no days are counted.
    int getRemainVipDays() const { return 0; }
    int getRemainVipHours() const { return 0; }
    int getTotalVipDays() const { return 0; }
    bool lessThanOneVipDay() const { return true; }

    /// The speeds at which the player may watch fights, the slowest first.
    const std::vector<VipFightSpeed>& getVipFightSpeed();

    const VipPrivilege& getVipPrivilege(int level) const { return tables.getVipPrivilege(level); }
    const VipPrivilegeUIData& getVipPrivilegeUIData(int id) const { return tables.getVipPrivilegeUIData(id); }
    const std::vector<VipDisplayData>& getVipDisplayerDataVec() const {
        return tables.getVipDisplayerDataVec();
    }
    bool getVipGiftBagInfos(int bagId, std::vector<AwardUIInfo>& preview) const {
        return tables.getVipGiftBagInfos(bagId, preview);
    }

    /// The offers of the pet market. Until the server has named their prices, all count as free.
    const std::vector<VipExchangeData>& getExchangePetDataVec();
    bool hasFreeLottery();
    const std::vector<VipExchangeData>& getExchangeResourceDataVec();
    /// 0 for anything but an exchange of currency.
    int getExchangeResourceType(const VipExchangeData& goods) const;
    /// Draws or exchanges. The result goes to `onRandomPetResult` or `onExchangeResult`.
    void requestExchange(const VipExchangeData& goods);

    const std::vector<VipDayExchangeData>& getVipDayExchangeDataVec() const { return vipDayGoods; }
    void requestVipPriceList();
    void requestExchangeVipDay(int id);

    /// Asks whether to buy more of something, and leads to the diamond mall.
    void askBuyGoods(const std::string& title, const std::string& message, GoodsType goods);
    /// The same with the usual words: "Not enough coins" and so on.
    void askBuyGoods(GoodsType goods);

    Event<> onExchangeLimitsChanged;
    /// After all news about the level, also when it is the same.
    Event<> onVipLevelChanged;
    /// The goods of the diamond mall want showing anew.
    Event<> onExchangeChanged;

    // One window at a time installs these, with `registerListenFunc`.
    /// A ResponseRandom::Ret, and what was drawn. The pets are the player's already.
    std::function<void(int ret, const std::vector<PetAndMaterialShow>&)> onRandomPetResult;
    std::function<void(int ret)> onExchangeResult;
    std::function<void(int ret)> onExchangeVipDayResult;

private:
    /// What the server has said about one kind of draw.
    struct ExchangePetStatus {
        int random_type, count, normal_free_limit, vip_free_limit, coin, diamond, max_ranking;
        int after_cd_cost_coin, after_cd_cost_diamond;
        long long tip_count_down;
        int tip_chance_raise, tip_first_random;
    };
    /// The next exchange of one currency.
    struct ExchangeResourceStatus {
        int type, cost, amount;
    };

    void registerProcessors();
    void setVipStatus(const ResponseNotificationVip& news);
    void setDrawLimits(const ResponseNotificationExchangePets& news);
    void setExchangePrice(const ExchangeResourceStatus& status);

    // Also with the server's news: an offer that later news leave out keeps what the last ones said.
    void refreshPetOffers();
    void refreshExchangeGoods();
    void fillPetOffer(VipExchangeData& offer, int id) const;
    void fillExchangeGoods(VipExchangeData& goods, int id) const;
    void onDrawReply(const ResponseRandom& reply);

    VipModule tables;
    int vipLevel = 0;
    int fightSpeed = 0;
    std::map<int, ExchangePetStatus> drawLimits;
    std::map<int, ExchangeResourceStatus> exchangePrices;

    std::vector<VipExchangeData> petOffers, exchangeGoods;
    std::vector<VipDayExchangeData> vipDayGoods;
    std::vector<VipFightSpeed> openFightSpeeds;
};

} // namespace qelvo
