// How the steps of tasks get on: by what the player reports, and by what the world counts.

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Tasks/TaskBook.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

using enum ResponseTaskStepPush::Ret;
using StepRet = ResponseTaskStepPush::Ret;

// Takes the whole price or nothing; a purse that holds exactly the price is emptied.
StepRet pay(int& purse, int price, StepRet tooLittle) {
    if (purse < price)
        return tooLittle;
    purse -= price;
    return pushed;
}

StepRet take_pets(Account& account, const TaskProgress& step, const std::vector<long long>& listed) {
    // A set, so that a pet listed twice counts once and can't stand in for two.
    const std::set<long long> ids(listed.begin(), listed.end());
    TaskManager::Pets pets, fitting;
    for (const long long id : ids) {
        if (!pets.emplace_back(account.find(id)))
            return noSuchPet;
        if (account.isBusy(id))
            return petBusy;
    }
    // `wanted` is how many the step asks for, and `fitting` gets the pets that pass its filter.
    // All listed pets must pass and their number must match exactly: one too many is refused like
    // one too few.
    const int wanted = client().taskManager.petLimitFilter(step.param, pets, fitting, false);
    if (fitting.size() != pets.size() || std::ssize(pets) != wanted)
        return petUnfit;

    // Only after all the checks, so a refusal costs the player no pet.
    for (const long long id : ids)
        account.leave(id);
    return pushed;
}

/// Takes what the step costs.
StepRet settle(Account& account, const TaskProgress& step, const RequestTaskStepPush& request) {
    std::vector<int> hidingPlaces;
    switch (step.type) {
    case TaskProgress::handInCoins:
        return pay(account.coin, step.param, tooFewCoins);
    case TaskProgress::handInDiamonds:
        return pay(account.diamond, step.param, tooFewDiamonds);
    case TaskProgress::handInPets:
        return take_pets(account, step, request.get_pet_ids());
    case TaskProgress::choice:
        return request.get_choice() == 1 || request.get_choice() == 2 ? pushed : noSuchChoice;
    case TaskProgress::visitMission:
        return request.get_mission_id() == step.param ? pushed : wrongType;
    case TaskProgress::seekPerson:
        // Any of the hiding places will do; `push_step` sees to it that each counts once.
        task_tables().getSeekPersonMission(step.param, hidingPlaces);
        return contains(hidingPlaces, request.get_mission_id()) ? pushed : wrongType;
    case TaskProgress::visitChapter:
    case TaskProgress::changeAvatar:
        return pushed;
    default:
        return wrongType;
    }
}

// The task must be accepted, the step must be one of its own and not yet done; then `settle` takes
// the cost. Progress is written last, so a refusal leaves the task as it was.
StepRet push_step(Account& account, const RequestTaskStepPush& request) {
    std::map<int, AcceptedTask>& accepted = account.record<TaskRecord>().accepted;
    const auto found = accepted.find(request.get_task_id());
    const TaskProgress& step = task_tables().getTaskProgressById(request.get_accomplish_condition_id());
    if (found == accepted.end() ||
        !contains(task_tables().getTaskInfoById(found->first).accomplish_condition_id, step.id))
        return closed;

    AcceptedTask& task = found->second;
    // Before `settle`, or a step reported twice would be paid for twice.
    if (task.isDone(step))
        return doneBefore;
    if (const StepRet ret = settle(account, step, request); ret != pushed)
        return ret;

    if (step.type == TaskProgress::choice)
        task.choices[step.id] = request.get_choice();
    if (step.type == TaskProgress::seekPerson) {
        task.visited[step.id].insert(request.get_mission_id());
        // Progress is the number of different places: missions 7, 7 and 9 give 2. The repeated one
        // is still answered with `pushed`.
        task.progress[step.id] = static_cast<int>(task.visited[step.id].size());
    } else {
        // For any other type, one report finishes the step.
        task.progress[step.id] = step.dest_progress;
    }
    return pushed;
}

ResponseTaskStepPush step_push(Account& account, const RequestTaskStepPush& request) {
    return ResponseTaskStepPush().set_ret(push_step(account, request));
}

// A step's column picks the one kind of deed that moves it; an empty column matches none. Only a
// won mission must also be among those that the step lists.
bool counts(const TaskProgress& step, const Deed& deed) {
    const std::string& what = counted_by(step.id);
    switch (deed.kind) {
    case Deed::missionWon:
        return what == "wins" && contains(step.task_mission_ids, deed.id);
    case Deed::floorWon:
        return what == "floors";
    case Deed::petUpgraded:
        return what == "upgrades";
    case Deed::incidentDone:
        return what == "incidents";
    case Deed::arenaFought:
        return what == "arena";
    default:
        return false;
    }
}

void count_deed(Account& account, const Deed& deed) {
    // One deed can move steps of several tasks. Progress stops at the goal: at 4 of 5, a deed with
    // a count of 3 gives 5.
    for (auto& [taskId, task] : account.record<TaskRecord>().accepted)
        for (const TaskProgress& step : steps_of(taskId))
            if (counts(step, deed))
                task.progress[step.id] = std::min(task.progress[step.id] + deed.count, step.dest_progress);
}

} // namespace

// Overwrites progress with the present level or power, up to the goal: level 12 towards 20 gives
// 12. Steps that are done are left alone, so power that falls later doesn't undo them.
void measure_steps(Account& account) {
    for (auto& [taskId, task] : account.record<TaskRecord>().accepted) {
        for (const TaskProgress& step : steps_of(taskId)) {
            const std::string& what = counted_by(step.id);
            if (!task.isDone(step) && (what == "level" || what == "power"))
                task.progress[step.id] = std::min(
                    what == "level" ? account.character->getLevel() : account.power(), step.dest_progress);
        }
    }
}

void add_task_steps(World& world) {
    world.answer("/task/step_push", step_push);
    world.deedDone += count_deed;
}

} // namespace qelvo::desktop
