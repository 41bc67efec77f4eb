#pragma once

#include "Logic/Carnival/CarnivalSignIn.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/Motion/FlyPopup.h"
#include "Logic/UI/UIWndBase.h"

#include <memory>
#include <vector>

namespace qelvo {

class UIDiamondButton;

/// "signin": the month's awards. There is no way back until today is signed, or can't be: the server
/// refuses, or its reply is lost twice.
class UISignIn : public UIWndBase, private UITabViewCtrl {
public:
    UISignIn();

    void onLoaded() override { initUI(); }
    /// Beside the panel it closes the window, if there is a way back.
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void initUI();
    void onShow() override;

    void refreshSignData();
    void initSignInData();
    bool mustSign() const;
    void hideReSign();
    void showReSign();
    void onClickBtnReSignIn() { requestSign(CarnivalSignIn::signMissedDay); }
    void requestSign(CarnivalSignIn::SignInType type);

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* signInView = nullptr;
    UIStyleLabelTTF* lblTotalSignIn = nullptr;
    UIStyleLabelTTF* lblSignInMonth = nullptr;
    UIStyleLabelTTF* lblLeftResignTime = nullptr;
    UIDiamondButton* btnDiamond = nullptr;
    UIControlButton* btnSignIn = nullptr;
    UIControlButton* btnBack = nullptr;
    UIFlyNode* flyContainer = nullptr;
    // Where lblLeftResignTime stands without the diamond button, and with it.
    engine::Node* signinLocationLeft = nullptr;
    engine::Node* signinLocationRight = nullptr;
    engine::Node* touchNode = nullptr;

    FlyPopup popup;
    bool refused = false;     // today can't be signed, or the game doesn't know yet whether it was
    bool isSecondTry = false; // the reply to the first one was lost
    std::vector<std::shared_ptr<SignAwardInfo>> days;
};

} // namespace qelvo
