/*
 * Runs the server's side of street incidents, which are chains of steps that cost money, bring a
 * fight or give a task, and end in an award. Each account's Incidents record holds what is open
 * and what was opened today. Asking for the list is what opens the incidents that are due; the
 * start of a day only clears the way. A step request first goes through asked_step, which yields
 * the open incident and the step, or a refusal. Payments and fights are then noted as key steps,
 * so that a repeated request finds the earlier result. The award closes the incident and opens
 * those that follow it.
 */
#include "Core/Protocols/Messages/Streets/Incidents.h"

#include "Logic/Incident/IncidentSettings.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Ranks/Reputation.h"
#include "desktop/Server/World/Rewards.h"
#include "desktop/Server/World/Streets/Streets.h"
#include "desktop/Server/World/Tasks/Tasks.h"
#include "desktop/Server/World/Time.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

using KeyStep = ResponseNotificationIncidentCompleteKeyStep;

constexpr int minutesOpen = 25 * 60; // until the next day has opened it again
/// On the islands they would get in the way of a newcomer's guide.
constexpr int levelForIslands = 6;

/// What the game's tables don't say of an incident.
struct Adventure {
    int id;
    Reward reward;
    int follows = 0;    // the incident whose end opens it; without one it opens each day
    int reputation = 0; // on the first island
};

// An incident with follows left at 0 is opened by open_todays. Incident 2 has follows = 1, so it
// first opens when give_award closes incident 1.
const Adventure adventures[] = {
    {1, {.xp = 40, .coin = 800, .diamond = 15, .pets = {{501, 3}}}},
    {.id = 2, .reward = {.xp = 60, .coin = 1500, .pets = {{2002, 1, 2}}}, .follows = 1},
    {3, {.vp = 5}},
    {4, {.cp = 1}},
    {5, {.coin = 300}},
    {6, {.pets = {{2031}}}},
    {.id = 7, .reward = {.xp = 50, .coin = 600}, .reputation = 20},
    {8, {.coin = 400}},
    {9, {.coin = 200, .diamond = 5, .skillPoints = 1, .pets = {{2001}}}},
    {10, {.xp = 20, .coin = 300}},
    {11, {.pets = {{201, 2}}}},
    {12, {.coin = 500, .diamond = 5}},
};

/// A veteran has fed the stray already.
constexpr int stray = 11, feedingStep = 1102;

// One incident in progress: when it ends, and the results of the steps already settled.
struct OpenIncident {
    int endMinute = 0;
    std::vector<KeyStep> keySteps;

    const KeyStep* find(int stepId) const {
        // The pointer leads into keySteps, so it must be read before the next note, which may move
        // or clear the elements.
        const auto found = std::find_if(keySteps.begin(), keySteps.end(),
            [stepId](const KeyStep& key) { return key.get_step_id() == stepId; });
        return found != keySteps.end() ? &*found : nullptr;
    }

    /// A result that begins the chain again makes all steps due again.
    void note(const IncidentStepSetting& step, int result, KeyStep key) {
        // The step goes in before the test for a restart, so a restart drops it along with the
        // earlier ones and it can be played again.
        keySteps.push_back(key.set_step_id(step.stepId).set_step_type(static_cast<int>(step.type)));
        if (step.nextStep(result) == IncidentStepSetting::restart)
            keySteps.clear();
    }

    void keep(Archive& archive) { archive("end", endMinute)("key_steps", keySteps); }
};

struct Incidents {
    static constexpr char key[] = "incidents";

    // By incident id. Handlers keep pointers to the entries, which a std::map leaves in place when
    // others are added.
    std::map<int, OpenIncident> open;
    // Outlives the entry in open: an incident finished today is still listed here, and so isn't
    // opened a second time before the next day.
    std::set<int> openedToday;

    void begin(int id) {
        openedToday.insert(id);
        // Counted in minutes, from now() in seconds. An incident that is still open only gets a
        // later end and keeps its key steps.
        open[id].endMinute = static_cast<int>(now() / 60) + minutesOpen;
    }

    void keep(Archive& archive) { archive("open", open)("opened_today", openedToday); }
};

const IncidentSettings& tables() {
    return IncidentSettings::getSingleton();
}

// Can be called any number of times a day, since begin marks each id in openedToday and the last
// condition then skips it.
void open_todays(Account& account) {
    Incidents& incidents = account.record<Incidents>();
    for (const Adventure& adventure : adventures) {
        // An incident that follows another is never opened here for the first time. If it is
        // already open, though, a new day prolongs it like the rest.
        const bool isDue = adventure.follows == 0 || incidents.open.contains(adventure.id);
        // Incidents on the world map are open to every level; the others wait for level 6.
        const bool isAllowed = tables().getIncidentSetting(adventure.id).place == IncidentPlace::worldMap ||
                               account.character->getLevel() >= levelForIslands;
        if (isDue && isAllowed && !incidents.openedToday.contains(adventure.id))
            incidents.begin(adventure.id);
    }
}

ResponseNotificationIncidentList list_incidents(Account& account) {
    // Must come before the reading below, or the first list of a day would lack that day's
    // incidents.
    open_todays(account);
    auto list = ResponseNotificationIncidentList().set_incident_list({});
    for (const auto& [id, incident] : account.record<Incidents>().open) {
        auto entry = ResponseNotificationIncident().set_incident_id(id);
        entry.set_delete_time(incident.endMinute).set_desplay_end_time(incident.endMinute);
        for (const KeyStep& done : incident.keySteps)
            entry.add_complete_key_steps(done);
        list.add_incident_list(entry);
    }
    return list;
}

// Steps. Each kind of request numbers its refusals in its own way.

/// The step that a request is about, or the code with which it is refused.
struct AskedStep {
    // Both pointers are null when refusal isn't 0, so callers test refusal before they touch them
    // or call action().
    OpenIncident* incident = nullptr;
    const IncidentStepSetting* step = nullptr;
    int refusal = 0;

    int action() const { return step->actionIds.front(); }
};

// Reply supplies the refusal codes, as each reply type has its own numbers for them. None of the
// three may be 0, which callers take for acceptance.
template<class Reply>
AskedStep asked_step(Account& account, const RequestIncidentStep& request, IncidentStepType type) {
    const IncidentStepSetting& step = tables().getIncidentStepSetting(request.get_step_id());
    auto& open = account.record<Incidents>().open;
    const auto incident = open.find(request.get_incident_id());
    // A step without actions counts as unknown. The test also makes sure that action() has a first
    // element to return.
    if (step.actionIds.empty())
        return {.refusal = Reply::noSuchStep};
    if (incident == open.end())
        return {.refusal = Reply::notOpen};
    if (step.type != type)
        return {.refusal = Reply::wrongType};
    return {&incident->second, &step};
}

// Returns a reference, so that callers can take the money straight from the account. Any currency
// other than diamond is paid in coin.
int& purse(Account& account, const IncidentCost& cost) {
    return cost.currencyType == IncidentCost::diamond ? account.diamond : account.coin;
}

KeyStep payment(int tag, int currencyType, int count) {
    return KeyStep().set_tag(tag).set_currency_type(currencyType).set_currency_count(count);
}

ResponseIncidentSubmit submit(Account& account, const RequestIncidentSubmit& request) {
    const AskedStep asked = asked_step<ResponseIncidentSubmit>(account, request, IncidentStepType::submit);
    ResponseIncidentSubmit reply;
    if (asked.refusal != 0)
        return reply.set_ret(asked.refusal);
    // A chain that began again has no key steps left, so the same step can then be paid once more.
    if (asked.incident->find(asked.step->stepId))
        return reply.set_ret(reply.paidBefore);

    const auto& costs = tables().getIncidentSubmitActionSetting(asked.action()).costs;
    const auto chosen = costs.find(request.get_tag());
    // The tag picks one of the prices on offer, and the count sent along must equal the table's.
    // With 500 in the table, a request for 400 gets wrongPrice and nothing is taken.
    if (chosen == costs.end() || chosen->second.currencyCount != request.get_currency_count())
        return reply.set_ret(reply.wrongPrice);
    const auto& [tag, cost] = *chosen;
    if (purse(account, cost) < cost.currencyCount)
        return reply.set_ret(reply.tooPoor);

    purse(account, cost) -= cost.currencyCount;
    // The chosen tag serves as the step's result, so what the player pays for decides which step
    // comes next.
    asked.incident->note(*asked.step, tag, payment(tag, cost.currencyType, cost.currencyCount));
    return reply.set_ret(reply.paid);
}

/// Who has less loses what there is.
ResponseIncidentDeduct deduct(Account& account, const RequestIncidentDeduct& request) {
    const AskedStep asked = asked_step<ResponseIncidentDeduct>(account, request, IncidentStepType::deduct);
    auto reply = ResponseIncidentDeduct().set_ret(asked.refusal);
    if (asked.refusal != 0)
        return reply;

    const IncidentCost& cost = tables().getIncidentDeductActionSetting(asked.action()).cost;
    reply.set_currency_type(cost.currencyType);
    // Asking again repeats the amount lost the first time and takes nothing more.
    if (const KeyStep* before = asked.incident->find(asked.step->stepId))
        return reply.set_currency_count(before->get_currency_count());

    // With 120 in the purse and a cost of 300, 120 is lost, noted and reported, and the purse
    // stops at 0.
    const int lost = std::min(purse(account, cost), cost.currencyCount);
    purse(account, cost) -= lost;
    asked.incident->note(*asked.step, 1, payment(1, cost.currencyType, lost));
    return reply.set_currency_count(lost);
}

/// The enemies grow with the player, and stay behind a team that is looked after.
ResponseIncidentFight fight(Account& account, const RequestIncidentFight& request) {
    const AskedStep asked = asked_step<ResponseIncidentFight>(account, request, IncidentStepType::fight);
    auto reply =
        ResponseIncidentFight().set_incident_id(request.get_incident_id()).set_step_id(request.get_step_id());
    if (asked.refusal != 0)
        return reply.set_ret(asked.refusal);
    // The result stands once it is noted. A repeated request gets it back without the script, and
    // no second fight is computed.
    if (const KeyStep* before = asked.incident->find(asked.step->stepId))
        return reply.set_ret(reply.decided).set_fight_result(before->get_fight_result());

    // Half the player's level, rounded down: 15 gives 7. Level 1 would give 0, which the lower
    // bound lifts to 1.
    const int level = std::max(account.character->getLevel() / 2, 1);
    const FightTeam enemies = FightTeam().add(201, level).add(401, level);
    // The whole fight is computed here, and the reply carries its script along with the result.
    const FightOutcome outcome = compute_fight({.offense = {team_of(account)}, .stages = {enemies}});
    const int result = outcome.script.get_fight_result();
    asked.incident->note(*asked.step, result, KeyStep().set_fight_result(result));
    return reply.set_ret(reply.toBePlayed).set_fight_result(result).set_fight(outcome.script);
}

ResponseIncidentOpenTask give_task(Account& account, const RequestIncidentOpenTask& request) {
    using enum ResponseIncidentOpenTask::Ret;
    const AskedStep asked =
        asked_step<ResponseIncidentOpenTask>(account, request, IncidentStepType::acceptTask);
    if (asked.refusal != 0)
        return ResponseIncidentOpenTask().set_ret(asked.refusal);

    // No key step is noted for a task; open_task's own answer tells a new one from one given
    // before.
    const bool isNew = open_task(account, asked.action());
    return ResponseIncidentOpenTask().set_ret(isNew ? opened : openedBefore).set_task_id(asked.action());
}

// Awards

bool ends_chain(int stepId) {
    // One way out that completes the chain is enough, whatever the other results lead to. A step
    // without next steps doesn't count as an end.
    const auto& next = tables().getIncidentStepSetting(stepId).nextSteps;
    return std::any_of(next.begin(), next.end(),
        [](const auto& way) { return way.second == IncidentStepSetting::complete; });
}

// The sums in the reply come from the table, while level, experience, materials and pets come from
// what grant returned, so grant has to run first.
ResponseIncidentAwardObj hand_over(Account& account, const Adventure& adventure) {
    const Reward& reward = adventure.reward;
    const Granted granted = grant(account, reward);

    ResponseIncidentAwardObj award;
    award.set_coin(reward.coin).set_diamond(reward.diamond).set_vp(reward.vp).set_cp(reward.cp);
    award.set_sp(reward.skillPoints).set_vip_day(0).set_material(granted.materials);
    award.set_hero_exp(reward.xp).set_current_hero_level(granted.level).set_current_hero_exp(granted.xp);
    if (!granted.pets.empty())
        award.set_pet_list(granted.petsAs<ResponseIncidentAwardPet>());
    // Reputation isn't part of Reward and is granted apart from it. Incident 7 gives 50 xp and 600
    // coin through grant, then 20 reputation of type 1 here.
    if (adventure.reputation > 0) {
        gain_reputation(account, 1, adventure.reputation);
        award.set_reputation(
            ResponseIncidentAwardReputation().set_type_id(1).set_value(adventure.reputation));
    }
    return award;
}

ResponseIncidentAward give_award(Account& account, const RequestIncidentAward& request) {
    const int id = request.get_incident_id();
    const std::vector<int> steps = request.get_steps();
    Incidents& incidents = account.record<Incidents>();
    ResponseIncidentAward reply;
    if (incidents.open.erase(id) == 0)
        return reply.set_ret(reply.notOpen);
    // The empty list is ruled out first, because front() and back() need an element.
    if (steps.empty() || steps.front() != tables().getIncidentSetting(id).beginStepId ||
        !ends_chain(steps.back()))
        return reply.set_ret(reply.unfinished);

    // One pass both pays and opens what follows: for id 1 it hands over the first entry's reward,
    // then begins incident 2 and names it in the reply. An id of 0, which would match every entry
    // without a predecessor, has been turned away above as not open.
    for (const Adventure& adventure : adventures) {
        if (adventure.id == id)
            reply.set_award(hand_over(account, adventure));
        if (adventure.follows == id) {
            incidents.begin(adventure.id);
            reply.add_next_incident_ids(adventure.id);
        }
    }
    did(account, {Deed::incidentDone, id});
    return reply.set_ret(reply.granted).set_incident_reward_id(id);
}

} // namespace

void add_incidents(World& world) {
    world.answer("/incident/request_incident_submit", submit);
    world.answer("/incident/request_incident_deduct", deduct);
    world.answer("/incident/request_incident_fight", fight);
    world.answer("/incident/request_incident_open_task", give_task);
    world.answer("/incident/request_incident_award", give_award);
    world.tell("incident_list", list_incidents);

    // This creates the stray's entry before it has an end; begin sets one later and leaves the
    // noted step alone. The 300 coin are only written down, not taken from the purse.
    world.accountCreated += [](Account& account) {
        if (account.isVeteran())
            account.record<Incidents>().open[stray].note(
                tables().getIncidentStepSetting(feedingStep), 1, payment(1, IncidentCost::coin, 300));
    };
    // Unfinished incidents stay in open with their steps. The next request for the list finds
    // openedToday empty and prolongs them.
    world.dayBegan += [](Account& account) { account.record<Incidents>().openedToday.clear(); };
}

} // namespace qelvo::desktop
