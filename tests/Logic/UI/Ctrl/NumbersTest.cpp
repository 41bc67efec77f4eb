/*
 * Follows number labels through time: one counts from a start to an end and reports it, another
 * waits, counts and beats together with an icon. The tests start a change, let a part of its time
 * pass with play() and read the text and scale in between. Values in mid-count are compared with a
 * wide tolerance, final ones exactly. The last test covers the label itself, which can fetch its
 * text by key.
 */
#include "Foundation/IO/File/TabFile/TabFileFeatureParser.h"
#include "Logic/UI/Ctrl/Texts/UIBeatsNumber.h"
#include "Logic/UI/Ctrl/Texts/UIJumpNumber.h"
#include "Logic/UI/Ctrl/Texts/UILabelTTF.h"
#include "Support/Stage/WindowTest.h"

using namespace qelvo;

struct NumbersTest : WindowTest {
    static UILabelTTF& label(const engine::Node* number) {
        return dynamic_cast<UILabelTTF&>(*number->getChildren()[0]);
    }
};

TEST_F(NumbersTest, a_gain_counts_up_and_then_tells) {
    auto* number = control<UIJumpNumber>("jump_number");
    std::vector<std::string> ends;
    number->setOnFinished([&] {
        ends.push_back(label(number).getString());
        // Without this condition each end would start another count, and the list would never stay
        // at two.
        if (ends.size() == 1) { // the next one may start right here
            number->setAllPara(50, 20, 0.1f, JUMP_DOWN);
            number->startJump();
        }
    });
    // The sign of the time doesn't matter: -0.5 runs for half a second, so after 0.25 about 60 of
    // the 120 are reached.
    number->setAllPara(0, 120, -0.5f, JUMP_UP);
    number->startJump();
    play(0.25f);
    // Skips the "+ " in front, which stoi could not read together with the number.
    EXPECT_NEAR(std::stoi(label(number).getString().substr(2)), 60, 16);
    ASSERT_TRUE(playUntil([&] { return ends.size() == 2; }));
    EXPECT_EQ(ends, (std::vector<std::string>{"+ 120", "+ 20"}));

    number->setNumber(7, 7);
    number->startJump();
    play(1);
    // With equal numbers there is nothing to count, and no end is reported.
    EXPECT_EQ(label(number).getString(), "+ 0");
    EXPECT_EQ(ends.size(), 2u);
}

TEST_F(NumbersTest, a_growing_number_waits_counts_and_beats_with_its_icon) {
    auto* number = control<UIBeatsNumber>("beats_number");
    auto* icon = engine::create<engine::Node>();
    scene->addChild(icon);
    number->setBeatNode(icon);
    number->setFormat("%d %s coins"); // formats come from tables
    number->setNumber(100, false);
    // The number replaces %d, while %s stays as plain text and must not be read as an argument.
    EXPECT_EQ(label(number).getString(), "100 %s coins");

    number->setNumber(200, true);
    play(0.95f);
    // Still within the wait, which ends about a second after the call. 1.25 seconds after it the
    // count is under way, and at 1.65 it is done.
    EXPECT_EQ(label(number).getString(), "100 %s coins");
    play(0.3f);
    EXPECT_NEAR(std::stoi(label(number).getString()), 140, 30);
    EXPECT_GT(label(number).getScale(), 1.05f);
    EXPECT_GT(icon->getScale(), 1.05f);
    play(0.4f);
    EXPECT_EQ(label(number).getString(), "200 %s coins");
    play(1);
    EXPECT_EQ(label(number).getScale(), 1);

    number->setNumber(90, true); // shrinks at once, without a beat
    play(0.25f);
    // A quarter of a second covers half the way from 200 down to 90, so there was no wait this
    // time.
    EXPECT_NEAR(std::stoi(label(number).getString()), 145, 30);
    EXPECT_EQ(label(number).getScale(), 1);
}

TEST_F(NumbersTest, a_number_that_was_away_stands_still_at_its_value) {
    auto* number = control<UIBeatsNumber>("beats_number");
    number->setNumber(1000, true);
    play(1.2f);
    EXPECT_GT(label(number).getScale(), 1.05f);
    reopen(number);
    // Reopened in the middle of a beat, the number shows its final value instead of counting on.
    EXPECT_EQ(label(number).getString(), "1000");
    EXPECT_EQ(label(number).getScale(), 1);
}

TEST_F(NumbersTest, a_label_may_name_a_text_of_the_string_table) {
    auto& parser = TabFileFeatureParser::getSingleton();
    // The parser is shared by the whole program, so its lookup is saved here and put back at the
    // end. The checks between are EXPECTs, since a failing ASSERT would leave before that.
    const auto before = parser.textOfKey;
    parser.textOfKey = [](const char* key) { return key == std::string("HELLO") ? "你好" : ""; };
    auto* label = engine::create<UILabelTTF>();
    label->setString("@Str{HELLO}");
    EXPECT_EQ(label->getString(), "你好");
    // An @ alone does not make a key; the text stays as it is.
    label->setString("me@home");
    EXPECT_EQ(label->getString(), "me@home");
    parser.textOfKey = before;
}
