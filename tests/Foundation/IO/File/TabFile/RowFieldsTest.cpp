/*
 * Checks how rows of a table become objects through a list that ties column names to members.
 * `fields` is built once and shared; read_rows looks up each column, fills a Pet per row and hands
 * it to a callback. Columns may stand in any order, be absent or be unknown to the list.
 */
#include "Foundation/IO/File/TabFile/RowFields.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <map>

using namespace qelvo;

namespace {

enum class Kind { Common, Rare };

// &Pet::id has the type int Base::*, so this base checks that col() accepts inherited members.
struct Base {
    int id = -1;
};

// Several defaults differ from zero, so a test can tell a member left alone from one filled with
// zero.
struct Pet : Base {
    std::string name = "nobody";
    float scale = 1;
    long long price = 0;
    Kind kind = Kind::Common;
    bool sold = true;
    engine::Point offset;
    std::vector<int> skills;
    std::vector<std::pair<int, int>> feed;
    int level = 0;
};

// The third argument of "scale" replaces the member's own default of 1 with 2, for empty cells and
// for absent columns. "power" has no member of its own: its function gets the row and column and
// stores 250 / 100 = 2 as the level.
const auto fields = RowFields<Pet>()
                        .col("id", &Pet::id)
                        .col("name", &Pet::name)
                        .col("scale", &Pet::scale, 2)
                        .col("price", &Pet::price)
                        .col("kind", &Pet::kind)
                        .col("sold", &Pet::sold)
                        .col("offset", &Pet::offset)
                        .col("skills", &Pet::skills)
                        .col("feed", &Pet::feed)
                        .col("power", [](Pet& pet, const TabRow& row, unsigned column) {
                            pet.level = row.getInt(column, 0) / 100;
                        });

std::map<int, Pet> pets_in(const char* text) {
    TabFile table;
    table.read(text);
    std::map<int, Pet> pets;
    // The callback may move from the object it gets. The key stays right, because moving leaves
    // the int id unchanged. Of rows with the same id, emplace keeps the first.
    read_rows(table, fields, [&](Pet& pet) { pets.emplace(pet.id, std::move(pet)); });
    return pets;
}

} // namespace

TEST(RowFields, columns_fill_their_members_in_any_order) {
    const Pet pet = pets_in("skills\tname\tid\tscale\tprice\tkind\tsold\toffset\tfeed\tpower\tunknown\n"
                            "3,4\tFoxling\t7\t0.5\t5000000000\t1\t0\t3.5,-2\t1,2;3\t250\tx\n")[7];
    EXPECT_EQ(pet.name, "Foxling");
    EXPECT_EQ(pet.scale, 0.5f);
    EXPECT_EQ(pet.price, 5000000000);
    EXPECT_EQ(pet.kind, Kind::Rare);
    EXPECT_FALSE(pet.sold);
    EXPECT_EQ(pet.offset, (engine::Point{3.5f, -2}));
    EXPECT_EQ(pet.skills, (std::vector{3, 4}));
    // The group "3" has no second number, which becomes 0.
    EXPECT_EQ(pet.feed, (std::vector<std::pair<int, int>>{{1, 2}, {3, 0}}));
    EXPECT_EQ(pet.level, 2);
}

TEST(RowFields, empty_cells_and_missing_columns_give_the_default) {
    // The first text has no other columns at all, the second has them with empty cells; both must
    // give the same pet.
    for (const char* text :
        {"id\n7\n", "id\tname\tscale\tprice\tkind\tsold\toffset\tskills\tfeed\n7\t\t\t\t\t\t\t\t\n"}) {
        const Pet pet = pets_in(text)[7];
        EXPECT_EQ(pet.name, "nobody");
        EXPECT_EQ(pet.scale, 2);
        EXPECT_TRUE(pet.sold);
        EXPECT_EQ(pet.offset, engine::Point());
    }
    // Without an id column the pet keeps the -1 of Base and is stored under that key.
    EXPECT_EQ(pets_in("name\nFoxling\n")[-1].name, "Foxling");
}

TEST(RowFields, a_missing_table_is_reported) {
    TempDir dir;
    engine::Files::instance().setSearchPaths({dir.path()});
    dir.write("pets.txt", "id\n7\n8\n");
    int count = 0;
    EXPECT_TRUE(read_rows(
        "pets.txt", fields, [&](Pet&) { ++count; }, LogPlace("NpcModule")));
    EXPECT_EQ(count, 2);

    // The logger is shared by all tests, so the level is switched on for this one call and off
    // again afterwards.
    Logger::getSingleton().addLevel(ERROR);
    testing::internal::CaptureStdout();
    EXPECT_FALSE(read_rows(
        "missing.txt", fields, [&](Pet&) { ++count; }, LogPlace("NpcModule", 172, "init")));
    Logger::getSingleton().removeLevel(ERROR);
    EXPECT_THAT(
        testing::internal::GetCapturedStdout(), testing::EndsWith(" NpcModule[172] init: assert failed\n"));
    EXPECT_EQ(count, 2);
}
