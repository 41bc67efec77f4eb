/*
 * Tests the main screen over the base camp and the streets: its buttons, its menu and what it
 * shows when other parts of the game report news. The tests tap parts found by name, or raise the
 * events and call the managers directly, and then look at which parts can be seen. To tell whether
 * a button did anything, the visible screen is written out as text before and after the tap and
 * compared.
 */
#include "Logic/Managers/Carnival/AwardsManager.h"
#include "Logic/NearbyPlayer/NearbyPlayerManager.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Wnd/MainScreen/UIBasecamp.h"
#include "Logic/WorldBroadcast.h"
#include "MainScreenTest.h"
#include "Support/CountAllocations.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::IsEmpty;

class BasecampTest : public MainScreenTest {
protected:
    UIBasecamp& hub() { return *ui.getWnd<UIBasecamp>("uibasecamp"); }
    WorldBroadcast& news = *client.getWorldBroadcast();

    // Stops at a hidden node, since its children can't be seen either. The buttons are held by Ref
    // because the taps that follow may close windows or switch scenes while the list is still in
    // use.
    static void collect(engine::Node* node, std::vector<engine::Ref<UIControlButton>>& buttons) {
        if (!node->isVisible())
            return;
        if (auto* button = dynamic_cast<UIControlButton*>(node))
            buttons.emplace_back(button);
        for (engine::Node* child : node->getChildren())
            collect(child, buttons);
    }

    /// What a player notices: the scene, windows, toasts, where buttons stand. Not what turns or shines.
    static void describe(const engine::Node* node, std::string& text) {
        // Positions are cut to whole numbers, so a node at 12.7, 3.2 adds "12,3;" and movements
        // below one unit may go unnoticed. Hidden nodes add nothing, so showing or hiding one
        // changes the text.
        const engine::Point place = node->getPosition();
        text +=
            std::to_string(static_cast<int>(place.x)) + "," + std::to_string(static_cast<int>(place.y)) + ";";
        for (const engine::Node* child : node->getChildren())
            if (child->isVisible())
                describe(child, text);
    }
    // The scene's name comes first, so that a change of scene counts even if the windows look
    // alike.
    std::string look() {
        std::string text = scenes.getRunningSceneName();
        describe(ui.getUIRootNode(), text);
        return text;
    }
};

/// Whether the window behind it exists or is still to come.
TEST_F(BasecampTest, every_button_answers) {
    for (const char* scene : {"basecamp", "world"}) {
        go(scene);
        // The menu is unfolded first, as collect would skip the buttons hidden in it.
        if (hub().isMenuFold())
            tapOn("onClickBtnMenu");
        std::vector<engine::Ref<UIControlButton>> buttons;
        collect(ui.getUIRootNode(), buttons);
        // Without this lower bound the test would pass if collect found no buttons at all.
        EXPECT_GE(buttons.size(), 20u);

        for (const auto& button : buttons) {
            if (button->calls("onClickBtnPlayerInfo")) // its window waits for the server
                continue;
            // A toast left by the button before would be part of the first text, and its going
            // would count as an answer of this one.
            play(4); // toasts go
            const std::string before = look();
            tap(world_rect(button.get()).center());
            play(0.6f);
            // Comparing inside EXPECT_TRUE keeps both long texts out of the failure message. The
            // position says which button it was.
            EXPECT_TRUE(look() != before) << "a button at " << button->getPosition().x << ", "
                                          << button->getPosition().y << " in " << scene;
            // Whatever the tap opened would lie over the next button, and the tap may have led to
            // another scene. So these windows are closed, the scene is entered again and the menu
            // unfolded.
            for (const char* window : {"msg_box", "help", "setting"})
                ui.closeWnd(window);
            go(scene);
            if (hub().isMenuFold())
                tapOn("onClickBtnMenu");
        }
    }
}

TEST_F(BasecampTest, the_large_button_leads_to_the_streets_and_back) {
    EXPECT_FALSE(part("btnCastle"));
    EXPECT_FALSE(part("onClickBtnGpsSearch"));

    tapOn("btnWorld");
    EXPECT_EQ(scenes.getRunningSceneName(), "world");
    EXPECT_TRUE(part("onClickBtnGpsSearch"));
    EXPECT_TRUE(part("btnNextBatch"));
    EXPECT_FALSE(part("layerTask"));

    tapOn("btnCastle");
    EXPECT_EQ(scenes.getRunningSceneName(), "basecamp");
    EXPECT_FALSE(part("btnCastle"));
    EXPECT_TRUE(part("layerTask"));
}

TEST_F(BasecampTest, in_a_chapter_it_leads_out_of_the_chapter) {
    int clicks = 0;
    const int listener = news.onCastleClicked + [&] { ++clicks; };

    news.onMissionChapterShown(3);
    play(0.3f);
    EXPECT_FALSE(part("btnWorld"));
    // Kept as a reference because its children are checked again after the chapter is hidden, when
    // a search by name might not find it.
    engine::Node& back = *part("sprBack");
    EXPECT_THAT(back.getChildren(), testing::SizeIs(1)) << "it sparkles: there are no tasks here";
    tapOn("btnCastle");
    // Within a chapter the button only reports the click. The scene stays the same, and leaving
    // the chapter is up to those who listen.
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(scenes.getRunningSceneName(), "basecamp");

    news.onMissionChapterHidden();
    EXPECT_THAT(back.getChildren(), IsEmpty());
    // Hiding the chapter already ends the sparkling. The button to the streets is expected once
    // the fade-out is over as well.
    news.onMissionChapterFadeOutEnd();
    EXPECT_TRUE(part("btnWorld"));
    news.onCastleClicked.removeEventListener(listener);
}

TEST_F(BasecampTest, awards_show_while_there_are_any) {
    EXPECT_FALSE(part("nodeAward"));
    client.awardsManager.newAwardStateChanged(true);
    ASSERT_TRUE(part("nodeAward"));
    EXPECT_EQ(part("nodeAward")->getPosition(), part("nodeBtnPosition0")->getPosition());
    client.awardsManager.newAwardStateChanged(false);
    EXPECT_FALSE(part("nodeAward"));
}

TEST_F(BasecampTest, a_pending_challenge_counts_down) {
    // Below an hour the text is minutes and seconds. From 3600 seconds on it is whole hours
    // rounded down, so 7199, one second short of two hours, still reads "1h".
    constexpr std::pair<int, const char*> texts[] = {
        {59, "00:59"}, {3599, "59:59"}, {3600, "1h"}, {7199, "1h"}};
    for (const auto& [seconds, text] : texts) {
        client.nearbyPlayerManager.onConquerTimeChanged(seconds);
        EXPECT_EQ(textOf("lblTime"), text);
    }
}

TEST_F(BasecampTest, the_menu_ignores_taps_while_it_moves_and_stays_as_it_was_left) {
    EXPECT_TRUE(hub().isMenuFold());
    // The point is taken once and tapped directly, because tapOn would wait half a second and the
    // menu would have come to rest. Were the second tap heeded, the menu would fold again and the
    // check below fail.
    const engine::Point menu = world_rect(part("onClickBtnMenu")).center();
    tap(menu);
    step();
    tap(menu);
    play(0.5f);
    EXPECT_FALSE(hub().isMenuFold());

    go("world");
    EXPECT_FALSE(hub().isMenuFold());
    EXPECT_TRUE(part("onClickBtnPets"));
    tapOn("onClickBtnMenu");
    EXPECT_TRUE(hub().isMenuFold());
    EXPECT_FALSE(part("onClickBtnPets"));
}

TEST_F(BasecampTest, a_camp_in_which_nothing_changes_costs_no_memory) {
    // Two seconds let everything that starts with the scene settle, so that only the idle camp is
    // counted.
    play(2);
    const size_t before = allocation_count;
    play(1);
    EXPECT_LE(allocation_count - before, 2u); // when the clock shows the next minute
}
