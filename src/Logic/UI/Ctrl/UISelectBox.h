#pragma once

#include "Logic/UI/UIWndBase.h"

namespace qelvo {

enum class CellSelectState { empty, notSelectable, ticked };

/// A box that can be ticked. It only shows its state: whoever owns it decides what a tap means.
class UISelectBox : public UIWndBase {
public:
    UISelectBox();

    void setSelectMode(CellSelectState state);

    void onLoaded() override { setSelectMode(CellSelectState::empty); }

private:
    engine::Sprite* sprXuan[4] = {}; // empty box; ticked box and its tick; not selectable
};

} // namespace qelvo
