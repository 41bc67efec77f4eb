/*
 * Checks a printf-like formatter that goes by the real type of each argument, and the UTF-8
 * helpers that cut and count text.
 */
#include "Foundation/TextFormat.h"

#include <gtest/gtest.h>

using namespace qelvo;

TEST(TextFormat, fills_in_what_printf_would) {
    EXPECT_EQ(text_format("%d/%i %u%% %c%s", -5, 7L, 80u, '+', "ab"), "-5/7 80% +ab");
    EXPECT_EQ(text_format("[%04d|%-4d|%+d|%.2f|%5.1f|%.0f]", 42, 42, 42, 1.005f, 2.25, 99.6),
        "[0042|42  |+42|1.00|  2.2|100]");
    EXPECT_EQ(text_format("[%5s|%-5s|%.2s]", std::string("abc"), std::string_view("abc"), "abc"),
        "[  abc|abc  |ab]");
    // The argument's type decides, not the letters: %d prints all 64 bits, and an unsigned value
    // stays unsigned under %lld.
    EXPECT_EQ(text_format("%d %lld", 1LL << 40, ~0ULL), "1099511627776 18446744073709551615");
    EXPECT_EQ(text_format("%s.", static_cast<const char*>(nullptr)), ".");
}

TEST(TextFormat, leaves_what_does_not_fit_as_written) {
    EXPECT_EQ(text_format("%d of %d", 3), "3 of %d");
    // An argument that does not fit is still used up, so 2 goes to %d. Unsupported forms such as
    // %n use none, which leaves the 7 below for the last %d.
    EXPECT_EQ(text_format("%s, %d, %s", 1, 2, "three"), "%s, 2, three");
    EXPECT_EQ(text_format("%5.1f %d", "text", 1.5), "%5.1f %d");
    EXPECT_EQ(text_format("%n%p%*d 50%, %d", 7), "%n%p%*d 50%, 7");
    EXPECT_EQ(text_format("%"), "%");
    EXPECT_EQ(text_format("%0"), "%0");
    EXPECT_EQ(text_format("%ll"), "%ll");
}

TEST(TextFormat, a_text_can_not_ask_for_endless_padding) {
    EXPECT_EQ(text_format("%999999999d", 1), "%999999999d");
    EXPECT_EQ(text_format("%999d", 1).size(), 999u);
    // Sign, 309 digits, point and 999 decimals make 1310 characters.
    EXPECT_EQ(text_format("%.999f", -1.7e308).size(), 1u + 309 + 1 + 999);
}

TEST(TextFormat, texts_are_cut_after_whole_characters) {
    const std::string_view text = "a关注é"; // 1 + 3 + 3 + 2 bytes
    EXPECT_EQ(cut_utf8(text, 99), text);
    EXPECT_EQ(cut_utf8(text, 7), "a关注");
    // The second character would end at byte 7, so the cut falls back to 4.
    EXPECT_EQ(cut_utf8(text, 6), "a关");
    EXPECT_EQ(cut_utf8(text, 3), "a");
    EXPECT_EQ(cut_utf8("关", 0), "");
    EXPECT_EQ(text_format("%.5s!", "关注"), "关!");
    EXPECT_EQ(utf8_length(text), 4);
}
