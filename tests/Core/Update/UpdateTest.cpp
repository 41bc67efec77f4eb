/*
 * Runs update packages against temporary directories and compares everything that is on disk
 * afterwards. The first half hands hand-written lists straight to apply_package; the second lets
 * IncrementalUpdate fetch a version and a zip from a local HTTP server and waits for its callbacks
 * in the main loop. In the packages built by the helpers, a file's content is its own id, so a
 * result shows which package file ended up where. The user store and the search paths belong to
 * the whole process, so the download tests set the one before they start and the other when they
 * are done.
 */
#include "Core/Update/IncrementalUpdate.h"
#include "Core/Update/UpdateList.h"

#include "Engine/Files/Files.h"
#include "Engine/Files/UserStore.h"
#include "Foundation/Crypto/Md5.h"
#include "Support/Files/TempDir.h"
#include "Support/Files/Zip.h"
#include "Support/MainLoop.h"
#include "desktop/Server/HttpServer.h"

#include <gtest/gtest.h>
#include <map>
#include <optional>

using namespace qelvo;

namespace {

using Contents = std::map<std::string, std::string>;

// The rows below use file type 1 for files and 0 for directories; the operators are 0 to add, 1 to
// delete and 2 to replace.
const std::string header = "id\trelative_path\tmd5\tfile_type\toperator_type\n";

std::string md5(const std::string& text) {
    Md5 digest;
    digest.append(text.data(), text.size());
    return digest.toString();
}

/// A row that places the file `id`, whose content is its own name.
std::string placing(const std::string& id, const std::string& path, const char* operation = "0") {
    return id + '\t' + path + '\t' + md5(id) + "\t1\t" + operation + '\n';
}

/// Everything below a directory. Directories have the content "/".
Contents contents(const TempDir& dir) {
    Contents result;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(dir.path())) {
        const std::string name = entry.path().lexically_relative(dir.path());
        // The "/" keeps an empty directory visible in a comparison, where it would otherwise look
        // the same as a missing one.
        result[name] = entry.is_directory() ? "/" : dir.read(name);
    }
    return result;
}

UpdateError applied(const TempDir& storage, const std::string& rows, const std::vector<std::string>& ids) {
    // Each call builds a new package, so a repeated run finds all its files again whatever the run
    // before did with them.
    TempDir package;
    package.write("updatelist.txt", header + rows);
    for (const std::string& id : ids)
        package.write(id, id);
    return apply_package(package.path(), storage.path());
}

} // namespace

TEST(UpdateList, files_and_directories_are_added_replaced_and_deleted) {
    const std::vector<std::string> ids = {"f1", "f2", "f3", "f4"};
    // The rows also cover the storage itself as a directory to add, backslashes, a leading slash
    // that still means a place inside the storage, and a file and a directory that take each
    // other's place. A digest does not matter for a deletion.
    const std::vector<std::string> rows = {"\t\t\t0\t0\n", placing("f1", "client/deep/new.txt"),
        placing("f2", "old.txt", "2"), placing("f3", "client\\windows.txt"), "\tgone.txt\tany digest\t1\t1\n",
        "\tgone\t\t0\t1\n", "\temptied/\t\t0\t2\n", "\t/fresh/dir\t\t0\t0\n", placing("f4", "was_dir", "2"),
        "\twas_file\t\t0\t2\n"};
    const Contents result = {{"client", "/"}, {"client/deep", "/"}, {"client/deep/new.txt", "f1"},
        {"old.txt", "f2"}, {"client/windows.txt", "f3"}, {"emptied", "/"}, {"fresh", "/"}, {"fresh/dir", "/"},
        {"was_dir", "f4"}, {"was_file", "/"}, {"kept.txt", "kept"}};

    // Broken off after any row, as by a killed process, the package leads to the same end when it comes
    // again.
    for (size_t done = 0; done <= rows.size(); ++done) {
        TempDir storage;
        for (const char* name : {"old.txt", "gone.txt", "gone/a/b", "emptied/a", "was_file"})
            storage.write(name, "old");
        std::filesystem::create_directory(storage.path("was_dir"));
        storage.write("kept.txt", "kept");
        std::string list;
        for (size_t i = 0; i < done; ++i)
            list += rows[i];
        // The result is left unchecked, because with `done` at 0 the list has no rows and is
        // refused.
        applied(storage, list, ids);
        for (size_t i = done; i < rows.size(); ++i)
            list += rows[i];
        // The first `done` rows now run a second time: deletions find nothing left to delete and
        // additions find their file already there, and neither may count as an error.
        EXPECT_EQ(applied(storage, list, ids), UpdateError::None);
        EXPECT_EQ(contents(storage), result) << "broken off after " << done;
    }
}

TEST(UpdateList, an_unsound_list_changes_nothing) {
    // A valid row comes first in nearly every case. If rows were applied while the list was still
    // being checked, old.txt would hold "f1" by the time the bad row was found.
    const std::string good = placing("f1", "old.txt", "2");
    const std::tuple<const char*, std::string, UpdateError> cases[] = {
        {"no rows", "", UpdateError::Files},
        {"wrong digest", good + "f2\ta.txt\t" + md5("other") + "\t1\t0\n", UpdateError::Digest},
        {"upper-case digest", good + "f2\ta.txt\tABCDEF\t1\t0\n", UpdateError::Digest},
        {"unknown operator", good + "f2\ta.txt\t" + md5("f2") + "\t1\t3\n", UpdateError::Operator},
        {"unknown type", good + "\ta\t\t5\t0\n", UpdateError::FileType},
        {"a file not in the package", good + placing("f9", "a.txt"), UpdateError::Files},
        {"one file for two places", good + placing("f1", "a.txt"), UpdateError::Files},
        {"the storage deleted", good + "\t\t\t0\t1\n", UpdateError::Files},
        {"the storage replaced", good + "\t./\t\t0\t2\n", UpdateError::Files},
        {"a file for the storage", good + placing("f2", "/"), UpdateError::Files},
        {"path outside", good + "\ta/../../old.txt\t\t1\t1\n", UpdateError::Files},
        {"path outside with backslashes", good + "\t..\\old.txt\t\t1\t1\n", UpdateError::Files},
        {"file from outside", good + placing("../f2", "a.txt"), UpdateError::Files},
    };
    for (const auto& [what, rows, error] : cases) {
        TempDir storage;
        storage.write("old.txt", "old");
        EXPECT_EQ(applied(storage, rows, {"f1", "f2"}), error) << what;
        EXPECT_EQ(contents(storage), (Contents{{"old.txt", "old"}})) << what;
    }
    EXPECT_EQ(apply_package("/missing", "/missing"), UpdateError::Files);
}

TEST(IncrementalUpdate, versions_follow_each_other_and_the_last_callback_deletes_it) {
    std::string version = "1.1";
    // The version is captured by reference, so the success callback changes what the server offers
    // next simply by assigning to it.
    desktop::HttpServer server([&](const desktop::HttpCall& call) {
        if (call.target == "/version")
            return desktop::HttpAnswer{.body = version};
        const std::string id = "id" + version;
        return desktop::HttpAnswer{
            .body = zip_of({{"updatelist.txt", header + placing(id, "client/a.txt", "2")}, {id, id}})};
    });
    TempDir caches;
    // The store is shared by the whole process, so a version noted by another test would otherwise
    // count here.
    engine::UserStore::instance().setString("downloaded-version-code", "");
    auto update = std::make_unique<IncrementalUpdate>(caches.path("update"));
    const auto next = [&] {
        update->updateVersion(server.address() + "/version", server.address() + "/package.zip");
    };

    std::vector<std::string> seen;
    update->successCallback = [&] {
        // The relative name is looked up through the search paths, so the updated directory must
        // already be among them when the callback comes.
        seen.emplace_back(engine::Files::instance().read("client/a.txt").text());
        if (version == "1.2")
            return update.reset();
        version = "1.2";
        next();
    };
    next();
    EXPECT_TRUE(run_until([&] { return !update; }));
    EXPECT_EQ(seen, (std::vector<std::string>{"id1.1", "id1.2"}));
    // Neither the zip, the list nor the package file under its id may be left behind.
    EXPECT_EQ(contents(caches),
        (Contents{{"update", "/"}, {"update/client", "/"}, {"update/client/a.txt", "id1.2"}}));
    // Later tests would otherwise search in a directory that is deleted with `caches`.
    engine::Files::instance().setSearchPaths({"."});
}

TEST(IncrementalUpdate, a_refused_package_leaves_the_files_as_they_were) {
    desktop::HttpServer server([&](const desktop::HttpCall& call) {
        // The package also brings a file that is in use, under its very name.
        return desktop::HttpAnswer{
            .body = call.target == "/version"
                        ? "1.1"
                        : zip_of({{"updatelist.txt", header + "a\tb.txt\t" + md5("other") + "\t1\t0\n"},
                              {"a", "a"}, {"old.txt", "new"}})};
    });
    TempDir caches;
    caches.write("update/old.txt", "old");
    engine::UserStore::instance().setString("downloaded-version-code", "");
    IncrementalUpdate update(caches.path("update"));
    std::optional<int> error;
    update.errorCallback = [&](int code) { error = code; };
    update.updateVersion(server.address() + "/version", server.address() + "/package.zip");
    EXPECT_TRUE(run_until([&] { return error.has_value(); }));
    EXPECT_EQ(error, 2);
    EXPECT_EQ(contents(caches), (Contents{{"update", "/"}, {"update/old.txt", "old"}}));

    // Without this the wait below would end at once on the error of the first attempt.
    error.reset();
    update.updateVersion("http://127.0.0.1:1/", "");
    EXPECT_TRUE(run_until([&] { return error.has_value(); }));
    // A failed request for the version has a code of its own, apart from the 2 of a refused
    // package.
    EXPECT_EQ(error, 6);
    engine::Files::instance().setSearchPaths({"."});
}
