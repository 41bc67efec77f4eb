/*
 * Drives level locks and step-by-step guides by tapping two small windows and recording which
 * buttons heard the tap. A test writes its rows through useLocks or startGuide, opens windows,
 * taps at left or right and compares clicks, which holds the button tags in the order they were
 * heard. A table has to be written before the init() that reads it. Both windows share one layout,
 * so a tap at the same point is aimed at the same tag in either.
 */
#include "Engine/Layout/LoaderLibrary.h"
#include "Engine/Nodes/SceneNode.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Guide/FunctionManager.h"
#include "Logic/UI/Guide/GuideManager.h"
#include "Logic/UI/Guide/UIGuideHint.h"
#include "TaskTest.h"

using namespace qelvo;

namespace {

/// Two windows, "first" and "second", each with a button on the left (tag 1) and one on the right (tag 2).
class Guidance : public TaskTest {
protected:
    static constexpr engine::Point left{200, 300}, right{900, 300};

    Guidance() {
        writeLayout("buttons.ccbi", R"({"class": "PlainWindow", "contentSize": [1136, 640], "children": [
            {"class": "UIControlButton", "tag": 1, "position": [200, 300], "preferedSize": [100, 100]},
            {"class": "UIControlButton", "tag": 2, "position": [900, 300], "preferedSize": [100, 100]}]})");
        useWindows("wndname z_order path\nfirst 1 buttons.ccbi\nsecond 2 buttons.ccbi\n"
                   "unlock 4 client/ui/unlock.ccbi\nguide_hint 8 client/ui/guide_hint.ccbi\n");
        ui.getLoaderLibrary().add<UIWndBase>("PlainWindow");
    }

    // The listener notes the tag alone, so a click in "first" and one in "second" look the same in
    // clicks. The tests tell them apart by which window is open.
    void open(const std::string& name) {
        UIWndBase* window = ui.openWnd(name);
        for (const int tag : {1, 2})
            dynamic_cast<UIControlButton&>(*window->getChildByTag(tag))
                .addTarget(window, engine::Control::touchUpInside,
                    [this, tag](engine::Control*, unsigned) { clicks.push_back(tag); });
        step();
    }

    void useLocks(const std::string& rows) {
        table("common/settings/function/function.txt",
            "function_id|level|ui_name|child_tag|without_animate\n" + rows);
        functions.init();
        player.onLoginLoaded();
    }
    void startGuide(const std::string& rows) {
        table("client/settings/guide/guide.txt", "guide_id|name|child_tag\n" + rows);
        guide.init();
        guide.startFromId(1, [this] { ++guidesEnded; });
    }
    void reach(int level) { player.getCharacter().npc->upgrade(level, 0); }

    FunctionManager functions;
    GuideManager guide;
    std::vector<int> clicks;
    int guidesEnded = 0;
};

} // namespace

TEST_F(Guidance, the_login_leaves_only_what_lies_above_the_level_locked) {
    // The hero has level 9. Row 1 names no level and row 2 exactly 9, so both are open, while 10
    // is above it and stays locked. Function 4 has no row and counts as open.
    useLocks("1||first|1\n2|9|first|1\n3|10|first|2\n");

    EXPECT_FALSE(functions.isFunctionLocked(1));
    EXPECT_FALSE(functions.isFunctionLocked(2));
    EXPECT_TRUE(functions.isFunctionLocked(3));
    EXPECT_FALSE(functions.isFunctionLocked(4));
}

TEST_F(Guidance, a_lock_takes_all_taps_until_the_first_one_after_it_has_opened) {
    useLocks("1|10|first|1\n1|10|second|1\n");
    open("first");
    tap(left);
    tap(right);
    EXPECT_THAT(clicks, testing::ElementsAre(2));

    reach(10);
    EXPECT_FALSE(functions.isFunctionLocked(1));
    open("second"); // built after the unlocking
    // The level has opened the function already, but the first tap on its button only brings up
    // "unlock". The next tap closes that window without reaching button 2. After that the button
    // works in both windows.
    tap(left);
    EXPECT_TRUE(ui.isWndOpening("unlock"));
    EXPECT_THAT(clicks, testing::ElementsAre(2));

    tap(right);
    EXPECT_FALSE(ui.isWndOpening("unlock"));
    tap(left);
    ui.closeWnd("second");
    tap(left);
    EXPECT_THAT(clicks, testing::ElementsAre(2, 1, 1));
}

TEST_F(Guidance, silent_locks_go_without_a_tap_even_several_at_once) {
    // Rows 1 and 2 open together on one button when level 11 is reached. Row 3 lacks the silent
    // flag and asks for level 999, so it is opened by a direct call with true.
    useLocks("1|10|first|1|1\n2|11|first|1|1\n3|999|first|2\n");
    open("first");

    reach(11);
    functions.unlockFunction(3, true);
    tap(left);
    tap(right);
    EXPECT_THAT(clicks, testing::ElementsAre(1, 2));
}

TEST_F(Guidance, an_offset_moves_the_mark_and_numbers_that_it_lacks_are_zero) {
    const auto markWith = [this](const std::string& offset) {
        table("common/settings/function/function.txt",
            "function_id|level|ui_name|child_tag|offset\n1|10|first|1|" + offset + "\n");
        functions.init();
        ui.closeAllWnds();
        // The tags to follow down from the window: the button, its child 0, then the mark 999.
        constexpr int wayToMark[] = {1, 0, 999};
        return recursiveChildByTags(ui.openWnd("first"), wayToMark)->convertToWorldSpace({});
    };
    const engine::Point plain = markWith("");

    EXPECT_EQ(markWith("7,9") - plain, (engine::Point{7, 9}));
    EXPECT_EQ(markWith("7") - plain, (engine::Point{7, 0}));
}

TEST_F(Guidance, a_guide_lets_only_its_target_be_tapped_and_skips_what_is_not_there) {
    open("first");
    // Three steps of guide 1. No child has tag 77, so the first is passed over and the hint goes
    // to button 2 of "first". The last step has to wait until "second" is open.
    startGuide("1|first|77\n1|first|2\n1|second|1\n");
    step();

    tap(left);
    EXPECT_THAT(clicks, testing::IsEmpty());
    tap(right);
    tap(left); // it waits for the second window now, and holds nothing up
    EXPECT_THAT(clicks, testing::ElementsAre(2, 1));
    EXPECT_TRUE(guide.hasGuideHint());

    open("second");
    tap(left);
    EXPECT_FALSE(guide.hasGuideHint());
    EXPECT_EQ(guidesEnded, 1);
    EXPECT_FALSE(ui.isWndCreated("guide_hint"));
}

TEST_F(Guidance, a_window_over_the_hint_can_be_used_and_what_lies_below_it_cannot) {
    open("first");
    startGuide("1|first|2\n");
    open("second");
    tap(left);
    EXPECT_THAT(clicks, testing::ElementsAre(1));

    // Without its shield the window no longer lets the tap through the guide, so clicks stays at
    // one entry, just as it does once the window is closed.
    ui.getWnd("second")->setTouchShield(false);
    tap(left);
    ui.closeWnd("second");
    tap(left);
    EXPECT_THAT(clicks, testing::ElementsAre(1));
}

TEST_F(Guidance, the_hint_follows_its_target_and_stands_on_the_side_with_more_room) {
    open("first");
    startGuide("1|first|2\n");
    engine::Node& target = *ui.getWnd("first")->getChildByTag(2);
    UIWndBase& hint = *ui.getWnd("guide_hint");

    // At x 800 of 1136 there is more room on the left, so the hint extends that way and its right
    // edge ends near the target, at 860.
    target.setPosition(800, 100);
    step();
    EXPECT_FLOAT_EQ(world_rect(&hint).maxX(), 860);

    // A hidden target hides the hint too, and the tap on the other button is then let through
    // although the guide has not ended.
    target.setVisible(false);
    step();
    EXPECT_FALSE(hint.isVisible());
    tap(left);
    EXPECT_THAT(clicks, testing::ElementsAre(1));
}

TEST_F(Guidance, a_step_survives_its_window_and_points_into_the_next_one_of_that_name) {
    open("first");
    startGuide("1|first|2\n");
    // The reference keeps the closed window alive for the count below. A count of 1 means that the
    // guide has let go of its target as well.
    const engine::Ref<UIWndBase> old = ui.getWnd("first");
    ui.closeAllWnds();
    step();
    EXPECT_EQ(old->count(), 1u) << "nothing else holds it";

    open("first");
    // The step is in force again: the tap beside the target is swallowed, and the one on it ends
    // the guide.
    tap(left);
    tap(right);
    EXPECT_THAT(clicks, testing::ElementsAre(2));
    EXPECT_EQ(guidesEnded, 1);
}
