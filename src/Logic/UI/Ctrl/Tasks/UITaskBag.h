#pragma once

#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/UI/Ctrl/Texts/TextHeights.h"
#include "Logic/UI/Lists/UITabViewCtrl.h"
#include "Logic/UI/UIWndBase.h"

namespace qelvo {

/// The accepted tasks and their steps in a few rows. On the main screen it folds away, and a tap on a row
/// leads to the task. After a fight it shows what that has brought instead.
class UITaskBag : public UIWndBase, private UITabViewCtrl {
public:
    UITaskBag();

    /// Folds or unfolds it. The TaskManager remembers which.
    void changeState() { refresh(true); }
    void refreshUI() { refresh(false); }
    /// On, as at first, it shows a fight's gains, and only when it is told to refresh.
    void showAdditon(bool on) { addition = on; }

    void onLoaded() override { initUI(); }

private:
    void onShow() override { refreshUI(); }
    void initUI();
    void refresh(bool fold);
    void runFoldAction(bool open);
    void resizeTableView();
    /// Points the chapter's map at the place where the task goes on.
    void hint(int taskId) const;

    unsigned numberOfCellsInTableView(engine::TableView*) override;
    engine::Size tableCellSizeForIndex(engine::TableView*, unsigned index) override;
    void onCellAtIndex(engine::TableCell* cell, unsigned index) override;
    void onTabCellTouched(UICellBase* cell) override;

    UITableView* tabview = nullptr;
    engine::LabelTTF* lblNoTask = nullptr;
    engine::Node* ground = nullptr; // hangs behind the rows, and is as much taller than they as in the layout
    float groundMargin = 0;
    engine::Size fullViewSize;
    TextHeights heights;

    std::vector<TaskManager::TaskCellInfo> rows;
    int chapterId = -1;
    bool addition = true;
};

} // namespace qelvo
