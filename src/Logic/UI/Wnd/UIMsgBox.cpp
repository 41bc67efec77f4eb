/*
 * Shows one question at a time and tells its asker the index of the pressed button. ask replaces
 * the texts, buttons and callback and raises the question count. answer calls the callback and
 * then hides the box, unless the count has changed meanwhile. Hiding clears the callback, so a
 * close press without letCloseAnswer ends the question unanswered.
 */
#include "Logic/UI/Wnd/UIMsgBox.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Foundation/Calls.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Pictures.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

namespace {

constexpr engine::Point alone{210, 40}, besideCancel{280, 40};

void set_button(UIControlButton* button, const std::string* title) {
    if (!button)
        return;
    button->setVisible(title != nullptr);
    if (!title)
        return;
    button->setTitleLabelString(*title);
    // The picture follows the title, not the button: a single button titled with the cancel text
    // gets BUTTON_SECOND as well.
    const bool cancels = *title == text("BUTTON_CANCEL");
    load_picture_key(button->getBackgroundSprite(), cancels ? "BUTTON_SECOND" : "BUTTON_MAIN");
}

} // namespace

UIMsgBox::UIMsgBox() {
    bindOptional("lblTitle", lblTitle);
    bindOptional("lblMsg", lblMsg);
    bindOptional("btnCancel", btnCancel);
    bindOptional("btnOK", btnOK);
    on("onClickBtnOK", &UIMsgBox::onClickBtnOK);
    on("onClickBtnCancel", &UIMsgBox::onClickBtnCancel);
    on("onClickBtnClose", &UIMsgBox::onClickBtnClose);
}

void UIMsgBox::ask(const std::string& title, const std::string& message, std::function<void(int)> callback,
    const std::vector<std::string>& buttons) {
    ++questions;
    closeAnswers = false;
    setOnClick(std::move(callback));
    if (lblTitle)
        lblTitle->setString(title);
    if (lblMsg)
        lblMsg->setString(message);

    const bool two = buttons.size() >= 2;
    // With two texts, btnCancel answers 0 and btnOK 1. A single text goes to btnOK, which then
    // answers 0, and an empty list hides both buttons.
    okAnswer = two ? 1 : 0;
    set_button(btnCancel, two ? &buttons[0] : nullptr);
    set_button(btnOK, buttons.empty() ? nullptr : &buttons[two ? 1 : 0]);
    if (btnOK)
        btnOK->setPosition(two ? besideCancel : alone);
}

void UIMsgBox::onClickBtnOK() {
    answer(okAnswer);
}
void UIMsgBox::onClickBtnCancel() {
    answer(0);
}
void UIMsgBox::onClickBtnClose() {
    if (closeAnswers)
        answer(okAnswer);
    else
        hide();
}
void UIMsgBox::onHide() {
    onClick = nullptr;
}

void UIMsgBox::answer(int button) {
    // If the callback asks again, the count goes from, say, 4 to 5. Hiding then would clear the
    // new question's callback.
    const int answered = questions;
    call_once(onClick, button);
    // The answer may have led to the next question, which stays.
    if (questions == answered)
        hide();
}

} // namespace qelvo
