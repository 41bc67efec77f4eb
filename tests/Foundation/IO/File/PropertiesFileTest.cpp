/*
 * Checks the parser for key = value files and the typed getters on top of it. Text goes in through
 * read(), or through open() by way of the search path of engine::Files, and entries() collects
 * what the object then holds. Entries add up over several calls on one object, and the value that
 * came first for a key stays.
 */
#include "Foundation/IO/File/PropertiesFile.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>
#include <map>

using namespace qelvo;

namespace {

using Entries = std::map<std::string, std::string>;

Entries entries(const PropertiesFile& file) {
    Entries all;
    file.forEach([&](const std::string& key, const std::string& value) { all[key] = value; });
    return all;
}

} // namespace

TEST(PropertiesFile, lines_hold_keys_values_and_comments) {
    // A key ends at the first equals sign, so x=y is a whole value. Blanks around keys and values
    // go, inner ones stay, and # starts a comment even after a value. A zero byte ends a line like
    // a line break, which is why that text needs its explicit length of 7.
    const std::pair<std::string, Entries> cases[] = {
        {"a = 1\r\nb=2", {{"a", "1"}, {"b", "2"}}},
        {"# note\n\n  key   =   spaced value   # note\n   # note", {{"key", "spaced value"}}},
        {"url = x=y", {{"url", "x=y"}}},
        {"=1\na=", {{"", "1"}, {"a", ""}}},
        {"\xEF\xBB\xBF# from Windows\r\na=1", {{"a", "1"}}},
        {"a=1\na=2", {{"a", "1"}}},
        {std::string("a=1\0b=2", 7), {{"a", "1"}, {"b", "2"}}},
    };
    for (const auto& [text, expected] : cases) {
        PropertiesFile file;
        EXPECT_TRUE(file.read(text)) << text;
        EXPECT_EQ(entries(file), expected) << text;
    }
}

TEST(PropertiesFile, a_line_without_equals_sign_ends_the_reading) {
    TempDir dir;
    engine::Files::instance().setSearchPaths({dir.path()});
    dir.write("own.properties", "# note\r\na=1\nbroken\nb=2");
    PropertiesFile file;
    testing::internal::CaptureStdout();
    EXPECT_FALSE(file.open("own.properties"));
    EXPECT_EQ(testing::internal::GetCapturedStdout(),
        " **error** :: line 3, should like key = value\n **error** :: in own.properties\n");
    EXPECT_EQ(entries(file), (Entries{{"a", "1"}}));
}

TEST(PropertiesFile, values_are_read_as_their_type) {
    PropertiesFile file;
    file.read("port = 80\nname = x\non = true\none = 1\nloud = TRUE\nlist = x,,y,\nnone =");

    int number = 5;
    EXPECT_TRUE(file.getInt(number, "port"));
    EXPECT_EQ(number, 80);
    // The result says whether the key exists, not whether its value is a number: x counts as found
    // and overwrites the 5 with 0.
    EXPECT_TRUE(file.getInt(number, "name"));
    EXPECT_EQ(number, 0);

    bool flag = false;
    EXPECT_TRUE(file.getBool(flag, "on") && flag);
    EXPECT_TRUE(file.getBool(flag, "one") && flag);
    // Only the flag tells that TRUE is not an accepted spelling; the call still returns true.
    EXPECT_TRUE(file.getBool(flag, "loud"));
    EXPECT_FALSE(flag);

    std::vector<std::string> list = {"old"};
    EXPECT_TRUE(file.getStrings(list, "list"));
    EXPECT_EQ(list, (std::vector<std::string>{"x", "", "y"}));
    // An existing key with an empty value clears the list, whereas an absent key leaves the
    // caller's variable as it was.
    EXPECT_TRUE(file.getStrings(list, "none"));
    EXPECT_TRUE(list.empty());

    std::string text = "kept";
    EXPECT_FALSE(file.getString(text, "missing"));
    EXPECT_EQ(text, "kept");
}

TEST(PropertiesFile, later_files_add_what_is_new) {
    TempDir dir;
    engine::Files::instance().setSearchPaths({dir.path()});
    dir.write("first.properties", "a=1");
    dir.write("second.properties", "a=2\nb=2");
    PropertiesFile file;
    EXPECT_TRUE(file.open("first.properties"));
    EXPECT_TRUE(file.open("second.properties"));
    EXPECT_FALSE(file.open("missing.properties"));
    EXPECT_EQ(entries(file), (Entries{{"a", "1"}, {"b", "2"}}));
}
