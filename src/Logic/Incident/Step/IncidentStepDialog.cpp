/*
 * Starts one dialogue, picked at random from the step's actions, and completes the step when it is
 * over. A step without actions is logged and passed as done.
 */
#include "Logic/Incident/Step/IncidentStepDialog.h"

#include "Foundation/Log.h"
#include "Foundation/Time/Application.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Managers/Tasks/PlotManager.h"
#include "Logic/Shortcuts.h"

namespace qelvo {

void IncidentStepDialog::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    if (step.actionIds.empty()) {
        LOG_LINE(ERROR, LogPlace("IncidentStepDialog"), "invalid plot id, incident id:%d, step id:%d",
            incident, step.stepId);
        return completeStep(done);
    }

    // Used as an index unchecked, so it must stay below the size: 0 to 2 for three actions.
    const int index =
        client().getIncidentManager()->randomActionIdBetween(0, static_cast<int>(step.actionIds.size()));
    client().plotManager.startFromId(
        step.actionIds[static_cast<size_t>(index)], alive.only([this] { completeStep(done); }));
}

// The delay also lets an empty step complete from within setup, before the show manager has
// connected its callback.
void IncidentStepDialog::completeStep(int result) {
    Application::getSingleton().setTimeout(
        FPS(1), alive.only([this, result] { IncidentShowBase::completeStep(result); }));
}

} // namespace qelvo
