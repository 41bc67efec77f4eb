/*
 * Turns answers of a content script into diamond prices. The returned value says whether a price
 * exists, and the reference parameter carries the number itself. init() has to load the script
 * before the first question, because the questions just call its global functions by name.
 */
#include "Logic/Mission/ExpressPayManager.h"

#include "Core/Scripts/ScriptCalculator.h"

namespace qelvo {

namespace {

/// Every answer but the two refusals is a price, even a negative one.
template<class... Arguments> int ask(const char* function, int& diamonds, Arguments... arguments) {
    diamonds = ScriptCalculator::getSingleton().callGlobalFunction(function, arguments...);
    const bool refused = diamonds == ExpressPayManager::usedUp || diamonds == ExpressPayManager::notForSale;
    // An answer of 30 returns priced with 30 in `diamonds`; an answer of -1 returns usedUp and
    // leaves -1 there, so check the result before using the number.
    return refused ? diamonds : ExpressPayManager::priced;
}

} // namespace

bool ExpressPayManager::init() {
    return ScriptCalculator::getSingleton().loadScript("common/scripts/express_pay.js");
}

int ExpressPayManager::getEnterCommonMissionExpressPay(int paidTimes, int vpCost, int& diamonds) const {
    return ask("get_normal_mission_vp_cost_diamond", diamonds, paidTimes, vpCost);
}

int ExpressPayManager::getEnterActiveMissionVPExpressPay(int paidTimes, int vpCost, int& diamonds) const {
    return ask("get_activity_mission_vp_cost_diamond", diamonds, paidTimes, vpCost);
}

int ExpressPayManager::getEnterActiveMissionLimitExpressPay(int paidTimes, int& diamonds) const {
    return ask("get_activity_mission_limit_cost_diamond", diamonds, paidTimes);
}

} // namespace qelvo
