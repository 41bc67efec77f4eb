/*
 * Charges the price of the step's first action with a single request. A successful reply ends the
 * step as done; a refusal or a missing reply ends it with beginAgain, and nothing here sends the
 * request again. A step already marked as done is completed without a charge.
 */
#include "Logic/Incident/Step/IncidentStepDeduct.h"

#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Time/Application.h"
#include "Logic/Incident/IncidentManager.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentStepDeduct";
constexpr size_t longestToast = 99;

constexpr RetText refusalTexts[] = {
    {ResponseIncidentDeduct::noSuchStep, "INCIDENT_CONFIG_NO_FOUND"},
    {ResponseIncidentDeduct::notOpen, "INCIDENT_NOT_OPEN"},
    {ResponseIncidentDeduct::wrongType, "INCIDENT_STEP_TYPE_ERROR"},
    {ResponseIncidentDeduct::wrongPrice, "INCIDENT_VERIFICATION_FAILED"},
};

} // namespace

void IncidentStepDeduct::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    // A chain that begins with a toll does so after each login, too.
    if (client().getIncidentManager()->getIncidentById(incident).isStepDone())
        Application::getSingleton().setTimeout(FPS(1), alive.only([this] { completeStep(done); }));
    else if (hasActions(step, logFile))
        requestDeduct(
            IncidentSettings::getSingleton().getIncidentDeductActionSetting(step.actionIds.front()).cost);
}

void IncidentStepDeduct::requestDeduct(const IncidentCost& cost) {
    auto request = stepRequest<RequestIncidentDeduct>();
    request.set_currency_type(cost.currencyType).set_currency_count(cost.currencyCount);
    // Both callbacks are tied to the show's life, as they complete the step through this.
    post<ResponseIncidentDeduct>("/incident/request_incident_deduct", request, LogPlace(logFile),
        alive.only([this](ResponseIncidentDeduct& reply) {
            if (reply.get_ret() == ResponseIncidentDeduct::taken)
                processDeduct(reply.get_currency_type(), reply.get_currency_count());
            else
                processRet(reply.get_ret());
        }),
        {"ret"}, {.onEnd = alive.only([this](bool answered) {
            // An answered request has already completed the step in the reply handler, so
            // completing it here too would report it twice.
            if (!answered)
                completeStep(IncidentManager::beginAgain);
        })});
}

// The message names the type and amount from the reply, not those of the setting.
void IncidentStepDeduct::processDeduct(int currencyType, int currencyCount) {
    std::string loss;
    if (currencyType == IncidentCost::coin)
        loss = text("INCIDENT_LOST_COIN", currencyCount);
    else if (currencyType == IncidentCost::diamond)
        loss = text("INCIDENT_LOST_DIAMOND", currencyCount);

    toast_text(cut_utf8(loss, longestToast));
    completeStep(done);
}

void IncidentStepDeduct::processRet(int ret) {
    toast_ret(ret, refusalTexts);
    completeStep(IncidentManager::beginAgain);
}

} // namespace qelvo
