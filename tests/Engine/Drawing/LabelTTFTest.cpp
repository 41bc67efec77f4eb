/*
 * Checks that a label lays itself out within each setter, without waiting for a frame, and that
 * changing its text every frame allocates nothing once it has been shown.
 */
#include "Engine/Drawing/LabelTTF.h"

#include "Engine/Nodes/SceneNode.h"
#include "Support/CountAllocations.h"
#include "Support/Stage/StageTest.h"

#include <cstdio>

using namespace qelvo::engine;

namespace {

struct LabelTTFTest : StageTest {};

} // namespace

TEST_F(LabelTTFTest, the_content_size_is_right_after_every_setter) {
    auto* label = create<LabelTTF>();
    EXPECT_EQ(label->getContentSize(), Size{});
    label->setString("Level");
    const Size first = label->getContentSize();
    EXPECT_GT(first.width, 0);
    label->setFontSize(44);
    const Size large = label->getContentSize();
    EXPECT_NEAR(large.width, first.width * 2, 5);
    label->setFontName("Helvetica");
    EXPECT_NE(label->getContentSize().width, large.width);
    label->setDimensions({300, 0});
    // A height of 0 leaves that side to the text; only the width is fixed.
    EXPECT_EQ(label->getContentSize(), (Size{300, large.height}));
    EXPECT_TRUE(dynamic_cast<Sprite*>(static_cast<Node*>(label)));
}

TEST_F(LabelTTFTest, a_counter_that_runs_every_frame_allocates_nothing) {
    // All ten digits are shown in a first step before counting starts, so what they need is there
    // already. The numbers that follow have six digits at most, and each differs from the one
    // before.
    auto* label = create<LabelTTF>("0123456789", "Helvetica-Bold", 22.f);
    label->enableShadow({1.5f, -1.5f});
    scene->addChild(label);
    step();
    const size_t before = allocation_count;
    for (int i = 0; i < 100; ++i) {
        char text[16];
        std::snprintf(text, sizeof text, "%d", i * 7919);
        label->setString(text);
        step();
    }
    EXPECT_EQ(allocation_count - before, 0u);
}
