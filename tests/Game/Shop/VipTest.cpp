/*
 * Tests how VIP levels, lottery offers, exchanges and the mall follow from the tables and from
 * what the server says. News reaches the client through hear_news, TableOverride puts another
 * table in place, and answer_with fixes a reply; the results are then read from VipManager or from
 * a window by script. Where something must not be sent, a test compares the number of server calls
 * before and after. vip() asks client() anew at each use, so it needs a living Game.
 */
#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Shop/Shop.h"
#include "Logic/Managers/Shop/IAPManager.h"
#include "Logic/Managers/Shop/VipManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Shop/UIPetMarket.h"
#include "Logic/Vip/Goods.h"
#include "Logic/Vip/PetOffers.h"
#include "Support/Files/TableOverride.h"
#include "Support/ServerTalk.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

// In milliseconds, the unit of countdownEnd and of the times given to offer_lines and
// update_shown_offer.
constexpr long long minute = 60'000;

VipManager& vip() {
    return *client().getVipManager();
}

/// The first offer, after the server has said this about it.
VipExchangeData offer_with(const std::string& limits) {
    // limits is pasted in as bare members without braces, such as "coin": 20. The offer comes back
    // as a copy, which a test may change freely.
    hear_news("randompet", R"({"limit_list": [{"random_type": 1, )" + limits + "}]}");
    return vip().getExchangePetDataVec().front();
}

} // namespace

TEST(Vip, a_level_sets_the_maxima_and_opens_fight_speeds_if_the_table_knows_it) {
    Game game;
    Player& player = client().player;
    EXPECT_EQ(vip().getVipFightSpeed().size(), 2u);

    hear_news("vip", R"({"level": 4})");
    EXPECT_EQ(vip().getVipFightSpeed().size(), 4u);
    EXPECT_EQ(player.getVP().getMaxValue(), 100u);
    EXPECT_EQ(player.getCP().getMaxValue(), 14u);
    EXPECT_EQ(NpcSetting::getSingleton().max_pet_num, 280);

    hear_news("vip", "{}");
    EXPECT_EQ(vip().getVipLevel(), 4);
    // An unknown level leaves one fight speed, while the maximum of VP stays at the 100 of level
    // 4.
    for (const int unknown : {-1, 99, std::numeric_limits<int>::max()}) {
        hear_news("vip", text_format(R"({"level": %d})", unknown));
        EXPECT_EQ(vip().getVipFightSpeed().size(), 1u) << unknown;
        EXPECT_EQ(player.getVP().getMaxValue(), 100u) << unknown;
    }
    // The last level heard lies far above the table, and the window must still open and describe
    // VIP 5.
    EXPECT_TRUE(game.play("open vip_privileges; until lblVipMax; expect lblVipPrivileges has VIP 5"));
}

TEST(Vip, the_bar_to_the_next_level_stays_between_empty_and_full) {
    Game game;
    struct Case {
        int need, charged;
        float progress;
    };
    // 50 of 200 is 0.25, and 900 of 200 would be 4.5 but stops at 1. A need of 0 or below gives no
    // usable fraction, so the bar stays empty.
    for (const Case& c : std::vector<Case>{{200, 50, 0.25f}, {200, 900, 1}, {0, 50, 0}, {-1, 50, 0}}) {
        const TableOverride table("common/settings/character/privilege.txt",
            text_format("level\tcharged_diamonds\n1\t%d\n", c.need));
        // Tables are read in init, so it has to run again under the override and before the news.
        ASSERT_TRUE(vip().init());
        hear_news("diamond", text_format(R"({"diamond": 1, "total_diamond": %d})", c.charged));

        client().uiSystem.openWnd("vip_privileges");
        const engine::Node& bar = *client().uiSystem.getWnd("vip_privileges")->getMember("sprProgress");
        EXPECT_FLOAT_EQ(bar.getScaleX(), c.progress) << c.need << " " << c.charged;
    }
}

TEST(Vip, an_open_club_follows_each_top_up_and_stays_on_its_page) {
    Game game;
    ASSERT_TRUE(game.play("open vip_privileges; expect lblNextCost is 60; tap tabviewVipIcon@2"));
    hear_news("diamond", R"({"diamond": 1, "total_diamond": 45})");
    EXPECT_TRUE(game.play("expect lblNextCost is 15"));

    // The level moves on to 3, but the privileges stay at VIP 2, the page that was tapped.
    hear_news("vip", R"({"level": 3})");
    EXPECT_TRUE(game.play("expect lblCurrentVipLevel is VIP 3; expect lblNextLevel has VIP 4; "
                          "expect lblVipPrivileges has VIP 2"));
}

TEST(Vip, the_tables_after_an_empty_one_are_not_read_and_a_market_without_offers_sends_nothing) {
    Game game;
    // A header with no rows counts as an empty table. Reading stops there: the display data came
    // before it and are filled, the privileges come after and stay unread, hence the maximum 0 and
    // the level -1.
    const TableOverride table("client/settings/vip/vip_exchange_pet.txt", "id\tdesc\n");
    VipModule tables;
    EXPECT_FALSE(tables.initTabFile());
    EXPECT_FALSE(tables.getVipDisplayerDataVec().empty());
    EXPECT_EQ(tables.getMaxVipLevel(), 0);
    EXPECT_EQ(tables.getVipPrivilege(1).level, -1);

    EXPECT_FALSE(vip().init());
    // requestExchangeAgain returns true even with no offers, so the count of calls is what proves
    // that nothing was sent.
    const size_t calls = game.world.getServer().calls().size();
    EXPECT_TRUE(client().uiSystem.getWnd<UIPetMarket>("pet_market")->requestExchangeAgain());
    ASSERT_TRUE(game.play("wait 0.5"));
    EXPECT_EQ(game.world.getServer().calls().size(), calls);
}

TEST(Vip, an_offer_gets_its_price_text_and_its_rank_limit_from_the_servers_limits) {
    Game game;
    // A price of -1 means none and 0 means free. Coins come first: with 20 coins and 300 diamonds
    // the text names the coins.
    for (const auto& [limits, priceText] : std::map<std::string, std::string>{
             {R"("coin": -1, "diamond": 300)", "300 diamonds"},
             {R"("coin": 20, "diamond": 300)", "20 coins"},
             {R"("coin": 0, "diamond": 300)", "Free"},
             {R"("coin": -1, "diamond": -1)", ""},
         })
        EXPECT_EQ(offer_with(limits).priceText, priceText) << limits;

    // Rank 100 still meets a limit of 100 and 101 doesn't. Rank 0 is no rank and so too low,
    // unless the limit is 0, which asks for none.
    for (const auto& [rank, limit, isLow] :
        {std::array{100, 100, 0}, {101, 100, 1}, {0, 100, 1}, {0, 0, 0}}) {
        client().player.setPowerRank(rank);
        EXPECT_EQ(offer_with(text_format(R"("max_ranking": %d)", limit)).lowRank, isLow == 1) << rank;
    }

    // Offers that the news leave out stay as they were.
    EXPECT_EQ(vip().getExchangePetDataVec()[2].diamondPrice, 900);
}

TEST(Vip, a_counter_shows_free_draws_before_the_countdown_and_that_before_its_description) {
    Game game;
    VipExchangeData offer =
        offer_with(R"("coin": -1, "diamond": 300, "tip_count_down": -1, "tip_first_random": -1)");
    EXPECT_EQ(offer_lines(offer, 0), (OfferLines{"No diamonds needed", "pay with coins"}));
    offer.descLines.pop_back();
    EXPECT_EQ(offer_lines(offer, 0), std::nullopt);

    offer.countdownEnd = 100 * minute;
    // 90 minutes are left, shown here as whole hours, while countdownText below gives 1 h 30 min.
    // At minute 100 itself the wait is over.
    EXPECT_EQ(offer_lines(offer, 10 * minute), (OfferLines{"Free again in", "1 h"}));
    EXPECT_EQ(offer_lines(offer, 41 * minute), (OfferLines{"Free again in", "59 min"}));
    EXPECT_EQ(offer_lines(offer, 100 * minute), (OfferLines{"", "Ready to hatch!"}));

    const auto shownAt = [&offer](long long now) {
        VipExchangeData shown = offer;
        update_shown_offer(shown, now);
        return shown;
    };
    EXPECT_EQ(shownAt(10 * minute).countdownText, "1 h 30 min");
    EXPECT_EQ(offer_price_text(shownAt(10 * minute)), "300");
    EXPECT_EQ(offer_price_text(shownAt(100 * minute)), "Free");
    EXPECT_TRUE(shownAt(100 * minute).hasFreeDraw);

    // The countdown is still set, yet VIP draws go before it, and ordinary free draws before
    // those.
    offer.vipFreeDraws = 1;
    EXPECT_EQ(offer_lines(offer, 0), (OfferLines{"For VIPs:", "1 free"}));
    offer.freeDraws = 2;
    EXPECT_EQ(offer_lines(offer, 0), (OfferLines{"Waiting for you:", "2 free"}));

    // The two free draws are still set, but the shortage goes by the price: 299 is one short of
    // 300.
    EXPECT_EQ(offer_shortage(offer, 299, 0), GoodsType::diamond);
    EXPECT_EQ(offer_shortage(offer, 300, 0), std::nullopt); // a price of -1 is none, not a huge one
}

TEST(Vip, days_and_currencies_can_be_exchanged_without_the_mall) {
    Game game;
    answer_with(game, "/exchange/vip_price_list",
        R"({"price_list": [{"id": 2, "cost_diamond": 90, "vip_day": 30}]})");
    answer_with(game, "/exchange/exchange_vip", R"({"ret": 3})");
    std::vector<int> results;
    vip().onExchangeResult = vip().onExchangeVipDayResult = [&results](int ret) { results.push_back(ret); };

    vip().requestVipPriceList();
    vip().requestExchangeVipDay(2);
    // Exchange types count from 1 and the vector from 0.
    vip().requestExchange(vip().getExchangeResourceDataVec()[exchange_type::cp - 1]);
    ASSERT_TRUE(game.play("wait 0.5"));

    // 3 comes from the reply fixed above, cpFull from the world itself.
    EXPECT_THAT(results, ElementsAre(3, ResponseExchange::cpFull));
    ASSERT_EQ(vip().getVipDayExchangeDataVec().size(), 1u);
    EXPECT_EQ(vip().getVipDayExchangeDataVec()[0].desc, text("VIP_MONTH"));
    EXPECT_EQ(vip().getVipDayExchangeDataVec()[0].vipDays, 30);

    // A cell of the mall speaks for such an exchange.
    ASSERT_TRUE(game.play("open diamond_mall 1"));
    vip().requestExchangeVipDay(2);
    EXPECT_TRUE(
        game.play("toast @VIP_EXCHANGE_FAILED; open vip_privilege; expect UICellVipPrivilege count 3"));
}

TEST(Mall, a_trade_is_reported_although_its_cell_has_gone_and_not_sent_without_diamonds) {
    Game game;
    ASSERT_TRUE(game.play("remember coin; open diamond_mall 3; server late 1; tap UICellGoods#1"));
    // This takes away the cell that sent the trade before the late reply comes; the toast and the
    // 20000 coins must not depend on it.
    client().uiSystem.closeWnd("diamond_mall");
    ASSERT_TRUE(
        game.play("toast @VIP_EXCHANGE_SUCCESS; expect coin rose 20000; server well; have diamond 39"));

    const size_t calls = game.world.getServer().calls().size();
    buy_goods(goods_of(GoodsType::coin).front());
    ASSERT_TRUE(game.play("toast @NOT_ENOUGH_DIAMOND; wait 0.5"));
    EXPECT_EQ(game.world.getServer().calls().size(), calls);
}

TEST(Mall, while_charging_is_off_the_platform_is_not_asked_and_another_platform_has_no_products) {
    Game game("play ways/off_season");
    ASSERT_TRUE(game.play("open diamond_mall 1; tap UICellGoods#1; toast @CHARGE_NOT_OPEN"));

    client().iapManager.setChargeType("");
    EXPECT_EQ(goods_of(GoodsType::diamond).size(), 5u);
    // A platform without products still gets a mall, with three cells and no offer to buy
    // diamonds.
    client().iapManager.setChargeType("unknown");
    EXPECT_TRUE(game.play("open diamond_mall 1; no @BUY_DIAMOND; expect UICellGoods count 3"));
}
