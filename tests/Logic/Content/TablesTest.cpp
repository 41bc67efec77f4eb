/*
 * Checks the tables against each other, against the scripts and against the files they name. The
 * list of targets drives the test of references: the ids of each target are gathered first, then
 * the cells of each column that refers to it are split and looked up. A column that isn't listed
 * there goes unchecked, so a new one that holds ids needs an entry. The other tests read single
 * columns or search the raw text of the settings for names.
 */
#include "Content.h"
#include "Core/Represent/AlphaMaskManager.h"
#include "Engine/Files/Files.h"
#include "Foundation/TextFormat.h"
#include "Logic/Managers/Team/CharacterSkillManager.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

using namespace qelvo;

namespace {

/// A column that refers to rows of another table. Empty cells, 0 and -1 refer to nothing.
struct Reference {
    // The table is given by its path below the settings, without the ending.
    std::string table, column;
    // The stride within the list of a cell, whose first item is always an id. With 2, the cell
    // "11,1,12,3" has 11 and 12 looked up. With 3, two other numbers follow each id, and the items
    // 0, 3, 6 and so on count.
    size_t every = 1; // 2 where each id is followed by one number that is none, such as a count
};

/// Who refers to the rows of a table.
struct Target {
    // The column that defines the ids. Its values should be unique, except in the tables that the
    // test of references treats as having parts.
    Column ids;
    std::vector<Reference> references;
};

// Each entry starts with the table that owns the ids, followed by the columns that use them. A
// table may be on both sides and even refer to itself, as npc/npc does with evolve_next. The
// stride has to fit the layout of the cell: too small a one takes counts for ids and reports them,
// too large a one passes over ids without a word.
const Target targets[] = {
    {{"npc/npc", "type_id"},
        {{"npc/npc", "evolve_next"}, {"npc/npc", "evolve_feed"}, {"npc/npc", "train_next"},
            {"npc/evolve_model", "special_feed", 3}, {"npc/train_model", "feed", 2},
            {"npc/train_feed_type", "feed", 2}, {"npc/npc_foster", "npcTypeId"},
            {"npc/npc_foster", "trainTypeId"}, {"npc/discharge_exp", "exp_type_id"},
            {"npc/discharge_product", "type_id"}, {"npc/discharge_product", "base_npcs", 3},
            {"npc/discharge_product", "material_npcs", 3}, {"represent/title_types", "type_id"},
            {"ui/pet_manual", "base_type_id"}, {"ui/pet_manual", "evlove_type_ids"},
            {"character/character", "npc_type_id"}, {"vip/vip_exchange_pet", "npc_type_id"},
            {"vip/vip_gift_bag", "certain_pet", 2}, {"arena/arena_restriction", "show_npc"},
            {"carnival/carnival_award/carnival_award", "certain_pet", 3},
            {"reputation/reputation_box_reward", "certain_pet", 3}, {"task/task_reward", "certain_pet", 3},
            {"designation/designation", "npc_ids"}, {"mission/endless_floor", "enemies"},
            {"mission/endless_floor", "pet_id"}, {"mission/mission", "drop_out_pet_id"},
            {"mission/team", "enemy1_id"}, {"mission/team", "enemy2_id"}, {"mission/team", "enemy3_id"},
            {"mission/team", "enemy4_id"}, {"mission/team", "enemy5_id"}, {"mission/team", "enemy6_id"}}},
    {{"npc/npc_camp", "npc_camp"}, {{"npc/npc", "npc_camp"}}},
    {{"npc/profession", "profession"}, {{"npc/npc", "profession"}}},
    {{"npc/pet_type_definition", "pet_type"}, {{"npc/npc", "pet_type"}}},
    {{"npc/npc_exp", "exp_id"}, {{"npc/npc", "exp_model_id"}}},
    {{"npc/growth_model", "model_id"}, {{"npc/npc", "growth_model"}}},
    {{"npc/evolve_model", "id"}, {{"npc/npc", "evolve_model"}}},
    {{"npc/train_model", "id"}, {{"npc/npc", "train_model"}}},
    {{"npc/train_feed_type", "id"}, {{"npc/train_model", "feed_type"}}},
    {{"represent/npc_starbar_bg", "star_level"}, {{"npc/npc", "star_level"}}},
    {{"represent/npc_figure", "figure_id"}, {{"npc/npc", "figure_id"}}},
    {{"skill/skills", "skill_id"}, {{"npc/npc", "skills", 2}, {"npc/npc", "represent_skills"}}},
    {{"represent/active_skill_represents", "represent_id"}, {{"skill/skills", "represent_id"}}},
    {{"buff/buff", "buff_template_id"}, {{"skill/skills", "buff_ids"}}},
    {{"skill/character_skill_tree", "skill_id"},
        {{"skill/character_skill_tree", "rely_skills_id"}, {"skill/character_skill_pos", "skill_id"}}},

    {{"represent/animations", "animation_id"},
        {{"represent/npc_figure", "stand"}, {"represent/npc_figure", "move"},
            {"represent/npc_figure", "cast"}, {"represent/npc_figure", "cast2"},
            {"represent/npc_figure", "hit"}, {"represent/effects", "animation_id"},
            {"represent/active_skill_represents", "cast_animation_id"},
            {"represent/active_skill_represents", "bullet_animation_id"},
            {"represent/active_skill_represents", "hit_animation_id"},
            {"represent/buff_represents", "add_effect_id"}, {"represent/buff_represents", "active_effect_id"},
            {"carnival/carnival_enter", "animationID"}, {"incident/display_action", "animation_id", 2},
            {"mission/effect/detail_map_simple_effect", "animation_id"},
            {"mission/effect/map_wave_effect", "animation_id"}}},
    {{"represent/particles", "particle_id"},
        {{"represent/effects", "particle_id"}, {"represent/npc_figure", "particle_id"},
            {"mission/effect/detail_map_simple_effect", "particle_id"}}},
    {{"represent/effects", "effect_id"},
        {{"represent/active_skill_represents", "cast_effect_id"},
            {"represent/active_skill_represents", "bullet_effect_id"},
            {"represent/active_skill_represents", "hit_effect_id"},
            {"represent/active_skill_represents", "rampage_effect_id"}, {"fight/maps", "weather"},
            {"incident/display_action", "effect_id"}}},
    {{"represent/shake", "shake_id"}, {{"represent/effects", "shake_id"}}},
    {{"represent/sounds", "sound_id"},
        {{"represent/effects", "sound_id"}, {"represent/active_skill_represents", "cast_sound_id"},
            {"represent/active_skill_represents", "hit_sound_id"}, {"incident/display_action", "sound_id"},
            {"carnival/sign/sign", "click_sound_id"}, {"ui/windows", "open_sound"},
            {"ui/windows", "close_sound"}}},
    {{"represent/music", "music_id"}, {{"fight/maps", "music_id"}, {"plot/dialog", "music_id"}}},
    {{"fight/maps", "map_id"}, {{"mission/mission", "map_id"}, {"incident/incident_fight_team", "map_id"},
                                   {"legion_war/legion", "map_id"}, {"task/change_fight_team", "map_id"}}},

    {{"ui/windows", "wndname"}, {{"carnival/daily_carnival_jump", "wnd_name"}, {"guide/guide", "name"},
                                    {"hint/hint", "window_name"}, {"function/function", "ui_name"}}},
    {{"ui/image_path", "key"}, {{"npc/npc_camp", "icon_path_key"}, {"task/task_type", "icon_path_key"},
                                   {"task/task_difficulty", "icon_path_key"}}},
    {{"function/function", "function_id"},
        {{"hint/hint", "lock_function_id"}, {"carnival/daily_carnival/daily_carnival", "lock_id"},
            {"task/task_reward", "unlock_funcs"}}},

    {{"mission/mission", "mission_id"},
        {{"mission/phase", "mission_id"}, {"mission/star", "mission_id"}, {"mission/star", "next_mission_id"},
            {"task/accomplish_condition", "exclusive_mission_ids"},
            {"task/accomplish_condition", "task_mission_ids"}, {"task/seek_person", "mission_ids"},
            {"task/task_reward", "unlock_mission_id"}, {"trigger/trigger_mission", "mission", 2}}},
    {{"reward/reward", "reward_id"}, {{"mission/star", "star_reward"}}},
    {{"mission/team", "team_id"}, {{"mission/phase", "team_id"}, {"mission/mission", "reserve_team_id"},
                                      {"task/change_fight_team", "enemy_teams_id"}}},
    {{"mission/mission_buff", "buff_id"},
        {{"mission/mission", "buff_id"}, {"task/task_reward", "mission_buff_id"}}},
    {{"task/task", "id"}, {{"task/task", "relyon_task_id"}, {"mission/mission", "rely_on_task_ongoing"},
                              {"task/make_choice", "task_id"}, {"trigger/props", "task_id"}}},
    {{"task/task_chapter", "chapter_id"},
        {{"task/task", "accept_chapter_id"}, {"task/task", "accomplish_chapter_id"}}},
    {{"task/task_accept_time", "id"}, {{"task/task", "accept_time_id"}}},
    {{"task/task_difficulty", "id"}, {{"task/task", "difficulty_id"}}},
    {{"task/task_type", "id"}, {{"task/task_book", "type"}}},
    {{"task/task_book", "id"}, {{"task/task", "book_id"}}},
    {{"task/accept_condition", "id"}, {{"task/task", "accept_condition_id"}}},
    {{"task/accomplish_condition", "id"}, {{"task/task", "accomplish_condition_id"}}},
    {{"task/task_reward", "id"}, {{"task/task", "accept_reward_id"}, {"task/task", "accomplish_reward_id"}}},
    {{"plot/speaker", "speaker_id"},
        {{"plot/dialog", "speaker_id_left"}, {"plot/dialog", "speaker_id_right"},
            {"task/make_choice", "speaker_id"}, {"incident/select_action", "speaker_id"},
            {"incident/submit_action", "speaker_id"}}},
    {{"incident/incident_step", "step_id"}, {{"incident/incident", "begin_step_id"}}},

    {{"carnival/carnival_award/carnival_award", "carnival_award_id"},
        {{"carnival/daily_carnival/daily_carnival_box", "carnival_award_id"},
            {"carnival/new_server_carnival/hero_level_carnival_award", "carnival_award_id"},
            {"carnival/sign/sign", "box_carnival_award_id"}}},
    {{"reputation/reputation_box_reward", "box_reward_id"}, {{"reputation/reputation_box", "box_reward_id"}}},
    {{"designation/designation_condition", "id"},
        {{"designation/designation", "acquire_condition_ids"},
            {"designation/special_effect", "unlock_condition_ids"}}},
    {{"designation/special_effect", "id"}, {{"designation/designation", "special_effect_ids"}}},
};

} // namespace

using Tables = ContentTest;

// One tab too many or too few moves all cells behind it: 50 XP become 50 diamonds.
TEST_F(Tables, every_row_has_a_cell_for_each_column) {
    // Counts the tables that were read, so that the test can't pass on folders without any.
    int tables = 0;
    for (const char* settings : {"/common/settings", "/client/settings"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder() + settings)) {
            // Other files may lie among the settings and are passed over.
            if (entry.path().extension() != ".txt")
                continue;
            ++tables;
            std::ifstream file(entry.path());
            std::string header, row;
            std::getline(file, header);
            // The header sets the measure. Only tabs are counted, so empty cells count as cells,
            // and the end of the line makes no difference. Three tabs make four columns, hence the
            // + 1 in the message.
            const auto tabs = std::ranges::count(header, '\t');
            for (int line = 2; std::getline(file, row); ++line)
                if (const auto found = std::ranges::count(row, '\t');
                    found != tabs && !row.empty() && row != "\r")
                    ADD_FAILURE_AT(("content" / entry.path().lexically_relative(folder())).c_str(), line)
                        << found + 1 << " cells, but " << tabs + 1 << " columns";
        }
    EXPECT_GT(tables, 0);
}

TEST_F(Tables, every_row_that_one_refers_to_exists) {
    for (const Target& target : targets) {
        const std::string& table = target.ids.table;
        // An effect has a row for each of its parts, a function one for each button that it locks, a reward
        // one for each thing that it brings.
        const bool hasParts =
            table == "represent/effects" || table == "function/function" || table == "reward/reward";
        // Ids are kept as text and compared as such, so "07" in a cell doesn't find the row "7".
        std::set<std::string> known;
        forEachCell(target.ids, [&](const std::string& id, const TabRow& row) {
            // The insert has to come first in the condition, because it must happen for each row,
            // also where the table has parts. Its second value is false if the id was there
            // before.
            if (!known.insert(id).second && !hasParts)
                report(table, row, "another row has this " + target.ids.name + ", too");
        });
        // Added only after the table's own ids, or a row with the id 0 would be reported as a
        // second one.
        known.insert({"0", "-1"});

        // The cell is taken by value, as it is changed below.
        for (const Reference& reference : target.references)
            forEachCell({reference.table, reference.column}, [&](std::string cell, const TabRow& row) {
                // Both signs separate, so "5,2;7,1" becomes "5,2,7,1", and a stride of 2 then
                // finds 5 and 7.
                std::ranges::replace(cell, ';', ',');
                std::stringstream list(cell);
                std::string id;
                // An empty cell gives no item at all and so refers to nothing, and a comma at the
                // very end adds none. An empty item in between, as in "5,,7", does count and is
                // reported if the stride meets it.
                for (size_t i = 0; std::getline(list, id, ','); ++i)
                    if (i % reference.every == 0 && !known.contains(id))
                        report(reference.table, row,
                            reference.column + " names '" + id + "', which " + table + ".txt lacks");
            });
    }
}

TEST_F(Tables, every_formula_that_one_names_is_in_a_script) {
    const std::string skills = "skill/character_skill_tree";
    // Columns whose cells name a function of the scripts, with or without arguments behind it.
    const Column columns[] = {{skills, "cost_sp_func"}, {skills, "cost_coin_func"}, {skills, "fight_func"},
        {"designation/designation", "base_fight_func"}, {"designation/special_effect", "effect_fight_func"},
        {"buff/buff", "before_fight"}};
    const std::set<std::string> functions = scriptFunctions();
    for (const Column& column : columns)
        for (const std::string& cell : cellsOf(column))
            EXPECT_TRUE(cell.empty() || functions.contains(cell.substr(0, cell.find('(')))) << cell;

    // These names stand in no cell, as they are built from the id: skill 7 needs
    // calc_skill_effect_7. The contract skill is the one that may go without.
    open(skills).forEach([&](TabRow& row) {
        const int id = row.getInt("skill_id", 0);
        const std::string effect = text_format("calc_skill_effect_%d", id);
        EXPECT_TRUE(id == CharacterSkillManager::contractSkill || functions.contains(effect)) << effect;
    });
}

// Look-ups find no other keys.
TEST_F(Tables, keys_are_sorted_and_hold_only_letters_and_underscores) {
    for (const char* table : {"dictionary", "ui/image_path"}) {
        std::string last;
        // Goes through the keys in the order of their rows, as each is compared with the one
        // before it.
        for (const std::string& key : cellsOf({table, "key"})) {
            EXPECT_EQ(key.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz_"),
                std::string::npos)
                << table << ": " << key;
            // Strictly less, so a key that occurs twice fails, and so does an empty one in the
            // first row. The order is that of the character codes, capitals before the underscore
            // and that before small letters: SHOPS comes before SHOP_BUY, since S is 83 and _ is
            // 95.
            EXPECT_LT(last, key) << table;
            last = key;
        }
    }
}

TEST_F(Tables, every_text_key_in_one_has_a_text) {
    // A key with an empty text would pass the look-up below, so it is caught here.
    open("dictionary").forEach([](TabRow& row) {
        EXPECT_STRNE(row.getString("text", ""), "") << row.getString("key", "");
    });
    // The star lets "@Str{}" match as well, with an empty name that has to be found among the keys
    // like any other.
    expectKnown(mentions(folder(), "@Str{", R"(@Str\{(\w*))"), valuesOf({"dictionary", "key"}));
}

TEST_F(Tables, every_file_that_one_names_is_there) {
    const engine::Files& files = engine::Files::instance();
    // A path starts with client/ or common/ and ends at a tab, a comma or a semicolon, so a cell
    // with several paths gives one name for each.
    for (const char* settings : {"/common/settings", "/client/settings"})
        for (const auto& [table, name] :
            mentions(folder() + settings, "/", R"(((?:client|common)/[^\t,;]+))")) {
            // A name with a conversion in it stands for several pictures, counted from 1. The maps' tiles
            // have three.
            if (std::ranges::count(name, '%') > 2)
                continue;
            // "pic_%d.png" is looked up as pic_1.png. Only the first picture of a series is asked
            // for, and a gap further on isn't noticed. There are just two arguments, which is why
            // names with more than two conversions are left out above.
            std::string file = text_format(name, 1, 1);
            // The path goes through the mask manager before it is looked up, while the message
            // gives the name as the table has it.
            AlphaMaskManager::getSingleton().changePath(file);
            if (!files.exists(file))
                ADD_FAILURE() << table << " names " << name << ", which is missing";
        }

    // The second kind of name is a picture within a sheet, written as "icon.png,sheet.json". The
    // sheet's frames must have an entry with the picture's name.
    for (const auto& [table, name] :
        mentions(folder() + "/client/settings", ".png,", R"((\w+\.png,\S+\.json))")) {
        // The pattern demands a comma, so there always is one.
        const size_t comma = name.find(',');
        EXPECT_TRUE(files.readJson(name.substr(comma + 1))["frames"].contains(name.substr(0, comma)))
            << table << ": " << name;
    }
}
