/*
 * Runs AssetManager against a local HTTP server that answers /version with a version text and
 * other targets with a zip package. The fixture's update() starts the manager and runs the main
 * loop until onError or onSuccess ends it, then returns the error, or nothing on success. A new
 * version is downloaded into the storage folder and unpacked, and that folder comes first in the
 * search paths. Tests alter the version, the package or the source before they call update().
 */
#include "Engine/Network/AssetManager.h"

#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Support/Files/TempDir.h"
#include "Support/Files/Zip.h"
#include "Support/MainLoop.h"
#include "desktop/Server/HttpServer.h"

#include <atomic>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo::engine;
using qelvo::desktop::HttpAnswer;
using qelvo::desktop::HttpCall;
using qelvo::desktop::HttpServer;
using testing::ElementsAre;
using Error = AssetManager::Error;

namespace {

/// A server that offers one version, and an owner who waits for the end of each update.
class AssetManagerTest : public testing::Test, public AssetManager::Delegate {
protected:
    AssetManagerTest() {
        // UserStore is shared by the process, so each test begins with 1.0 in use and no package
        // noted from an earlier one.
        UserStore::instance().setString("current-version-code", "1.0");
        UserStore::instance().setString("downloaded-version-code", "");
    }
    ~AssetManagerTest() { Files::instance().setSearchPaths({"."}); }

    /// Empty on success.
    std::optional<Error> update() {
        ended = false;
        manager->update(source);
        EXPECT_TRUE(run_until([this] { return ended; }));
        return error;
    }

    void end(std::optional<Error> how) {
        error = how;
        ended = true;
        // atEnd is emptied before it runs, so it can start another update or delete the manager,
        // and the next end does not repeat it.
        if (atEnd)
            std::exchange(atEnd, nullptr)();
    }
    void onError(Error how) override { end(how); }
    void onSuccess() override { end({}); }
    void onProgress(int percent) override { progress.push_back(percent); }

    std::string version = "1.1";
    HttpAnswer package{
        .body = zip_of({{"updatelist.txt", "list"}, {"images/a.png", std::string(300'000, 'a')}})};
    std::atomic<int> downloads = 0;
    // The handler uses version, package and downloads, which are declared before the server and so
    // outlive it. Requests for the version return early and are not counted.
    HttpServer server{[this](const HttpCall& call) {
        if (call.target == "/version")
            return HttpAnswer{.body = version};
        ++downloads;
        return package;
    }};

    TempDir storage;
    AssetManager::Source source{.versionUrl = server.address() + "/version",
        .packageUrl = server.address() + "/1.1.zip",
        .storagePath = storage.path()};
    std::function<void()> atEnd;
    bool ended = false;
    std::optional<Error> error;
    std::vector<int> progress;
    // Declared last and so destroyed first, while the server, the storage folder and the fields
    // its callbacks write to still exist.
    std::unique_ptr<AssetManager> manager = std::make_unique<AssetManager>(*this);
};

} // namespace

TEST_F(AssetManagerTest, unpacks_a_new_version_in_front_of_all_other_files) {
    EXPECT_EQ(update(), std::nullopt);
    EXPECT_EQ(Files::instance().read("updatelist.txt").text(), "list");
    EXPECT_EQ(storage.read("images/a.png").size(), 300'000u);
    EXPECT_FALSE(storage.has("downloaded-package.zip"));
    EXPECT_EQ(progress.back(), 100);
    EXPECT_EQ(UserStore::instance().getString("current-version-code"), "1.0") << "left to the caller";
    EXPECT_EQ(UserStore::instance().getString("downloaded-version-code"), "");
}

TEST_F(AssetManagerTest, version_in_use_is_not_fetched_but_its_files_come_first) {
    version = "1.0";
    EXPECT_EQ(update(), Error::NoNewVersion);
    EXPECT_EQ(downloads, 0);
    EXPECT_EQ(Files::instance().searchPaths().front(), storage.path());
}

TEST_F(AssetManagerTest, package_cut_off_in_the_middle_is_fetched_anew) {
    package.cutAfter = package.body.size() / 2;
    EXPECT_EQ(update(), Error::Network);
    // Half a package must not stay behind, or a later update could take it for a whole one.
    EXPECT_TRUE(std::filesystem::is_empty(storage.path()));

    package.cutAfter = std::string::npos;
    EXPECT_EQ(update(), std::nullopt);
}

TEST_F(AssetManagerTest, package_downloaded_before_an_interruption_is_not_fetched_again) {
    storage.write("downloaded-package.zip", package.body);
    // Matches the version that the server offers, 1.1, so the package already in the folder is
    // used and nothing is downloaded.
    UserStore::instance().setString("downloaded-version-code", "1.1");
    EXPECT_EQ(update(), std::nullopt);
    EXPECT_EQ(downloads, 0);
    EXPECT_TRUE(storage.has("updatelist.txt"));
}

TEST_F(AssetManagerTest, bad_packages_and_places_are_refused) {
    const std::string good = package.body;
    std::string damaged = good;
    // Flips a single bit, so the sizes and offsets in the archive stay as they were.
    damaged[damaged.find("updatelist.txt") + 15] ^= 0x04; // the first letter packed behind the name
    // In the first three packages the entry a comes ahead of the bad path, so unpacking that
    // checked entry by entry would leave it behind.
    for (const std::string& body :
        {zip_of({{"a", ""}, {"../outside", ""}}), zip_of({{"a", ""}, {"b/../../outside", ""}}),
            zip_of({{"a", ""}, {"/tmp/outside", ""}}), std::string("no zip"), damaged}) {
        package.body = body;
        EXPECT_EQ(update(), Error::Uncompress);
        EXPECT_FALSE(storage.has("a")) << "a package is checked before anything is written";
        EXPECT_FALSE(storage.has("../outside"));
        EXPECT_FALSE(storage.has("downloaded-package.zip")) << "the next update downloads it anew";
    }

    package.body = good;
    source.maxBytes = 100'000; // enough for the package, too little for its files
    source.unpackPath = storage.path("files");
    // The files come to 300,004 bytes, above the limit of 100,000, and not even the folder for
    // them may be left.
    EXPECT_EQ(update(), Error::Uncompress);
    EXPECT_FALSE(storage.has("files"));
    source.maxBytes = 100;
    // Now the package itself is longer than the limit of 100, which counts as a failed download
    // and not as a failure to unpack.
    EXPECT_EQ(update(), Error::Network);

    source.storagePath = storage.path("missing");
    // maxBytes is still 100, yet the error is about the file, which cannot be created in a missing
    // folder.
    EXPECT_EQ(update(), Error::CreateFile);
    package.status = 404;
    source.storagePath = storage.path();
    EXPECT_EQ(update(), Error::Network);
}

TEST_F(AssetManagerTest, owner_starts_the_next_version_or_deletes_the_manager_when_one_ends) {
    atEnd = [this] {
        // The fixture's update() waits on this flag, so clearing it keeps the loop running until
        // the second update has ended as well. One download for 1.1 and one for 1.2 make the 2
        // below.
        ended = false;
        version = "1.2";
        manager->update(source);
    };
    EXPECT_EQ(update(), std::nullopt);
    EXPECT_EQ(downloads, 2);

    version = "1.3";
    // Deletes the manager from within its own callback; what update() reads afterwards belongs to
    // the fixture.
    atEnd = [this] { manager.reset(); };
    EXPECT_EQ(update(), std::nullopt);
}

TEST_F(AssetManagerTest, deleted_in_the_middle_of_a_download_it_ends_at_once_and_reports_nothing) {
    package.never = true;
    manager->update(source);
    // Waits until the request for the package has reached the server, so the manager is deleted
    // while the answer is still outstanding.
    EXPECT_TRUE(run_until([this] { return downloads == 1; }));
    manager.reset();
    run_until([] { return true; });
    EXPECT_FALSE(ended);
}
