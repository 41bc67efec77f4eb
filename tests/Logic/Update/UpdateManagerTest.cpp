/*
 * Runs the update manager against a local game server and a simulated phone, from the first
 * request to the files on disk. A check asks the server for versions, puts a question to the
 * player, downloads and applies the packages in order, and reports its steps through events. The
 * fixture records those events in happened and the byte counts in progress. The tests choose the
 * server's replies, answer the dialogs by button number, and compare events, texts, stored
 * versions and files. Manager and store are singletons, so the fixture resets the stored versions
 * before each test.
 */
#include "Logic/Update/UpdateManager.h"

#include "Core/Protocols/HttpClient.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Logic/GameMain/Dialogs.h"
#include "Logic/Shortcuts.h"
#include "Support/Files/UpdatePackage.h"
#include "Support/Files/Zip.h"
#include "Support/MainLoop.h"
#include "Support/Phone.h"
#include "Support/Stage/StageTest.h"
#include "desktop/Server/GameServer.h"
#include "desktop/Server/Updates.h"

#include <gmock/gmock.h>

using namespace qelvo;
using desktop::GameReply;
using testing::ElementsAre;

namespace {

// Button numbers in the dialogs that offer both.
constexpr int quit = 0, retry = 1;

class UpdateManagerTest : public engine::StageTest {
protected:
    UpdateManagerTest() {
        phone.writeSettings(server.address());
        // The store outlasts a test. A version left there without its files would make the next
        // check begin with a complaint about lost files.
        store.setString("current-version-code", "");
        store.setString("downloaded-version-code", "");
        subscriptions.listen(updates.onUpdateStarted, [this] { happened.push_back("started"); });
        subscriptions.listen(updates.onUpdateFinished, [this] { happened.push_back("finished"); });
        subscriptions.listen(
            updates.onVersionChanged, [this](const std::string& version) { happened.push_back(version); });
        subscriptions.listen(updates.onUpdateProgress, [this](long long done, long long total) {
            progress = {done, total};
        });
    }
    // Looks at the last event alone, so happened has to be cleared before a second check;
    // otherwise the old end would count.
    bool finished() const { return !happened.empty() && happened.back() == "finished"; }

    /// Waits for the next dialog, which has to say the text of this key.
    void expectDialog(const char* key) {
        EXPECT_TRUE(run_until([this] { return !phone.dialogs.empty(); })) << key;
        EXPECT_EQ(phone.asks(), text(key));
        // A missing text could be empty on both sides and so compare equal; this check rules that
        // out.
        EXPECT_NE(phone.asks(), "") << key;
    }
    void start() { EXPECT_TRUE(updates.checkUpdate()); }
    /// Up to the question whether to download.
    void startDownload() {
        start();
        EXPECT_TRUE(run_until([this] { return !phone.dialogs.empty(); }));
        phone.answer(0);
    }
    std::string read(const char* file) { return std::string(engine::Files::instance().read(file).text()); }

    desktop::GameServer server;
    Phone phone;
    UpdateManager& updates = UpdateManager::getSingleton();
    engine::UserStore& store = engine::UserStore::instance();
    std::vector<std::string> happened;
    std::pair<long long, long long> progress;
    // Declared last and so destroyed first: the listeners are gone before the members they write
    // to.
    Subscriptions subscriptions;
};

} // namespace

TEST_F(UpdateManagerTest, versions_are_applied_one_after_the_other) {
    const std::string first = update_package({{"client/news.txt", "first"}, {"client/kept.txt", "kept"}});
    const std::string second = update_package({{"client/news.txt", "second"}});
    offer_updates(server, {{"1.0.1", {.body = first}}, {"1.0.2", {.body = second}}});

    startDownload();
    ASSERT_TRUE(run_until([this] { return finished(); }));
    // The first version is the one the application came with. Each package then announces its own
    // version once it is applied, and a single start and finish enclose them all.
    EXPECT_THAT(happened, ElementsAre("1.0.0", "started", "1.0.1", "1.0.2", "finished"));
    // The total covers both packages together, so the progress runs once from 0 to the end and
    // doesn't begin again for the second.
    EXPECT_EQ(progress.second, static_cast<long long>(first.size() + second.size()));
    EXPECT_EQ(progress.first, progress.second);
    EXPECT_EQ(read("client/news.txt"), "second");
    EXPECT_EQ(read("client/kept.txt"), "kept");
    EXPECT_EQ(updates.getCurrentVersion(), "1.0.2");

    happened.clear();
    start();
    ASSERT_TRUE(run_until([this] { return finished(); }));
    // When nothing is new, the check ends without a question and without "started".
    EXPECT_THAT(happened, ElementsAre("1.0.2", "finished"));
}

TEST_F(UpdateManagerTest, a_bad_package_is_refused_and_a_good_one_taken_afterwards) {
    const std::string good = update_package({{"client/news.txt", "good"}});
    // Each package is wrong in one way: a listed path that leads out of the directory, a digest of
    // other data, a zip entry that leads out, no zip at all, half a transfer, and a missing file.
    // The message tells at which stage it was refused.
    const std::tuple<const char*, desktop::HttpAnswer, const char*> cases[] = {
        {"path outside",
            {.body = update_package_with_row("f1\t../../out.txt\t" + md5_of("data") + "\t1\t0", "f1")},
            "UPDATE_FILE_IO_ERROR"},
        {"wrong digest", {.body = update_package_with_row("f1\ta.txt\t" + md5_of("other") + "\t1\t0", "f1")},
            "UPDATE_FILE_MD_ERROR"},
        {"name outside", {.body = zip_of({{"../../out.txt", "data"}})}, "UPDATE_UNZIP_ERROR"},
        {"no zip", {.body = "rubbish"}, "UPDATE_UNZIP_ERROR"},
        {"cut off", {.body = good, .cutAfter = good.size() / 2}, "UPDATE_NET_ERROR"},
        {"missing", {.status = 404}, "UPDATE_NET_ERROR"},
    };
    for (const auto& [what, package, message] : cases) {
        SCOPED_TRACE(what);
        offer_updates(server, {{"1.0.1", package}});
        startDownload();
        expectDialog(message);
        EXPECT_EQ(updates.getCurrentVersion(), "1.0.0");
        // From caches/update, "../../out.txt" leads to the phone's directory itself. One level
        // less would end in caches, so both places are checked.
        EXPECT_FALSE(phone.dir.has("out.txt") || phone.dir.has("caches/out.txt"));

        phone.answer(0);
        expectDialog("UPDATE_VERSION_FAILED");
        // The good package has the same version number as the bad one, so a retry that used the
        // earlier download again would fail.
        offer_updates(server, {{"1.0.1", {.body = good}}});
        phone.answer(retry);
        ASSERT_TRUE(run_until([this] { return !phone.dialogs.empty(); }));
        phone.answer(0);
        ASSERT_TRUE(run_until([this] { return finished(); }));
        EXPECT_EQ(read("client/news.txt"), "good");

        happened.clear();
        // The version and its files have to go together. Files without a version would bring up
        // the message for outdated resources in the next round.
        store.setString("current-version-code", "");
        std::filesystem::remove_all(phone.dir.path("caches/update"));
    }
}

TEST_F(UpdateManagerTest, files_that_do_not_fit_the_stored_version_are_cleared) {
    server.on("/update/update", GameReply{.body = R"({"ret":0,"update":false})"});
    // Stored version, whether files are there, and the message expected. Version and files must
    // both be present or both be absent; a version below the application's own 1.0.0 is refused
    // even with files.
    const std::tuple<const char*, bool, const char*> cases[] = {
        {"0.9.12", true, "UPDATE_VERSION_INFO_FAILED"}, // from before the application was replaced
        {"1.0.1", false, "UPDATE_RESOURCE_LOSE"},
        {"", true, "UPDATE_RESOURCE_OUTOFDATE"},
        {"1.0.1", true, nullptr},
        {"", false, nullptr},
    };
    for (const auto& [version, hasFiles, message] : cases) {
        happened.clear();
        store.setString("current-version-code", version);
        // Set in each round, so that the check below can see it being cleared.
        store.setString("downloaded-version-code", "1.0.5");
        std::filesystem::remove_all(phone.dir.path("caches/update"));
        if (hasFiles)
            phone.dir.write("caches/update/a.txt", "old");

        start();
        if (message) {
            expectDialog(message);
            phone.answer(0);
            EXPECT_EQ(updates.getCurrentVersion(), "1.0.0");
            EXPECT_FALSE(phone.dir.has("caches/update"));
            // Its package lay in that directory.
            EXPECT_EQ(store.getString("downloaded-version-code"), "");
        }
        // After the cleaning the check goes on by itself and asks nothing more.
        EXPECT_TRUE(run_until([this] { return finished(); })) << version << hasFiles;
        EXPECT_TRUE(phone.dialogs.empty());
    }
}

TEST_F(UpdateManagerTest, the_server_can_send_clients_away) {
    // The reply, its message, and whether the first button ends the application. The last case is
    // the exception: after that error the player stays in.
    const std::tuple<GameReply, const char*, bool> cases[] = {
        {{.body = R"({"ret":4})"}, "MARKET_NOT_SUPORT", true},
        {{.body = R"({"ret":5})"}, "MARKET_VERIFY_VERSION", true},
        {{.body = R"({"ret":6})"}, "CLIENT_MARKET_NOT_SUPORT", true},
        {{.body = R"({"ret":1,"download_url":"http://x/"})"}, "APP_VERSION_TOO_LOWER", true},
        {{.body = R"({"ret":0,"update":true})"}, "UPDATE_VERSION_LIST_FAILED", true},
        {{.body = "rubbish"}, "UPDATE_REQUEST_FAILED", true},
        {{.errorCode = 3}, "REC_CLIENT_VERSION_UNSUPPORT", true},
        {{.errorCode = 1}, "REC_SERVER_INTERANL_ERROR", false},
    };
    for (const auto& [reply, message, quits] : cases) {
        server.on("/update/update", reply);
        start();
        expectDialog(message);
        phone.answer(quit);
        EXPECT_EQ(engine::Director::instance().isEnding(), quits) << message;
        phone.dialogs.clear();
        // Undoes the ending, for the last case expects that the application isn't ending.
        engine::Director::instance().shutDown();
    }
    // One reply carried a download address, but choosing to quit must not open it.
    EXPECT_TRUE(phone.openedUrls.empty());

    // The same reply with ret 1 once more; this time the second button opens its address.
    server.on("/update/update", std::get<0>(cases[3]));
    start();
    expectDialog("APP_VERSION_TOO_LOWER");
    phone.answer(1);
    EXPECT_THAT(phone.openedUrls, ElementsAre("http://x/"));
}

TEST_F(UpdateManagerTest, a_silent_server_can_be_asked_again) {
    server.on("/update/update", GameReply{.transport = {.status = 503}});
    start();
    ASSERT_TRUE(run_until([this] { return !phone.dialogs.empty(); }));
    // The HTTP status is put after the text, so the player sees which error it was.
    EXPECT_EQ(phone.asks(), text("NET_CONN_FAILED_MESSAGE") + "503");

    // With ret 7 the reply brings its own text. The check finishes while that dialog is still
    // unanswered.
    server.on("/update/update", GameReply{.body = R"({"ret":7,"title":"News","content":"Moved"})"});
    phone.answer(retry);
    ASSERT_TRUE(run_until([this] { return finished(); }));
    EXPECT_EQ(phone.asks(), "Moved");
    EXPECT_FALSE(updates.isZoneCodeExist());
}

TEST_F(UpdateManagerTest, nothing_starts_without_its_settings) {
    // These settings lack the server's address. Files remembers where it found things, so it has
    // to forget that before the new settings count.
    phone.dir.write("own/client/properties/settings.properties", "market_type = test\n");
    engine::Files::instance().forgetFound();
    EXPECT_FALSE(updates.checkUpdate());
    phone.writeSettings(server.address());
    // Without a directory for the downloads the check refuses to start, even though the settings
    // are complete again.
    phone.facts["getCachesDir"] = "";
    EXPECT_FALSE(updates.checkUpdate());
    phone.facts["getCachesDir"] = phone.dir.path("caches");
}

TEST_F(UpdateManagerTest, a_check_whose_reply_is_dropped_offers_to_try_again) {
    // A redirect, a reply with a cipher_code other than 0, and a cipher text that gives no usable
    // reply. They go out as raw HTTP answers, in place of the server's usual wrapping.
    const desktop::HttpAnswer dropped[] = {
        {.status = 302},
        {.body = R"({"cipher_code":1,"zip_type":0,"cipher_msg":"no"})"},
        {.body = R"({"cipher_code":0,"zip_type":1,"cipher_type":2,"cipher_text":"AAAA"})"},
    };
    for (const desktop::HttpAnswer& answer : dropped) {
        happened.clear();
        server.on("/update/update", GameReply{.transport = answer});
        start();
        expectDialog("UPDATE_REQUEST_FAILED");
        // A dropped reply must lead to one dialog, not to one from each layer that notices it.
        ASSERT_EQ(phone.dialogs.size(), 1u);

        server.on("/update/update", GameReply{.body = R"({"ret":0,"update":false})"});
        phone.answer(retry);
        ASSERT_TRUE(run_until([this] { return finished(); }));
    }
}
