/*
 * Checks the parser for tab-separated tables and the conversion of cells to numbers, texts and
 * lists. The first line names the columns and the following lines become rows, so row 0 is the
 * second line. Getters distinguish two cases throughout: an empty cell or absent column gives the
 * caller's default, while a cell with unreadable content gives 0 or false. Rows point into data
 * that copies of a table share.
 */
#include "Foundation/IO/File/TabFile/TabFile.h"

#include "Engine/Files/Files.h"
#include "Foundation/Log.h"
#include "Support/Files/TempDir.h"

#include <climits>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo;
using testing::HasSubstr;

namespace {

TabFile table(std::string text) {
    TabFile table;
    EXPECT_TRUE(table.read(std::move(text)));
    return table;
}

// Returns what the logger prints while `run` is at work. The levels belong to a shared logger, so
// they are removed again to keep later tests quiet.
template<class Run> std::string logged(Run run) {
    Logger::getSingleton().addLevel(ERROR | WARN);
    testing::internal::CaptureStdout();
    run();
    Logger::getSingleton().removeLevel(ERROR | WARN);
    return testing::internal::GetCapturedStdout();
}

} // namespace

TEST(TabFile, lines_become_rows_and_tabs_part_cells) {
    // toString() ends every cell with a tab, so missing cells show as extra tabs. Blank lines
    // vanish, but a line of tabs is a row; only the header may be blank. Short rows are filled up
    // and surplus cells dropped. A backslash before the letter n or before an inner line break
    // puts a carriage return and line feed into the cell, so that row goes on. A second column of
    // the same name loses its name.
    const std::pair<std::string, std::string> cases[] = {
        {"a\tb\n1\t2\n3\t4", "a\tb\t\n1\t2\t\n3\t4\t\n"},
        {"a\tb\r\n1\t2\r\n", "a\tb\t\n1\t2\t\n"},
        {"a\tb\r1\t2\r\r3\t4\r", "a\tb\t\n1\t2\t\n3\t4\t\n"},
        {"a\tb\n\n\n1\t2\n\r\n3\t4\n\n", "a\tb\t\n1\t2\t\n3\t4\t\n"},
        {"a\tb\n\t2\n1\t\n\t\n", "a\tb\t\n\t2\t\n1\t\t\n\t\t\n"},
        {"a\tb\tc\n1\n2\t3\n", "a\tb\tc\t\n1\t\t\t\n2\t3\t\t\n"},
        {"a\n1\t2\t3\n4\n", "a\t\n1\t\n4\t\n"},
        {"a\nx\\ny\\\\n\\t\\\n", "a\t\nx\r\ny\\\r\n\\t\\\t\n"},
        {"id\tid\n1\t2\n", "id\t\t\n1\t2\t\n"},
        {"\n1\n", "\t\n1\t\n"},
        {"a\tb", "a\tb\t\n"},
        {"\xEF\xBB\xBF"
         "a\n1\n",
            "a\t\n1\t\n"},
        {"\xEF\xBB\xBF", "\xEF\xBB\xBF\t\n"},
    };
    for (const auto& [text, cells] : cases)
        EXPECT_EQ(table(text).toString(), cells) << text;
}

TEST(TabFile, cells_of_any_length_are_found) {
    std::string text = "a\tb\tc\n", cells = "a\tb\tc\t\n";
    // The three lengths repeat at different intervals, so tabs and line ends fall on many
    // different positions. For i = 30 the cells have 2, 150 % 131 = 19 and 30 + 1 characters. The
    // byte 8A is a line feed with the high bit set and must not be taken for one.
    for (int i = 0; i < 300; ++i) {
        const std::string row = std::string(i % 7, 'x') + '\t' + std::string(i * 5 % 131, 'y') + '\t' +
                                std::string(i % 67, '\x8A');
        text += row + "z\r\n";
        cells += row + "z\t\n";
    }
    EXPECT_EQ(table(text).toString(), cells);
}

TEST(TabFile, only_text_files_with_content_open) {
    TempDir dir;
    engine::Files::instance().setSearchPaths({dir.path()});
    dir.write("pets.txt", "id\n7\n");
    dir.write("pets.csv", "id\n7\n");
    dir.write("empty.txt", "");

    TabFile pets;
    EXPECT_TRUE(pets.open("pets.txt"));
    EXPECT_EQ(pets.getRow(0).getInt("id", 0), 7);
    // The object still holds a good table at the start, so each failed open must also empty it.
    // The keyed tables keep their old content instead.
    for (const char* path : {"pets.csv", "empty.txt", "missing.txt"}) {
        EXPECT_FALSE(pets.open(path));
        EXPECT_EQ(pets.getRowSize(), 0u);
        EXPECT_TRUE(pets.getRow(0).isNullRow());
    }
}

TEST(TabFile, rows_live_as_long_as_any_copy_of_the_table) {
    TabFile first = table("name\nFoxling\n");
    TabFile second = first;
    const TabRow row = first.getRow(0);
    // `second` still shares the old data, so the row taken from `first` stays readable after this
    // assignment.
    first = table("name\nOther\n");
    EXPECT_STREQ(row.getString("name", ""), "Foxling");
}

TEST(TabFile, what_is_out_of_range_reads_as_empty_and_is_logged) {
    const TabFile pets = table("id\tname\n1\tFoxling\n");
    const TabRow row = pets.getRow(0), none = pets.getRow(1);
    EXPECT_FALSE(row.isNullRow());
    EXPECT_TRUE(none.isNullRow());
    EXPECT_EQ(none.getInt("id", 7), 7);
    EXPECT_EQ(none.getInts(0), std::vector<int>());

    // Indexes out of range are logged, since they point to a mistake in the caller. An unknown
    // column name is not, as the last line of this test shows.
    EXPECT_THAT(logged([&] { pets.getRow(1); }), HasSubstr("TextTabFile["));
    EXPECT_THAT(logged([&] { pets.getRow(1); }), HasSubstr("out of range, rowSize : 1\n"));
    EXPECT_THAT(logged([&] { EXPECT_EQ(row.getInt(2, 7), 7); }), HasSubstr("out of range, columnSize : 2\n"));
    EXPECT_THAT(logged([&] { pets.getColumnName(2); }), HasSubstr("out of range, columnSize : 2\n"));
    // The row number in the message counts from 0 after the header, so row 1 is the third line.
    EXPECT_THAT(logged([] { table("a\tb\n1\t2\n1\t2\t3\n"); }),
        HasSubstr("readRows: row 1 : column size out of range 2\n"));
    EXPECT_EQ(logged([&] { EXPECT_EQ(row.getInt("level", 7), 7); }), "");
}

TEST(TabRow, whole_numbers_are_read_as_far_as_they_go) {
    // Reading stops at the first character that doesn't fit, and the colon and slash are the ASCII
    // neighbours of 9 and 0. Values too large for the type stop at its limit: -2147483649 is
    // INT_MIN as an int but exact in 64 bits. Only the empty cell gives the default 5.
    const std::tuple<const char*, int, long long> cases[] = {
        {"0", 0, 0},
        {"7", 7, 7},
        {"12345678", 12345678, 12345678},
        {"123456789", 123456789, 123456789},
        {"-12", -12, -12},
        {" +12", 12, 12},
        {"12abc", 12, 12},
        {"1.9", 1, 1},
        {"1:/", 1, 1},
        {"abc", 0, 0},
        {"-", 0, 0},
        {"2147483647", INT_MAX, INT_MAX},
        {"-2147483649", INT_MIN, -2147483649},
        {"9223372036854775808", INT_MAX, LLONG_MAX},
        {"-99999999999999999999999", INT_MIN, LLONG_MIN},
        {"", 5, 5},
    };
    for (const auto& [text, number, longNumber] : cases) {
        // Numbers between two cells are read in a faster way than those at the end of a row.
        const TabFile file = table(std::string("a\tb\n") + text + '\t' + text + "\n");
        for (const int column : {0, 1}) {
            EXPECT_EQ(file.getRow(0).getInt(column, 5), number) << text;
            EXPECT_EQ(file.getRow(0).getInt64(column, 5), longNumber) << text;
        }
    }
}

TEST(TabRow, fractions_are_the_nearest_float) {
    // strtof serves as the reference for rounding: 16777217 is 2^24 + 1, which no float can hold,
    // so both must pick the same neighbour.
    for (const char* text : {"0", "1.5", "-0.1", "+3.", ".7", "16777217", "0.30000001192", "3.4e38", "1e-3",
             "1E5x", "123456789.123", "0.000000000001", "99999999999999999999", " 2"})
        EXPECT_EQ(table(std::string("a\n") + text).getRow(0).getFloat(0, 9), std::strtof(text, nullptr))
            << text;
    // strtof would accept inf and nan, so these are compared with 0 instead.
    for (const char* text : {"abc", "inf", "nan", "-", ".", "+-5"})
        EXPECT_EQ(table(std::string("a\n") + text).getRow(0).getFloat(0, 9), 0) << text;
}

TEST(TabRow, empty_cells_give_the_default) {
    const TabFile file = table("a\tb\n\t1\n");
    const TabRow row = file.getRow(0);
    EXPECT_STREQ(row.getString("a", "x"), "x");
    EXPECT_EQ(row.getChar("a", 'x'), 'x');
    EXPECT_EQ(row.getInt64("a", -1), -1);
    EXPECT_EQ(row.getShort("a", -2), -2);
    EXPECT_TRUE(row.getBool("a", true));
    EXPECT_EQ(row.getFloat("a", 1.5f), 1.5f);
}

TEST(TabRow, flags_are_true_for_two_spellings) {
    const TabFile file = table("a\n1\ntrue\nTrue\nyes\n0\n10\n");
    std::vector<bool> flags;
    // The default is true, so each false must come from the cell itself: True and 10 are not
    // accepted spellings.
    file.forEach([&](TabRow& row) { flags.push_back(row.getBool("a", true)); });
    EXPECT_EQ(flags, (std::vector{true, true, false, false, false, false}));
}

TEST(TabRow, lists_part_values_at_commas_and_groups_at_semicolons) {
    // The added tab ends the cell, and the surplus cell behind it is dropped. With a tab as the
    // text, the first cell is empty and the list has no elements.
    const auto cell = [](const char* text) { return table(std::string("a\n") + text + "\t\n"); };
    const std::pair<const char*, std::vector<int>> lists[] = {
        {"1,2,,3", {1, 2, 0, 3}}, {",5", {5}}, {"5,", {5}}, {"70000", {70000}}, {"\t", {}}};
    for (const auto& [text, numbers] : lists)
        EXPECT_EQ(cell(text).getRow(0).getInts("a"), numbers) << text;

    // 70000 doesn't fit a short and wraps round to 70000 - 65536 = 4464.
    EXPECT_EQ(cell("70000,2").getRow(0).getShorts("a"), (std::vector<short>{4464, 2}));
    EXPECT_EQ(cell("1.5,x").getRow(0).getFloats("a"), (std::vector<float>{1.5f, 0}));
    EXPECT_EQ(cell("a b|c").getRow(0).getStrings("a", "|"), (std::vector<std::string>{"a b", "c"}));
    // Empty groups are left out, unlike empty numbers inside a list.
    EXPECT_EQ(cell("1,2;;3;").getRow(0).getArrays<int>("a"), (std::vector<std::vector<int>>{{1, 2}, {3}}));
    EXPECT_EQ((cell("1,5;2").getRow(0).getParis<int, int>("a", 9)),
        (std::vector<std::pair<int, int>>{{1, 5}, {2, 9}}));
}

TEST(TabRow, a_missing_column_gives_the_default_by_its_index_and_by_a_null_name) {
    const TabFile file = table("first\tsecond\n12345678\t2\n");
    const TabRow row = file.getRow(0);
    // A typed null pointer selects the overloads that take a column name.
    const char* none = nullptr;
    // The first cell holds 12345678, so falling back to column 0 would be noticed.
    EXPECT_EQ(row.getInt(file.getColumnIndex("third"), 7), 7);
    EXPECT_EQ(row.getShort(file.getColumnIndex(none), 7), 7);
    EXPECT_STREQ(row.getString(none, "default"), "default");
}
