/*
 * Checks that a return to the game calls the server only while top_info_bar is open, and that a
 * button does not keep the size it had while pressed.
 */
#include "Engine/Nodes/Node.h"
#include "Foundation/Device/Device.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"
#include "desktop/Driver/Target.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(MainScreen, a_closed_top_bar_starts_no_sync_when_the_game_returns) {
    Game game;
    const auto calls = [&game] { return game.world.getServer().calls().size(); };
    client().uiSystem.closeWnd("top_info_bar");
    const size_t before = calls();
    ASSERT_TRUE(game.play("leave; return; wait 1"));
    EXPECT_EQ(calls(), before);

    // The counterproof: with the bar open, the same leaving and returning must reach the server,
    // so the equality above is not met by a return that does nothing.
    ASSERT_TRUE(game.play("open top_info_bar; leave; return; wait 1"));
    EXPECT_GT(calls(), before);
}

TEST(MainScreen, a_button_that_closed_its_window_has_its_full_size_again) {
    Game game;
    const auto ask = [] { client().uiSystem.MsgBox("Title", "Text", {}, {"OK"}); };
    ask();
    ASSERT_TRUE(game.play("hold btnOK 0.3; gone msg_box"));
    // A scale left over from the long press on the first box would show on the button of this
    // second one.
    ask();
    EXPECT_EQ(::desktop::find_first("btnOK")->getChildren().front()->getScaleX(), 1);
}
