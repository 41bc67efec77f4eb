/*
 * Reads the task tables from tab files into maps by id and answers lookups from them. Each table
 * has a function that pairs column names with record members; `load` runs the rows through these
 * pairs and lets an optional `finish` step complete or reject a record. `init` chains the loads,
 * so one file that fails to open stops those after it. Lookups either lend a record by reference
 * or copy a value out and report whether there was one.
 */
#include "Logic/Task/TaskModule.h"

#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Strings.h"
#include "Foundation/Values.h"
#include "Logic/Shortcuts.h"
#include "Logic/UI/ImagePathConfig.h"

#include <algorithm>

namespace qelvo {

namespace {

constexpr char indent[] = "        ";

// Shared by `load` and `loadMissionBuffDefinitions`, so a file that does not open is logged with
// its path and ends `init` in both cases.
bool open_table(TabFile& table, const char* path) {
    if (table.open(path))
        return true;
    LOG_LINE(ERROR, LogPlace("TaskModule"), "load task file failed:%s", path);
    LOG_LINE(ERROR, LogPlace("TaskModule"), "loadTabFile error %s", path);
    return false;
}

/// The last row of a key wins. `finish` may complete a record, and drops it by returning false.
template<class Record>
bool load(const char* path, std::unordered_map<int, Record>& records, int Record::*key,
    const RowFields<Record>& fields, bool (*finish)(std::type_identity_t<Record>&) = nullptr) {
    // `std::type_identity_t` in the signature keeps `finish` out of deduction: `Record` follows
    // from the other arguments, and a template such as `has_id` is then instantiated to match.
    TabFile table;
    if (!open_table(table, path))
        return false;
    read_rows(table, fields, [&](Record& record) {
        // A rejected row never touches the map, so an earlier good row with the same key stays in
        // force.
        if (finish && !finish(record))
            return;
        // Copied out, so that the key does not refer into the record being moved from.
        const int id = record.*key;
        records.insert_or_assign(id, std::move(record));
    });
    // Success means that the file opened. A table without rows, or with all of them rejected,
    // still lets `init` go on.
    return true;
}

// For tables where a row without an id must not be stored: under the key -1 it would be found by a
// lookup of -1, which should count as unknown.
template<class Record> bool has_id(Record& record) {
    return record.id != -1;
}

// Leaves `out` alone when there is nothing to copy, and the result tells which it was. The getters
// rely on this to treat an unknown row and an empty list alike.
bool take(const std::vector<int>& list, std::vector<int>& out) {
    if (!list.empty())
        out = list;
    return !list.empty();
}

/// These tables set a flag by any number but -1, 0 included.
bool is_set(const TabRow& row, unsigned column) {
    // The fallback equals the value that means unset, so a cell holding -1 and one that yields the
    // fallback come out the same.
    return row.getInt(column, -1) != -1;
}

RowFields<TaskInfo> task_fields() {
    return RowFields<TaskInfo>()
        .col("id", &TaskInfo::id)
        .col("relyon_task_id", &TaskInfo::relyon_task_id)
        .col("accept_reward_id", &TaskInfo::accept_reward_id)
        .col("accomplish_reward_id", &TaskInfo::accomplish_reward_id)
        .col("display_time_id", &TaskInfo::display_time_id)
        .col("accept_time_id", &TaskInfo::accept_time_id)
        .col("accept_condition_id", &TaskInfo::accept_condition_id)
        .col("accomplish_condition_id", &TaskInfo::accomplish_condition_id)
        .col("accept_chapter_id", &TaskInfo::accept_chapter_id)
        .col("accomplish_chapter_id", &TaskInfo::accomplish_chapter_id)
        .col("name", &TaskInfo::name)
        .col("accept_condition_desc", &TaskInfo::accept_condition_desc)
        .col("desc", &TaskInfo::desc)
        .col("min_level_to_hide", &TaskInfo::min_level_to_hide)
        .col("book_id", &TaskInfo::book_id)
        .col("page_id", &TaskInfo::page_id)
        .col("difficulty_id", &TaskInfo::difficulty_id);
}

// With eight spaces as the indent, `Go[t]on` becomes eight spaces, `Go`, eight more spaces and
// `on`. It always returns true, as it is here to complete the record and not to reject any.
bool indent_desc(TaskInfo& task) {
    task.desc.insert(0, indent);
    strings::str_replace_all(task.desc, "[t]", indent);
    return true;
}

RowFields<TaskType> type_fields() {
    return RowFields<TaskType>()
        .col("id", &TaskType::id)
        .col("icon_path_key", &TaskType::icon_path_key)
        .col("hint_style", [](TaskType& type, const TabRow& row, unsigned column) {
            type.hint_style = is_set(row, column);
        });
}

// The `hide` column is stored the other way round, in `shown`: a cell of 0 or 1 hides the step,
// and -1 shows it.
RowFields<TaskProgress> step_fields() {
    return RowFields<TaskProgress>()
        .col("id", &TaskProgress::id)
        .col("type", &TaskProgress::type, -1)
        .col("param", &TaskProgress::param)
        .col("desc", &TaskProgress::desc)
        .col("desc_short", &TaskProgress::desc_short)
        .col("dest_progress", &TaskProgress::dest_progress, -1)
        .col("hide",
            [](TaskProgress& step, const TabRow& row, unsigned column) { step.shown = !is_set(row, column); })
        .col("exclusive_mission_ids", &TaskProgress::exclusive_mission_ids)
        .col("task_mission_ids", &TaskProgress::task_mission_ids)
        .col("change_fight_team_ids", &TaskProgress::change_fight_team_ids)
        .col("relative_chapter_ids", &TaskProgress::relative_chapter_ids);
}

/// A group of other than three numbers becomes a ticket of type -1.
void read_tickets(TaskReward& reward, const TabRow& row, unsigned column) {
    // A malformed group is kept as a marker instead of being skipped, because `is_well_formed`
    // looks for it afterwards. The group 5, 1, 2 gives a real ticket; 5, 1 gives a default one.
    // The size is tested before the three elements are read.
    for (const std::vector<int>& group : row.getArrays<int>(column))
        reward.tickets.push_back(
            group.size() == 3 ? TicketReward{group[0], group[1], group[2]} : TicketReward{});
}

RowFields<TaskReward> reward_fields() {
    return RowFields<TaskReward>()
        .col("id", &TaskReward::id)
        .col("coin", &TaskReward::coin)
        .col("diamond", &TaskReward::diamond)
        .col("exp", &TaskReward::exp)
        .col("sp", &TaskReward::sp)
        .col("vp", &TaskReward::vp)
        .col("reward_id", &TaskReward::reward_id)
        .col("unlock_mission_id", &TaskReward::unlock_mission_id)
        .col("unlock_plot_id", &TaskReward::unlock_plot_id)
        .col("mission_buff_id", &TaskReward::mission_buff_id)
        .col("certain_pet", &TaskReward::certain_pet)
        .col("tickets", read_tickets);
}

// One bad part drops the whole reward, coins and all, so its id is then looked up like an unknown
// one unless another row supplies it. `certain_pet` must hold no numbers or exactly three, and a
// ticket whose type was written as -1 counts as broken too.
bool is_well_formed(TaskReward& reward) {
    const auto broken = [](const TicketReward& ticket) { return ticket.type_id == -1; };
    return (reward.certain_pet.empty() || reward.certain_pet.size() == 3) &&
           std::none_of(reward.tickets.begin(), reward.tickets.end(), broken);
}

RowFields<TaskChapter> chapter_fields() {
    // Makes a reader for one number inside a nested member. `part(&TaskChapter::position,
    // &engine::Point::x)` gives one that reads its cell straight into `chapter.position.x`, so two
    // columns can fill one point or size.
    const auto part = [](auto whole, auto side) {
        // Both member pointers are captured by value, since the reader is used after this call has
        // returned.
        return [whole, side](TaskChapter& chapter, const TabRow& row, unsigned column) {
            read_cell(row, column, chapter.*whole.*side);
        };
    };
    return RowFields<TaskChapter>()
        .col("chapter_id", &TaskChapter::chapter_id)
        .col("posx", part(&TaskChapter::position, &engine::Point::x))
        .col("posy", part(&TaskChapter::position, &engine::Point::y))
        .col("npc", &TaskChapter::npc)
        .col("name", &TaskChapter::name)
        .col("offset_x", part(&TaskChapter::offset, &engine::Point::x))
        .col("offset_y", part(&TaskChapter::offset, &engine::Point::y))
        .col("rect_width", part(&TaskChapter::rectSize, &engine::Size::width))
        .col("rect_height", part(&TaskChapter::rectSize, &engine::Size::height));
}

// Fills the chapter id into the two path patterns of the image table, which therefore has to be
// loaded before `init` runs. Chapters without an id or without an npc are dropped, so
// `getTaskChapter` does not find them.
bool add_pictures(TaskChapter& chapter) {
    const ImagePathConfig& images = client().imagePathConfig;
    chapter.smallImage = text_format(images.getImageSrcPath("CHAPTER_SMALL"), chapter.chapter_id);
    chapter.bigImage = text_format(images.getImageSrcPath("CHAPTER_BIG"), chapter.chapter_id);
    return chapter.chapter_id != -1 && chapter.npc != -1;
}

// `params` stays a plain list because its meaning hangs on `type`: `AcceptanceTest` wants three
// numbers for a reputation but looks at just the first for a level or an amount of coins.
RowFields<AcceptCondition> condition_fields() {
    return RowFields<AcceptCondition>()
        .col("id", &AcceptCondition::id)
        .col("type", &AcceptCondition::type)
        .col("params", &AcceptCondition::params);
}

RowFields<PetLimits> pet_limit_fields() {
    return RowFields<PetLimits>()
        .col("id", &PetLimits::id)
        .col("npc_type_id", &PetLimits::npc_type_id)
        .col("camp", &PetLimits::camp)
        .col("profession", &PetLimits::profession)
        .col("star_level", &PetLimits::star_level)
        .col("evolve_level", &PetLimits::evolve_level)
        .col("level", &PetLimits::level)
        .col("num", &PetLimits::num)
        .col("kind", &PetLimits::kind)
        .col("pet_type", &PetLimits::pet_type);
}

RowFields<TimeLimits> time_fields() {
    return RowFields<TimeLimits>()
        .col("id", &TimeLimits::id)
        .col("begin_hour", &TimeLimits::begin_hour)
        .col("begin_min", &TimeLimits::begin_min)
        .col("end_hour", &TimeLimits::end_hour)
        .col("end_min", &TimeLimits::end_min);
}

RowFields<ChangeFight> change_fight_fields() {
    return RowFields<ChangeFight>()
        .col("id", &ChangeFight::id)
        .col("enemy_teams_id", &ChangeFight::enemy_teams_id)
        .col("map_id", &ChangeFight::map_id);
}

RowFields<SeekPerson> seek_fields() {
    return RowFields<SeekPerson>().col("id", &SeekPerson::id).col("mission_ids", &SeekPerson::mission_ids);
}

// `percentage` is not read here. It comes from a second file, through
// `loadMissionBuffDefinitions`, which matches on `buff_type`.
RowFields<MissionBuffReward> buff_fields() {
    return RowFields<MissionBuffReward>()
        .col("buff_id", &MissionBuffReward::buff_id)
        .col("buff_type", &MissionBuffReward::buff_type)
        .col("count", &MissionBuffReward::count);
}

RowFields<TaskBook> book_fields() {
    return RowFields<TaskBook>()
        .col("id", &TaskBook::id)
        .col("type", &TaskBook::type)
        .col("name", &TaskBook::name);
}

RowFields<TaskDifficulty> difficulty_fields() {
    return RowFields<TaskDifficulty>()
        .col("id", &TaskDifficulty::id)
        .col("image_path_light", &TaskDifficulty::image_path_light)
        .col("image_path_dark", &TaskDifficulty::image_path_dark)
        .col("icon_path_key", &TaskDifficulty::icon_path_key);
}

RowFields<Ticket> ticket_fields() {
    return RowFields<Ticket>()
        .col("type_id", &Ticket::type_id)
        .col("name", &Ticket::name)
        .col("name_limit", &Ticket::name_limit)
        .col("image_path", &Ticket::image_path)
        .col("image_path_small", &Ticket::image_path_small);
}

} // namespace

// A step that is not done shows its count: progress 2 of 5 gives `(2/5)`. A finished one shows a
// text from the string table instead, so the language dictionary has to be there by then.
std::string TaskProgress::getState() const {
    return isDone() ? text("TASK_PROGRESS_COMPLETED") : text_format("(%d/%d)", progress, dest_progress);
}

// Starts from an empty module, so a second call keeps no old rows, and references to earlier
// records end here. The order counts: the buffs have to be in before `loadMissionBuffDefinitions`,
// which changes existing records and adds none. If `pet_limit.txt` does not open, the six tables
// before it stay filled, the later ones stay empty and the result is false.
bool TaskModule::init() {
    *this = {};
    // clang-format off
    return
        load("common/settings/task/task.txt", tasks, &TaskInfo::id, task_fields(), indent_desc) &&
        load("common/settings/task/task_type.txt", types, &TaskType::id, type_fields()) &&
        load("common/settings/task/accomplish_condition.txt", steps, &TaskProgress::id, step_fields()) &&
        load("common/settings/task/task_reward.txt", rewards, &TaskReward::id, reward_fields(), is_well_formed) &&
        load("common/settings/task/task_chapter.txt", chapters, &TaskChapter::chapter_id, chapter_fields(), add_pictures) &&
        load("common/settings/task/accept_condition.txt", conditions, &AcceptCondition::id, condition_fields()) &&
        load("common/settings/task/pet_limit.txt", petLimits, &PetLimits::id, pet_limit_fields()) &&
        load("common/settings/task/task_accept_time.txt", timeLimits, &TimeLimits::id, time_fields()) &&
        load("common/settings/task/change_fight_team.txt", changeFights, &ChangeFight::id, change_fight_fields(), has_id) &&
        load("common/settings/task/seek_person.txt", seekPersons, &SeekPerson::id, seek_fields(), has_id) &&
        load("common/settings/mission/mission_buff.txt", missionBuffs, &MissionBuffReward::buff_id, buff_fields()) &&
        loadMissionBuffDefinitions() &&
        load("common/settings/task/task_book.txt", books, &TaskBook::id, book_fields()) &&
        load("common/settings/task/task_difficulty.txt", difficulties, &TaskDifficulty::id, difficulty_fields()) &&
        load("common/settings/mission/ticket.txt", tickets, &Ticket::type_id, ticket_fields());
    // clang-format on
}

// Joins the definitions to the buffs already loaded. A row with type 3 and percentage 20 sets 20
// on every buff of type 3, however many there are. A type that no buff has changes nothing, and of
// two rows for one type the later wins.
bool TaskModule::loadMissionBuffDefinitions() {
    TabFile table;
    if (!open_table(table, "common/settings/mission/mission_buff_definition.txt"))
        return false;
    table.forEach([this](const TabRow& row) {
        // The map is keyed by buff id and not by type, hence the walk through all of it; the
        // reference makes the change land in the table and not in a copy.
        for (auto& [id, buff] : missionBuffs)
            if (buff.buff_type == row.getInt("buff_type", -1))
                buff.percentage = row.getInt("percentage", -1);
    });
    return true;
}

// For a known id, the reference here and in the getters below points into the table. It is good
// until the next `init`; whoever needs the record for longer should copy it.
const TaskInfo& TaskModule::getTaskInfoById(int id) const {
    return record_of(tasks, id);
}

const TaskType& TaskModule::getTaskTypeById(int id) const {
    return record_of(types, id);
}

const TaskProgress& TaskModule::getTaskProgressById(int id) const {
    return record_of(steps, id);
}

const TaskReward& TaskModule::getTaskRewardById(int id) const {
    return record_of(rewards, id);
}

const AcceptCondition& TaskModule::getAcceptConditionById(int id) const {
    return record_of(conditions, id);
}

const PetLimits& TaskModule::getPetLimitsById(int id) const {
    return record_of(petLimits, id);
}

const TimeLimits& TaskModule::getTimeLimitsById(int id) const {
    return record_of(timeLimits, id);
}

const MissionBuffReward& TaskModule::getMissionBuff(int buffId) const {
    return record_of(missionBuffs, buffId);
}

const TaskBook& TaskModule::getTaskBook(int bookId) const {
    return record_of(books, bookId);
}

const TaskDifficulty& TaskModule::getTaskDifficulty(int difficultyId) const {
    return record_of(difficulties, difficultyId);
}

const Ticket& TaskModule::getTickInfo(int ticketTypeId) const {
    return record_of(tickets, ticketTypeId);
}

// Gives a copy, which stays valid after another `init`, unlike the references from the getters
// above.
bool TaskModule::getTaskChapter(int chapterId, TaskChapter& out) const {
    return copy_from(chapters, chapterId, out);
}

// An unknown id needs no test of its own: its record has an empty team list, and `take` answers
// false for that.
bool TaskModule::getChangedPetTeams(int changeFightId, std::vector<int>& out) const {
    return take(record_of(changeFights, changeFightId).enemy_teams_id, out);
}

// A map id of -1 means that the fight stays on its map. A caller can pass the current map in
// `out`: with 12 in it and -1 in the table, 12 remains and the result is false.
bool TaskModule::getChangedMapId(int changeFightId, int& out) const {
    const int mapId = record_of(changeFights, changeFightId).map_id;
    if (mapId != -1)
        out = mapId;
    return mapId != -1;
}

// Works like `getChangedPetTeams`: a row without missions and a missing row both end in false.
bool TaskModule::getSeekPersonMission(int seekPersonId, std::vector<int>& out) const {
    return take(record_of(seekPersons, seekPersonId).mission_ids, out);
}

// The results are string literals, so the caller may keep the pointer and must not free it.
const char* TaskModule::getStatePathId(TaskState state) {
    switch (state) {
    case TaskState::performed:
        return "TASK_STATE_PERFORMED";
    case TaskState::acceptable:
        return "TASK_STATE_ACCEPTABLE";
    case TaskState::completed:
        return "TASK_STATE_COMPLETED";
    case TaskState::unacceptable:
        return "TASK_STATE_UNACCEPTABLE";
    case TaskState::choice:
        return "TASK_STATE_CHOICE";
    case TaskState::handIn:
        return "TASK_STATE_HAND_IN";
    case TaskState::gotoPerformed:
        return "TASK_STATE_GOTO_PERFORMED";
    case TaskState::gotoCompleted:
        return "TASK_STATE_GOTO_COMPLETED";
    // A state added to `TaskState` ends up here until it gets a case of its own, so callers should
    // be ready for the empty key.
    default:
        return "";
    }
}

} // namespace qelvo
