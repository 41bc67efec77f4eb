#pragma once

#include "Logic/Mission/MissionRecords.h"
#include "Logic/Task/TaskRecords.h"
#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"

#include <map>
#include <vector>

/// The two lists on a mission's card.
namespace qelvo {

/// The steps of the task that the mission serves. All but the one it serves are dark.
class TableViewMissionTarget : private UITabViewCtrl {
public:
    void init(UITableView& table);
    void refresh(std::vector<TaskProgress> newSteps, int stepId);

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override { return steps.size(); }
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    UITableView* view = nullptr;
    std::vector<TaskProgress> steps;
    int currentStepId = -1;
    TextHeights heights;
};

/// The enemies, one cell for each wave.
class PreviewTabViewCtrl : public UITabViewCtrl {
public:
    void setSection(int chapterId, int sectionId);
    int getWaveCount() const { return waves.empty() ? 0 : std::max(0, waves.rbegin()->first); }

private:
    unsigned numberOfCellsInTableView(engine::TableView*) override { return getWaveCount(); }
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;

    std::map<int, std::vector<MissionPreviewData>> waves; // by their number
};

} // namespace qelvo
