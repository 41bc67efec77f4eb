/*
 * Plays sounds through the real audio code and judges it by isMusicPlaying() and by what is
 * printed. The fixture puts generated WAV files into a temporary folder, makes that the search
 * path and installs a device. The tests then go through the shared Audio::instance(), so the
 * destructor has to take the device and the path back.
 */
#include "Engine/Audio/Audio.h"
#include "BuildPaths.h"

#include "Engine/Files/Files.h"
#include "Support/Files/TempDir.h"

#include <chrono>
#include <future>
#include <gmock/gmock.h>
#include <thread>

using namespace qelvo::engine;
using testing::MatchesRegex;

namespace {

// Writes the lowest byte first, as RIFF numbers are stored: 44100 is 0xAC44, so number(44100, 4)
// gives 44 AC 00 00.
std::string number(size_t value, int bytes) {
    std::string text;
    for (; bytes > 0; --bytes, value >>= 8)
        text += static_cast<char>(value & 0xff);
    return text;
}

/// Silence as long as asked, at 44100 samples a second.
std::string wav(double seconds) {
    // Two bytes a sample, one channel: wav(30) holds 1,323,000 samples in 2,646,000 bytes.
    const std::string samples(static_cast<size_t>(seconds * 44100) * 2, '\0');
    // The header takes 44 bytes. The size after "RIFF" leaves out the first 8, hence 36 plus the
    // samples. The channel count lies at offset 22 and the rate at 24, which the damaged sounds
    // below rely on.
    return "RIFF" + number(36 + samples.size(), 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
           number(1, 2) + number(44100, 4) + number(88200, 4) + number(2, 2) + number(16, 2) + "data" +
           number(samples.size(), 4) + samples;
}

/// The real mixer, on a device that only takes the time.
class AudioTest : public testing::Test {
protected:
    AudioTest() {
        // SDL reads this variable when it opens its audio, so it must be set before
        // open_audio_device().
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Files::instance().setSearchPaths({files.path()});
        files.write("long.wav", wav(30));
        files.write("short.wav", wav(0.02));
        Audio::use(open_audio_device());
    }
    ~AudioTest() override {
        Audio::use(nullptr);
        Files::instance().setSearchPaths({"."});
    }

    static bool endsSoon() {
        // Gives up after 10,000 waits of 2 ms, at least 20 seconds, so music that goes on fails
        // the test and doesn't hang it.
        for (int i = 0; i < 10'000 && Audio::instance().isMusicPlaying(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        return !Audio::instance().isMusicPlaying();
    }

    TempDir files;
};

} // namespace

TEST_F(AudioTest, music_plays_pauses_and_ends) {
    Audio& audio = Audio::instance();
    audio.setMusicVolume(0.123456f);
    audio.playMusic("long.wav", false);
    EXPECT_TRUE(audio.isMusicPlaying());
    EXPECT_EQ(audio.getMusicVolume(), 0.123456f);
    audio.pauseMusic();
    EXPECT_FALSE(audio.isMusicPlaying());
    audio.resumeMusic();
    EXPECT_TRUE(audio.isMusicPlaying());

    audio.pauseMusic();
    audio.playMusic("long.wav", false);
    EXPECT_TRUE(audio.isMusicPlaying()) << "a new track starts also after a pause";
    audio.playMusic("short.wav", false);
    EXPECT_TRUE(endsSoon());
}

TEST_F(AudioTest, all_formats_can_be_music_and_effects) {
    // A sound that can't be played prints a line, so empty output at the end means that all three
    // were decoded in both roles.
    testing::internal::CaptureStdout();
    for (const char* name : {"long.wav", SOURCE_DIR "/fuzz/corpus/sounds/tone.ogg",
             SOURCE_DIR "/fuzz/corpus/sounds/silence.mp3"}) {
        Audio::instance().playEffect(name);
        Audio::instance().playMusic(name, true);
        EXPECT_TRUE(Audio::instance().isMusicPlaying()) << name;
    }
    EXPECT_EQ(testing::internal::GetCapturedStdout(), "");
}

TEST_F(AudioTest, no_call_waits_while_a_sound_is_read_and_all_keep_their_order) {
    std::promise<void> diskAnswers;
    // Holds up reading until the promise is kept. If one of the three calls below waited for its
    // file, set_value() would not be reached and the wait would fail after 30 seconds. The future
    // is shared because the hook may be copied and called more than once.
    Files::instance().setPackageHooks(
        [answer = diskAnswers.get_future().share()](const std::string&) {
            EXPECT_EQ(answer.wait_for(std::chrono::seconds(30)), std::future_status::ready);
            return Bytes();
        },
        nullptr);

    Audio& audio = Audio::instance();
    audio.playEffect("short.wav");
    audio.playMusic("long.wav", true);
    audio.pauseMusic();
    diskAnswers.set_value();

    // The pause was asked for before the music was read, and must still come after its start.
    EXPECT_FALSE(audio.isMusicPlaying());
    audio.resumeMusic();
    EXPECT_TRUE(audio.isMusicPlaying());
    Files::instance().setPackageHooks(nullptr, nullptr);
}

TEST_F(AudioTest, damaged_sounds_are_silent_and_say_so_once) {
    const std::string good = wav(0.1);
    struct Case {
        const char* name;
        std::string bytes;
    } cases[] = {
        {"empty", ""},
        {"text", "not a sound at all"},
        {"tracker", "Extended Module: x"},
        {"header", good.substr(0, 20)},
        {"no samples", wav(0)},
        {"no rate", std::string(good).replace(24, 4, 4, '\0')},
        {"no channels", std::string(good).replace(22, 2, 2, '\0')},
        {"ogg", "OggS" + std::string(100, '\7')},
        {"mp3", "ID3" + std::string(100, '\7')},
    };
    // Two effects of one name give one line, since the pattern must match the whole output. Music
    // of that name gives its own line again.
    for (const auto& [name, bytes] : cases) {
        files.write(name, bytes);
        testing::internal::CaptureStdout();
        Audio::instance().playEffect(name);
        Audio::instance().playEffect(name);
        // Without this the output could be taken before the calls have been carried out.
        Audio::instance().awaitCalls();
        EXPECT_THAT(testing::internal::GetCapturedStdout(), MatchesRegex("Can't play [^\n]*\n")) << name;

        testing::internal::CaptureStdout();
        Audio::instance().playMusic(name, true);
        EXPECT_FALSE(Audio::instance().isMusicPlaying()) << name;
        EXPECT_THAT(testing::internal::GetCapturedStdout(), MatchesRegex("Can't play [^\n]*\n")) << name;
    }
}
