/*
 * Checks how Files finds and reads files in temporary folders: search order, remembered lookups,
 * package hooks, threads and JSON. Each test makes its own Files object, so no paths or remembered
 * results pass from one to the next. Names are looked up along the search paths in order; full
 * paths are taken as they are.
 */
#include "Engine/Files/Files.h"

#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <thread>

using namespace qelvo::engine;

namespace {

Bytes bytes(std::string_view text) {
    Bytes result(text.size());
    std::copy(text.begin(), text.end(), result.data());
    return result;
}

} // namespace

TEST(Files, the_first_search_path_with_the_file_wins) {
    TempDir dir;
    dir.write("old/a.txt", "old");
    dir.write("new/a.txt", "new");
    dir.write("old/b.txt", "");
    Files files;
    // One path ends in a slash and one does not, yet both must give full paths with a single
    // slash.
    files.setSearchPaths({dir.path("new/"), dir.path("old")});

    EXPECT_EQ(files.read("a.txt").text(), "new");
    EXPECT_EQ(files.fullPath("a.txt"), dir.path("new/a.txt"));
    EXPECT_TRUE(files.read("b.txt")) << "an empty file is a file";
    EXPECT_FALSE(files.read("c.txt"));
    EXPECT_FALSE(files.read(dir.path("old"))) << "a directory is no file";
    // A name that is found nowhere comes back unchanged.
    EXPECT_EQ(files.fullPath("c.txt"), "c.txt");
    EXPECT_EQ(files.fullPath("/no/such"), "/no/such");
    // The folder of the first file goes before the search paths, which would have given new/a.txt.
    EXPECT_EQ(files.fullPathBeside(dir.path("old/sheet.json"), "a.txt"), dir.path("old/a.txt"));
    // No folder named packed exists here, so the two dots have to be resolved in the text of the
    // path.
    EXPECT_EQ(files.fullPathBeside(dir.path("packed/fire.json"), "../old/a.txt"), dir.path("old/a.txt"));
}

TEST(Files, a_directory_put_first_stands_in_the_list_once) {
    TempDir dir;
    dir.write("update/a.txt", "update");
    dir.write("a.txt", "shipped");
    Files files;
    files.setSearchPaths({dir.path(), dir.path("update")});
    EXPECT_EQ(files.read("a.txt").text(), "shipped");

    files.searchFirst(dir.path("update/"));
    EXPECT_EQ(files.read("a.txt").text(), "update");
    // Without its final slash the path equals the one already listed, so it moves to the front
    // instead of standing there twice.
    EXPECT_EQ(files.searchPaths(), (std::vector<std::string>{dir.path("update"), dir.path()}));
}

TEST(Files, changed_files_are_found_again_after_forgetting) {
    TempDir dir;
    dir.write("old/a.txt", "old");
    Files files;
    files.setSearchPaths({dir.path("new"), dir.path("old")});
    // These lookups come first so that there is something to forget: a miss for late.txt and a hit
    // in old for a.txt.
    EXPECT_FALSE(files.exists("late.txt"));
    EXPECT_EQ(files.read("a.txt").text(), "old");

    dir.write("new/late.txt", "late");
    dir.write("new/a.txt", "new");
    files.forgetFound();
    EXPECT_EQ(files.read("late.txt").text(), "late");
    EXPECT_EQ(files.read("a.txt").text(), "new");
}

TEST(Files, package_hooks_may_look_names_up_without_being_asked_again) {
    TempDir dir;
    dir.write("update/patched.txt", "patched");
    dir.write("both.txt", "loose");
    Files files;
    files.setSearchPaths({dir.path("update"), dir.path()});

    std::atomic<int> depth = 0;
    const auto entryName = [&](const std::string& name) {
        // A lookup made inside a hook must not ask the hooks again, or the two would call each
        // other without end. A depth of 2 would show it.
        EXPECT_EQ(++depth, 1);
        files.exists("client/another.txt");
        const std::string path = files.fullPath(name);
        --depth;
        // Everything below client counts as packed, and so does both.txt, which also lies loose in
        // the folder.
        return path.starts_with(dir.path("client")) || path == dir.path("both.txt");
    };
    files.setPackageHooks(
        [&](const std::string& path) { return entryName(path) ? bytes("packed") : Bytes(); }, entryName);

    const auto lookAround = [&] {
        EXPECT_EQ(files.read("client/a.txt").text(), "packed");
        EXPECT_EQ(files.fullPath("client/a.txt"), dir.path("client/a.txt"));
        // The packed file goes before the loose one of the same name. For patched.txt the hook
        // declines, and the loose file is read.
        EXPECT_EQ(files.read("both.txt").text(), "packed");
        EXPECT_EQ(files.read("patched.txt").text(), "patched");
        EXPECT_FALSE(files.read("neither.txt"));
    };
    lookAround();
    // Runs after the first round has finished, since the bar on nested questions must work on
    // another thread too.
    std::thread(lookAround).join();
}

TEST(Files, threads_read_while_the_search_paths_change) {
    TempDir dir;
    dir.write("a/x.txt", "x");
    dir.write("b/x.txt", "x");
    Files files;
    files.setSearchPaths({dir.path("a")});
    // Both folders hold the same text, so each read must succeed whichever path is set at that
    // moment; a half-changed list would show as a failed read.
    std::thread reader([&] {
        for (int i = 0; i < 500; ++i)
            EXPECT_EQ(files.read("x.txt").text(), "x");
    });
    for (int i = 0; i < 500; ++i)
        files.setSearchPaths({dir.path(i % 2 ? "a" : "b")});
    reader.join();
}

TEST(Files, json_keeps_its_order_and_rubbish_reads_as_null) {
    TempDir dir;
    dir.write("good.json", R"({"z": 1, "a": 2})");
    dir.write("bad.json", "{");
    Files files;
    files.setSearchPaths({dir.path()});
    // Sorted keys would put a first.
    EXPECT_EQ(files.readJson("good.json").begin().key(), "z");
    // Damaged and missing files both give null, so a caller cannot tell them apart by the result.
    EXPECT_TRUE(files.readJson("bad.json").is_null());
    EXPECT_TRUE(files.readJson("missing.json").is_null());
}
