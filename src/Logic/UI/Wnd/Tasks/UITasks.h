#pragma once

#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/UI/Lists/UIExpandableView.h"
#include "Logic/UI/Motion/UIWndAction.h"
#include "Logic/UI/UIWndBase.h"
#include "Logic/UI/Wnd/Shared/VensoMenuCover.h"
#include "Logic/UI/Wnd/Tasks/TableViewTarget.h"
#include "Logic/UI/Wnd/Tasks/TaskBooks.h"
#include "Logic/UI/Wnd/Tasks/TaskRewardStrip.h"

#include <optional>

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
    struct Line {
        size_t book, page;
    };

    /// The first time it shows the task that was touched in the bag, with its book at the top.
    void refreshUI(bool first);
    /// Returns the smallest id that wasn't listed before, or -1.
    int readTasks();
    std::shared_ptr<VisibleTask> selectedTask() const;

    /// The task or book that the last button wanted to come back to, else the selected task, else the first.
    Line lineToShow();
    std::optional<Line> lineOf(int taskId) const;
    Line mostUrgentIn(size_t book) const;
    void selectLine(Line line, ScrollMethod method);
    void onLineTouched(Line line);
    void uncheckAll();
    /// The height of all lines above a book's own.
    float heightAbove(size_t book) const;
    void scrollToParentCell(size_t book);
    void scrollCellInView(Line place);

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
    /// The next refresh selects this task, or the most urgent one of its book if it has gone.
    void comeBackTo(const VisibleTask& task);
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
    engine::Node* targetsBoard = nullptr;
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
    int selectedTaskId = -1;

    // What to select once the server has answered.
    int pendingTaskId = -1;
    int bookToReopen = -1;
    int givenUpTaskId = -1; // until the player touches a line or accepts a task
    bool leaving = false;
    VensoMenuCover menuCover;
};

} // namespace qelvo
