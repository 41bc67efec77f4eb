/*
 * Checks how values travel between UserStore's memory and its file: setters change the open store,
 * flush() writes the file, and a second store opened on the same path shows what really arrived
 * there. Each test works in its own temporary folder, so a store starts without a file unless the
 * test has put damaged text there beforehand.
 */
#include "Engine/Files/UserStore.h"

#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>
#include <sys/stat.h>

using qelvo::engine::UserStore;

TEST(UserStore, flushed_values_come_back_and_only_the_owner_may_read_them) {
    TempDir dir;
    UserStore store;
    store.open(dir.path("store.json"));
    EXPECT_TRUE(store.getBool("X3", true));
    store.setString("X2", "tökén");
    store.setBool("X3", false);
    store.setInt("X6", -2);
    EXPECT_FALSE(dir.has("store.json"));
    EXPECT_TRUE(store.flush());

    UserStore later;
    later.open(dir.path("store.json"));
    EXPECT_EQ(later.getString("X2"), "tökén");
    EXPECT_FALSE(later.getBool("X3", true));
    EXPECT_EQ(later.getInt("X6"), -2);
    EXPECT_EQ(later.getInt("X2", 7), 7) << "a text is no number";

    struct stat info;
    ASSERT_EQ(stat(dir.path("store.json").c_str(), &info), 0);
    // The mask strips the file type bits from st_mode; 0600 leaves reading and writing to the
    // owner.
    EXPECT_EQ(info.st_mode & 0777, 0600u);
}

TEST(UserStore, a_failed_flush_says_so_and_keeps_the_old_file) {
    TempDir dir;
    UserStore store;
    store.open(dir.path("store.json"));
    store.setString("key", "old");
    ASSERT_TRUE(store.flush());

    // A directory in the way of the fresh file.
    dir.write("store.json.new/x", "");
    store.setString("key", "new");
    EXPECT_FALSE(store.flush());
    UserStore later;
    later.open(dir.path("store.json"));
    // The failed flush left the old text on disk, while the first store still holds the new one in
    // memory.
    EXPECT_EQ(later.getString("key"), "old");

    std::filesystem::remove_all(dir.path("store.json.new"));
    EXPECT_TRUE(store.flush()) << "the change is still waiting";
}

TEST(UserStore, a_damaged_file_counts_as_empty) {
    TempDir dir;
    dir.write("store.json", "{\"X1\": ");
    UserStore store;
    store.open(dir.path("store.json"));
    EXPECT_EQ(store.getString("X1", "none"), "none");
}
