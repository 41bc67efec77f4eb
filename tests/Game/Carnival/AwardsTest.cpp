/*
 * Checks how rewards are gathered into lines, shown in the popup or the preview, kept in the inbox
 * and, for souls, counted and collected. Some tests build a reward by hand with RewardLines or
 * preview_amount(); others let it come as news or a reply and read the managers and windows
 * afterwards. Tests that touch the client or its texts start a Game of their own first.
 */
#include "Core/Protocols/Messages/Carnival/Awards.h"
#include "Core/Npc/Npc.h"
#include "Logic/Award/AwardPreview.h"
#include "Logic/Award/RewardLines.h"
#include "Logic/Carnival/ExchangeSoulManager.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Managers/Carnival/SoulManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Carnival/UIAwardList.h"
#include "Logic/UI/Wnd/Carnival/UIAwards.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"

#include <algorithm>
#include <climits>
#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

void celebrate_coins(int coins) {
    RewardLines reward;
    reward.amount(AwardKind::coin, coins, "TASK_GET_COIN");
    reward.show();
}

} // namespace

TEST(Awards, counts_too_large_to_add_up_keep_their_sign) {
    Game game;
    RewardLines reward;
    reward.countPets(601, INT_MAX);
    // The true sum does not fit into an int and would wrap to a negative number; the line stops at
    // INT_MAX instead.
    reward.countPets(601, INT_MAX);
    EXPECT_EQ(reward.getLines().front().amount, INT_MAX);
}

TEST(Awards, a_reward_has_one_line_for_each_pet_type_and_none_for_nothing) {
    Game game;
    RewardLines reward;
    reward.amount(AwardKind::diamond, 0, "TASK_GET_DIAMOND");
    EXPECT_FALSE(reward.show());

    reward.pet(9001, 501, 7);
    reward.pet(9002, 601, 1);
    reward.pet(9003, 501, 1);
    // The two pets of type 501 share one line with amount 2. The line of the material shows its
    // own 5, not 6, so the pet of type 601 is not added to it.
    reward.material(601, 5);
    ASSERT_EQ(reward.getLines().size(), 2u);
    EXPECT_EQ(reward.getLines()[0].amount, 2);
    EXPECT_EQ(reward.getLines()[1].amount, 5);
    const std::string sentences = reward.getText();
    // The text has three sentences although there are two lines, so the one cannot be counted from
    // the other.
    EXPECT_EQ(std::ranges::count(sentences, '\n'), 3);
    EXPECT_THAT(sentences, testing::HasSubstr("x2\n"));

    // show() was not called for these lines: the pets are in the player's hands without it.
    std::shared_ptr<Npc> pet;
    ASSERT_TRUE(client().player.getPets().find(pet, 9001));
    EXPECT_EQ(pet->getLevel(), 7);
}

TEST(Awards, every_kind_that_the_popup_shows_has_its_words_and_its_picture) {
    Game game;
    // Runs one number past either end of the kinds with words, 2 to 20. The amount has ten digits
    // and still fits into an int, so grouping or shortening it would be noticed.
    for (int number = -1; number <= 21; ++number) {
        const auto kind = static_cast<AwardKind>(number);
        const bool shown =
            number >= 2 && number <= 20 && kind != AwardKind::vipLevel && kind != AwardKind::randomPet;
        // These two have words but no picture from award_image(), while `pet` must have a picture
        // whatever `shown` says.
        const bool hasOwnIcon = kind == AwardKind::ticket || kind == AwardKind::limitedTicket;
        EXPECT_EQ(award_popup_text(kind, 2'000'000'000).find("2000000000") != std::string::npos, shown)
            << number;
        EXPECT_EQ(!award_image(kind).empty(), (shown && !hasOwnIcon) || kind == AwardKind::pet) << number;
    }
    EXPECT_EQ(award_popup_text(AwardKind::buffCoin, 20), "20%");
}

TEST(Awards, the_popup_holds_the_story_once_and_survives_a_reward_that_comes_while_it_leaves) {
    Game game;
    PlotManager& plots = client().plotManager;
    int resumed = 0;
    plots.resumeEvent += [&resumed] { ++resumed; };
    plots.setAutoPlay(true);

    celebrate_coins(1);
    // Two rewards in a row hold the story once, so a single tap on OK is enough to let it go on.
    celebrate_coins(2);
    EXPECT_FALSE(plots.isAutoPlay());
    ASSERT_TRUE(game.play("wait 1"));
    // Taken once the popup has come to rest, to compare with where it stands after its way out was
    // interrupted.
    const engine::Point place = ::desktop::find_first("layerMiddle")->getPosition();

    ASSERT_TRUE(game.play("tap onBtnOk; wait 0.1"));
    EXPECT_TRUE(plots.isAutoPlay());
    // The popup is still leaving, 0.1 seconds after the tap. It has to turn back, show the new
    // amount and end in its old place; the story has been resumed once so far, for the first
    // popup.
    celebrate_coins(3);
    ASSERT_TRUE(game.play("wait 2; expect lblTip is Coins +3"));
    EXPECT_EQ(::desktop::find_first("layerMiddle")->getPosition(), place);
    EXPECT_EQ(resumed, 1);

    // Closing from outside, without OK, must release the story too.
    client().uiSystem.closeAllWnds();
    EXPECT_TRUE(plots.isAutoPlay());
}

TEST(Awards, a_preview_scrolls_only_when_it_is_too_long_and_its_button_can_close_it) {
    Game game;
    std::vector<AwardUIInfo> awards;
    preview_amount(awards, AwardKind::coin, 1);
    show_award_preview(awards, "", "Tips");
    ASSERT_TRUE(game.play("until UITaskReward; no layerArrow; no lblTitle; no button"));

    // Ten equal entries are too many for the window, and the last one gets a text of its own to
    // show how far the list has scrolled.
    awards.resize(10, awards.front());
    awards.back().amountText = "the last";
    show_award_preview(awards, "Title", "");
    ASSERT_TRUE(
        game.play(R"(until layerArrow; no "the last"; swipe 800 294 by -600 0; swipe 800 294 by -600 0)"));
    ASSERT_TRUE(game.play(R"(until "the last")"));

    bool clicked = false;
    auto* window = client().uiSystem.getWnd<UIAwardList>("award_list");
    window->setButtonVisible(true);
    // With `true` the click closes the window as well as calling the function.
    window->setOnButtonClicked([&clicked] { clicked = true; }, true);
    EXPECT_TRUE(game.play("tap onClickBtn; gone award_list") && clicked);
}

TEST(Inbox, an_item_gives_the_first_thing_that_it_names_and_rows_go_by_state_and_id) {
    Game game;
    // Rows go by falling is_open and then by rising id: 5, then 1 and 3, then 7. Item 4 names
    // nothing to give and gets no row; item 7 names coins and diamonds and counts as coins.
    hear_news("award_list", R"({"awards": [
        {"award_id": 7, "is_open": 0, "award_type": 2, "params": [30], "coin": 100, "diamond": 5},
        {"award_id": 3, "is_open": 1, "award_type": 4, "pet": {"type_id": 99999, "level": 1, "count": 2}},
        {"award_id": 4, "is_open": 1, "award_type": 3},
        {"award_id": 5, "is_open": 2, "award_type": 11, "title": "Hello", "pet": {"type_id": 501}},
        {"award_id": 1, "is_open": 1, "award_type": 1, "params": [3], "desig_exp": {"series_id": 2, "exp": 9}}]})");

    AwardCtrl list;
    list.updateAwardCellInfoList(client().awardsManager.getAwardList());
    std::vector<std::tuple<long long, AwardValueType, std::string>> rows;
    for (const AwardCellInfo& row : list.getRows())
        rows.emplace_back(row.award->id, row.award->valueType, row.desc);

    EXPECT_THAT(rows, ElementsAre(std::tuple(5, AwardValueType::information, "Hello"),
                          std::tuple(1, AwardValueType::desigExp, text("INBOX_WELCOME")),
                          std::tuple(3, AwardValueType::pet, text("INBOX_ANNIVERSARY", 0)),
                          std::tuple(7, AwardValueType::coin, text("INBOX_LEVEL_LATER", 30))));
    // Row 2 is the pet of unknown type 99999. It keeps its row without a picture, hence four cells
    // and three icons.
    EXPECT_EQ(list.getRows()[2].iconPath, "");
    EXPECT_TRUE(game.play("open awards; wait 1.5; expect UICellAwards count 4; expect sprIcon count 3"));
}

TEST(Inbox, a_pet_arrives_although_the_window_has_gone_and_waits_while_the_bag_is_full) {
    Game game;
    const int before = client().player.getPets().size();
    // The bag is full to the last place, so the claim is refused and the item stays. One more
    // place below is just enough for it.
    game.account().mostPets = before;
    ASSERT_TRUE(game.play(R"(tap btnAward; tap "Mossling"; toast @PET_SHOP_PET_LIMIT)"));

    game.account().mostPets = before + 1;
    const auto& awards = client().awardsManager.getAwardList();
    const auto pet =
        *std::find_if(awards.begin(), awards.end(), [](const auto& award) { return award->pet.npc; });
    AwardCtrl::requestAward(pet->id);
    // Closed before the reply can arrive: the pet and the toast must not depend on the window that
    // asked.
    client().uiSystem.closeWnd("awards");
    ASSERT_TRUE(game.play("toast @AWARD_OBTAIN_SUCCESS; tap btnAward; expect lblAwardCount is 7 / 100"));
    EXPECT_EQ(client().player.getPets().size(), before + 1);

    // Asks the server directly, since the client no longer lists the item; a second claim has to
    // fail there too.
    const auto again =
        ask_server<ResponseAward>(game, "/award/request_award", RequestAward().set_award_id(pet->id));
    EXPECT_EQ(again.get_ret(), ResponseAward::unknown);
}

TEST(Souls, the_count_stays_within_its_bounds) {
    SoulManager souls;
    // Each row gives count, maximum and what is kept of both. A negative maximum becomes 0 and
    // takes the count down with it, as 4 of -2 shows.
    for (const auto& [current, maximum, kept, keptMaximum] :
        {std::array{12, 10, 10, 10}, {-3, 10, 0, 10}, {4, 0, 0, 0}, {4, -2, 0, 0}}) {
        souls.setSoulInfo(current, maximum);
        EXPECT_EQ(souls.getCurSoulCount(), kept);
        EXPECT_EQ(souls.getMaxSoulCount(), keptMaximum);
    }
}

TEST(Souls, two_collections_under_way_each_remove_their_own_soul) {
    Game game;
    ExchangeSoulManager& exchange = client().exchangeSoulManager;
    answer_with(game, "/soul/request_soul_carnival_info",
        R"({"ret": 0, "receive_soul_list": [{"id": 11}, {"id": 12}, {"id": 13, "player_name": "@Str{BUY}"}]})");
    answer_with(game, "/soul/request_receive_soul", R"({"ret": 0})");
    exchange.requestExchangeSoulInfo();
    ASSERT_TRUE(game.play("wait 0.5"));

    std::vector<int> places;
    // Both requests leave before a reply is handled. Once soul 11 is gone, soul 12 has moved from
    // place 1 to 0, so both report place 0; going by the old index would remove 13 instead.
    for (const int index : {0, 1})
        exchange.requestReceiveSoul(index, [&places](int place) { places.push_back(place); });
    ASSERT_TRUE(game.play("wait 0.5"));
    EXPECT_THAT(places, ElementsAre(0, 0));
    ASSERT_EQ(exchange.getExchangeSoulReceiveList().size(), 1u);
    // A player's name is shown as it was written, even if it looks like a reference to a text.
    EXPECT_EQ(exchange.getReceiveSoulListByIdx(0).get_player_name(), "@Str{BUY}");

    // With 5 of 5 souls there is no room, so the claim is refused with a toast and the soul stays
    // in the list.
    client().soulManager.setSoulInfo(5, 5);
    exchange.requestReceiveSoul(0, {});
    ASSERT_TRUE(game.play("toast @SOUL_FULL; wait 0.5"));
    EXPECT_EQ(exchange.getExchangeSoulReceiveList().size(), 1u);
}
