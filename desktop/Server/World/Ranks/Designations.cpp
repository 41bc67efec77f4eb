/*
 * Keeps the player's titles: counts deeds towards their conditions, gathers experience for the two
 * series, lets the player wear a title and works out what it adds in fights. Whether a title is
 * gained isn't stored but derived from the counts whenever it is asked. Deeds raise the counts and
 * the experience; the news handlers then tell the game only what it hasn't heard. For that, the
 * record remembers the last state sent for each title and the experience not told yet, and both
 * start afresh at login.
 */
#include "desktop/Server/World/Ranks/Designations.h"

#include "Core/Protocols/Messages/Login.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Logic/DesignationSystem/DesignationManager.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Shortcuts.h"
#include "desktop/Server/World/Deeds.h"
#include "desktop/Server/World/Fights/Fight.h"
#include "desktop/Server/World/Ranks/Ranks.h"
#include "desktop/Server/World/Roster.h"
#include "desktop/Server/World/World.h"

#include <algorithm>

namespace qelvo::desktop {

namespace {

/// What the hundreds of a condition's id stand for.
enum Counter { missions = 1, trainers, pets, tasks, incidents, arena, evolutions, level, bossFights, cards };

// What one deed is worth. Without a series it raises the counter and gives no experience.
struct Counted {
    Deed::Kind deed;
    Counter counter;
    int series = 0, exp = 0;
};
// Missions and floors share a counter but differ in experience. There is no row for `level`, which
// is read from the character instead.
constexpr Counted counted[] = {
    {Deed::missionWon, missions, DESIG_SERIES_PVE, 10},
    {Deed::floorWon, missions, DESIG_SERIES_PVE, 5},
    {Deed::taskDone, tasks, DESIG_SERIES_PVE, 15},
    {Deed::incidentDone, incidents, DESIG_SERIES_PVE, 15},
    {Deed::playerBeaten, trainers, DESIG_SERIES_PVP, 15},
    {Deed::arenaWon, arena, DESIG_SERIES_PVP, 10},
    {Deed::bossFought, bossFights},
    {Deed::petGained, pets},
    {Deed::petEvolved, evolutions},
    {Deed::cardsDrawn, cards},
};

struct Titles {
    static constexpr char key[] = "designations";

    std::map<int, int> counts;
    std::map<int, int> exp; // by series, from the start of level 1
    int worn = 0;

    // Of the present session.
    std::map<int, int> untoldExp;
    // Holds the written state as text, so that any difference in progress or effects shows in one
    // comparison.
    std::map<int, std::string> told; // each title's progress as the game knows it

    // The fields of the session are left out, since a login clears them anyway.
    void keep(Archive& archive) { archive("counts", counts)("exp", exp)("worn", worn); }
};

const DesignationModule& tables() {
    return client().designationModule;
}

std::vector<DesignationInfo> all_designations() {
    return tables().getDesigInfosBySeriesTypeAndDesigType(DESIG_SERIES_ALL, DesignationType::all);
}

int progress_of(const Account& account, int conditionId) {
    // Condition 103 belongs to counter 1, the missions, as the division drops the rest.
    const int counter = conditionId / 100;
    const int count =
        counter == level ? account.character->getLevel() : account.record<Titles>().counts[counter];
    // Progress stops at its goal: for a goal of 50, 49 missions give 49 and 60 give 50. So a title
    // that is complete causes no more news.
    return std::min(count, tables().getDesigConditionInfo(conditionId).destProgress);
}

bool has_reached(const Account& account, const std::vector<int>& conditionIds) {
    // A title or effect without conditions counts as reached, because `all_of` is true for an
    // empty list.
    return std::all_of(conditionIds.begin(), conditionIds.end(), [&account](int id) {
        return progress_of(account, id) >= tables().getDesigConditionInfo(id).destProgress;
    });
}

std::vector<ResponseAcquireConditions> describe(
    const Account& account, const std::vector<int>& conditionIds) {
    std::vector<ResponseAcquireConditions> conditions;
    for (const int id : conditionIds)
        conditions.push_back(ResponseAcquireConditions().set_id(id).set_progress(progress_of(account, id)));
    return conditions;
}

/// The titles whose progress the game doesn't know yet.
std::vector<ResponseDesigChanged> take_changes(const Account& account) {
    // Asking also marks the changes as told, so a caller must send what it gets. A second call
    // without new progress returns nothing.
    std::vector<ResponseDesigChanged> changes;
    for (const DesignationInfo& title : all_designations()) {
        ResponseDesigChanged state;
        state.set_id(title.id).set_acquire_conditions(describe(account, title.acquireConditionIds));
        for (const int id : title.specialEffectIds)
            state.add_special_effects(ResponseSpecialEffects().set_id(id).set_conditions(
                describe(account, tables().getDesigSpecialInfo(id).unlockConditionIds)));

        const std::string text = state.write();
        // Stores the new text and compares the old one with it. A title not told in this session
        // has no text yet and therefore counts as changed.
        if (std::exchange(account.record<Titles>().told[title.id], text) != text)
            changes.push_back(state);
    }
    return changes;
}

DesigExpNotification series_state(const Account& account, int series) {
    const auto& levels = tables().getDesigSeriesInfo(series).levels;
    int exp = account.record<Titles>().exp[series];
    size_t reached = 1;
    // The stored experience runs from the start of level 1, so the points of each level passed are
    // taken off. With levels of 100, 200, 300 and 400 points, 150 leaves 50 after the first, which
    // is short of 200: level 2 with 50.
    for (; reached + 1 < levels.size() && exp >= levels[reached - 1].point; ++reached)
        exp -= levels[reached - 1].point;

    DesigExpNotification state;
    state.set_series_id(series).set_level(static_cast<int>(reached));
    state.set_exp(levels.empty() ? 0 : std::min(exp, levels.back().point));
    return state;
}

ResponseDesignationMount mount(Account& account, const RequestDesignationMount& request) {
    const auto titles = all_designations();
    const auto title = std::ranges::find(titles, request.get_id(), &DesignationInfo::id);
    // The conditions are checked here again, so a request for a title that isn't gained changes
    // nothing.
    if (title == titles.end() || !has_reached(account, title->acquireConditionIds))
        return ResponseDesignationMount().set_ret(ResponseDesignationMount::notGained);

    // Any type but `wear` takes the title off, and 0 stands for none.
    account.record<Titles>().worn = request.get_type() == RequestDesignationMount::wear ? title->id : 0;
    return ResponseDesignationMount().set_ret(ResponseDesignationMount::done);
}

/// One more mission brings a veteran a title, a special effect and a level.
void begin(Account& account) {
    if (!account.isVeteran())
        return;
    Titles& titles = account.record<Titles>();
    titles.counts = {{missions, 49}, {trainers, 12}, {pets, 34}, {tasks, 14}, {incidents, 6}, {arena, 4},
        {evolutions, 3}, {bossFights, 2}, {cards, 20}};
    titles.exp = {{DESIG_SERIES_PVE, 645}, {DESIG_SERIES_PVP, 130}};
}

void count(Account& account, const Deed& deed) {
    for (const Counted& row : counted) {
        if (row.deed == deed.kind) {
            account.record<Titles>().counts[row.counter] += deed.count;
            // A deed can stand for several: with a count of 3, tasks at 15 each give 45. Rows
            // without a series pass 0, which is ignored there.
            gain_series_exp(account, row.series, row.exp * deed.count);
        }
    }
}

void add_to_login(Account& account, ResponsePlayer& player) {
    Titles& titles = account.record<Titles>();
    // Forgetting what was told makes `take_changes` below return all titles, which a game that has
    // just started needs. The untold experience goes too, as the series sent here include it.
    titles.told.clear();
    titles.untoldExp.clear();
    player.set_designations(
        ResponseDesignations()
            .set_put_on(titles.worn)
            .set_desig_exp({series_state(account, DESIG_SERIES_PVE), series_state(account, DESIG_SERIES_PVP)})
            .set_desig_changed(take_changes(account)));
}

std::optional<JsonObject> exp_news(Account& account) {
    // Taking the gains out of the record makes sure that each is told once. Several gains in one
    // series arrive as their sum.
    const auto untold = std::exchange(account.record<Titles>().untoldExp, {});
    if (untold.empty())
        return std::nullopt;
    ResonseNotificationDesignationExps news;
    // The level and experience are the state of now, and the gain is added to show how it came
    // about.
    for (const auto& [series, gained] : untold)
        news.add_designation_exps(series_state(account, series).set_delta_exp(gained));
    return news;
}

std::optional<JsonObject> progress_news(Account& account) {
    const auto changes = take_changes(account);
    if (changes.empty())
        return std::nullopt;
    return ResonseNotificationDesignationsChanged().set_desig_changed(changes);
}

} // namespace

void gain_series_exp(Account& account, int series, int exp) {
    // Lets callers pass rows without experience or series; they leave no trace in the totals or in
    // the news.
    if (exp < 1 || (series != DESIG_SERIES_PVE && series != DESIG_SERIES_PVP))
        return;
    // The total is kept for good, while the second sum waits for `exp_news` to take it.
    account.record<Titles>().exp[series] += exp;
    account.record<Titles>().untoldExp[series] += exp;
}

ResponseArenaNearbyPutOnDesig worn_designation(const Account& account) {
    auto worn = ResponseArenaNearbyPutOnDesig().set_id(account.record<Titles>().worn);
    // Without a title there is no row to look up.
    if (worn.get_id() == 0)
        return worn;

    const DesignationInfo& title = tables().getDesignationInfo(worn.get_id());
    // The level belongs to the series, so all titles of one series share it.
    worn.set_level(series_state(account, title.seriesId).get_level());
    for (const int id : title.specialEffectIds)
        if (has_reached(account, tables().getDesigSpecialInfo(id).unlockConditionIds))
            worn.add_unlock_special_effects(id);
    return worn;
}

int fight_points_of_designation(const Account& account, int pets, int petPoints) {
    const ResponseArenaNearbyPutOnDesig worn = worn_designation(account);
    if (worn.get_id() == 0)
        return 0;

    // The table names the script function, which gets the points, the number of pets and the
    // level. No name means no bonus.
    const auto bonus_by = [&](const std::string& function) {
        return function.empty() ? 0
                                : ScriptCalculator::getSingleton().callGlobalFunction(
                                      function, petPoints, pets, worn.get_level());
    };
    // The title's own bonus counts always, those of its special effects only once they are
    // unlocked.
    int sum = bonus_by(tables().getDesignationInfo(worn.get_id()).baseFightFunc);
    for (const int id : worn.get_unlock_special_effects())
        sum += bonus_by(tables().getDesigSpecialInfo(id).effectFightFunc);
    return sum;
}

ResponseArenaNearbyPutOnDesig worn_designation(const MadeUpPlayer& player) {
    auto worn = ResponseArenaNearbyPutOnDesig().set_id(player.designation);
    if (player.designation == 0)
        return worn;

    // An effect for every fifteen levels.
    const int level = player.character->getLevel();
    // A copy, so that cutting it short leaves the table alone. At level 30 it keeps 30 / 15 = 2
    // effects, and the minimum keeps `resize` from adding zeros when the title has fewer.
    std::vector<int> effects = tables().getDesignationInfo(player.designation).specialEffectIds;
    effects.resize(std::min<size_t>(effects.size(), level / 15));
    // Made-up players have no experience, so the level of their title follows from their own: 1 +
    // 30 / 6 = 6 at level 30.
    return worn.set_level(1 + level / 6).set_unlock_special_effects(effects);
}

FightBonus designation_boost(const Account& account, int fightType, int difficulty) {
    const DesignationManager& rules = client().designationManager;
    const ResponseArenaNearbyPutOnDesig worn = worn_designation(account);
    // A title may be worn and still not count in this type of fight or at this difficulty; then
    // there is no bonus at all.
    if (!rules.isValidDesigByFightType(worn.get_id(), static_cast<DesigFightType>(fightType), difficulty))
        return {};

    // These functions depend on nothing but the level of the title, unlike the ones for fight
    // points.
    const auto value = [&rules, &worn](DesigScriptFuncType type) {
        return ScriptCalculator::getSingleton().callGlobalFunction(
            rules.getDesigScripFuncName(worn.get_id(), type), worn.get_level());
    };
    return {
        .hp = value(DesigScriptFuncType::lifePercent),
        .attack = value(DesigScriptFuncType::fightPercent),
        .hpPoints = value(DesigScriptFuncType::lifeNumber),
        .attackPoints = value(DesigScriptFuncType::fightNumber),
    };
}

void add_designations(World& world) {
    world.answer("/designation/mount", mount);
    world.accountCreated += begin;
    // The counts grow through this event only, so a feature has to report its deeds for them to
    // bring titles closer.
    world.deedDone += count;
    world.loggingIn += add_to_login;
    world.tell("designation_exp", exp_news);
    world.tell("designation_change", progress_news);
}

} // namespace qelvo::desktop
