/*
 * Lays out short texts with a TextLayout and checks line breaks, size, alignment and the treatment
 * of odd characters. The fixture's set() fills one shared layout, lines() turns its letters back
 * into a string with a bar at each new line, and width() measures text in a separate free layout.
 * Boxes are given as measured widths, not as pixels, so the tests hold whatever the font's letters
 * measure.
 */
#include "Engine/Drawing/TextLayout.h"

#include "Engine/Drawing/Font.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

struct TextLayoutTest : testing::Test {
    Font& font = Font::get("Helvetica-Bold", 20);
    TextLayout layout;

    void set(std::string_view text, Size box = {}, HorizontalAlignment horizontal = HorizontalAlignment::left,
        VerticalAlignment vertical = VerticalAlignment::top) {
        layout.set(text, font, box, horizontal, vertical);
    }
    /// The lines as they stand, told apart by the heights of their letters.
    std::u32string lines() const {
        std::u32string text;
        const TextLayout::Letter* before = nullptr;
        for (const auto& letter : layout.letters()) {
            // A line without letters leaves no trace here, so an empty line between two others
            // still gives one bar.
            if (before && before->pen.y != letter.pen.y)
                text += '|';
            text += letter.glyph->code;
            before = &letter;
        }
        return text;
    }
    float width(std::string_view text) {
        TextLayout free;
        free.set(text, font, {}, HorizontalAlignment::left, VerticalAlignment::top);
        return free.size().width;
    }
};

} // namespace

TEST_F(TextLayoutTest, lines_break_where_readers_expect_it) {
    // A box exactly as wide as its text still holds it. A space at a break stays on the upper line
    // even where it passes the edge: "ab cd " in a box for "ab cd". Before the comma, 好 moves down
    // with it, since the comma may not start a line.
    const struct {
        const char* text;
        const char* widest; // the box is just as wide as this
        const char32_t* lines;
    } cases[] = {
        {"ab cd ef", "ab cd", U"ab cd |ef"},
        {"ab cd ef", "ab c", U"ab |cd |ef"},
        {"abcdef", "abcd", U"abcd|ef"},          // a word that is too long itself
        {"你好世界", "你好", U"你好|世界"},      // between any two characters
        {"你好，世界", "你好", U"你|好，|世界"}, // but no line starts with a comma
        {"等级abc", "等级ab", U"等级|abc"},      // a word stays whole beside Chinese characters
        {"a\n\nb", "abc", U"a|b"},
    };
    for (const auto& c : cases) {
        set(c.text, {width(c.widest), 0});
        EXPECT_EQ(lines(), c.lines) << c.text;
    }
}

TEST_F(TextLayoutTest, free_sides_follow_the_text_and_fixed_ones_stay) {
    set("");
    // No text means no height either, not that of one empty line.
    EXPECT_EQ(layout.size(), (Size{0, 0}));
    set("ab");
    const Size one = layout.size();
    EXPECT_EQ(one.height, font.lineHeight());
    set("ab\nab");
    EXPECT_EQ(layout.size(), (Size{one.width, one.height * 2}));
    set("ab", {200, 0});
    // A side of 0 is free and follows the text.
    EXPECT_EQ(layout.size(), (Size{200, one.height}));
    set("ab", {200, 100});
    EXPECT_EQ(layout.size(), (Size{200, 100}));
}

TEST_F(TextLayoutTest, alignment_moves_each_line_in_the_box) {
    set("ab", {100, 80}, HorizontalAlignment::right, VerticalAlignment::bottom);
    const Point low = layout.letters().front().pen;
    EXPECT_EQ(low.x, 100 - width("ab"));
    set("ab", {100, 80});
    const Point high = layout.letters().front().pen;
    EXPECT_EQ(high.x, 0);
    // Pens count upwards, so the top line is higher by the room left over in the box.
    EXPECT_EQ(high.y - low.y, 80 - font.lineHeight());
}

TEST_F(TextLayoutTest, lines_that_do_not_fit_are_left_out_but_never_the_first) {
    set("a\nb\nc", {0, font.lineHeight() * 2.2f});
    // A width of 0 is free, so only the height limits: 2.2 lines hold two whole ones. Below, even
    // 3 units keep the first line.
    EXPECT_EQ(lines(), U"a|b");
    set("a\nb", {0, 3});
    EXPECT_EQ(lines(), U"a");
}

TEST_F(TextLayoutTest, damaged_text_is_laid_out_all_the_same) {
    set("a\xff\xe4\xbd");
    // Each damaged byte becomes one replacement character, also the last two, which begin a
    // character of three bytes that never ends.
    EXPECT_EQ(lines(), U"a\uFFFD\uFFFD\uFFFD");
}

TEST_F(TextLayoutTest, signs_have_their_own_letters_and_selectors_take_no_room) {
    EXPECT_NE(width("🦊"), width("\U0010FFFD")); // the empty box
    // The variation selector and the joiner after the heart add nothing to its width.
    EXPECT_EQ(width("❤\uFE0F\u200D"), width("❤"));
}
