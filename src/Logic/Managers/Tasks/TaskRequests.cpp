// What the TaskManager asks of the server. The news that comes with a reply is in the list before the reply
// itself is looked at.

#include "Core/Npc/NpcSetting.h"
#include "Core/Protocols/Messages/Tasks/Tasks.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/Managers/AfterLoss.h"
#include "Logic/Managers/Pets/PetChanges.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Managers/Tasks/TaskBranchManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Managers/Tasks/TriggerManager.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/TaskModule.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"

#include <algorithm>

namespace qelvo {

namespace {

// Hand-ins, answers and visits all go to this path and differ only in the optional fields of the
// request.
constexpr char stepPath[] = "/task/step_push";
// Holds refusals alone: takeStepRet deals with `pushed` and `doneBefore` before it looks for a
// text here.
constexpr RetText stepTexts[] = {
    {ResponseTaskStepPush::closed, "TASK_CLOSED"},
    {ResponseTaskStepPush::wrongType, "TASK_TYPE_WRONG"},
    {ResponseTaskStepPush::tooFewCoins, "TASK_NO_ENOUGH_COIN"},
    {ResponseTaskStepPush::tooFewDiamonds, "TASK_NO_ENOUGH_DIAMOND"},
    {ResponseTaskStepPush::petBusy, "TASK_PET_IS_FOLLOWING"},
    {ResponseTaskStepPush::noSuchPet, "TASK_PET_NOT_EXIST"},
    {ResponseTaskStepPush::petUnfit, "TASK_PET_NOT_FIT"},
    {ResponseTaskStepPush::noSuchChoice, "TASK_INVALID_CHOICE"},
};

// `onEnd` is left empty for steps and visits. Accepting, committing and giving up pass the result
// of tellAfterLoss, because a story may hang on the new state.
template<class Reply>
void send(const char* path, const JsonObject& request, std::function<void(Reply&)> onReply,
    std::function<void(bool answered)> onEnd = {}, const LogPlace& place = LogPlace("TaskManager")) {
    post<Reply>(path, request, place, std::move(onReply), {"ret"},
        {.notificationsFirst = true, .onEnd = std::move(onEnd)});
}

/// A refusal means that the list is out of date.
bool refused(int ret, const char* key) {
    // Replies to commits are measured by this value as well, so `done` has to mean the same number
    // in both reply types.
    if (ret == ResponseTaskAccept::done)
        return false;
    toast(key);
    client().getPlayerManager()->syncData();
    return true;
}

RequestTaskStepPush step_request(int taskId, int stepId) {
    return RequestTaskStepPush().set_task_id(taskId).set_accomplish_condition_id(stepId);
}

} // namespace

std::function<void(bool answered)> TaskManager::tellAfterLoss(int taskId, TaskState wanted) {
    // This runs while the arguments of send() are built, so the wish is noted before any reply can
    // call tellOnce, which raises nothing without it.
    untold.emplace(taskId, wanted);
    return after_loss([this, taskId, wanted] {
        const auto task = getVisibleTask(taskId);
        // A task that has left the list counts as not accepted. That fits a wanted `committed` or
        // `acceptable`, whereas a wanted `performed` needs the task to be there and accepted.
        const bool isAccepted = task && task->isAccepted();
        if (isAccepted != (wanted == TaskState::performed))
            return; // the request never arrived

        // By now the player may be elsewhere, and a dialogue would open over that.
        Application::getSingleton().setInterval(FPS(6), [this, taskId, wanted] {
            // Asked again on each tick until the task window is on top. If a reply or sync has
            // told the state by then, tellOnce stays silent.
            const bool isAtTasks = client().uiSystem.isOnTop("tasks");
            if (isAtTasks)
                tellOnce(taskId, wanted);
            return isAtTasks;
        });
    });
}

void TaskManager::tellOnce(int taskId, TaskState state) {
    // The first teller removes the entry and raises the event; a later one finds nothing to erase.
    // Since the entry goes before the event is raised, a listener that causes another sync can't
    // have the same state told twice.
    if (untold.erase({taskId, state}))
        taskStateChanged(taskId, state);
}

void TaskManager::acceptTask(int taskId) {
    const auto onReply = [this, taskId](ResponseTaskAccept& reply) {
        // Looked up when the reply comes and not when the request is sent, since news may have
        // changed the list in between.
        const auto task = getVisibleTask(taskId);
        // The refusal is tested first, so that its toast and sync happen even if the task has
        // vanished from the list.
        if (refused(reply.get_ret(), "TASK_ACCEPT_FAILE") || !task)
            return;

        // The state is set before the events are raised, so listeners that read the list already
        // see the task under way.
        task->setState(TaskState::performed);
        if (reply.___exist("reward"))
            handleReward(taskId, reply.get_reward(), false);
        taskListChanged();
        // Comes after the change of the list, because a story may start from this event and should
        // find marks and rows up to date.
        tellOnce(taskId, TaskState::performed);
        toast("TASK_ACCEPT_SUCCESS", task->getName());
    };
    send<ResponseTaskAccept>("/task/accept", RequestTaskAccept().set_task_id(taskId), onReply,
        tellAfterLoss(taskId, TaskState::performed));
}

void TaskManager::commitTask(int taskId) {
    // Meant also for rewards without a pet.
    if (client().player.getPets().size() >= NpcSetting::getSingleton().max_pet_num)
        return toast("TASK_PET_FULL_COMMIT");

    // Reached only with room for at least one more pet: with a limit of 50, a player with 49 pets
    // may commit and one with 50 may not.
    const auto onReply = [this, taskId](ResponseTaskCommit& reply) {
        if (refused(reply.get_ret(), "TASK_COMMIT_FAILE"))
            return;

        // The reward is taken in before anyone is told, so a story that starts on `committed`
        // finds new chapters and functions unlocked.
        if (reply.___exist("reward"))
            handleReward(taskId, reply.get_reward(), true);
        taskListChanged();
        tellOnce(taskId, TaskState::committed);
        toast("TASK_COMMIT_SUCCESS");

        // A repeatable task that is already on offer again stays.
        const auto task = getVisibleTask(taskId);
        // The task is looked up only now, after the listeners have been told. Any state other than
        // `acceptable` is a leftover of the finished round, so the entry goes and the list is
        // announced a second time.
        if (task && task->getState() != TaskState::acceptable) {
            tasks.erase(taskId);
            taskListChanged();
        }
    };
    send<ResponseTaskCommit>("/task/commit", RequestTaskCommit().set_task_id(taskId), onReply,
        tellAfterLoss(taskId, TaskState::committed));
}

void TaskManager::giveUpTask(int taskId) {
    const auto onReply = [this, taskId](ResponseTaskAccept& reply) {
        const auto task = getVisibleTask(taskId);
        if (refused(reply.get_ret(), "TASK_GIVE_UP_FAILE") || !task)
            return;

        // The task stays in the list as an offer, so it can be accepted again without waiting for
        // a sync.
        task->setState(TaskState::acceptable);
        taskListChanged();
        tellOnce(taskId, TaskState::acceptable);
        toast("TASK_GIVE_UP_SUCCESS");
    };
    send<ResponseTaskAccept>("/task/give_up", RequestTaskGiveUp().set_task_id(taskId), onReply,
        tellAfterLoss(taskId, TaskState::acceptable));
}

// Steps

void TaskManager::pushTaskStep(int taskId, int stepId, std::vector<long long> petIds, int choice) {
    RequestTaskStepPush request = step_request(taskId, stepId);
    // Optional fields are set only when they mean something: an empty list is no hand-in, and -1
    // is no choice.
    if (!petIds.empty())
        request.set_pet_ids(petIds);
    if (choice != -1)
        request.set_choice(choice);

    // The ids are moved into the handler only here, after the request has been filled from them.
    const auto onReply = [this, taskId, stepId, petIds = std::move(petIds)](ResponseTaskStepPush& reply) {
        if (!takeStepRet(taskId, stepId, reply.get_ret()))
            return;
        // Pets leave the player only when this very request was taken. After `doneBefore` the step
        // counts as done, but these pets weren't used for it and stay.
        if (reply.get_ret() == ResponseTaskStepPush::pushed && !petIds.empty()) {
            remove_pets(petIds);
            toast("TASK_HAND_IN_SUCCESS");
        }
        taskListChanged();
    };
    send<ResponseTaskStepPush>(stepPath, request, onReply);
}

bool TaskManager::takeStepRet(int taskId, int stepId, int ret) {
    using enum ResponseTaskStepPush::Ret;
    // The server is ahead of the list, so the step is raised to its goal here: with a goal of 3
    // and a local 1, it becomes 3. Left open, it would be pushed again by the next pushOpenSteps.
    if (ret == doneBefore)
        setProgress(taskId, stepId, module->getTaskProgressById(stepId).dest_progress, false);
    else if (ret != pushed)
        toast_ret(ret, stepTexts);
    return ret == pushed || ret == doneBefore;
}

void TaskManager::makeChoice(int taskId, int stepId, int choice, std::function<void()> then) {
    const auto onReply = [this, taskId, stepId, choice](ResponseTaskStepPush& reply) {
        // A refused answer suggests that the list is stale, hence the sync. After `doneBefore` no
        // choice is stored, because it wasn't this answer that completed the step.
        if (!takeStepRet(taskId, stepId, reply.get_ret()))
            client().getPlayerManager()->syncData();
        else if (reply.get_ret() == ResponseTaskStepPush::pushed)
            branchManager->setChoice(taskId, stepId, choice);
    };
    // Runs after a reply as well as after a loss, so the dialogue that waits in `then` can't get
    // stuck on a failed request.
    const auto onEnd = [this, taskId, stepId, choice, then = std::move(then)](bool answered) {
        if (!answered)
            branchManager->setChoice(taskId, stepId, choice); // it may have arrived
        call_copy(then);
    };
    post<ResponseTaskStepPush>(stepPath, step_request(taskId, stepId).set_choice(choice),
        LogPlace("TaskManager"), onReply, {"ret"}, {.notificationsFirst = true, .onEnd = onEnd});
}

void TaskManager::checkSendMail(int chapterId) {
    pushOpenSteps([chapterId](const TaskProgress& step) {
        return step.type == TaskProgress::visitChapter && step.param == chapterId;
    });
}

void TaskManager::pushOpenSteps(const std::function<bool(const TaskProgress&)>& wanted) {
    // Each matching step goes out as a request of its own and the loop doesn't stop at the first,
    // so one call may report steps of several tasks.
    for (const auto& task : getAcceptedTasks())
        for (const TaskProgress& step : task->getProgress())
            if (!step.isDone() && wanted(step))
                pushTaskStep(task->getId(), step.id, {}, -1);
}

// Visits

bool TaskManager::visitMission(int missionId) {
    for (const auto& task : getAcceptedTasks()) {
        for (const TaskProgress& step : task->getProgress()) {
            const bool seeks = step.type == TaskProgress::seekPerson;
            // Fights and other kinds of steps are left out here; they must not keep the player
            // from entering the mission.
            if (step.isDone() || !(seeks || step.type == TaskProgress::visitMission))
                continue;
            // missionsOf leaves out places that were already visited. Once 301 is recorded for a
            // seek step, a second visit there matches no longer, and the mission can be entered as
            // usual.
            if (!contains(missionsOf(task->getId(), step), missionId))
                continue;

            // Only the first match is reported, and the caller gets true as soon as the request is
            // under way, before the server has answered.
            sendVisit(task->getId(), step.id, missionId, seeks);
            return true;
        }
    }
    return false;
}

void TaskManager::sendVisit(int taskId, int stepId, int missionId, bool seeks) {
    const auto onReply = [this, taskId, stepId, missionId, seeks](ResponseTaskStepPush& reply) {
        // Even `doneBefore` counts as bad data here, because a visit is sent only for a step that
        // the list holds as open.
        if (reply.get_ret() != ResponseTaskStepPush::pushed)
            return client().getPlayerManager()->markBadData();
        client().triggerManager.taskProgressEvent(taskId, stepId, missionId, nullptr);
        // Only a seek step has several places to tick off; a visit step has a single mission and
        // is closed by its progress.
        if (seeks)
            recordVisit(taskId, stepId, missionId);
    };
    send<ResponseTaskStepPush>(stepPath, step_request(taskId, stepId).set_mission_id(missionId), onReply);
}

void TaskManager::recordVisit(int taskId, int stepId, int missionId) {
    // Noted before the list is announced, so that whoever asks missionsOf during that event no
    // longer gets this mission.
    visitedMissions[{taskId, stepId}].insert(missionId);
    taskListChanged();
    // With the step done, isDone() already keeps it out of every search for visits, so its places
    // needn't be remembered any longer.
    if (const auto task = getVisibleTask(taskId); task && task->getProgress(stepId).isDone())
        visitedMissions.erase({taskId, stepId});
}

void TaskManager::forgetVisits(int taskId) {
    // The key is task and step, so this drops the places of all steps of the task at once.
    std::erase_if(visitedMissions, [taskId](const auto& entry) { return entry.first.first == taskId; });
}

} // namespace qelvo
