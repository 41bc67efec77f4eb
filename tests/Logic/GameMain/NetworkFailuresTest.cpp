/*
 * Checks what the player is told when a request fails and whether the game ends after it. Replies
 * come from a local game server through the real HttpClient, a Phone records the dialogs, and
 * phone.answer presses their buttons. Whether the game ends is read from the director or the
 * phone.
 */
#include "Logic/GameMain/NetworkFailures.h"

#include "Core/Protocols/HttpClient.h"
#include "Engine/Director/Director.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Client.h"
#include "Logic/GameMain/AndroidKeypadDelegate.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/Shortcuts.h"
#include "Support/MainLoop.h"
#include "Support/Phone.h"
#include "Support/Stage/StageTest.h"
#include "desktop/Server/GameServer.h"

#include <gtest/gtest.h>

using namespace qelvo;
using desktop::GameReply;

namespace {

class NetworkFailuresTest : public engine::StageTest {
protected:
    NetworkFailuresTest() {
        // The static makes initGameNetwork run for the first test only, because HttpClient is a
        // singleton and outlives each fixture. The comma turns the call into a bool that can
        // initialise it.
        static const bool once = (initGameNetwork(), true);
        EXPECT_TRUE(once);
        // Opened again for every test, since one of them empties the client's dictionary.
        EXPECT_TRUE(Client::getSingleton().dictionary.open("client/settings/dictionary.txt", 0, 2));
        http.setServerURI(server.address());
    }

    /// What the player is told when the server answers like this.
    std::string told(const GameReply& reply) {
        server.on("/a", reply);
        // Dialogs of an earlier call would otherwise be taken for the answer to this one.
        phone.dialogs.clear();
        bool answered = false;
        // Declared after `answered` and so destroyed before it, which ends the listening while the
        // variable that the lambda refers to still exists.
        Subscriptions subscriptions;
        subscriptions.listen(http.httpResponseEvent, [&](int, const std::string&) { answered = true; });
        http.post("/a", "{}", {});
        EXPECT_TRUE(run_until([&] { return answered; }));
        return phone.asks();
    }

    desktop::GameServer server;
    Phone phone;
    HttpClient& http = HttpClient::getSingleton();
};

} // namespace

TEST_F(NetworkFailuresTest, http_failures_are_told_with_their_status) {
    // The line runs between 400 and 401: up to 400 the player hears nothing, from 401 on the
    // status is added to the message.
    for (const int status : {200, 302, 400})
        EXPECT_EQ(told({.transport = {.status = status}}), "") << status;
    for (const int status : {401, 500})
        EXPECT_EQ(told({.transport = {.status = status}}),
            text("NET_CONN_FAILED_MESSAGE") + std::to_string(status));

    http.setShowDefaultFailedMessage(false);
    EXPECT_EQ(told({.transport = {.status = 500}}), "");
}

TEST_F(NetworkFailuresTest, the_game_goes_on_after_errors_that_it_knows) {
    EXPECT_EQ(told({.errorCode = 6}), text("REC_CLIENT_NEW_VERSION_FOUND"));
    // Whether the game ends is decided when the dialog is answered, so each one must be answered
    // before the director is asked. Codes 6 and 8 let it go on, and the unknown 9 ends it.
    phone.answer(0);
    EXPECT_EQ(told({.errorCode = 8}), text("REC_CLIENT_REPEAT_SEND"));
    phone.answer(0);
    EXPECT_FALSE(engine::Director::instance().isEnding());

    EXPECT_EQ(told({.errorCode = 9}), "Unknown error (9)");
    phone.answer(0);
    EXPECT_TRUE(engine::Director::instance().isEnding());
}

TEST_F(NetworkFailuresTest, the_back_key_asks_before_the_game_ends) {
    AndroidKeypadDelegate key;
    // The refusal comes first, because `exited` must still be false after it. After the consent it
    // would be true already.
    for (const int button : {1, 0}) {
        key.keyBackClicked();
        EXPECT_EQ(phone.asks(), text("CONFIRM_EXIT_GAME"));
        phone.answer(button);
        EXPECT_EQ(phone.exited, button == 0);
    }
}

TEST_F(NetworkFailuresTest, a_known_error_without_its_text_does_not_end_the_game) {
    client().dictionary = {};
    // The wording doesn't matter without a dictionary, so the result is dropped. What counts is
    // that one dialog still appears and that answering it leaves the game running.
    told({.errorCode = 5});
    ASSERT_EQ(phone.dialogs.size(), 1u);
    phone.answer(0);
    EXPECT_FALSE(engine::Director::instance().isEnding());
}
