/*
 * Checks the tables that find rows by one number or by a pair of numbers. Rows come from a TabFile
 * that table() parses from text, and the column indexes given to read() say where the keys are. If
 * a key occurs twice, its first row is found, but the later ones still count and can be reached by
 * index.
 */
#include "Foundation/IO/File/TabFile/TabFileDictionary.h"
#include "Foundation/IO/File/TabFile/TabFileUnionKey.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

TabFile table(const char* text) {
    TabFile table;
    table.read(text);
    return table;
}

} // namespace

TEST(TabFileDictionary, the_first_row_of_a_key_wins_and_the_visitor_sees_all) {
    TabFileDictionary awards;
    std::string seen;
    awards.read(table("id\tname\n7\tfirst\n7\tsecond\n\tkeyless\n"), 0, 1,
        [&](TabRow& row) { seen += std::string(row.getString("name", "")) + ' '; });

    EXPECT_EQ(seen, "first second keyless ");
    EXPECT_STREQ(awards.forKey(7), "first");
    // An empty key cell is read as 0, so the keyless row is found under key 0.
    EXPECT_STREQ(awards.getRow(0).getString("name", ""), "keyless");
    EXPECT_STREQ(awards.getRowByIndex(1).getString("name", ""), "second");
    EXPECT_STREQ(awards.forKey(999), "");
    EXPECT_TRUE(awards.getRow(999).isNullRow());
}

TEST(TabFileDictionary, a_table_that_fails_to_open_leaves_the_old_one) {
    TabFileDictionary awards;
    awards.read(table("id\tname\n7\tfirst\n"), 0, 1);
    EXPECT_FALSE(awards.open("missing.txt", 0, 1));
    EXPECT_STREQ(awards.forKey(7), "first");
}

TEST(TabFileUnionKey, rows_are_found_by_both_keys) {
    TabFileUnionKey sections;
    sections.read(table("chapter\tsection\tname\n1\t2\ta\n2\t1\tb\n1\t2\tc\n"), 0, 1);
    EXPECT_STREQ(sections.getRow(1, 2).getString("name", ""), "a");
    EXPECT_STREQ(sections.getRow(2, 1).getString("name", ""), "b");
    // The order of the keys matters: (1, 2) and (2, 1) exist, but (1, 1) is no mix of them and
    // gives a null row.
    EXPECT_TRUE(sections.getRow(1, 1).isNullRow());
    EXPECT_EQ(sections.getRowSize(), 3u);
}
