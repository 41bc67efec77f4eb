#pragma once

#include "Logic/UI/UIWndBase.h"

#include <functional>

namespace qelvo::engine {
class EditBox;
}

namespace qelvo {

/// Asks for a name to log in with.
class UINameSpecialLogin : public UIWndBase {
public:
    UINameSpecialLogin();

    std::function<void(const char* name)> okCallback;

    void onLoaded() override;

private:
    void onShow() override;
    void onClickBtnOK();
    void onClickBtnCancel() { hide(); }

    engine::Node* layerEditName = nullptr;
    engine::EditBox* editName = nullptr; // in that layer
};

} // namespace qelvo
