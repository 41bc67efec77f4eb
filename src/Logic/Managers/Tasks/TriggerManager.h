#pragma once

#include "Foundation/Event.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Task/TaskState.h"

#include <functional>
#include <map>
#include <vector>

namespace qelvo {

class TriggerControl;

/// Decides when a piece of the story plays. The trigger tables hold chains of dialogues, movies, guides,
/// props and choices, and the moment at which each chain starts. Nothing is remembered: a chain plays
/// whenever its moment comes.
class TriggerManager {
public:
    /// One item of a chain. The first row of a chain says when all of it plays.
    struct TriggerInfo {
        enum Type : int { firstEntry, taskState, mission };
        enum PlotType : int { dialogue = 0, movie = 2, guide = 3, prop = 5, branch = 6 };

        int id = -1; // of the chain
        int trigger_type = -1;
        int plot_type = -1;
        int plot_id = -1;
        int task_state = -1;
        std::vector<int> missionAndStage;
        std::vector<std::vector<int>> task; // each of task, step and progress
    };

    /// Fired around each stage of a mission, with the mission and 2 × stage before or 2 × stage + 1 after it.
    /// When the flag comes back true a story plays, and calls the function at its end; else the caller goes
    /// on by itself.
    Event<int, int, bool&, std::function<void()>> missionStageEvent;
    /// Fired with task, step and mission (or -1) when a step was reported. The function runs once: after the
    /// story, or at once.
    Event<int, int, int, std::function<void()>> taskProgressEvent;

    /// Also loads dialogues, props and movies. False when a trigger table is missing.
    bool init();

    /// Before a mission is entered: notes the task and step that it serves.
    void recordCurrentTask(int missionId);
    /// -1 for none.
    int getCurrentTaskId() const { return currentTaskId; }

private:
    using Chain = std::vector<TriggerInfo>;
    using Table = std::map<int, Chain>;

    static bool load(const char* path, Table& table);
    static TriggerControl* controlFor(int plotType);

    void onFirstEntry();
    void onTaskState(int taskId, TaskState state);
    bool onMissionStage(int missionId, int stageCode, std::function<void()> goOn);
    void onTaskProgress(int taskId, int stepId, int missionId, const std::function<void()>& goOn);

    /// -1 matches any mission or stage.
    bool matches(const TriggerInfo& first, int missionId, int stageCode) const;
    /// Plays all chains whose first row is wanted. False, without calling `goOn`, when there is none.
    bool start(const Table& table, const std::function<bool(const TriggerInfo&)>& wanted,
        std::function<void()> goOn);
    void play(int key, const std::function<void()>& goOn, size_t index);

    Table outOfMission, inMission, atProgress;
    std::map<int, Chain> running;
    int lastKey = 0;
    int currentTaskId = -1, currentStepId = -1;
    Subscriptions subscriptions;
};

} // namespace qelvo
