/*
 * Raises and closes hints and looks for their marks on the buttons of two windows built from one
 * layout. A table says which button of which window a hint type marks, and onRefreshHint puts the
 * mark there or takes it away by the player's present state. Marks are found by a path of tags, so
 * the layout, the table and markIn have to agree on them.
 */
#include "Logic/Managers/HintManager.h"

#include "Engine/Textures/Image.h"
#include "Logic/Player/Player.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Support/Stage/Canvas.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

namespace {

/// Two windows, each with a button that carries the mark of spare skill points.
class HintManagerTest : public WindowTest {
protected:
    HintManagerTest() {
        engine::write_png(engine::canvas::plain(4, 4, {255, 0, 0}), files.path("hint.png"));
        files.write("hint.sheet",
            R"({"frames": {"hint": {"rect": [0, 0, 4, 4]}}, "metadata": {"textureFileName": "hint.png"}})");
        writeTable("client/settings/ui/image_path.txt", "key image_path\nSPR_HINT hint,hint.sheet\n");
        // Type 0 marks both windows, while types 0 and 5 name the same button, place and tag 90 in
        // "hub", so one mark serves both. Type 4 has tag 91 to be told apart from them.
        writeTable("client/settings/hint/hint.txt",
            "hint_type window_name child_tag vertical_alignment horizontal_alignment hint_tag offset\n"
            "0 hub 4,7 2 2 90 -3,5\n"
            "0 skills 4,7 1 1 90 0,0\n"
            "0 hub 4,8 1 1 90 0,0\n"
            "4 hub 4,7 1 1 91 0,0\n"
            "5 hub 4,7 2 2 90 -3,5\n");
        useWindows("wndname z_order path full_window need_retain\n"
                   "hub 2 plain.ccbi 0 1\n"
                   "skills 3 plain.ccbi 0 1\n");
        ui.getLoaderLibrary().add<UIWndBase>("PlainWnd");
        writeLayout(
            "plain.ccbi", R"({"class": "PlainWnd", "children": [{"class": "Node", "tag": 4, "children": [
            {"class": "UIControlButton", "tag": 7}, {"class": "Node", "tag": 8}]}]})");
        // Comes last, once the table, windows and layout it works with are in place.
        hints.init();
    }

    engine::Node* markIn(const char* window, int tag = 90) {
        // From node 4 to button 7, then through a child with tag 0 to the mark itself. Null means
        // that there is no mark.
        return ui.getNodeByTaglist(window, {4, 7, 0, tag});
    }
    void setSkillPoints(int points) {
        Client::getSingleton().player.getCharacter().skillPoints = points;
        // The hint follows the points when it is told to look again, not when they change.
        hints.onRefreshHint(HintManager::skillPoints);
    }

    HintManager hints;
};

} // namespace

TEST_F(HintManagerTest, buttons_are_marked_while_there_is_something_to_do) {
    ui.getWnd("hub");
    EXPECT_FALSE(markIn("hub"));
    setSkillPoints(3);
    EXPECT_TRUE(markIn("hub"));
    EXPECT_TRUE(markIn("skills")) << "built later";

    setSkillPoints(0);
    EXPECT_FALSE(markIn("hub"));
    EXPECT_FALSE(markIn("skills"));

    setSkillPoints(1);
    setSkillPoints(1);
    // Raised twice and closed once: had the second refresh added a mark of its own, one would
    // remain.
    hints.closeHint(HintManager::skillPoints);
    EXPECT_FALSE(markIn("hub")) << "a second mark was left";
}

TEST_F(HintManagerTest, two_hints_on_one_button_share_a_mark_until_both_are_seen) {
    ui.getWnd("hub");
    setSkillPoints(3);
    hints.closeHint(HintManager::newMessage);
    EXPECT_TRUE(markIn("hub"));
}

TEST_F(HintManagerTest, a_hint_without_a_question_is_never_raised) {
    ui.getWnd("hub");
    // 4 has a row in the table but must stay unmarked; the other numbers have no row, and one is
    // negative, so they have to be passed over without harm.
    for (const int type : {4, 9, -1, 12, 1000})
        hints.onRefreshHint(type);
    EXPECT_FALSE(markIn("hub", 91));
}

// Closing a window takes the actions from everything in it.
TEST_F(HintManagerTest, marks_pulse_each_time_their_window_is_shown) {
    setSkillPoints(3);
    for (int i = 0; i < 2; ++i) {
        ui.openWnd("hub");
        play(0.4f);
        EXPECT_NEAR(markIn("hub")->getScale(), 0.9f, 0.02f);
        ui.closeWnd("hub");
        // Undoes the shrinking, so that 0.9 in the second round can come only from a pulse started
        // by the new opening.
        markIn("hub")->setScale(1);
    }
}
