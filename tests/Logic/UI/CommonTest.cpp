/*
 * Exercises the small helpers that windows share: boxes on the screen, taps, pictures, slides,
 * endless effects, scaling, grids, questions and the touch mask. The tests build plain nodes,
 * mostly through add(), and compare their places, sizes and scales after calling a helper. Where
 * something moves, play() lets a given time pass before the next check. Pictures need their table
 * first: it is written, then read by init(), and after that looked up by key.
 */
#include "Engine/Actions/Actions.h"
#include "Engine/Controls/ScrollView.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Common/Windows.h"
#include "Logic/UI/ImagePathConfig.h"
#include "Logic/UI/Layers/MaskLayer.h"
#include "Logic/UI/Lists/Grid.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/Wnd/UIMsgBox.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Node;
using engine::Point;
using engine::Rect;
using engine::Size;

class CommonTest : public WindowTest {
protected:
    Node* add(Node* parent, Point position = {}, Size size = {}) {
        return add(parent, engine::create<Node>(), position, size);
    }
    // Hands the node back in its own type, so that creating, placing and attaching it fit into one
    // declaration.
    template<class N> N* add(Node* parent, N* node, Point position, Size size) {
        node->setPosition(position);
        node->setContentSize(size);
        parent->addChild(node);
        return node;
    }
};

TEST_F(CommonTest, the_box_on_the_screen_counts_every_scale) {
    Node* outer = add(scene, {10, 20});
    outer->setScale(2);
    Node* inner = add(outer, {5, 5}, {30, 40});
    inner->setScaleY(0.5f);
    // x is 10 + 2 × 5 = 20 and y is 20 + 2 × 5 = 30. The width doubles to 60, while the height is
    // 40 × 2 × 0.5 = 40.
    EXPECT_EQ(world_rect(inner), (Rect{20, 30, 60, 40}));
}

TEST_F(CommonTest, a_touch_is_a_tap_until_its_moves_add_up_to_ten) {
    TapTest test;
    engine::Touch touch(0, {0, 0});
    const auto moveTo = [&](Point to) {
        // The touch has to move first, since the test reads the step from it.
        touch.moveTo(to);
        test.move(touch);
    };
    test.begin();
    moveTo({5, 0});
    // The finger turns back and ends near its start, so the mere distance from there would stay
    // far below ten. The way covered is what counts: still under ten after this move, over it
    // after the next.
    moveTo({1, 0.9f});
    EXPECT_TRUE(test.isTap());
    moveTo({0, 0.9f});
    EXPECT_FALSE(test.isTap());
    test.begin();
    // A new beginning clears the way added up so far.
    EXPECT_TRUE(test.isTap());
}

TEST_F(CommonTest, pictures_come_by_path_and_by_key_and_a_missing_one_changes_nothing) {
    writeTable("client/settings/ui/image_path.txt", "key image_path\n"
                                                    "STAR client/images/star.png\n"
                                                    "HOP hop_1.png,client/images/hop.json\n"
                                                    "HOP hop_2.png,client/images/hop.json\n"
                                                    "LOST nowhere.png\n"
                                                    "BAD a,b,c\n"
                                                    "STAR_2 client/images/star.png\n");
    ImagePathConfig& images = Client::getSingleton().imagePathConfig;
    images.init();
    // A key in small letters finds the row written in capitals.
    EXPECT_EQ(images.getImageSrcPath("star"), "client/images/star.png");
    EXPECT_EQ(images.getImageSrcPath("HOP"), "hop_2.png") << "the later row counts";
    // A path of three parts gives no picture, and STAR_2 yields none although its row names the
    // same file as STAR.
    for (const char* key : {"BAD", "STAR_2", "UNKNOWN"})
        EXPECT_EQ(images.forKey(key).kind, ImageInfo::none) << key;
    // STAR names a whole file, not a frame of a sheet, so there is no frame to get.
    EXPECT_FALSE(images.getSprFrame("STAR"));
    // The table has no row for this frame: a path goes to the sheet directly, past the keys.
    EXPECT_TRUE(ImagePathConfig::getSprFrameByPath("hop_3.png,client/images/hop.json"));
    EXPECT_FALSE(ImagePathConfig::getSprFrameByPath("hop_99.png,client/images/hop.json"));

    auto* sprite = engine::create<engine::Sprite>();
    EXPECT_TRUE(load_picture_key(sprite, "STAR"));
    EXPECT_EQ(sprite->getContentSize(), (Size{64, 64}));
    EXPECT_TRUE(load_picture_key(sprite, "HOP"));
    EXPECT_EQ(sprite->getContentSize(), (Size{96, 96}));
    for (const char* key : {"LOST", "BAD", "UNKNOWN"}) {
        EXPECT_FALSE(load_picture_key(sprite, key)) << key;
        EXPECT_FALSE(load_picture(sprite, image_path(key))) << key;
    }
    EXPECT_FALSE(load_picture(sprite, ""));
    EXPECT_FALSE(load_picture(nullptr, "client/images/star.png"));
    // After all these failures the sprite still has its last good picture, the frame of 96 × 96.
    EXPECT_EQ(sprite->getContentSize(), (Size{96, 96}));
    clear_picture(sprite);
    EXPECT_EQ(sprite->getContentSize(), Size());
    EXPECT_FALSE(sprite->getTexture());
    EXPECT_TRUE(load_picture(sprite, image_path("HOP"))) << "a path may be a frame's too";
    EXPECT_EQ(sprite->getContentSize(), (Size{96, 96}));
}

TEST_F(CommonTest, side_panels_slide_in_and_out_and_then_the_window_goes_on) {
    Node* left = add(scene, {100, 50});
    Node* right = add(scene, {500, 50});
    UIWndAction panels;
    panels.add(left, UIWndAction::left);
    panels.add(right, UIWndAction::right);
    // A null panel is accepted and must not disturb the other two.
    panels.add(nullptr, UIWndAction::right);

    panels.showAction();
    // Both start 600 points away from their places: 100 - 600 = -500 and 500 + 600 = 1100. The
    // jump happens within showAction(), before any time is played.
    EXPECT_EQ(left->getPosition(), (Point{-500, 50}));
    EXPECT_EQ(right->getPosition(), (Point{1100, 50}));
    play(0.3f);
    EXPECT_EQ(left->getPosition(), (Point{100, 50}));
    EXPECT_EQ(right->getPosition(), (Point{500, 50}));

    int outs = 0;
    panels.hideAction([&] { ++outs; });
    play(0.2f);
    panels.showAction(); // shown again: the way out is off
    play(0.5f);
    // The panel returns to its own place and not to where the hiding was broken off, so a place
    // must not be read anew in the middle of a slide.
    EXPECT_EQ(left->getPosition(), (Point{100, 50}));
    EXPECT_EQ(outs, 0);

    panels.hideAction([&] { ++outs; });
    play(0.3f);
    EXPECT_EQ(right->getPosition(), (Point{1100, 50}));
    EXPECT_EQ(outs, 1);

    left->removeFromParent();
    panels.hideAction([&] { ++outs; });
    // There is no play() since the call, so the callback has come before hideAction() returned.
    EXPECT_EQ(outs, 2);
}

TEST_F(CommonTest, an_endless_effect_replaces_the_one_still_running) {
    Node* node = add(scene);
    // One rotation gives 90 degrees a second, 270 after three. Three running side by side would
    // give 810.
    for (int i = 0; i < 3; ++i)
        run_endless(node, engine::rotate_by(1, 90));
    EXPECT_EQ(node->numberOfRunningActions(), 1u);
    play(3);
    EXPECT_NEAR(node->getRotation(), 270, 1);
    run_endless(nullptr, engine::delay(1));
}

TEST_F(CommonTest, a_node_shrinks_until_both_sides_fit_and_grows_back_no_further_than_its_size) {
    Node* node = add(scene, {}, {200, 100});
    // The smaller ratio decides: for 100 × 25 it is 25 / 100 = 0.25, not 100 / 200 = 0.5.
    // anyLength leaves its side out of the choice, and 400 × 400 would allow 2, but the scale
    // stops at 1. The node keeps its scale from one case to the next, so the ratios have to come
    // from its unscaled size.
    const std::pair<Size, float> cases[] = {
        {{100, 100}, 0.5f}, {{100, 25}, 0.25f}, {{anyLength, 50}, 0.5f}, {{400, 400}, 1}};
    for (const auto& [room, scale] : cases) {
        shrink_to_fit(*node, room);
        EXPECT_FLOAT_EQ(node->getScale(), scale) << room.width << " x " << room.height;
    }
}

TEST_F(CommonTest, the_last_row_of_a_grid_is_short_and_those_beyond_it_are_empty) {
    const std::vector items{1, 2, 3, 4, 5};
    // Five items at three a row round up to two rows; six fill two without opening a third.
    EXPECT_EQ(grid_rows(items.size(), 3), 2u);
    EXPECT_EQ(grid_rows(6, 3), 2u);
    EXPECT_EQ(grid_row(items, 3, 0).size(), 3u);
    EXPECT_EQ(grid_row(items, 3, 1).size(), 2u);
    EXPECT_EQ(grid_row(items, 3, 1).front(), 4);
    // Row 2 would begin at index 6 of a vector of 5, so it has to be empty rather than reach past
    // the end.
    EXPECT_TRUE(grid_row(items, 3, 2).empty());
}

TEST_F(CommonTest, only_ok_confirms_a_question) {
    int confirmed = 0;
    // OK has to be the last, since each round first expects that nothing has been confirmed yet.
    for (const auto button :
        {&UIMsgBox::onClickBtnCancel, &UIMsgBox::onClickBtnClose, &UIMsgBox::onClickBtnOK}) {
        EXPECT_EQ(confirmed, 0);
        confirm("Really?", [&confirmed] { ++confirmed; });
        (ui.getWnd<UIMsgBox>("msg_box")->*button)();
    }
    EXPECT_EQ(confirmed, 1);
}

TEST_F(CommonTest, the_mask_takes_every_touch_while_it_is_shown) {
    auto* wnd = engine::create<UIWndBase>();
    wnd->onNodeLoaded(wnd, nullptr);
    // Lower numbers are asked earlier, so the window gets the tap before the layer that is added
    // after it.
    wnd->setTouchPriority(-100'000);
    scene->addChild(wnd);
    MaskLayer& mask = MaskLayer::getSingleton();
    const auto reaches = [&] {
        struct Below : engine::Layer {
            bool onTouchBegan(engine::Touch&) override { return touched = true; }
            bool touched = false;
        };
        // Each call makes a fresh layer, so that the flag tells of this one tap.
        auto* below = engine::create<Below>();
        below->setTouchMode(engine::Layer::TouchMode::oneByOne);
        below->setTouchEnabled(true);
        scene->addChild(below);
        tap({300, 300});
        return below->touched;
    };
    EXPECT_FALSE(reaches()) << "the window is in the way";
    wnd->removeFromParent();
    EXPECT_TRUE(reaches());
    mask.show();
    // Repeated calls are allowed: two shows followed by two hides leave the mask off.
    mask.show();
    EXPECT_FALSE(reaches());
    mask.hide();
    mask.hide();
    EXPECT_FALSE(mask.isShowing());
    EXPECT_TRUE(reaches());

    // Comes last because the checks above need the scene.
    engine::Director::instance().shutDown();
    mask.show(); // without a scene there is nothing to mask
    EXPECT_FALSE(mask.isShowing());
}
