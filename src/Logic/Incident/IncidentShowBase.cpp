/*
 * Carries what the shows of steps have in common: the ids under which a result is reported, and
 * the repetition of requests whose reply was lost. askAgain puts such a request aside and
 * inactivates the show; the next activate sends it once more.
 */
#include "Logic/Incident/IncidentShowBase.h"

#include "Core/Protocols/Post.h"
#include "Engine/Director/Director.h"
#include "Foundation/Calls.h"
#include "Foundation/Log.h"
#include "Logic/Incident/Incident.h"
#include "Logic/Shortcuts.h"
#include "Logic/WorldBroadcast.h"

#include <algorithm>
#include <utility>

namespace qelvo {

namespace {

constexpr int shortestPause = 5, longestPause = 60; // seconds

} // namespace

void IncidentShowBase::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    incidentId = incident;
    stepId = step.stepId;
}

void IncidentShowBase::activate() {
    active = true;
    // Emptied before the call, so that a new failure can store the request again without its being
    // wiped.
    if (unanswered)
        repeat_quietly(std::exchange(unanswered, {}));
}

std::function<void(bool answered)> IncidentShowBase::askAgain(std::function<void()> ask) {
    return alive.only([this, ask = std::move(ask)](bool answered) {
        if (answered)
            return;
        unanswered = ask;
        inactivate();

        // Else two that fail in turn would bring each other's sync, without end.
        resting = pause > 0;
        if (resting)
            rest.after(Seconds(pause), [this] { resting = false; });
        // The first failure brings no rest but sets the pause to 5; the following ones rest 5, 10,
        // 20, 40 and then 60 seconds.
        pause = std::clamp(2 * pause, shortestPause, longestPause);
    });
}

bool IncidentShowBase::hasActions(const IncidentStepSetting& step, const char* logFile) {
    return check(!step.actionIds.empty(), {logFile, __LINE__, "setupIncidentStep"});
}

void IncidentShowBase::onAwardReceived(const IncidentAward& award) {
    if (award.coin >= 1) {
        const engine::Size screen = engine::Director::instance().getWinSize();
        client().getWorldBroadcast()->onAwardFly({screen.width / 2, screen.height / 5}, award.coin, nullptr);
    }
    // Reached without coins too, so the end of the award is reported either way.
    processAwardOver();
}

void IncidentShowBase::completeStep(int result) {
    call_copy(onStepCompleted, incidentId, stepId, result);
}

void IncidentShowBase::processAwardOver() {
    call_copy(onAwardOver, incidentId);
}

} // namespace qelvo
