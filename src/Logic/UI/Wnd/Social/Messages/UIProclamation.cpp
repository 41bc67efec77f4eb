/*
 * Shows the notices held by the ProclamationManager as rows of a table whose heights follow from
 * their texts. The table first asks for a row's size, which measures the notice and stores the
 * height in the manager, and the cell is then laid out with that stored height. The list is read
 * afresh at every show and after every update event, so this class keeps no copy of the notices.
 */
#include "Logic/UI/Wnd/Social/Messages/UIProclamation.h"

#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Social/Messages/UICellProclamation.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/Effects.h"

namespace qelvo {

namespace {

constexpr float rowMargin = 30, emptyRowHeight = 20;

ProclamationManager& manager() {
    return client().proclamationManager;
}

} // namespace

UIProclamation::UIProclamation() : ListPopup("proclamationView", "flyNode", "layerMain") {
    bind("sprNotic", sprNotic);
}

void UIProclamation::onLoaded() {
    ListPopup::onLoaded();
    // The place from the layout is kept because the bobbing started in onShow moves the node, and
    // each show begins from here again.
    noticPlace = sprNotic->getPosition();
    registerListenEvent(manager().proclamationUpdatedEvent, [this] { table->reloadData(); });
}

void UIProclamation::onShow() {
    table->reloadData();
    popup.in();
    sprNotic->setPosition(noticPlace);
    bob(sprNotic, {0, 5}, 0.5f);
}

void UIProclamation::onHide() {
    manager().proclamationClosedEvent();
}

unsigned UIProclamation::numberOfCellsInTableView(engine::TableView*) {
    return manager().getProclamationMessageListSize();
}

// An index past the last notice gets a low blank row. For a notice, the height is cut to whole
// units: 24.5 for the title, 100.25 for the content and a margin of 30 make 154.75, stored and
// returned as 154.
engine::Size UIProclamation::tableCellSizeForIndex(engine::TableView*, unsigned index) {
    const auto* prototype = dynamic_cast<UICellProclamation*>(table->getCellInstance());
    if (!prototype)
        return {};
    if (index >= numberOfCellsInTableView(table))
        return {prototype->getCellWideth(), emptyRowHeight};

    const int row = static_cast<int>(index);
    const ProclamationMessage& notice = manager().getProclamationMessageByIdx(row);
    const float title = heights.of(notice.title, prototype->getTitleFontSize(), {});
    const float content =
        heights.of(notice.content, prototype->getContentFontSize(), prototype->getContentDimensions());
    const int height = static_cast<int>(title + content + rowMargin);
    // onCellAtIndex reads this height back, so it has to be stored before the cell is filled.
    manager().setHeightMap(row, height);
    return {prototype->getCellWideth(), static_cast<float>(height)};
}

void UIProclamation::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* sheet = dynamic_cast<UICellProclamation*>(cell);
    if (!sheet)
        return;
    if (index >= numberOfCellsInTableView(table))
        return sheet->initUI("", "");

    const int row = static_cast<int>(index);
    const ProclamationMessage& notice = manager().getProclamationMessageByIdx(row);
    sheet->initUI(notice.title, notice.content);
    sheet->adjustPosition(static_cast<float>(manager().getHeightMapByIndex(row)));
}

// The hint shows until the offset reaches its maximum: with a maximum of 0, it is visible at -200
// and hidden at 0.
void UIProclamation::scrollViewDidScroll(engine::ScrollView* view) {
    sprNotic->setVisible(view->getContentOffset().y < view->maxContainerOffset().y);
}

} // namespace qelvo
