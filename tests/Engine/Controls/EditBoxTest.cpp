/*
 * Types into an edit box through the director's keyboard, which a tap on the box connects to it.
 * The fixture is the box's delegate and joins all reported texts with "|", so a missing or an
 * extra report shows up.
 */
#include "Engine/Controls/EditBox.h"
#include "Engine/Director/Director.h"
#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/TextInput.h"
#include "Engine/Nodes/SceneNode.h"
#include "Support/Stage/StageTest.h"

using namespace qelvo::engine;

namespace {

class EditBoxTest : public StageTest, public EditBoxDelegate {
protected:
    EditBoxTest() {
        box = create<EditBox>(Size{200, 40}, create<NineSlice>());
        box->setPosition(100, 20);
        box->setDelegate(this);
        scene->addChild(box.get());
    }
    void editBoxTextChanged(EditBox*, const std::string& text) override {
        changed += text + "|";
        // Drops the scene's and the fixture's hold on the box while it is still reporting its
        // text.
        if (text == "gone") {
            box->removeFromParent();
            box = nullptr;
        }
    }
    void editBoxReturn(EditBox*) override { ++returned; }

    static TextInput& keyboard() { return Director::instance().textInput(); }

    Ref<EditBox> box;
    std::string changed;
    int returned = 0;
};

} // namespace

TEST_F(EditBoxTest, typed_text_goes_to_the_box_that_was_tapped) {
    // No box has been tapped yet, so this text reaches none and is not reported.
    keyboard().type("lost");
    tap({50, 20});
    keyboard().type("a");
    keyboard().type("龙é");
    keyboard().backspace();
    keyboard().backspace();
    keyboard().backspace();
    // Backspace removes whole characters, not bytes. The third one empties the text, and this
    // fourth finds nothing to remove and reports nothing.
    keyboard().backspace();
    EXPECT_EQ(changed, "a|a龙é|a龙|a||");

    keyboard().enter();
    EXPECT_EQ(returned, 1);
    EXPECT_FALSE(keyboard().isWanted());

    tap({50, 20});
    EXPECT_TRUE(keyboard().isWanted());
    tap({500, 500});
    EXPECT_FALSE(keyboard().isWanted());
}

TEST_F(EditBoxTest, its_length_is_limited_in_characters) {
    box->setMaxLength(3);
    tap({50, 20});
    // Four characters are cut to three, though these take nine bytes. The "x" then has no room,
    // and text that stays the same is not reported.
    keyboard().type("龙龙龙龙");
    keyboard().type("x");
    EXPECT_EQ(box->getText(), "龙龙龙");
    EXPECT_EQ(changed, "龙龙龙|");
    box->setText("abcd");
    EXPECT_EQ(box->getText(), "abc");
}

TEST_F(EditBoxTest, it_may_go_while_it_is_typed_into) {
    tap({50, 20});
    keyboard().type("gone");
    EXPECT_FALSE(keyboard().isWanted());
    keyboard().type("x");
    EXPECT_EQ(changed, "gone|");
}
