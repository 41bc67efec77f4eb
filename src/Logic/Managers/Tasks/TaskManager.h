#pragma once

#include "Foundation/Event.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Task/TaskState.h"

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace qelvo {

class Npc;
class TaskBranchManager;
class TaskModule;
class VisibleTask;
struct ResponseTask;
struct ResponseTaskReward;
struct TaskChapter;
struct TaskProgress;

/// The tasks that the player sees. The server says which they are and how far; this keeps them, sends the
/// player's requests, and works out the marks on the maps and the rows of the task bag.
class TaskManager {
public:
    using Tasks = std::vector<std::shared_ptr<VisibleTask>>;
    using Pets = std::vector<std::shared_ptr<Npc>>;

    /// What the task window lists.
    enum class WindowMode { chapterTasks, acceptedTasks };

    /// One row of the task bag.
    struct TaskCellInfo {
        enum Kind { name, step, reward };

        Kind kind = name;
        int child = 0; // 1 for the rows below a name
        int taskId = -1;
        std::string text = {};
        std::string stateText = {};
        bool done = false;
        int addition = 0;
    };

    TaskManager();
    ~TaskManager();

    /// The list, a state or some progress has changed. Marks and rows are up to date by then.
    Event<> taskListChanged;
    /// A task was accepted, completed, given up or committed. After a lost reply this waits for the task
    /// window.
    Event<int, TaskState> taskStateChanged;
    /// Level and XP of the hero before, and the XP gained.
    Event<int, int, int> taskXpGained;

    void init();
    TaskModule& getTaskModule() const { return *module; }
    TaskBranchManager& getBranchManager() const { return *branchManager; }

    // The list

    /// Merges the server's records into the list; with `asRecord` as old news, see VisibleTask::setProgress.
    void setAllVisibleTasks(const std::vector<ResponseTask>& records, bool asRecord);
    /// Tells nobody.
    void clearAllTasks() { tasks.clear(); }
    /// Those of a chapter's task point, by id. Offers are checked anew.
    Tasks getVisibleTasks(int chapterId) const;
    /// Under way or completed, by id.
    Tasks getAcceptedTasks() const;
    /// Null for a task that isn't visible.
    std::shared_ptr<VisibleTask> getVisibleTask(int taskId) const;
    /// Also of tasks that aren't visible.
    const std::string& getTaskName(int taskId) const;
    /// Whether it is under way or, with `completed`, completed.
    bool isTaskGoing(int taskId, bool completed) const;
    /// An accepted task is handed in there.
    bool hasAcceptedTask(int chapterId) const;
    /// An accepted task is listed there; -1 is anywhere.
    bool hasRelativeTask(int chapterId) const;
    /// What has just gained progress first, then by urgency, book and page.
    static void sort_task_in_mission(Tasks& list);

    void setProgress(int taskId, int stepId, int value, bool asRecord);
    /// Whether a step has just reached the value that a story waits for. If so, it counts as told once the
    /// mission is over.
    bool chekTaskProgress(int taskId, int stepId, int value);
    void clearRecordAfterMission();

    /// Puts the pets that meet the limit into `out` and returns how many the limit asks for. -1, with `out`
    /// unchanged, for an unknown limit.
    int petLimitFilter(int petLimitId, const Pets& pets, Pets& out, bool skipFollowing) const;

    // Task points

    void unlockPlot(int chapterId) { openChapters.insert(chapterId); }
    bool isTaskChapterOpen(int chapterId) const { return openChapters.contains(chapterId); }
    /// False while it is locked.
    bool getTaskChapter(int chapterId, TaskChapter& out) const;

    // What tasks have to do with a mission. False leaves the results unchanged.

    /// Where the task goes on; -1 when that is no mission.
    int getMissionIdOfTask(int taskId) const;
    /// The enemies and the map that an open step puts in place of the mission's own.
    bool getTeamId(int missionId, std::vector<int>& teams) const;
    bool getMapId(int missionId, int& mapId) const;
    bool getTaskNameOfMission(int missionId, std::string& name) const;
    /// The task and step that the mission serves, and all shown steps of that task. Empties `steps` anyway.
    bool getTaskProgressOfMission(
        int missionId, std::vector<TaskProgress>& steps, int& stepId, int& taskId) const;

    // Requests

    void acceptTask(int taskId);
    void commitTask(int taskId);
    void giveUpTask(int taskId);
    /// Reports a step: with the pets that are handed in, if any, and a choice unless that is -1.
    void pushTaskStep(int taskId, int stepId, std::vector<long long> petIds, int choice);
    /// Reports the answer to a question. `then` runs whatever comes of it.
    void makeChoice(int taskId, int stepId, int choice, std::function<void()> then);
    /// True when a step wanted this visit, which is then reported in place of entering the mission.
    bool visitMission(int missionId);
    /// The player has opened this chapter's task point: delivers what was to be brought there.
    void checkSendMail(int chapterId);

    // Marks on the maps

    HintState getChapterHintState(int chapterId) const;
    HintState getMissionHintState(int missionId) const;
    HintState getIslandHintState(int islandId) const;
    const std::set<int>& getIslandsWithHint() const { return islandsWithHint; }

    // The task bag and the task window

    /// The rows of the accepted tasks, of one chapter or with -1 of all. `inMission` gives those that the
    /// last fight touched instead, and their gains only once.
    std::vector<TaskCellInfo> getBagCellInfo(bool inMission, int chapterId);
    bool hasTaskInfoInMission() const { return !rowsInMission.empty(); }

    /// The list of tasks on the main screen is unfolded.
    bool isTaskBagOpen() const { return taskBagOpen; }
    void setTaskBagOpen(bool open) { taskBagOpen = open; }
    /// The chapter whose tasks the bag lists; -1 for all.
    int getTaskBagChapterId() const { return taskBagChapterId; }
    void setTaskBagChapterId(int id) { taskBagChapterId = id; }
    /// The task that the window selects when the bag opens it.
    int getTaskBagTaskId() const { return taskBagTaskId; }
    void setTaskBagTaskId(int id) { taskBagTaskId = id; }
    WindowMode getTaskPointMode() const { return taskPointMode; }
    void setTaskPointMode(WindowMode mode) { taskPointMode = mode; }
    int getTaskPointChapterId() const { return taskPointChapterId; }
    void setTaskPointChapterId(int id) { taskPointChapterId = id; }

private:
    using TaskAndStep = std::pair<int, int>;
    using Hints = std::unordered_map<int, HintState>;

    void clearAdditions();
    void resetRecords();

    /// The first shown, open step that names the mission; those that own it come before all others.
    std::pair<const VisibleTask*, const TaskProgress*> findStepOfMission(int missionId) const;
    /// Where a step goes on: the missions that it has still to visit, or those in which it is fought.
    std::vector<int> missionsOf(int taskId, const TaskProgress& step) const;

    /// Once for each request that changes a task's state; the result is its `onEnd`. After a lost reply the
    /// next sync shows whether the task is in the wanted state, and then the story hears of that.
    std::function<void(bool answered)> tellAfterLoss(int taskId, TaskState wanted);
    /// Raises taskStateChanged, unless a reply or a sync has already told the same.
    void tellOnce(int taskId, TaskState state);
    void pushOpenSteps(const std::function<bool(const TaskProgress&)>& wanted);
    /// False when the server has refused the step, of which the player is told.
    bool takeStepRet(int taskId, int stepId, int ret);
    void sendVisit(int taskId, int stepId, int missionId, bool seeks);
    void recordVisit(int taskId, int stepId, int missionId);
    void forgetVisits(int taskId);
    void handleReward(int taskId, const ResponseTaskReward& reward, bool fromCommit);

    void refreshHintsAndRows();
    void updateChapterHints();
    void updateMissionHints();
    void updateIslandHints();
    void updateIslandsWithHint();
    /// The rows of the accepted tasks that are wanted.
    std::vector<TaskCellInfo> buildRows(const std::function<bool(const VisibleTask&)>& wanted) const;
    void buildRowsInMission();

    std::unique_ptr<TaskModule> module;
    std::unique_ptr<TaskBranchManager> branchManager;

    std::map<int, std::shared_ptr<VisibleTask>> tasks;
    std::set<int> openChapters;
    std::map<TaskAndStep, std::set<int>> visitedMissions;
    std::set<std::pair<int, TaskState>> untold; // asked for, and not yet told by taskStateChanged
    std::vector<TaskAndStep> firedSteps;        // whose stories have played in this mission

    Hints chapterHints, missionHints, islandHints;
    std::set<int> islandsWithHint;
    std::vector<TaskCellInfo> rowsInMission;

    WindowMode taskPointMode = WindowMode::chapterTasks;
    int taskPointChapterId = -1;
    bool taskBagOpen = false;
    int taskBagTaskId = -1;
    int taskBagChapterId = -1;

    Subscriptions subscriptions;
};

} // namespace qelvo
