/*
 * Drives UIControlButton with presses, drags and lifts and compares the events it sends to its
 * target, its scale and the places of its parts. The fixture lays out one button, records its
 * events in order and counts refusals. One test moves the button into a ScrollView, where finger
 * movement must be shared with the list. The last test uses a UIButtonShadow instead, filled
 * through its property loader.
 */
#include "Logic/UI/Ctrl/UIControlButton.h"

#include "Engine/Controls/ScrollView.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Logic/UI/Ctrl/UIButtonShadow.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using engine::Control;
using engine::Point;
using testing::ElementsAre;
using testing::IsEmpty;

class UIControlButtonTest : public WindowTest {
protected:
    /// 100 × 40 around (200, 100).
    UIControlButtonTest() {
        // Centred on (200, 100), the button covers x from 150 to 250 and y from 80 to 120. The
        // finger positions in the tests are chosen against these edges.
        writeLayout("client/ui/ctrl/button.ccbi", R"({"class": "UIControlButton", "position": [200, 100],
            "preferedSize": [100, 40], "title|1": "OK", "title|2": "other",
            "backgroundSpriteFrame|1": "client/images/button.png"})");
        button = control<UIControlButton>("button");
        // The mask has every bit set, so no kind of event is filtered out before it reaches the
        // record.
        button->addTarget(button, ~0u, [this](Control*, unsigned event) { events.push_back(event); });
        button->setDisableHandle([this] { ++refusals; });
    }

    /// What the button tells of a finger that goes this way.
    std::vector<unsigned> told(Point from, std::vector<Point> way) {
        // Dropping what earlier touches left makes the result cover this one touch only, so a test
        // can call told several times in a row.
        events.clear();
        press(from);
        for (const Point& point : way)
            drag(point);
        lift(way.empty() ? from : way.back());
        return events;
    }
    float scale() {
        // The size changes over time, so the reading waits until the change is done. It is the
        // child with tag 0 that is scaled, not the button itself.
        play(0.1f);
        return button->getChildByTag(0)->getScale();
    }

    UIControlButton* button;
    std::vector<unsigned> events;
    int refusals = 0;
};

TEST_F(UIControlButtonTest, a_finger_is_followed_in_and_out) {
    EXPECT_THAT(told({200, 100}, {}), ElementsAre(Control::touchDown, Control::touchUpInside));
    // With the right edge at x 250, 210 is a drag inside, 300 the exit, 310 a drag outside and 200
    // the way back in. Crossing the edge sends exit or enter in place of a plain drag event.
    EXPECT_THAT(told({200, 100}, {{210, 100}, {300, 100}, {310, 100}, {200, 100}}),
        ElementsAre(Control::touchDown, Control::touchDragInside, Control::touchDragExit,
            Control::touchDragOutside, Control::touchDragEnter, Control::touchUpInside));
    EXPECT_THAT(told({200, 100}, {{300, 100}}),
        ElementsAre(Control::touchDown, Control::touchDragExit, Control::touchUpOutside));
    EXPECT_THAT(told({300, 100}, {}), IsEmpty());
    // Hidden through its parent before the press, the button must not react at all. In the next
    // test it is hidden only after the press, and the click still counts.
    scene->setVisible(false);
    EXPECT_THAT(told({200, 100}, {}), IsEmpty());
}

// Touching it down may open a window that hides the one below.
TEST_F(UIControlButtonTest, a_button_that_is_hidden_under_the_finger_was_clicked_all_the_same) {
    press({200, 100});
    scene->setVisible(false);
    lift({200, 100});
    EXPECT_THAT(events, ElementsAre(Control::touchDown, Control::touchUpInside));
}

TEST_F(UIControlButtonTest, a_disabled_button_runs_its_refusal_and_does_not_shrink) {
    press({200, 100});
    EXPECT_FLOAT_EQ(scale(), 0.9f);
    lift({200, 100});
    EXPECT_FLOAT_EQ(scale(), 1);

    // The qualified call runs Control's own version even if a derived class overrides it. The
    // button must notice the change in that case too.
    button->Control::setEnabled(false);
    press({200, 100});
    EXPECT_FLOAT_EQ(scale(), 1);
    lift({200, 100});
    EXPECT_EQ(refusals, 1);
    // The first two events belong to the enabled press. The disabled one still begins with
    // touchDown but ends in touchCancel, so listeners never see a click, while the refusal handle
    // runs once.
    EXPECT_THAT(events,
        ElementsAre(Control::touchDown, Control::touchUpInside, Control::touchDown, Control::touchCancel));
    EXPECT_EQ(button->getTitleLabel()->getDisplayedColor(), (engine::Color3{166, 166, 166}));
}

TEST_F(UIControlButtonTest, in_a_list_it_leaves_the_drag_to_the_list_and_hides_with_its_row) {
    auto* list = engine::create<engine::ScrollView>(engine::Size{400, 200});
    list->getContainer()->setContentSize({400, 600});
    scene->addChild(list);
    list->getContainer()->addChild(button);
    // From here on, a finger that moves too far gives up the click, even if it is still on the
    // button.
    button->setMoveClickable(false);

    // A move of 5 points is still a click, one of 18 is a scroll. Both end inside the button,
    // whose upper edge is at 120, so only the distance decides.
    EXPECT_THAT(told({200, 100}, {{200, 105}}).back(), Control::touchUpInside);
    list->setContentOffset({0, 0});
    EXPECT_THAT(told({200, 100}, {{200, 118}}).back(), Control::touchUpOutside);
    EXPECT_NE(list->getContentOffset().y, 0);
    list->setContentOffset({0, 0});
    // The finger goes 30 points away and returns to 5, and still clicks. In the next case it goes
    // 65 points away, and coming back to the same place no longer helps.
    EXPECT_THAT(told({200, 100}, {{200, 130}, {200, 105}}).back(), Control::touchUpInside) << "it wobbled";
    list->setContentOffset({0, 0});
    EXPECT_THAT(told({200, 100}, {{200, 165}, {200, 105}}).back(), Control::touchUpOutside) << "it scrolled";

    // Clears any scrolling left by the drags above, so that the offset set next stays put.
    list->setScrollDistance({});
    // The button's middle moves to y -15 and its upper edge to 5. A touch at 3 hits the strip that
    // is still in the list. One at -5 is on the button but below the list's lower edge at 0.
    list->setContentOffset({0, -115});
    EXPECT_THAT(told({200, 3}, {}), ElementsAre(Control::touchDown, Control::touchUpInside));
    EXPECT_THAT(told({200, -5}, {}), IsEmpty()) << "that part is clipped";
}

TEST_F(UIControlButtonTest, title_and_attached_nodes_have_their_places) {
    EXPECT_EQ(button->getTitleLabel()->getString(), "OK");
    EXPECT_EQ(button->getTitleLabel()->getPosition(), (Point{50, 20}));
    button->setTitleLabelOffset({15, 0});
    EXPECT_EQ(button->getTitleLabel()->getPosition(), (Point{65, 20}));

    auto* mark = engine::create<engine::Node>(); // the picture has 64 × 56 points
    button->attachNode(mark, 3, 0, {});
    // With 3 as the second argument the node is not attached at all, with 2 it goes to the upper
    // left corner of the picture.
    EXPECT_FALSE(mark->getParent());
    button->attachNode(mark, 2, 0, {1, 2});
    // The picture is centred at (50, 20), so its corner is half of 64 to the left and half of 56
    // up, at (18, 48). The offset (1, 2) makes it (19, 50).
    EXPECT_EQ(mark->getPosition(), (Point{50 - 32 + 1, 20 + 28 + 2}));
    button->detachNode(mark);
    EXPECT_FALSE(mark->getParent());

    auto* title = engine::create<engine::LabelTTF>("Other", "", 20.f);
    button->setTitleLabel(title);
    // Null is ignored and the former title stays. The new title also takes over the offset of 15
    // set before.
    button->setTitleLabel(nullptr);
    EXPECT_EQ(button->getTitleLabel(), title);
    EXPECT_EQ(title->getPosition(), (Point{65, 20}));
    auto* picture = engine::create<engine::Sprite>("client/images/star.png");
    button->setBackgroundSprite(picture);
    EXPECT_EQ(picture->getPosition(), (Point{50, 20}));
}

TEST_F(UIControlButtonTest, a_shadow_button_has_a_title_size_for_each_state) {
    auto* shadowed = engine::create<UIButtonShadow>();
    UIButtonShadowPropertyLoader loader;
    // The number after the bar picks the state: 1 is normal, 2 highlighted and 3 disabled.
    loader.onHandlePropTypeFloatScale(shadowed, "titleTTFSize|1", 30);
    loader.onHandlePropTypeFloatScale(shadowed, "titleTTFSize|2", 34);
    loader.onHandlePropTypeFloatScale(shadowed, "titleTTFSize|3", 18);
    const auto size = [shadowed] { return shadowed->getTitleLabel()->getFontSize(); };

    EXPECT_EQ(size(), 30);
    shadowed->setHighlighted(true);
    EXPECT_EQ(size(), 34);
    shadowed->setHighlighted(false);
    EXPECT_EQ(size(), 30);
    shadowed->setEnabled(false);
    EXPECT_EQ(size(), 18);
}
