/*
 * Reads the WAV files that the tables of sounds and music name and measures how loud they are and
 * how they end. Rows go through forEachSound, which has samples turn each file into numbers and
 * hands them to the test's check. A file that is missing or has no samples fails on the way and
 * never reaches the check, which may therefore use the first and last sample without asking.
 */
#include "Content.h"
#include "Engine/Audio/SoundFile.h"
#include "Engine/Files/Files.h"
#include "Foundation/IO/File/TabFile/TabFile.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <gtest/gtest.h>
#include <span>

using namespace qelvo;

/// Listens to every sound of the game with numbers.
class SoundContentTest : public ContentTest {
protected:
    /// From -1 to 1; all our sounds have 16 bits. Of a missing file none, and a failure.
    static std::vector<float> samples(const std::string& name) {
        const engine::SoundFile file(engine::Files::instance().read(name));
        if (file.format() != engine::SoundFile::Format::wav) {
            ADD_FAILURE() << name << " is missing, or no WAV file";
            return {};
        }
        // Only a view into the file's bytes, so the file has to outlive the loop.
        const std::string_view content = file.content();
        std::vector<float> samples;
        // The header of a plain WAV file takes 44 bytes. An odd byte at the end is left out, as it
        // makes no whole sample.
        for (size_t at = 44; at + 2 <= content.size(); at += 2) {
            int16_t sample;
            // Copied, since the bytes need not be aligned for an int16_t.
            std::memcpy(&sample, &content[at], sizeof sample);
            // -32768 becomes -1, and 32767 stays just below 1.
            samples.push_back(static_cast<float>(sample) / 32768);
        }
        EXPECT_FALSE(samples.empty()) << name;
        return samples;
    }
    // The sign doesn't count: -0.8 is as loud as 0.8. An empty span gives 0.
    static float loudest(std::span<const float> samples) {
        float loudest = 0;
        for (const float sample : samples)
            loudest = std::max(loudest, std::abs(sample));
        return loudest;
    }
    /// Each that is there, with its samples.
    static void forEachSound(const char* table, const char* column, auto&& check) {
        TabFile file;
        ASSERT_TRUE(file.open(table));
        file.forEach([&](const TabRow& row) {
            const std::string name = row.getString(column, "");
            // The vector lives until the check returns, so the span must not be kept for longer.
            if (const std::vector<float> sound = samples(name); !sound.empty())
                check(name, std::span(sound));
        });
    }
};

TEST_F(SoundContentTest, every_effect_can_be_heard_and_ends_in_silence) {
    forEachSound("client/settings/represent/sounds.txt", "sound_file",
        [](const std::string& name, std::span<const float> sound) {
            EXPECT_GT(loudest(sound), 0.3f) << name;
            EXPECT_LT(loudest(sound), 0.95f) << name;
            // Span::last must not ask for more than there is, hence the minimum for sounds of
            // fewer than 50 samples.
            EXPECT_LT(loudest(sound.last(std::min<size_t>(sound.size(), 50))), 0.01f) << name;
        });
}

TEST_F(SoundContentTest, tunes_leave_room_for_effects_and_have_no_click_where_they_start_again) {
    forEachSound("client/settings/represent/music.txt", "music_path",
        [](const std::string& name, std::span<const float> tune) {
            // The peak must lie between 0.3 and 0.7, while an effect may go up to 0.95.
            EXPECT_GT(loudest(tune), 0.3f) << name;
            EXPECT_LT(loudest(tune), 0.7f) << name;
            // The last sample is followed by the first one when the tune repeats. A step from 0.5
            // to -0.5 would be heard as a click.
            EXPECT_LT(std::abs(tune.front() - tune.back()), 0.05f) << name;
        });
}
