#pragma once

#include "Engine/Base/Geometry.h"

#include <gtest/gtest.h>

#include <functional>

namespace qelvo::engine {

class Node;
class SceneNode;

/// Base for tests that let the engine run: an empty scene of 1136 × 640 stands on stage, nothing is drawn,
/// and time passes only when the test says so: `scene->addChild(node); node->runAction(move_to(1, {10, 0}));
/// play(1); EXPECT_EQ(node->getPosition(), ...)`
class StageTest : public testing::Test {
protected:
    StageTest();
    ~StageTest() override;

    /// One frame. The game's timers see the same time pass.
    void step(float dt = 1.f / 60);
    /// One frame of 0 s, the first step of new actions, then frames of about 1/60 s until this time has
    /// passed.
    void play(float seconds);
    /// As far as `done` asks, or 10 s: false then.
    bool playUntil(const std::function<bool()>& done);

    /// Replaces the scene and lets the change happen.
    void show(SceneNode* scene);

    // One finger, in design points. Each call is told to the handlers at once.
    void press(Point at);
    void drag(Point to);
    void lift(Point at);
    void tap(Point at);

    SceneNode* const scene; // lives as long as the test, also while another one is shown
};

} // namespace qelvo::engine
