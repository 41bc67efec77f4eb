/*
 * Puts the question of a step into the shared "incident_select" window and turns the player's
 * answer into the step's result. An answer goes through the window's callback to onAnswer, which
 * by default calls completeStep. That hides the window first and lets the base class finish the
 * step from afterHideCallback.
 */
#include "Logic/Incident/Step/IncidentStepSelection.h"

#include "Logic/Incident/IncidentSettings.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/UISystem.h"
#include "Logic/UI/Wnd/Streets/UIIncidentSelect.h"

namespace qelvo {

namespace {

UIIncidentSelect* choice_window() {
    return client().uiSystem.getWnd<UIIncidentSelect>("incident_select");
}

} // namespace

void IncidentStepSelection::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    if (hasActions(step, "IncidentStepSelection"))
        ask(IncidentSettings::getSingleton().getIncidentSelectionActionSetting(step.actionIds.front()));
}

void IncidentStepSelection::ask(const IncidentSelectActionSetting& question) {
    UIIncidentSelect* window = choice_window();
    if (!window)
        return;

    window->setIncidentSelectionInfo({question.speakerId, question.msg, question.buttons});
    // The window has no close button: when the incident has been withdrawn meanwhile, any answer closes it.
    auto isOrphaned = alive.only([this](int answerId) {
        onAnswer(answerId);
        return false;
    });
    // A step that is still there returns false, so the window isn't hidden here. The step decides
    // that itself: IncidentStepSubmit keeps the window open when the price can't be paid.
    window->selectionCallback = [window, isOrphaned](int answerId) mutable {
        if (isOrphaned(answerId))
            window->hide();
    };
    window->show();
}

void IncidentStepSelection::completeStep(int result) {
    UIIncidentSelect* window = choice_window();
    // Without a running window there is no hiding to wait for, so the step ends at once.
    if (!window || !window->isRunning())
        return IncidentShowBase::completeStep(result);

    window->afterHideCallback = alive.only([this, result] { IncidentShowBase::completeStep(result); });
    window->hide();
}

} // namespace qelvo
