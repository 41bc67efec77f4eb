/*
 * Loads small layouts into a test window and checks what the window base class does for its
 * subclasses: binding children and handlers by name, keeping bound members alive, placing itself,
 * filtering touches, and tying timers and event listeners to its lifetime. Each test writes a
 * layout with board(), gets the loaded window back and then acts on it through the scene, its
 * controls or the shared event.
 */
#include "Logic/UI/UIWndBase.h"

#include "Engine/Controls/Control.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Input/Touch.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

namespace {

// Counts what reaches it, so that a test can tell a delivered touch, timer or event from one held
// back.
struct Board : UIWndBase {
    Board() {
        bindOptional("sprIcon", sprIcon);
        // The 1 is the number of the first name: sprStar1 goes to sprStars[0] and sprStar2 to
        // sprStars[1].
        bindOptional("sprStar%d", sprStars, 1);
        on("onClickBtnOK", &Board::onClickBtnOK);
        on("onClickBtnNone", &Board::hide);
    }
    void onLoaded() override {
        ++loads;
        registerTimeOutProc(Seconds(1), [this] { ++rings; });
        // Counts through a pointer to the fixture's number, which can still be read after the
        // window is gone.
        registerListenEvent(*event, [] { ++*heard; });
    }
    void onClickBtnOK(engine::Control* sender, unsigned event) { clicked = {sender, event}; }
    // Counts just the touches that the base class accepts. The increment is never zero here, so
    // the base's answer is passed on unchanged.
    bool onTouchBegan(engine::Touch& touch) override { return UIWndBase::onTouchBegan(touch) && ++touches; }

    engine::Sprite* sprIcon = nullptr;
    engine::Sprite* sprStars[2] = {};
    std::pair<engine::Control*, unsigned> clicked;
    int loads = 0, rings = 0, touches = 0;

    // The loader builds a Board without arguments, so the event and the counter come in through
    // statics. The fixture must set both before the first Board is loaded.
    static inline Event<>* event = nullptr;
    static inline int* heard = nullptr;
};

class UIWndBaseTest : public WindowTest {
protected:
    UIWndBaseTest() {
        Board::event = &event;
        Board::heard = &heard;
        ui.getLoaderLibrary().add<Board>("Board");
        ui.getLoaderLibrary().add<engine::Control>("Control");
    }

    // Each call writes a file of its own, board1, board2 and so on, so one test can hold several
    // windows with different layouts.
    Board* board(const std::string& json) {
        writeLayout("client/ui/ctrl/board" + std::to_string(++boards) + ".ccbi", json);
        return control<Board>("board" + std::to_string(boards));
    }

    Event<> event;
    int heard = 0;
    int boards = 0;
};

} // namespace

TEST_F(UIWndBaseTest, members_and_handlers_are_bound_by_name) {
    // The mask 33 is 32 + 1 and so covers touchDown, which is sent below as 1. The handler gets
    // the event that happened, not the mask. The child named "unknown" has no binding and does no
    // harm.
    Board* it = board(R"({"class": "Board", "children": [
        {"class": "Sprite", "name": "sprIcon"}, {"class": "Sprite", "name": "sprStar1"},
        {"class": "Sprite", "name": "sprStar2", "tag": 2}, {"class": "Node", "name": "unknown"},
        {"class": "Control", "tag": 9, "on": {"onClickBtnOK": 33}}]})");
    EXPECT_EQ(it->loads, 1);
    EXPECT_TRUE(it->sprIcon);
    EXPECT_EQ(it->sprStars[1], it->getChildByTag(2));
    EXPECT_THAT(it->unusedBindings(), ElementsAre("onClickBtnNone"));

    auto* button = dynamic_cast<engine::Control*>(it->getChildByTag(9));
    button->sendEvent(engine::Control::touchDown);
    EXPECT_EQ(it->clicked, std::pair(button, 1u));
}

TEST_F(UIWndBaseTest, a_member_outlives_its_place_in_the_window) {
    Board* it =
        board(R"({"class": "Board", "children": [{"class": "Sprite", "name": "sprIcon", "tag": 3}]})");
    it->removeChildByTag(3);
    // Lets the frame end, so that a child nobody holds would be freed. The window holds its bound
    // members itself, which keeps sprIcon valid although it has left the tree.
    step();
    EXPECT_EQ(it->sprIcon->getTag(), 3);
}

TEST_F(UIWndBaseTest, a_member_of_another_class_stays_null_and_is_reported) {
    // Capturing has to begin before the layout is loaded, for the mismatch is reported while the
    // members are bound.
    testing::internal::CaptureStdout();
    Board* it = board(R"({"class": "Board", "children": [{"class": "Node", "name": "sprIcon"}]})");
    EXPECT_THAT(testing::internal::GetCapturedStdout(),
        HasSubstr("UIWndBaseTest function:onAssignMemberVariable line:"));
    EXPECT_FALSE(it->sprIcon);
}

TEST_F(UIWndBaseTest, only_windows_as_large_as_the_screen_move_to_its_middle) {
    const auto shownAt = [&](engine::Size size) {
        Board* it = board(R"({"class": "Board", "position": [30, 40]})");
        // The size must be set before show(), which decides on the position.
        it->setContentSize(size);
        it->show();
        return it->getPosition();
    };
    EXPECT_EQ(shownAt({500, 300}), (engine::Point{30, 40}));
    // (1136 - 1336) / 2 = -100 and (640 - 300) / 2 = 170. A window that is wide enough is centred
    // in both directions, even if it is lower than the screen.
    EXPECT_EQ(shownAt({1336, 300}), (engine::Point{-100, 170}));
    EXPECT_EQ(shownAt({1136, 640}), (engine::Point{0, 0}));
}

TEST_F(UIWndBaseTest, touches_count_inside_the_box_while_everything_above_is_visible) {
    Board* lower = board(R"({"class": "Board", "contentSize": [100, 100]})");
    Board* upper = board(R"({"class": "Board", "contentSize": [100, 100]})");
    // Both windows cover this point and the one added last is asked first. It shields the lower
    // one, so the counts become 1 and 0. The second tap at x = 150 misses both.
    tap({50, 50});
    tap({150, 50});
    EXPECT_THAT(std::pair(upper->touches, lower->touches), testing::Pair(1, 0));

    upper->setTouchShield(false);
    tap({50, 50});
    EXPECT_THAT(std::pair(upper->touches, lower->touches), testing::Pair(2, 1));

    // Both windows are still visible themselves; a hidden ancestor is enough to keep touches away.
    scene->setVisible(false);
    tap({50, 50});
    EXPECT_THAT(std::pair(upper->touches, lower->touches), testing::Pair(2, 1));
}

TEST_F(UIWndBaseTest, a_hidden_window_hears_events_and_timers_and_a_dead_one_does_not) {
    Board* it = board(R"({"class": "Board"})");
    // Keeps the window alive without a parent. The release() below then gives up the last
    // reference and ends its listening.
    it->retain();
    it->hide();
    it->removeFromParent();
    event();
    play(1.1f);
    EXPECT_EQ(heard, 1);
    EXPECT_EQ(it->rings, 1);

    it->release();
    event();
    EXPECT_EQ(heard, 1);
}
