/*
 * Shows one of three states by switching four sprites on and off.
 */
#include "Logic/UI/Ctrl/UISelectBox.h"

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

UISelectBox::UISelectBox() {
    bind("sprXuan%d", sprXuan);
}

void UISelectBox::setSelectMode(CellSelectState state) {
    using enum CellSelectState;
    // The state in which each sprite shows: `ticked` stands twice, for the box and its tick.
    constexpr CellSelectState shownIn[] = {empty, ticked, ticked, notSelectable};
    if (state < empty || state > ticked)
        return;
    for (size_t i = 0; i < std::size(shownIn); ++i)
        if (sprXuan[i])
            sprXuan[i]->setVisible(shownIn[i] == state);
}

} // namespace qelvo
