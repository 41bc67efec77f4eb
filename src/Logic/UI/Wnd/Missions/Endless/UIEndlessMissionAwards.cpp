/*
 * Fills a scrolling list with endless-mission awards. It keeps its own copy of the manager's list,
 * taken on load and again at each settings event. The table takes its row count and contents from
 * that copy, so a new copy must be followed by reloadData.
 */
#include "Logic/UI/Wnd/Missions/Endless/UIEndlessMissionAwards.h"

#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Carnival/UICellAwardList.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

void UIEndlessMissionAwards::onLoaded() {
    ListPopup::onLoaded();

    MissionManager& missions = client().missionManager;
    registerListenEvent(missions.endlessAwardSettingsEvent, [this] {
        awards = client().missionManager.getEndlessMissionAward();
        table->reloadData();
    });

    awards = missions.getEndlessMissionAward();
    // The listener above is already registered, so the answer can't be missed.
    if (awards.empty())
        missions.requestMissionEndlessAward();
}

void UIEndlessMissionAwards::onShow() {
    popup.in();
    table->reloadData();
}

void UIEndlessMissionAwards::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellAwardList*>(cell);
    if (!row || index >= awards.size())
        return;
    row->setTouchable(false);
    row->setContent(awards[index]);
}

} // namespace qelvo
