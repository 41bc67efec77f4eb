/*
 * Lists the carnivals of one entry as icons and opens the one that is tapped. The window gives the
 * entry's id to the icon table and refreshes it on entering and whenever an award state or
 * CarnivalStam's state changes. Each refresh fetches the carnivals anew from CarnivalEnter; what
 * the table remembers is the selected index, with -1 for none yet.
 */
#include "Logic/UI/Wnd/Carnival/UICarnivalEnter.h"

#include "Logic/Carnival/CarnivalStam.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Shop/UICellVipIcon.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/Motion/UIFlyNode.h"

namespace qelvo {

namespace {

CarnivalEnter& entries() {
    return *client().getCarnivalManager()->getCarnivalEnterInstance();
}

} // namespace

// The icons

void CarnivalEnterTableView::initTableViewData(UITableView& iconTable) {
    table = &iconTable;
    refreshCarnivalList();
    attachTo(*table);
}

void CarnivalEnterTableView::refreshCarnivalList() {
    carnivals = entries().getCarnivalList(enterId);
}

void CarnivalEnterTableView::refresh() {
    // Read before open() sets selected. The first refresh draws the table with -1, so no icon is
    // checked until the next one; later refreshes keep the scroll position.
    const bool isFirst = selected == -1;
    refreshCarnivalList();
    table->reloadData(!isFirst);
    if (isFirst)
        open(0);
}

void CarnivalEnterTableView::open(int index) {
    entries().openEnter(static_cast<int>(enterId), index);
    selected = index;
}

unsigned CarnivalEnterTableView::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(carnivals.size());
}

void CarnivalEnterTableView::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* icon = dynamic_cast<UICellVipIcon*>(cell);
    if (!icon || index >= carnivals.size())
        return;

    const CarnivalListInfor& carnival = carnivals[index];
    icon->setContent(carnival.icon);
    icon->setCheck(static_cast<int>(index) == selected);
    icon->setTag(carnival.index);
    icon->setHint(carnival.hasAward);
}

void CarnivalEnterTableView::onTabCellTouched(UICellBase* cell) {
    open(static_cast<int>(cell->getIdx()));
}

// The window

UICarnivalEnter::UICarnivalEnter() {
    bind("tabviewCarnival", tabviewCarnival);
    bind("flyContainer", flyContainer);
    on("onClickBtnBack", [this] { entries().closeEnter(icons.enterId); });
}

void UICarnivalEnter::onLoaded() {
    // Reads the list for the id known so far; onEnter may set another id, and its refresh reads
    // the list again.
    icons.initTableViewData(*tabviewCarnival);
    flyContainer->initStatus();

    registerListenEvent(entries().awardStateChanged, [this] { refreshUI(); });
    registerListenEvent(
        client().getCarnivalManager()->get<CarnivalStam>().stateChanged, [this] { refreshUI(); });
}

void UICarnivalEnter::onEnter() {
    UIWndBase::onEnter();
    if (!getWndArgs().empty())
        icons.enterId = getWndArgs().front();
    refreshUI();
}

void UICarnivalEnter::refreshUI() {
    // Opening the first carnival opens this window once more, a frame later; the icons slide in all the same.
    constexpr int refreshesOfOpening = 2;

    icons.refresh();
    // The counter goes from 0 to 1 to 2: two refreshes play the effect, and a third, after an
    // award change for example, redraws the icons in place.
    if (effectsPlayed < refreshesOfOpening) {
        ++effectsPlayed;
        tabviewCarnival->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
    }
}

} // namespace qelvo
