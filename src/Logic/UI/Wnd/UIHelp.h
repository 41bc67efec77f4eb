#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A page of help. All of it stands in the layout file.
class UIHelp : public UIWndBase {
public:
    UIHelp() {
        on("onClickBtnOK", &UIHelp::hide);
        on("onClickBtnClose", &UIHelp::hide);
    }
};

} // namespace qelvo
