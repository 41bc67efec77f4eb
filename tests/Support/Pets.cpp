/*
 * Fills the game's modules with the pet, skill and buff tables of built content, and can replace
 * the script engine by a simple sum. The tables are loaded once for the process, while the search
 * paths and level limits are set again with each call. Failures are reported as test expectations,
 * so loading goes on after one and a single run can name several broken tables.
 */
#include "Support/Pets.h"

#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Scripts/ScriptCalculator.h"
#include "Core/Skill/BuffModule.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Logic/Client.h"
#include "Logic/Managers/Fights/BuffManager.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Logic/Managers/Pets/PetManualManager.h"
#include "Logic/Managers/Pets/TitleTypes.h"

#include <gtest/gtest.h>
#include <numeric>

namespace qelvo {

namespace {

// Adds the path to the failure message, since the expectation alone wouldn't tell which table is
// missing.
void open_table(TabFile& table, const std::string& path) {
    EXPECT_TRUE(table.open(path.c_str())) << path;
}

void load_once() {
    Client& client = Client::getSingleton();
    EXPECT_TRUE(client.dictionary.open("client/settings/dictionary.txt", 0, 2));

    SkillModule::SkillSettings skills;
    open_table(skills.active_skill_represents, "client/settings/represent/active_skill_represents.txt");
    open_table(skills.skills, "common/settings/skill/skills.txt");
    open_table(skills.character_fight, "common/settings/character/character_fight.txt");
    EXPECT_TRUE(client.skillModule.init(skills));

    TabFile buffs, buffRepresents;
    open_table(buffs, "common/settings/buff/buff.txt");
    EXPECT_TRUE(client.buffModule.init(buffs));
    open_table(buffRepresents, "client/settings/represent/buff_represents.txt");
    EXPECT_TRUE(client.buffManager.init(buffRepresents));

    NpcModule::NpcSettings pets;
    // Pairs each table with its file name without folder and extension: "npc_exp" becomes
    // "common/settings/npc/npc_exp.txt". A new table of that folder needs only another pair.
    const std::pair<TabFile*, const char*> tables[] = {{&pets.profession, "profession"},
        {&pets.npc_camp, "npc_camp"}, {&pets.growth_model, "growth_model"},
        {&pets.train_feed_type, "train_feed_type"}, {&pets.train_model, "train_model"},
        {&pets.npc_exp, "npc_exp"}, {&pets.pet_type_definition, "pet_type_definition"},
        {&pets.evolve_model, "evolve_model"}, {&pets.npc, "npc"}, {&pets.npc_foster, "npc_foster"}};
    for (const auto& [table, name] : tables)
        open_table(*table, "common/settings/npc/" + std::string(name) + ".txt");
    open_table(pets.npc_figure, "client/settings/represent/npc_figure.txt");
    open_table(pets.npc_starbar_bg, "client/settings/represent/npc_starbar_bg.txt");
    EXPECT_TRUE(pets.properties.open("common/settings/npc/npc.properties"));
    EXPECT_TRUE(client.npcModule.init(pets));

    TabFile exp, products;
    open_table(exp, "common/settings/npc/discharge_exp.txt");
    open_table(products, "common/settings/npc/discharge_product.txt");
    // Uses the properties opened for the pets above, so this has to come after them.
    EXPECT_TRUE(client.getNpcDischargeManager()->init(exp, products, pets.properties));
    EXPECT_TRUE(client.titleTypes.init());
    EXPECT_TRUE(client.petManualManager.init());
}

} // namespace

void load_pets(const std::string& content) {
    // Comes before the loading, which finds its files through these paths. A later call with other
    // content changes the paths but not the tables already loaded.
    engine::Files::instance().setSearchPaths({content});
    // The comma gives the static a value, as `load_once` returns nothing. It becomes true even if
    // expectations failed, so a later call doesn't try again.
    [[maybe_unused]] static const bool loaded = (load_once(), true);

    // Stands outside the static so that each call restores these limits, even if a test has
    // changed them.
    NpcSetting::getSingleton().max_npc_levels = {0, 40, 50, 60, 80, 100, 120};
}

// The first function accepts whatever script it is given, and the second ignores the function's
// name: arguments 3 and 4 give 7, and none give 0. Results are therefore predictable but say
// nothing about the game's real balance.
void add_up_formulas() {
    ScriptCalculator::getSingleton().setEngine({[](std::string_view) { return true; },
        [](const std::string&, std::span<const int> arguments) {
            return std::accumulate(arguments.begin(), arguments.end(), 0);
        }});
}

} // namespace qelvo
