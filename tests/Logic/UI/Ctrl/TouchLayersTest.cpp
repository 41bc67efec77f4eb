/*
 * Finds out which touches the layers take and which they let through. passes() puts a listening
 * layer below everything, taps and tells whether the tap came down to it. The tests add the layer
 * in question to the scene, change its state and ask again at points inside and outside its box.
 */
#include "Engine/Controls/Control.h"
#include "Engine/Input/Touch.h"
#include "Logic/UI/Ctrl/UITouchLayer.h"
#include "Logic/UI/Layers/BlockLayer.h"
#include "Logic/UI/Layers/UILayer.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Node;
using engine::Point;

class TouchLayersTest : public WindowTest {
protected:
    /// Whether a touch there gets through to what lies at the bottom.
    bool passes(Point at) {
        struct Bottom : engine::Layer {
            bool onTouchBegan(engine::Touch&) override { return touched = true; }
            bool touched = false;
        };
        auto* bottom = engine::create<Bottom>();
        bottom->setTouchMode(engine::Layer::TouchMode::oneByOne);
        bottom->setTouchEnabled(true);
        // The order of -1 puts it beneath whatever the test has added.
        scene->addChild(bottom, -1);
        tap(at);
        bottom->removeFromParent();
        return bottom->touched;
    }
};

TEST_F(TouchLayersTest, a_layer_of_a_layout_takes_the_touches_inside_its_box) {
    auto* layer = engine::create<UILayer>();
    layer->setContentSize({100, 100});
    scene->addChild(layer);
    EXPECT_FALSE(passes({50, 50}));
    EXPECT_TRUE(passes({150, 50}));
    layer->setVisible(false);
    // A hidden layer gives up its touches, although its box is unchanged.
    EXPECT_TRUE(passes({50, 50}));
}

TEST_F(TouchLayersTest, the_guide_lets_touches_through_only_at_the_chosen_node) {
    auto* block = engine::create<BlockNodeLayer>();
    auto* holder = engine::create<Node>();
    holder->addChild(block);
    scene->addChild(holder);
    EXPECT_TRUE(passes({10, 10})) << "no node is chosen";

    auto* window = engine::create<Node>();
    auto* target = engine::create<Node>();
    target->setContentSize({100, 100});
    window->setPosition(500, 300);
    window->addChild(target);
    scene->addChild(window);
    block->setBlockNode(target);
    EXPECT_FALSE(passes({10, 10}));
    // The target covers 500 to 600 by 300 to 400 on the screen, which it owes to its parent's
    // position, so the box has to be worked out in the scene and not in the window.
    EXPECT_TRUE(passes({550, 350}));

    // The layer itself stays visible; hiding its parent is enough to stop the blocking.
    holder->setVisible(false);
    EXPECT_TRUE(passes({10, 10}));
    holder->setVisible(true);

    ui.MsgBox("", "", nullptr, {});
    // The point still counts as blocked. What gives way to an open message box is onTouchBegan(),
    // until setIsMessageBox(true) makes the layer take the touch again.
    EXPECT_TRUE(block->isBlock({10, 10}));
    engine::Touch touch(0, {10, 10});
    EXPECT_FALSE(block->onTouchBegan(touch)) << "the message box stays usable";
    block->setIsMessageBox(true);
    EXPECT_TRUE(block->onTouchBegan(touch));
    // Closed before the next tap, which the box could otherwise take.
    ui.closeWnd("msg_box");

    window->removeFromParent();
    step(); // the node would be gone, had the layer not kept it
    // A chosen node that has left the scene no longer blocks anything, so the guide can't lock the
    // screen.
    EXPECT_TRUE(passes({10, 10}));
}

TEST_F(TouchLayersTest, a_tap_anywhere_reaches_the_touch_layer_while_it_is_visible) {
    auto* layer = control<UITouchLayer>("touch_layer");
    int taps = 0;
    layer->setOnBtn([&] { ++taps; });
    // Two points far apart show that the layer reacts to the whole screen and not to a small box.
    tap({3, 3});
    tap({1100, 600});
    EXPECT_EQ(taps, 2);
    layer->setVisible(false);
    tap({3, 3});
    EXPECT_EQ(taps, 2);
}
