/*
 * Turns a click on a page button into its index and hands that to the owner's handler.
 */
#include "Logic/UI/Ctrl/Menus/UIPageBar.h"

#include "Foundation/Calls.h"
#include "Logic/UI/Ctrl/UIControlButton.h"

namespace qelvo {

UIPageBar::UIPageBar() {
    bindOptional("btnPage%d", btnPages);
    on("onClickBtnPage", &UIPageBar::onClickBtnPage);
}

void UIPageBar::onClickBtnPage(engine::Control* sender, unsigned) {
    int page = 0;
    // The array bounds the search too, so a pageCount above 12 reads nothing past the end.
    for (int i = 0; i < pageCount && i < static_cast<int>(std::size(btnPages)); ++i)
        if (btnPages[i] == sender)
            page = i;
    call_copy(onClickPage, page);
}

} // namespace qelvo
