#pragma once

#include "Foundation/Event.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// A badge that invites the player to strike back.
class UIIconRevenge : public UIWndBase {
public:
    Event<> clickedEvent;

    UIIconRevenge() {
        on("onClickBtnRevenge", [this] { clickedEvent(); });
    }
};

} // namespace qelvo
