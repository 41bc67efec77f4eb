/*
 * Drives the base camp's screen as a player would, with scripts that tap buttons and wait for
 * windows or scenes. Where a state is hard to reach by tapping, the tests call the managers
 * directly and then look at the nodes. They cover where buttons lead, and how the screen shows
 * awards, a challenge's countdown and the search filter.
 */
#include "Engine/Nodes/Node.h"
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/Managers/HintManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/WorldBroadcast.h"
#include "Support/Game.h"
#include "desktop/Driver/Target.h"

#include <gtest/gtest.h>

using namespace qelvo;
using ::desktop::find_first;

namespace {

// Out of season the star diagram, whose land can't be tapped without GL, leaves by itself.
const std::string offSeason = "play ways/off_season";
// Made to be joined to other scripts. It waits for the star diagram to come and go, so the game
// has to be started with offSeason.
const std::string toStreets = "tap onClickBtnWorld; scene world; until star_diagram; gone star_diagram";

} // namespace

TEST(Basecamp, every_button_opens_its_window) {
    // Pairs of the button to tap and the window to wait for. A path such as
    // main_menu/onClickBtnAward picks the button inside that parent.
    const std::pair<std::string, std::string> buttons[] = {
        // The handlers of these three are named after other windows than they open.
        {"onClickBtnTeam", "pet_detail_sale"},
        {"onClickBtnPets", "team"},
        {"main_menu/onClickBtnAward", "pet_manual"},

        {"onClickBtnSkill", "character_skill"},
        {"onClickBtnStrengthen", "pet_upgrade"},
        {"onClickBtnRank", "rank"},
        {"onClickBtnArena", "arena_enter"},
        {"onClickBtnShop", "pet_market"},
        {"onClickBtnDaily", "carnival_daily"},
        {"onClickBtnDesig", "designation"},
        {"onClickBtnFriend", "friend"},
        {"onClickBtnSocial", "social"},
        {"onClickBtnAnnouncement", "announcement"},
        {"onClickBtnHelp", "help"},
        {"btnAward", "awards"},
        {"onClickBtnFirstCharge", "first_recharge"},
        {"onClickBtnSettings", "setting"},
        {"btnVip", "vip_privileges"},
        {"onClickBtnPlayerInfo", "player_detail"},
        {"barDiamond/onClickBtnPlus", "diamond_mall"},
    };
    // The menu is opened once for the whole list, since buttons such as onClickBtnPets aren't
    // there while it is closed.
    Game game("play ways/camp; tap onClickBtnMenu");
    for (const auto& [button, window] : buttons) {
        // Stops at the first failure, as a window left open or missing would spoil the taps that
        // follow.
        ASSERT_TRUE(game.play("tap " + button + "; until " + window + "; wait 1"));
        // Clears away what the tap opened, so that the next button can be reached.
        client().uiSystem.closeSameHierarchy(4);
        client().uiSystem.closeSameHierarchy(3);
    }
}

TEST(Basecamp, the_large_button_leads_to_the_streets_into_the_camp_and_out_of_a_chapter) {
    Game game(offSeason);
    // The three places follow in one run: no large button in the camp, then from the streets into
    // the camp, then out of a chapter.
    ASSERT_TRUE(game.play("no btnCastle; no onClickBtnGpsSearch; " + toStreets));
    EXPECT_TRUE(game.play("until onClickBtnGpsSearch; until btnNextBatch; no layerTask"));
    EXPECT_TRUE(game.play("tap btnCastle; scene basecamp; wait 1; no btnCastle; until layerTask"));
    client().getWorldBroadcast()->onGotoMissionChapter(1); // islands can't be tapped without GL either
    ASSERT_TRUE(game.play("until mission_chapter; wait 2; no btnWorld; until sprBack"));
    EXPECT_TRUE(game.play("tap btnCastle; gone mission_chapter; until btnWorld"));
}

TEST(Basecamp, awards_show_in_the_first_place_while_there_are_any) {
    Game game;
    // Without awards the first recharge moves up to position 0. Once there are some, both buttons
    // show and must not lie on each other.
    client().awardsManager.newAwardStateChanged(false);
    EXPECT_FALSE(find_first("nodeAward"));
    ASSERT_TRUE(find_first("nodeFirstCharge"));
    const engine::Node* first = client().uiSystem.getWnd("uibasecamp")->getMember("nodeBtnPosition0");
    EXPECT_EQ(find_first("nodeFirstCharge")->getPosition(), first->getPosition());
    client().awardsManager.newAwardStateChanged(true);
    ASSERT_TRUE(find_first("nodeAward"));
    EXPECT_NE(find_first("nodeAward")->getPosition(), find_first("nodeFirstCharge")->getPosition());
}

TEST(Basecamp, a_pending_challenge_counts_down) {
    Game game;
    // The two sides of the change at one hour: below it minutes and seconds, 3599 = 59 * 60 + 59,
    // from there on whole hours rounded down, so 7199 is still 1h.
    constexpr std::pair<int, const char*> texts[] = {
        {59, "00:59"}, {3599, "59:59"}, {3600, "1h"}, {7199, "1h"}};
    for (const auto& [seconds, text] : texts) {
        client().nearbyPlayerManager.onConquerTimeChanged(seconds);
        EXPECT_EQ(::desktop::text_of(*find_first("lblTime")), text);
    }
}

TEST(Basecamp, the_menu_ignores_taps_while_it_moves_and_stays_as_it_was_left) {
    Game game(offSeason);
    // The second tap comes while the menu is still opening. If it counted, the menu would close
    // again and onClickBtnPets would not stay.
    EXPECT_TRUE(
        game.play("no onClickBtnPets; tap onClickBtnMenu; tap onClickBtnMenu; wait 1; until onClickBtnPets"));
    // The menu was left open in the camp and must be open in the streets too, where a single tap
    // then closes it.
    EXPECT_TRUE(game.play(toStreets + "; until onClickBtnPets; tap onClickBtnMenu; gone onClickBtnPets"));
}

TEST(Basecamp, a_button_that_closed_its_window_has_its_full_size_again) {
    Game game;
    const auto ask = [] { client().uiSystem.MsgBox("Title", "Text", {}, {"OK"}); };
    ask();
    // Holding the button shrinks or enlarges its content, and the box closes before that is
    // undone.
    ASSERT_TRUE(game.play("hold btnOK 0.3; gone msg_box"));
    ask();
    // Checked right after the box is asked for again, with no frame played that could bring the
    // scale back.
    EXPECT_EQ(find_first("btnOK")->getChildren().front()->getScaleX(), 1);
}

TEST(Basecamp, the_search_button_is_marked_while_a_filter_hides_players) {
    Game game;
    const auto isMarked = [] {
        constexpr int path[] = {8, 1, 0, 910}; // the button's content, and the mark in it
        // Goes down one tag per step. Null would also come from a path that no longer fits, but
        // the first round, which expects the mark, would catch that.
        return recursiveChildByTags(client().uiSystem.getWnd("uibasecamp"), path) != nullptr;
    };
    // The filtered search comes first, so the second round shows that an existing mark is taken
    // away again.
    for (const bool everyone : {false, true}) {
        client().nearbyPlayerManager.setSearchAll(everyone);
        // The mark is brought up to date by this hint, so it has to follow the change of the
        // setting.
        client().getHintManager()->onRefreshHint(HintManager::nearbySearch);
        EXPECT_EQ(isMarked(), !everyone);
    }
}
