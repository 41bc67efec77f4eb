// The rules of designations. Their news is in DesignationNews.cpp.

#include "Logic/DesignationSystem/DesignationManager.h"

#include "Core/Npc/Npc.h"
#include "Core/Protocols/Messages/Ranks/Designations.h"
#include "Core/Protocols/Post.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Foundation/Calls.h"
#include "Foundation/Values.h"
#include "Logic/DesignationSystem/DesignationModule.h"
#include "Logic/Player/Player.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/Common/Windows.h"

#include <algorithm>
#include <array>
#include <tuple>

namespace qelvo {

namespace {

// Handed to value_at as the fallback for a grade or state that has no colour.
constexpr engine::Color3 black{0, 0, 0};
// Indexed by DesignationState from 0: red for notGained, green for gained, blue for worn. The
// value unknown is -1 and has no entry. A new state needs a colour at the matching place.
constexpr std::array<engine::Color3, 3> stateColors = {{{222, 0, 12}, {34, 172, 56}, {21, 95, 182}}};
// Indexed by DesignationGrade: common and rare are both white, epic is gold.
constexpr std::array<engine::Color3, 3> gradeColors = {{{255, 255, 255}, {255, 255, 255}, {226, 164, 32}}};

// A range test, so 6 and 7 pass although they have no enumerator, while none (0) and anything
// above 8 fail.
bool is_valid(DesigFightType type) {
    return type >= DesigFightType::normalMission && type <= DesigFightType::ticketMission;
}

// Progress belongs to the player and is fetched anew for each question; this manager keeps no
// copy.
const PlayerDesignation& progress_of(int id) {
    return client().player.getPlayerDesignation(id);
}

/// The record, unless it is the one that stands for unknown ids.
template<class Record> const Record* known(const Record& record) {
    // The record types start with id -1, so one that was never filled in becomes null here. An id
    // of 0 passes, which is why some callers test for at least 1 as well.
    return record.id < 0 ? nullptr : &record;
}

} // namespace

// Null before there is a module, for ids below 1 and for ids that the table doesn't know. A result
// that isn't null thus proves that `module` is set, and the methods below use `module->` without
// another test once find has succeeded.
const DesignationInfo* DesignationManager::find(int id) const {
    return module && id >= 1 ? known(module->getDesignationInfo(id)) : nullptr;
}

const DesignationSpecialInfo* DesignationManager::findSpecial(int specialId) const {
    return module && specialId >= 1 ? known(module->getDesigSpecialInfo(specialId)) : nullptr;
}

const DesignationConditionInfo* DesignationManager::findCondition(int conditionId) const {
    return module ? known(module->getDesigConditionInfo(conditionId)) : nullptr;
}

// One designation

bool DesignationManager::isAcquired(const DesignationInfo& designation) const {
    const PlayerDesignation& own = progress_of(designation.id);
    // All conditions have to be met, and all_of is true for an empty list, so a designation
    // without conditions counts as gained.
    return std::ranges::all_of(designation.acquireConditionIds, [this, &own](int conditionId) {
        const DesignationConditionInfo* condition = findCondition(conditionId);
        // A condition that isn't in the table is taken as met; otherwise its designation could not
        // be gained at all. With a destProgress of 10, a progress of 9 fails and 10 passes.
        return !condition || own.getAcquireConditionCurProgress(conditionId) >= condition->destProgress;
    });
}

bool DesignationManager::isAcquireThisDesignation(int id) const {
    const DesignationInfo* designation = find(id);
    return designation && isAcquired(*designation);
}

// Being worn is tested first and needs neither the table nor the conditions, so a worn id that the
// table lacks is still worn, not unknown. The test for id > 0 keeps -1, which stands for wearing
// nothing, from matching itself.
DesignationState DesignationManager::getDesignationState(int id) const {
    if (id > 0 && id == getEquipedDesigID())
        return DesignationState::worn;
    const DesignationInfo* designation = find(id);
    if (!designation)
        return DesignationState::unknown;
    return isAcquired(*designation) ? DesignationState::gained : DesignationState::notGained;
}

// An unknown id counts as hidden, so that a list doesn't show it.
bool DesignationManager::isDefaultHideDesig(int id) const {
    const DesignationInfo* designation = find(id);
    return !designation || designation->defaultHide;
}

int DesignationManager::getEquipedDesigID() const {
    return client().player.getEquipDesignationID();
}

// Changes the player's record and sends no request. requestWear calls it once the server has
// agreed.
void DesignationManager::setEquipedDesigID(int id) {
    client().player.setEquipDesignationID(id);
}

// The worn id changes only when the server answers `done`. Nothing is tested here beforehand: an
// id that isn't gained is sent too, and the server's answer leads to the toast.
void DesignationManager::requestWear(int id, bool wear, OnEnd<ResponseDesignationMount> onEnd) {
    using Request = RequestDesignationMount;
    // Takes `id` and `wear` by value because the reply comes after this method has returned.
    // Taking off stores -1 whatever id was sent; other return codes leave the worn id alone.
    const auto apply = [this, id, wear](const ResponseDesignationMount& reply) {
        if (reply.get_ret() == ResponseDesignationMount::notGained)
            toast("DESIG_EQUIP_UNGETTED");
        else if (reply.get_ret() == ResponseDesignationMount::done)
            setEquipedDesigID(wear ? id : -1);
    };
    post_command<ResponseDesignationMount>("/designation/mount",
        Request().set_type(wear ? Request::wear : Request::takeOff).set_id(id), LogPlace("UIDesignation"),
        apply, std::move(onEnd));
}

// On failure `name` keeps what the caller had in it; the returned pointer turns into false.
bool DesignationManager::getDesigName(int id, std::string& name) const {
    const DesignationInfo* designation = find(id);
    if (designation)
        name = designation->name;
    return designation;
}

bool DesignationManager::getDesigNameAndImagePath(int id, std::string& name, std::string& path) const {
    if (!getDesigName(id, name))
        return false;
    path = getDesigFigureImagePath(id);
    return true;
}

std::string DesignationManager::getDesigFigureImagePath(int id) const {
    const DesignationInfo* designation = find(id);
    return designation ? module->getDesigFigureImagePath(designation->grade) : "";
}

std::string DesignationManager::getDesigHighLightImagePath(int id) const {
    const DesignationInfo* designation = find(id);
    return designation ? module->getDesigHighLightImagePath(designation->grade) : "";
}

// Fills all five outputs or none, since the lookup that can fail comes first.
bool DesignationManager::getDesigCellProperty(int id, std::string& stateImageKey, std::string& name,
    std::string& path, DesignationState& state, DesignationGrade& grade) const {
    if (!getDesigNameAndImagePath(id, name, path))
        return false;
    state = getDesignationState(id);
    stateImageKey = module->getDesigStateImagePathKey(state);
    // This find can't be null: getDesigNameAndImagePath has just succeeded for the same id. For
    // the same reason the state above is never unknown.
    grade = find(id)->grade;
    return true;
}

engine::Color3 DesignationManager::getDesigGradeColor(DesignationGrade grade) const {
    return value_at(gradeColors, static_cast<int>(grade), black);
}

// The state unknown becomes index -1, which is outside the table and so gets black.
engine::Color3 DesignationManager::getDesigStateColor(DesignationState state) const {
    return value_at(stateColors, static_cast<int>(state), black);
}

// Appends to `conditions` without clearing it. False means an unknown designation or one without
// conditions. Conditions missing from the table are left out, so true can come with nothing added.
bool DesignationManager::getGettedConditions(int id, std::vector<DesigConditionProgress>& conditions) const {
    const DesignationInfo* designation = find(id);
    if (!designation || designation->acquireConditionIds.empty())
        return false;

    // The progress isn't cut at the target: 12 of 10 is possible, and the display has to cope with
    // it.
    for (const int conditionId : designation->acquireConditionIds)
        if (const DesignationConditionInfo* condition = findCondition(conditionId))
            conditions.push_back({condition->desc, condition->destProgress,
                progress_of(id).getAcquireConditionCurProgress(conditionId)});
    return true;
}

bool DesignationManager::getAcquireConditionInfo(int conditionId, std::string& desc, int& target) const {
    const DesignationConditionInfo* condition = findCondition(conditionId);
    if (!condition)
        return false;
    desc = condition->desc;
    target = condition->destProgress;
    return true;
}

// The description is fetched only to be dropped; `target` stays untouched when the condition is
// unknown.
bool DesignationManager::getAcquireConditionMaxProgress(int conditionId, int& target) const {
    std::string desc;
    return getAcquireConditionInfo(conditionId, desc, target);
}

bool DesignationManager::getDesigUsageDesc(int id, std::string& desc) const {
    const DesignationInfo* designation = find(id);
    const auto* usage =
        designation ? known(module->getDesigUsageInfo(designation->usageScenarioId)) : nullptr;
    if (usage)
        desc = usage->desc;
    return usage;
}

// Tells only that the row names a kind. getDesigNpcKind can still fail when the table of kinds
// doesn't have it.
bool DesignationManager::hadDesigNpcKind(int id) const {
    const DesignationInfo* designation = find(id);
    return designation && designation->npcKindId > 0;
}

// The title is replaced, but the kinds are added after those already in the list. find isn't null
// here, because hadDesigNpcKind is evaluated first and has checked it.
bool DesignationManager::getDesigNpcKind(int id, std::string& title, std::vector<std::string>& kinds) const {
    const auto* info =
        hadDesigNpcKind(id) ? known(module->getDesigNpcKindInfo(find(id)->npcKindId)) : nullptr;
    if (!info)
        return false;
    title = info->name;
    kinds.insert(kinds.end(), info->kinds.begin(), info->kinds.end());
    return true;
}

// Differs from the next overload only in the type of the last argument: a bool picks the figure
// directly, an int is a character type. A literal 1 would therefore be looked up as a character.
int DesignationManager::getDesignationFigureID(int id, bool firstFigure) const {
    const DesignationInfo* designation = find(id);
    if (!designation)
        return -1;
    return firstFigure ? designation->firstFigureId : designation->secondFigureId;
}

int DesignationManager::getDesignationFigureID(int id, int characterTypeId) const {
    if (!find(id) || characterTypeId < 1)
        return -1;
    // Gender 0 takes the first figure and 1 the second. Anything else, such as the -1 of an
    // unfilled record, gives -1 instead of a guess.
    const int gender = module->getCharacterTypeGenderInfo(characterTypeId).gender;
    return gender == 0 || gender == 1 ? getDesignationFigureID(id, gender == 0) : -1;
}

// Takes the matching rows by value, builds a sort key for each row to be listed, sorts the keys
// and moves the rows out in that order. Sorting keys means that each row's state is worked out
// once and not at every comparison.
std::vector<DesignationInfo> DesignationManager::siftDesignation(int series, DesignationType type) const {
    if (!module)
        return {};
    std::vector<DesignationInfo> rows = module->getDesigInfosBySeriesTypeAndDesigType(series, type);

    // Not new, not worn, not gained, sort level, the lower grade; last the place in the table.
    using Key = std::tuple<bool, bool, bool, int, long long, size_t>;
    std::vector<Key> keys;
    const int worn = getEquipedDesigID();
    for (size_t i = 0; i < rows.size(); ++i) {
        const DesignationInfo& row = rows[i];
        const bool gained = isAcquired(row);
        // A row hidden by default appears once it is gained. The test for negative ids is needed
        // because such a row without conditions would count as gained. The flags are negated since
        // false sorts before true: new ones come first, then the worn one, then the gained. The
        // grade is negated too, so at equal sort level epic (-2) precedes common (0).
        if (row.id >= 0 && (gained || (row.id >= 1 && !row.defaultHide)))
            keys.emplace_back(!isNewGetDesig(row.id), row.id != worn, !gained, row.sortLevel,
                -static_cast<long long>(row.grade), i);
    }
    // The index ends each key, so no two are equal and rows that otherwise tie keep the order of
    // the table, though std::ranges::sort isn't stable.
    std::ranges::sort(keys);

    std::vector<DesignationInfo> listed;
    listed.reserve(keys.size());
    for (const Key& key : keys)
        listed.push_back(std::move(rows[std::get<size_t>(key)]));
    return listed;
}

// Its special effects

bool DesignationManager::isUnlocked(
    const DesignationInfo& designation, const DesignationSpecialInfo& special) const {
    const PlayerDesignation& own = progress_of(designation.id);
    // The same rule as for gaining a designation: no conditions, or only unknown ones, means
    // unlocked. Progress is looked up by effect and condition together, so two effects can share a
    // condition and still differ in progress.
    return std::ranges::all_of(special.unlockConditionIds, [this, &own, &special](int conditionId) {
        const DesignationConditionInfo* condition = findCondition(conditionId);
        return !condition ||
               own.getSpecialConditionCurProgress(special.id, conditionId) >= condition->destProgress;
    });
}

// Doesn't test whether the effect is in this designation's list, nor whether the designation
// itself is gained.
bool DesignationManager::isActiveSpecialEffect(int id, int specialId) const {
    const DesignationInfo* designation = find(id);
    const DesignationSpecialInfo* special = designation ? findSpecial(specialId) : nullptr;
    return special && isUnlocked(*designation, *special);
}

// 0 stands for an unknown designation as well as for one without effects.
int DesignationManager::getDesigSpecialSize(int id) const {
    const DesignationInfo* designation = find(id);
    return designation ? static_cast<int>(designation->specialEffectIds.size()) : 0;
}

bool DesignationManager::getDesigSpecialIDs(int id, std::vector<int>& ids) const {
    const DesignationInfo* designation = find(id);
    if (designation)
        ids.insert(ids.end(), designation->specialEffectIds.begin(), designation->specialEffectIds.end());
    return designation;
}

// Replaces `ids`, whereas getDesigSpecialIDs appends. Active effects move to the front and both
// groups keep their order: 11, 12, 13 with 12 and 13 active becomes 12, 13, 11.
bool DesignationManager::sortDesigSpecialPropery(int id, std::vector<int>& ids) const {
    const DesignationInfo* designation = find(id);
    if (!designation)
        return false;
    ids = designation->specialEffectIds;
    std::stable_partition(
        ids.begin(), ids.end(), [this, id](int specialId) { return isActiveSpecialEffect(id, specialId); });
    return true;
}

bool DesignationManager::getDesigActiveSpecialIDs(int id, std::vector<int>& ids) const {
    const DesignationInfo* designation = find(id);
    if (!designation)
        return false;
    // Asks for the player's own record of the effect too, because isActiveSpecialEffect alone is
    // true for an effect without conditions. The list can thus be shorter than the `finished` of
    // getDesigSpecialEffectsFinishState.
    for (const int specialId : designation->specialEffectIds)
        if (progress_of(id).getSpecialDataByID(specialId).id >= 0 && isActiveSpecialEffect(id, specialId))
            ids.push_back(specialId);
    return true;
}

bool DesignationManager::getDesigSpecialEffectsFinishState(int id, int& total, int& finished) const {
    const DesignationInfo* designation = find(id);
    if (!designation)
        return false;
    total = getDesigSpecialSize(id);
    // An effect that the table lacks counts in `total` but not here, so `finished` may stay below
    // `total` for good.
    finished = static_cast<int>(std::ranges::count_if(designation->specialEffectIds,
        [this, id](int specialId) { return isActiveSpecialEffect(id, specialId); }));
    return true;
}

bool DesignationManager::getDesigSpecialName(int id, int specialId, std::string& name) const {
    const DesignationSpecialInfo* special = find(id) ? findSpecial(specialId) : nullptr;
    if (special)
        name = special->name;
    return special;
}

bool DesignationManager::getDesigSpecialDesc(int id, int specialId, std::string& desc) const {
    const DesignationSpecialInfo* special = find(id) ? findSpecial(specialId) : nullptr;
    if (special)
        desc = special->desc;
    return special;
}

bool DesignationManager::getDesigSpecialProperty(
    int id, int specialId, DesigSpecialProperty& property) const {
    // A size above 0 also proves that the designation exists, so the dereferenced find below is
    // sound. An effect without unlock conditions is refused, although isUnlocked would call it
    // active.
    const DesignationSpecialInfo* special = getDesigSpecialSize(id) > 0 ? findSpecial(specialId) : nullptr;
    if (!special || special->unlockConditionIds.empty())
        return false;

    const auto state =
        isUnlocked(*find(id), *special) ? DesigConditionState::active : DesigConditionState::notActive;
    // Overwrites the whole property, with an empty list of conditions, so nothing from an earlier
    // call remains. The values follow the order of the fields in DesigSpecialProperty.
    property = {special->name, special->desc, module->getDesigConditionStateName(state), state, {}};
    for (const int conditionId : special->unlockConditionIds)
        if (const DesignationConditionInfo* condition = findCondition(conditionId))
            property.conditions.push_back({condition->desc, condition->destProgress,
                progress_of(id).getSpecialConditionCurProgress(specialId, conditionId)});
    return true;
}

// Series

bool DesignationManager::isValidDesigSeriesType(int series) const {
    // Accepts 1 to 3, so the filter value DESIG_SERIES_ALL is valid and DESIG_SERIES_NONE isn't.
    return series >= DESIG_SERIES_PVE && series <= DESIG_SERIES_ALL;
}

int DesignationManager::getDesignationSeriesType(int id) const {
    const DesignationInfo* designation = find(id);
    return designation ? designation->seriesId : 0;
}

int DesignationManager::getDesignationSeriesCurLevel(int id) const {
    return getDesigSeriesLevel(getDesignationSeriesType(id));
}

std::string DesignationManager::getDesigSeriesName(int series) const {
    return module ? module->getDesigSeriesName(series) : "";
}

// The bounded level that the script functions get: 20000 becomes 9999.
int DesignationManager::getDesigSeriesLevel(int series) const {
    // Servers can send any number; beyond these bounds the bonuses would no longer fit.
    return std::clamp(client().player.getDesignationSeries().getDesigSeriesData(series).level, -9999, 9999);
}

// Gives the level as stored, without the bounds of getDesigSeriesLevel. `exp` and `level` are set
// even when the result is false, which speaks only of the lookup of the next level.
bool DesignationManager::getDesigSeriesData(int series, int& exp, int& level, int& levelPoint) const {
    const DesigSeriesData own = client().player.getDesignationSeries().getDesigSeriesData(series);
    exp = own.exp;
    level = own.level;
    int nextLevel = 0;
    return getDesigSeriesNextLevelInfo(series, level, exp, nextLevel, levelPoint);
}

bool DesignationManager::getDesigSeriesNextLevelInfo(
    int series, int level, int exp, int& nextLevel, int& levelPoint) const {
    return module && module->getDesigSeriesNextLevelInfo(series, level, exp, nextLevel, levelPoint);
}

// Fights

bool DesignationManager::toFightByDesig(
    DesigFightType type, std::function<void()> startFight, int difficulty) {
    if (!is_valid(type) || !startFight)
        return false;
    // Kept in a member because the player may answer the dialog much later. Another call before
    // that replaces it.
    fightCallback = std::move(startFight);

    const DesigUsageTipedInfo warning{getEquipedDesigID(), type};
    // Starts at once when nothing is worn, when this pair of designation and fight type was warned
    // about before, or when the designation counts. The difficulty isn't part of the pair, so a
    // warning for one difficulty of normal missions silences the others.
    if (warning.id < 1 || hadTipedDesig(warning) || isValidDesigByFightType(warning.id, type, difficulty)) {
        call_once(fightCallback);
        return true;
    }

    // Noted before the player answers, so the next attempt starts without a question even if this
    // one is called off. The true returned below means that the request was taken, not that the
    // fight has begun.
    pushTipedDesig(warning);
    confirm(text("DESIG_USAGE_MSGBOX_TIP"), text("DESIG_USAGE_MSGBOX_CONTENT"),
        [this] { call_once(fightCallback); });
    return true;
}

bool DesignationManager::isValidDesigByFightType(int id, DesigFightType type, int difficulty) const {
    const DesignationInfo* designation = is_valid(type) ? find(id) : nullptr;
    if (!designation)
        return false;
    const DesignationUsageSceneInfo& usage = module->getDesigUsageInfo(designation->usageScenarioId);
    // Without a usage row the designation counts in no fight, whereas a row with empty lists lets
    // it count in all.
    if (usage.id < 1)
        return false;

    if (usage.fightTypes.empty())
        return true;
    if (!contains(usage.fightTypes, static_cast<int>(type)))
        return false;
    // Difficulties matter for normal missions only. With fight types 1 and 5 and difficulties 2
    // and 3, an arena fight (5) passes, a normal mission of difficulty 2 passes and one of
    // difficulty 1 fails.
    return type != DesigFightType::normalMission || usage.normalMissionDifficulties.empty() ||
           (difficulty >= 0 && contains(usage.normalMissionDifficulties, difficulty));
}

DesigFightType DesignationManager::getDesigFightTypeByMissionType(int missionType) const {
    using enum DesigFightType;
    // The mission type is the index, and the two numberings cross: mission type 2 is
    // activityMission (3) and type 3 is endlessMission (2). A cast would mix them up.
    return value_at(
        std::array{none, normalMission, activityMission, endlessMission, ticketMission}, missionType, none);
}

void DesignationManager::pushTipedDesig(const DesigUsageTipedInfo& warning) {
    if (!hadTipedDesig(warning))
        warnings.push_back(warning);
}

bool DesignationManager::hadTipedDesig(const DesigUsageTipedInfo& warning) const {
    return contains(warnings, warning);
}

std::string DesignationManager::getDesigScripFuncName(int id, DesigScriptFuncType type) const {
    const std::string name = module ? module->getScriptDefaultFuncName(type) : "";
    const DesignationInfo* designation = find(id);
    // With the default name `f`, designation 12 gets `f_12` if it has functions of its own and `f`
    // if not. An empty default stays empty, so that the caller can tell that there is nothing to
    // call.
    return designation && designation->useClientFunc && !name.empty() ? name + "_" + std::to_string(id)
                                                                      : name;
}

bool DesignationManager::getDesigBasePropertyValue(int id, DesigScriptFuncType type, int& value) const {
    const std::string function = find(id) ? getDesigScripFuncName(id, type) : "";
    if (function.empty())
        return false;
    // The function gets the level of the designation's series as its only argument.
    value = ScriptCalculator::getSingleton().callGlobalFunction(function, getDesignationSeriesCurLevel(id));
    return true;
}

// Adds the base bonus and that of each unlocked effect: a base of 100 with an unlocked effect of
// 30 and a locked one of 50 gives 130. Whether the designation is gained isn't asked, so the bonus
// can be shown in advance.
int DesignationManager::fightBonus(const DesignationInfo& designation, int pets, int fightPoints) const {
    const int level = getDesigSeriesLevel(designation.seriesId);
    const auto bonus_by = [=](const std::string& function) {
        if (function.empty())
            return 0;
        // The scripts take the fight points before the number of pets, the reverse of this
        // method's parameters. Both are ints, so a swap would go unnoticed.
        return ScriptCalculator::getSingleton().callGlobalFunction(function, fightPoints, pets, level);
    };

    int bonus = bonus_by(designation.baseFightFunc);
    for (const int specialId : designation.specialEffectIds) {
        const DesignationSpecialInfo* special = findSpecial(specialId);
        if (special && isUnlocked(designation, *special))
            bonus += bonus_by(special->effectFightFunc);
    }
    return bonus;
}

bool DesignationManager::getDesigFightPoint(int id, int& bonus) const {
    const DesignationInfo* designation = find(id);
    if (!designation)
        return false;
    int pets = 0, fightPoints = 0;
    getPetNumberAndPetAttackForDesigFight(pets, fightPoints);
    bonus = fightBonus(*designation, pets, fightPoints);
    return true;
}

// The result of getDesigFightPoint can be ignored, because `bonus` stays 0 when nothing is worn.
int DesignationManager::getEquipedDesigFightPoint() const {
    int bonus = 0;
    getDesigFightPoint(getEquipedDesigID(), bonus);
    return bonus;
}

// For a team other than the current one: the caller supplies the numbers that getDesigFightPoint
// takes from the following pets.
int DesignationManager::getEquipedDesigFightPoint(int pets, int fightPoints) const {
    const DesignationInfo* designation = find(getEquipedDesigID());
    return designation ? fightBonus(*designation, pets, fightPoints) : 0;
}

// Sets `count` but adds to `sum`, so the caller has to start `sum` at 0. An empty place in the
// team still counts as a pet: 100, null and 200 give a count of 3 and add 300.
void getPetNumberAndPetAttackForDesigFight(int& count, int& sum) {
    const auto team = client().player.getFollowingPets();
    count = static_cast<int>(team.size());
    for (const auto& pet : team)
        sum += pet ? pet->getFightPoint() : 0;
}

} // namespace qelvo
