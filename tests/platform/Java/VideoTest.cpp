/*
 * A film is decoded by a separate reader program, which sends messages for pictures, sound and
 * faults, and Video hands them out as its clock advances. That clock moves only by the seconds
 * given to play(), so a film can be run through faster than it lasts. Calling awaitReader() before
 * play() keeps the results independent of the reader's speed. To provoke odd output, a crash or
 * silence, a shell script takes the reader's place.
 */
#include "desktop/Video/Video.h"
#include "BuildPaths.h"
#include "Support/Files/TempDir.h"
#include "desktop/Video/Messages.h"
#include "desktop/Video/VideoScreen.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <gtest/gtest.h>
#include <string_view>
#include <thread>

using desktop::Video;
using qelvo::engine::Image;

namespace {

constexpr char reader[] = BUILD_DIR "/video_reader";
const std::string film = BUILD_DIR "/content/client/movies/arrival_hero.mp4";

/// The film with another number in its first box of this kind, as a hostile update might have it.
std::string spoil(std::string file, const std::string& box, size_t offset, unsigned number) {
    // The offset counts from the first letter of the box's name, which must occur in the file. The
    // number is written with its highest byte first, as MP4 stores it.
    const size_t at = file.find(box) + offset;
    for (size_t i = 0; i < 4; ++i)
        file[at + i] = static_cast<char>(number >> (24 - 8 * i));
    return file;
}

struct Played {
    int pictures = 0;
    size_t sum = 0; // of their bytes
    double seconds = 0;
    std::string fault;
};

Played play(const std::string& path, const std::string& program = reader) {
    Video video(path, program);
    Played played;
    // The limit of 60 seconds ends the loop for a video that would never be over. The first call
    // passes no time, so that the picture at 0 gets its turn.
    for (; !video.isOver() && played.seconds < 60; played.seconds += 1 / 60.) {
        video.awaitReader();
        if (const auto picture = video.play(played.seconds > 0 ? 1 / 60. : 0)) {
            ++played.pictures;
            const auto* bytes = reinterpret_cast<const char*>(picture->rgba.data());
            // Multiplying before adding makes the order of the pictures count, not just their
            // content.
            played.sum = played.sum * 31 + std::hash<std::string_view>()({bytes, picture->rgba.size()});
        }
    }
    played.fault = video.fault();
    return played;
}

/// One that stands in for the reader.
std::string program(const TempDir& folder, const char* name, const std::string& script) {
    folder.write(name, "#!/bin/sh\n" + script);
    // Video starts the script as a program, so its owner must be allowed to execute it.
    std::filesystem::permissions(folder.path(name), std::filesystem::perms::owner_all);
    return folder.path(name);
}

} // namespace

TEST(Video, plays_every_picture_once_and_alike_each_time) {
    const Played first = play(film), second = play(film);
    // 450 pictures in 15 seconds are 30 a second, so about every other step of a sixtieth brings
    // none.
    EXPECT_EQ(first.pictures, 450);
    EXPECT_NEAR(first.seconds, 15, 0.05);
    EXPECT_EQ(first.fault, "");
    EXPECT_EQ(first.sum, second.sum);
}

TEST(Video, keeps_up_with_a_game_that_draws_few_frames) {
    Video video(film, reader);
    int pictures = 0;
    // Each frame passes 15 pictures but can return only one, so the others must be skipped. There
    // are 29 frames, and more than 25 of them must bring a picture.
    for (double seconds = 0; seconds < 14.5; seconds += 0.5) {
        video.awaitReader();
        pictures += video.play(seconds > 0 ? 0.5 : 0).has_value();
        EXPECT_FALSE(video.isOver()) << seconds;
    }
    EXPECT_GT(pictures, 25);
}

TEST(Video, sounds_in_step_with_its_pictures_and_halts_with_them) {
    Video video(film, reader);
    std::vector<int16_t> samples(2 * 735); // a sixtieth of a second
    const auto hear = [&] {
        video.mixSound(samples);
        return std::ranges::any_of(samples, [](int16_t sample) { return sample != 0; });
    };
    video.awaitReader();
    int heard = 0;
    for (int frame = 0; frame < 300; ++frame) {
        video.awaitReader();
        video.play(frame > 0 ? 1 / 60. : 0);
        heard += hear();
    }
    // 300 frames are 5 seconds; a tenth of them may be silent.
    EXPECT_GT(heard, 270);
    // Without play() the clock stands still. What was already due may still sound for up to a
    // quarter of a second, then there must be silence until the clock moves again.
    for (int frame = 0; frame < 15; ++frame)
        hear();
    EXPECT_FALSE(hear());
    video.play(0.1);
    EXPECT_TRUE(hear());
}

TEST(Video, of_a_hostile_or_damaged_file_ends_at_once_and_says_why) {
    const TempDir folder;
    std::ifstream file(film, std::ios::binary);
    const std::string good{std::istreambuf_iterator<char>(file), {}};
    // The offsets in the spoiled films lead to single numbers: 16 in stts is the duration of the
    // first run of samples, and 8 in stsz is a size shared by all samples, so 1 leaves each
    // picture a single byte. The playlist names another file, which must not be taken for a film.
    const struct {
        const char* name;
        std::string content;
        const char* fault;
    } cases[] = {
        {"empty", "", "it is empty or too large"},
        {"text", "Stands for a film.", "it is no MP4 film"},
        {"without_end", good.substr(0, good.size() / 2), "it is no MP4 film"},
        {"endless",
            spoil(spoil(spoil(good, "stts", 16, 1u << 20), "mdhd", 20, 1u << 31), "elst", 12, 1u << 30),
            "it is too long"},
        {"without_pictures", spoil(good, "stsz", 8, 1), "its pictures can't be decoded"},
        {"playlist", "#EXTM3U\n#EXTINF:10,\nfile:///etc/passwd\n", "it is no MP4 film"},
    };
    for (const auto& [name, content, fault] : cases) {
        folder.write(name, content);
        const Played played = play(folder.path(name));
        EXPECT_EQ(played.fault, fault) << name;
        EXPECT_LT(played.seconds, 6) << name;
    }
    EXPECT_NE(play(folder.path("missing")).fault, "");
    // The file now has 101 MiB but still begins with text. The answer about its size shows that
    // this is judged before the content.
    std::filesystem::resize_file(folder.path("text"), 101 << 20);
    EXPECT_EQ(play(folder.path("text")).fault, "it is empty or too large");
}

TEST(Video, does_not_stand_still_for_a_picture_with_a_wrong_time) {
    const struct {
        const char* name;
        std::vector<double> starts;
        int pictures;
        const char* fault;
    } cases[] = {
        {"one_is_far_ahead", {0, 0.1, 100, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8}, 9, ""},
        {"the_rest_is_far_ahead", {0, 0.1, 100, 100.1, 100.2, 100.3, 100.4}, 2, "no more pictures come"},
        {"the_last_is_far_ahead", {0, 0.1, 100}, 2, "no more pictures come"},
        {"all_are_far_ahead", {100, 100.1}, 0, "no more pictures come"},
    };
    const TempDir folder;
    for (const auto& [name, starts, pictures, fault] : cases) {
        std::string output;
        for (const double start : starts) {
            const desktop::video::Message message{
                desktop::video::Message::picture, 4, 1, 1, start, start + 0.1};
            // The header goes out as it lies in memory, followed by the 4 bytes of one white
            // pixel.
            output.append(reinterpret_cast<const char*>(&message), sizeof message).append(4, '\xFF');
        }
        // A fault without a text closes the output. The first case shows that it counts as a
        // normal end, as fault() stays empty.
        const desktop::video::Message end{.kind = desktop::video::Message::fault};
        output.append(reinterpret_cast<const char*>(&end), sizeof end);
        folder.write(name, output);
        const Played played = play(film, program(folder, "reading", "exec cat " + folder.path(name)));
        EXPECT_EQ(played.pictures, pictures) << name;
        EXPECT_EQ(played.fault, fault) << name;
        EXPECT_LT(played.seconds, 6) << name;
    }
}

TEST(Video, is_read_on_when_only_its_sound_has_made_room) {
    using desktop::video::Message;
    std::string output;
    for (int second = 0; second < 12; ++second) {
        // Pictures start at 0, 4 and 8 seconds and last 4 each, while every second brings 44100
        // stereo samples of 4 bytes. For long stretches only the sound is used up, so mixSound()
        // must get the reading going again by itself.
        if (second % 4 == 0) {
            const Message picture{Message::picture, 4, 1, 1, double(second), second + 4.};
            output.append(reinterpret_cast<const char*>(&picture), sizeof picture).append(4, '\xFF');
        }
        const Message sound{.kind = Message::sound, .size = 44100 * 4};
        output.append(reinterpret_cast<const char*>(&sound), sizeof sound).append(sound.size, '\1');
    }
    const TempDir folder;
    folder.write("output", output);
    Video video(film, program(folder, "reading", "exec cat " + folder.path("output")));

    std::vector<int16_t> samples(2 * 4410); // a tenth of a second
    int pictures = 0;
    for (int frame = 0; frame < 100; ++frame) {
        video.awaitReader();
        pictures += video.play(frame > 0 ? 0.1 : 0).has_value();
        std::this_thread::sleep_for(std::chrono::milliseconds(1)); // the reader has looked, and waits again
        video.mixSound(samples);
    }
    // The clock reaches 9.9 seconds, past the start of the third picture. If reading had stalled,
    // that one would be missing.
    EXPECT_EQ(pictures, 3);
}

TEST(Video, ends_when_its_reader_crashes_or_halts) {
    const TempDir folder;
    // head ends the real reader's output after 20,000,000 bytes, so pictures come first and then
    // the stream breaks off without a closing message.
    const Played played =
        play(film, program(folder, "crashing", reader + std::string(" | head -c 20000000")));
    EXPECT_GT(played.pictures, 0);
    EXPECT_EQ(played.fault, "it can't be decoded to its end");

    // exec puts sleep in the place of the shell, so that stopping the reader leaves no other
    // process behind.
    Video video(film, program(folder, "halting", "exec sleep 99"));
    for (int second = 0; second < 6; ++second) {
        // Asked before each step, so the video still waits after 5 seconds without a picture and
        // has given up after 6.
        EXPECT_FALSE(video.isOver());
        video.play(1);
    }
    EXPECT_TRUE(video.isOver());
    EXPECT_EQ(video.fault(), "no more pictures come");
}

TEST(VideoScreen, gives_up_a_film_whose_first_picture_never_comes) {
    const TempDir folder;
    const auto screen = qelvo::engine::Ref<desktop::VideoScreen>::adopt(
        new desktop::VideoScreen(film, program(folder, "halting", "exec sleep 99")));
    int ends = 0;
    screen->start([&ends] { ++ends; });
    // The updates continue to 8 seconds, so that a second call of the callback would be counted
    // too.
    for (int second = 0; second < 8; ++second)
        screen->update(1);
    EXPECT_EQ(ends, 1);
}
