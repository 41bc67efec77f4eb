/*
 * Opens the message box through the real UI system and taps its buttons where they lie on screen,
 * recording which text index comes back. A box reports the place of the pressed text in the list
 * it was given, then closes. The tests share one path: ask() opens the box, click() or a direct
 * handler call answers it, and answers collects the result.
 */
#include "Logic/UI/Wnd/UIMsgBox.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

class UIMsgBoxTest : public WindowTest {
protected:
    // Opens a box whose callback appends to answers, so a box closed without a choice leaves the
    // list as it was.
    void ask(const std::vector<std::string>& buttons) {
        ui.MsgBox(
            "Title", "Text", [this](int button) { answers.push_back(button); }, buttons);
    }
    UIMsgBox& box() { return dynamic_cast<UIMsgBox&>(*ui.getWnd("msg_box")); }
    bool isOpen() { return ui.isWndOpening("msg_box"); }
    // Taps the world position, because the button's own position is relative to its parent. The
    // assertion leaves just this helper, so the calling test goes on.
    void click(UIControlButton* button) {
        ASSERT_TRUE(button->isVisible());
        tap(button->getParent()->convertToWorldSpace(button->getPosition()));
    }

    std::vector<int> answers;
};

TEST_F(UIMsgBoxTest, tells_which_text_was_pressed) {
    ask({"Sure"});
    EXPECT_EQ(box().getLblMsg()->getString(), "Text");
    EXPECT_FALSE(box().getBtnCancel()->isVisible());
    click(box().getBtnOK());
    EXPECT_THAT(answers, ElementsAre(0));
    EXPECT_FALSE(isOpen());

    // With two texts, OK stands for index 1 and Cancel for index 0. A third text changes nothing:
    // OK still answers 1.
    ask({"No", "Yes", "ignored"});
    click(box().getBtnOK());
    ask({"No", "Yes"});
    click(box().getBtnCancel());
    EXPECT_THAT(answers, ElementsAre(0, 1, 0));

    // Without texts there is no button to tap, so the close handler is called directly. It closes
    // the box and adds no answer.
    ask({});
    EXPECT_FALSE(box().getBtnOK()->isVisible());
    box().onClickBtnClose();
    EXPECT_THAT(answers, ElementsAre(0, 1, 0));
    EXPECT_FALSE(isOpen());
}

TEST_F(UIMsgBoxTest, an_answer_may_lead_to_the_next_question) {
    // The callback opens the same window while the first box is still handling its click. Closing
    // the first must not take the second along, nor may clearing the old callback drop the new
    // one.
    ui.MsgBox("First", "", [this](int) { ask({"No", "Yes"}); }, {"Go on"});
    click(box().getBtnOK());
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(box().getLblTitle()->getString(), "Title");
    EXPECT_THAT(answers, IsEmpty());
    click(box().getBtnOK());
    EXPECT_THAT(answers, ElementsAre(1));
    EXPECT_FALSE(isOpen());
}

TEST_F(UIMsgBoxTest, a_closed_box_forgets_who_asked) {
    ask({"Sure"});
    ui.closeWnd("msg_box");
    // Called directly, as a closed box can't be tapped. A callback that survived the closing would
    // put a 0 into answers.
    box().onClickBtnOK();
    EXPECT_THAT(answers, IsEmpty());
}

TEST_F(UIMsgBoxTest, the_second_text_answers_as_such_in_a_box_without_a_cancel_button) {
    // This layout has no Cancel button and gives OK no handler, hence the direct call below. The
    // answer is still 1, so it follows from the number of texts and not from the buttons present.
    writeLayout("client/ui/msg_box.ccbi", R"({"class": "UIMsgBox", "contentSize": [1136, 640], "children": [
        {"class": "UIControlButton", "name": "btnOK"}]})");
    ask({"No", "Yes"});
    ASSERT_FALSE(box().getBtnCancel());
    box().onClickBtnOK();
    EXPECT_THAT(answers, ElementsAre(1));
}
