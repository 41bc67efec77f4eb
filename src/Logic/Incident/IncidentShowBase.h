#pragma once

#include "Foundation/Alive.h"
#include "Foundation/Subscriptions.h"

#include <functional>

namespace qelvo {

struct IncidentAward;
struct IncidentStepSetting;

enum class IncidentClickActionType : int {};

/// What a tap on a show is meant to do. No kind of step tells taps apart.
class IncidentClickActionProcessor {
public:
    void setIncidentClickActionType(IncidentClickActionType newType) { type = newType; }

private:
    IncidentClickActionType type{};
};

/// Plays one step of an incident, and reports the result by which the next step is chosen.
class IncidentShowBase {
public:
    /// The result of a step that has only one.
    static constexpr int done = 1;

    // Set by the show manager, after `setupIncidentStep`.
    std::function<void(int incidentId, int stepId, int result)> onStepCompleted;
    std::function<void(int incidentId)> onAwardOver;

    virtual ~IncidentShowBase() = default;

    /// Begins to play. Overriding classes call this first.
    virtual void setupIncidentStep(int incident, const IncidentStepSetting& step);
    /// Takes down what it shows. May be called more than once.
    virtual void remove() = 0;

    // The player leaves the incident's place, and comes back.
    virtual void inactivate() { active = false; }
    virtual void activate();
    bool isActive() const { return active; }
    /// Its request has failed again and again, and it is too early for the next.
    bool isResting() const { return resting; }

    /// For the last step of a chain: shows the coins flying, and ends in `processAwardOver`.
    virtual void onAwardReceived(const IncidentAward& award);
    virtual void completeStep(int result);
    virtual void processAwardOver();

    int getIncidentId() const { return incidentId; }
    int getStepId() const { return stepId; }

protected:
    /// False, with "assert failed" in the log, for a step that names no action.
    static bool hasActions(const IncidentStepSetting& step, const char* logFile);
    /// A request of this step, with the two ids.
    template<class Request> Request stepRequest() const {
        Request request;
        request.set_incident_id(incidentId).set_step_id(stepId);
        return request;
    }

    /// For the `onEnd` of a request that is a whole step, and that the server does only once. When the reply
    /// is lost, the step rests until the place is checked next, which the sync sees to, and then runs `ask`.
    std::function<void(bool answered)> askAgain(std::function<void()> ask);

    /// An incident can be withdrawn while its replies, plots and timers are under way.
    Alive alive;
    IncidentClickActionProcessor clickActionProcessor;

private:
    int incidentId = 0;
    int stepId = 0;
    bool active = false;
    std::function<void()> unanswered;
    int pause = 0; // seconds after the next failure; grows with each
    bool resting = false;
    Subscriptions rest;
};

} // namespace qelvo
