// What the TaskManager works out for others to show: the marks on the maps and the rows of the task bag.

#include "Core/Npc/Npc.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Mission/MissionManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"

#include <algorithm>

namespace qelvo {

namespace {

using Hints = std::unordered_map<int, HintState>;
using Row = TaskManager::TaskCellInfo;

// Several tasks can mark the same place, and the smallest state wins. The order of the values in
// HintState is therefore their rank, and reordering them changes which mark is shown.
void mark(Hints& hints, int id, HintState state) {
    HintState& kept = hints.try_emplace(id, state).first->second;
    kept = std::min(kept, state);
}

// A min_level_to_hide of -1 never hides the offer. With 30, a hero of level 29 still sees the mark
// and one of level 30 doesn't.
HintState offer_mark(const VisibleTask& task, int level) {
    const int hiddenFrom = task.getInfo().min_level_to_hide;
    if (hiddenFrom != -1 && level >= hiddenFrom)
        return HintState::noMark;
    return task.getType().hint_style ? HintState::acceptDaily : HintState::accept;
}

HintState mission_mark(const VisibleTask& task, const TaskProgress& step) {
    if (step.type == TaskProgress::seekPerson || step.type == TaskProgress::visitMission)
        return HintState::visit;
    return task.getInfo().difficulty_id == TaskDifficulty::elite ? HintState::elite : HintState::fight;
}

// A completed task gets a single reward row in place of its steps. Otherwise only steps flagged as
// shown get a row, so a task may consist of its name alone.
void add_rows(std::vector<Row>& rows, const VisibleTask& task, const TaskModule& tables) {
    rows.push_back({Row::name, 0, task.getId(), task.getName()});

    if (task.getState() == TaskState::completed) {
        TaskChapter chapter;
        tables.getTaskChapter(task.getAccomplishChapter(), chapter);
        rows.push_back({Row::reward, 1, task.getId(), text("TASK_GET_REWARD", chapter.name)});
        return;
    }
    for (const TaskProgress& step : task.getProgress())
        if (step.shown)
            rows.push_back(
                {Row::step, 1, task.getId(), step.desc_short, step.getState(), step.isDone(), step.addition});
}

} // namespace

// Island hints are made from the chapter and mission hints, and the set of islands from the island
// hints, so these have to be updated in this order.
void TaskManager::refreshHintsAndRows() {
    buildRowsInMission();
    updateChapterHints();
    updateMissionHints();
    updateIslandHints();
    updateIslandsWithHint();
}

// Marks

HintState TaskManager::getChapterHintState(int chapterId) const {
    // The state `none` means that no task concerns the chapter, while noMark is an entry of its
    // own: a task belongs here but has nothing to show.
    return value_of(chapterHints, chapterId, HintState::none);
}

HintState TaskManager::getMissionHintState(int missionId) const {
    return value_of(missionHints, missionId, HintState::none);
}

HintState TaskManager::getIslandHintState(int islandId) const {
    return value_of(islandHints, islandId, HintState::none);
}

void TaskManager::updateChapterHints() {
    const auto& hero = client().player.getCharacter().npc;
    // Without a hero the level is 0, so offers with a positive hiding level stay visible.
    const int level = hero ? hero->getLevel() : 0;

    chapterHints.clear();
    for (const auto& [id, task] : tasks) {
        switch (task->getState()) {
        case TaskState::performed:
            // A chapter that the player still has to visit is marked like one where a task can be
            // handed in.
            for (const TaskProgress& step : task->getProgress())
                if (step.type == TaskProgress::visitChapter && !step.isDone())
                    mark(chapterHints, step.param, HintState::finished);
            mark(chapterHints, task->getAcceptChapter(), HintState::noMark);
            mark(chapterHints, task->getAccomplishChapter(), HintState::noMark);
            break;
        case TaskState::completed:
            mark(chapterHints, task->getAccomplishChapter(), HintState::finished);
            break;
        case TaskState::acceptable:
            mark(chapterHints, task->getAcceptChapter(), offer_mark(*task, level));
            break;
        default:
            mark(chapterHints, task->getAcceptChapter(), HintState::noMark);
        }
    }
}

// One step can concern several missions, and each of them gets the mark. Steps that are hidden or
// done give none.
void TaskManager::updateMissionHints() {
    missionHints.clear();
    for (const auto& task : getAcceptedTasks())
        for (const TaskProgress& step : task->getProgress())
            if (step.shown && !step.isDone())
                for (const int mission : missionsOf(task->getId(), step))
                    mark(missionHints, mission, mission_mark(*task, step));
}

void TaskManager::updateIslandHints() {
    islandHints.clear();
    // Chapter ids serve as island ids here, while missions are first mapped to their chapter.
    // Leaving out noMark keeps islands without anything to show out of the set that
    // updateIslandsWithHint() builds from these keys.
    for (const auto& [chapter, state] : chapterHints)
        if (state != HintState::noMark)
            mark(islandHints, chapter, state);
    for (const auto& [mission, state] : missionHints)
        mark(islandHints, client().missionManager.getChapterOfMission(mission), state);
}

void TaskManager::updateIslandsWithHint() {
    islandsWithHint.clear();
    for (const auto& [island, state] : islandHints)
        islandsWithHint.insert(island);
}

// Rows

std::vector<Row> TaskManager::getBagCellInfo(bool inMission, int chapterId) {
    // The rows are built before the additions are cleared, so they still show what was gained, and
    // the next call no longer does. In a mission the chapter is ignored; outside, -1 lists the
    // tasks of all chapters.
    if (inMission) {
        buildRowsInMission();
        clearAdditions();
        return rowsInMission;
    }
    return buildRows([chapterId](const VisibleTask& task) {
        return chapterId == -1 || task.showOnThisChapter(chapterId);
    });
}

// Lists what matters during a mission: tasks that just gained something, those that are completed,
// and the one the mission is played for.
void TaskManager::buildRowsInMission() {
    const int served = client().triggerManager.getCurrentTaskId();
    rowsInMission = buildRows([served](const VisibleTask& task) {
        return task.hasAddition() || task.getState() == TaskState::completed || task.getId() == served;
    });
}

// Filters and sorts a list of its own, so the order of `tasks` isn't touched. Tasks that are
// merely on offer don't appear, as the list starts from the accepted ones.
std::vector<Row> TaskManager::buildRows(const std::function<bool(const VisibleTask&)>& wanted) const {
    Tasks listed = getAcceptedTasks();
    std::erase_if(listed, [&wanted](const auto& task) { return !wanted(*task); });
    sort_task_in_mission(listed);

    std::vector<Row> rows;
    for (const auto& task : listed)
        add_rows(rows, *task, *module);
    return rows;
}

} // namespace qelvo
