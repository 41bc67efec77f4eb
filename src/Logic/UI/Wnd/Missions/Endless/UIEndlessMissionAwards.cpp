#include "Logic/UI/Wnd/Missions/Endless/UIEndlessMissionAwards.h"

#include "Engine/Drawing/NineSlice.h"
#include "Engine/Input/Touch.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/NodeTests.h"
#include "Logic/UI/Ctrl/Carnival/UICellAwardList.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

UIEndlessMissionAwards::UIEndlessMissionAwards() {
    bind("tabView", tabView);
    bind("mainWindow", mainWindow);
    bind("flyContainer", flyContainer);
}

void UIEndlessMissionAwards::onLoaded() {
    tabView->setDirection(engine::ScrollView::Direction::vertical);
    attachTo(*tabView);
    popup.init(*this, flyContainer);

    MissionManager& missions = client().missionManager;
    registerListenEvent(missions.endlessAwardSettingsEvent, [this] {
        awards = client().missionManager.getEndlessMissionAward();
        tabView->reloadData();
    });

    awards = missions.getEndlessMissionAward();
    if (awards.empty())
        missions.requestMissionEndlessAward();
}

void UIEndlessMissionAwards::onShow() {
    popup.in();
    tabView->reloadData();
}

bool UIEndlessMissionAwards::onTouchBegan(engine::Touch& touch) {
    if (!UIWndBase::onTouchBegan(touch))
        return false;
    if (!covers(mainWindow, touch.getLocation()))
        popup.out();
    return true;
}

void UIEndlessMissionAwards::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellAwardList*>(cell);
    if (!row || index >= awards.size())
        return;
    row->setTouchable(false);
    row->setContent(awards[index]);
}

} // namespace qelvo
