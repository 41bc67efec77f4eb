/*
 * Checks that UIActiveBeauty talks when it opens, when it is tapped and after a quiet minute. The
 * fixture supplies sound and talk tables and listens to the manager's talkEvent. Each line told
 * there lands in said, so the tests can compare the order of the answers.
 */
#include "Logic/UI/Ctrl/UIActiveBeauty.h"

#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Logic/Managers/ActiveBeautyManager.h"
#include "Logic/Managers/SoundManager.h"
#include "Support/Stage/HeardSounds.h"
#include "Support/Stage/WindowTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class UIActiveBeautyTest : public WindowTest {
protected:
    UIActiveBeautyTest() {
        TabFile sounds;
        sounds.read("sound_id\tsound_file\n2030\tvoice\n2031\tvoice\n2032\tvoice\n");
        Client::getSingleton().getSoundManager()->init(sounds);
        writeTable(
            "client/settings/talk/talk.txt", "type msg\n0 hello\n1 tapped\n2 alone\n3 fifth\n7 never\n");
        listener = talk + [this](const std::string& line) { said.push_back(line); };
    }
    // The callback captures this fixture, while the event is reached through the Client singleton,
    // so the listener has to go before the fixture does.
    ~UIActiveBeautyTest() override { talk.removeEventListener(listener); }

    Event<const std::string&>& talk = Client::getSingleton().activeBeautyManager.talkEvent;
    int listener;
    std::vector<std::string> said;
    test::HeardSounds heard;
    const engine::Point face{150, 128};
};

} // namespace

TEST_F(UIActiveBeautyTest, every_fifth_tap_gets_another_answer) {
    control<UIActiveBeauty>("active_beauty");
    for (int i = 0; i < 6; ++i)
        tap(face);
    tap({150, 380}); // beside her
    // The greeting comes first without a tap. Six taps on the face give four plain answers, the
    // fifth one and a plain one again.
    EXPECT_THAT(said, ElementsAre("hello", "tapped", "tapped", "tapped", "tapped", "fifth", "tapped"));
    play(0.2f);
    EXPECT_THAT(heard.log, SizeIs(7));
}

TEST_F(UIActiveBeautyTest, she_speaks_up_after_a_minute_without_taps) {
    control<UIActiveBeauty>("active_beauty");
    play(59);
    tap(face);
    // The 59 seconds before this tap must not count: 59 more stay silent, and only the next 2 pass
    // the minute.
    said.clear();
    play(59);
    EXPECT_THAT(said, IsEmpty());
    play(2);
    EXPECT_THAT(said, ElementsAre("alone"));

    scene->removeAllChildren();
    step();
    play(61);
    EXPECT_THAT(said, SizeIs(1)) << "she has gone";
}
