#include "Logic/UI/Wnd/Social/Messages/UIProclamation.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Input/Touch.h"
#include "Logic/Managers/Social/ProclamationManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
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

UIProclamation::UIProclamation() {
    bind("proclamationView", proclamationView);
    bind("layerMain", layerMain);
    bind("flyNode", flyNode);
    bind("sprNotic", sprNotic);
}

void UIProclamation::onLoaded() {
    attachTo(*proclamationView);
    popup.init(*this, flyNode);
    noticPlace = sprNotic->getPosition();
    registerListenEvent(manager().proclamationUpdatedEvent, [this] { proclamationView->reloadData(); });
}

void UIProclamation::onShow() {
    proclamationView->reloadData();
    popup.in();
    sprNotic->setPosition(noticPlace);
    run_endless(sprNotic, engine::sequence({engine::move_by(0.5f, {0, 5}), engine::move_by(0.5f, {0, -5})}));
}

void UIProclamation::onHide() {
    manager().proclamationClosedEvent();
}

bool UIProclamation::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    if (!covers(layerMain, touch.getLocation()))
        popup.out();
    return true;
}

unsigned UIProclamation::numberOfCellsInTableView(engine::TableView*) {
    return manager().getProclamationMessageListSize();
}

engine::Size UIProclamation::tableCellSizeForIndex(engine::TableView* table, unsigned index) {
    const auto* prototype = dynamic_cast<UICellProclamation*>(proclamationView->getCellInstance());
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
    manager().setHeightMap(row, height);
    return {prototype->getCellWideth(), static_cast<float>(height)};
}

void UIProclamation::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* sheet = dynamic_cast<UICellProclamation*>(cell);
    if (!sheet)
        return;
    if (index >= numberOfCellsInTableView(proclamationView))
        return sheet->initUI("", "");

    const int row = static_cast<int>(index);
    const ProclamationMessage& notice = manager().getProclamationMessageByIdx(row);
    sheet->initUI(notice.title, notice.content);
    sheet->adjustPosition(static_cast<float>(manager().getHeightMapByIndex(row)));
}

void UIProclamation::scrollViewDidScroll(engine::ScrollView* view) {
    sprNotic->setVisible(view->getContentOffset().y < view->maxContainerOffset().y);
}

} // namespace qelvo
