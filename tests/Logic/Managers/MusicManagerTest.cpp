/*
 * Plays tracks by id and checks both the sound log and the volume while fades run. playBG chooses
 * a track and, with its flags set, remembers it; playLastBG returns to the remembered one. Muting
 * by a film and by the player are separate, the first flag for the film and the second for the
 * player, and each has to be lifted by its own unMute.
 */
#include "Logic/Managers/MusicManager.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"
#include "Support/Stage/HeardSounds.h"
#include "Support/Stage/StageTest.h"

#include <gmock/gmock.h>

using namespace qelvo;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class MusicManagerTest : public engine::StageTest {
protected:
    MusicManagerTest() {
        // 16 stands twice and the first row counts, since "world" is what is heard. 7 refers to a
        // text that doesn't exist and so yields no file.
        files.write("client/settings/represent/music.txt",
            "music_id\tmusic_path\n1\tcamp\n2\twon\n16\tworld\n16\tignored\n7\t@Str{NO_SUCH_TEXT}\n");
        engine::Files::instance().setSearchPaths({files.path()});
        EXPECT_TRUE(music.init());
    }
    // The search paths are shared by the whole program, and this directory goes away with the
    // test.
    ~MusicManagerTest() override { engine::Files::instance().setSearchPaths({"."}); }

    static float volume() { return engine::Audio::instance().getMusicVolume(); }
    static bool playing() { return engine::Audio::instance().isMusicPlaying(); }

    /// A remembered track at full volume.
    void playCamp() {
        music.playBG(1, true, true);
        play(1);
        EXPECT_THAT(heard.log, ElementsAre("music camp"));
        heard.log.clear();
    }

    TempDir files;
    test::HeardSounds heard;
    MusicManager music;
};

} // namespace

TEST_F(MusicManagerTest, the_first_track_fades_in) {
    music.playBG(16, true, true);
    EXPECT_EQ(volume(), 0);
    EXPECT_THAT(heard.log, IsEmpty());
    // The track starts with the next frame, not within playBG, and the fade then takes about 0.7
    // seconds.
    play(0.04f);
    EXPECT_THAT(heard.log, ElementsAre("music world"));
    play(0.3f);
    EXPECT_NEAR(volume(), 0.5f, 0.05f);
    play(0.35f);
    EXPECT_EQ(volume(), 1);
}

TEST_F(MusicManagerTest, the_next_track_waits_until_the_present_one_has_faded_out) {
    playCamp();
    music.playBG(16, true, true);
    // Half the volume after 0.7 seconds: fading out takes 1.4, twice as long as fading in.
    play(0.7f);
    EXPECT_NEAR(volume(), 0.5f, 0.01f);

    // A change of mind goes on from here.
    music.playBG(2, false, false);
    music.playBG(99, true, true);
    play(0.6f);
    EXPECT_THAT(heard.log, IsEmpty());
    play(0.15f);
    EXPECT_THAT(heard.log, ElementsAre("music won"));
    play(0.7f);
    EXPECT_EQ(volume(), 1);

    // Nobody waits for the end of an interlude.
    music.playLastBG(true);
    play(1.5f);
    // 16 was remembered although it had been replaced before a note of it was heard.
    EXPECT_THAT(heard.log, ElementsAre("music won", "music world"));
}

TEST_F(MusicManagerTest, an_interlude_is_cut_off_by_the_next_track) {
    music.playBG(2, false, false);
    play(1);
    music.playBG(1, true, true);
    EXPECT_EQ(volume(), 0);
    play(0.04f);
    EXPECT_THAT(heard.log, ElementsAre("music won", "music camp"));
}

TEST_F(MusicManagerTest, music_muted_by_the_player_comes_back_with_the_track_of_the_present_scene) {
    playCamp();
    music.mute(false, true);
    play(0.5f);
    // Asked for while muted, the track isn't heard but is remembered, and playLastBG finds it
    // below.
    music.playBG(16, true, true);
    play(1);
    EXPECT_EQ(volume(), 0) << "a new scene doesn't stop the fade";
    EXPECT_FALSE(playing());

    music.unMute(true, false);
    music.playLastBG(true);
    play(1);
    EXPECT_FALSE(playing()) << "only the player ends it";

    music.unMute(false, true);
    EXPECT_FALSE(playing());
    music.playLastBG(true);
    play(0.7f);
    EXPECT_THAT(heard.log, ElementsAre("music world"));
    EXPECT_EQ(volume(), 1);
}

TEST_F(MusicManagerTest, a_film_silences_the_music_at_once) {
    playCamp();
    music.mute(true, false);
    EXPECT_FALSE(playing());
    EXPECT_EQ(volume(), 0);
    music.unMute(true, false);
    // After a film the music is back at once and at full volume, without a fade or a call of
    // playLastBG.
    EXPECT_TRUE(playing());
    EXPECT_EQ(volume(), 1);
}

TEST_F(MusicManagerTest, an_id_without_a_file_leaves_the_remembered_track) {
    playCamp();
    music.playBG(7, true, true);
    play(2);
    EXPECT_THAT(heard.log, IsEmpty());

    music.playLastBG(true);
    play(2);
    // 7 was asked for with both flags set, yet 1 is still the remembered track.
    EXPECT_THAT(heard.log, ElementsAre("music camp"));
}
