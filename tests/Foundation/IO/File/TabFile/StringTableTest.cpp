/*
 * Checks the dictionary of texts and the parser that replaces references such as @Str{KEY} by
 * those texts. The fixture connects the two: the parser asks its textOfKey function, which looks
 * into the test's own dictionary. Table cells go through the same parser when read as strings or
 * lists, so a cell can refer to a text.
 */
#include "Foundation/IO/File/TabFile/LanguageDictionary.h"
#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"

#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// A string table that also stands behind `@Str` while the test runs.
struct StringTable : testing::Test {
    StringTable() {
        parser.textOfKey = [this](const char* key) { return dictionary.forKey(key); };
    }
    // The parser is a singleton and outlives the fixture. Without this, its function would keep a
    // pointer to a destroyed object.
    ~StringTable() override { parser.textOfKey = nullptr; }

    void read(const char* rows) {
        TabFile table;
        table.read(std::string("key\tnote\ttext\n") + rows);
        dictionary.read(table, 0, 2);
    }
    std::string text(const char* key) { return dictionary.forKey(key); }

    TabFileFeatureParser& parser = TabFileFeatureParser::getSingleton();
    LanguageDictionary dictionary;
};

} // namespace

TEST_F(StringTable, keys_are_letters_and_underscores_in_any_case) {
    read("HELLO\t\tfirst\nhello\t\tsecond\nPET_NAME\t\tFoxling\nA1\t\tdigit\n\t\tno key\n");
    // HELLO and hello are one key, and the later row wins, unlike in TabFileDictionary.
    EXPECT_EQ(text("Hello"), "second");
    EXPECT_EQ(text("pet_name"), "Foxling");
    EXPECT_EQ(text(""), "no key");
    // The last four signs are the ASCII neighbours of A, a, Z and z, where a wrong range check
    // would let them in. A1 was in the table, but its digit makes it no valid key.
    for (const char* unknown :
        {"A1", "PET", "PET_NAMES", "NOBODY", "PET NAME", "\xC3\x84", "@", "`", "[", "{"})
        EXPECT_EQ(text(unknown), "") << unknown;
}

TEST_F(StringTable, a_new_table_replaces_the_old_one) {
    read("OLD\t\told\nBOTH\t\told\n");
    read("BOTH\t\tnew\n");
    EXPECT_EQ(text("OLD"), "");
    EXPECT_EQ(text("BOTH"), "new");
    EXPECT_FALSE(dictionary.open("missing.txt", 0, 2));
    EXPECT_EQ(text("BOTH"), "new");
}

TEST_F(StringTable, texts_can_name_the_keys_of_earlier_rows) {
    // References are resolved while the rows are read: PET is already known when SAME needs it,
    // but LAST comes after LATER, which therefore gets an empty text.
    read("PET\t\tFoxling\nSAME\t\t@Str{PET}\nLATER\t\t@Str{LAST}\nLAST\t\tend\n");
    EXPECT_EQ(text("SAME"), "Foxling");
    EXPECT_EQ(text("LATER"), "");
}

TEST_F(StringTable, texts_that_name_a_feature_are_resolved) {
    read("HELLO\t\thi\n\t\tno key\n");
    // A reference counts only at the very start of the text. Braces are optional, and whatever
    // follows the closing one is dropped. An unknown key gives an empty text, while an unknown
    // feature gives the default.
    const std::pair<const char*, const char*> cases[] = {
        {"@Str{HELLO}", "hi"},
        {"@StrHELLO", "hi"},
        {"@StrHEL{LO}more", "hi"},
        {"@Str{NOBODY}", ""},
        {"@Str", "no key"},
        {"@Img{HELLO}", "default"},
        {"@Xyz{HELLO}", "default"},
        {"@", "default"},
        {"say @Str{HELLO}", "say @Str{HELLO}"},
        {"", ""},
    };
    for (const auto& [text, resolved] : cases)
        EXPECT_STREQ(parser.parse(text, "default"), resolved) << text;
    EXPECT_EQ(parser.parse(nullptr, "default"), nullptr);

    parser.textOfKey = nullptr;
    EXPECT_STREQ(parser.parse("@Str{HELLO}", "default"), "");
}

TEST_F(StringTable, cells_resolve_as_texts_and_lists_but_not_as_numbers) {
    read("LEVELS\t\t3,4\n");
    TabFile table;
    table.read("levels\n@Str{LEVELS}\n");
    const TabRow row = table.getRow(0);
    EXPECT_STREQ(row.getString("levels", ""), "3,4");
    EXPECT_EQ(row.getInts("levels"), (std::vector{3, 4}));
    // The reference is not followed for numbers. The cell isn't empty, so the result is the 0 of
    // an unreadable number and not the default 9.
    EXPECT_EQ(row.getInt("levels", 9), 0);
}
