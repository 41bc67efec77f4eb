/*
 * Writes small font files into a temporary folder and checks what BitmapFont::load makes of them:
 * letters, kerning, the page's path, caching and refusal. Search paths and font cache outlive a
 * single test, so the fixture points the paths at its own folder first, and afterwards purges the
 * cache and resets the paths.
 */
#include "Engine/Drawing/BitmapFont.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <gtest/gtest.h>

using namespace qelvo::engine;

namespace {

struct BitmapFontTest : testing::Test {
    TempDir folder;
    BitmapFontTest() { Files::instance().setSearchPaths({folder.path()}); }
    ~BitmapFontTest() override {
        BitmapFont::purge();
        Files::instance().setSearchPaths({"."});
    }
};

// Letters are keyed by character code, 48 for 0 and 43 for +. Each holds x, y, width, height, two
// offsets and the advance.
constexpr const char* digits = R"({"lineHeight": 40, "page": "digits.png",
    "chars": {"48": [1, 2, 30, 38, 0.5, 1, 31], "43": [33, 2, 20, 38, 0, 1, 22]}, "kerning": [[43, 48, -2]]})";

} // namespace

TEST_F(BitmapFontTest, letters_kerning_and_page_come_from_the_file) {
    folder.write("fonts/digits.fnt", digits);
    folder.write("fonts/digits.png", "");
    const BitmapFont* font = BitmapFont::load("fonts/digits.fnt");
    ASSERT_TRUE(font);
    EXPECT_EQ(font->getLineHeight(), 40);
    EXPECT_EQ(font->getPage(), folder.path("fonts/digits.png"));
    ASSERT_TRUE(font->find('0'));
    EXPECT_EQ(font->find('0')->rect, (Rect{1, 2, 30, 38}));
    EXPECT_EQ(font->find('0')->offset, (Point{0.5f, 1}));
    EXPECT_EQ(font->find('0')->advance, 31);
    EXPECT_FALSE(font->find('1'));
    EXPECT_EQ(font->kerning('+', '0'), -2);
    // Kerning belongs to an ordered pair, and only + before 0 is listed.
    EXPECT_EQ(font->kerning('0', '+'), 0);
}

TEST_F(BitmapFontTest, a_font_is_read_once_until_the_cache_is_purged) {
    folder.write("digits.fnt", digits);
    // Held through the purge, or the next font could be given the freed address and pass for the
    // old one.
    const Ref<BitmapFont> first = BitmapFont::load("digits.fnt");
    EXPECT_EQ(BitmapFont::load("digits.fnt"), first.get());
    BitmapFont::purge();
    EXPECT_NE(BitmapFont::load("digits.fnt"), first.get());
    EXPECT_EQ(first->getLineHeight(), 40);
}

TEST_F(BitmapFontTest, files_that_are_no_fonts_give_none) {
    // Among the cases are a line height of zero, a key that is no number, three numbers where
    // seven are needed, and a negative code.
    for (const char* text : {"", "[]", "{}", R"({"lineHeight": 0, "page": "a.png", "chars": {}})",
             R"({"lineHeight": 4, "page": "a.png", "chars": {"x": [1,2,3,4,5,6,7]}})",
             R"({"lineHeight": 4, "page": "a.png", "chars": {"48": [1,2,3]}})",
             R"({"lineHeight": 4, "page": "a.png", "chars": {}, "kerning": [[-1, 2, 3]]})"}) {
        folder.write("bad.fnt", text);
        EXPECT_FALSE(BitmapFont::load("bad.fnt")) << text;
    }
}
