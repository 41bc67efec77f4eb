#pragma once

#include "Foundation/Alive.h"
#include "Foundation/Event.h"
#include "Foundation/FinalClass.h"
#include "Foundation/Random.h"
#include "Foundation/Subscriptions.h"
#include "Logic/Incident/Incident.h"

#include <map>
#include <set>

namespace qelvo {

struct ResponseIncidentAward;
struct ResponseNotificationIncident;

/// The incidents that the server has given the player. Moves each along its steps, and fetches its award at
/// the end. It shows nothing: the IncidentShowManager follows its events.
class IncidentManager : private virtual FinalClass<IncidentManager, true> {
public:
    /// As a step's result: the incident is given up.
    static constexpr int dropIncident = -100;
    /// As a step's result: it was refused, or nobody knows whether it was done. After the next sync the
    /// incident stands at its first step, and the player decides.
    static constexpr int beginAgain = -101;

    /// Just before the incident goes.
    Event<int> onIncidentRemoved;
    /// When a list arrives, for each incident that is too late to show. It stays all the same.
    Event<int> onIncidentTimedOut;
    /// It has moved on, or its step has to be played again.
    Event<const Incident&> onNextStep;
    /// The end of another incident has opened this one, or its award may be asked for again.
    Event<const Incident&> onFollowUp;
    /// The award has been given; whoever plays it calls `removeCompletedIncident` afterwards.
    Event<int, const IncidentAward&> onAwardReceived;
    /// Whether the request for an award may keep the player waiting. It doesn't when this is empty.
    std::function<bool()> isModalNetwork;

    void init();

    /// A blank one, with id 0, for an id that the player doesn't have.
    const Incident& getIncidentById(int incidentId) const;
    void forEachIncident(const std::function<void(const Incident&)>& visit) const;

    /// Ignored unless the incident is at this step.
    void gotoNextStep(int incidentId, int stepId, int result);
    /// Ignored for a while after a request that failed.
    void requestAward(int incidentId);
    void removeCompletedIncident(int incidentId);

    /// From `low` up to, and without, `high`.
    int randomActionIdBetween(int low, int high) { return random.between(low, high - 1); }

private:
    void receiveList(const std::vector<ResponseNotificationIncident>& listed);
    void onAwardReply(int incidentId, const ResponseIncidentAward& reply);
    void onAwardFailed(int incidentId);
    void letAwardRest(Incident& incident);
    void returnToBeginAfterSync(const Incident& incident);

    std::map<int, Incident> incidents;
    std::set<int> pending; // their awards have been asked for
    RandomNumberGenerator random;
    Alive alive;
    Subscriptions retries;
};

} // namespace qelvo
