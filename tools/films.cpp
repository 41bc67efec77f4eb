// Draws and encodes the story's films: films IMAGES SCORES TARGET. IMAGES is the folder of the painted
// pictures. tools/films/Storyboard.cpp tells what happens in them, SCORES/films.json is their music.

#include "films/FilmWriter.h"
#include "films/Storyboard.h"
#include "sounds/Piece.h"

#include <deque>
#include <exception>
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <thread>

namespace fs = std::filesystem;
using namespace films;

namespace {

constexpr int soundRate = 44100;

std::vector<float> play_music(const fs::path& scores) {
    const auto pieces = nlohmann::ordered_json::parse(std::ifstream(scores / "films.json"));
    std::string fault;
    const auto tape = sounds::perform(pieces.at("arrival"),
        {.rate = soundRate, .loop = false, .room = 0.35, .peak = 0.5, .tail = 0}, fault);
    // An empty result means that the piece couldn't be performed; `fault` then has the reason.
    if (!tape)
        throw std::runtime_error("films.json: arrival: " + fault);
    return tape->samples;
}

struct Pictures {
    FilmPicture heroine, hero;
};

// Runs on several threads at once, so `props` is only read. With no picture of the hero's own,
// both fields share one frame, which nobody may change from then on.
Pictures draw(const Props& props, double seconds) {
    const Moment moment = paint_moment(props, seconds);
    const FilmPicture heroine = to_film_picture(moment.heroine, Frame::width, Frame::height);
    return {
        heroine, moment.hero.empty() ? heroine : to_film_picture(moment.hero, Frame::width, Frame::height)};
}

void make_films(const fs::path& images, const fs::path& scores, const fs::path& target) {
    auto music = std::async(std::launch::async, play_music, scores);
    const Props props(images);
    fs::create_directories(target);
    // The capture waits for the music, which was made while the pictures loaded. A future gives
    // its value once, so it is kept here and each writer gets a copy.
    const auto open = [&, sound = music.get()](const char* name) {
        return FilmWriter(target / name, Frame::width, Frame::height, pictureRate, sound, soundRate);
    };
    FilmWriter heroine = open("arrival_heroine.mp4"), hero = open("arrival_hero.mp4");

    // As many at once as the machine can draw, in their order.
    std::deque<std::future<Pictures>> coming;
    // hardware_concurrency may return 0 when it doesn't know; the 2 covers that.
    const size_t ahead = std::max(2u, std::thread::hardware_concurrency());
    constexpr int count = static_cast<int>(filmLength * pictureRate);
    // With `ahead` at 8, pictures 0 to 7 are in work, and 8 starts once 0 is encoded. The limit
    // also bounds how many finished pictures wait in memory.
    for (int next = 0; next < count || !coming.empty();) {
        for (; next < count && coming.size() < ahead; ++next)
            coming.push_back(std::async(
                std::launch::async, draw, std::cref(props), static_cast<double>(next) / pictureRate));
        const Pictures pictures = coming.front().get();
        coming.pop_front();
        // The two films are encoded side by side, each by one thread. Waiting for `other` before
        // the next round keeps the hero's pictures in order and `pictures` alive while it is in
        // use.
        auto other = std::async(std::launch::async, [&] { hero.add(pictures.hero); });
        heroine.add(pictures.heroine);
        other.get();
    }
    heroine.finish();
    hero.finish();
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 4) {
        std::cerr << "usage: films IMAGES SCORES TARGET\n";
        return 2;
    }
    try {
        make_films(argv[1], argv[2], argv[3]);
    } catch (const std::exception& fault) {
        std::cerr << "films: " << fault.what() << '\n';
        return 1;
    }
}
