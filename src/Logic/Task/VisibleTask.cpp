/*
 * Builds a task from the tables and lets its state follow from its steps: news comes in through
 * setProgress, and once every step is done a performed task turns completed and the task manager
 * is told. Offers go another way, with checkAcceptable moving them between acceptable and
 * unacceptable. The order of the steps matters, since the first open ones decide what the button
 * does and where the task goes on. An object has to pass through init first, where steps and
 * conditions are copied.
 */
#include "Logic/Task/VisibleTask.h"

#include "Foundation/Saturated.h"
#include "Foundation/Time/Times.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/TaskBranchManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/AcceptanceTest.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Pets/UIPetHandIn.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr size_t longestQuestion = 127; // bytes

const TaskModule& tables() {
    return client().taskManager.getTaskModule();
}

bool asks_for_resource(const TaskProgress& step) {
    return step.type == TaskProgress::handInCoins || step.type == TaskProgress::handInDiamonds;
}

bool shows_gains(const TaskProgress& step) {
    return step.type == TaskProgress::threshold || step.type == TaskProgress::otherThreshold ||
           step.type == TaskProgress::counted || step.type == TaskProgress::gained;
}

/// That of the first mission that has one, or -1.
int chapter_of_first(const std::vector<int>& missions) {
    for (const int mission : missions)
        if (const int chapter = client().missionManager.getChapterOfMission(mission); chapter != -1)
            return chapter;
    return -1;
}

} // namespace

bool VisibleTask::init(int taskId) {
    info = tables().getTaskInfoById(taskId);
    if (info.id == -1)
        return false;

    // Ids without a row are skipped, and so is a repeated id, since findStep and getProgress can
    // only reach the first step with an id.
    for (const int id : info.accomplish_condition_id)
        if (const TaskProgress& step = tables().getTaskProgressById(id); step.id != -1 && !findStep(id))
            steps.push_back(step);
    for (const int id : info.accept_condition_id)
        if (const AcceptCondition& condition = tables().getAcceptConditionById(id); condition.id != -1)
            conditions.push_back(condition);
    return true;
}

// Sets the state directly, because setState would run checkCompleted, and a performed task without
// steps would turn completed and be announced. An unknown id isn't reported; the task then has id
// -1.
std::shared_ptr<VisibleTask> VisibleTask::forDisplay(int taskId, TaskState state) {
    auto task = std::make_shared<VisibleTask>();
    task->init(taskId);
    task->state = state;
    return task;
}

const TaskBook& VisibleTask::getBook() const {
    return tables().getTaskBook(info.book_id);
}

const TaskType& VisibleTask::getType() const {
    return tables().getTaskTypeById(getTypeId());
}

const TaskReward& VisibleTask::getTaskReward() const {
    return tables().getTaskRewardById(info.accomplish_reward_id);
}

// State

void VisibleTask::setState(TaskState newState) {
    state = newState;
    checkCompleted();
}

// A task without steps counts as done, as all_of holds for an empty range. The state changes
// before the manager is told, so a nested call stops at the first test. Later progress doesn't
// take completed back; that needs setState.
void VisibleTask::checkCompleted() {
    if (state != TaskState::performed ||
        !std::all_of(steps.begin(), steps.end(), std::mem_fn(&TaskProgress::isDone)))
        return;
    state = TaskState::completed;
    client().taskManager.taskStateChanged(getId(), state);
}

TaskState VisibleTask::getDisplayState() const {
    if (client().taskManager.getTaskPointMode() == TaskManager::WindowMode::acceptedTasks)
        return state == TaskState::performed ? TaskState::gotoPerformed : TaskState::gotoCompleted;
    if (state != TaskState::performed)
        return state;
    if (hasChoice())
        return TaskState::choice;
    return hasHandInProgress() ? TaskState::handIn : TaskState::performed;
}

const char* VisibleTask::getStatePathId() const {
    return TaskModule::getStatePathId(getDisplayState());
}

void VisibleTask::checkAcceptable() {
    AcceptanceTest test;
    checkAcceptable(test);
}

void VisibleTask::checkAcceptable(AcceptanceTest& test) {
    // Other states stay untouched, so an accepted task can't fall back to an offer when a
    // condition fails later.
    if (state == TaskState::acceptable || state == TaskState::unacceptable)
        state = passes(test) ? TaskState::acceptable : TaskState::unacceptable;
}

bool VisibleTask::passes(AcceptanceTest& test) const {
    const auto satisfied = [&test](const AcceptCondition& condition) { return test.isSatisfied(condition); };
    if (acceptTime < 1 && !std::all_of(conditions.begin(), conditions.end(), satisfied))
        return false;

    const TimeLimits& hours = tables().getTimeLimitsById(info.accept_time_id);
    return hours.id == -1 ||
           times::inTimeLimits(hours.begin_hour, hours.begin_min, hours.end_hour, hours.end_min);
}

// Steps

TaskProgress* VisibleTask::findStep(int stepId) {
    for (TaskProgress& step : steps)
        if (step.id == stepId)
            return &step;
    return nullptr;
}

const TaskProgress& VisibleTask::getProgress(int stepId) const {
    // Static because a reference is returned. Its progress of 0 out of 0 makes isDone true, so
    // callers have to test the id first, as checkProgress does.
    static const TaskProgress unknown;
    for (const TaskProgress& step : steps)
        if (step.id == stepId)
            return step;
    return unknown;
}

// The gain must be taken before progress is overwritten. From 3 to 5 the addition is 2, and
// further news of 6 replaces it with 1. The 0LL widens the subtraction so that it can't overflow
// an int. A drop gives a negative addition, which hasAddition ignores.
void VisibleTask::setProgress(int stepId, int value, bool asRecord) {
    TaskProgress* step = findStep(stepId);
    if (!step)
        return;

    if (asRecord)
        step->record = value;
    else if (shows_gains(*step))
        step->addition = saturated(0LL + value - step->progress);
    step->progress = value;
    checkCompleted();
}

bool VisibleTask::checkProgress(int stepId, int value) const {
    const TaskProgress& step = getProgress(stepId);
    if (!isAccepted() || step.id == -1)
        return false;

    const bool isNews = step.progress != step.record;
    const bool openOrNews = !step.isDone() || isNews;
    if (value == -1 && openOrNews)
        return true;

    switch (step.type) {
    case TaskProgress::threshold:
    case TaskProgress::otherThreshold:
        // At the very start nothing is news, so the range below would miss a story that waits for
        // 0.
        if (step.progress == 0 && value == 0 && step.record == 0)
            return true;
        // Finds values that were jumped over: with record 2 and progress 5, the values 3, 4 and 5
        // match, but 2 and 6 don't.
        return isNews && step.record < value && value <= step.progress;
    case TaskProgress::counted:
    case TaskProgress::visitMission:
        // Needs the exact value, so a jump from 2 to 5 misses 4. A hidden step goes on matching
        // after it is done and recorded.
        return step.progress == value && (openOrNews || !step.shown);
    case TaskProgress::seekPerson:
    case TaskProgress::matched:
        return step.progress == value && openOrNews;
    case TaskProgress::choice:
        if (isNews && client().taskManager.getBranchManager().getChoice(getId(), stepId) == value)
            return true;
        return !step.isDone() && step.progress == value;
    default:
        return false;
    }
}

void VisibleTask::recordProgress(int stepId) {
    if (TaskProgress* step = findStep(stepId))
        step->record = step->progress;
}

bool VisibleTask::hasAddition() const {
    return std::any_of(
        steps.begin(), steps.end(), [](const TaskProgress& step) { return step.addition > 0; });
}

void VisibleTask::clearAddition() {
    for (TaskProgress& step : steps)
        step.addition = 0;
}

// What the player does

void VisibleTask::action() {
    if (state == TaskState::completed)
        client().taskManager.commitTask(getId());
    else if (state == TaskState::acceptable)
        client().taskManager.acceptTask(getId());
    else if (hasChoice())
        activeChoice();
    else if (state == TaskState::performed && hasHandInProgress())
        handIn();
}

// Passes over done steps and choices with param -1, and gives up at the first open step of another
// type. Of a done step, a choice with param -1 and a choice with param 7, the last is returned.
// The pointer leads into steps.
const TaskProgress* VisibleTask::findChoice() const {
    if (state != TaskState::performed)
        return nullptr;
    for (const TaskProgress& step : steps) {
        if (step.isDone())
            continue;
        if (step.type != TaskProgress::choice)
            break;
        if (step.param != -1)
            return &step;
    }
    return nullptr;
}

void VisibleTask::activeChoice() {
    if (const TaskProgress* step = findChoice())
        client().triggerManager.taskProgressEvent(getId(), step->id, -1, nullptr);
}

bool VisibleTask::hasHandInProgress() const {
    for (const TaskProgress& step : steps)
        if (!step.isDone())
            return asks_for_resource(step) || step.type == TaskProgress::handInPets;
    return false;
}

// Unlike hasHandInProgress, this passes over open steps of other types, so action asks that method
// first. One step is handled per call.
void VisibleTask::handIn() {
    for (const TaskProgress& step : steps) {
        if (step.isDone())
            continue;
        if (step.type == TaskProgress::handInPets)
            return handInPets(step);
        if (asks_for_resource(step))
            return handInResource(step);
    }
}

// Only asks; the step is sent from the callback, which captures the ids by value because it may
// run when the reference to the step is no longer valid. Any button but 0 sends nothing.
void VisibleTask::handInResource(const TaskProgress& step) const {
    const auto onClick = [taskId = getId(), stepId = step.id](int button) {
        if (button == 0)
            client().taskManager.pushTaskStep(taskId, stepId, {}, -1);
    };
    client().uiSystem.MsgBox(text("TITLE_OF_INFORMATION"),
        cut_utf8(text("TASK_ARE_YOU_SURE", step.desc), longestQuestion), onClick,
        {text("BUTTON_OK"), text("BUTTON_CANCEL")});
}

// The filtered list only tells whether some pet fits; the window gets the id of the limits
// instead. The ids are set before show, so the window has them when it opens.
void VisibleTask::handInPets(const TaskProgress& step) const {
    TaskManager::Pets fitting;
    client().taskManager.petLimitFilter(step.param, client().player.getPets().getAll(), fitting, false);
    if (fitting.empty())
        return toast("TASK_NO_SATISFIED");

    if (auto* window = client().uiSystem.getWnd<UIPetHandIn>("pet_hand_in")) {
        window->setPetLimitID(getId(), step.id, step.param);
        window->show();
    }
}

// Chapters

int VisibleTask::gotoChapter() const {
    if (state == TaskState::completed)
        return getAccomplishChapter();

    // A visitMission or visitChapter step ends the search even with -1, whereas a step of another
    // type without a known chapter leaves it to the next open step. The accepting chapter is the
    // last resort.
    for (const TaskProgress& step : steps) {
        if (step.isDone())
            continue;
        if (const int chapter = chapter_of_first(step.task_mission_ids); chapter != -1)
            return chapter;
        if (step.type == TaskProgress::visitMission)
            return client().missionManager.getChapterOfMission(step.param);
        if (step.type == TaskProgress::visitChapter)
            return step.param;

        std::vector<int> missions;
        if (step.type == TaskProgress::seekPerson && tables().getSeekPersonMission(step.param, missions))
            if (const int chapter = chapter_of_first(missions); chapter != -1)
                return chapter;
    }
    return getAcceptChapter();
}

bool VisibleTask::showOnThisChapter(int chapterId) const {
    if (!isAccepted())
        return false;
    const bool completed = state == TaskState::completed;
    if (chapterId == (completed ? getAccomplishChapter() : getAcceptChapter()))
        return true;

    // Under way, only open steps count; once completed, all of them do. With a done step for
    // chapter 3 and an open one for 5, the steps list the task in 5, and after completion in both.
    return std::any_of(steps.begin(), steps.end(), [&](const TaskProgress& step) {
        const std::vector<int>& chapters = step.relative_chapter_ids;
        return (completed || !step.isDone()) && (chapters.empty() || contains(chapters, chapterId));
    });
}

} // namespace qelvo
