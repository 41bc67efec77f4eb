/*
 * Checks when the window "network" comes up and goes away while requests to the server are
 * waiting. A test tells the scripted server how to behave, sends requests through ask, whose flag
 * decides whether they count as something the player waits for, and lets the game run until the
 * count of answers has reached a given number. That count lives in the fixture and is put back to
 * zero before each new round.
 */
#include "Core/Protocols/HttpClient.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Support/Game.h"

#include <gtest/gtest.h>

using namespace qelvo;

struct BusySign : testing::Test {
    void ask(bool busy) {
        // The callback ignores its argument, so a request that ended in failure is counted as
        // answered too. The rounds with a cut server depend on this.
        HttpClient::getSingleton().post(
            "/player/my_detail", "{}", {}, {.busy = busy, .onEnd = [this](bool) { ++answered; }});
    }
    static bool isShown() { return client().uiSystem.isWndOpening("network"); }

    Game game;
    int answered = 0;
};

TEST_F(BusySign, stays_until_the_requests_that_showed_it_are_answered) {
    ASSERT_TRUE(game.play("server late 1"));
    ask(false);
    ask(true);
    ASSERT_TRUE(game.playUntil([&] { return answered == 1; }));
    // The request that does not show the sign was sent first. One answer out of two must not take
    // the sign down.
    EXPECT_TRUE(isShown());
    ASSERT_TRUE(game.playUntil([&] { return answered == 2; }));
    EXPECT_TRUE(game.play("wait 1.1"));
    EXPECT_FALSE(isShown());
}

TEST_F(BusySign, stays_after_a_told_loss_until_the_game_has_caught_up_or_for_five_seconds) {
    // The two times bracket the moment the sign goes: with "server late 3" it must still be up at
    // 2.5 seconds and be gone at 4, so the second wait lasts 4 - 2.5 = 1.5. The last row puts 4.5
    // and 5.5 around the limit of five seconds.
    constexpr struct {
        const char* sync;
        float shown, gone; // seconds after the loss
    } cases[] = {{"server well", 0, 0.5f}, {"server late 3", 2.5f, 4}, {"server silent", 4.5f, 5.5f}};
    for (const auto& [sync, shown, gone] : cases) {
        answered = 0;
        ASSERT_TRUE(game.play("wait 70; server cut"));
        ask(true);
        ASSERT_TRUE(game.playUntil([this] { return answered == 1; }));
        EXPECT_TRUE(game.play(sync));
        EXPECT_TRUE(game.play("wait " + std::to_string(shown)));
        EXPECT_TRUE(isShown()) << sync;
        EXPECT_TRUE(game.play("wait " + std::to_string(gone - shown)));
        EXPECT_FALSE(isShown()) << sync;
    }

    // What the game then asks anew is waited for in the same five seconds.
    ASSERT_TRUE(game.play("wait 70; server cut"));
    answered = 0;
    ask(true);
    client().getPlayerManager()->afterSync([this] {
        ask(true);
        ask(true);
    });
    ASSERT_TRUE(game.playUntil([this] { return answered == 1; }));
    // Only the path that ask uses is silenced, not the whole server as in the table above, so the
    // sync that the callback waits for is not silenced along with it.
    EXPECT_TRUE(game.play("server silent /player/my_detail; wait 4.5"));
    EXPECT_TRUE(isShown());
    EXPECT_TRUE(game.play("wait 1"));
    EXPECT_FALSE(isShown());

    // Nobody waits for what the game asks by itself.
    ASSERT_TRUE(game.play("wait 70; server cut"));
    answered = 0;
    ask(false);
    ASSERT_TRUE(game.playUntil([this] { return answered == 1; }));
    EXPECT_FALSE(isShown());
}
