/*
 * Moves scroll views by finger, by code and by their own momentum, and reads the offset after a
 * number of frames. Touches set a scroll distance, frames use it up once the finger is lifted, and
 * an offset set by code takes precedence over both. In these tests a negative y shows what lies
 * higher up in the container.
 */
#include "Engine/Controls/ScrollView.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/StageTest.h"

using namespace qelvo::engine;

namespace {

class ScrollViewTest : public StageTest {
protected:
    /// 100 × 100 points at (0, 0), showing a container of 100 × 300.
    ScrollViewTest() {
        view = create<ScrollView>(Size{100, 100});
        view->setDirection(ScrollView::Direction::vertical);
        // Within bounds the offset's y runs from 100 - 300 = -200 to 0.
        view->getContainer()->setContentSize({100, 300});
        scene->addChild(view.get());
    }
    void frames(int count) {
        for (; count > 0; --count)
            step();
    }
    float y() const { return view->getContentOffset().y; }
    /// A finger goes up or down by this in steps of 10 points, one a frame, and stays on the view.
    void pull(float way) {
        // Leaves the finger down, so a test has to lift it itself: pull(-30) drags to 40, 30 and
        // 20.
        press({50, 50});
        const float step = way > 0 ? 10 : -10;
        for (float at = step; std::abs(at) <= std::abs(way); at += step) {
            drag({50, 50 + at});
            frames(1);
        }
    }
    Ref<ScrollView> view;
};

} // namespace

TEST_F(ScrollViewTest, the_container_follows_a_finger_that_really_moves) {
    press({50, 50});
    drag({50, 40});
    EXPECT_EQ(y(), 0); // still a tap
    drag({50, 30});
    // The first 10 points are spent on telling a drag from a tap. From 40 on it follows, by 10 and
    // then 20, which makes -30, and the distance is that of the last move. The sideways part is
    // dropped, as the view is vertical.
    drag({10, 10});
    EXPECT_EQ(view->getContentOffset(), (Point{0, -30}));
    EXPECT_EQ(view->getScrollDistance(), (Point{0, -20}));
    EXPECT_TRUE(view->isDragging());
}

TEST_F(ScrollViewTest, it_coasts_more_and_more_slowly_and_stays_inside) {
    // High enough that the coasting does not end at a bound.
    view->getContainer()->setContentSize({100, 3000});
    pull(-30);
    const float released = y();
    lift({50, 20});
    frames(1);
    EXPECT_FLOAT_EQ(y() - released, -10);
    frames(1);
    // The second step is 0.95 of the first: 10 + 9.5.
    EXPECT_FLOAT_EQ(y() - released, -19.5f);
    // Without an end the steps would add up to 10 / 0.05 = 200.
    frames(200);
    // 10, 9.5, … as long as they are more than 1.
    EXPECT_NEAR(y() - released, -181, 1);
    EXPECT_EQ(view->getScrollDistance(), Point{});
}

TEST_F(ScrollViewTest, beyond_its_bounds_it_comes_back) {
    pull(40);
    EXPECT_GT(y(), 0);
    lift({50, 90});
    frames(1);
    // It comes back over several frames and doesn't jump.
    EXPECT_GT(y(), 0);
    frames(60);
    EXPECT_EQ(y(), 0);

    view->setBounces(false);
    pull(40);
    EXPECT_EQ(y(), 0);
    lift({50, 90});
}

TEST_F(ScrollViewTest, code_may_scroll_anywhere_and_a_tap_does_not_change_that) {
    // Far outside the bounds, where a released drag would be brought back. A tap must not count as
    // such a drag.
    view->setContentOffset({0, 500});
    tap({50, 50});
    frames(60);
    EXPECT_EQ(y(), 500);
}

TEST_F(ScrollViewTest, a_scroll_in_time_is_an_action_of_the_container_and_beats_coasting) {
    struct Listening : ScrollView {
        void scrollViewDidScroll() override { ++calls; }
        int calls = 0;
    };
    const Ref<Listening> listening = create<Listening>(Size{100, 100});
    listening->getContainer()->setContentSize({100, 300});
    scene->addChild(listening.get());
    // Left alone this would coast on by about 50 points a frame, so it must be dropped when the
    // timed scroll starts.
    listening->setScrollDistance({0, -50});
    listening->setContentOffsetInDuration({0, -100}, 1);
    frames(31);
    EXPECT_NEAR(listening->getContentOffset().y, -50, 0.1);
    EXPECT_GE(listening->calls, 30);
    // The scroll ends where it is, and the old distance does not come back to life.
    listening->getContainer()->stopAllActions();
    frames(60);
    EXPECT_NEAR(listening->getContentOffset().y, -50, 0.1);

    listening->setContentOffset({0, -20}, true);
    frames(12);
    EXPECT_EQ(listening->getContentOffset().y, -20);

    listening->setContentOffset({0, -90}, true);
    frames(3);
    // If the action to -90 went on, it would overwrite this offset in the next frames.
    listening->setContentOffset({0, -50}); // ends it
    frames(12);
    EXPECT_EQ(listening->getContentOffset().y, -50);
}

TEST_F(ScrollViewTest, a_finger_stops_it_and_so_does_a_scroll_distance_of_almost_nothing) {
    view->getContainer()->setContentSize({100, 3000});
    for (const bool byFinger : {true, false}) {
        view->setScrollDistance({0, -50});
        frames(2);
        const float before = y();
        if (byFinger)
            tap({50, 50});
        else
            view->setScrollDistance({1, 1});
        frames(10);
        EXPECT_EQ(y(), before);
    }
}

TEST_F(ScrollViewTest, only_what_can_be_seen_takes_touches) {
    const Ref<ScrollView> inner = create<ScrollView>(Size{100, 50});
    // Covers 250 to 300 in the container while the view shows 0 to 100, so a point inside the
    // inner view is still out of reach. At offset -200 it lies at 50 to 100.
    inner->setPosition(0, 250);
    view->getContainer()->addChild(inner.get());
    EXPECT_FALSE(inner->isWithinReach({50, 260}));
    view->setContentOffset({0, -200});
    EXPECT_TRUE(inner->isWithinReach({50, 60}));
    press({50, 60});
    EXPECT_TRUE(inner->isDragging());
    // The inner view keeps the touch to itself, or both would scroll.
    EXPECT_FALSE(view->isDragging());
    lift({50, 60});

    scene->setVisible(false);
    press({50, 60});
    EXPECT_FALSE(inner->isDragging());
    scene->setVisible(true);
}

TEST_F(ScrollViewTest, another_container_starts_at_its_corner) {
    const Ref<Node> container = create<Node>();
    container->setAnchorPoint({0.5f, 0.5f});
    container->setContentSize({100, 50});
    container->setPosition(7, 7);
    view->setContainer(container.get());
    // Its own anchor and position would put the corner at (-43, -18).
    EXPECT_EQ(container->boundingBox(), (Rect{0, 0, 100, 50}));
    // For a container lower than the view the least offset is positive: 100 - 50.
    EXPECT_EQ(view->minContainerOffset(), (Point{0, 50}));
    pull(-40);
    lift({50, 10});
    frames(60);
    EXPECT_EQ(y(), 0);
}
