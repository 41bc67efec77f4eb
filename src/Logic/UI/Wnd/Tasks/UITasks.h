#pragma once

#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/UI/Lists/UIExpandableView.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"
#include "Logic/UI/Wnd/Tasks/TableViewTarget.h"
#include "Logic/UI/Wnd/Tasks/TaskBooks.h"
#include "Logic/UI/Wnd/Tasks/TaskRewardStrip.h"

namespace qelvo {

/// "tasks": books with their tasks on the left, the selected task on the right. Whoever opens it first tells
/// the TaskManager what it lists: the tasks of a task point, where they are accepted and handed in, or the
/// accepted ones, to which it shows the way.
class UITasks : public UIWndBase, private UIExpandableViewDataSource, private UIExpandableViewDelegate {
public:
    UITasks();

    void onLoaded() override;

private:
    enum class ScrollMethod { bookToTop, intoView };

    void onShow() override;
    void onHide() override;
    void moveInAction();
    void moveOutAction();
    void resetUI();
    bool listsAccepted() const { return mode == TaskManager::WindowMode::acceptedTasks; }

    // The list.
    void refreshUI(bool resetSelection);
    /// Returns the smallest id that wasn't listed before, or -1.
    int readTasks();
    void chooseLine();
    /// Only notes it. One that isn't listed changes nothing.
    void select(int taskId);
    std::shared_ptr<VisibleTask> selectedTask() const;

    void selectCellInView(int taskId, ScrollMethod method);
    void selectParentCellInView(size_t book, ScrollMethod method);
    void selectChildCellInView(size_t book, size_t page, ScrollMethod method);
    void uncheckAll();
    /// The height of all lines above a book's own.
    float heightAbove(size_t book) const;
    void scrollToParentCell(size_t book);
    void scrollCellInView(size_t book, size_t page);

    unsigned numberOfParentNode(engine::TableView*) override;
    unsigned numberOfChildrenNode(engine::TableView*, unsigned book) override;
    void onParentCellAtIndex(engine::TableCell* cell, unsigned book, bool expanded, bool animated) override;
    void onChildrenCellAtIndex(
        engine::TableCell* cell, unsigned book, unsigned page, bool checked, bool animated) override;
    void onPanrentCellTouched(UICellBase*, unsigned book, bool expanded) override;
    void onChildrenCellTouched(UICellBase*, unsigned book, unsigned page) override;

    // The selected task.
    void showDetail(const VisibleTask& task);
    void setDetail(const VisibleTask& task);
    void refreshCount();
    void hideButtons();

    /// Binds a button that does nothing while no task is selected.
    void onTask(const char* selector, void (UITasks::*handler)(VisibleTask&));
    void accept(VisibleTask& task);
    void giveUp(VisibleTask& task);
    void commit(VisibleTask& task);
    void handIn(VisibleTask& task);
    void choose(VisibleTask& task);
    void goTo(VisibleTask& task);
    /// The button on a task's line.
    void actionTask(int taskId);

    UIExpandableView* tabviewTasks = nullptr;
    UITableView* tableViewTargets = nullptr;
    engine::Node* layerLeft = nullptr;
    engine::Node* layerRight = nullptr;
    engine::Node* layerCount = nullptr;
    engine::Node* layerReward = nullptr;
    engine::Node* layerTips = nullptr;
    engine::Node* layerNoTask = nullptr;
    UIControlButton* btnAccept = nullptr;
    UIControlButton* btnGiveUp = nullptr;
    UIControlButton* btnFinish = nullptr;
    UIControlButton* btnHandIn = nullptr;
    UIControlButton* btnGoto = nullptr;
    UIControlButton* btnChoice = nullptr;
    engine::LabelTTF* lblTitle = nullptr;
    UIStyleLabelTTF* lblDesc = nullptr;
    engine::LabelTTF* lblLimit = nullptr;
    engine::LabelTTF* lblCount = nullptr;
    UIWndAction panels;
    TableViewTarget targets;
    TaskRewardStrip rewards;

    TaskManager::WindowMode mode = TaskManager::WindowMode::chapterTasks;
    TaskList tasks;
    std::vector<TaskBookData> books;
    int selectedIndex = -1; // in `tasks`

    // What to select once the server has answered.
    int pendingTaskId = -1;
    int bookToReopen = -1;
    bool firstRefresh = true, firstRefreshOfAccepted = true;
    bool leaving = false;
    VensoMenuCover menuCover;
};

} // namespace qelvo
