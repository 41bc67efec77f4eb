/*
 * Checks how rows of the animation table become ordered frames, playable actions and textures. The
 * fixture writes a picture and its sheet into a temporary folder, makes that folder the only
 * search path and loads the table; the tests then ask the manager by id. Search paths and caches
 * are shared by the process, so the destructor empties or restores them.
 */
#include "Core/Represent/AnimationManager.h"

#include "Engine/Actions/Animate.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Files/Files.h"
#include "Engine/Nodes/SceneNode.h"
#include "Engine/Textures/Image.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/Canvas.h"
#include "Support/Stage/StageTest.h"

using namespace qelvo;

namespace {

TabFile table(const char* text) {
    TabFile file;
    file.read(text);
    return file;
}

/// An animation, id 3, with three frames of 1, 2 and 3 pixels, in a sheet that lists them in another order.
class AnimationTest : public engine::StageTest {
protected:
    // The old search paths must be copied before the body replaces them, or the destructor would
    // have nothing to restore.
    AnimationTest() : paths(engine::Files::instance().searchPaths()) {
        engine::Files::instance().setSearchPaths({folder.path()});
        engine::write_png(engine::canvas::plain(3, 1, {255, 0, 0}), folder.path("run.png"));
        // Sorted as plain text, run_10 would come before run_9 and the widths would be 1, 3, 2.
        // The frames must be ordered by number.
        folder.write("run.sheet", R"({"frames": {
            "run_10.png": {"rect": [0, 0, 3, 1]}, "run_9.png": {"rect": [0, 0, 2, 1]},
            "run_1.png": {"rect": [0, 0, 1, 1]}}, "metadata": {"textureFileName": "run.png"}})");
        folder.write("bare.sheet", R"({"frames": {}, "metadata": {}})");
        // Id 3 appears twice and the first row has to win. Id 4 names a sheet without frames or a
        // texture.
        TabFile animations = table("animation_id\tplist_path\tduration\n"
                                   "3\trun.sheet\t1.2\n3\tother.sheet\t5\n4\tbare.sheet\t1\n");
        manager.init(animations);
    }
    ~AnimationTest() override {
        engine::SpriteFrameCache::instance().removeAll();
        engine::Textures::instance().removeAll();
        engine::Files::instance().setSearchPaths(paths);
    }

    const TempDir folder;
    const std::vector<std::string> paths;
    AnimationManager manager;
};

} // namespace

TEST_F(AnimationTest, frames_play_in_the_order_of_their_numbers) {
    std::vector<float> widths;
    for (const auto& frame : manager.getAnimationFrames(3))
        widths.push_back(frame->getRect().width);
    EXPECT_EQ(widths, (std::vector<float>{1, 2, 3}));

    const auto animate = manager.createAnimation(3, false, false);
    // The table gives the duration of the whole animation: 1.2 seconds over 3 frames makes 0.4 for
    // each.
    EXPECT_FLOAT_EQ(animate->getAnimation()->getDelayPerFrame(), 0.4f);
    EXPECT_FLOAT_EQ(animate->getDuration(), 1.2f);
    EXPECT_EQ(manager.getAnimationTexture(3), engine::Textures::instance().find("run.png"));
}

TEST_F(AnimationTest, an_unknown_id_gives_something_empty) {
    // 0 and 99 are not in the table, and 4 has no frames. The action must still exist and survive
    // being run, looped or not, so callers need no check; the texture, by contrast, is null.
    for (const int id : {0, 4, 99}) {
        for (const bool loop : {false, true}) {
            const auto animate = manager.createAnimation(id, loop, true);
            ASSERT_TRUE(animate);
            EXPECT_TRUE(animate->getAnimation()->getFrames().empty());
            const auto sprite = engine::create<engine::Sprite>();
            scene->addChild(sprite);
            sprite->runAction(animate.get());
            play(0.1f);
        }
        EXPECT_FALSE(manager.getAnimationTexture(id));
        EXPECT_EQ(manager.getAnimationTexturePath(id), "");
    }
}

TEST_F(AnimationTest, a_crowd_does_not_move_in_step) {
    std::vector<float> widths;
    for (int i = 0; i < 40; ++i) {
        const auto sprite = engine::create<engine::Sprite>();
        scene->addChild(sprite);
        sprite->runAction(manager.createAnimation(3, true, true).get());
        // Applies the action without moving time on, so the width shows the frame a sprite starts
        // with.
        step(0);
        widths.push_back(sprite->getContentSize().width);
    }
    // With starts spread evenly over three frames, the chance that 40 sprites miss a given one is
    // (2/3)^40, about one in ten million.
    EXPECT_GT(std::ranges::count(widths, 1), 0);
    EXPECT_GT(std::ranges::count(widths, 3), 0);
}
