/*
 * Checks the power ranking, the credit gifts and exchange, reputation and titles, partly by
 * calling their managers and partly by playing their windows. The fixture gives each test a Game
 * of its own and short names for two parts of its client. Replies to requests are set with
 * answer_with and unasked messages come through hear_news; the tests then read the managers, the
 * events they raise, or the labels. Requests are answered only as the game is played on, so a wait
 * stands between asking and checking.
 */
#include "Core/Protocols/Messages/Ranks/Ranks.h"
#include "Core/Protocols/HttpClient.h"
#include "Core/Represent/ZqSprite.h"
#include "Logic/Award/AwardInfo.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Ranks/RankManager.h"
#include "Logic/Managers/Ranks/ReputationManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Ranks/DesigSpecialRows.h"
#include "Logic/UI/Wnd/Ranks/UICreditExchange.h"
#include "Logic/Vip/PetAndMaterialShow.h"
#include "Support/Game.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"
#include "desktop/Server/World/Fights/Fighter.h"
#include "desktop/Server/World/Ranks/Designations.h"

#include <gtest/gtest.h>

using namespace qelvo;
using ::desktop::find_first;

namespace {

struct Ranks : testing::Test {

    // Has to stay the first member: members are initialised in the order of declaration, and the
    // two references below are taken from client(), which needs the Game.
    Game game;
    RankManager& ranks = client().rankManager;
    Player& player = client().player;
};

} // namespace

TEST_F(Ranks, the_ranking_is_good_for_ten_minutes_or_until_places_change) {
    EXPECT_TRUE(ranks.needRequestPowerRank());
    ranks.requestPowerRankList(1);
    // 1 + 590 + 1 = 592 seconds, still short of the 600 for which the list is good. The next skip
    // and wait bring it to 603.
    game.play("wait 1; skip 590; wait 1");
    EXPECT_EQ(ranks.getAllRankInfos().size(), 101u);
    EXPECT_EQ(ranks.getAllPowerRankSize(), 100);
    EXPECT_FALSE(ranks.needRequestPowerRank());
    game.play("skip 10; wait 1");
    EXPECT_TRUE(ranks.needRequestPowerRank());

    // An empty answer keeps the list.
    answer_with(game, "/rank/power_rank_infos", R"({"ranks": []})");
    ranks.requestPowerRankList(1);
    game.play("wait 1");
    EXPECT_EQ(ranks.getAllRankInfos().size(), 101u);
    hear_news("power_rank", R"({"update_charts": false})");
    EXPECT_FALSE(ranks.needRequestPowerRank());

    bool windowWouldAsk = false;
    // Asked inside the handler, as a window would do it. The list has to be marked as out of date
    // before the event is raised, or the window would see no need to ask.
    ranks.powerChartsChangedEvent += [&] { windowWouldAsk = ranks.needRequestPowerRank(); };
    hear_news("power_rank", R"({"update_charts": true})");
    EXPECT_TRUE(windowWouldAsk);

    player.renamePlayer("Robin");
    // The player's own row is found at rank - 1, and renaming changes it without a new request.
    EXPECT_EQ(ranks.getAllRankInfos()[ranks.getMyRankInfo().rank - 1].name, "Robin");
}

TEST_F(Ranks, an_exchange_tells_of_its_rewards_before_its_result_and_a_refusal_keeps_the_credit) {
    // Rewards and results go into one list, so their order can be checked. Results are raised by
    // 100 to keep them apart from the counts.
    std::vector<int> heard;
    ranks.creditExchangeRewardsEvent += [&](const std::vector<PetAndMaterialShow>& rewards) {
        for (const PetAndMaterialShow& reward : rewards)
            heard.push_back(reward.count);
    };
    ranks.creditExchangeResultEvent += [&](int ret) { heard.push_back(100 + ret); };
    const int pets = player.getPets().size();

    answer_with(game, "/power/credit_exchange",
        R"({"ret": 0, "remain_credit": 70, "material": [{"type_id": 2032, "count": 5}],
        "pets": [{"id": 9001, "type_id": 101, "level": 1}, {"id": 9002, "type_id": 201, "level": 1}]})");
    ranks.requestCreditExchange(1);
    game.play("wait 1");
    answer_with(game, "/power/credit_exchange", R"({"ret": 4})");
    answer_with(game, "/power/get_credit_gift", R"({"ret": 2})");
    ranks.requestCreditExchange(1);
    ranks.requestGetCreditGift(false);
    game.play("wait 1");

    // The two pets come first with a count of 1 each, then 5 of the material, although the reply
    // lists the material first. Then follow 100 for the success and 104 for the refusal. The
    // refused gift adds nothing.
    EXPECT_EQ(heard, (std::vector{1, 1, 5, 100, 104}));
    EXPECT_EQ(player.getPets().size(), pets + 2);
    // The refusals carry no remain_credit, so the 70 of the successful exchange must stand and not
    // fall to 0.
    EXPECT_EQ(player.getCredit(), 70);
}

TEST_F(Ranks, a_gift_whose_reply_says_nothing_of_paid_ones_leaves_them_for_sale) {
    ASSERT_TRUE(game.play("open rank; wait 1; tap onCreditGetBtnClicked; until credit_get"));
    // Only the result is set, not how many paid gifts are left. Reading the gap as 0 would close
    // the paid button too. The event is raised directly, without a request.
    auto reply = ResponseGetCreditGift();
    reply.set_ret(2);
    ranks.getCreditGiftEvent(reply);
    EXPECT_TRUE(game.play("expect btnGet disabled; expect btnGetFromGod enabled"));
}

TEST_F(Ranks, a_paid_gift_that_was_refused_leaves_the_free_one) {
    answer_with(game, "/power/credit_gift", R"({"ret": 0, "left_bought_times": 2, "god_diamond_cost": 30,
        "credit": 80, "god_credit": 150, "conqueror": {"player_id": 7}})");
    ASSERT_TRUE(game.play("open rank; wait 1; tap onCreditGetBtnClicked; until credit_get"));

    // Both buttons send to the same path, so the window has to remember which gift a reply belongs
    // to. None of the refusals of the paid gift may disable btnGet.
    answer_with(game, "/power/get_credit_gift", R"({"ret": 3, "left_bought_times": 2})");
    EXPECT_TRUE(game.play("tap btnGetFromGod; toast @NOT_ENOUGH_DIAMOND"));
    answer_with(game, "/power/get_credit_gift", R"({"ret": 9})");
    EXPECT_TRUE(game.play("tap btnGetFromGod; toast @UNKNOWN_ERROR"));
    EXPECT_TRUE(game.play("expect btnGet enabled; expect btnGetFromGod enabled"));
    // No paid gift is left now, which disables the paid button. The reply stays set, so the free
    // gift is refused by it as well, and this time btnGet goes out.
    answer_with(game, "/power/get_credit_gift", R"({"ret": 2, "left_bought_times": 0})");
    EXPECT_TRUE(game.play("tap btnGetFromGod; toast @CREDIT_CAN_NOT_GET"));
    EXPECT_TRUE(game.play("expect btnGet enabled; expect btnGetFromGod disabled"));
    EXPECT_TRUE(game.play("tap btnGet; toast @CREDIT_CAN_NOT_GET; expect btnGet disabled"));

    // Looking at the gift again lights btnGet, which the refusal had put out.
    ranks.requestLookCreditGift();
    answer_with(game, "/power/get_credit_gift", R"({"ret": 9})");
    EXPECT_TRUE(game.play("expect btnGet enabled; tap btnGet; expect btnGet disabled; gone UIToastNode"));
    EXPECT_TRUE(game.play("tap btnGet; toast @UNKNOWN_ERROR"));
}

TEST_F(Ranks, offers_need_stock_credit_and_title_and_sold_out_ones_come_last) {
    // The defaults make an offer that depends on stock alone once the credit is 100, so each case
    // below varies one demand.
    const auto offer = [](int id, int left, int price = 100, RankTitle minTitle = 0) {
        CreditExchangeInfo info;
        info.exchangeId = id;
        info.leftTimes = left;
        info.needCredit = price;
        info.minTitle = minTitle;
        return info;
    };
    player.setCredit(100);
    // Lower numbers are higher titles: with title 3 an offer for 3 is open and one for 2 is not. A
    // minTitle of 0 asks for none. Credit equal to the price is enough.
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
    // Those in stock come first, by id: 2, 9. The sold out ones follow, by id again: 1, 5.
    EXPECT_EQ(order, (std::vector{2, 9, 1, 5}));
}

TEST_F(Ranks, the_reputation_bar_has_the_boxes_that_the_server_reports) {
    const ReputationManager& reputation = client().reputationManager;
    EXPECT_EQ(reputation.getReputationBarInfo(1).length, 600);
    EXPECT_TRUE(reputation.hasReputationAward(1));

    // The reported boxes replace the earlier ones. Box 1 has been received and box 2 is not to be
    // had at a total of 299, so nothing is left to fetch for this type.
    hear_news("reputation", R"({"reputations": [{"type_id": 1, "total": 299, "boxes": [
        {"box_type_id": 1, "is_received": true}, {"box_type_id": 2, "is_received": false}]}]})");
    const ReputationBarInfo bar = reputation.getReputationBarInfo(1);
    EXPECT_EQ(bar.length, 300);
    EXPECT_EQ(bar.boxes.size(), 2u);
    EXPECT_FALSE(reputation.hasReputationAward(1));
    // A type without boxes gives an empty list, so callers can go through it without asking first.
    EXPECT_TRUE(reputation.getReputationBarInfo(4).boxes.empty());

    std::vector<AwardUIInfo> awards;
    ASSERT_TRUE(reputation.getAwardInfos(2, awards));
    ASSERT_EQ(awards.size(), 3u);
    EXPECT_EQ(awards[0].amountText, "+3000");
    EXPECT_TRUE(awards[2].amountText.ends_with("x2"));
    // The result tells whether the box is known; the awards are handed over through the second
    // argument.
    EXPECT_FALSE(reputation.getAwardInfos(99, awards));
}

TEST_F(Ranks, a_box_out_of_reach_is_refused) {
    // Starts empty, so a callback that never came is told apart from one that came with false: an
    // empty optional doesn't equal false.
    std::optional<bool> claimed;
    client().reputationManager.requestBoxAward(1, 3, [&](bool done) { claimed = done; });
    EXPECT_TRUE(game.play("toast @REPUTATION_REWARD_CANT_RECERIVE; no star_pet_award"));
    EXPECT_EQ(claimed, false);
}

TEST_F(Ranks, the_title_that_was_sent_is_worn_although_the_window_has_gone) {
    ASSERT_TRUE(game.play("open designation; wait 1; expect baseDesigFigure is Trailblazer"));
    // The reply takes a second, and the window is closed before it arrives. The manager has to
    // take the title over by itself, without a window to tell it.
    ASSERT_TRUE(game.play("server late 1; tap btnEquip"));
    client().uiSystem.closeWnd("designation");
    EXPECT_TRUE(game.playUntil([] { return client().designationManager.getEquipedDesigID() == 2; }));
}

TEST_F(Ranks, a_title_window_that_was_kept_shows_the_progress_since_then) {
    ASSERT_TRUE(game.play("open designation; wait 1"));
    // The Ref keeps the window alive while it is hidden. The news arrives in that time, so show()
    // has to read the progress again and can't rely on the text from before.
    const engine::Ref<UIWndBase> window = client().uiSystem.getWnd("designation");
    const auto progress = [] { return ::desktop::text_of(*find_first("lblGettedCondition")); };
    const std::string before = progress();
    window->hide();
    hear_news("designation_change",
        R"({"desig_changed": [{"id": 2, "acquire_conditions": [{"id": 102, "progress": 7}]}]})");
    window->show({});
    ASSERT_TRUE(game.play("wait 1"));
    EXPECT_NE(progress(), before);
}

TEST_F(Ranks, a_short_last_page_has_no_arrow_onwards) {
    ResponsePowerRankList list;
    // Ranks 0 to 11, of which only rank 11 has title 2. That leaves a last page which isn't full,
    // and the arrow must go by the entries that are there.
    for (int rank = 0; rank <= 11; ++rank)
        list.add_ranks(
            ResponsePowerRank().set_rank(rank).set_title_id(rank > 10 ? 2 : 1).set_name("Trainer"));
    answer_with(game, "/rank/power_rank_infos", list.write());

    ASSERT_TRUE(game.play("open rank; wait 2; tap btnRightArrow; wait 1"));
    EXPECT_TRUE(game.play("no btnRightArrow; tap btnLeftArrow; wait 1; expect btnRightArrow enabled"));
}

TEST_F(Ranks, the_chart_lights_the_selected_land_when_it_has_arrived_and_again_at_each_show) {
    // Collects the tags of the areas whose getS() is 0, over all islands. Comparing with a vector
    // of one therefore also proves that no second area is lit.
    const auto lit = [] {
        std::vector<int> areas;
        for (const engine::Node* island :
            client().uiSystem.getWnd("reputation")->getMember("nodeIsland")->getChildren())
            for (engine::Node* child : island->getChildren())
                if (const auto* area = dynamic_cast<ZqSprite*>(child); area && area->getS() == 0)
                    areas.push_back(area->getTag());
        return areas;
    };
    ASSERT_TRUE(game.play("open reputation; wait 1"));
    EXPECT_EQ(lit(), std::vector{1});

    ASSERT_TRUE(game.play("tap tabView@3; wait 0.5"));
    // Half a second after the tap the chart is still on its way, so the old land stays lit. The
    // new one lights up only on arrival.
    EXPECT_EQ(lit(), std::vector{1});
    game.play("wait 1");
    EXPECT_EQ(lit(), std::vector{3});

    hear_news("reputation", R"({"reputations": [{"type_id": 3, "level": 1, "current": 77, "max": 100}]})");
    EXPECT_TRUE(game.play("open reputation; wait 1; expect tabView@3 has 77/100"));
    // The window was opened a second time with new numbers. The land chosen before has to be lit
    // again, not the first one.
    EXPECT_EQ(lit(), std::vector{3});
}

TEST_F(Ranks, a_new_title_keeps_its_mark_until_the_player_selects_it) {
    DesignationManager& titles = client().designationManager;
    // A row is marked as long as its sprBack has a child.
    const auto marked = [](const char* row) {
        return !find_first(std::string(row) + "/sprBack")->getChildren().empty();
    };
    // The marks are set before the window opens. Row 3 serves as the counterpart that has none.
    titles.addNewDesigId(2);
    titles.addNewDesigId(4);
    ASSERT_TRUE(game.play("open designation; wait 1"));
    EXPECT_TRUE(marked("tabviewDesigs@1"));
    EXPECT_TRUE(marked("tabviewDesigs@2"));
    EXPECT_FALSE(marked("tabviewDesigs@3"));

    // Its one effect needs no unlocking.
    EXPECT_TRUE(game.play("tap tabviewDesigs@2; expect baseDesigFigure is Beast Friend"));
    EXPECT_TRUE(game.play(
        "expect UICellDesigSpecial/lblCondition is Active; expect UICellDesigSpecial has Each pet"));
    EXPECT_FALSE(marked("tabviewDesigs@2"));

    EXPECT_TRUE(game.play("tap onClickBtnExit"));
    EXPECT_TRUE(client().uiSystem.isWndOpening("designation")); // it slides out first
    EXPECT_TRUE(game.play("gone designation"));
    // Title 2 was never tapped, yet it is no longer new once the window has gone. The check has to
    // wait for that, since the window is still open while it slides out.
    EXPECT_FALSE(titles.isNewGetDesig(2));
}

TEST(DesignationConditions, keep_all_their_digits_and_need_a_text) {
    // Each condition holds its text, the amount needed and the amount reached, and the reached one
    // is printed first. The one without a text is dropped together with its separator, so only a
    // single space stands before Win.
    EXPECT_EQ(conditions_text({{"Earn", 100'000'000, 12'345'678}, {"", 1, 0}, {"Win", 5, 2}}, " "),
        "Earn  (12345678/100000000) Win  (2/5)");
}

TEST_F(Ranks, a_worn_title_gives_pets_what_its_window_says_where_it_counts) {
    using namespace qelvo::desktop;
    // The title is put on under the arena tab, so its boost must count for arena fights and not
    // for missions. The mission fighter below thus serves as the plain one.
    ASSERT_TRUE(game.play("open designation; tap btnPVP; wait 1; tap btnEquip; expect btnEquip is Take off"));
    ASSERT_TRUE(game.play("expect lblLife has +4% +40; expect lblFight has +3% +10"));
    const auto fighter = [this](DesigFightType type) {
        return Fighter::ofPet(0, {101, 10}, designation_boost(game.account(), static_cast<int>(type)));
    };

    const Fighter plain = fighter(DesigFightType::normalMission), titled = fighter(DesigFightType::arena);
    // The percentage is taken first and the fixed amount is added after it: 200 life would become
    // 208 and then 248. The other way round the 40 would grow too.
    EXPECT_EQ(titled.maxHP, plain.maxHP * 104 / 100 + 40);
    EXPECT_EQ(titled.attack, plain.attack * 103 / 100 + 10);
}

TEST_F(Ranks, every_purchase_shows_its_result) {
    EXPECT_TRUE(game.play("remember pets; open credit_exchange; wait 1.5"));
    // Bought twice, because the result window of the first purchase has to be gone and able to
    // come up again for the second.
    for (int purchase = 0; purchase < 2; ++purchase)
        EXPECT_TRUE(game.play("tap tabviewCredit@1/btnExchange; until pet_lottery_result; wait 2;"
                              " tap onReturnBtnClicked; gone pet_lottery_result"));
    EXPECT_TRUE(game.play("expect pets rose 2"));
}

TEST_F(Ranks, an_offer_of_an_unknown_pet_is_listed_without_a_picture) {
    // Pet type 99999 is in no table, and end_date is the largest signed 64-bit number. Neither may
    // keep the offer with its title out of the list.
    answer_with(game, "/power/credit_exchange_list", R"({"credit": 5, "exchange_rewards": [
        {"exchange_id": 1, "title": "Riddle", "pet_type_id": 99999, "left_times": 1, "activity": true,
         "end_date": 9223372036854775807}]})");
    EXPECT_TRUE(game.play("allow \"99999\"; open credit_exchange; expect tabviewCredit@1 has Riddle"));
}
