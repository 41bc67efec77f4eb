/*
 * Checks how game files are read, with or without encryption, and how the helpers for files and
 * directories treat awkward cases. Each test works in its own TempDir, but engine::Files is one
 * shared instance, so the reading tests must point its search path at their directory first. The
 * disk helpers take full paths and don't depend on that search path.
 */
#include "Foundation/IO/File/Files.h"

#include "Engine/Files/Files.h"
#include "Foundation/Crypto/Ciphers.h"
#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// Reads a game file from `dir`, which also holds the resource password.
std::string game_file(const TempDir& dir, const char* name) {
    // The line break after the password is not part of the key.
    dir.write("client/settings/crypto/resource.key", "qorvu.mendl.zap\n");
    engine::Files::instance().setSearchPaths({dir.path()});
    // Starting at 99 shows whether the size is written even when the file doesn't exist and the
    // result is empty.
    unsigned long size = 99;
    std::string data = files::getFileData(name, "r", &size);
    EXPECT_EQ(size, data.size());
    return data;
}

} // namespace

TEST(GameFile, marked_data_is_deciphered_and_all_else_comes_as_it_is) {
    TempDir dir;
    // AES-128-ECB under the 15 characters of the password and one zero byte, made with another program.
    dir.write("marked.txt", "6zPMGBJQtDqV92HdPBLelCPM+hU4qrD2pZgEtvX3zkc=@#*crypto*#@");
    // Line breaks and blanks within the Base64 and before the mark are ignored.
    // simple_base64_decode alone would stop at the first of them.
    dir.write("lines.txt", "6zPMGBJQtDqV92HdPBLelCPM\r\n +hU4qrD2pZgEtvX3zkc=\n@#*crypto*#@");
    dir.write("damaged.txt", "%%%@#*crypto*#@");
    dir.write("zeros.txt", std::string_view("a\0b\0", 4));
    // This lacks the first character of the mark, so it counts as plain text.
    dir.write("short.txt", "#*crypto*#@");
    EXPECT_EQ(game_file(dir, "marked.txt"), "id\tname\n1\tFoxling\n");
    EXPECT_EQ(game_file(dir, "lines.txt"), "id\tname\n1\tFoxling\n");
    EXPECT_EQ(game_file(dir, "damaged.txt"), "");
    EXPECT_EQ(game_file(dir, "zeros.txt"), std::string_view("a\0b\0", 4));
    EXPECT_EQ(game_file(dir, "short.txt"), "#*crypto*#@");
    EXPECT_EQ(game_file(dir, "missing.txt"), "");

    unsigned long size = 0;
    std::filesystem::remove_all(dir.path("client"));
    // The reads above have already looked the password up, so the shared instance has to forget
    // its findings after the directory is deleted.
    engine::Files::instance().forgetFound();
    EXPECT_EQ(files::getFileData("marked.txt", "r", &size), "") << "without the password";
}

TEST(FilesOnDisk, directories_come_and_go_with_everything_in_them) {
    TempDir dir, outside;
    outside.write("kept.txt", "kept");
    // The path is given without its leading slash and with a trailing one, and the directories
    // still appear under the root. create_dir, by contrast, makes a single level and fails if the
    // parent is absent.
    files::resursionCreateDir(dir.path("a/b/c").substr(1) + "/");
    EXPECT_TRUE(files::is_directory(dir.path("a/b/c")));
    EXPECT_FALSE(files::create_dir(dir.path("x/y")));

    dir.write("a/b/c/.DS_Store", "");
    // A .DS_Store file doesn't count as content, and a directory that doesn't exist counts as
    // empty too.
    EXPECT_TRUE(files::is_directory_empty(dir.path("a/b/c")));
    EXPECT_FALSE(files::is_directory_empty(dir.path("a")));
    EXPECT_TRUE(files::is_directory_empty(dir.path("missing")));
    EXPECT_FALSE(files::rm(dir.path("a")));

    std::filesystem::create_symlink(outside.path(), dir.path("a/link"));
    // This removes the directory itself as well as its content. The link inside must be deleted as
    // a link: following it would destroy kept.txt outside.
    EXPECT_TRUE(files::clear_directory(dir.path("a")));
    EXPECT_FALSE(files::exist(dir.path("a")));
    EXPECT_EQ(outside.read("kept.txt"), "kept");
    EXPECT_FALSE(files::clear_directory(dir.path("a")));
}

TEST(FilesOnDisk, a_file_that_cannot_be_moved_stays_whole) {
    TempDir dir;
    dir.write("from.txt", "new");
    dir.write("to.txt", "old");
    EXPECT_FALSE(files::move(dir.path("from.txt"), dir.path("missing/to.txt")));
    // Copying a file onto itself is refused, since opening it for writing could empty it before it
    // is read.
    EXPECT_FALSE(files::copy(dir.path("from.txt"), dir.path("from.txt")));
    EXPECT_EQ(dir.read("from.txt"), "new");
    EXPECT_TRUE(files::move(dir.path("from.txt"), dir.path("to.txt")));
    EXPECT_EQ(dir.read("to.txt"), "new");
    EXPECT_FALSE(dir.has("from.txt"));
    // The source is gone by now, so the move must fail without touching the existing target.
    EXPECT_FALSE(files::move(dir.path("from.txt"), dir.path("to.txt")));
    EXPECT_EQ(dir.read("to.txt"), "new");
}

TEST(FilesOnDisk, a_missing_file_has_no_size) {
    TempDir dir;
    dir.write("five.txt", "12345");
    EXPECT_EQ(files::length(dir.path("five.txt")), 5u);
    // A length of 0 can mean an empty or an absent file; get_file_size tells them apart with -1.
    EXPECT_EQ(files::length(dir.path("missing")), 0u);
    EXPECT_EQ(files::get_file_size(dir.path("missing")), -1);
    EXPECT_EQ(files::remove_file(dir.path("missing")), -1);
}
