/*
 * Organizes marked-up strings and compares the outcome with the one expected, written out as text
 * by a small helper. A tag's attributes hold for the text up to the next tag, and a run counts its
 * start and length in characters, not bytes. The attribute parser is then checked on lists and
 * words that are incomplete or too long.
 */
#include "Foundation/StyleString/UIStyleString.h"
#include "Foundation/StyleString/UIStyleStringAttriParser.h"
#include "Foundation/StyleString/UIStyleStringOrganizer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace qelvo;

namespace {

/// The shown text, then each run as ` [start+length name=value;…]`.
std::string organized(const char* source) {
    UIStyleString string;
    UIStyleStringOrganizer::organizeToStyleString(source, string);
    std::string text = string.plainText;
    for (const UIStyleStringAttri& run : string.attris) {
        text += " [" + std::to_string(run.start) + '+' + std::to_string(run.length) + ' ';
        for (const auto& [name, value] : run.attriMap)
            text += name + '=' + value + ';';
        text += ']';
    }
    return text;
}

} // namespace

TEST(StyleString, tags_rule_the_text_up_to_the_next_one) {
    // A tag without text after it leaves no run, so `<a=1><b=2>x` keeps only b. An unclosed `<`
    // takes the rest of the string with it. Spaces around names and values go, and of two equal
    // names the later value stays: `x = 20` gives way to `2 2`.
    const std::pair<const char*, const char*> cases[] = {
        {"Hello <a=1;b>world", "Hello world [6+5 a=1;b=;]"},
        {"<a=1>x<b=2>yz", "xyz [0+1 a=1;] [1+2 b=2;]"},
        {"<a=1><b=2>x", "x [0+1 b=2;]"},
        {"x<a=1>", "x"},
        {"abc<def", "abc"},
        {"<a>b<def", "b [0+1 a=;]"},
        {"a>b", "a>b"},
        {"<a<b>c", "c [0+1 a<b=;]"},
        {"金币<b>x", "金币x [2+1 b=;]"},
        {"<>x", "x [0+1 ]"},
        {"<x = 20; y ;x=2 2>t", "t [0+1 x=2 2;y=;]"},
        {"<a=b=c;;>t", "t [0+1 =;a=b=c;]"},
        {"", ""},
    };
    for (const auto& [source, expected] : cases)
        EXPECT_EQ(organized(source), expected) << source;
}

TEST(StyleString, runs_are_added_to_those_already_there) {
    // The text is replaced but the runs add up, so a string that is used again still holds the old
    // run.
    UIStyleString string;
    UIStyleStringOrganizer::organizeToStyleString("<a>first", string);
    UIStyleStringOrganizer::organizeToStyleString("<b>x", string);
    EXPECT_EQ(string.plainText, "x");
    EXPECT_EQ(string.attris.size(), 2u);
}

TEST(StyleString, attribute_values_are_read_as_their_type) {
    unsigned char color[4] = {1, 2, 3, 4};
    // An empty or missing part keeps its old number, here 2 and 4, and 300 wraps to 300 - 256 =
    // 44.
    UIStyleStringAttriParser::parseAttriColor("255,,300", color);
    EXPECT_THAT(color, testing::ElementsAre(255, 2, 44, 4));
    UIStyleStringAttriParser::parseAttriColor("9,8,7,6,5", color);
    EXPECT_THAT(color, testing::ElementsAre(9, 8, 7, 6));
    UIStyleStringAttriParser::parseAttriColor("", color);
    UIStyleStringAttriParser::parseAttriColor(nullptr, color);
    EXPECT_THAT(color, testing::ElementsAre(9, 8, 7, 6));

    bool flag = true;
    // Starting from true shows that the parser wrote the false: upper case doesn't count as true.
    UIStyleStringAttriParser::parseAttriBool("TRUE", flag);
    EXPECT_FALSE(flag);
}
