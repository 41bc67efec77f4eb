/*
 * Trims drawings to what is visible and packs them into one picture that several animations can
 * share. A Cutout remembers how far its middle lies from the sprite's position, which the trimming
 * would otherwise lose. write_clips packs the cutouts first, then describes each clip by looking
 * up its frames' places by index.
 */
#include "pictures/Paint/Clips.h"

#include <algorithm>
#include <fstream>
#include <nlohmann/json.hpp>

namespace pictures {

using qelvo::engine::Image;

namespace {

struct Place {
    int x = 0, y = 0;
};

// Index of the red byte; alpha is 3 further on.
size_t index_of(const Image& image, Place place) {
    return 4 * static_cast<size_t>(place.y * image.width + place.x);
}

Image blank(int width, int height) {
    return {width, height, std::vector<uint8_t>(4 * static_cast<size_t>(width * height)), true};
}

// Overwrites raw bytes without blending or checks, so both areas must lie within their images.
void copy(const Image& from, Place source, Image& to, Place target, int width, int height) {
    for (int row = 0; row < height; ++row)
        std::copy_n(&from.rgba[index_of(from, {source.x, source.y + row})], 4 * width,
            &to.rgba[index_of(to, {target.x, target.y + row})]);
}

/// Row by row, with a gap, so that no picture's edge shows its neighbour.
Image pack(const std::vector<Cutout>& cutouts, std::vector<Place>& places) {
    constexpr int widest = 1024, gap = 2;
    Place next{gap, gap};
    int width = 0, height = 0;
    for (const Cutout& cutout : cutouts) {
        // `height` already includes the gap below the tallest picture so far. After heights 60 and
        // 40 it is 2 + 60 + 2 = 64, where the next row starts.
        if (next.x + cutout.image.width + gap > widest)
            next = {gap, height};
        places.push_back(next);
        next.x += cutout.image.width + gap;
        width = std::max(width, next.x);
        height = std::max(height, next.y + cutout.image.height + gap);
    }

    Image sheet = blank(width, height);
    for (size_t i = 0; i < cutouts.size(); ++i)
        copy(cutouts[i].image, {}, sheet, places[i], cutouts[i].image.width, cutouts[i].image.height);
    return sheet;
}

} // namespace

Cutout::Cutout(const Canvas& canvas, Point origin) {
    const Image whole = canvas.image();
    // Starts inside out, so the first visible pixel sets both corners.
    Place first{whole.width - 1, whole.height - 1}, last;
    for (int y = 0; y < whole.height; ++y) {
        for (int x = 0; x < whole.width; ++x) {
            if (whole.rgba[index_of(whole, {x, y}) + 3] == 0)
                continue;
            first = {std::min(first.x, x), std::min(first.y, y)};
            last = {std::max(last.x, x), std::max(last.y, y)};
        }
    }

    // On an empty canvas the corners never move and the differences are negative; the limit then
    // makes a single transparent pixel.
    image = blank(std::max(last.x - first.x, 0) + 1, std::max(last.y - first.y, 0) + 1);
    copy(whole, first, image, {}, image.width, image.height);
    // With a left edge at 10, a width of 20 and an origin at 16, x is 10 + 10 - 16 = 4. y is
    // subtracted the other way round, as it points up here.
    offset = {static_cast<float>(first.x) + image.size().width / 2 - origin.x,
        origin.y - static_cast<float>(first.y) - image.size().height / 2};
}

bool write_clips(const std::vector<Cutout>& cutouts, const std::vector<Clip>& clips,
    const std::filesystem::path& folder, const std::string& name) {
    std::vector<Place> places;
    bool written = write_png(pack(cutouts, places), folder / (name + ".png"));

    for (const Clip& clip : clips) {
        nlohmann::ordered_json frames;
        for (int number = 1; const size_t i : clip.frames) {
            const auto& [image, offset] = cutouts[i];
            // Numbers count within the clip, so a cutout shown twice gets two names. The size is
            // what a centred frame needs to hold the shifted picture: 20 wide and 4 aside makes
            // 28.
            frames[clip.name + "_" + std::to_string(number++) + ".png"] = {
                {"rect", {places[i].x, places[i].y, image.width, image.height}}, {"rotated", false},
                {"offset", {offset.x, offset.y}},
                {"size", {image.size().width + 2 * std::abs(offset.x),
                             image.size().height + 2 * std::abs(offset.y)}}};
        }
        std::ofstream file(folder / (clip.name + ".json"));
        file << nlohmann::ordered_json{{"frames", frames}, {"metadata", {{"textureFileName", name + ".png"}}}}
             << '\n';
        // Flushing first brings out errors of buffered writes. A failure is remembered, but the
        // other clips are still written.
        written &= file.flush().good();
    }
    return written;
}

} // namespace pictures
