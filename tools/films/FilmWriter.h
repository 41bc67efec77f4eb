#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct AVFrame;

namespace films {

/// A picture in the form that the encoder wants.
using FilmPicture = std::shared_ptr<AVFrame>;
/// Four bytes a pixel. From any thread.
FilmPicture to_film_picture(std::span<const uint8_t> rgba, int width, int height);

/// Writes an MP4 film, H.264 and AAC, the same each time. Faults are thrown.
class FilmWriter {
public:
    /// `sound` has one channel, of samples from -1 to 1.
    FilmWriter(const std::string& path, int width, int height, int pictureRate, std::vector<float> sound,
        int soundRate);
    ~FilmWriter();

    /// With as much of the sound as belongs to it.
    void add(const FilmPicture& picture);
    void finish();

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

} // namespace films
