/*
 * Takes the login from the title to the base camp against real local servers, with the Java side's
 * platform answering for the account. The settings file names the server that hands out the zones,
 * the zones name the server that takes the login, and the profile in the store decides whether the
 * player is asked at all. Requests are answered in real time, so tests wait for replies or for
 * what they lead to and then look at windows, scenes, the stored profile and the calls that the
 * server has noted.
 */
#include "Logic/Scenes/LoginScene.h"
#include "BuildPaths.h"

#include "Core/Protocols/HttpClient.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/Subscriptions.h"
#include "Foundation/Time/Times.h"
#include "Logic/Client.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Player/Player.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Login/UIAppleLogin.h"
#include "Support/Files/TempDir.h"
#include "Support/GameTime.h"
#include "Support/JavaTest.h"
#include "Support/MainLoop.h"
#include "desktop/Server/GameServer.h"

#include <algorithm>
#include <atomic>
#include <nlohmann/json.hpp>

using namespace qelvo;
using desktop::GameCall;
using desktop::GameReply;
using desktop::GameServer;
using engine::Point;
using nlohmann::json;

namespace {

// Places in the design's coordinates where the tests tap. They have to follow if the windows are
// laid out anew.
constexpr Point startButton{568, 184};
constexpr Point girl{748, 340}, beginButton{568, 78};

/// A login window in front of real servers and the Java side's platform, where everybody is "desktop".
class LoginSceneTest : public JavaTest {
protected:
    LoginSceneTest() {
        // Must be written before the first login scene, which gets the address of the zone list
        // from here.
        files.write("client/properties/settings.properties", "zone_server = " + server.address());
        // The temporary directory stands first, so the settings and the key that are written there
        // win over those of the built content.
        engine::Files::instance().setSearchPaths({files.path(), BUILD_DIR "/content"});
        engine::UserStore::instance().open(files.path("store"));
        HttpClient::getSingleton().setEncryptType(HttpClient::EncryptType::None);

        client.dictionary.open("client/settings/dictionary.txt", 0, 2);
        client.imagePathConfig.init();
        client.uiSystem.init();
        client.sceneManager.insert<LoginScene>("login")->enterEvent +=
            [this](Scene& scene) { scene.setUIRootNode(client.uiSystem.getUIRootNode()); };
        // An empty scene in place of the real camp. Reaching it is the sign that a login has
        // succeeded.
        client.sceneManager.insert<Scene>("basecamp");
        playOn(server);
        // Counts the replies to all requests. answered() builds on this number.
        subscriptions.listen(
            HttpClient::getSingleton().httpResponseEvent, [this](int, const std::string&) { ++replies; });
    }
    ~LoginSceneTest() override {
        // Client and director are shared by all tests of the process, so scenes, windows, ticking
        // and the clock have to be cleared here, or the next test would start with them.
        engine::Director::instance().shutDown();
        client.tickRequestServer.stopTick();
        client.sceneManager.removeAll();
        client.uiSystem.removeAll();
        times::reset();
    }

    /// The zones "east" and, recommended, "west" are both on this server.
    void playOn(GameServer& games) {
        // Only the port and the public key come from `games`. The list itself is always served by
        // the fixture's own server, so one server can hand out zones that lie on another.
        const std::string address = games.address();
        json list = json::array();
        for (const std::string zone : {"east", "west"})
            list.push_back({{"zone_code", zone}, {"ip", "127.0.0.1"},
                {"port", std::stoi(address.substr(address.rfind(':') + 1))}, {"name", "Zone " + zone},
                {"channel", ""}, {"prior", zone == "west"}});
        zoneList = json{{"ret", 0}, {"list", list}}.dump();
        server.on("/zone_list", GameReply{.body = zoneList});

        // The client encrypts its login with this key, so it must be that of the server on which
        // the zones are.
        std::ifstream key(games.publicKeyPath());
        files.write(
            "client/settings/crypto/rsa_public.key", std::string{std::istreambuf_iterator<char>(key), {}});
    }

    /// Somebody who was here before.
    static void remember(const std::string& zone, UserProfile::LoginType type) {
        // Goes into the store and not into the client, so the scene has to read it like the
        // profile of an earlier run.
        UserProfile profile;
        profile.setZoneCode(zone);
        profile.setLastLoginType(type);
        profile.save();
    }
    static UserProfile profile() {
        UserProfile profile;
        profile.open();
        return profile;
    }

    void go(const char* scene) { client.sceneManager.switchTo(scene); }
    /// Waits for so many more replies, and for what they lead to.
    bool answered(int count) {
        // The goal is fixed when the call begins: with 3 replies so far, answered(2) waits for the
        // fifth. Replies that came before don't count.
        const bool all = wait([this, end = replies + count] { return replies >= end; });
        frames(5);
        return all;
    }
    /// Frames in real time, since servers answer in it.
    bool wait(const std::function<bool()>& done) {
        return run_until([&] {
            step();
            return done();
        });
    }
    void frames(int count) {
        // The count lives in the lambda, hence mutable, and is lowered after each step, so
        // frames(2) ends with the third step, when it falls below 0.
        wait([count]() mutable { return --count < 0; });
    }
    std::vector<GameCall> calls(const std::string& path) const {
        std::vector<GameCall> calls = server.calls();
        std::erase_if(calls, [&path](const GameCall& call) { return call.path != path; });
        return calls;
    }
    size_t logins() const { return calls("/player/login").size(); }

    Client& client = Client::getSingleton();
    TempDir files;
    GameServer server;
    std::string zoneList;
    int replies = 0;
    // Stands last and is therefore destroyed first, so no listener can count up `replies` after it
    // has gone.
    Subscriptions subscriptions;
};

} // namespace

TEST_F(LoginSceneTest, a_newcomer_taps_through_to_the_base_camp) {
    // A ret of 1 says that this account has no player yet, which leads to the choice of a hero
    // instead of the camp.
    server.on("/player/login", GameReply{.body = R"({"ret": 1})"});
    server.on("/player/create",
        GameReply{.body = R"({"ret": 0, "login_token": "T", "player_id": 9007199254740993})"});
    server.on("/next", GameReply());

    go("login");
    ASSERT_TRUE(answered(1));
    EXPECT_EQ(logins(), 0u) << "nobody has asked for one";
    tap(startButton);
    ASSERT_TRUE(wait([this] { return client.uiSystem.isWndOpening("login"); }));
    EXPECT_TRUE(client.player.getIsPlayerFirstLogin());
    tap(girl);
    tap(beginButton);
    ASSERT_TRUE(wait([this] { return client.sceneManager.getRunningSceneName() == "basecamp"; }));
    EXPECT_FALSE(client.uiSystem.isWndOpening("login"));
    EXPECT_FALSE(client.uiSystem.isWndOpening("apple_login"));

    HttpClient::getSingleton().post("/next", "{}", {});
    ASSERT_TRUE(wait([this] { return calls("/next").size() == 1; }));
    // Taken only now, when all three requests have arrived. at() fails the test by an exception if
    // one of them is missing.
    const GameCall login = calls("/player/login").at(0), create = calls("/player/create").at(0),
                   next = calls("/next").at(0);
    constexpr int rsa = 1, aes = 2;
    EXPECT_EQ(login.cipherType, rsa);
    EXPECT_EQ(create.cipherType, rsa);
    // Nothing was remembered, so the zone is the recommended "west". The key sent along is the one
    // that later requests are encrypted with, which is why this request itself uses RSA.
    const json account = {{"quick_login", 1}, {"open_id", "desktop"}, {"open_token", "secret-desktop"},
        {"zone_code", "west"}, {"aes_key", HttpClient::getSingleton().getAESPassword()}};
    EXPECT_EQ(json::parse(login.body), account);
    // Creating the hero repeats the whole account and adds only the gender and the platform.
    json girlsAccount = account;
    girlsAccount.update({{"gender", 1}, {"platform_id", "1"}});
    EXPECT_EQ(json::parse(create.body), girlsAccount);
    EXPECT_EQ(next.cipherType, aes);
    EXPECT_EQ(next.loginToken, "T");
    // This is 2^53 + 1, the first whole number that a double can't hold. An id that passed through
    // one would arrive as ...992.
    EXPECT_EQ(next.playerId, 9007199254740993);
    EXPECT_EQ(next.requestTime, 1);
}

TEST_F(LoginSceneTest, who_was_here_before_is_logged_in_without_a_question) {
    server.on("/player/login", GameReply{.body = R"({"ret": 0})"});
    // "east" is remembered while "west" is recommended, so the check below shows that the
    // remembered zone wins.
    remember("east", UserProfile::AccountLogin);
    go("login");
    ASSERT_TRUE(wait([this] { return client.sceneManager.getRunningSceneName() == "basecamp"; }));
    EXPECT_EQ(json::parse(calls("/player/login").at(0).body)["zone_code"], "east");
    EXPECT_EQ(profile().getLastLoginType(), UserProfile::AccountLogin);
    EXPECT_EQ(profile().getZoneName(), "Zone east");
}

TEST_F(LoginSceneTest, a_zone_that_has_gone_needs_a_new_choice) {
    // "north" isn't in the list. The recommended zone must not take its place silently: no login
    // is sent, and the profile stays as it was.
    remember("north", UserProfile::QuickLogin);
    go("login");
    ASSERT_TRUE(answered(1));
    EXPECT_EQ(logins(), 0u);
    EXPECT_EQ(profile().getZoneCode(), "north");
}

TEST_F(LoginSceneTest, refusals_end_as_their_codes_say) {
    constexpr auto quick = UserProfile::QuickLogin, none = UserProfile::NoLogin;
    // For each code: whether a message appears, which kind of login stays in the profile, and how
    // often the zone list is fetched. Codes 3 and 7 forget the login, and code 6 fetches the zones
    // again.
    constexpr struct {
        int ret;
        bool message;
        UserProfile::LoginType remembered;
        int zoneLists;
    } cases[] = {{3, false, none, 1}, {5, true, quick, 1}, {6, true, quick, 2}, {7, true, none, 1},
        {9, true, quick, 1}, {10, true, quick, 1}};

    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.ret);
        // The server keeps its calls over all cases, so only the difference tells what this one
        // has sent.
        const size_t before = logins();
        server.on("/player/login", GameReply{.body = json{{"ret", expected.ret}}.dump()});
        remember("west", quick);
        go("login");
        // The zone lists and one login: for code 6 that makes 2 + 1 = 3 replies.
        ASSERT_TRUE(answered(expected.zoneLists + 1));
        EXPECT_EQ(client.uiSystem.isWndOpening("msg_box"), expected.message);
        EXPECT_EQ(profile().getLastLoginType(), expected.remembered);
        // The token must go exactly where the kind of login is forgotten, since either one alone
        // would be a half-remembered account.
        EXPECT_EQ(profile().getOpenToken().empty(), expected.remembered == none);
        EXPECT_EQ(logins(), before + 1);
        EXPECT_TRUE(client.uiSystem.isWndOpening("apple_login"));

        client.uiSystem.closeWnd("msg_box");
        // The step carries out the change of scene, so that the next round enters the login anew
        // with the profile just remembered.
        go("basecamp");
        step();
    }
}

TEST_F(LoginSceneTest, a_refused_hero_leads_back_to_the_login) {
    server.on("/player/login", GameReply{.body = R"({"ret": 1})"});
    for (const int ret : {3, 7}) {
        server.on("/player/create", GameReply{.body = json{{"ret", ret}}.dump()});
        remember("west", UserProfile::QuickLogin);
        go("login");
        ASSERT_TRUE(wait([this] { return client.uiSystem.isWndOpening("login"); }));
        // Begins without choosing a hero first, so the refusal answers the one that is selected at
        // the start.
        tap(beginButton);
        ASSERT_TRUE(answered(1));
        EXPECT_FALSE(client.uiSystem.isWndOpening("login")) << ret;
        EXPECT_TRUE(client.uiSystem.isWndOpening("apple_login"));

        client.uiSystem.closeWnd("msg_box");
        go("basecamp");
        step();
    }
}

TEST_F(LoginSceneTest, a_busy_zone_is_asked_ever_less_often_until_the_player_looks_for_another) {
    server.on("/player/login", GameReply{.body = R"({"ret": 2})"});
    // One entry for each request sent, true if it shows the player that the game is busy.
    std::vector<bool> busySigns;
    subscriptions.listen(
        HttpClient::getSingleton().requestSentEvent, [&](bool busy, bool) { busySigns.push_back(busy); });
    test::GameTime time;
    const auto loginsWithin = [&](int seconds) {
        const size_t before = logins();
        for (; seconds > 0; --seconds) {
            time.pass(1);
            // After each second every request sent so far must have its reply. Otherwise the
            // game's clock would run ahead of the real server and the pauses couldn't be measured.
            EXPECT_TRUE(wait([this, &busySigns] { return replies == std::ssize(busySigns); }));
        }
        return logins() - before;
    };

    remember("east", UserProfile::QuickLogin);
    go("login");
    ASSERT_TRUE(answered(3)); // the zones, the login and its repeat
    EXPECT_EQ(loginsWithin(4), 0u);
    EXPECT_EQ(loginsWithin(2), 1u);
    // From here on the server fails instead of saying that it is busy. The pauses must go on
    // growing and not start over.
    server.on("/player/login", GameReply{.transport = {.status = 500}});
    EXPECT_EQ(loginsWithin(8), 0u);
    EXPECT_EQ(loginsWithin(50), 2u); // after pauses of 10 and 20 seconds
    // One a minute, so the pause has stopped growing. Doubling on from 40 seconds would give only
    // about four.
    EXPECT_EQ(loginsWithin(600), 10u);
    // As many as were sent before the pauses began, so the repeats in the background don't disturb
    // the player.
    EXPECT_EQ(std::ranges::count(busySigns, true), 3);

    client.uiSystem.getWnd<UIAppleLogin>("apple_login")->chooseZoneCallback();
    EXPECT_EQ(loginsWithin(120), 0u);
}

TEST_F(LoginSceneTest, a_late_reply_does_not_bring_the_player_to_the_zone_that_he_has_left) {
    // Atomic because the server's handler runs beside the test's own thread. `asked` says that a
    // login has arrived, and `left` holds back the reply.
    std::atomic<bool> asked = false, left = false;
    server.on("/player/login", [&](const GameCall& call) {
        const std::string zone = json::parse(call.body)["zone_code"];
        asked = true;
        left.wait(false);
        // The zone comes back as the token, so the list `entered` shows whose reply the client has
        // followed.
        return GameReply{.body = json{{"ret", 0}, {"login_token", zone}}.dump()};
    });
    std::vector<std::string> entered;
    subscriptions.listen(client.player.onLoginLoaded,
        [&entered] { entered.push_back(HttpClient::getSingleton().getLoginToken()); });

    remember("east", UserProfile::QuickLogin);
    go("login");
    ASSERT_TRUE(wait([&] { return asked.load(); }));
    // The zones are numbered from 0 in the order of the list, so 1 is "west".
    client.uiSystem.getWnd<UIAppleLogin>("apple_login")->quickLoginCallback(1);
    frames(5);
    left = true;
    left.notify_all();
    ASSERT_TRUE(wait([this] { return client.sceneManager.getRunningSceneName() == "basecamp"; }));
    // Both logins have reached the server, so the reply for "east" really was on its way and not
    // just never asked for.
    ASSERT_TRUE(wait([this] { return logins() == 2; }));
    frames(5);
    EXPECT_EQ(entered, std::vector<std::string>{"west"});
}

TEST_F(LoginSceneTest, asking_for_the_zones_again_does_not_lead_a_login_astray) {
    // A second server for the zones, while the list stays on the first. Where a login arrives
    // shows which address it was sent to.
    GameServer games;
    games.on("/player/login", GameReply{.body = R"({"ret": 10})"});
    playOn(games);
    go("login");
    ASSERT_TRUE(answered(1));
    // A title may have buttons for both.
    auto* title = client.uiSystem.getWnd<UIAppleLogin>("apple_login");
    title->authLoginCallback(0);
    title->retryZoneCallback(); // before the platform has answered
    ASSERT_TRUE(wait([&] { return !games.calls().empty(); }));
    EXPECT_EQ(calls("/zone_list").size(), 2u);
    // A login that had lost its zone over the new list could have come here, to the server of the
    // list.
    EXPECT_EQ(logins(), 0u);
}

TEST_F(LoginSceneTest, zones_that_come_too_late_leave_the_next_scene_alone) {
    remember("west", UserProfile::QuickLogin);
    // A list that arrives late and a failure that arrives late must both leave the new scene
    // alone, without a window and without a login.
    for (const int status : {200, 500}) {
        std::atomic<bool> asked = false, left = false;
        server.on("/zone_list", [&](const GameCall&) {
            asked = true;
            left.wait(false);
            return GameReply{.body = zoneList, .transport = {.status = status}};
        });
        go("login");
        ASSERT_TRUE(wait([&] { return asked.load(); }));

        // The scene is left while its request is still held by the server, and the two frames let
        // the change happen before the reply is let go.
        go("basecamp");
        frames(2);
        left = true;
        left.notify_all();
        // The reply does reach the client, so the checks below aren't passed merely because
        // nothing came. It also shows that the handler no longer needs the two atomics of this
        // round.
        ASSERT_TRUE(answered(1));
        EXPECT_FALSE(client.uiSystem.isWndOpening("apple_login")) << status;
        EXPECT_EQ(logins(), 0u);
    }
}
