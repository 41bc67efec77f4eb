// What the TaskManager knows about the missions in which tasks go on.

#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"

#include <algorithm>
#include <optional>

namespace qelvo {

namespace {

/// The ChangeFight of one of the step's own missions. Nothing when the two lists don't go together.
std::optional<int> change_fight_of(const TaskProgress& step, int missionId) {
    // The two lists are read side by side. With missions {301, 305} and teams {12, 14}, mission
    // 305 is at index 1 and gives 14. Lists of unequal length could pair a mission with another
    // one's change, or read past the end, so they give nothing.
    const std::vector<int>& missions = step.exclusive_mission_ids;
    const auto found = std::find(missions.begin(), missions.end(), missionId);
    if (found == missions.end() || missions.size() != step.change_fight_team_ids.size())
        return std::nullopt;
    return step.change_fight_team_ids[static_cast<size_t>(found - missions.begin())];
}

} // namespace

int TaskManager::getMissionIdOfTask(int taskId) const {
    const auto task = getVisibleTask(taskId);
    if (!task)
        return -1;

    // Steps are tried in their order, and one without missions is passed over instead of ending
    // the search. A seek step drops out in this way once its last mission has been visited.
    for (const TaskProgress& step : task->getProgress())
        if (step.shown && !step.isDone())
            if (const std::vector<int> missions = missionsOf(taskId, step); !missions.empty())
                return missions.front();
    return -1;
}

std::vector<int> TaskManager::missionsOf(int taskId, const TaskProgress& step) const {
    // For a visit step the parameter is the mission itself, while for a seek step it is the key
    // under which the module looks up the places.
    if (step.type == TaskProgress::visitMission)
        return {step.param};
    if (step.type != TaskProgress::seekPerson)
        return step.task_mission_ids;

    std::vector<int> missions;
    module->getSeekPersonMission(step.param, missions);
    // Visits are kept by task and step, so two tasks that seek through the same missions don't use
    // up each other's. If the module gives {301, 302} and 301 has been visited, {302} is left.
    if (const auto* visited = find_in(visitedMissions, {taskId, step.id}))
        std::erase_if(missions, [&](int mission) { return visited->contains(mission); });
    return missions;
}

bool TaskManager::getTeamId(int missionId, std::vector<int>& teams) const {
    for (const auto& [id, task] : tasks) {
        if (task->getState() != TaskState::performed)
            continue;
        for (const TaskProgress& step : task->getProgress()) {
            if (step.isDone() || !contains(step.exclusive_mission_ids, missionId))
                continue;
            const std::optional<int> change = change_fight_of(step, missionId);
            // The first open step that lists the mission decides. If it has no usable change, the
            // mission keeps its own enemies and no later step or task is asked.
            return change && module->getChangedPetTeams(*change, teams);
        }
    }
    return false;
}

bool TaskManager::getMapId(int missionId, int& mapId) const {
    for (const auto& [id, task] : tasks) {
        if (task->getState() != TaskState::performed)
            continue;
        // Unlike in getTeamId, a step whose lists don't go together is passed over here, and the
        // search goes on with the next one.
        for (const TaskProgress& step : task->getProgress())
            if (const std::optional<int> change = change_fight_of(step, missionId); change && !step.isDone())
                return module->getChangedMapId(*change, mapId);
    }
    return false;
}

std::pair<const VisibleTask*, const TaskProgress*> TaskManager::findStepOfMission(int missionId) const {
    // The outer loop makes two passes over all tasks. A task with a high id whose step owns the
    // mission therefore wins over a lower id that merely lists it. The pointers lead into the task
    // list, so use them before it changes.
    for (const auto missions : {&TaskProgress::exclusive_mission_ids, &TaskProgress::task_mission_ids})
        for (const auto& [id, task] : tasks)
            for (const TaskProgress& step : task->getProgress())
                if (task->isAccepted() && step.shown && !step.isDone() && contains(step.*missions, missionId))
                    return {task.get(), &step};
    return {};
}

bool TaskManager::getTaskNameOfMission(int missionId, std::string& name) const {
    const VisibleTask* task = findStepOfMission(missionId).first;
    if (task)
        name = task->getName();
    return task != nullptr;
}

bool TaskManager::getTaskProgressOfMission(
    int missionId, std::vector<TaskProgress>& steps, int& stepId, int& taskId) const {
    steps.clear();
    const auto [task, served] = findStepOfMission(missionId);
    if (!task)
        return false;

    taskId = task->getId();
    stepId = served->id;
    // Only an open step can be found for the mission, but the steps that are already done are
    // copied too, as long as they are shown.
    for (const TaskProgress& step : task->getProgress())
        if (step.shown)
            steps.push_back(step);
    return true;
}

} // namespace qelvo
