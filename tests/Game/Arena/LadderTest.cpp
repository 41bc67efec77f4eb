/*
 * Plays the arena ladder through its windows with scripted steps, while the server's replies can
 * be replaced or cut off. The tests then compare what the windows show, what the managers hold and
 * how many requests went out. Those counts include the requests made by opening a window, so steps
 * before the one in question matter.
 */
#include "ArenaGame.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/Managers/Arena/ArenaManager.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Arena/Seats/UICellArena.h"
#include "Logic/UI/Ctrl/Arena/Seats/UICellArenaAward.h"
#include "Logic/UI/UISystem.h"
#include "Logic/Vip/VipTables.h"
#include "desktop/Driver/Target.h"

#include <cmath>

using namespace qelvo;

namespace {

constexpr char challenge[] = "/arena/arena_challenge";
constexpr char seats[] = "/arena/request_arena_group";
constexpr char awards[] = "/arena/request_arena_award";
constexpr char openRookies[] = "open team_detail 0 1 26015 0 0 15";

using Ladder = ArenaGame;

} // namespace

TEST_F(Ladder, title_news_are_released_whenever_no_fight_comes_about) {
    // A refusal, a body that can't be parsed, a fight without content and a failed transport: in
    // none of them does a fight follow that could release the news later.
    const qelvo::desktop::GameReply replies[] = {{.body = R"({"ret": 9})"}, {.body = "{"},
        {.body = R"({"ret": 0, "fight": {}})"}, {.transport = {.status = 500}}};
    for (const auto& reply : replies) {
        world.getServer().on(challenge, reply);
        ASSERT_TRUE(play(openRookies));
        client().arenaManager.challenge(0, 15, 0);
        settle();

        EXPECT_EQ(client().designationManager.getDesigTipTimeType(), DesigTipTimeType::atOnce) << reply.body;
        EXPECT_EQ(client().uiSystem.isWndOpening("team_detail"), reply.transport.status == 500)
            << "only when the network failed can the player try again";
    }
}

TEST_F(Ladder, the_game_refuses_without_pets_or_challenges_and_asks_before_changing_arenas) {
    Player& player = client().player;
    // The pets are taken out and kept, so that putting them back leads the same window on to the
    // next check.
    const auto team = std::exchange(player.getFollowingPetIds(), {0, 0, 0});
    ASSERT_TRUE(play(std::string(openRookies) + "; tap btnOK; toast @ARENA_ERROR_CODE_G"));

    player.getFollowingPetIds() = team;
    ASSERT_TRUE(play("tap btnOK; toast @ARENA_ERROR_CODE_B"));

    // One challenge is left now, but the player stands in another arena than the one opened. The
    // game asks first, and after the cancel no request may have gone out in the whole test.
    player.setArenaInfo({.challengeTimes = 1, .arenaId = 1});
    ASSERT_TRUE(play("tap btnOK; until @ARENA_ERROR_CODE_I; tap @BUTTON_CANCEL; wait 1"));
    EXPECT_TRUE(requests_to(game, challenge).empty());
}

TEST_F(Ladder, a_refused_challenge_asks_for_the_seats_anew) {
    ASSERT_TRUE(play("open arena 2; wait 1"));
    client().arenaManager.challenge(2, 15, 0);
    ASSERT_TRUE(play("toast @ARENA_ERROR_CODE_C; wait 1"));
    // One comes from opening the window and one from the refusal.
    EXPECT_EQ(requests_to(game, seats).size(), 2u);
}

TEST_F(Ladder, the_seats_tell_of_a_challenge_with_a_lost_reply_and_of_a_new_day) {
    ASSERT_TRUE(play(R"(open arena 0; wait 2; tap tabView@5/"Rookies"/^/playerPortrait; until team_detail)"));
    // The server counts the challenge although its reply is lost, so the game must ask for the
    // seats again to show 4 of the 5.
    ASSERT_TRUE(play("server cut /arena/arena_challenge; tap btnOK; answer 0; server well"));
    EXPECT_TRUE(play("expect lblRemainCount is Challenges left: 4; gone team_detail"));

    ASSERT_TRUE(play("leave; tomorrow; return; wait 1"));
    EXPECT_EQ(client().player.getArenaInfo().challengeTimes, 5);
}

TEST_F(Ladder, seats_that_never_come_are_asked_for_once_more) {
    ASSERT_TRUE(play("server cut /arena/request_arena_group; open arena 0; answer 0; wait 100"));
    // The first request and a single repeat; the long wait shows that the game doesn't keep
    // asking.
    EXPECT_EQ(requests_to(game, seats).size(), 2u);
}

TEST_F(Ladder, the_standing_arrives_also_when_the_window_has_gone) {
    // The window closes before the reply has come, so the standing must reach the player without
    // its help.
    client().uiSystem.openWnd("arena", {0});
    client().uiSystem.closeWnd("arena");
    settle();
    EXPECT_EQ(client().player.getArenaInfo().challengeTimes, 5);
}

TEST_F(Ladder, awards_are_sorted_and_asked_for_only_while_the_arena_has_none) {
    // Arena 1 comes in two entries with its layers out of order, 3, 1, 2, and the manager joins
    // them into one award. Arena 2 has only a daily setting, which creates its award but adds no
    // layer to it.
    answer_with(game, awards, R"({"arena_award_settings": [
        {"arena_id": 1, "layer_award_settings": [{"layer_index": 3}, {"layer_index": 1, "pet_type_id": 77777}]},
        {"arena_id": 1, "layer_award_settings": [{"layer_index": 2}]}],
        "arena_daily_award_settings": [{"arena_id": 2, "layer_award_settings": [{}]}]})");
    ASSERT_TRUE(play("repeat 2: open arena_award 1 then wait 1; expect UICellArenaAward#1 has Tier 2"));
    // The second opening finds the award already there.
    EXPECT_EQ(requests_to(game, awards).size(), 1u);
    EXPECT_EQ(client().arenaManager.getArenaAward(1)->layerAwards.size(), 3u);
    EXPECT_TRUE(client().arenaManager.getArenaAward(2)->layerAwards.empty());

    // No award came for arena 0, so opening it asks the server again.
    ASSERT_TRUE(play("open arena_award 0; wait 2; no UICellArenaAward"));
    EXPECT_EQ(requests_to(game, awards).size(), 2u);
}

TEST_F(Ladder, an_award_cell_also_shows_two_texts_of_a_privilege) {
    auto& cell =
        dynamic_cast<UICellArenaAward&>(*client().uiSystem.createFromLayoutCache("cell_arena_award"));
    cell.setVipDisplayData({.icon = "a.png", .name = "Name", .desc = "Words"});
    EXPECT_EQ(cell.getLblLayer()->getString(), "Name");
    EXPECT_EQ(cell.getLblCoin()->getString(), "Words");
}

TEST_F(Ladder, an_arena_whose_pet_has_no_looks_goes_without_a_figure) {
    // Arena 0 gets a pet without looks, so two of the three arenas show a figure. The manager
    // reads the table in init, which therefore has to run after the file was replaced.
    replaceFile("common/settings/arena/arena_restriction.txt", "arena_id\tshow_npc\n0\t77777\n1\t101\n");
    ASSERT_TRUE(client().arenaManager.init());
    // The third has no row, and takes the pet of the second.
    EXPECT_TRUE(play("open arena_enter; wait 1; expect arena_enter/NpcFigure count 2"));
}

TEST_F(Ladder, a_frame_whose_lines_have_no_picture_divides_by_nothing) {
    ASSERT_TRUE(play("open arena 0; wait 2"));
    auto* line = dynamic_cast<engine::Sprite*>(::desktop::find_first("tabView@5/sprBlueLineLeft"));
    ASSERT_TRUE(line);
    // Without a picture the line has no size of its own, and a scale worked out by dividing by
    // that size would be infinite.
    clear_picture(line);
    dynamic_cast<UICellArena&>(*::desktop::find_first("tabView@5")).setBlueFrameState(BlueFrameState::whole);
    EXPECT_TRUE(std::isfinite(line->getScaleY()));
}
