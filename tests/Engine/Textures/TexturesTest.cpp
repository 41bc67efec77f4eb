/*
 * Exercises the shared texture cache and the sprite frame cache on real files in a temporary
 * folder. Pictures are told apart by their width, and a cleared premultiplied flag marks an image
 * that passed through a test's hook. Background loads decode on a worker thread and turn up in the
 * cache while the main loop runs, so tests wait for them by running that loop. Both caches and the
 * file search paths are global, so the fixture undoes its changes after each test.
 */
#include "Engine/Textures/Textures.h"

#include "Engine/Files/Files.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Support/Files/TempDir.h"
#include "Support/MainLoop.h"
#include "Support/Stage/Canvas.h"

#include <atomic>
#include <gtest/gtest.h>
#include <thread>

using namespace qelvo::engine;

namespace {

class TextureCacheTest : public testing::Test {
protected:
    // The old search paths are copied in the initializer list, before the body replaces them.
    // `folder` is declared first, so it already exists when its path is used.
    TextureCacheTest() : paths(Files::instance().searchPaths()) {
        Files::instance().setSearchPaths({folder.path()});
    }
    ~TextureCacheTest() override {
        // The hooks go first, because they capture local variables of the test body, which are
        // gone by now. Frames are dropped before the textures they point to.
        cache.setPathHook(nullptr);
        cache.setImageHook(nullptr);
        SpriteFrameCache::instance().removeAll();
        cache.removeAll();
        Files::instance().setPackageHooks(nullptr, nullptr);
        Files::instance().setSearchPaths(paths);
    }

    void picture(const char* name, int width, int height = 1) {
        ASSERT_TRUE(write_png(canvas::plain(width, height, {255, 0, 0}), folder.path(name)));
    }

    // Looks the texture up again after the wait, so callers must still check for null.
    Texture* waitFor(const char* name) {
        run_until([&] { return cache.find(name); });
        return cache.find(name);
    }

    const TempDir folder;
    const std::vector<std::string> paths;
    Textures& cache = Textures::instance();
};

TEST_F(TextureCacheTest, a_file_is_read_once_until_it_is_removed) {
    picture("a.png", 1);
    Texture* texture = cache.load("a.png");
    ASSERT_TRUE(texture);
    // Overwrites the file with a wider picture. Width 1 would mean the cached texture, and width 2
    // shows that the file was read again after the removal.
    picture("a.png", 2);
    EXPECT_EQ(cache.load("a.png"), texture);
    EXPECT_EQ(cache.load(folder.path("a.png")), texture);
    EXPECT_EQ(cache.find("a.png"), texture);

    cache.remove("a.png");
    EXPECT_FALSE(cache.find("a.png"));
    EXPECT_EQ(cache.load("a.png")->getWidth(), 2);
    EXPECT_FALSE(cache.load("missing.png"));
}

TEST_F(TextureCacheTest, textures_that_somebody_holds_survive_a_purge) {
    picture("a.png", 1);
    picture("b.png", 1);
    // The Ref is what makes this texture count as used. For b.png the returned pointer is dropped,
    // so nothing but the cache keeps it.
    const Ref<Texture> held = cache.load("a.png");
    cache.load("b.png");
    cache.removeUnused();
    EXPECT_EQ(cache.find("a.png"), held.get());
    EXPECT_FALSE(cache.find("b.png"));
}

// The path hook leads to another file, which the image hook sees; the texture keeps the name asked for.
TEST_F(TextureCacheTest, hooks_run_on_the_thread_that_decodes) {
    picture("real.png", 3);
    // Atomic because the worker writes them and the main thread reads them.
    std::atomic<std::thread::id> pathThread, imageThread;
    cache.setPathHook([&](std::string& path) {
        pathThread = std::this_thread::get_id();
        path = Files::instance().fullPath("real.png");
        return true;
    });
    cache.setImageHook([&](const std::string& path, Image& image) {
        imageThread = std::this_thread::get_id();
        EXPECT_EQ(path, folder.path("real.png"));
        // Clearing the flag leaves a trace that can be checked on the finished texture, which
        // proves that the hook's changes are kept.
        image.premultiplied = false;
    });

    cache.loadInBackground("asked.png");
    Texture* texture = waitFor("asked.png");
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->getWidth(), 3);
    EXPECT_FALSE(texture->hasPremultipliedAlpha());
    EXPECT_NE(pathThread.load(), std::this_thread::get_id());
    EXPECT_EQ(pathThread.load(), imageThread.load());

    // There is no file of this name either, so success means that the path hook also serves direct
    // loads, this time on the calling thread.
    ASSERT_TRUE(cache.load("asked too.png"));
    EXPECT_EQ(pathThread.load(), std::this_thread::get_id());
}

// While the worker decodes `name`, the main thread does something else with it.
TEST_F(TextureCacheTest, what_happens_during_a_background_load_wins) {
    picture("a.png", 1);
    picture("last.png", 1);
    const auto main = std::this_thread::get_id();
    std::atomic<bool> inside, leave;
    cache.setImageHook([&](const std::string&, Image& image) {
        // Images decoded on the main thread stay unmarked, so a cleared flag on a texture proves
        // that the worker made it.
        if (std::this_thread::get_id() == main)
            return;
        image.premultiplied = false; // marks what the worker made
        inside = true;
        while (!leave)
            std::this_thread::yield();
    });
    // Holds the worker inside the image hook while `act` runs on the main thread. `inside` tells
    // that the worker has arrived, and `leave` lets it go. last.png is queued behind a.png, so
    // once it has arrived, the outcome for a.png is settled too. `leave` stays true meanwhile, so
    // last.png passes the hook without stopping. It is removed at the end so that the next round
    // waits for a fresh load.
    const auto during = [&](auto act) {
        inside = leave = false;
        cache.loadInBackground("a.png");
        while (!inside)
            std::this_thread::yield();
        act();
        leave = true;
        cache.loadInBackground("last.png");
        ASSERT_TRUE(waitFor("last.png"));
        cache.remove("last.png");
    };

    // A purge in the middle of a load also covers the picture still being decoded: it must not
    // turn up afterwards.
    during([&] { cache.removeUnused(); });
    EXPECT_FALSE(cache.find("a.png"));

    Texture* loaded = nullptr;
    during([&] {
        // Must come before the load. That call blocks the main thread until the worker is done,
        // and the worker would spin for ever if it were not released.
        leave = true;
        loaded = cache.load("a.png"); // waits, and takes what the worker made
    });
    ASSERT_TRUE(loaded);
    EXPECT_FALSE(loaded->hasPremultipliedAlpha());
    EXPECT_EQ(cache.find("a.png"), loaded);

    // Without this removal the texture would still be cached, no decoding would start, and
    // `during` would wait for `inside` without end.
    cache.remove("a.png");
    during([&] { cache.remove("a.png"); });
    EXPECT_FALSE(cache.find("a.png"));
}

// Both hooks look paths up themselves, as the package does.
TEST_F(TextureCacheTest, pictures_in_a_package_are_found_from_the_worker) {
    picture("a.png", 5);
    const std::string content = folder.read("a.png");
    const auto isPacked = [](const std::string& name) {
        return Files::instance().fullPath(name).ends_with("packed.png");
    };
    // The lambdas capture by value, so the hooks own their copy of the bytes. No file packed.png
    // exists in the folder; its content is that of a.png, hence width 5. For other names the first
    // hook returns empty Bytes.
    Files::instance().setPackageHooks(
        [=](const std::string& name) {
            if (!isPacked(name))
                return Bytes();
            Bytes bytes(content.size());
            std::copy(content.begin(), content.end(), bytes.data());
            return bytes;
        },
        isPacked);
    cache.loadInBackground("packed.png");
    Texture* texture = waitFor("packed.png");
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->getWidth(), 5);
}

TEST_F(TextureCacheTest, a_sheet_names_the_parts_of_its_texture) {
    folder.write("sheets/run.png", "");
    picture("sheets/run.png", 8, 4);
    // The texture is 8 × 4. run_2 is rotated, so it covers 4 × 3 from (4, 1) and just fits;
    // unrotated it would reach down to 5. outside.png ends at 7 + 2 = 9, broken.png has a string
    // for a number, and nothing.png is no object. Such entries are skipped without failing the
    // sheet.
    folder.write("sheets/run.json", R"({"frames": {
        "run_1.png": {"rect": [1, 0, 2, 4], "rotated": false, "offset": [0.5, -1], "size": [6, 7]},
        "run_2.png": {"rect": [4, 1, 3, 4], "rotated": true},
        "outside.png": {"rect": [7, 0, 2, 4]},
        "broken.png": {"rect": [1, "0", 2, 4]},
        "nothing.png": 3
    }, "metadata": {"textureFileName": "run.png"}})");
    SpriteFrameCache& frames = SpriteFrameCache::instance();
    ASSERT_TRUE(frames.addSheet("sheets/run.json"));

    const SpriteFrame* first = frames.find("run_1.png");
    ASSERT_TRUE(first);
    // The texture's file name is taken relative to the folder of the sheet.
    EXPECT_EQ(first->getTexture(), cache.find("sheets/run.png"));
    EXPECT_EQ(first->getRect(), (Rect{1, 0, 2, 4}));
    EXPECT_EQ(first->getOffset(), (Point{0.5f, -1}));
    EXPECT_EQ(first->getOriginalSize(), (Size{6, 7}));
    const SpriteFrame* second = frames.find("run_2.png");
    ASSERT_TRUE(second);
    EXPECT_TRUE(second->isRotated());
    // Without a "size" entry the original size is that of the rect.
    EXPECT_EQ(second->getOriginalSize(), (Size{3, 4}));
    for (const char* bad : {"outside.png", "broken.png", "nothing.png"})
        EXPECT_FALSE(frames.find(bad)) << bad;

    // Adding a sheet again brings back missing frames, but keeps the objects of those still there,
    // so pointers to run_2 stay good.
    frames.remove("run_1.png");
    EXPECT_TRUE(frames.addSheet("sheets/run.json"));
    EXPECT_TRUE(frames.find("run_1.png"));
    EXPECT_EQ(frames.find("run_2.png"), second);

    // Another sheet takes a name over, until the first one is asked for again.
    picture("sheets/fly.png", 1);
    folder.write("sheets/fly.json",
        R"({"frames": {"run_1.png": {"rect": [0, 0, 1, 1]}}, "metadata": {"textureFileName": "fly.png"}})");
    ASSERT_TRUE(frames.addSheet("sheets/fly.json"));
    EXPECT_EQ(frames.find("run_1.png")->getTexture(), cache.find("sheets/fly.png"));
    ASSERT_TRUE(frames.addSheet("sheets/run.json"));
    EXPECT_EQ(frames.find("run_1.png")->getTexture(), cache.find("sheets/run.png"));
    EXPECT_EQ(frames.find("run_2.png"), second);

    // This is valid JSON, but an array where a sheet needs an object.
    folder.write("none.json", "[]");
    EXPECT_FALSE(frames.addSheet("none.json"));
    EXPECT_FALSE(frames.addSheet("missing.json"));
}

} // namespace
