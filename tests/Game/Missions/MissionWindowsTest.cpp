/*
 * Plays the mission card, the section detail and the chapter map through short scripts and checks
 * what they show. Each test builds its Game before it touches client(), then opens a window, feeds
 * it mission news, broadcasts or a server state, and reads labels, buttons and positions back. The
 * windows are reused between calls, so much of the checking is about what one mission or one
 * closing leaves behind for the next.
 */
#include "Core/Protocols/Messages/Missions/MissionReward.h"
#include "Engine/Nodes/Node.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Missions/Detail/UIMissionDetail.h"
#include "Logic/UI/Wnd/Missions/UIMissionChapter.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Game.h"

#include <climits>
#include <gtest/gtest.h>

using namespace qelvo;

namespace {

// Fills the card before showing it, at normal difficulty. A later call gets the same window again,
// as the first test asserts, so a caller may keep the pointer and compare places across missions.
UIMissionDetail* show_card(int missionId) {
    auto* card = client().uiSystem.getWnd<UIMissionDetail>("mission_detail");
    card->setMissionSummary(*client().missionManager.getMissionSummary(missionId), MissionDifficulty::normal);
    card->show();
    return card;
}

/// Islands are tapped by their pixels, which takes GL.
bool open_first_chapter(Game& game) {
    // True only once section 102 is up and missionNameCard has gone, so the taps that follow don't
    // meet a map that is still being set up.
    client().getWorldBroadcast()->onGotoMissionChapter(1);
    return game.play("until section:102; gone missionNameCard");
}

} // namespace

TEST(MissionCard, an_activity_counts_down_to_its_opening_and_leaves_nothing_on_the_next_card) {
    Game game;
    UIMissionDetail* card = show_card(306);
    const engine::Point costPlace = card->getMember("vpCostLayer")->getPosition();

    ResponseActivityMissionList news;
    // 108000 seconds are 30 hours, hence 30:00:00. Three done out of two would leave -1, and the
    // label has to stop at 0.
    news.add_missions(
        ResponseActivityMission().set_mission_id(306).set_remain_time(108000).set_complete(3).set_total(2));
    client().missionManager.processActivityMissionList(news);
    EXPECT_TRUE(game.play("expect lblTimeLimit is 30:00:00; no btnFight; expect lblNumLimit has ：0"));
    // Two seconds less without any further news: the card counts by itself.
    EXPECT_TRUE(game.play("expect lblTimeLimit is 29:59:58"));

    ASSERT_EQ(show_card(101), card);
    EXPECT_TRUE(game.play("expect btnFight enabled; until btnSweep; no lblTimeLimit; no lblNumLimit"));
    EXPECT_TRUE(game.play("expect lblRequire is @GOT_ALL_STAR"));
    // costPlace was taken before the activity arrived. An ordinary mission must find the layer
    // there again, not where the activity's layout left it.
    EXPECT_EQ(card->getMember("vpCostLayer")->getPosition(), costPlace);
}

TEST(MissionCard, a_task_pushes_the_activity_s_row_down_once_however_often_it_is_shown) {
    Game game;
    const engine::Node* row = show_card(101)->getMember("nodeActivityInfo");
    // Mission 101 gives the row's resting place. Showing 203 twice has to end at y - 85; a shift
    // added to the current place would end at y - 170.
    const float y = row->getPosition().y;

    show_card(203);
    show_card(203);
    EXPECT_EQ(row->getPosition().y, y - 85);
    show_card(101);
    EXPECT_EQ(row->getPosition().y, y);
}

TEST(MissionCard, the_enemies_of_a_task_are_gone_after_a_win_whose_reply_was_lost) {
    Game game;
    show_card(203);
    ASSERT_TRUE(game.play("until sprEnemyChanged; expect btnSweep disabled; server cut"));
    // The connection is cut before the fight and comes back only after the prompt is answered, so
    // the card has to learn of the win without the first reply.
    ASSERT_TRUE(game.play("tap btnFight; answer 0; server well"));
    EXPECT_TRUE(game.play("gone sprEnemyChanged; until lblStory; expect btnSweep enabled"));
}

TEST(MissionCard, the_endless_front_shows_floor_and_prize_and_leads_to_the_choice) {
    Game game;
    show_card(107);
    EXPECT_TRUE(game.play("expect lblLevelCount is Floor 1; until sprAwardPet1; until lblStoryEndless"));
    EXPECT_TRUE(game.play("no btnPreview; no btnSweep; no lblDifficulty; no layerBuff"));
    EXPECT_TRUE(game.play("tap btnFight; until select_enemy_type"));
}

TEST(MissionCard, a_level_below_the_limit_wins_over_vitality_that_comes_back) {
    Game game;
    client().player.getCharacter().npc->upgrade(3, 0);
    show_card(204);
    // Vitality changes while the card is already up, which makes it judge its button again. Enough
    // vitality must not enable it as long as the level is too low.
    client().player.getVP().setValue(60);
    EXPECT_TRUE(game.play("expect btnFight disabled; tap btnFight; toast \"level 8\""));
}

TEST(MissionCard, numbers_that_no_server_should_send_are_brought_into_range) {
    Game game;
    show_card(106);
    ResponseActivityMissionList news;
    // Both extremes are clamped: the stars to 3, and the completed runs to 0, which leaves 2 of 2.
    // Taking INT_MIN from 2 unclamped would overflow an int.
    news.add_missions(
        ResponseActivityMission().set_mission_id(106).set_star(INT_MAX).set_complete(INT_MIN).set_total(2));
    client().missionManager.processActivityMissionList(news);

    EXPECT_EQ(client().missionManager.getStarLevel(1, 6), 3);
    EXPECT_TRUE(game.play("expect lblNumLimit has ：2"));
}

TEST(SectionDetail, it_follows_the_section_that_is_named_and_tells_an_activity_s_time_in_hours) {
    Game game;
    ASSERT_TRUE(game.play("open section_detail; until btnBattle; no lblTimeLimit"));

    ResponseActivityMissionList news;
    news.add_missions(ResponseActivityMission().set_mission_id(306).set_remain_time(108000).set_total(2));
    client().missionManager.processActivityMissionList(news);
    // The window was opened before on another section. The broadcast names chapter 3, section 6,
    // which is mission 306, and only then may its time and its two remaining runs appear.
    client().getWorldBroadcast()->onSectionDetailUpdate(3, 6, 0);
    EXPECT_TRUE(game.play("expect lblTimeLimit is 30小时; expect lblTimeLimitTitle is 关卡开放剩余"));
    EXPECT_TRUE(game.play("expect lblNumLimit is 2; no btnBattle"));
}

TEST(MissionChapter, a_mission_that_opens_stays_off_the_map_of_another_difficulty) {
    Game game;
    ASSERT_TRUE(open_first_chapter(game) && game.play("tap btnDifficulty; until section:10102"));
    // The map now shows the other difficulty, where the same section is 10102. Opening 102 at this
    // moment must not put its icon among those.
    client().missionManager.openMission(102, 5);
    EXPECT_TRUE(game.play("wait 1; no section:102; tap section:10102; expect lblDifficulty is Medium"));
}

TEST(MissionChapter, it_fades_out_once_however_often_it_is_closed) {
    // Declared before the Game, so they outlive it and the handlers that hold references to them.
    int starts = 0, ends = 0;
    Game game;
    ASSERT_TRUE(open_first_chapter(game));
    WorldBroadcast& broadcast = *client().getWorldBroadcast();
    broadcast.onMissionChapterHideStart += [&starts] { ++starts; };
    broadcast.onMissionChapterFadeOutEnd += [&ends] { ++ends; };

    ASSERT_TRUE(game.play("tap onClickBtnCastle"));
    // The tap only starts the fade, so the window still counts as open. The closeWnd below falls
    // into that fade and must not start a second one, which the two counters would show.
    EXPECT_TRUE(client().uiSystem.isWndOpening("mission_chapter"));
    client().uiSystem.closeWnd("mission_chapter");
    ASSERT_TRUE(game.play("gone mission_chapter; no mission_detail_cloud_mask"));
    EXPECT_EQ(starts, 1);
    EXPECT_EQ(ends, 1);

    // The icons come from a pool, into which they went with their buttons off.
    ASSERT_TRUE(game.play("wait 2") && open_first_chapter(game));
    EXPECT_TRUE(game.play("tap section:102; until mission_detail"));
}

TEST(MissionChapter, one_that_is_kept_begins_anew_after_it_has_faded_out) {
    Game game;
    ASSERT_TRUE(open_first_chapter(game));
    // The Ref keeps the window alive after it has been closed, so the same object can be shown
    // again.
    const engine::Ref chapter = client().uiSystem.getWnd<UIMissionChapter>("mission_chapter");
    ASSERT_TRUE(game.play("tap onClickBtnCastle; gone mission_chapter"));

    chapter->show();
    // The fade before took the opacity down; show() has to bring it back to full.
    EXPECT_EQ(engine::color_node(chapter->getMember("wndContainer"))->getOpacity(), 255);
    chapter->hide();
    EXPECT_FALSE(chapter->isRunning()) << "a fight begins, and nobody has asked for the island";

    // All of this happens while the chapter is hidden. Neither the hard map nor the closed island
    // may stick: after the return to normal, show() has to come up with the normal map and without
    // the difficulty mask.
    chapter->setDifficulty(MissionDifficulty::hard);
    constexpr int closedIsland = 4;
    chapter->setChapterIdOffset(closedIsland);
    chapter->setDifficulty(MissionDifficulty::normal);
    chapter->show();
    EXPECT_EQ(chapter->getDifficulty(), MissionDifficulty::normal) << "its tasks are on the normal map";
    EXPECT_TRUE(game.play("no sprDifficultyMask"));
}
