/*
 * Plays sounds from a small table and compares what was heard, in order, with a log. Sounds either
 * start at once or wait in a queue that gives out one a frame; muting, unloading and the sound
 * check are tried on top of that. Each test has its own manager, so no queue or mute carries over.
 */
#include "Logic/Managers/SoundManager.h"

#include "Foundation/IO/File/TabFile/TabFile.h"
#include "Support/Stage/HeardSounds.h"
#include "Support/Stage/StageTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class SoundManagerTest : public engine::StageTest {
protected:
    SoundManagerTest() {
        TabFile table;
        // Id 2 comes twice and its first row counts, so "ignored" must not be heard; the empty
        // volume of that row is accepted too.
        table.read("sound_id\tsound_file\tretain\tvolume\n"
                   "1\tclick\t1\t0.5\n2\tbell\t0\t\n2\tignored\t0\t1\n3\tcoin\t0\t1\n");
        EXPECT_TRUE(sounds.init(table));
    }

    test::HeardSounds heard;
    SoundManager sounds;
};

} // namespace

TEST_F(SoundManagerTest, queued_sounds_start_one_a_frame) {
    for (const int id : {3, 2, 3})
        EXPECT_TRUE(sounds.playSound(id, false, -1));
    EXPECT_TRUE(sounds.playSound(1, true, -1));
    EXPECT_FALSE(sounds.playSound(99, false, -1));
    EXPECT_THAT(heard.log, ElementsAre("click"));
    step();
    EXPECT_THAT(heard.log, ElementsAre("click", "coin"));
    step();
    step();
    step();
    // The second coin is kept although one was already waiting, and the fourth frame finds the
    // queue empty.
    EXPECT_THAT(heard.log, ElementsAre("click", "coin", "bell", "coin"));
}

TEST_F(SoundManagerTest, the_players_mute_holds_against_others_but_lets_queued_sounds_out) {
    sounds.playSound(2, false, -1);
    sounds.mute(true);
    // The flag tells the player's own wish from that of others: this call must not lift a mute
    // made with true.
    sounds.unMute(false);
    // While muted, a known sound still reports success without being heard; false is left for
    // unknown ids.
    EXPECT_TRUE(sounds.playSound(3, true, -1));
    EXPECT_FALSE(sounds.playSound(99, true, -1));
    play(0.1f);
    EXPECT_THAT(heard.log, ElementsAre("bell"));
    sounds.unMute(true);
    sounds.playSound(3, true, -1);
    EXPECT_THAT(heard.log, ElementsAre("bell", "coin"));
}

TEST_F(SoundManagerTest, a_scenes_end_unloads_what_it_played_and_nothing_else) {
    sounds.playSound(1, true, -1);
    sounds.playSound(2, true, -1);
    heard.log.clear();
    sounds.clearSoundCache();
    // The click is marked to be retained, so only the bell goes.
    EXPECT_THAT(heard.log, ElementsAre("unload bell"));
    sounds.clearSoundCache();
    EXPECT_THAT(heard.log, ElementsAre("unload bell"));
}

TEST_F(SoundManagerTest, the_sound_check_plays_each_sound_once_until_it_is_restarted) {
    for (int i = 0; i < 3; ++i)
        EXPECT_FALSE(sounds.playNextTestSound(false));
    // Three sounds take three calls; the fourth finds none left and says so.
    EXPECT_TRUE(sounds.playNextTestSound(false));
    play(0.1f);
    ASSERT_THAT(heard.log, testing::UnorderedElementsAre("click", "bell", "coin"));

    EXPECT_FALSE(sounds.playNextTestSound(true));
    step();
    ASSERT_EQ(heard.log.size(), 4u);
    EXPECT_EQ(heard.log.back(), heard.log.front());
}
