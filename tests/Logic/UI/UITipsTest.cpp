/*
 * Measures the tips box against its texts, then checks what opens and closes it: a finger on a
 * control listed in the tips table, a direct call, or a tap. Sizes come from the laid-out labels,
 * and play() moves time on so that the delay after a lifted finger can be seen from both sides.
 */
#include "Logic/UI/Wnd/UITips.h"

#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;
using engine::Size;

class UITipsTest : public WindowTest {
protected:
    UITips& tips() { return dynamic_cast<UITips&>(*ui.getWnd("tips")); }
    bool isOpen() { return ui.isWndOpening("tips"); }
    // The labels' parent is the box that is fitted to the texts, not the window itself.
    Size box() { return tips().getLblTitle()->getParent()->getContentSize(); }
    static Size size(engine::Node* node) { return node->getContentSize(); }
};

TEST_F(UITipsTest, the_box_is_as_large_as_its_texts_and_long_ones_wrap) {
    // Null texts count as absent: just the title and a margin of 20 on each side remain, hence the
    // 40.
    ui.showTips("Title", nullptr, nullptr);
    const Size title = size(tips().getLblTitle());
    EXPECT_EQ(box(), (Size{title.width + 40, title.height + 40}));
    EXPECT_FALSE(tips().getLblDetail()->isVisible());

    ui.showTips(
        "Title", "Summary", "A detail that is far too long for one line of the box, and so goes on below");
    // 390 less the margins of 40 leaves 350, or 10 for each of 35 letters. The detail has 75
    // letters, so it needs three lines, which gives the height of 60 checked below.
    EXPECT_EQ(box().width, 390); // 35 letters and the margins
    const Size detail = size(tips().getLblDetail());
    EXPECT_EQ(detail.height, 60);
    // The texts are stacked from the bottom: margin 20, then the detail of 60, so the summary
    // stands at 80.
    EXPECT_EQ(tips().getLblSummary()->getPosition().y, 20 + detail.height);
    EXPECT_EQ(tips().getLblTitle()->getPosition().x, 195);
}

TEST_F(UITipsTest, a_finger_on_a_listed_control_opens_them_and_they_stay_for_a_moment) {
    writeLayout("map.ccbi",
        R"({"class": "UIStarBar", "contentSize": [100, 100], "children": [{"class": "Node", "tag": 3,
        "children": [{"class": "UIControlButton", "tag": 5, "position": [50, 50], "preferedSize": [100, 100]}]}]})");
    // The tags 3,5 lead from the window's root to the button. The row without an id is skipped,
    // and the row for 3,6 names a child that isn't there. Rows 7 and 9 name the same button; as
    // the detail is visible below, the first of them wins, for the later one has no detail.
    writeTable("client/settings/ui/ui_tips.txt", "ui_id ui_name child_tag title detail\n"
                                                 " map 3,5 Ignored \n"
                                                 "7 map 3,5 Fog Clouds\n"
                                                 "8 map 3,6 Lost \n"
                                                 "9 map 3,5 Late \n");
    useWindows("wndname z_order path\nmap 3 map.ccbi\ntips 10 client/ui/tips.ccbi\n");
    ui.openWnd("map");

    press({50, 50});
    ASSERT_TRUE(isOpen());
    EXPECT_TRUE(tips().getLblDetail()->isVisible());
    lift({50, 50});
    play(1.9f);
    EXPECT_TRUE(isOpen());

    // This second finger lifts and starts a countdown, and the third one presses before it ends.
    // That old countdown must not close the tips under a finger still held down.
    tips().hide(); // out of the way of the next finger
    press({50, 50});
    lift({50, 50});
    tips().hide();
    press({50, 50});
    play(2.1f);
    EXPECT_TRUE(isOpen()) << "an earlier finger's end counts no more";
    lift({50, 50});
    play(2.1f);
    EXPECT_FALSE(isOpen());
}

TEST_F(UITipsTest, a_tap_closes_them) {
    // Hiding tips that were never shown must neither fail nor open them.
    ui.hideTips();
    EXPECT_FALSE(isOpen());
    ui.showTips("Title", "", "");
    // Without a lifted finger no countdown runs, so the tips are still there after 2.1 seconds.
    play(2.1f);
    EXPECT_TRUE(isOpen());
    tap({20, 20});
    EXPECT_FALSE(isOpen());
}
