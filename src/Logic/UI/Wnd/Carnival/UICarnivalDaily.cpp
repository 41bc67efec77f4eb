/*
 * Shows the day's tasks, the credit reached and the bar of boxes. refresh() fills all three from
 * CarnivalDaily, on each entry and on each dataChanged, so they agree with one another.
 */
#include "Logic/UI/Wnd/Carnival/UICarnivalDaily.h"

#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Managers/Carnival/CarnivalManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Carnival/UICarnivalAwardBoxBar.h"
#include "Logic/UI/Ctrl/Carnival/UICellDaily.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

namespace {

CarnivalDaily& carnival() {
    return client().getCarnivalManager()->get<CarnivalDaily>();
}

} // namespace

unsigned DailyTableView::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(tasks.size());
}

void DailyTableView::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* row = dynamic_cast<UICellDaily*>(cell))
        row->setContent(tasks[index]);
}

UICarnivalDaily::UICarnivalDaily() {
    bind("lblActivityValue", lblActivityValue);
    bind("boxBar", boxBar);
    bind("flyContainer", flyContainer);
    bind("tabviewActivity", tabviewActivity);
    on("onClickBtnClose", [this] { popup.out(); });
}

void UICarnivalDaily::initUI() {
    registerListenEvent(carnival().dataChanged, [this] { refresh(); });
    rows.attachTo(*tabviewActivity);
    popup.init(*this, flyContainer);
}

void UICarnivalDaily::onEnter() {
    UIWndBase::onEnter();
    refresh();
}

/// The list beside it goes too.
void UICarnivalDaily::onHide() {
    CarnivalEnter& entries = *client().getCarnivalManager()->getCarnivalEnterInstance();
    // The entry is found by this window's name, so the string here has to follow if the window is
    // renamed.
    entries.closeEnter(entries.getEnterIDByWndName("carnival_daily"));
}

void UICarnivalDaily::refresh() {
    const CarnivalDaily& daily = carnival();
    lblActivityValue->setString(text_format("%d/%d", daily.getCurrentCredit(), daily.getTotoalCredit()));

    boxBar->setContent(daily.getBoxInfo());
    boxBar->setWndTouchPriority(getTouchPriority() - 2);

    // The rows sort their own copy, which leaves the manager's order alone. The copy must be in
    // its final order before reloadData, as cells are filled by index.
    rows.tasks = daily.getCarnivalData();
    sort_daily_tasks(rows.tasks);
    tabviewActivity->reloadData();
    // dataChanged ends up here too, so the rows slide in anew after each change and not just on
    // opening.
    tabviewActivity->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

} // namespace qelvo
