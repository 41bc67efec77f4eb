/*
 * Checks the rows of the pet tables in two ways: as plain cells, compared with the ids of other
 * tables, and as real pets that the game's own rules create and judge. The fixture's constructor
 * loads the formulas and the pets before each test, and the tests that create pets or look up
 * their types build on that. Type ids are compared as text where they come from valuesOf, and as
 * numbers where a row is read with getInt or getInts.
 */
#include "Content.h"
#include "Core/Npc/Npc.h"
#include "Core/Npc/NpcModule.h"
#include "Core/Npc/NpcSetting.h"
#include "Logic/Client.h"
#include "Logic/Managers/Pets/NpcDischargeManager.h"
#include "Support/Pets.h"

#include <gmock/gmock.h>
#include <map>

using namespace qelvo;

class PetContentTest : public ContentTest {
protected:
    PetContentTest() {
        add_up_formulas();
        load_pets(folder());
    }
};

// The sets are sorted and compared as a whole, so a kind that is new fails just as one that has
// vanished. The fallback -1 stands in none of the lists and fails, too.
TEST_F(PetContentTest, pets_of_every_sort_exist) {
    std::map<std::string, std::set<int>> found;
    open("npc/npc").forEach([&](TabRow& row) {
        for (const char* column : {"npc_camp", "profession", "star_level", "pet_type"})
            found[column].insert(row.getInt(column, -1));
    });
    using testing::ElementsAre;
    EXPECT_THAT(found["npc_camp"], ElementsAre(0, 1, 2, 3));
    EXPECT_THAT(found["profession"], ElementsAre(1, 2, 3));
    EXPECT_THAT(found["star_level"], ElementsAre(1, 2, 3, 4, 5, 6));
    EXPECT_THAT(found["pet_type"], ElementsAre(0, 1, 2, 3, 4, 5));
}

// Messages put a number or a word right behind it, as in "Jelly x2". Nobody wins heroes.
TEST_F(PetContentTest, the_name_of_each_pet_ends_in_a_blank) {
    // Title types hold the ids of the heroes, whose names are exempt from the blank.
    const std::set<std::string> heroes = valuesOf({"represent/title_types", "type_id"});
    forEachCell({"npc/npc", "name"}, [&heroes](const std::string& name, const TabRow& row) {
        if (!name.ends_with(' ') && !heroes.contains(row.getString("type_id", "")))
            report("npc/npc", row, "the name '" + name + "' has to end in a blank");
    });
}

TEST_F(PetContentTest, every_form_has_its_page_and_a_grown_one_its_price) {
    const std::set<std::string> discharged = valuesOf({"npc/discharge_product", "type_id"});
    std::set<int> listed;
    open("ui/pet_manual").forEach([&listed](const TabRow& row) {
        for (const int form : row.getInts("evlove_type_ids"))
            listed.insert(form);
    });
    // An empty cell or 0 means that the pet has no further form. These have to be sorted out
    // first, since std::stoi throws on an empty cell.
    forEachCell({"npc/npc", "evolve_next"}, [&](const std::string& next, const TabRow& row) {
        if (next.empty() || next == "0")
            return;
        // The manual must list both ends of the step. If 101 becomes 102, a page with 102 alone is
        // not enough.
        if (!listed.contains(row.getInt("type_id", 0)) || !listed.contains(std::stoi(next)))
            report("npc/npc", row, "pet_manual.txt lacks it or its next form");
        if (!discharged.contains(next))
            report("npc/npc", row, "discharge_product.txt lacks its next form");
    });
}

// Without one it vanishes for a moment.
TEST_F(PetContentTest, every_figure_has_all_its_clips) {
    for (const char* clip : {"stand", "move", "cast", "cast2", "hit"})
        forEachCell({"represent/npc_figure", clip}, [clip](const std::string& id, const TabRow& row) {
            if (id.empty() || id == "0")
                report("represent/npc_figure", row, std::string("it has no ") + clip);
        });
}

// The bag has to hold them.
TEST_F(PetContentTest, a_grown_pet_that_is_given_up_comes_back_as_few_others) {
    // Each pet is taken at the level cap of its stars. Types that can't follow, or that have no
    // discharge product, are passed over.
    Client& client = Client::getSingleton();
    open("npc/npc").forEach([&](TabRow& row) {
        const int level = NpcSetting::getSingleton().levelCap(row.getInt("star_level", 0));
        const auto pet = client.npcModule.createNpc(1, row.getInt("type_id", 0), level, 0);
        DischargeProduct product;
        if (!client.npcModule.isCanFollow(pet) ||
            !client.getNpcDischargeManager()->getDisCharge(pet, product))
            return;
        int count = 0;
        // All kinds add up: two of one pet and three of another are 5 towards the limit of 35.
        for (const auto& back : product.npcs)
            count += back.count;
        EXPECT_LE(count, 35) << pet->getName();
    });
}

// An evolved pet must be worth its sacrifices, and fostering must lead where the book of trees says.
TEST_F(PetContentTest, growing_pays) {
    const NpcModule& rules = Client::getSingleton().npcModule;
    open("npc/npc").forEach([&](TabRow& row) {
        const auto pet = rules.createNpc(1, row.getInt("type_id", 0), 10, 0);
        // Both forms are created at level 10, so that only the type makes the difference. Equal
        // fight points are reported as well, and a next id of 0 or less means that there is none.
        for (const int next : {pet->getType().evolve_next, pet->getType().train_next})
            if (next > 0 && rules.createNpc(1, next, 10, 0)->getFightPoint() <= pet->getFightPoint())
                report("npc/npc", row, "it becomes " + std::to_string(next) + ", which is no stronger");
    });
    open("npc/npc_foster").forEach([&](TabRow& row) {
        const int from = row.getInt("trainTypeId", 0);
        if (from == -1)
            return;
        // A type is fostered into one other only, so the second way of a fork is that of its last form.
        const NpcType *young = &rules.getNpcTypeById(from), *last = young;
        std::set<const NpcType*> seen; // the table may lead in a circle
        // If A becomes B and B becomes C, this ends at C. If B leads back to A, the second insert
        // of A fails and ends the loop.
        while (last->evolve_next > 0 && seen.insert(last).second)
            last = &rules.getNpcTypeById(last->evolve_next);
        // A type that doesn't evolve is its own last form, so both choices are the same then.
        EXPECT_THAT(row.getInt("npcTypeId", 0), testing::AnyOf(young->train_next, last->train_next)) << from;
    });
}
