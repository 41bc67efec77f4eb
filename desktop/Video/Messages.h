#pragma once

#include <cstdint>

/// What the program `video_reader` writes while it takes a film apart.
namespace desktop::video {

constexpr int soundRate = 44100, soundChannels = 2;
constexpr int64_t mostPixels = 1920 * 1088;
constexpr int longestFilm = 180; // seconds

struct Message {
    enum Kind : uint32_t {
        picture, // four bytes a pixel
        sound,   // 16-bit samples, left and right in turn
        fault,   // a text, empty when all went well; always the last message
    };
    Kind kind;
    uint32_t size = 0; // of what follows, in bytes
    uint32_t width = 0, height = 0;
    double start = 0, end = 0; // seconds since the film's start
};

} // namespace desktop::video
