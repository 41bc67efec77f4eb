/*
 * Exercises the carnival windows and the managers behind them: entries and badges, targets, daily
 * tasks and boxes, sign-in and previews, and the server's own checks on claims. News and prepared
 * replies go into the client's CarnivalManager, which passes them to the object for each kind;
 * tests then read that object or look at the window. Table overrides need an init() afterwards,
 * because the tables are read there. The last test skips the windows and sends its claims straight
 * to the server.
 */
#include "Core/Protocols/Messages/Carnival/Carnival.h"
#include "Core/Npc/Npc.h"
#include "Logic/Carnival/CarnivalCommon.h"
#include "Logic/Carnival/CarnivalDaily.h"
#include "Logic/Carnival/CarnivalHeroLevel.h"
#include "Logic/Carnival/CarnivalSignIn.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Carnival/UICarnivalAwardBoxBar.h"
#include "Logic/UI/Ctrl/Carnival/UICellDaily.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Files/TableOverride.h"
#include "Support/ServerTalk.h"
#include "desktop/Driver/Target.h"
#include "desktop/Server/World/Deeds.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

namespace {

constexpr const char* claimPath = "/carnival/request_carnival_award";

// Looked up at each call, because a test creates its own Game and with it the client that this
// belongs to.
CarnivalManager& carnivals() {
    return *client().getCarnivalManager();
}

CarnivalEnter& entries() {
    return *carnivals().getCarnivalEnterInstance();
}

// Collects one value per element. std::invoke lets `read` be a data member, a method or a lambda,
// and decay_t makes the results copies. front() is used for its type alone, so an empty list is
// fine.
template<class List, class Read> auto each(const List& list, Read read) {
    std::vector<std::decay_t<decltype(std::invoke(read, list.front()))>> values;
    for (const auto& element : list)
        values.push_back(std::invoke(read, element));
    return values;
}

} // namespace

TEST(Carnivals, two_entries_tapped_at_once_leave_no_window_without_a_way_out) {
    Game game;
    CarnivalEnter& entries = *carnivals().getCarnivalEnterInstance();
    // No time passes between the two calls, so the second entry opens while the first is still on
    // its way in. Going back once must then clear all three windows.
    entries.openEnter(entries.getEnterIDByWndName("first_recharge"), "first_recharge");
    entries.openEnter(CarnivalEnter::mainEntry, 0);

    ASSERT_TRUE(game.play("until carnival_enter; wait 1; tap carnival_enter/onClickBtnBack"));
    EXPECT_TRUE(game.play("gone carnival_enter; gone carnival_daily; gone first_recharge"));
}

TEST(Carnivals, an_entry_takes_the_place_of_another_and_its_cross_leads_back_to_the_camp) {
    Game game;
    const int firstCharge = entries().getEnterIDByWndName("first_recharge");
    // The second round starts from the state that the first has left, so a window that was not put
    // away properly would show there.
    for (int times = 0; times < 2; ++times) {
        entries().openEnter(CarnivalEnter::mainEntry, 0);
        ASSERT_TRUE(game.play("until carnival_daily; wait 1; no first_recharge; until carnival_enter"));
        entries().openEnter(firstCharge, "first_recharge");
        ASSERT_TRUE(
            game.play("until first_recharge; wait 1; no carnival_daily; expect UICellVipIcon count 1"));
    }
    entries().openEnter(CarnivalEnter::mainEntry, 0);
    EXPECT_TRUE(game.play("until carnival_daily; wait 1; tap carnival_daily/onClickBtnClose; "
                          "gone carnival_daily; gone carnival_enter; gone first_recharge"));
}

TEST(Carnivals, daily_tasks_that_are_opened_again_while_they_leave_stay) {
    Game game;
    entries().openEnter(CarnivalEnter::mainEntry, 0);
    ASSERT_TRUE(game.play("until carnival_daily; wait 1; tap carnival_daily/onClickBtnClose"));
    // Opened again while the closing is still under way. The wait of two seconds outlasts it, so a
    // late end of the old closing would take the new window away.
    entries().openEnter(CarnivalEnter::mainEntry, 0);
    EXPECT_TRUE(game.play("wait 2; until carnival_daily; until carnival_enter"));
    EXPECT_TRUE(game.play("tap carnival_daily/onClickBtnClose; gone carnival_daily; gone carnival_enter"));
}

TEST(Carnivals, a_list_is_sorted_by_entry_and_its_badges_follow_the_progress) {
    Game game;
    std::map<int, bool> announced;
    client().getWorldBroadcast()->onCarnivalEntryAward +=
        [&](int entry, bool any) { announced[entry] = any; };

    // 8589934593 is 2^33 + 1, whose lower 32 bits are 1, the id of the next item with the same
    // type. Cut to 32 bits, the two would share their progress.
    hear_news("carnival_list", R"({"carnival_list": [
        {"enter_id": 3, "sort_level": 1, "wnd_name": "a"},
        {"enter_id": 3, "sort_level": 5, "wnd_name": "b", "type_id": 5, "id": 8589934593},
        {"enter_id": 3, "sort_level": 3, "wnd_name": "c", "type_id": 5, "id": 1},
        {"enter_id": 2, "wnd_name": "c"}]})");
    // A higher sort_level comes first: 5, 3, 1 belong to the items 1, 2, 0.
    EXPECT_THAT(each(entries().getCarnivalList(3), &CarnivalListInfor::index), ElementsAre(1, 2, 0));
    // Window "c" stands under entries 3 and 2; the answer is 2 although it was listed later. A
    // name that is not in the list gives -1.
    EXPECT_EQ(entries().getEnterIDByWndName("c"), 2);
    EXPECT_EQ(entries().getEnterIDByWndName("signin"), -1);

    const auto progress = [](const std::string& unreceived) {
        hear_news("carnival_progress",
            R"({"progresses": [{"type_id": 5, "id": 8589934593, "progress": 5, "unreceived": )" + unreceived +
                "}]}");
        return each(entries().getCarnivalList(3), &CarnivalListInfor::hasAward);
    };
    // With progress 5 the target 3 is reached and 10 is not. An empty list of unreceived targets
    // changes nothing, so the badge stays; with [10] alone nothing can be claimed and it goes out.
    EXPECT_THAT(progress("[3, 10]"), ElementsAre(true, false, false));
    EXPECT_EQ(announced, (std::map<int, bool>{{2, false}, {3, true}}));
    EXPECT_THAT(progress("[]"), ElementsAre(true, false, false));
    EXPECT_THAT(progress("[10]"), ElementsAre(false, false, false));
    EXPECT_FALSE(carnivals().isEnterHaveAward(3));

    // News without a list leaves the known one standing.
    hear_news("carnival_list", "{}");
    EXPECT_EQ(entries().getCarnivalList(3).size(), 3u);
}

TEST(Carnivals, targets_show_while_they_are_unclaimed_and_a_reply_takes_its_own_away) {
    Game game;
    CarnivalCommon& common = carnivals().get<CarnivalCommon>();
    // Targets still on show for type 0, id 7. Of 10, 20 and 30 the 20 is missing because it is not
    // among the unreceived, while 30 shows although the progress is 25.
    const auto open = [&common] {
        return each(common.getCarnivalCommonCellInfosById(0, 7), &CarnivalCommonCellInfo::target);
    };
    hear_news("carnival_settings", R"({"settings": [{"type_id": 0, "id": 7, "targets": [
        {"target": 10, "reward": {"buffs": [{"buff_type": 2, "value": 20}, {"buff_type": 5}], "hero_exp": 0,
            "desig_exp": [{"series_id": 3}, {"series_id": 2, "exp": 4}], "random_pet": 2, "vip": 1, "coin": 9,
            "pets": [{"type_id": 99999, "count": 2}]}},
        {"target": 20}, {"target": 30}]}]})");
    hear_news("carnival_progress", R"({"progresses": [{"id": 7, "progress": 25, "unreceived": [30, 10]}]})");
    EXPECT_THAT(open(), ElementsAre(10, 30));

    // Copied out, because the cells are a temporary. Left out are the hero_exp of 0, the random
    // pet, the title experience without an amount and the buff without a value.
    const std::vector<AwardUIInfo> awards = common.getCarnivalCommonCellInfosById(0, 7).front().awards;
    EXPECT_THAT(each(awards, &AwardUIInfo::amountText),
        ElementsAre("+9", "VIP 1", testing::EndsWith("x2"), "+4", "20%"));
    EXPECT_EQ(awards[2].iconPath, "");

    // A refusal, another id and another type: a reply has to match in all three before a target is
    // taken away. A reply without type_id counts as type 0.
    for (const char* ignored :
        {R"({"ret": 1, "id": 7, "params": [10]})", R"({"ret": 0, "id": 8, "params": [10]})",
            R"({"ret": 0, "type_id": 1, "id": 7, "params": [10]})"}) {
        answer_with(game, claimPath, ignored);
        carnivals().requestAward({});
        ASSERT_TRUE(game.play("wait 0.5"));
        EXPECT_THAT(open(), ElementsAre(10, 30)) << ignored;
    }
    answer_with(game, claimPath, R"({"ret": 0, "id": 7, "params": [10]})");
    carnivals().requestAward({});
    // The reply names no award, so the target disappears without an award window.
    ASSERT_TRUE(game.play("wait 0.5; no star_pet_award"));
    EXPECT_THAT(open(), ElementsAre(30));

    // Without rows there is no progress to read.
    common.clearCarnivalCells();
    bool told = false;
    common.awardTaken += [&told] { told = true; };
    carnivals().requestAward({});
    ASSERT_TRUE(game.play("wait 0.5"));
    EXPECT_FALSE(told);
}

TEST(Carnivals, what_was_claimed_or_sent_with_a_lost_reply_is_no_longer_offered) {
    Game game;
    ASSERT_TRUE(game.play("have vp 20; open awards; wait 1; server cut /award/request_award"));
    // The claim reaches the server but its reply is lost. The item must not be offered a second
    // time once the connection is back.
    ASSERT_TRUE(game.play("tap @INBOX_APOLOGY; answer 0; server well"));
    EXPECT_TRUE(game.play("expect lblAwardCount is 7 / 100; gone @INBOX_APOLOGY; close awards"));

    ASSERT_TRUE(game.play("open carnival_stam; wait 1; server cut /carnival/request_carnival_award"));
    ASSERT_TRUE(game.play("tap btnStam; answer 0; server well"));
    EXPECT_TRUE(game.play("gone nodeStamAdd; until sprWait; close carnival_stam"));

    // The list of souls stays where the player has scrolled to.
    ASSERT_TRUE(game.play("open exchange_soul; until leftSoul; wait 2; drag sendSoulTableView by 0 -130"));
    ASSERT_TRUE(game.play(R"(no "Orion"; server cut /soul/request_send_soul; tap "Cyrus"#2/^/btnSend)"));
    EXPECT_TRUE(game.play(R"(answer 0; server well; expect leftSoul has 2; no "Cyrus"#2/^/btnSend)"));
    // "Orion" was scrolled out of sight before; seeing it now would mean that the list had jumped
    // back to its start.
    EXPECT_TRUE(game.play(R"(no "Orion")"));
}

TEST(Carnivals, a_granted_claim_gives_pets_and_experience_and_tells_of_everything) {
    Game game;
    const int petsBefore = client().player.getPets().size();
    // hero_exp is the gain to show, while cur_hero_level and cur_hero_exp are the new standing to
    // store. The two pets share one card, and the sp of 0 takes no place, so the experience is
    // name 2 after pets and coins.
    answer_with(game, claimPath, R"({"ret": 0, "type_id": 2, "award": {
        "pet_list": [{"id": 9001, "type_id": 501, "level": 3}, {"id": 9002, "type_id": 501, "level": 1}],
        "coin": 7, "sp": 0, "hero_exp": 50, "cur_hero_exp": 12, "cur_hero_level": 26,
        "desig_exp": [{"series_id": 3, "exp": 1}], "new_buff_list": [{"buff_type": 2, "value": 25, "count": 3}]}})");
    carnivals().requestAward({});

    ASSERT_TRUE(
        game.play("until lblTip; wait 1.5; expect petCard0 has Ripple x2; expect lblAwardName2 is 50; "
                  "expect lblTip has next 3 fights bring 25% more coins; expect lblTip lacks Exploring"));
    EXPECT_EQ(client().player.getPets().size(), petsBefore + 2);
    EXPECT_EQ(client().player.getCharacter().npc->getLevel(), 26);
    EXPECT_EQ(client().player.getCharacter().npc->getXP(), 12);
}

TEST(Carnivals, daily_boxes_and_tasks_get_their_states_from_the_credit_and_the_progress) {
    Game game;
    CarnivalDaily& daily = carnivals().get<CarnivalDaily>();
    using Box = CarnivalBoxInfo;
    struct Case {
        const char* news;
        std::vector<Box::State> states;
        bool nothingToClaim;
    };
    // A box missing from `unreceived` counts as claimed; one that is in it is claimable if the
    // credit suffices. At 50 that holds for box 1 and not for 3 and 4. An unknown set of boxes,
    // 99, gives an empty list, which does not count as finished.
    for (const Case& c : std::vector<Case>{
             {R"({"daily_carnival_box_credit": 50, "unreceived": [1, 3, 4]})",
                 {Box::claimable, Box::claimed, Box::outOfReach, Box::outOfReach}, false},
             {R"({"unreceived": [3, 4]})", {Box::claimed, Box::claimed, Box::outOfReach, Box::outOfReach},
                 true},
             {R"({"daily_carnival_box_id": 99})", {}, false},
         }) {
        hear_news("daily_carnival", c.news);
        EXPECT_EQ(each(daily.getBoxInfo().boxes, &Box::state), c.states) << c.news;
        EXPECT_EQ(daily.isFinishDailyCarnival(), c.nothingToClaim) << c.news;
        EXPECT_EQ(daily.getTotoalCredit(), 100);
    }

    // Of the four ids only 1 and 2 become tasks.
    hear_news("daily_carnival", R"({"daily_carnivals": [{"daily_carnival_id": 1, "progress": 1},
        {"daily_carnival_id": 77, "progress": 1}, {"daily_carnival_id": 3}, {"daily_carnival_id": 2, "progress": 2}]})");
    CarnivalData tasks = daily.getCarnivalData();
    // Puts an empty pointer and a task without data in front, to see them sorted behind the real
    // ones; they are read as 0 and -1.
    tasks.insert(tasks.begin(), {nullptr, std::make_shared<CarnivalDataDaily>()});
    sort_daily_tasks(tasks);
    EXPECT_THAT(
        each(tasks,
            [](const auto& task) { return task ? dynamic_cast<CarnivalDataDaily&>(*task).getID() : 0; }),
        ElementsAre(2, 1, -1, 0));
}

TEST(Carnivals, without_a_total_the_boxes_stand_at_the_start_of_an_empty_bar) {
    Game game;
    ASSERT_TRUE(game.play("open carnival_daily; wait 1; until spr9Progress"));
    auto& bar = dynamic_cast<UICarnivalAwardBoxBar&>(*::desktop::find_first("boxBar"));

    // No share can be reckoned from a total of 0, and a negative one would turn the bar round. The
    // box must still be there, at x = 0, with no filling shown.
    for (const int total : {0, -100}) {
        bar.setContent({30, total, {{CarnivalBoxInfo::claimable, {1, 1, 20, 1}}}});
        EXPECT_TRUE(game.play("no spr9Progress; expect UICarnivalBox count 1")) << total;
        EXPECT_EQ(::desktop::find_first("UICarnivalBox")->getPosition().x, 0) << total;
    }
}

TEST(Carnivals, a_task_row_that_is_filled_again_and_again_beckons_only_once) {
    Game game;
    ASSERT_TRUE(game.play("open carnival_daily; wait 1"));
    auto& row = dynamic_cast<UICellDaily&>(*::desktop::find_first("UICellDaily#1"));
    const engine::Node& button = *row.getMember("btnGoto");

    auto task = std::make_shared<CarnivalDataDaily>();
    task->setJumpData({1, 2, -1});
    task->setProceedState(CarnivalProceedState::inProgress);
    row.setContent(task);
    // Where the button stands before its movement has had time to shift it.
    const engine::Point rest = button.getPosition();
    ASSERT_TRUE(game.play("wait 0.5"));
    // Filled again in the middle of the movement. Starting anew without stopping the old one would
    // double the actions, and starting from the shifted place would let the button wander.
    row.setContent(task);
    EXPECT_EQ(button.numberOfRunningActions(), 2u);
    EXPECT_EQ(button.getPosition(), rest);

    task->setProceedState(CarnivalProceedState::finished);
    row.setContent(task);
    EXPECT_EQ(button.numberOfRunningActions(), 0u);
}

TEST(Carnivals, a_task_whose_function_is_locked_leads_nowhere) {
    // Starts from a way of playing in which the arena is still locked.
    Game game("play ways/opening");
    ASSERT_TRUE(game.play("open carnival_daily; wait 1"));
    EXPECT_TRUE(game.play("until tabviewActivity@7; tap @DAILY_ARENA/^/btnGoto; toast @MISSION_LOCKED"));
    EXPECT_FALSE(client().uiSystem.isWndOpening("arena_enter"));
}

TEST(Carnivals, a_preview_leaves_out_conquest_points_short_pet_groups_and_pets_without_a_figure) {
    Game game;
    // The table must be replaced before init() reads it. In certain_pet a group is type, count and
    // level: "601,2" is too short, 99999 has no figure, and "501,2,9" gives two pets of level 9.
    // The cp of 6 has no line, and vp comes before sp.
    const TableOverride table("common/settings/carnival/carnival_award/carnival_award.txt",
        "carnival_award_id\tcoin\tdiamond\tvip_day\tsp\tvp\tcp\tcredit\tcertain_pet\n"
        "1\t1\t2\t3\t4\t5\t6\t7\t601,2;99999,1,1;501,2,9\n");
    ASSERT_TRUE(carnivals().init());

    std::vector<AwardUIInfo> preview;
    carnivals().getAwardInfos(1, preview);
    ASSERT_THAT(each(preview, &AwardUIInfo::amountText),
        ElementsAre("+1", "+2", "+3", "+5", "+4", "+7", "Ripple x2"));
    EXPECT_EQ(preview.back().award.pet->getLevel(), 9);

    // Carnival 2 is not in the table. The list passed in still holds the first preview and has to
    // be emptied, not left as it was.
    carnivals().getAwardInfos(2, preview);
    EXPECT_TRUE(preview.empty());
}

TEST(Carnivals, a_malformed_sign_in_day_is_counted_but_not_shown_and_an_unknown_pet_has_no_picture) {
    Game game;
    // An award of kind 1 needs type, count and level after it, one of kind 2 just an amount. So
    // days 2 and 4 are malformed: the month still has four days, but only 1 and 3 are shown.
    const TableOverride table("common/settings/carnival/sign/sign.txt",
        "month\tday\taward\n6\t1\t1,99999,1,5\n6\t2\t2,50,1\n6\t3\t2,50\n6\t4\t1,501\n");
    CarnivalSignIn& signIn = carnivals().get<CarnivalSignIn>();
    ASSERT_TRUE(signIn.init());
    EXPECT_EQ(signIn.findSignInDayInMonth(6), 4);
    EXPECT_THAT(each(signIn.getSignAwardInfoByMonth(6), &SignAwardInfo::day), ElementsAre(1, 3));

    // The smallest int: subtracting it from the allowance would overflow. The label is expected to
    // show the full 3.
    hear_news("sign_carnival", R"({"month": 6, "extra_sign_count": -2147483648})");
    EXPECT_TRUE(game.play("open signin; wait 1; expect UISignInAward count 2; expect sprAward count 1; "
                          "expect lblLeftResignTime has 3"));
}

TEST(Carnivals, the_sign_in_can_be_left_after_every_refusal_of_today) {
    Game game;
    hear_news("sign_carnival", R"({"month": 6, "day": 9, "today_sign": 0})");
    // Before the attempt there is no way back, so a refusal that did not bring the button would
    // lock the player in. An unfamiliar code such as 99 must free the window as well.
    for (const int ret : {3, 7, 8, 9, 10, 99}) {
        answer_with(game, claimPath, text_format(R"({"ret": %d})", ret));
        EXPECT_TRUE(game.play("open signin; wait 0.5; tap btnDiamond; wait 0.3; no btnBack")) << ret;
        EXPECT_TRUE(game.play("tap btnSignIn; until btnBack; no btnSignIn; tap 120 320; gone signin")) << ret;
    }

    // So it can when the server is out of reach for a second time. After the first there is another try.
    ASSERT_TRUE(game.play("leave; tomorrow; return; until signin; wait 0.5; no btnBack"));
    EXPECT_TRUE(
        game.play(text_format("server deaf %s; tap btnSignIn; answer 0; until btnSignIn; no btnBack; "
                              "tap btnSignIn; answer 0; until btnBack; wait 6; tap btnBack; gone signin",
            claimPath)));
}

TEST(Carnivals, the_sign_in_opens_by_itself_only_after_a_return_and_with_a_day_to_sign) {
    Game game;
    CarnivalSignIn& signIn = carnivals().get<CarnivalSignIn>();
    // Sends the news first and then, if asked, the wish to open, and reports whether the window is
    // there shortly after.
    const auto opens = [&](int days, bool asked) {
        hear_news("sign_carnival", text_format(R"({"month": 6, "day": %d, "today_sign": 0})", days));
        if (asked)
            signIn.openRequested();
        game.play("wait 0.2");
        return client().uiSystem.isWndOpening("signin");
    };
    EXPECT_FALSE(opens(3, false));
    // Month 6 has 30 days, so nothing is left to sign. This has to be tried before 29, which
    // leaves the window open.
    EXPECT_FALSE(opens(30, true));
    EXPECT_TRUE(opens(29, true));

    // There is no way out before today is signed.
    EXPECT_TRUE(game.play("expect sprMark count 29; no btnBack; tap 120 320; wait 1; until signin"));
}

TEST(Carnivals, who_comes_back_on_the_streets_the_next_day_signs_in_once_in_the_camp) {
    Game game;
    client().sceneManager.switchTo("world");
    ASSERT_TRUE(game.play("scene world; wait 1; leave; tomorrow; return; wait 3; no signin"));
    // The return happened in another scene, so the wish to open the sign-in has to outlast the
    // change to the camp.
    client().sceneManager.switchTo("basecamp");
    EXPECT_TRUE(game.play("until signin"));
}

TEST(Carnivals, kinds_that_no_window_offers_keep_their_rules) {
    Game game;
    EXPECT_TRUE(dynamic_cast<CarnivalOpenServer*>(carnivals().getCarnivalObject(CarnivalType::openServer)));
    EXPECT_TRUE(dynamic_cast<CarnivalOperating*>(carnivals().getCarnivalObject(CarnivalType::operating)));
    // The factory has no class for this number and says so with a null pointer.
    EXPECT_EQ(CarnivalSimpleFactory::createCarnival(CarnivalType{6}), nullptr);

    CarnivalHeroLevel levels;
    ASSERT_TRUE(levels.init());
    levels.setUnreceivedBox({30, 26, 20}); // the character has level 25
    EXPECT_TRUE(levels.isHaveAnyAward());
    // 26 is not a level with an award and drops out; the rest are sorted. At level 25 only 20 can
    // be claimed, so with 30 alone there is nothing to fetch.
    EXPECT_THAT(each(levels.getHeroLevelAward(), &CarnivalDataHeroLevel::hero_level), ElementsAre(20, 30));
    levels.setUnreceivedBox({30});
    EXPECT_FALSE(levels.isHaveAnyAward());
}

TEST(CarnivalWorld, each_claim_is_checked_and_paid_once_and_the_day_begins_anew) {
    Game game;
    using Reply = ResponseCarnivalAward;
    // Checks on the way that the reply repeats id and parameter, by which the client finds the
    // target that it belongs to.
    const auto claim = [&game](int typeId, long long id, int param) {
        const auto reply = ask_server<Reply>(
            game, claimPath, RequestCarnivalAward().set_type_id(typeId).set_id(id).add_params(param));
        EXPECT_EQ(reply.get_id(), id);
        EXPECT_THAT(reply.get_params(), ElementsAre(param));
        return reply.get_ret();
    };
    constexpr long long trail = 20'260'000'000'001;

    EXPECT_EQ(claim(3, 0, 0), Reply::signedBefore);
    EXPECT_EQ(claim(4, 0, 1), Reply::notReached);
    // Three won missions turn the same claim from not reached into granted, and the next try shows
    // that it is paid once.
    did(game.account(), {qelvo::desktop::Deed::missionWon, 101, 3});
    EXPECT_EQ(claim(4, 0, 1), Reply::granted);
    EXPECT_EQ(claim(4, 0, 1), Reply::claimedBefore);
    EXPECT_EQ(claim(7, 0, 0), Reply::granted);
    EXPECT_EQ(claim(7, 0, 0), Reply::claimedBefore);
    // The id does not fit into 32 bits; its lower half alone must not be taken for the same
    // carnival.
    EXPECT_EQ(claim(6, trail & 0xffffffff, 5), Reply::unknownCarnival);
    EXPECT_EQ(claim(6, trail, 30), Reply::notReached);

    // Every prize can be paid, and after the last one no badge is left.
    game.account().character->upgrade(60, 0);
    did(game.account(), {qelvo::desktop::Deed::cardsDrawn, 1, 100});
    for (const int level : {5, 15, 30, 40, 60})
        EXPECT_EQ(claim(6, trail, level), Reply::granted);
    for (const int cards : {1, 10, 30, 100})
        EXPECT_EQ(claim(5, 1, cards), Reply::granted);
    EXPECT_EQ(claim(5, 1, 100), Reply::claimedBefore);
    EXPECT_EQ(game.account().vipLevel, 1);
    EXPECT_FALSE(carnivals().isEnterHaveAward(0));

    ASSERT_TRUE(game.play("tomorrow"));
    // Yesterday's missions no longer count, while the sign-in, refused at the start as done, is
    // open again.
    EXPECT_EQ(claim(4, 0, 1), Reply::notReached);
    EXPECT_EQ(claim(3, 0, 0), Reply::granted);
    EXPECT_TRUE(carnivals().isEnterHaveAward(0)); // the next basket
}
