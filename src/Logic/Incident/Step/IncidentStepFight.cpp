/*
 * Asks the server for a fight and acts on the reply, which already holds the result. A fight to be
 * played is started with the script from the reply, and the step completes when the reward is
 * taken. One that is already decided is just announced, and anything else ends the step with
 * beginAgain. The request is handed to askAgain() so that it can be repeated.
 */
#include "Logic/Incident/Step/IncidentStepFight.h"

#include "Core/Protocols/HttpClient.h"
#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Logic/Fight/FightManager.h"
#include "Logic/Fight/RequestFight.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentStepFight";
constexpr RetText resultTexts[] = {
    {ResponseFightBody::won, "INCIDENT_FIGHT_WIN"}, {ResponseFightBody::lost, "INCIDENT_FIGHT_LOSE"}};
constexpr RetText refusalTexts[] = {
    {ResponseIncidentFight::noSuchStep, "INCIDENT_CONFIG_NO_FOUND"},
    {ResponseIncidentFight::notOpen, "INCIDENT_NOT_OPEN"},
    {ResponseIncidentFight::wrongType, "INCIDENT_STEP_TYPE_ERROR"},
};

} // namespace

void IncidentStepFight::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    if (!hasActions(step, logFile))
        return;

    // Stored before the request, since enterFight() reads it when the reply comes.
    actionId = step.actionIds.front();
    requestFight();
}

void IncidentStepFight::requestFight() {
    request_fight<ResponseIncidentFight>("/incident/request_incident_fight",
        stepRequest<RequestIncidentFight>(), LogPlace(logFile),
        [this, isGone = alive.watch()](
            ResponseIncidentFight& reply) { return !isGone() && processReply(reply); },
        {"ret"}, {.onEnd = askAgain([this] { requestFight(); })});
}

// Returns true only if a fight has been started. A reply for another incident or step is turned
// away without completing anything.
bool IncidentStepFight::processReply(const ResponseIncidentFight& reply) {
    if (!check(reply.get_incident_id() == getIncidentId() && reply.get_step_id() == getStepId(),
            LogPlace(logFile)))
        return false;

    int ret = reply.get_ret();
    const int result = reply.get_fight_result();
    // Nothing keeps touches off while it is asked for again. It shall not tear the player away from what has
    // been opened meanwhile.
    const bool isUnseen = !HttpClient::getSingleton().isShowDefaultFailedMessage();
    if (ret == ResponseIncidentFight::toBePlayed && isUnseen && !client().uiSystem.isMainScreenFree())
        ret = ResponseIncidentFight::decided;
    // If the fight can't be started, ret is still toBePlayed, and the step ends below with
    // beginAgain.
    if (ret == ResponseIncidentFight::toBePlayed && enterFight(reply.get_fight(), result))
        return true;

    if (ret == ResponseIncidentFight::decided) {
        toast_ret(result, resultTexts);
        completeStep(result);
    } else {
        toast_ret(ret, refusalTexts);
        completeStep(IncidentManager::beginAgain);
    }
    return false;
}

bool IncidentStepFight::enterFight(const ResponseFightBody& script, int result) {
    const IncidentFightActionSetting& action =
        IncidentSettings::getSingleton().getIncidentFightActionSetting(actionId);
    // Leaving the scene only inactivates the show, so it can still be there to complete the step
    // when the reward is taken.
    FightPlan plan{.script = script,
        .mapId = action.mapId,
        .info = {.title = action.fightDesc},
        .takeReward = alive.only([this, result] { completeStep(result); })};
    // Asked now, before the fight starts. The callback captures nothing, so it works without the
    // show.
    if (client().uiSystem.isWndOpening("mission_chapter"))
        plan.onReturn = [] { client().getWorldBroadcast()->onReturnFromFight(); };
    return client().getFightManager()->start(std::move(plan), LogPlace(logFile));
}

} // namespace qelvo
