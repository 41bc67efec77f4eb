#pragma once

#include "Engine/Controls/EditBox.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// "rename": a new name of 3 to 7 characters, for diamonds. Its button lights up as soon as the name will do.
class UIRename : public UIWndBase, private engine::EditBoxDelegate {
public:
    UIRename();
    ~UIRename() override;

    void onLoaded() override;
    /// Outside its panel it closes the window.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void onShow() override;
    void onHide() override { resetInput(); }
    void editBoxTextChanged(engine::EditBox*, const std::string&) override { checkInputStatus(); }

    void refreshCostInfo();
    /// Whether the name has a length that will do; the button follows.
    bool checkInputStatus();
    void resetInput();
    void onClickBtnOK();

    engine::Node* layerMain = nullptr;
    engine::Node* layerEditBox = nullptr;
    engine::Node* sprCostTypeDiamond = nullptr;
    engine::LabelTTF* lblCost = nullptr;
    UIControlButton* btnOK = nullptr;
    engine::Ref<engine::EditBox> editBox;
};

} // namespace qelvo
