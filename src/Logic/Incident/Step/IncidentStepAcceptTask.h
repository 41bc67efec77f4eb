#pragma once

#include "Logic/Incident/IncidentShowBase.h"

namespace qelvo {

/// Has the server give the player the task that the incident leads to. A refusal ends the incident.
class IncidentStepAcceptTask : public IncidentShowBase {
public:
    void setupIncidentStep(int incident, const IncidentStepSetting& step) override;
    void remove() override {}

private:
    void requestAcceptTask();
    // Both tell the player, whether or not the show is still there.
    static void processOpenTaskSuccess(int taskId);
    static void processOpenTaskFailed(int ret);
};

} // namespace qelvo
