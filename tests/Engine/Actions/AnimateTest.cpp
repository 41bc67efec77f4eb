/*
 * Steps sprite animations by hand and reads the frame on show from the width of the texture
 * rectangle. Each test frame has a width of its own and needs no texture, so the width minus 1 is
 * the frame's index, and -1 means that nothing has been shown. As with other actions, the first
 * pass counts no time. The cases cover endless, counted, empty and advanced animations, alone and
 * inside sequences.
 */
#include "Engine/Actions/Animate.h"
#include "Engine/Actions/ActionManager.h"
#include "Engine/Actions/Actions.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

class AnimateTest : public testing::Test {
protected:
    AnimateTest() { sprite->resume(); }
    ~AnimateTest() override {
        sprite->stopAllActions();
        empty_autorelease_pool();
    }

    /// Frame i is i + 1 points wide.
    static Animation* frames(int count, float delay, unsigned loops) {
        std::vector<Ref<SpriteFrame>> frames;
        for (int i = 0; i < count; ++i)
            frames.push_back(autoreleased(new SpriteFrame(nullptr, {0, 0, static_cast<float>(i + 1), 1})));
        return autoreleased(new Animation(std::move(frames), delay, loops));
    }
    static void pass(float dt) { Director::instance().actions().step(dt); }
    int frame() const { return static_cast<int>(sprite->getTextureRect().width) - 1; }

    Ref<Sprite> sprite = create<Sprite>();
};

} // namespace

TEST_F(AnimateTest, an_endless_animation_runs_alone_and_again_after_a_delay) {
    const Ref<Animate> animation = create<Animate>(frames(3, 0.1f, Animation::endless));
    // The same object is started twice, first at once and then behind a delay of 20 passes, during
    // which the rectangle must stay empty.
    for (const float wait : {0.f, 2.f}) {
        sprite->setTextureRect({});
        sprite->stopAllActions();
        sprite->runAction(sequence({delay(wait), animation.get()}));
        pass(0);
        for (int i = 0; i < static_cast<int>(wait * 10); ++i) {
            EXPECT_EQ(frame(), -1);
            pass(0.1f);
        }
        for (int i = 0; i < 7; ++i) {
            EXPECT_EQ(frame(), i % 3) << i;
            pass(0.1f);
        }
        // A very long pass must not end an endless animation.
        pass(1000);
    }
    EXPECT_EQ(sprite->numberOfRunningActions(), 1u);
}

TEST_F(AnimateTest, a_finite_one_ends_on_its_last_frame_after_all_rounds) {
    sprite->runAction(animate(frames(3, 0.1f, 2)));
    pass(0);
    // Two rounds of three frames last 0.6 seconds; the second 2 at the end shows that the last
    // frame stays.
    for (const int expected : {0, 1, 2, 0, 1, 2, 2}) {
        EXPECT_EQ(frame(), expected);
        pass(0.1f);
    }
    EXPECT_EQ(sprite->numberOfRunningActions(), 0u);
}

TEST_F(AnimateTest, without_frames_it_neither_shows_nor_hangs) {
    for (const unsigned loops : {1u, Animation::endless}) {
        bool reached = false;
        sprite->runAction(sequence({animate(frames(0, 0, loops)), call([&] { reached = true; })}));
        sprite->runAction(repeat_forever(animate(frames(0, 0, loops))));
        pass(0);
        pass(1);
        // One empty round is over at once and lets the sequence go on, while an endless one never
        // does.
        EXPECT_EQ(reached, loops == 1);
    }
    EXPECT_EQ(frame(), -1);
}

TEST_F(AnimateTest, one_that_is_set_forward_begins_part_way_through) {
    struct Later : Animate {
        void startWithTarget(Node* target) override {
            Animate::startWithTarget(target);
            // With 0.1 seconds a frame, 0.15 lies within frame 1. The pass below adds no time,
            // being the first.
            elapsed_ = 0.15;
        }
    };
    sprite->runAction(create<Later>(frames(3, 0.1f, Animation::endless)));
    pass(1);
    EXPECT_EQ(frame(), 1);
}
