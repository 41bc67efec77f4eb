/*
 * Tests the settings window, which the fixture opens from the base camp, and the gift code window
 * behind its first row. Rows are tapped by index in the order in which titles lists them. What was
 * set is read from a newly opened profile, and gift codes go over HTTP to a small server started
 * within the test.
 */
#include "Core/Profile/UserProfile.h"
#include "Core/Protocols/HttpClient.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Files/UserStore.h"
#include "Engine/Input/TextInput.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UICellBase.h"
#include "MainScreenTest.h"
#include "Support/MainLoop.h"
#include "desktop/Server/GameServer.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;

class SettingTest : public MainScreenTest {
protected:
    SettingTest() {
        // The store is a file of the test's own. It is opened before the window, so that reading
        // and saving settings both use it.
        engine::UserStore::instance().open(files.path("store.json"));
        tapOn("onClickBtnSettings");
    }

    static std::vector<std::string> titles() {
        std::vector<std::string> texts;
        // Visits only the cells in view, so the list shows what the player sees without scrolling.
        part<UITableView>("tabview").refreshCellInViewportWithFunc([&](UICellBase* cell) {
            texts.push_back(dynamic_cast<engine::LabelTTF&>(*cell->getMember("lblTitle")).getString());
        });
        return texts;
    }
    void tapRow(unsigned index) {
        engine::Node* row = part<UITableView>("tabview").cellAtIndex(index);
        ASSERT_TRUE(row);
        tap(world_rect(row).center());
        play(0.4f);
    }
    // Opened anew at each call, so the checks see what has been stored and not what the window
    // remembers.
    static UserProfile profile() {
        UserProfile profile;
        profile.open();
        return profile;
    }
};

TEST_F(SettingTest, an_account_has_nothing_to_bind) {
    EXPECT_THAT(titles(),
        ElementsAre("Gift code", "Music", "Sounds", "Switch account", "Feedback", "Daily sign-in", "News"));
}

TEST_F(SettingTest, music_and_sound_are_remembered) {
    tapRow(1);
    EXPECT_FALSE(profile().isMusicOn());
    EXPECT_TRUE(profile().isSoundOn());
    tapRow(2);
    EXPECT_FALSE(profile().isSoundOn());
    tapRow(1);
    tapRow(2);
    EXPECT_TRUE(profile().isMusicOn());
    EXPECT_TRUE(profile().isSoundOn());
}

TEST_F(SettingTest, it_closes_once_its_halves_are_out) {
    // Not tapOn, which would let half a second pass: the window is still open after 0.2 seconds
    // and closed after 0.4.
    tap(world_rect(part("onClickBtnClose")).center());
    play(0.2f);
    EXPECT_TRUE(ui.isWndOpening("setting"));
    play(0.2f);
    EXPECT_FALSE(ui.isWndOpening("setting"));
}

TEST_F(SettingTest, a_gift_code_closes_its_window_once_the_server_takes_it) {
    desktop::GameServer server;
    HttpClient::getSingleton().setServerURI(server.address());
    int replies = 0;
    auto& replied = HttpClient::getSingleton().httpResponseEvent;
    const int listener = replied + [&](int, const std::string&) { ++replies; };

    tapRow(0);
    tapOn("layerEditBox");
    engine::Director::instance().textInput().type("GIFT");
    tapOn("onClickBtn");
    EXPECT_TRUE(server.calls().empty()) << "too short";

    // Typed into the field that is still open, so the code becomes "GIFT-2026".
    engine::Director::instance().textInput().type("-2026");
    server.on("/carnival/request_cdkey", desktop::GameReply{.body = R"({"ret":1})"});
    tapOn("onClickBtn");
    EXPECT_TRUE(server.calls().empty()) << "typing alone doesn't enable the button";
    tapOn("layerEditBox");
    // Enter ends the typing and also sends the code, as the button isn't tapped again before the
    // first reply.
    engine::Director::instance().textInput().enter();
    // The reply comes over a real connection, so the test waits for the count to rise instead of a
    // fixed time.
    EXPECT_TRUE(run_until([&] { return replies == 1; }));
    EXPECT_EQ(server.calls().back().body, R"({"cdkey":"GIFT-2026"})");
    EXPECT_TRUE(ui.isWndOpening("exchange_code"));

    // The same code is sent again, now by the button. A "ret" of 1 left the window open for
    // another try, and 0 closes it.
    server.on("/carnival/request_cdkey", desktop::GameReply{.body = R"({"ret":0})"});
    tapOn("onClickBtn");
    EXPECT_TRUE(run_until([&] { return replies == 2; }));
    EXPECT_FALSE(ui.isWndOpening("exchange_code"));
    replied.removeEventListener(listener);
}
