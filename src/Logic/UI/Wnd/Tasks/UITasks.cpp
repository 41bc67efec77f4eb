/*
 * Shows tasks grouped into books and, beside them, the details and buttons of the selected one.
 * refreshUI() is the centre: readTasks() takes the list from the TaskManager into tasks and books,
 * the table reloads from books through the data source methods, and selectLine() checks a line and
 * fills in the details. Buttons note in pendingTaskId, bookToReopen or givenUpTaskId what the next
 * refresh should respect and hand the work over. The list's change event then calls refreshUI(),
 * where lineToShow() uses up the first two. Once leaving is set, neither that event nor a touched
 * line changes the selection.
 */
#include "Logic/UI/Wnd/Tasks/UITasks.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Logic/Scenes/SceneManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Common/Nodes.h"
#include "Logic/UI/Ctrl/Tasks/UICellTask.h"
#include "Logic/UI/Ctrl/Texts/UIStyleLabelTTF.h"
#include "Logic/UI/Ctrl/UIControlButton.h"
#include "Logic/UI/Motion/Effects.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <set>

namespace qelvo {

namespace {

constexpr int none = -1;
constexpr engine::Point slideWay{568, 0};
constexpr int framesBeforeGoing = 30; // the window has gone by then

bool in_basecamp() {
    return client().sceneManager.getRunningSceneName() == "basecamp";
}

// Stops the old animation first, so that repeated refreshes don't pile up tints and a hidden
// button has none running.
void show_throbbing(UIControlButton& button, bool visible) {
    button.setVisible(visible);
    button.stopAllActions();
    if (visible)
        tint_between(&button, {50, 50, 50}, 0.8f);
}

} // namespace

UITasks::UITasks() {
    bind("tabviewTasks", tabviewTasks);
    bind("tableViewTargets", tableViewTargets);
    bind("layerLeft", layerLeft);
    bind("layerRight", layerRight);
    bind("layerCount", layerCount);
    bind("layerReward", layerReward);
    bind("layerTips", layerTips);
    bind("layerNoTask", layerNoTask);
    bindOptional("targetsBoard", targetsBoard);
    bind("btnAccept", btnAccept);
    bind("btnGiveUp", btnGiveUp);
    bind("btnFinish", btnFinish);
    bind("btnHandIn", btnHandIn);
    bind("btnGoto", btnGoto);
    bind("btnChoice", btnChoice);
    bind("lblTitle", lblTitle);
    bind("lblDesc", lblDesc);
    bind("lblLimit", lblLimit);
    bind("lblCount", lblCount);

    on("onClickBtnBack", &UITasks::moveOutAction);
    onTask("onClickBtnAccept", &UITasks::accept);
    onTask("onClickBtnGiveUp", &UITasks::giveUp);
    onTask("onClickBtnFinish", &UITasks::commit);
    onTask("onClickBtnHandIn", &UITasks::handIn);
    onTask("onClickBtnChoice", &UITasks::choose);
    onTask("onClickBtnGoto", &UITasks::goTo);
}

void UITasks::onLoaded() {
    panels.add(layerLeft, -slideWay);
    panels.add(layerRight, slideWay);
    rewards.attachTo(*layerReward);
    targets.attachTo(*tableViewTargets);
    tabviewTasks->expandDataSource = this;
    tabviewTasks->expandDelegate = this;
    tabviewTasks->setBlockExpand(true);
    tabviewTasks->getContainer()->setTag(0);

    resetUI();
    // While the panels slide out, a refresh would bring back the buttons that moveOutAction() has
    // hidden.
    registerListenEvent(client().taskManager.taskListChanged, [this] {
        if (!leaving)
            refreshUI(false);
    });
    moveInAction();
}

void UITasks::onShow() {
    menuCover.set(true);
}

void UITasks::onHide() {
    leaving = true;
    resetUI();
    menuCover.set(false);
}

void UITasks::moveInAction() {
    refreshUI(true);
    panels.showAction();
    tabviewTasks->playEffect(EFFECT_IN, RIGHT_TO_LEFT);
}

// A second tap during the slide finds leaving set and does nothing. The window itself is hidden by
// the callback given to the panels.
void UITasks::moveOutAction() {
    if (std::exchange(leaving, true))
        return;
    hideButtons();
    tabviewTasks->playEffect(EFFECT_OUT, LEFT_TO_RIGHT);
    panels.hideAction([this] { hide(); });
}

// Empties books before the reload, because the table asks them for its rows. The selected id and
// the notes for the next refresh are kept, as refreshUI() also calls this when the list is empty.
void UITasks::resetUI() {
    for (engine::LabelTTF* label : {lblTitle, lblCount, lblLimit})
        label->setString("");
    lblDesc->setString("");
    lblLimit->setVisible(false);

    tasks.clear();
    books.clear();
    tabviewTasks->reloadData();
    targets.refresh(*tableViewTargets, nullptr);
    rewards.clearReward(true);
    hideButtons();
    layerCount->setVisible(false);
    layerTips->setVisible(false);
    layerNoTask->setVisible(true);
}

// Refreshing

void UITasks::refreshUI(bool first) {
    // readTasks() comes first, as it also sets the mode that listsAccepted() reads. On the first
    // call the old list is empty and every task would count as new, so the result is ignored.
    // Later a new task takes over the selection. A task touched in the bag overrides both, and its
    // id is then cleared so that it works once.
    const int newTaskId = readTasks();
    if (!first && newTaskId != none)
        selectedTaskId = newTaskId;
    const int bagTaskId = client().taskManager.getTaskBagTaskId();
    if (listsAccepted() && bagTaskId != none) {
        selectedTaskId = bagTaskId;
        client().taskManager.setTaskBagTaskId(none);
    }

    if (tasks.empty())
        resetUI();
    layerNoTask->setVisible(tasks.empty());
    // Before the reload, which ends the gliding of lines that this starts.
    for (unsigned book = 0; book < books.size(); ++book)
        tabviewTasks->setExpanded(book, true);
    tabviewTasks->reloadData();

    if (!books.empty())
        selectLine(lineToShow(), first && listsAccepted() ? ScrollMethod::bookToTop : ScrollMethod::intoView);
}

int UITasks::readTasks() {
    // Collected before tasks is replaced. If 3 and 5 were listed and now 3, 5, 8 and 9 are, the
    // result is 8.
    std::set<int> known;
    for (const auto& task : tasks)
        known.insert(task->getId());

    const TaskManager& manager = client().taskManager;
    mode = manager.getTaskPointMode();
    tasks = listsAccepted() ? manager.getAcceptedTasks()
                            : manager.getVisibleTasks(manager.getTaskPointChapterId());
    books = group_into_books(tasks);

    // They come by id.
    const auto firstNew =
        std::find_if(tasks.begin(), tasks.end(), [&](auto& task) { return !known.contains(task->getId()); });
    return firstNew == tasks.end() ? none : (*firstNew)->getId();
}

std::shared_ptr<VisibleTask> UITasks::selectedTask() const {
    const auto found = std::find_if(
        tasks.begin(), tasks.end(), [this](const auto& task) { return task->getId() == selectedTaskId; });
    return found == tasks.end() ? nullptr : *found;
}

// Selecting lines

UITasks::Line UITasks::lineToShow() {
    // Both notes are used up here, even when the first one decides, so that neither steers a later
    // refresh. If task 7 of book 2 was wanted but has gone, the most urgent task of book 2 is
    // shown; if the book has gone too, the selected task.
    const int wantedTask = std::exchange(pendingTaskId, none);
    const int wantedBook = std::exchange(bookToReopen, none);
    if (const auto line = lineOf(wantedTask))
        return *line;
    for (size_t book = 0; wantedBook != none && book < books.size(); ++book)
        if (books[book].id == wantedBook)
            return mostUrgentIn(book);
    // mostUrgentIn(0) is worked out even when the selected task is found, so books must not be
    // empty.
    return lineOf(selectedTaskId).value_or(mostUrgentIn(0));
}

std::optional<UITasks::Line> UITasks::lineOf(int taskId) const {
    for (size_t book = 0; book < books.size(); ++book)
        for (size_t page = 0; page < books[book].tasks.size(); ++page)
            if (books[book].tasks[page]->getId() == taskId)
                return Line{book, page};
    return std::nullopt;
}

UITasks::Line UITasks::mostUrgentIn(size_t book) const {
    return {book, books[book].mostUrgent()};
}

// The line may be checked already, as after a refresh that changes nothing about the selection.
// The details are renewed all the same, since the task's state may have changed.
void UITasks::selectLine(Line line, ScrollMethod method) {
    if (method == ScrollMethod::bookToTop)
        scrollToParentCell(line.book);
    else
        scrollCellInView(line);

    const VisibleTask& task = *books[line.book].tasks[line.page];
    selectedTaskId = task.getId();
    showDetail(task);

    const auto row = static_cast<unsigned>(line.book), column = static_cast<unsigned>(line.page);
    if (tabviewTasks->isCellChecked(row, column))
        return;
    uncheckAll();
    tabviewTasks->setCellCheck(row, column, true, true);
}

void UITasks::uncheckAll() {
    for (const auto& [book, page] : tabviewTasks->getCellChecked())
        tabviewTasks->setCellCheck(book, page, false, true);
}

// Counts each earlier book as open, plus one line for the book itself. If books 0 and 1 have 2 and
// 3 tasks and a line is 50 high, book 2 has 7 lines above it, which makes 350.
float UITasks::heightAbove(size_t book) const {
    size_t lines = 0;
    for (size_t earlier = 0; earlier < book; ++earlier)
        lines += 1 + books[earlier].tasks.size();
    return static_cast<float>(lines) * tabviewTasks->getCellSize().height;
}

// At the smallest offset the top of the list meets the top of the view. With a view of 300 and a
// content of 800 that is -500; a book with 350 above it gets -150.
void UITasks::scrollToParentCell(size_t book) {
    tabviewTasks->setContentOffset({0, tabviewTasks->minContainerOffset().y + heightAbove(book)});
}

void UITasks::scrollCellInView(Line place) {
    const float line = tabviewTasks->getCellSize().height, view = tabviewTasks->getContentSize().height;
    const float content = tabviewTasks->getContainer()->getContentSize().height;
    const engine::Point offset = tabviewTasks->getContentOffset();
    // The line's upper edge, measured from the bottom of the view; the 1 stands for the book's own
    // line. With a content of 800, an offset of -500 and lines of 50, page 5 of book 0 has its
    // edge at 0, just out of view, so the list is moved up by 50.
    const float top = offset.y + content - heightAbove(place.book) -
                      static_cast<float>(place.page + 1) * line; // in the view

    if (top > view && top - view < line)
        tabviewTasks->setContentOffset(offset - engine::Point{0, top - view});
    else if (top < line)
        tabviewTasks->setContentOffset(offset + engine::Point{0, line - top});
}

// The list's rows

unsigned UITasks::numberOfParentNode(engine::TableView*) {
    return static_cast<unsigned>(books.size());
}

unsigned UITasks::numberOfChildrenNode(engine::TableView*, unsigned book) {
    return book < books.size() ? static_cast<unsigned>(books[book].tasks.size()) : 0;
}

// A book's line is a UICellTask as well. It shows the book's first task, but in the state of the
// book, so a book needs at least one task.
void UITasks::onParentCellAtIndex(engine::TableCell* cell, unsigned book, bool expanded, bool animated) {
    auto* line = dynamic_cast<UICellTask*>(cell);
    if (!line)
        return;
    line->setBookMode(true);
    line->setContent(VisibleTask::forDisplay(books[book].tasks.front()->getId(), books[book].state), false);
    line->setSelected(expanded, animated);
    line->setButtonVisible(false);
}

void UITasks::onChildrenCellAtIndex(
    engine::TableCell* cell, unsigned book, unsigned page, bool checked, bool animated) {
    auto* line = dynamic_cast<UICellTask*>(cell);
    if (!line)
        return;
    const auto& task = books[book].tasks[page];
    line->setBookMode(false);
    line->setContent(task, checked);
    line->setSelected(checked, animated);
    line->setOnClick([this](int taskId) { actionTask(taskId); });
    line->setButtonTouchPriority(getTouchPriority());
    line->setButtonVisible(task->getDisplayState() != TaskState::performed);
}

// Opening a book selects its most urgent task; closing one leaves the selection and the details
// alone.
void UITasks::onPanrentCellTouched(UICellBase*, unsigned book, bool expanded) {
    if (expanded)
        onLineTouched(mostUrgentIn(book));
}

void UITasks::onChildrenCellTouched(UICellBase*, unsigned book, unsigned page) {
    onLineTouched({book, page});
}

/// The player's own choice wins over what an earlier button wanted to come back to.
void UITasks::onLineTouched(Line line) {
    if (leaving)
        return;
    pendingTaskId = bookToReopen = givenUpTaskId = none;
    selectLine(line, ScrollMethod::intoView);
}

// The selected task

void UITasks::showDetail(const VisibleTask& task) {
    layerTips->setVisible(true);
    layerNoTask->setVisible(false);
    refreshCount();
    setDetail(task);
}

void UITasks::setDetail(const VisibleTask& task) {
    // At a task point the window offers to finish, hand in and choose. The list of accepted tasks
    // offers the way to the chapter instead, and that just in the base camp.
    const TaskState state = task.getState();
    const bool atTaskPoint = !listsAccepted();
    btnAccept->setVisible(state == TaskState::acceptable);
    // Whoever taps "Give up" once more means the same task, not the one that has taken its place.
    const bool mayGiveUp = givenUpTaskId == none || givenUpTaskId == task.getId();
    btnGiveUp->setVisible(state == TaskState::performed && mayGiveUp);
    btnFinish->setVisible(atTaskPoint && state == TaskState::completed);
    show_throbbing(*btnHandIn, atTaskPoint && state == TaskState::performed && task.hasHandInProgress());
    show_throbbing(*btnChoice, atTaskPoint && task.hasChoice());
    btnGoto->setVisible(!atTaskPoint && task.gotoChapter() != -1 && in_basecamp());
    lblLimit->setVisible(state == TaskState::unacceptable);
    lblLimit->setString(task.getAcceptConditionDesc());

    lblTitle->setString(task.getName());
    lblDesc->setString(task.getDesc());
    targets.refresh(*tableViewTargets, &task);
    fit_to_rows(targetsBoard, *tableViewTargets, 14);
    rewards.setReward(task.getTaskReward());
}

// Counts by getState(), whereas the buttons on the lines go by getDisplayState().
void UITasks::refreshCount() {
    const auto count = [this](TaskState state) {
        return static_cast<int>(std::count_if(
            tasks.begin(), tasks.end(), [state](auto& task) { return task->getState() == state; }));
    };
    layerCount->setVisible(listsAccepted());
    lblCount->setString(text("TASK_PROCESS", count(TaskState::completed), count(TaskState::performed)));
}

void UITasks::hideButtons() {
    for (UIControlButton* button : {btnAccept, btnGiveUp, btnFinish, btnGoto})
        button->setVisible(false);
    show_throbbing(*btnHandIn, false);
    show_throbbing(*btnChoice, false);
}

// Buttons

void UITasks::onTask(const char* selector, void (UITasks::*handler)(VisibleTask&)) {
    // The task is looked up at each tap, not when binding. The shared pointer keeps it alive until
    // the handler returns, even if a refresh replaces the list meanwhile.
    on(selector, [this, handler] {
        if (const auto task = selectedTask())
            (this->*handler)(*task);
    });
}

void UITasks::comeBackTo(const VisibleTask& task) {
    pendingTaskId = task.getId();
    bookToReopen = task.getBookId();
}

// Clearing givenUpTaskId lets the accepted task show its "Give up" button, even if another task
// was given up before.
void UITasks::accept(VisibleTask& task) {
    comeBackTo(task);
    givenUpTaskId = none;
    client().taskManager.acceptTask(task.getId());
}

void UITasks::giveUp(VisibleTask& task) {
    comeBackTo(task);
    givenUpTaskId = task.getId();
    client().taskManager.giveUpTask(task.getId());
}

void UITasks::commit(VisibleTask& task) {
    client().taskManager.commitTask(task.getId());
    // Notes the book alone, not the task, so that the refresh can move on to the book's most
    // urgent task.
    bookToReopen = task.getBookId();
    uncheckAll();
}

void UITasks::handIn(VisibleTask& task) {
    bookToReopen = task.getBookId();
    task.handIn();
}

void UITasks::choose(VisibleTask& task) {
    comeBackTo(task);
    task.activeChoice();
}

// Called by btnGoto and by the button on a line. The latter isn't hidden outside the base camp,
// hence the toast.
void UITasks::goTo(VisibleTask& task) {
    const int chapter = task.gotoChapter();
    if (chapter == -1 || leaving)
        return;
    if (!in_basecamp())
        return toast("TASK_CANT_GOTO");

    // The timer outlives the window.
    Application::getSingleton().setTimeout(FPS(framesBeforeGoing), [chapter] {
        // Asked again, as the scene may have changed during the 30 frames.
        if (in_basecamp())
            client().getWorldBroadcast()->onGotoMissionChapter(chapter);
    });
    moveOutAction();
}

// The line passes just an id, and its task may have gone since the line was drawn. For an accepted
// task the button shows the way; at a task point the task's own action() decides what happens.
void UITasks::actionTask(int taskId) {
    const auto task = client().taskManager.getVisibleTask(taskId);
    if (!task)
        return;
    if (listsAccepted())
        goTo(*task);
    else
        task->action();
}

} // namespace qelvo
