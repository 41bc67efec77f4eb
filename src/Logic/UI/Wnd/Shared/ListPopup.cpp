/*
 * Binds a list, its fly node and its panel under names the subclass gives, and sets up the list
 * and the popup once the layout is loaded.
 */
#include "Logic/UI/Wnd/Shared/ListPopup.h"

#include "Engine/Input/Touch.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

ListPopup::ListPopup(const char* tableName, const char* flyNodeName, const char* panelName) {
    bind(tableName, table);
    bind(flyNodeName, flyNode);
    bind(panelName, panel);
}

void ListPopup::onLoaded() {
    table->setDirection(engine::ScrollView::Direction::vertical);
    attachTo(*table);
    popup.init(*this, flyNode);
}

bool ListPopup::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    // A touch beside the panel starts the way out but is still claimed.
    if (!panel->covers(touch.getLocation()))
        popup.out();
    return true;
}

} // namespace qelvo
