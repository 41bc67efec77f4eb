/*
 * Feeds two tables of the mission window: the steps of a task, and the enemies of a section wave
 * by wave. Each class keeps its data and fills a cell when the table asks for that row. The step
 * table needs init before refresh, which reloads through the stored view.
 */
#include "Logic/UI/Wnd/Missions/Detail/MissionDetailTables.h"

#include "Foundation/Log.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Ctrl/Missions/UICellMissionPreviewPet.h"
#include "Logic/UI/Ctrl/Tasks/UICellTaskProgress.h"
#include "Logic/UI/Lists/UITableView.h"

namespace qelvo {

void TableViewMissionTarget::init(UITableView& table) {
    // Stored first, because tableCellSizeForIndex uses it as soon as the table asks for sizes.
    view = &table;
    attachTo(table);
    table.reloadData();
}

void TableViewMissionTarget::refresh(std::vector<TaskProgress> newSteps, int stepId) {
    steps = std::move(newSteps);
    currentStepId = stepId;
    view->reloadData();
}

engine::Size TableViewMissionTarget::tableCellSizeForIndex(engine::TableView*, unsigned index) {
    const auto* row = dynamic_cast<UICellTaskProgress*>(view->getCellInstance());
    // Past the last step the cell is measured without content.
    return row ? row->sizeFor(index < steps.size() ? &steps[index] : nullptr, heights) : engine::Size();
}

void TableViewMissionTarget::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* row = dynamic_cast<UICellTaskProgress*>(cell);
    if (!row || index >= steps.size())
        return;

    row->setContent(steps[index]);
    row->setVisible(true);
    // Every step but the current one is darkened.
    row->setOpacityDark(steps[index].id != currentStepId);
}

void PreviewTabViewCtrl::setSection(int chapterId, int sectionId) {
    std::vector<MissionPreviewData> enemies;
    client().missionManager.getMissionPreviewDatas(enemies, chapterId, sectionId);

    // Enemies of the previous section must go, or the new ones would join their waves.
    waves.clear();
    for (const MissionPreviewData& enemy : enemies)
        waves[enemy.wave].push_back(enemy);
}

void PreviewTabViewCtrl::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    auto* preview = dynamic_cast<UICellMissionPreviewPet*>(cell);
    if (!check(preview, LogPlace("UIMissionDetail")))
        return;

    // Rows count from 0 and waves from 1, so row 0 shows wave 1.
    const int wave = static_cast<int>(index) + 1;
    preview->setPreviewDatas(wave, getWaveCount(), waves[wave]);
}

} // namespace qelvo
