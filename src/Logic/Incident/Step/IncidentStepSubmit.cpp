/*
 * Checks the price of an answer against the player's coins or diamonds, and has the server confirm
 * the payment before the step completes. onAnswer hands the tag to processSelectedTag, which looks
 * up the cost and then completes the step, tells what is lacking or calls requestSubmit. After a
 * refusal the window stays open for another answer. While a request is under way, inFlight makes
 * onAnswer drop further answers.
 */
#include "Logic/Incident/Step/IncidentStepSubmit.h"

#include "Core/Protocols/Messages/Streets/Incidents.h"
#include "Core/Protocols/Post.h"
#include "Foundation/Values.h"
#include "Logic/Incident/IncidentSettings.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/RetText.h"

namespace qelvo {

namespace {

constexpr char logFile[] = "IncidentStepSubmit";
using Reply = ResponseIncidentSubmit;

constexpr RetText refusalTexts[] = {
    {Reply::wrongPrice, "INCIDENT_VERIFICATION_FAILED"},
    {Reply::noSuchStep, "INCIDENT_CONFIG_NO_FOUND"},
    {Reply::notOpen, "INCIDENT_NOT_OPEN"},
    {Reply::wrongType, "INCIDENT_STEP_TYPE_ERROR"},
};

/// Null for a type that is no currency.
const GameNumber* purse(int currencyType) {
    if (currencyType == IncidentCost::coin)
        return &client().player.getCoin();
    return currencyType == IncidentCost::diamond ? &client().player.getDiamond() : nullptr;
}

void tell_lack(int currencyType) {
    toast(currencyType == IncidentCost::coin      ? "TASK_NO_ENOUGH_COIN"
          : currencyType == IncidentCost::diamond ? "TASK_NO_ENOUGH_DIAMOND"
                                                  : "INCIDENT_LESS_RESOURCE");
}

} // namespace

void IncidentStepSubmit::setupIncidentStep(int incident, const IncidentStepSetting& step) {
    IncidentShowBase::setupIncidentStep(incident, step);
    if (!hasActions(step, logFile))
        return;

    // Kept because processSelectedTag looks up the costs by it at each answer.
    actionId = step.actionIds.front();
    ask(IncidentSettings::getSingleton().getIncidentSubmitActionSetting(actionId));
}

void IncidentStepSubmit::onAnswer(int answerId) {
    if (!inFlight)
        processSelectedTag(answerId);
}

void IncidentStepSubmit::processSelectedTag(int tag) {
    const auto& costs = IncidentSettings::getSingleton().getIncidentSubmitActionSetting(actionId).costs;
    const IncidentCost* cost = find_in(costs, tag);
    // Even a free answer needs an entry in the costs. A tag without one is logged and the step
    // goes on waiting.
    if (!cost) {
        LOG_LINE(ERROR, LogPlace(logFile), "incident submit count no found, actionId:%d", actionId);
        return;
    }

    // A currency that is neither coin nor diamond makes the answer free, so no request is sent.
    // Owning exactly the price is enough: 50 coins pay for 50, 49 don't.
    if (const GameNumber* owned = purse(cost->currencyType); !owned)
        completeStep(tag);
    else if (std::cmp_less(owned->getValue(), cost->currencyCount))
        tell_lack(cost->currencyType);
    else
        requestSubmit(tag, *cost);
}

void IncidentStepSubmit::requestSubmit(int tag, const IncidentCost& cost) {
    auto request = stepRequest<RequestIncidentSubmit>();
    request.set_tag(tag).set_currency_type(cost.currencyType).set_currency_count(cost.currencyCount);

    // Set before the post, so that onEnd can't clear it first. Without it a second tap could send
    // a second payment.
    inFlight = true;
    post<Reply>("/incident/request_incident_submit", request, LogPlace(logFile),
        alive.only([this, tag, cost](Reply& reply) {
            // paidBefore completes the step as well, so an answer that the server has already
            // counted doesn't hold the player up.
            if (reply.get_ret() != Reply::paid && reply.get_ret() != Reply::paidBefore)
                return processRet(reply.get_ret(), cost.currencyType);
            toast("TASK_HAND_IN_SUCCESS");
            completeStep(tag);
        }),
        {"ret"}, {.onEnd = alive.only([this](bool) { inFlight = false; })});
}

void IncidentStepSubmit::processRet(int ret, int currencyType) {
    // Handled apart from refusalTexts, because its text depends on the currency and the table has
    // one text for each code.
    if (ret == Reply::tooPoor)
        tell_lack(currencyType);
    else
        toast_ret(ret, refusalTexts);
}

} // namespace qelvo
