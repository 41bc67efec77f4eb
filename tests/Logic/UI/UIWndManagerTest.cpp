/*
 * Drives the window manager with a table of windows that share one layout, and checks how it
 * builds, stacks, hides, closes and keeps them. Windows write their show, hide and destruction
 * into a global trace, which gives the order of the calls; visible() gives the result on screen.
 * Opening goes from the table row to the layout, then to a place within the window's hierarchy.
 * Closing either keeps the window for later or lets it die at the end of the frame, as its row
 * says.
 */
#include "Engine/Controls/Control.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/SharedObject.h"
#include "Logic/Scenes/Scene.h"
#include "Logic/Scenes/SceneManager.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Global, because windows write to it from their destructors, which can run after the test's own
// checks.
std::vector<std::string> trace;

struct PlainWnd : UIWndBase {
    PlainWnd() {
        bind("btnClose", btnClose);
        on("onClickBtnClose", &PlainWnd::hide);
    }
    ~PlainWnd() override { log("gone"); }
    void log(const char* what) { trace.push_back(getWndName() + " " + what); }

    void onShowBegin() override {
        UIWndBase::onShowBegin();
        // A window that already has a parent is being shown again while open, and the trace tells
        // the two cases apart.
        log(getParent() ? "begins, open" : "begins");
    }
    void onShow() override { log("shows"); }
    void onHide() override { log("hides"); }

    engine::Control* btnClose = nullptr;
};

class UIWndManagerTest : public WindowTest {
protected:
    UIWndManagerTest() {
        // "base" and "pets" are full windows, "base" and "hero" are kept after closing. The rows
        // from "apart" to "nopath" can't be opened: two for their market_type, two for want of a
        // layout. "twice" is listed two times to show which row counts.
        useWindows("wndname z_order path full_window need_retain market_type\n"
                   "base 2 plain.ccbi 1 1 0\n"
                   "hero 3 plain.ccbi 0 1 1\n"
                   "shop 3 plain.ccbi 0 0 0\n"
                   "pets 3 plain.ccbi 1 0 0\n"
                   "hint 5 plain.ccbi 0 0 0\n"
                   "apart 3 plain.ccbi 0 0 2\n"
                   "negative 3 plain.ccbi 0 0 -1\n"
                   "nofile 3 missing.ccbi 0 0 0\n"
                   "nopath 3\n"
                   "twice 9 plain.ccbi\n"
                   "twice 4 plain.ccbi\n");
        ui.getLoaderLibrary().add<PlainWnd>("PlainWnd");
        ui.getLoaderLibrary().add<engine::Control>("Control");
        writeLayout("plain.ccbi",
            R"({"class": "PlainWnd", "contentSize": [200, 100], "position": [100, 50], "children": [
            {"class": "Node", "tag": 4, "children": [
                {"class": "Control", "name": "btnClose", "tag": 7, "contentSize": [40, 40], "on": {"onClickBtnClose": 32}}]}]})");
        // Drops what windows of an earlier test wrote when they died.
        trace.clear();
    }

    // Lists names in this fixed order, not by their place on screen. It asks isWndOpening() first,
    // since getWnd() alone would build a window that doesn't exist yet. An open window can still
    // be invisible, below a full one.
    std::vector<std::string> visible() {
        std::vector<std::string> names;
        for (const char* name : {"base", "hero", "shop", "pets", "hint"})
            if (ui.isWndOpening(name) && ui.getWnd(name)->isVisible())
                names.push_back(name);
        return names;
    }
};

} // namespace

TEST_F(UIWndManagerTest, a_window_is_built_once_and_shown_with_the_arguments_of_each_opening) {
    int created = 0;
    // The + hands back a number for taking the listener off again. That has to happen before the
    // test ends, as the listener refers to local variables.
    const int listener = ui.wndCreatedEvent + [&](engine::Node*) { ++created; };

    // getWnd() builds the window without showing it, so the trace stays empty.
    UIWndBase* hero = ui.getWnd("hero");
    ASSERT_TRUE(hero);
    EXPECT_TRUE(ui.isWndCreated("hero"));
    EXPECT_FALSE(ui.isWndOpening("hero"));
    EXPECT_THAT(trace, IsEmpty());

    EXPECT_EQ(ui.openWnd("hero", {7, 9}), hero);
    EXPECT_THAT(hero->getWndArgs(), ElementsAre(7, 9));
    // Opening an open window shows it again without hiding it first, and replaces the arguments 7
    // and 9 by none.
    EXPECT_EQ(ui.openWnd("hero"), hero);
    EXPECT_THAT(hero->getWndArgs(), IsEmpty());
    EXPECT_THAT(trace, ElementsAre("hero begins", "hero shows", "hero begins, open", "hero shows"));
    EXPECT_EQ(created, 1);
    ui.wndCreatedEvent.removeEventListener(listener);
}

TEST_F(UIWndManagerTest, what_cant_be_opened_answers_null) {
    for (const char* name : {"unknown", "apart", "negative", "nofile", "nopath"}) {
        EXPECT_FALSE(ui.openWnd(name)) << name;
        EXPECT_FALSE(ui.getWnd(name)) << name;
        EXPECT_FALSE(ui.isWndCreated(name)) << name;
        // Closing a window that doesn't exist must do nothing.
        ui.closeWnd(name);
    }
    EXPECT_FALSE(ui.createFromLayoutCache("missing"));
    EXPECT_EQ(ui.getWnd("twice")->getHierarchy(), 4) << "the later row counts";
}

TEST_F(UIWndManagerTest, the_window_shown_last_lies_on_top_of_its_hierarchy_and_gets_touches_first) {
    // "hero" is opened twice and moves from the bottom of its hierarchy to the top, so the other
    // two each sink by one place.
    for (const char* name : {"hint", "hero", "shop", "pets", "hero"})
        ui.openWnd(name);
    const auto place = [&](const char* name) {
        return std::pair(ui.getWnd(name)->getZOrder(), ui.getWnd(name)->getTouchPriority());
    };
    // The z order is hierarchy * 100 + place, and the touch priority is -10 times that: 3 * 100 +
    // 1 = 301 and -3010. Lower priorities get touches first, and windows leave gaps of ten between
    // them.
    EXPECT_EQ(place("shop"), std::pair(301, -3010));
    EXPECT_EQ(place("pets"), std::pair(302, -3020));
    EXPECT_EQ(place("hero"), std::pair(303, -3030));
    EXPECT_EQ(place("hint"), std::pair(501, -5010));
    EXPECT_EQ(dynamic_cast<PlainWnd*>(ui.getWnd("hero"))->btnClose->getTouchPriority(), -3030);
}

TEST_F(UIWndManagerTest, a_button_that_comes_before_the_rest_of_its_window_stays_first_when_others_open) {
    engine::Control* button = dynamic_cast<PlainWnd*>(ui.openWnd("hero"))->btnClose;
    // The window has -3010, so -3012 puts the button just before it. Opening another window
    // assigns priorities anew and must not level this lead.
    button->setTouchPriority(-3012);
    ui.openWnd("shop");
    EXPECT_EQ(button->getTouchPriority(), -3012);
}

TEST_F(UIWndManagerTest, a_full_window_hides_what_lies_below_it_until_it_closes) {
    std::vector<std::pair<const char*, bool>> told;
    const int shown = ui.fullWndShownEvent + [&](bool full) { told.emplace_back("shown", full); };
    const int closed = ui.fullWndClosedEvent + [&](bool full) { told.emplace_back("closed", full); };

    ui.openWnd("base");
    ui.openWnd("shop");
    EXPECT_THAT(visible(), ElementsAre("base", "shop"));
    // "pets" is full and hides "base" and even "shop", which shares its hierarchy but was opened
    // earlier. "hint" comes later and on a higher hierarchy, so it stays visible.
    ui.openWnd("pets");
    ui.openWnd("hint");
    EXPECT_THAT(visible(), ElementsAre("pets", "hint"));
    ui.closeWnd("pets");
    EXPECT_THAT(visible(), ElementsAre("base", "shop", "hint"));

    using Told = std::pair<const char*, bool>;
    // Just the full windows "base" and "pets" raise these events. The flag is false for the first
    // full window, true for one opened over it, and false once that one closes.
    EXPECT_THAT(told, ElementsAre(Told("shown", false), Told("shown", true), Told("closed", false)));
    ui.fullWndShownEvent.removeEventListener(shown);
    ui.fullWndClosedEvent.removeEventListener(closed);
}

TEST_F(UIWndManagerTest, a_window_closes_itself_in_its_own_button_and_lives_until_the_frame_ends) {
    auto* shop = dynamic_cast<PlainWnd*>(ui.openWnd("shop"));
    trace.clear();
    // The window closes from within its own button's handler. It is forgotten at once but must not
    // be destroyed yet, because its code is still running.
    shop->btnClose->sendEvent(engine::Control::touchUpInside);
    EXPECT_FALSE(ui.isWndCreated("shop"));
    EXPECT_THAT(trace, ElementsAre("shop hides"));

    UIWndBase* next = ui.openWnd("shop");
    shop->hide(); // a late call to the old one leaves the new one alone
    EXPECT_EQ(ui.getWnd("shop"), next);

    // Leaves just what happens at the end of the frame: the old window dies, the new one of the
    // same name doesn't.
    trace.clear();
    step();
    EXPECT_THAT(trace, ElementsAre("shop gone"));
}

TEST_F(UIWndManagerTest, a_kept_window_comes_back_as_it_was) {
    UIWndBase* hero = ui.openWnd("hero");
    // The tag proves that the same object returns, not a new one that happens to get the same
    // address.
    hero->setTag(12);
    ui.closeWnd("hero");
    step();
    EXPECT_FALSE(ui.isWndOpening("hero"));
    EXPECT_EQ(ui.openWnd("hero"), hero);
    EXPECT_EQ(hero->getTag(), 12);
}

TEST_F(UIWndManagerTest, closing_a_hierarchy_reaches_windows_that_open_meanwhile) {
    ui.openWnd("hint");
    ui.openWnd("shop");
    ui.openWnd("pets");
    // Closing "pets" raises this event, so "hero" opens in the very hierarchy being closed. It has
    // to be closed too. "hero" isn't full and raises no such event itself, so the closing comes to
    // an end.
    const int listener = ui.fullWndClosedEvent + [&](bool) { ui.openWnd("hero"); };
    ui.closeSameHierarchy(3);
    EXPECT_THAT(visible(), ElementsAre("hint"));
    ui.fullWndClosedEvent.removeEventListener(listener);
}

TEST_F(UIWndManagerTest, leaving_a_scene_closes_all_windows) {
    ui.openWnd("shop");
    ui.openWnd("hero");
    Scene left;
    // Leaving the scene follows each window's row: "hero" is hidden and kept, "shop" is given up.
    Client::getSingleton().sceneManager.sceneExited(left);
    EXPECT_THAT(visible(), IsEmpty());
    EXPECT_TRUE(ui.isWndCreated("hero"));
    EXPECT_FALSE(ui.isWndCreated("shop"));
}

TEST_F(UIWndManagerTest, parts_of_a_window_are_found_by_their_tags) {
    auto* hero = dynamic_cast<PlainWnd*>(ui.getWnd("hero"));
    EXPECT_EQ(ui.getNodeByTaglist("hero", {4, 7}), hero->btnClose);
    // The path breaks off at 8, so the rest of the list isn't looked at and the answer is null.
    EXPECT_EQ(ui.getNodeByTaglist("hero", {4, 8, 1}), nullptr);
    EXPECT_EQ(ui.getNodeByTaglist("unknown", {4}), nullptr);
}

TEST_F(UIWndManagerTest, nothing_opens_while_the_interface_is_off) {
    ui.openWnd("hero");
    // The switch hides open windows without forgetting them, and "hero" is back once it is on. It
    // is static, so it must be turned on again for the tests that follow.
    UISystem::UI_SWITCH = false;
    EXPECT_FALSE(ui.openWnd("shop"));
    EXPECT_FALSE(ui.isWndOpening("hero"));
    UISystem::UI_SWITCH = true;
    EXPECT_TRUE(ui.isWndOpening("hero"));
}
