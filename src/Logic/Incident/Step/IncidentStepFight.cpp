#include "Logic/Incident/Step/IncidentStepFight.h"

#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Core/Protocols/Post.h"
#include "Logic/DesignationSystem/TitleNews.h"
#include "Logic/Fight/ServerFight.h"
#include "Logic/Incident/IncidentSettings.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"
#include "Logic/UI/UISystem.h"
#include "Logic/WorldBroadcast.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentStepFight";
enum Ret { toBePlayed = 0, decided = 1 };

constexpr RetText resultTexts[] = {{0, "INCIDENT_FIGHT_WIN"}, {1, "INCIDENT_FIGHT_LOSE"}};

} // namespace

void IncidentStepFight::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    if (!hasActions(step, logFile))
        return;

    actionId = step.actionIds.front();
    requestFight();
}

void IncidentStepFight::requestFight() {
    hold_title_news();

    const auto begun = std::make_shared<bool>(false);
    post<ResponseIncidentFight>("/incident/request_incident_fight", stepRequest<RequestIncidentFight>(),
        LogPlace(logFile),
        alive.only([this, begun](ResponseIncidentFight& reply) { *begun = processReply(reply); }), {"ret"},
        {.onEnd = [begun](bool) {
            if (!*begun)
                release_title_news();
        }});
}

bool IncidentStepFight::processReply(const ResponseIncidentFight& reply) {
    if (!check(reply.get_incident_id() == getIncidentId() && reply.get_step_id() == getStepId(),
            LogPlace(logFile)))
        return false;

    fightResult = reply.get_fight_result();
    if (reply.get_ret() == decided) {
        toast_ret(fightResult, resultTexts);
        completeStep(fightResult);
    }
    return reply.get_ret() == toBePlayed && enterFight(reply.get_fight());
}

bool IncidentStepFight::enterFight(const ResponseFightBody& body) {
    const IncidentFightActionSetting& action =
        IncidentSettings::getSingleton().getIncidentFightActionSetting(actionId);
    ServerFight fight;
    if (!fight.start(body, action.mapId, {.title = action.fightDesc}, LogPlace(logFile)))
        return false;

    initFightEvent(fight.controller());
    registerBackToWorldEvent(fight);
    fight.enter();
    return true;
}

void IncidentStepFight::initFightEvent(FightController& controller) {
    controller.stageEndEvent += alive.only([this, &controller](bool goesOn) {
        if (goesOn && controller.isFinished())
            completeStep(fightResult);
    });
}

void IncidentStepFight::registerBackToWorldEvent(ServerFight& fight) {
    if (client().uiSystem.isWndOpening("mission_chapter"))
        fight.reopenChapterOnReturn();
    // These fights end without the battle result, which does this after others.
    fight.onReturn([] { release_title_news(); });
}

} // namespace qelvo
