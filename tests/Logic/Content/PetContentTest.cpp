#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Core/Represent/AlphaMaskManager.h"
#include "Core/Skill/SkillModule.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/TextFormat.h"
#include "Logic/Client.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Support/Pets.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <sstream>

using namespace qelvo;

namespace {

const std::string npc = "common/settings/npc/", represent = "client/settings/represent/";

/// Where a table's ids are: `skills.skill_id`.
struct Ids {
    std::string file, column;
};

/// A column whose numbers are ids of another table. `every` tells which numbers of a list or group are; 1
/// all.
struct Link {
    std::string file, column;
    Ids to;
    size_t every = 1;
    std::set<int> none = {}; // numbers that stand for nothing
};

class PetContentTest : public testing::Test {
protected:
    PetContentTest() {
        add_up_formulas();
        load_pets();
    }

    static TabFile open(const std::string& path) {
        TabFile table;
        EXPECT_TRUE(table.open(path.c_str())) << path;
        return table;
    }

    static std::set<int> idsIn(const Ids& ids) {
        std::set<int> found;
        const TabFile table = open(ids.file);
        EXPECT_GE(table.getColumnIndex(ids.column.c_str()), 0) << ids.file << ' ' << ids.column;
        table.forEach([&](TabRow& row) {
            EXPECT_TRUE(found.insert(row.getInt(ids.column, -1)).second)
                << ids.file << " has twice: " << row.getInt(ids.column, -1);
        });
        return found;
    }
};

/// Visits what stands between `start` and one of the characters `end`, in all tables.
void for_each_mention(const std::string& start, const char* end,
    const std::function<void(const std::string& path, const std::string& name)>& visit) {
    for (const char* folder : {"common", "client"}) {
        const std::filesystem::path root = SOURCE_DIR "/content/" + std::string(folder);
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root)) {
            if (entry.path().extension() != ".txt")
                continue;
            std::stringstream stream;
            stream << std::ifstream(entry.path()).rdbuf();
            const std::string text = stream.str();
            for (size_t at = text.find(start); at != std::string::npos; at = text.find(start, at + 1)) {
                const size_t from = at + start.size();
                visit(entry.path(), text.substr(from, text.find_first_of(end, from) - from));
            }
        }
    }
}

} // namespace

TEST_F(PetContentTest, every_id_that_a_table_refers_to_exists) {
    const Ids types{npc + "npc.txt", "type_id"}, skills{"common/settings/skill/skills.txt", "skill_id"},
        animations{represent + "animations.txt", "animation_id"}, feeds{npc + "train_feed_type.txt", "id"},
        represents{represent + "active_skill_represents.txt", "represent_id"};
    const Link links[] = {
        {types.file, "npc_camp", {npc + "npc_camp.txt", "npc_camp"}},
        {types.file, "profession", {npc + "profession.txt", "profession"}},
        {types.file, "pet_type", {npc + "pet_type_definition.txt", "pet_type"}},
        {types.file, "exp_model_id", {npc + "npc_exp.txt", "exp_id"}},
        {types.file, "growth_model", {npc + "growth_model.txt", "model_id"}},
        {types.file, "evolve_model", {npc + "evolve_model.txt", "id"}},
        {types.file, "star_level", {represent + "npc_starbar_bg.txt", "star_level"}},
        {types.file, "figure_id", {represent + "npc_figure.txt", "figure_id"}},
        {types.file, "evolve_next", types, 1, {0}},
        {types.file, "evolve_feed", types, 1, {-1}},
        {types.file, "train_next", types, 1, {0}},
        {types.file, "train_model", {npc + "train_model.txt", "id"}, 1, {0}},
        {types.file, "skills", skills, 2},
        {types.file, "represent_skills", skills},
        {skills.file, "represent_id", represents},
        {skills.file, "buff_ids", {"common/settings/buff/buff.txt", "buff_template_id"}},
        {npc + "evolve_model.txt", "special_feed", types, 3},
        {npc + "train_model.txt", "feed", types, 2},
        {npc + "train_model.txt", "feed_type", feeds},
        {feeds.file, "feed", types, 2},
        {npc + "npc_foster.txt", "npcTypeId", types},
        {npc + "npc_foster.txt", "trainTypeId", types, 1, {-1}},
        {npc + "discharge_exp.txt", "exp_type_id", types},
        {npc + "discharge_product.txt", "type_id", types},
        {npc + "discharge_product.txt", "base_npcs", types, 3},
        {npc + "discharge_product.txt", "material_npcs", types, 3},
        {represent + "title_types.txt", "type_id", types},
        {"client/settings/ui/pet_manual.txt", "base_type_id", types},
        {"client/settings/ui/pet_manual.txt", "evlove_type_ids", types},
        {represent + "npc_figure.txt", "stand", animations},
        {represent + "npc_figure.txt", "move", animations},
        {represent + "npc_figure.txt", "cast", animations},
        {represent + "npc_figure.txt", "cast2", animations},
        {represent + "npc_figure.txt", "hit", animations},
    };
    for (const Link& link : links) {
        const std::set<int> known = idsIn(link.to);
        const TabFile table = open(link.file);
        ASSERT_GE(table.getColumnIndex(link.column.c_str()), 0) << link.file << ' ' << link.column;
        table.forEach([&](TabRow& row) {
            std::string cell = row.getString(link.column, "");
            std::ranges::replace(cell, ';', ',');
            std::stringstream numbers(cell);
            std::string number;
            for (size_t i = 0; std::getline(numbers, number, ','); ++i) {
                const int id = std::stoi(number);
                if (i % link.every == 0 && !link.none.contains(id)) {
                    EXPECT_TRUE(known.contains(id)) << link.file << ' ' << link.column << ": " << id;
                }
            }
        });
    }
}

// Look-ups find no other keys.
TEST_F(PetContentTest, keys_are_sorted_and_hold_only_letters_and_underscores) {
    for (const char* path : {"client/settings/dictionary.txt", "client/settings/ui/image_path.txt"}) {
        std::string last;
        open(path).forEach([&](TabRow& row) {
            const std::string key = row.getString(0, "");
            EXPECT_EQ(key.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz_"),
                std::string::npos)
                << path << ": " << key;
            EXPECT_LT(last, key) << path;
            last = key;
        });
    }
}

TEST_F(PetContentTest, every_text_key_in_a_table_has_a_text) {
    std::set<std::string> known;
    open("client/settings/dictionary.txt").forEach([&](TabRow& row) {
        EXPECT_STRNE(row.getString(2, ""), "") << row.getString(0, "");
        known.insert(row.getString(0, ""));
    });
    for_each_mention("@Str{", "}", [&](const std::string& path, const std::string& key) {
        EXPECT_TRUE(known.contains(key)) << path << ": " << key;
    });
}

TEST_F(PetContentTest, every_picture_that_a_table_names_is_there) {
    const engine::Files& files = engine::Files::instance();
    for_each_mention("client/images/", "\t\n", [&](const std::string& path, const std::string& name) {
        // A name with a conversion in it stands for several pictures, counted from 1. The maps' tiles have
        // three.
        if (std::ranges::count(name, '%') > 2)
            return;
        std::string file = "client/images/" + text_format(name, 1, 1);
        AlphaMaskManager::getSingleton().changePath(file);
        EXPECT_TRUE(files.exists(file)) << path << ": " << name;
    });
    open("client/settings/ui/image_path.txt").forEach([&](TabRow& row) {
        const std::string path = row.getString(1, "");
        if (const size_t comma = path.find(','); comma != std::string::npos) {
            EXPECT_TRUE(files.readJson(path.substr(comma + 1))["frames"].contains(path.substr(0, comma)))
                << path;
        }
    });
    open("common/settings/npc/npc_camp.txt").forEach([&](TabRow& row) {
        const std::string key = row.getString("icon_path_key", "");
        bool found = false;
        open("client/settings/ui/image_path.txt").forEach([&](TabRow& image) {
            found |= image.getString(0, "") == key;
        });
        EXPECT_TRUE(found) << key;
    });
}

TEST_F(PetContentTest, pets_of_every_sort_exist) {
    std::map<std::string, std::set<int>> found;
    open(npc + "npc.txt").forEach([&](TabRow& row) {
        for (const char* column : {"npc_camp", "profession", "star_level", "pet_type"})
            found[column].insert(row.getInt(column, -1));
    });
    using testing::ElementsAre;
    EXPECT_THAT(found["npc_camp"], ElementsAre(0, 1, 2, 3));
    EXPECT_THAT(found["profession"], ElementsAre(1, 2, 3));
    EXPECT_THAT(found["star_level"], ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(found["pet_type"], ElementsAre(0, 1, 2, 3, 4, 5));
}

// The bag has to hold them.
TEST_F(PetContentTest, a_grown_pet_that_is_given_up_comes_back_as_few_others) {
    Client& client = Client::getSingleton();
    open(npc + "npc.txt").forEach([&](TabRow& row) {
        const int level = NpcSetting::getSingleton().levelCap(row.getInt("star_level", 0));
        const auto pet = client.npcModule.createNpc(1, row.getInt("type_id", 0), level, 0);
        DischargeProduct product;
        if (!client.npcModule.isCanFollow(pet) ||
            !client.getNpcDischargeManager()->getDisCharge(pet, product))
            return;
        int count = 0;
        for (const auto& back : product.npcs)
            count += back.count;
        EXPECT_LE(count, 35) << pet->getName();
    });
}

// An evolved pet must be worth its sacrifices, and fostering must lead where the book of trees says.
TEST_F(PetContentTest, growing_pays) {
    const NpcModule& rules = Client::getSingleton().npcModule;
    open(npc + "npc.txt").forEach([&](TabRow& row) {
        const auto pet = rules.createNpc(1, row.getInt("type_id", 0), 10, 0);
        for (const int next : {pet->getType().evolve_next, pet->getType().train_next})
            if (next > 0) {
                EXPECT_GT(rules.createNpc(1, next, 10, 0)->getFightPoint(), pet->getFightPoint()) << next;
            }
    });
    open(npc + "npc_foster.txt").forEach([&](TabRow& row) {
        const int from = row.getInt("trainTypeId", 0);
        if (from == -1)
            return;
        // A type is fostered into one other only, so the second way of a fork is that of its last form.
        const NpcType *young = &rules.getNpcTypeById(from), *last = young;
        while (last->evolve_next > 0)
            last = &rules.getNpcTypeById(last->evolve_next);
        EXPECT_THAT(row.getInt("npcTypeId", 0), testing::AnyOf(young->train_next, last->train_next)) << from;
    });
}
