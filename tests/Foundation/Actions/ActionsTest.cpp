/*
 * Runs chains of builder steps on two nodes and measures how long they take and what they leave
 * behind. A chain is put together first and does nothing until `runAction`; then the fixture steps
 * the director's action manager by hand, 1/60 of a second at a time, so no real time passes. Most
 * chains end in a function that sets `called`, which stops the stepping.
 */
#include "Engine/Actions/Actions.h"
#include "Engine/Actions/ActionManager.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/Node.h"
#include "Foundation/Actions/Action.h"
#include "Foundation/Actions/CallFuncLambda.h"
#include "Foundation/Actions/VisibleRect.h"

#include <gtest/gtest.h>

using namespace qelvo;
using engine::Node;
using engine::Ref;

namespace {

// The two nodes get no parent or scene, so the fixture resumes and cleans them up itself. Cleaning
// up in the destructor matters because leftover actions may hold functions that refer to the
// fixture or to locals of the test.
class BuilderTest : public testing::Test {
protected:
    BuilderTest() {
        node->resume();
        other->resume();
    }
    ~BuilderTest() override {
        node->cleanup();
        other->cleanup();
        engine::empty_autorelease_pool();
    }

    /// Runs frames until `done` or ten seconds have passed. Returns the seconds.
    template<class Done> float secondsUntil(Done done) {
        // The first step has length 0, so n frames make n - 1 sixtieths: 91 frames return 1.5
        // seconds. `done` is asked before each step. At the limit of 600 frames the result is 599
        // / 60, about 9.98.
        int frames = 0;
        for (; !done() && frames < 600; ++frames)
            engine::Director::instance().actions().step(frames == 0 ? 0 : 1 / 60.f);
        return static_cast<float>(frames - 1) / 60;
    }

    Ref<Node> node = Ref<Node>::adopt(new Node), other = Ref<Node>::adopt(new Node);
    bool called = false;
    std::function<void(Node*)> call = [this](Node*) { called = true; };
    std::function<bool()> wasCalled = [this] { return called; };
};

} // namespace

TEST_F(BuilderTest, a_code_step_calls_its_function_also_when_copied_and_may_replace_it) {
    int calls = 0;
    auto* step = CallFuncLambda::create([&] { ++calls; });
    auto* changing = CallFuncLambda::create(7);
    // The function replaces itself and then reads `big`, which works only if the running function
    // is kept alive until it returns. `step` and its clone add 1 each, and `changing` adds 100 on
    // its first run and nothing on its second, which makes 102.
    changing->setFunction([&calls, changing, big = std::string(100, 'x')] {
        changing->setFunction({});
        calls += static_cast<int>(big.size());
    });
    node->runAction(engine::sequence({CallFuncLambda::create(7), step, step->clone(), changing, changing}));
    secondsUntil([&] { return node->numberOfRunningActions() == 0; });
    EXPECT_EQ(calls, 102);
}

TEST_F(BuilderTest, frames_and_seconds_count_as_the_device_says) {
    // 30 frames are half a second at 60 a second, plus one second.
    Action(node.get()).delay(FPS(30)).delay(Seconds(1)).fireFunction(call).runAction();
    EXPECT_NEAR(secondsUntil(wasCalled), 1.5f, 0.02f);
}

TEST_F(BuilderTest, one_builder_waits_for_another) {
    Action waiting(node.get());
    // The waiting chain starts first, so it is already waiting when the notice comes. It goes on
    // about ten frames later: 1 + 0.167 seconds.
    waiting.wait().fireFunction(call).runAction();
    Action(other.get()).delay(Seconds(1)).notify(waiting).runAction();
    EXPECT_NEAR(secondsUntil(wasCalled), 1 + 10 / 60.f, 0.04f);
}

TEST_F(BuilderTest, an_animation_ends_the_one_before_it_on_the_same_node) {
    // Neither animation ever ends by itself, yet the chain goes on, since the async steps do not
    // wait. One action left on `other` shows that the second animation replaced the first.
    Action(node.get())
        .asyncPlayAnimate(other.get(), engine::repeat_forever(engine::move_by(1, {1, 0})))
        .delay(FPS(1))
        .asyncPlayAnimate(other.get(), engine::repeat_forever(engine::move_by(1, {0, 1})))
        .fireFunction(call)
        .runAction();
    secondsUntil(wasCalled);
    EXPECT_EQ(other->numberOfRunningActions(), 1u);
    EXPECT_NE(other->getActionByTag(0x7FFFFFFD), nullptr);
}

TEST_F(BuilderTest, an_animation_can_be_waited_for_on_either_node) {
    Action(node.get())
        .syncPlayAnimate(node.get(), engine::delay(1))
        .syncPlayAnimate(other.get(), engine::delay(1))
        .fireFunction(call)
        .runAction();
    EXPECT_NEAR(secondsUntil(wasCalled), 2 + 10 / 60.f, 0.06f);
}

TEST_F(BuilderTest, what_turns_or_plays_goes_on_until_the_step_that_ends_it) {
    engine::NodeAction* drift = engine::repeat_forever(engine::move_by(1, {60, 0}));
    Action(node.get())
        .beginRotate(1, 90, 5)
        .asyncPlayAnimate(node.get(), drift)
        .delay(Seconds(1))
        .endRotate(5)
        .delay(Seconds(1))
        .stopAnimate(drift)
        .runAction();
    // `drift` repeats for ever, so no running actions after 2 seconds means that `stopAnimate`
    // ended it. It moved 60 a second for both seconds, to x = 120. The turn lasted for the first
    // second only, hence 90 degrees.
    EXPECT_NEAR(secondsUntil([&] { return node->numberOfRunningActions() == 0; }), 2, 0.04f);
    EXPECT_NEAR(node->getRotation(), 90, 4);
    EXPECT_NEAR(node->getPosition().x, 120, 3);
}

TEST_F(BuilderTest, flips_and_tilts_wait_for_their_turn_and_only_sprites_flip) {
    const auto sprite = Ref<engine::Sprite>::adopt(new engine::Sprite);
    Action(node.get())
        .delay(FPS(1))
        .setFlipX(true)
        .setFlipY(sprite.get(), true)
        .setRotationX(10)
        .setRotationY(20)
        .fireFunction(call)
        .runAction();
    // No frame has run yet, so the setters have only been queued. `setFlipX` without a target is
    // meant for the plain node: it changes nothing there and does not stop the chain.
    EXPECT_FALSE(sprite->isFlipY());
    secondsUntil(wasCalled);
    EXPECT_FALSE(sprite->isFlipX());
    EXPECT_TRUE(sprite->isFlipY());
    EXPECT_EQ(node->getRotationX(), 10);
    EXPECT_EQ(node->getRotationY(), 20);
}

TEST_F(BuilderTest, a_bullet_faces_its_target_and_reports_the_hit) {
    BulletAction bullet(node.get(), engine::delay(9));
    bullet.setTarget(1, {0, 0}); // where it is: no direction to face
    EXPECT_EQ(node->getRotation(), 0);
    bullet.setTarget(1, {100, 100});
    // Rotation counts clockwise, so facing up and to the right is -45 degrees.
    EXPECT_FLOAT_EQ(node->getRotation(), -45);
    bullet.fire([&](const engine::Point& target, Node* hit) {
        called = target == hit->getPosition() && hit == node.get();
    });
    // The flight takes the sum of both targets' times, 1 + 1 seconds, even though the first target
    // lies where the node already is. The animation of 9 seconds does not hold it up.
    EXPECT_NEAR(secondsUntil(wasCalled), 2, 0.02f);
}

// The first use of VisibleRect fixes its values, here for 960 × 640, and the change to 100 × 100
// no longer reaches them. Any earlier use in the same process would fix other numbers and fail
// this test.
TEST(VisibleRect, is_worked_out_once) {
    engine::Director::instance().setFrameSize({960, 640});
    EXPECT_EQ(VisibleRect::center(), (engine::Point{480, 320}));
    engine::Director::instance().setFrameSize({100, 100});
    EXPECT_EQ(VisibleRect::leftTop(), (engine::Point{0, 640}));
    EXPECT_EQ(VisibleRect::rightCenter(), (engine::Point{960, 320}));
    engine::Director::instance().setFrameSize({1136, 640});
}
