/*
 * Checks two caches that count the users of a file and let it go with the last one.
 */
#include "Engine/Files/Files.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/Caches/TabFileCache.h"
#include "Foundation/Caches/TextureCache.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/Canvas.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(TextureCache, a_picture_stays_loaded_until_its_last_user_is_gone) {
    TempDir dir;
    engine::Files::instance().setSearchPaths({dir.path()});
    ASSERT_TRUE(engine::write_png(engine::canvas::plain(1, 1, {255, 0, 0}), dir.path("a.png")));
    auto& loaded = engine::Textures::instance();
    ASSERT_TRUE(loaded.load("a.png"));

    TextureCache cache;
    // Nobody has taken a reference yet, so this does nothing, and the picture loaded directly
    // stays. Later the second of two unrefs removes it from the engine's textures.
    cache.unref("a.png");
    EXPECT_TRUE(loaded.find("a.png"));
    cache.ref("a.png");
    cache.ref("a.png");
    cache.unref("a.png");
    EXPECT_TRUE(loaded.find("a.png"));
    cache.unref("a.png");
    EXPECT_FALSE(loaded.find("a.png"));
}

TEST(TabFileCache, users_of_a_table_share_it) {
    TempDir dir;
    engine::Files::instance().setSearchPaths({dir.path()});
    dir.write("pets.txt", "id\n7\n");

    TabFileCache cache;
    std::shared_ptr<TabFile> first, second;
    // A failed lookup must not leave an entry behind, which the next line checks.
    EXPECT_FALSE(cache.tryFindWithRef(first, "missing.txt"));
    EXPECT_FALSE(cache.exist("missing.txt"));
    EXPECT_TRUE(cache.tryFindWithRef(first, "pets.txt"));
    EXPECT_TRUE(cache.tryFindWithRef(second, "pets.txt"));
    EXPECT_EQ(first, second);
    // The heading line "id" is not counted as a row.
    EXPECT_EQ(first->getRowSize(), 1u);

    // Two lookups made two users. The first removal leaves one and returns false, the second drops
    // the entry and returns true, and the third finds nothing.
    EXPECT_FALSE(cache.tryRemoveWithUnref("pets.txt"));
    EXPECT_TRUE(cache.tryRemoveWithUnref("pets.txt"));
    EXPECT_FALSE(cache.tryRemoveWithUnref("pets.txt"));
}
