/*
 * Lists the accepted tasks in a view that shrinks to fit its rows, and folds it away or brings it
 * back. Each refresh takes the open state from the TaskManager, fetches the rows and resizes the
 * view, which then asks this class for sizes and contents. The addition flag switches to a fight's
 * gains: changes to the task list and taps on rows are then ignored. Otherwise a tap opens the
 * task window or, inside a chapter, gives a hint on its map.
 */
#include "Logic/UI/Ctrl/Tasks/UITaskBag.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Ctrl/Tasks/UICellTaskBag.h"
#include "Logic/UI/Lists/UITableView.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <cmath>

namespace qelvo {

namespace {

constexpr float foldSeconds = 0.2f;
constexpr int foldTag = 1;
constexpr float heightOfNoRow = 20;

} // namespace

UITaskBag::UITaskBag() {
    bind("tabview", tabview);
    bind("lblNoTask", lblNoTask);
    bindOptional("ground", ground);
}

void UITaskBag::initUI() {
    setTouchShield(false); // below its rows lies the map
    lblNoTask->setVisible(false);
    attachTo(*tabview);
    // The largest size the view may take, kept before resizeTableView shrinks it.
    fullViewSize = tabview->getContentSize();
    if (ground) {
        // The ground's extra height is kept as a difference: 120 around a view of 100 gives 20,
        // which is added to each later height.
        groundMargin = ground->getContentSize().height - fullViewSize.height;
        ground->setVisible(false);
    }
    tabview->reloadData();

    registerListenEvent(client().taskManager.taskListChanged, [this] {
        if (!addition)
            refreshUI();
    });
}

void UITaskBag::refresh(bool fold) {
    TaskManager& tasks = client().taskManager;
    const bool open = tasks.isTaskBagOpen();
    stopActionByTag(foldTag); // a fold that still ran would hide it again
    if (!addition)
        setVisible(open);
    // Also the start of a fold. A closed bag starts at 0 and grows to 1, an open one shrinks from
    // 1, and a scale left by a stopped fold is put right.
    setScale(isVisible() ? 1 : 0);
    if (fold) {
        // open still holds the state before the flip, so the lines below can tell folding from
        // unfolding.
        tasks.setTaskBagOpen(!open);
        runFoldAction(!open);
    }
    // What folds away keeps its rows: those of the next place would flash up.
    if (!isVisible() || (fold && open))
        return;

    chapterId = tasks.getTaskBagChapterId();
    rows = tasks.getBagCellInfo(addition, chapterId);
    lblNoTask->setVisible(rows.empty() && !addition);
    // A chapter id of -1 means that the bag isn't bound to one chapter, so the text speaks of all
    // tasks.
    if (lblNoTask->isVisible())
        lblNoTask->setString(text(chapterId == -1 ? "TASK_NOT_ACCEPT_ALL" : "TASK_NOT_ACCEPT_AREA"));
    resizeTableView();
}

void UITaskBag::runFoldAction(bool open) {
    // Visible in both directions: an unfolding bag was hidden until now, and a folding one is
    // hidden only when its scale has reached 0.
    setVisible(true);
    runAction(
        engine::sequence({engine::scale_to(foldSeconds, open ? 1 : 0), open ? nullptr : engine::hide()}))
        ->setTag(foldTag);
}

void UITaskBag::resizeTableView() {
    // By the rows' own heights: one that wraps would else push the last one out of a half empty bag.
    float total = 0;
    // Stops once the view is full, so a long list isn't measured to its end. With room for 100 and
    // rows of 40 the total goes 40, 80, 120 and is then cut to 100.
    for (unsigned index = 0; index < rows.size() && total < fullViewSize.height; ++index)
        total += std::max(tabview->getCellSize().height, tableCellSizeForIndex(tabview, index).height);
    const float height = std::min(total, fullViewSize.height);

    if (ground) {
        ground->setVisible(!rows.empty());
        ground->setContentSize({ground->getContentSize().width, height + groundMargin});
    }
    if (!addition) {
        tabview->setContentSize({fullViewSize.width, height});
        // What the view loses in height it gains in position: shrunk from 100 to 60 it sits at 40,
        // so the sum stays 100.
        tabview->setPositionY(fullViewSize.height - height);
    }
    tabview->reloadData();
}

// Rows

unsigned UITaskBag::numberOfCellsInTableView(engine::TableView*) {
    return static_cast<unsigned>(rows.size());
}

engine::Size UITaskBag::tableCellSizeForIndex(engine::TableView*, unsigned index) {
    const auto* cell = dynamic_cast<UICellTaskBag*>(tabview->getCellInstance());
    if (!cell)
        return {};
    if (index >= rows.size())
        return {cell->getCellWideth(), heightOfNoRow};

    const TaskManager::TaskCellInfo& row = rows[index];
    // The same choice as in UICellTaskBag::setContent. If the two differed, a text could wrap
    // differently from what was measured and no longer fit its row.
    const engine::Size room =
        row.kind == row.step ? cell->getProcessDimensions() : cell->getTitleDimensions();
    return {cell->getCellWideth(), std::trunc(heights.of(row.text, cell->getTitleFontSize(), room))};
}

void UITaskBag::onCellAtIndex(engine::TableCell* cell, unsigned index) {
    if (auto* line = dynamic_cast<UICellTaskBag*>(cell); line && index < rows.size())
        line->setContent(rows[index], addition);
}

void UITaskBag::onTabCellTouched(UICellBase* cell) {
    // A touched cell may have an index beyond the rows, which has no task.
    if (addition || cell->getIdx() >= rows.size())
        return;
    const int taskId = rows[cell->getIdx()].taskId;
    if (chapterId != -1)
        return hint(taskId);

    // Mode and task are set before the window opens, so that they are in place when it does.
    client().taskManager.setTaskPointMode(TaskManager::WindowMode::acceptedTasks);
    client().taskManager.setTaskBagTaskId(taskId);
    client().uiSystem.openWnd("tasks");
}

void UITaskBag::hint(int taskId) const {
    using HintMode = WorldBroadcast::HintMode;
    WorldBroadcast& news = *client().getWorldBroadcast();
    const auto task = client().taskManager.getVisibleTask(taskId);
    if (!task)
        return;

    const bool completed = task->getState() == TaskState::completed;
    // A completed task skips its mission and goes on to the task point below. A running one with a
    // mission is hinted only if that mission lies in this chapter; otherwise nothing happens.
    if (const int mission = completed ? -1 : client().taskManager.getMissionIdOfTask(taskId); mission != -1) {
        int chapter = -1, section = -1;
        if (client().missionManager.getChapterAndSectionID(mission, chapter, section) && chapter == chapterId)
            news.onTaskHintInChapter(mission, HintMode::mission);
        return;
    }

    // It goes on at a task point.
    if ((completed ? task->getAccomplishChapter() : task->getAcceptChapter()) != chapterId) {
        // A completed task is looked for where it is handed in, any other where it is accepted. If
        // that is another chapter, this map has no place to point at.
        news.onTaskHintOtherChapter();
        return toast("GOTO_OTHER_EARA");
    }
    if (!completed)
        toast("OPEN_TASKPOINT");
    // The first argument follows the mode: a chapter id here, a mission id above.
    news.onTaskHintInChapter(chapterId, HintMode::chapter);
}

} // namespace qelvo
