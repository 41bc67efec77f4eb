/*
 * Sends one request as soon as the step is set up and ends the step by the reply: done if the task
 * is open, dropIncident if it was refused. The player is told in both cases, and the request is
 * handed to askAgain() so that it can be repeated.
 */
#include "Logic/Incident/Step/IncidentStepAcceptTask.h"

#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Core/Protocols/Post.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Managers/Tasks/TaskManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/Task/VisibleTask.h"
#include "Logic/UI/Common/RetText.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentStepAcceptTask";
constexpr size_t longestToast = 99;
using Reply = ResponseIncidentOpenTask;

constexpr RetText refusalTexts[] = {
    {Reply::noSuchStep, "INCIDENT_CONFIG_NO_FOUND"},
    {Reply::notOpen, "INCIDENT_NOT_OPEN"},
    {Reply::wrongType, "INCIDENT_STEP_TYPE_ERROR"},
};

} // namespace

void IncidentStepAcceptTask::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    if (hasActions(step, logFile))
        requestAcceptTask();
}

void IncidentStepAcceptTask::requestAcceptTask() {
    // Only the completion is tied to the show's life. The reply handler itself doesn't touch the
    // show, so the message still appears when the show has gone.
    auto complete = alive.only([this](int result) { completeStep(result); });
    const auto onReply = [complete](Reply& reply) mutable {
        // openedBefore counts as success, because a repeated request may find that an earlier one,
        // whose reply was lost, has already opened the task.
        const bool accepted = reply.get_ret() == Reply::opened || reply.get_ret() == Reply::openedBefore;
        if (accepted)
            processOpenTaskSuccess(reply.get_task_id());
        else
            processOpenTaskFailed(reply.get_ret());
        complete(accepted ? done : IncidentManager::dropIncident);
    };

    // Notifications first: the task comes with them.
    post<Reply>("/incident/request_incident_open_task", stepRequest<RequestIncidentOpenTask>(),
        LogPlace(logFile), onReply, {"ret"},
        {.notificationsFirst = true, .onEnd = askAgain([this] { requestAcceptTask(); })});
}

void IncidentStepAcceptTask::processOpenTaskSuccess(int taskId) {
    const std::shared_ptr<VisibleTask> task = client().taskManager.getVisibleTask(taskId);
    // A task that is unknown or in another state is passed over without a message; the step is
    // completed all the same.
    if (!task || task->getState() != TaskState::performed)
        return;

    client().taskManager.taskStateChanged(taskId, TaskState::performed);
    toast_text(cut_utf8(text("TASK_ACCEPT_SUCCESS", task->getName()), longestToast));
}

void IncidentStepAcceptTask::processOpenTaskFailed(int ret) {
    toast_ret(ret, refusalTexts, "UNKNOWN_ERROR");
}

} // namespace qelvo
