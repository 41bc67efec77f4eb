/*
 * Keeps the player's incidents in line with the server's lists and carries each along its steps to
 * its award. Lists add and drop incidents in receiveList; a finished step comes in through
 * gotoNextStep, which raises onNextStep for the following one or asks for the award. The ids in
 * pending shield incidents from removal by a list while their award is under way. A lost award
 * reply leads to a later retry or to the last step being played again. init has to run before the
 * first list is handled, since new incidents are built from the tables.
 */
#include "Logic/Incident/IncidentManager.h"

#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Calls.h"
#include "Foundation/Time/Times.h"
#include "Foundation/Values.h"
#include "Logic/Incident/IncidentAwards.h"
#include "Logic/Managers/Notifications/NotificationHandler.h"
#include "Logic/Managers/PlayerManager.h"
#include "Logic/Shortcuts.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentManager";
constexpr int shortestPause = 5, longestPause = 600; // seconds

using IncidentNotificationProcessor = NotificationHandler<ResponseNotificationIncidentList>;

/// Other steps run by themselves. Some cost something.
bool waits_for_player(int stepId) {
    const IncidentStepType type = IncidentSettings::getSingleton().getIncidentStepSetting(stepId).type;
    return type == IncidentStepType::display || type == IncidentStepType::selection ||
           type == IncidentStepType::submit;
}

/// Whether the player has had to act before the incident asked the server for anything.
bool was_begun_by_player(const Incident& incident) {
    const auto isTalk = [](int stepId) {
        return IncidentSettings::getSingleton().getIncidentStepSetting(stepId).type ==
               IncidentStepType::dialog;
    };
    // Completed steps dialog, selection, deduct give true; dialog, deduct give false, and so does
    // a list with nothing but dialogs.
    const auto first = std::ranges::find_if_not(incident.completedSteps, isTalk);
    return first != incident.completedSteps.end() && waits_for_player(*first);
}

// An id without a row still yields an incident of that id, but with place none and step 0.
Incident incident_from_table(int id) {
    const IncidentSetting& setting = IncidentSettings::getSingleton().getIncidentSetting(id);
    Incident incident;
    incident.id = id;
    incident.priority = setting.priority;
    incident.conflictType = setting.conflictType;
    incident.place = setting.place;
    incident.placeParameter = setting.placeParameter;
    incident.currentStepId = incident.beginStepId = setting.beginStepId;
    return incident;
}

IncidentCompletedKeyStep read_key_step(const ResponseNotificationIncidentCompleteKeyStep& told) {
    IncidentCompletedKeyStep step{
        .stepId = told.get_step_id(), .stepType = IncidentStepType(told.get_step_type())};
    step.tag = told.get_tag();
    if (told.___exist("fight_result"))
        step.fightResult = told.get_fight_result();
    if (told.___exist("currency_type")) {
        step.currencyType = told.get_currency_type();
        step.currencyCount = told.get_currency_count();
    }
    return step;
}

} // namespace

void IncidentManager::init() {
    on_notification<IncidentNotificationProcessor>("incident_list", LogPlace(logFile), [this](auto& news) {
        if (news.___exist("incident_list"))
            receiveList(news.get_incident_list());
    });

    IncidentSettings::getSingleton().init();
    random = RandomNumberGenerator(times::get_current_time().millis());
}

const Incident& IncidentManager::getIncidentById(int incidentId) const {
    return record_of(incidents, incidentId);
}

void IncidentManager::forEachIncident(const std::function<void(const Incident&)>& visit) const {
    if (!visit)
        return;
    for (const auto& [id, incident] : incidents)
        visit(incident);
}

void IncidentManager::receiveList(const std::vector<ResponseNotificationIncident>& listed) {
    // An award may still come for an incident that the server has closed already.
    for (auto& [id, incident] : incidents)
        incident.stale = !pending.contains(id);

    for (const ResponseNotificationIncident& told : listed) {
        const int id = told.get_incident_id();
        // The table serves only for an id that is new; a known incident keeps its current step and
        // its completed steps.
        Incident& incident = incidents.try_emplace(id, incident_from_table(id)).first->second;
        incident.stale = false;
        incident.deleteTime = told.get_delete_time();
        incident.displayEndTime = told.get_desplay_end_time();
        // Each list replaces the key steps; without this they would pile up from list to list.
        incident.completedKeySteps.clear();
        for (const auto& step : told.get_complete_key_steps())
            incident.completedKeySteps.push_back(read_key_step(step));
    }

    // With 1, 2 and 3 held, an award pending for 2 and a list that names only 3, just 1 goes. The
    // event comes before the erasure, so listeners can still look the incident up. They must not
    // remove incidents themselves, as the loop is walking the map.
    for (const auto& [id, incident] : incidents)
        if (incident.stale)
            onIncidentRemoved(id);
    std::erase_if(incidents, [](const auto& entry) { return entry.second.stale; });

    for (const auto& [id, incident] : incidents)
        if (incident.isTimedOut())
            onIncidentTimedOut(id);
}

void IncidentManager::gotoNextStep(int incidentId, int stepId, int result) {
    auto* found = find_in(incidents, incidentId);
    // A report that arrives after the incident has moved on finds another step here and changes
    // nothing.
    if (!found || found->currentStepId != stepId)
        return;
    if (result == dropIncident)
        return removeCompletedIncident(incidentId);
    if (result == beginAgain)
        return returnToBeginAfterSync(*found);

    Incident& incident = *found;
    int next = incident.passStep(result, [](int id) -> const IncidentStepSetting& {
        return IncidentSettings::getSingleton().getIncidentStepSetting(id);
    });
    if (next == IncidentStepSetting::restart) {
        incident.restart();
        next = incident.currentStepId;
    }
    // The current step isn't overwritten with 0 here: onAwardFailed judges by it whether the chain
    // ended in a step that waits for the player.
    if (next == IncidentStepSetting::complete)
        return requestAward(incidentId);

    incident.currentStepId = next;
    // Asked before the event, as a listener may remove the incident that the reference stands for.
    const bool isTooLate = incident.isTimedOut();
    onNextStep(incident);
    if (result == 1 && isTooLate)
        toast("INCIDENT_SERVERTIME_OUT");
}

void IncidentManager::returnToBeginAfterSync(const Incident& incident) {
    // Any other would ask again by itself, without end. It rests until the next login.
    if (!was_begun_by_player(incident))
        return;

    PlayerManager& player = *client().getPlayerManager();
    player.markBadData();
    // Ids are captured instead of the reference, since a list may drop the incident before the
    // sync is over. The second look also leaves alone an incident that has moved on meanwhile.
    player.afterSync(alive.only([this, id = incident.id, stepId = incident.currentStepId] {
        auto* found = find_in(incidents, id);
        if (!found || found->currentStepId != stepId)
            return;
        found->returnToBegin();
        onNextStep(*found);
    }));
}

// Listeners hear of it first, while getIncidentById still finds it. Clearing pending matters too:
// an id left there would keep a later incident of the same id from going stale.
void IncidentManager::removeCompletedIncident(int incidentId) {
    onIncidentRemoved(incidentId);
    incidents.erase(incidentId);
    pending.erase(incidentId);
}

// Awards

void IncidentManager::requestAward(int incidentId) {
    auto* found = find_in(incidents, incidentId);
    if (!found || found->awardRests)
        return;

    Incident& incident = *found;
    incident.awardIsDue = false;
    auto request = RequestIncidentAward().set_incident_id(incidentId);
    for (const int step : incident.completedSteps)
        request.add_steps(step);

    // Notifications first: the follow-ups that the reply names come with them.
    pending.insert(incidentId);
    post<ResponseIncidentAward>("/incident/request_incident_award", request, LogPlace(logFile),
        [this, incidentId](ResponseIncidentAward& reply) { onAwardReply(incidentId, reply); }, {"ret"},
        {.notificationsFirst = true,
            .busy = call_copy(isModalNetwork),
            .onEnd = alive.only([this, incidentId](bool answered) {
                if (!answered)
                    onAwardFailed(incidentId);
            })});
}

void IncidentManager::onAwardReply(int incidentId, const ResponseIncidentAward& reply) {
    using enum ResponseIncidentAward::Ret;

    // With a code that isn't known the incident stays pending.
    if (const int ret = reply.get_ret(); ret == granted) {
        // A grant keeps the id in pending, so that a list arriving while the award is played can't
        // take the incident away.
        const IncidentAward award = read_incident_award(reply.get_award());
        processIncidentCompleteAward(getIncidentById(incidentId).place, award);
        onAwardReceived(incidentId, award);

        const std::string& words = IncidentSettings::getSingleton()
                                       .getIncidentRewardToastSetting(reply.get_incident_reward_id())
                                       .toast;
        if (!words.empty())
            toast_text(words);
    } else if (ret >= tooLate && ret <= lastRefusal) {
        if (ret == tooLate)
            toast("INCIDENT_SERVERTIME_OUT");
        removeCompletedIncident(incidentId);
    }

    // The follow-ups have to be in the map by now; for an id that isn't, listeners get the blank
    // incident with id 0.
    for (const int next : reply.get_next_incident_ids())
        onFollowUp(getIncidentById(next));
}

void IncidentManager::onAwardFailed(int incidentId) {
    // From here on a list that no longer names the incident may drop it.
    pending.erase(incidentId);
    auto* found = find_in(incidents, incidentId);
    if (!found)
        return;

    Incident& incident = *found;
    // A last step that ran by itself isn't played again, as it may have cost something; only the
    // award is asked for anew. One that waits for the player is taken back and shown once more.
    incident.awardIsDue = !waits_for_player(incident.currentStepId);
    if (incident.awardIsDue)
        return letAwardRest(incident);
    incident.takeStepBack();
    onNextStep(incident);
}

void IncidentManager::letAwardRest(Incident& incident) {
    // Else the sync that follows a lost reply would bring the next request, and that the next sync.
    incident.awardRests = true;
    // From 0 the pauses run 5, 10, 20, 40, 80, 160, 320 and then stay at 600 seconds.
    incident.awardPause = std::clamp(2 * incident.awardPause, shortestPause, longestPause);
    retries.after(Seconds(incident.awardPause), [this, id = incident.id] {
        auto* found = find_in(incidents, id);
        if (!found)
            return;
        // This has to fall before the event, or a listener that calls requestAward in reply would
        // be turned away.
        found->awardRests = false;
        onFollowUp(*found);
    });
}

} // namespace qelvo
