#include "Core/Protocols/Messages/Ranks.h"
#include "Core/Protocols/HttpClient.h"
#include "Logic/Award/AwardInfo.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Ranks/UICreditExchange.h"
#include "Logic/Vip/PetAndMaterialShow.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

struct Ranks : testing::Test {
    void answer(const std::string& path, const std::string& body) {
        game.world.getServer().on(path, qelvo::desktop::GameReply{.body = body});
    }
    static void tell(const std::string& key, const std::string& value) {
        HttpClient::getSingleton().notificationEvent(key, value);
    }

    Game game;
    RankManager& ranks = client().rankManager;
    Player& player = client().player;
};

} // namespace

TEST_F(Ranks, the_ranking_is_good_for_ten_minutes_or_until_places_change) {
    EXPECT_TRUE(ranks.needRequestPowerRank());
    ranks.requestPowerRankList(1);
    game.play("wait 1; skip 590; wait 1");
    EXPECT_EQ(ranks.getAllRankInfos().size(), 101u);
    EXPECT_EQ(ranks.getAllPowerRankSize(), 100);
    EXPECT_FALSE(ranks.needRequestPowerRank());
    game.play("skip 10; wait 1");
    EXPECT_TRUE(ranks.needRequestPowerRank());

    // An empty answer keeps the list.
    answer("/rank/power_rank_infos", R"({"ranks": []})");
    ranks.requestPowerRankList(1);
    game.play("wait 1");
    EXPECT_EQ(ranks.getAllRankInfos().size(), 101u);
    tell("power_rank", R"({"update_charts": false})");
    EXPECT_FALSE(ranks.needRequestPowerRank());

    bool windowWouldAsk = false;
    ranks.powerChartsChangedEvent += [&] { windowWouldAsk = ranks.needRequestPowerRank(); };
    tell("power_rank", R"({"update_charts": true})");
    EXPECT_TRUE(windowWouldAsk);

    player.renamePlayer("Robin");
    EXPECT_EQ(ranks.getAllRankInfos()[ranks.getMyRankInfo().rank - 1].name, "Robin");
}

TEST_F(Ranks, an_exchange_tells_of_its_rewards_before_its_result_and_a_refusal_keeps_the_credit) {
    std::vector<int> heard;
    ranks.creditExchangeRewardsEvent += [&](const std::vector<PetAndMaterialShow>& rewards) {
        for (const PetAndMaterialShow& reward : rewards)
            heard.push_back(reward.count);
    };
    ranks.creditExchangeResultEvent += [&](int ret) { heard.push_back(100 + ret); };
    const int pets = player.getPets().size();

    answer("/power/credit_exchange",
        R"({"ret": 0, "remain_credit": 70, "material": [{"type_id": 2032, "count": 5}],
        "pets": [{"id": 9001, "type_id": 101, "level": 1}, {"id": 9002, "type_id": 201, "level": 1}]})");
    ranks.requestCreditExchange(1);
    game.play("wait 1");
    answer("/power/credit_exchange", R"({"ret": 4})");
    answer("/power/get_credit_gift", R"({"ret": 2})");
    ranks.requestCreditExchange(1);
    ranks.requestGetCreditGift(false);
    game.play("wait 1");

    EXPECT_EQ(heard, (std::vector{1, 1, 5, 100, 104}));
    EXPECT_EQ(player.getPets().size(), pets + 2);
    EXPECT_EQ(player.getCredit(), 70);
}

TEST_F(Ranks, offers_need_stock_credit_and_title_and_sold_out_ones_come_last) {
    const auto offer = [](int id, int left, int price = 100, RankTitle minTitle = 0) {
        CreditExchangeInfo info;
        info.exchangeId = id;
        info.leftTimes = left;
        info.needCredit = price;
        info.minTitle = minTitle;
        return info;
    };
    player.setCredit(100);
    player.getCharacter().titleId = 3;
    EXPECT_TRUE(ranks.canExchange(offer(1, 1)));
    EXPECT_TRUE(ranks.canExchange(offer(1, 1, 100, 3)));
    EXPECT_FALSE(ranks.canExchange(offer(1, 0)));
    EXPECT_FALSE(ranks.canExchange(offer(1, 1, 101)));
    EXPECT_FALSE(ranks.canExchange(offer(1, 1, 100, 2)));

    ranks.getCreditExchangeInfoList() = {offer(5, 0), offer(2, 3), offer(9, 1), offer(1, 0)};
    CreditCtrl::sortAwards();
    std::vector<int> order;
    for (const CreditExchangeInfo& each : ranks.getCreditExchangeInfoList())
        order.push_back(each.exchangeId);
    EXPECT_EQ(order, (std::vector{2, 9, 1, 5}));
}

TEST_F(Ranks, the_reputation_bar_has_the_boxes_that_the_server_reports) {
    const ReputationManager& reputation = client().reputationManager;
    EXPECT_EQ(reputation.getReputationBarInfo(1).length, 600);
    EXPECT_TRUE(reputation.hasReputationAward(1));

    tell("reputation", R"({"reputations": [{"type_id": 1, "total": 299, "boxes": [
        {"box_type_id": 1, "is_received": true}, {"box_type_id": 2, "is_received": false}]}]})");
    const ReputationBarInfo bar = reputation.getReputationBarInfo(1);
    EXPECT_EQ(bar.length, 300);
    EXPECT_EQ(bar.boxes.size(), 2u);
    EXPECT_FALSE(reputation.hasReputationAward(1));
    EXPECT_TRUE(reputation.getReputationBarInfo(4).boxes.empty());

    std::vector<AwardUIInfo> awards;
    ASSERT_TRUE(reputation.getAwardInfos(2, awards));
    ASSERT_EQ(awards.size(), 3u);
    EXPECT_EQ(awards[0].amountText, "+3000");
    EXPECT_TRUE(awards[2].amountText.ends_with("x2"));
    EXPECT_FALSE(reputation.getAwardInfos(99, awards));
}

TEST_F(Ranks, a_box_out_of_reach_is_refused) {
    std::optional<bool> claimed;
    client().reputationManager.requestBoxAward(1, 3, [&](bool done) { claimed = done; });
    EXPECT_TRUE(game.play("toast @REPUTATION_REWARD_CANT_RECERIVE; no star_pet_award"));
    EXPECT_EQ(claimed, false);
}

TEST_F(Ranks, the_title_that_was_sent_is_worn_although_the_window_has_gone) {
    ASSERT_TRUE(game.play("open designation; wait 1; expect baseDesigFigure is Trailblazer"));
    ASSERT_TRUE(game.play("server late 1; tap btnEquip"));
    client().uiSystem.closeWnd("designation");
    EXPECT_TRUE(game.playUntil([] { return client().designationManager.getEquipedDesigID() == 2; }));
}

TEST_F(Ranks, a_short_last_page_has_no_arrow_onwards) {
    ResponsePowerRankList list;
    for (int rank = 0; rank <= 11; ++rank)
        list.add_ranks(
            ResponsePowerRank().set_rank(rank).set_title_id(rank > 10 ? 2 : 1).set_name("Trainer"));
    answer("/rank/power_rank_infos", list.write());

    ASSERT_TRUE(game.play("open rank; wait 2; tap btnRightArrow; wait 1"));
    EXPECT_TRUE(game.play("no btnRightArrow; tap btnLeftArrow; wait 1; expect btnRightArrow enabled"));
}
