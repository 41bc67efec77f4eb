/*
 * Loads the designation tables into memory and answers lookups on them by id. Small column lists
 * tie the headings of a table to the fields of a record, and init() runs the readers one after
 * another, stopping at the first that fails. Designations stay in a vector in table order, with a
 * map from id to position beside it, while the other records live in maps by id. The getters only
 * read this state, so init() has to come first; a lookup that misses is logged and answered with a
 * shared default record.
 */
#include "Logic/DesignationSystem/DesignationModule.h"

#include "Core/Scripts/ScriptCalculator.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Log.h"
#include "Foundation/TextFormat.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

#include <array>

namespace qelvo {

namespace {

constexpr const char* source = "DesignationModule";

// The enum's number is the index into these lists, so their order has to follow the values of
// DesignationState, DesignationGrade and DesigScriptFuncType. A new enum value needs its entry at
// the same position.
constexpr std::array stateKeys = {"DESIG_STATE_UNGETTED", "DESIG_STATE_GETTED", "DESIG_STATE_EQUIPED"};
constexpr std::array figureKeys = {
    "DESIG_FIGURE_IMAGE_COMMON", "DESIG_FIGURE_IMAGE_RARE", "DESIG_FIGURE_IMAGE_EPIC"};
constexpr std::array highlightKeys = {
    "DESIG_FIGURE_COMMON_HIGHLIGHT", "DESIG_FIGURE_RARE_HIGHLIGHT", "DESIG_FIGURE_EPIC_HIGHLIGHT"};
constexpr std::array scriptFunctions = {"calc_designation_base_life_percent",
    "calc_designation_base_life_number", "calc_designation_base_fight_percent",
    "calc_designation_base_fight_number"};

// Takes the pair only when the cell holds exactly two ids. With one id or three, both fields keep
// the defaults of the record, so a half-filled pair can't arise.
void read_figures(DesignationInfo& info, const TabRow& row, unsigned column) {
    if (const std::vector<int> ids = row.getInts(column); ids.size() == 2) {
        info.firstFigureId = ids[0];
        info.secondFigureId = ids[1];
    }
}

// The strings have to match the column headings of the table. One cell feeds two fields for
// "npc_ids", which is why that column goes through a function instead of a member pointer.
RowFields<DesignationInfo> designation_fields() {
    using R = DesignationInfo;
    return RowFields<R>()
        .col("id", &R::id)
        .col("series_id", &R::seriesId)
        .col("name", &R::name)
        .col("type", &R::type)
        .col("npc_ids", read_figures)
        .col("grade", &R::grade)
        .col("sort_level", &R::sortLevel)
        .col("usage_scenario_id", &R::usageScenarioId)
        .col("acquire_condition_ids", &R::acquireConditionIds)
        .col("special_effect_ids", &R::specialEffectIds)
        .col("base_fight_func", &R::baseFightFunc)
        .col("use_client_func", &R::useClientFunc)
        .col("npc_kind_id", &R::npcKindId)
        .col("default_hide", &R::defaultHide);
}

// Ids that point to other tables are stored as read. Nothing checks them at load time, so a
// dangling one shows up only when a getter looks for it.
RowFields<DesignationUsageSceneInfo> usage_fields() {
    using R = DesignationUsageSceneInfo;
    return RowFields<R>()
        .col("id", &R::id)
        .col("activity_ids", &R::activityIds)
        .col("fight_types", &R::fightTypes)
        .col("power_title_ids", &R::powerTitleIds)
        .col("arena_ids", &R::arenaIds)
        .col("normal_mission_difficulties", &R::normalMissionDifficulties)
        .col("desc", &R::desc);
}

RowFields<DesignationConditionInfo> condition_fields() {
    using R = DesignationConditionInfo;
    return RowFields<R>().col("id", &R::id).col("desc", &R::desc).col("dest_progress", &R::destProgress);
}

RowFields<DesignationSpecialInfo> special_fields() {
    using R = DesignationSpecialInfo;
    return RowFields<R>()
        .col("id", &R::id)
        .col("name", &R::name)
        .col("desc", &R::desc)
        .col("unlock_condition_ids", &R::unlockConditionIds)
        .col("effect_fight_func", &R::effectFightFunc);
}

RowFields<DesignationSeriesInfo> series_fields() {
    using R = DesignationSeriesInfo;
    return RowFields<R>()
        .col("id", &R::id, -1)
        .col("name", &R::name)
        .col("growth_model_path", &R::growthModelPath);
}

RowFields<DesignationNpcKindInfo> kind_fields() {
    using R = DesignationNpcKindInfo;
    return RowFields<R>().col("id", &R::id).col("name", &R::name).col("kinds", &R::kinds);
}

// The type id goes into `id` because read_by_id() takes the key of the map from that field.
RowFields<CharacterTypeGenderInfo> gender_fields() {
    using R = CharacterTypeGenderInfo;
    return RowFields<R>().col("npc_type_id", &R::id).col("gender", &R::gender);
}

/// The first row of an id wins. False for a table without rows.
template<class Record>
bool read_by_id(const TabFile& table, const RowFields<Record>& fields, std::unordered_map<int, Record>& out) {
    read_rows(table, fields, [&out](Record& record) { out.emplace(record.id, record); });
    return table.getRowSize() > 0;
}

// Gives false so that a failing check can log and return in one statement. `format` needs one
// placeholder, fitting the type of `value`. The finished text is logged through "%s", so a percent
// sign in a path isn't taken for a placeholder.
template<class Value> bool complain(const char* format, const Value& value) {
    LOG_LINE(ERROR, LogPlace(source), "%s", text_format(format, value).c_str());
    return false;
}

// The static makes one default record for each record type, shared by all misses. It lives until
// the program ends, so the reference handed out doesn't dangle.
template<class Record> const Record& missing(int id, const char* complaint) {
    static const Record none;
    complain(complaint, id);
    return none;
}

template<class Record>
const Record& look_up(const std::unordered_map<int, Record>& records, int id, const char* complaint) {
    const auto* found = find_in(records, id);
    return found ? *found : missing<Record>(id, complaint);
}

// Both ends count, so DESIG_SERIES_ALL, the wildcard of the list filter, also passes as the id of
// a row.
bool is_series(int id) {
    return id >= DESIG_SERIES_PVE && id <= DESIG_SERIES_ALL;
}

// Follows the path in the series row to a second table and appends its levels in file order. That
// order matters: getDesigSeriesNextLevelInfo() takes row n, counted from 1, as level n and doesn't
// compare the "level" column.
bool read_levels(DesignationSeriesInfo& series) {
    const std::string& path = series.growthModelPath;
    TabFile table;
    if (!is_series(series.id))
        return complain("[DesigSeriesTable::init()] id error, id = : %d", series.id);
    if (path.empty())
        return complain("[DesigSeriesTable::init()] path is null, id = : %d", series.id);
    if (!table.open(path.c_str()))
        return complain("[DesigSeriesTable::init()] open file failed, file name = : %s", path);
    if (table.getRowSize() == 0)
        return complain("[DesigSeriesTable::init()] file content is null, file name = : %s", path);

    using Level = DesignationSeriesInfo::Level;
    read_rows(table, RowFields<Level>().col("level", &Level::level).col("point", &Level::point),
        [&series](const Level& level) { series.levels.push_back(level); });
    return true;
}

std::string image_of(const std::array<const char*, 3>& keys, DesignationGrade grade) {
    // A grade outside the list gives null here and ends as an empty path, without asking the image
    // configuration. The parameter type fixes the lists at three keys, so a fourth grade means
    // changing it too.
    const char* key = value_at(keys, static_cast<int>(grade));
    return key ? client().imagePathConfig.getImageSrcPath(key) : "";
}

} // namespace

bool DesignationModule::init(const DesignationTabFile& tables) {
    ScriptCalculator& scripts = ScriptCalculator::getSingleton();
    // The && chain fixes the order: after a failure the later tables and the scripts aren't
    // touched. The scripts come last, so they load only once all tables are in.
    const bool loaded = check(readDesignations(tables.designations), {source, 63}) &&
                        check(read_by_id(tables.usageScenarios, usage_fields(), usages), {source, 64}) &&
                        check(read_by_id(tables.conditions, condition_fields(), conditions), {source, 65}) &&
                        check(read_by_id(tables.specialEffects, special_fields(), specials), {source, 66}) &&
                        check(readSeries(tables.series), {source, 67}) &&
                        check(read_by_id(tables.npcKinds, kind_fields(), npcKinds), {source, 68}) &&
                        check(read_by_id(tables.characters, gender_fields(), genders), {source, 69}) &&
                        scripts.loadScript("client/scripts/client_designation.js") &&
                        scripts.loadScript("common/scripts/designation.js");
    // The names are looked up once, here, and kept as finished strings. Their order follows the
    // values of DesigConditionState.
    if (loaded)
        conditionStateNames = {text("DESIG_CONDITION_STATE_UNACTIVE"), text("DESIG_CONDITION_STATE_ACTIVE")};
    return loaded;
}

bool DesignationModule::readDesignations(const TabFile& table) {
    designations.clear();
    designationIndex.clear();
    read_rows(table, designation_fields(), [this](DesignationInfo& info) {
        // The size before the push is the position the row is about to get, so this line has to
        // stay ahead of push_back(), which also moves the record away. When an id comes twice,
        // emplace() keeps the first position: lookups find the first row, though the list holds
        // both.
        designationIndex.emplace(info.id, designations.size());
        designations.push_back(std::move(info));
    });
    return !designations.empty();
}

bool DesignationModule::readSeries(const TabFile& table) {
    bool sound = table.getRowSize() > 0;
    read_rows(table, series_fields(), [this, &sound](DesignationSeriesInfo& series) {
        // Once one series fails, `sound` stays false and the && keeps read_levels() from running
        // for the remaining rows. Series stored before that stay in the map. The levels have to be
        // read before emplace(), which stores a copy of the record.
        sound = sound && read_levels(series);
        if (sound)
            seriesInfos.emplace(series.id, series);
    });
    return sound;
}

// Records

const DesignationInfo& DesignationModule::getDesignationInfo(int id) const {
    // The index gives a position in the vector, so the reference returned holds only until the
    // designations are read again.
    if (const auto* found = find_in(designationIndex, id))
        return designations[*found];
    return missing<DesignationInfo>(
        id, "[DesignationTable::getDesignationInfo()] invalid designation id : %d");
}

const DesignationUsageSceneInfo& DesignationModule::getDesigUsageInfo(int id) const {
    return look_up(
        usages, id, "[DesigUsageTable::getDesigUsageInfo()] invalid designation usage scene id : %d");
}

const DesignationConditionInfo& DesignationModule::getDesigConditionInfo(int id) const {
    return look_up(conditions, id,
        "[DesigConditionTable::getDesigConditionInfo()] invalid designation condition id : %d");
}

const DesignationSpecialInfo& DesignationModule::getDesigSpecialInfo(int id) const {
    return look_up(
        specials, id, "[DesigSpecialEffectTable::getDesigSpecialInfo()] invalid spcial effect id : %d");
}

const DesignationSeriesInfo& DesignationModule::getDesigSeriesInfo(int series) const {
    return look_up(seriesInfos, series, "[DesigSeriesTable::getDesigSeriesInfo()] invalid idType : %d");
}

const DesignationNpcKindInfo& DesignationModule::getDesigNpcKindInfo(int id) const {
    return look_up(npcKinds, id, "[DesigNpcKindTable::getDesignationNpcKindInfo()] invalid id : %d");
}

const CharacterTypeGenderInfo& DesignationModule::getCharacterTypeGenderInfo(int characterTypeId) const {
    return look_up(genders, characterTypeId,
        "[CharacterGenderTable::getCharacterTypeGenderInfo()] invalid npcTypeID : %d");
}

std::vector<DesignationInfo> DesignationModule::getDesigInfosBySeriesTypeAndDesigType(
    int series, DesignationType type) const {
    std::vector<DesignationInfo> found;
    for (const DesignationInfo& info : designations) {
        // Each of the two filters has its own wildcard, and a row has to pass both.
        // DESIG_SERIES_ALL with DesignationType::all returns copies of the whole table.
        if ((series == DESIG_SERIES_ALL || info.seriesId == series) &&
            (type == DesignationType::all || info.type == type))
            found.push_back(info);
    }
    return found;
}

// Series

std::string DesignationModule::getDesigSeriesName(int series) const {
    return getDesigSeriesInfo(series).name;
}

bool DesignationModule::getDesigSeriesNextLevelInfo(
    int series, int level, int /*exp*/, int& nextLevel, int& levelPoint) const {
    const auto& levels = getDesigSeriesInfo(series).levels;
    const int top = static_cast<int>(levels.size());
    // An unknown series ends here too, since its default record has no levels. Refusing levels
    // below 1 also keeps the index `level - 1` from going negative.
    if (top == 0 || level < 1)
        return false;

    // The last row is the top of the track, not a level to be reached.
    if (level < top - 1) {
        // Levels count from 1 and rows from 0, so levels[level] is already the following row. With
        // five rows, level 3 gives the level of the fourth row and the points of the third; levels
        // 4 and 5 both give -1 and the points of the fifth; level 6 matches neither branch.
        nextLevel = levels[level].level;
        levelPoint = levels[level - 1].point;
    } else if (level <= top) {
        nextLevel = -1;
        levelPoint = levels.back().point;
    }
    return true;
}

// Fixed keys

std::string DesignationModule::getDesigFigureImagePath(DesignationGrade grade) const {
    return image_of(figureKeys, grade);
}

std::string DesignationModule::getDesigHighLightImagePath(DesignationGrade grade) const {
    return image_of(highlightKeys, grade);
}

std::string DesignationModule::getDesigStateImagePathKey(DesignationState state) const {
    return value_at(stateKeys, static_cast<int>(state), "");
}

std::string DesignationModule::getDesigConditionStateName(DesigConditionState state) const {
    return value_at(conditionStateNames, static_cast<int>(state));
}

std::string DesignationModule::getScriptDefaultFuncName(DesigScriptFuncType type) const {
    // The result is the name of a script function, not a value; a type beyond the four gives an
    // empty string.
    return value_at(scriptFunctions, static_cast<int>(type), "");
}

} // namespace qelvo
