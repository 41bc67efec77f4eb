/*
 * Covers three kinds of nodes: a layout that lines up its children, a group that fades its whole
 * subtree, and a layer that is dragged and zoomed by fingers. The first two are set up through
 * add() and read back directly. The zoom tests feed numbered fingers into the touch dispatcher,
 * since a pinch needs several at once, and count the ends of moves and zooms. Finger positions are
 * in world coordinates, so the layer's own position and scale enter into the expected results.
 */
#include "Engine/Director/Director.h"
#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchDispatcher.h"
#include "Logic/UI/Layers/UIAutoLayout.h"
#include "Logic/UI/Layers/UINodeRGBA.h"
#include "Logic/UI/Layers/UIZoomLayer.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Node;
using engine::Point;
using engine::Rect;
using engine::Size;
using testing::ElementsAre;

struct NodesTest : WindowTest {
    template<class N = Node> N* add(Node* parent, Point position = {}, Size size = {}) {
        auto* node = engine::create<N>();
        node->setPosition(position);
        node->setContentSize(size);
        parent->addChild(node);
        return node;
    }
};

TEST_F(NodesTest, children_line_up_in_a_column_or_a_row) {
    auto* layout = add<UIAutoLayout>(scene);
    // Only the side across the direction keeps this size: a column is 200 wide and as high as its
    // children together, a row 50 high and as wide as they are.
    layout->setOriginSize({200, 50});
    std::vector<Node*> children;
    for (const float height : {40.f, 60.f, 20.f})
        children.push_back(add(layout, {7, 7}, {30, height}));
    const auto places = [&] {
        std::vector<Point> found;
        for (const Node* child : children)
            found.push_back(child->boundingBox().origin());
        return found;
    };
    EXPECT_EQ(layout->getContentSize(), (Size{200, 120}));
    // A column fills from the top: 120 - 40 puts the first child at 80, and the next at 80 - 60 =
    // 20. The position (7, 7) given at creation is overwritten.
    EXPECT_THAT(places(), ElementsAre((Point{0, 80}), (Point{0, 20}), (Point{0, 0})));
    layout->setLayoutDirection(LAYOUT_ROW);
    EXPECT_EQ(layout->getContentSize(), (Size{90, 50}));
    EXPECT_THAT(places(), ElementsAre((Point{0, 0}), (Point{30, 0}), (Point{60, 0})));
    // Children line up by z order, so the last one moves to the front. The change is looked at
    // after a step.
    children[2]->setZOrder(-1);
    step();
    EXPECT_THAT(places(), ElementsAre((Point{30, 0}), (Point{60, 0}), (Point{0, 0})));
}

TEST_F(NodesTest, a_group_fades_everything_in_it_when_asked) {
    auto* group = add<UINodeRGBA>(scene);
    auto* stubborn = add<engine::ColorNode>(group); // passes nothing on
    // A plain node stands between the two, so the fade also has to get through something without a
    // colour.
    auto* inner = add<engine::ColorNode>(add(stubborn));
    stubborn->setOpacity(128);
    group->setOpacity(128);
    EXPECT_EQ(inner->getDisplayedOpacity(), 255);
    group->setUpdateAllNodeDisplayedOpacityEnable(true);
    group->setOpacity(127);
    // 127 * 128 / 255 is 63.7 and is cut to 63. The fade reaches the inner node although the one
    // above it still has its own cascading switched off.
    EXPECT_EQ(inner->getDisplayedOpacity(), 63);
    EXPECT_FALSE(stubborn->isCascadeOpacityEnabled());
}

struct UIZoomLayerTest : NodesTest {
    // `layer` is already set here, because its initialiser runs before this body.
    UIZoomLayerTest() {
        layer->onZoomEnded = [this] { ++zooms; };
        layer->onMoveEnded = [this] { ++moves; };
    }
    void began(int finger, Point at) { engine::Director::instance().touches().began(finger, at); }
    void moved(int finger, Point to) { engine::Director::instance().touches().moved(finger, to); }
    void ended(int finger, Point at) { engine::Director::instance().touches().ended(finger, at); }

    UIZoomLayer* layer = add<UIZoomLayer>(scene, {}, {1000, 600});
    int zooms = 0, moves = 0;
};

TEST_F(UIZoomLayerTest, one_finger_drags) {
    Point down;
    layer->onTouchDown = [&](Point place) { down = place; };
    layer->setPosition(10, 0);
    began(0, {100, 100});
    // The place is given in the layer's own coordinates: 100 less the layer's x of 10.
    EXPECT_EQ(down, (Point{90, 100}));
    moved(0, {130, 90});
    // A jump this far from the last position is not followed, and the drag still ends as a single
    // move.
    moved(0, {0, 0}); // a stray touch
    ended(0, {130, 90});
    EXPECT_EQ(layer->getPosition(), (Point{40, -10}));
    EXPECT_EQ(moves, 1);
    EXPECT_EQ(zooms, 0);
    // The layer now starts at x = 40, so a finger at 5 misses it and its movement has no effect.
    began(0, {5, 100}); // beside the layer
    moved(0, {50, 100});
    EXPECT_EQ(layer->getPosition(), (Point{40, -10}));
    ended(0, {50, 100});
}

TEST_F(UIZoomLayerTest, two_fingers_zoom_about_the_point_between_them_within_limits) {
    layer->setScale(1.5f);
    const Point middle{400, 300};
    const Point between = layer->convertToNodeSpace(middle);
    std::vector<float> scales;
    layer->onScaleChanged = [&](float, float now) { scales.push_back(now); };
    began(0, {340, 300});
    began(1, {450, 300});
    // The distance at this moment, 450 - 350 = 100, is the measure for the zoom, and the fingers'
    // midpoint is 400. At 150 apart the scale is 1.5 * 1.5, at 200 it is 1.5 * 2 = 3.
    moved(0, {350, 300}); // begins
    moved(0, {300, 300});
    EXPECT_FLOAT_EQ(layer->getScale(), 1.5f * 1.5f);
    moved(1, {500, 300});
    EXPECT_EQ(layer->getScale(), 3);
    EXPECT_THAT(scales, ElementsAre(1.5f, testing::FloatEq(2.25f), 3));
    // The point that lay between the fingers at the start must still be there, as their midpoint
    // is 400 again.
    const Point now = layer->convertToWorldSpace(between);
    EXPECT_NEAR(now.x, middle.x, 0.01f);
    EXPECT_NEAR(now.y, middle.y, 0.01f);

    began(2, {400, 200}); // a third one: they drag
    moved(2, {410, 200});
    EXPECT_EQ(layer->getScale(), 3);
    ended(2, {410, 200});
    EXPECT_EQ(moves, 1);
    // The distance is measured afresh at 190 with scale 3, so 95 apart halves it to 1.5.
    moved(0, {310, 300}); // a new zoom begins
    EXPECT_EQ(layer->getScale(), 3);
    moved(0, {405, 300});
    EXPECT_FLOAT_EQ(layer->getScale(), 1.5f);
    ended(0, {405, 300});
    // The zoom ends with the last finger, not with the first that lifts.
    EXPECT_EQ(zooms, 0);
    ended(1, {500, 300});
    EXPECT_EQ(zooms, 1);
}
