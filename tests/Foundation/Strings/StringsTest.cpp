/*
 * Checks the text helpers: splitting, trimming, hashing, searching, replacing, formatting and
 * reading numbers. Some work on std::string and change their argument, while others work on C
 * strings and return memory from malloc. The tests pass the latter through taken(), which copies
 * the text and frees the original.
 */
#include "Foundation/Strings.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <memory>

using namespace qelvo;
using Pieces = std::vector<std::string>;

namespace {

// The returned string is built before `owner` frees the memory. A null result becomes "(null)", so
// a test can tell it from an empty text.
std::string taken(char* text) {
    const std::unique_ptr<char, decltype(&std::free)> owner(text, std::free);
    return text ? text : "(null)";
}

} // namespace

TEST(Strings, pieces_keep_inner_gaps_and_drop_the_last_one) {
    // split drops one empty piece at the end, so "a,," still yields one after the a. str_split
    // also drops one at the start, which turns ",,x" into an empty piece and x.
    EXPECT_EQ(strings::split("a,b,,c,", ','), (Pieces{"a", "b", "", "c"}));
    EXPECT_EQ(strings::split("a,,", ','), (Pieces{"a", ""}));
    EXPECT_EQ(strings::split(",", ','), Pieces{""});
    EXPECT_EQ(strings::split("", ','), Pieces{});
    EXPECT_EQ(strings::str_split(",x,,y,", SPLIT_STR_COMMA), (Pieces{"x", "", "y"}));
    EXPECT_EQ(strings::str_split(",,x", SPLIT_STR_COMMA), (Pieces{"", "x"}));
    EXPECT_EQ(strings::str_split("", SPLIT_STR_COMMA), Pieces{});
}

TEST(Strings, trimming_knows_only_the_blank) {
    std::string all = " a b ", left = "  a ", right = "  a ", tab = "\ta ";
    // trim_space removes inner blanks as well, unlike the other two.
    EXPECT_EQ(strings::trim_space(all), "ab");
    EXPECT_EQ(strings::trim_left(left), "a ");
    EXPECT_EQ(strings::trim_right(right), "  a");
    EXPECT_EQ(strings::trim_left(tab), "\ta ");
    // These are arrays because trimming at the right shortens the text in place, which a literal
    // wouldn't allow.
    char both[] = "  a ", blank[] = "   ";
    EXPECT_STREQ(strings::trim_left(strings::trim_right(both)), "a");
    EXPECT_STREQ(strings::trim_right(blank), "");
    EXPECT_EQ(strings::trim_left(static_cast<char*>(nullptr)), nullptr);
}

TEST(Strings, hashes_are_those_of_the_stored_data) {
    // The numbers are fixed on purpose: hashes already stored in data would no longer match if the
    // result changed.
    EXPECT_EQ(strings::str_fnv1_hash(""), 1494218850);
    EXPECT_EQ(strings::str_fnv1_hash("a"), 649470159);
    EXPECT_EQ(strings::fnv1_hash("abcd", 3), 34757373);
}

TEST(Strings, searching_and_cutting_stay_inside_the_text) {
    EXPECT_EQ(strings::str_index_of("abcabc", "c", 3), 5);
    EXPECT_EQ(strings::str_index_of("abcabc", "c", 6), -1);
    EXPECT_EQ(taken(strings::str_substring("hello", 1, 3)), "el");
    // The end is exclusive and is cut to the length of the text, while a start beyond the length
    // gives null.
    EXPECT_EQ(taken(strings::str_substring("hello", 2, 99)), "llo");
    EXPECT_EQ(taken(strings::str_substring("hello", 6, 9)), "(null)");
    EXPECT_TRUE(strings::str_starts_with("hello", "lo", 3));
    EXPECT_FALSE(strings::str_starts_with("hello", "", 6));
    EXPECT_FALSE(strings::str_ends_with("lo", "hello"));
}

TEST(Strings, replacing_does_not_look_at_what_it_put_in) {
    // The search goes on behind each match: the first two letters become b and the single a that
    // is left stays.
    EXPECT_EQ(taken(strings::str_replace_all("aaa", "aa", "b")), "ba");
    std::string text = "a.b.c";
    EXPECT_EQ(strings::str_replace_all(text, ".", ".."), "a..b..c");
    // `text` was changed by the line above. An empty search text matches nothing and leaves it
    // alone.
    EXPECT_EQ(strings::str_replace_all(text, "", "x"), "a..b..c");
}

TEST(Strings, placeholders_take_the_arguments_in_order) {
    const auto filled = [](std::string text, const Pieces& args) { return strings::str_format(text, args); };
    EXPECT_EQ(filled("Level #s, #s coins", {"12", "300"}), "Level 12, 300 coins");
    EXPECT_EQ(filled("Level #s, #s coins", {"12"}), "Level 12, #s coins");
    EXPECT_EQ(filled("#s#s", {"a", "b", "c"}), "ab");
    // The first argument contains #s itself. It must not be filled in turn, or "hi" would land
    // inside it.
    EXPECT_EQ(filled("#s says #s", {"x#s#s", "hi"}), "x#s#s says hi");
}

TEST(Strings, numbers_are_read_from_the_start_of_the_text) {
    std::string number = "12abc", negative = " -2.5x", plus = "+3", none = "x", big = "9007199254740993",
                huge = "1e999";
    EXPECT_EQ(strings::convertStringTo<int>(number), 12);
    EXPECT_EQ(strings::convertStringTo<float>(negative), -2.5f);
    EXPECT_EQ(strings::convertStringTo<float>(plus), 3.f);
    EXPECT_EQ(strings::convertStringTo<float>(none), 0.f);
    // 9007199254740993 is 2^53 + 1, which a double can't hold, so the number must not pass through
    // one.
    EXPECT_EQ(strings::convertStringTo<long long>(big), 9007199254740993);
    EXPECT_EQ(strings::convertStringTo<float>(huge), 0.f) << "never infinite";
    // Converting to a string empties the source, so this has to be the last use of `number`.
    EXPECT_EQ(strings::convertStringTo<std::string>(number), "12abc");
    EXPECT_EQ(number, "");
}

TEST(Strings, printed_texts_have_any_length) {
    std::string text = "<";
    // The result is the 5000 digits, the closing bracket and the opening one that was already in
    // `text`.
    EXPECT_EQ(strings::appendf(text, "%05000d>", 7).size(), 5002u);
    EXPECT_EQ(taken(strings::strdup_printf("%s-%d", "a", 1)), "a-1");
}
