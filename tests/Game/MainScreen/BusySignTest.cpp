#include "Core/Protocols/HttpClient.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(BusySign, stays_until_the_requests_that_showed_it_are_answered) {
    Game game;
    ASSERT_TRUE(game.play("server late 1"));
    int answered = 0;
    const auto ask = [&answered](bool busy) {
        HttpClient::getSingleton().post("/player/sync_data", R"({"type":0})", {},
            {.busy = busy, .onEnd = [&answered](bool) { ++answered; }});
    };
    const auto isShown = [] { return client().uiSystem.isWndOpening("network"); };

    ask(false);
    ask(true);
    ASSERT_TRUE(game.playUntil([&] { return answered == 1; }));
    EXPECT_TRUE(isShown());
    ASSERT_TRUE(game.playUntil([&] { return answered == 2; }));
    EXPECT_TRUE(game.play("wait 1.1"));
    EXPECT_FALSE(isShown());
}
