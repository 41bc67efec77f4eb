/*
 * Plays stories at certain moments: the first entry, a new task state, a stage of a mission or
 * progress of a step. init() fills three tables with chains of items and subscribes to the events.
 * Each moment becomes a test on the first item of a chain; start() joins the chains that pass, and
 * play() hands their items one by one to the manager for their type. The task and step being
 * served narrow the choice in missions, so recordCurrentTask has to run before the stages are
 * matched.
 */
#include "Logic/Managers/Tasks/TriggerManager.h"

#include "Foundation/Calls.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Fight/FightController.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Managers/ClientTrackManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Managers/Tasks/PlotMoviesManager.h"
#include "Logic/Managers/Tasks/PlotPropsManager.h"
#include "Logic/Managers/Tasks/TaskBranchManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskRecords.h"
#include "Logic/UI/Guide/GuideManager.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>

namespace qelvo {

namespace {

// A wildcard for the arguments of matches(), not for the rows: a row with -1 as its mission isn't
// treated as fitting everywhere.
constexpr int any = -1;

/// What the story has told in a mission counts as told once its fight is over.
void close_records_after_fight() {
    // A stage before or during the fight changes nothing here; the records stay until the
    // controller reports the fight as finished.
    const auto fight = client().getFightManager()->getFightController();
    if (fight && fight->isFinished())
        client().taskManager.clearRecordAfterMission();
}

} // namespace

bool TriggerManager::init() {
    client().plotManager.init();
    client().plotPropsManager.init();
    client().plotMoviesManager.init();

    // Makes a repeated init() harmless: without it each handler would be subscribed twice and its
    // stories would start twice.
    subscriptions.clear();
    subscriptions.listen(client().taskManager.taskStateChanged,
        [this](int task, TaskState state) { onTaskState(task, state); });
    subscriptions.listen(client().getWorldBroadcast()->onPlayerLoaded, [this](Player&) { onFirstEntry(); });
    // `handled` is the answer to whoever raised the event: true means that a story has started and
    // will call `goOn` itself.
    subscriptions.listen(
        missionStageEvent, [this](int mission, int stageCode, bool& handled, std::function<void()> goOn) {
            handled = onMissionStage(mission, stageCode, std::move(goOn));
        });
    subscriptions.listen(
        taskProgressEvent, [this](int task, int step, int mission, std::function<void()> goOn) {
            onTaskProgress(task, step, mission, goOn);
        });

    // Loading stops at the first file that fails, so the tables after it are not filled by this
    // call.
    return load("client/settings/trigger/trigger_out.txt", outOfMission) &&
           load("client/settings/trigger/trigger_mission.txt", inMission) &&
           load("client/settings/trigger/trigger_progress.txt", atProgress);
}

bool TriggerManager::load(const char* path, Table& table) {
    TabFile file;
    if (!file.open(path)) {
        LOG_LINE(ERROR, LogPlace("TriggerManager"), "load trigger file failed:%s", path);
        return false;
    }

    static const auto fields = RowFields<TriggerInfo>()
                                   .col("id", &TriggerInfo::id)
                                   .col("trigger_type", &TriggerInfo::trigger_type)
                                   .col("plot_type", &TriggerInfo::plot_type)
                                   .col("plot_id", &TriggerInfo::plot_id)
                                   .col("task_state", &TriggerInfo::task_state)
                                   .col("mission", &TriggerInfo::missionAndStage)
                                   .col("task", &TriggerInfo::task);
    // Emptied only once the file is open, so a failed load leaves the earlier chains in place.
    table.clear();
    // Rows that share an id form one chain in the order of the file: ids 7, 7, 9 give a chain of
    // two and a chain of one. As a chain is created by its first row, it is never empty, and
    // start() relies on that when it takes front().
    read_rows(file, fields, [&table](TriggerInfo& row) {
        if (row.id != -1)
            table[row.id].push_back(row);
    });
    return true;
}

void TriggerManager::recordCurrentTask(int missionId) {
    // Reset first, because the lookup leaves both ids unchanged when no step serves the mission,
    // and those of the last mission would linger.
    currentTaskId = currentStepId = -1;
    std::vector<TaskProgress> steps;
    client().taskManager.getTaskProgressOfMission(missionId, steps, currentStepId, currentTaskId);
}

// The moments

void TriggerManager::onFirstEntry() {
    // The tracking call is the chain's `goOn`, so it is recorded after the last item, and not at
    // all when no chain matches.
    start(
        outOfMission, [](const TriggerInfo& first) { return first.trigger_type == TriggerInfo::firstEntry; },
        [] { ClientTrackManager::getSingleton().recordBehavior(ClientTrackManager::firstStoryFinished); });
}

void TriggerManager::onTaskState(int taskId, TaskState state) {
    // Completion is told again with every news of the task, and in the middle of fights.
    if (state == TaskState::completed)
        return;

    // Only the first number of the first group names the task here. Both levels are checked for
    // being empty before front() is used.
    const auto wanted = [taskId, state](const TriggerInfo& first) {
        return first.trigger_type == TriggerInfo::taskState && first.task_state == static_cast<int>(state) &&
               !first.task.empty() && !first.task.front().empty() && first.task.front().front() == taskId;
    };
    start(outOfMission, wanted, nullptr);
}

bool TriggerManager::onMissionStage(int missionId, int stageCode, std::function<void()> goOn) {
    // When a story starts, the records are closed after its last item and before `goOn`. Otherwise
    // they are closed at once and `goOn` is never called, so the caller has to go on by itself.
    const bool started = start(
        inMission, [&](const TriggerInfo& first) { return matches(first, missionId, stageCode); },
        [goOn = std::move(goOn)] {
            close_records_after_fight();
            call_copy(goOn);
        });
    if (!started)
        close_records_after_fight();
    return started;
}

void TriggerManager::onTaskProgress(
    int taskId, int stepId, int missionId, const std::function<void()>& goOn) {
    // Set before start(), since matches() compares the chains with these two. They stay set
    // afterwards, until the next progress or recordCurrentTask.
    currentTaskId = taskId;
    currentStepId = stepId;
    // Progress has no stage, so any stage in the row will do. In contrast to onMissionStage,
    // `goOn` is called here even when nothing plays.
    if (!start(
            atProgress, [&](const TriggerInfo& first) { return matches(first, missionId, any); }, goOn))
        call_copy(goOn);
}

bool TriggerManager::matches(const TriggerInfo& first, int missionId, int stageCode) const {
    const std::vector<int>& where = first.missionAndStage;
    if (first.trigger_type != TriggerInfo::mission || where.size() != 2)
        return false;
    if ((missionId != any && missionId != where[0]) || (stageCode != any && stageCode != where[1]))
        return false;

    // A chain about one step plays only for the step that is being served, if there is one.
    const bool onlyCurrent = first.task.size() == 1 && currentTaskId != -1 && currentStepId != -1;
    // A chain without groups passes on mission and stage alone. While step 3 of task 12 is served,
    // a single group {12, 3, 5} is looked at and {12, 4, 5} is not; a chain with two or more
    // groups ignores the current step.
    return std::all_of(first.task.begin(), first.task.end(), [&](const std::vector<int>& group) {
        if (group.size() != 3 || (onlyCurrent && (group[0] != currentTaskId || group[1] != currentStepId)))
            return false;
        // Asking has an effect: a step that has reached its value is noted as told. The cheap
        // tests therefore come first, so that a chain for another step doesn't use it up.
        return client().taskManager.chekTaskProgress(group[0], group[1], group[2]);
    });
}

// Playing

bool TriggerManager::start(
    const Table& table, const std::function<bool(const TriggerInfo&)>& wanted, std::function<void()> goOn) {
    // All chains that match are joined into one, so they play after each other and `goOn` follows
    // only the last.
    Chain items;
    for (const auto& [id, chain] : table)
        if (wanted(chain.front()))
            items.insert(items.end(), chain.begin(), chain.end());
    if (items.empty())
        return false;

    // Every start gets a new key, so a story that begins while another is still running can't
    // disturb its items.
    const int key = ++lastKey;
    running[key] = std::move(items);
    play(key, goOn, 0);
    return true;
}

void TriggerManager::play(int key, const std::function<void()>& goOn, size_t index) {
    // Looked up anew for each item, because the callback may come much later, when a pointer kept
    // from before might no longer hold.
    const auto* chain = find_in(running, key);
    const TriggerInfo* item = chain && index < chain->size() ? &(*chain)[index] : nullptr;
    TriggerControl* control = item ? controlFor(item->plot_type) : nullptr;
    // Reached at the end of the chain, for a key that is gone and for an unknown type, which drops
    // the remaining items. The entry is erased before `goOn` runs, as that may start the next
    // story.
    if (!control) {
        running.erase(key);
        return call_copy(goOn);
    }
    // The next item starts when this one reports back. A chain of two plays index 0 and 1, and the
    // call with index 2 finds no item and finishes.
    control->startFromId(item->plot_id, [this, key, goOn, index] { play(key, goOn, index + 1); });
}

TriggerControl* TriggerManager::controlFor(int plotType) {
    switch (plotType) {
    case TriggerInfo::dialogue:
        return &client().plotManager;
    case TriggerInfo::movie:
        return &client().plotMoviesManager;
    case TriggerInfo::guide:
        return &client().guideManager;
    case TriggerInfo::prop:
        return &client().plotPropsManager;
    case TriggerInfo::branch:
        return &client().taskManager.getBranchManager();
    default:
        return nullptr; // ends the chain
    }
}

} // namespace qelvo
