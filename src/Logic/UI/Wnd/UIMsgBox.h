#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A question or a notice with up to two buttons. There is one box: a new question takes the place of the old
/// one, whose asker hears nothing. Opened by `uiSystem.MsgBox`.
class UIMsgBox : public UIWndBase {
public:
    UIMsgBox();

    /// `callback` gets the index of the pressed button's text. Only the first two texts count.
    void ask(const std::string& title, const std::string& message, std::function<void(int button)> callback,
        const std::vector<std::string>& buttons);
    void setOnClick(std::function<void(int button)> callback) { onClick = std::move(callback); }
    /// Until the next question, the × answers like the last button. Else it answers nothing.
    void letCloseAnswer() { closeAnswers = true; }

    engine::LabelTTF* getLblTitle() const { return lblTitle; }
    UIStyleLabelTTF* getLblMsg() const { return lblMsg; }
    UIControlButton* getBtnCancel() const { return btnCancel; }
    UIControlButton* getBtnOK() const { return btnOK; }

    void onClickBtnOK();
    void onClickBtnCancel();
    void onClickBtnClose();
    void onHide() override;

private:
    void answer(int button);

    engine::LabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblMsg = nullptr;
    UIControlButton* btnCancel = nullptr;
    UIControlButton* btnOK = nullptr;
    std::function<void(int)> onClick;
    int questions = 0;
    int okAnswer = 0; // the index of btnOK's text
    bool closeAnswers = false;
};

} // namespace qelvo
