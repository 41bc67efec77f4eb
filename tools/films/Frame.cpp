/*
 * Builds a frame from layers and paints it in bands of rows. `fill` and `show` draw nothing yet:
 * they append a layer with its range of rows and a function, and `paint` later runs those that
 * touch a band in the order they were added. A shown Picture must therefore outlive the painting,
 * since its layer refers to the pixels. Colours are multiplied by their alpha throughout, and a
 * layer covers what is below by its alpha. Pictures keep halved copies of themselves, so that
 * small ones are drawn from a fitting size.
 */
#include "films/Frame.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace films {

namespace {

typedef uint8_t Bytes __attribute__((vector_size(4)));

Pixel unpack(uint32_t packed) {
    Bytes bytes;
    std::memcpy(&bytes, &packed, sizeof bytes);
    return __builtin_convertvector(bytes, Pixel);
}

uint32_t pack(Pixel color) {
    uint32_t packed = 0;
    for (int i = 0; i < 4; ++i)
        packed |= static_cast<uint32_t>(std::clamp(color[i], 0.f, 255.f) + 0.5f) << (8 * i);
    return packed;
}

} // namespace

Picture::Picture(const qelvo::engine::Image& image) {
    const auto add = [this](int width, int height) -> Level& {
        // One pixel more on each side, left at zero, so that sampling at the edge fades into
        // transparency and needs no special case.
        return levels_.emplace_back(
            Level{width, height, std::vector<uint32_t>(size_t(width + 2) * size_t(height + 2))});
    };
    Level& full = add(image.width, image.height);
    for (int y = 0; y < image.height; ++y)
        std::memcpy(
            &full.at(0, y), &image.rgba[size_t(y) * size_t(image.width) * 4], size_t(image.width) * 4);
    // Halves until one side is 8 or less: 100 by 40 gives 50 by 20, 25 by 10 and 12 by 5. An odd
    // last column or row is left out of the next level. The averages are right at soft edges
    // because the colours are multiplied by alpha.
    while (levels_.back().width > 8 && levels_.back().height > 8) {
        const int width = levels_.back().width / 2, height = levels_.back().height / 2;
        add(width, height);
        Level &large = levels_[levels_.size() - 2], &small = levels_.back();
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                small.at(x, y) =
                    pack((unpack(large.at(2 * x, 2 * y)) + unpack(large.at(2 * x + 1, 2 * y)) +
                             unpack(large.at(2 * x, 2 * y + 1)) + unpack(large.at(2 * x + 1, 2 * y + 1))) /
                         4);
    }
}

// Mixes the four pixels around the point. x must be from 0 to below width + 1, and y likewise with
// the height, or the right or lower neighbours lie outside the level; `show` tests this before it
// calls.
inline Pixel Picture::Level::sample(float x, float y) const {
    const int left = static_cast<int>(x), top = static_cast<int>(y); // both count from the border
    const uint32_t* at = &pixels[size_t(top) * size_t(width + 2) + size_t(left)];
    const float right = x - static_cast<float>(left), down = y - static_cast<float>(top);
    const Pixel upper = blend(unpack(at[0]), unpack(at[1]), right);
    const Pixel lower = blend(unpack(at[width + 2]), unpack(at[width + 3]), right);
    return blend(upper, lower, down);
}

void Frame::fill(Color4F color) {
    if (color.a > 0)
        layers_.push_back({0, height, false, [all = pixel(color)](Band& band) {
                               for (Pixel& to : band.pixels)
                                   to = all + to * (1 - all[3]);
                           }});
}

void Frame::show(const Picture& picture, const Affine& place, Look look) {
    if (look.alpha <= 0 || picture.levels_.empty())
        return;
    const float size = std::hypot(place.a, place.b);
    // Picks how often the picture is halved: a size of 0.5 gives 1, 0.25 gives 2, and 0.7 still 0.
    // Enlarged pictures get a negative number, which the clamp turns into 0. The lower bound on
    // `size` keeps the logarithm finite.
    const int number = std::clamp(static_cast<int>(-std::log2(std::max(size, 1e-3f)) + 0.3f), 0,
        static_cast<int>(picture.levels_.size()) - 1);
    const Picture::Level& level = picture.levels_[static_cast<size_t>(number)];
    const auto larger = static_cast<float>(1 << number);
    // Level pixels are first stretched back to the full picture's size, so that `place` means the
    // same whichever level is taken.
    const Affine toFrame = Affine().scaled(larger, larger).then(place), back = toFrame.inverted();
    // Includes the transparent border, over which the edge fades.
    const qelvo::engine::Rect box = toFrame.apply(qelvo::engine::Rect{
        -1, -1, static_cast<float>(level.width + 2), static_cast<float>(level.height + 2)});
    const int left = std::max(0, static_cast<int>(std::floor(box.x)));
    const int right = std::min(width, static_cast<int>(std::ceil(box.maxX())));
    const int top = static_cast<int>(std::floor(box.y)), bottom = static_cast<int>(std::ceil(box.maxY()));
    if (left >= right || top >= height || bottom <= 0)
        return;

    // `own` also brings bytes to the range from 0 to 1. The haze is later multiplied by the
    // picture's alpha, so it doesn't spill over the transparent parts.
    const Pixel haze = pixel(look.hazeColor) * look.haze, own = Pixel{1, 1, 1, 1} * ((1 - look.haze) / 255);
    const float alpha = look.alpha;
    // With `light` at 1 the alpha becomes 0: nothing below is hidden and the colour is added to
    // it, like a glow. At 0 the picture covers as usual.
    const Pixel hides{1, 1, 1, 1 - look.light};
    layers_.push_back({top, bottom, look.differs, [=, &level](Band& band) {
                           const auto wide = static_cast<float>(level.width + 1),
                                      high = static_cast<float>(level.height + 1);
                           for (int y = std::max(top, band.top); y < std::min(bottom, band.top + rows); ++y) {
                               Pixel* to = band.row(y);
                               const Point start = back.apply(
                                   Point{static_cast<float>(left) + 0.5f, static_cast<float>(y) + 0.5f});
                               // Pixel centres lie at half numbers and the border shifts the level
                               // by one: the first pixel's centre, 0.5, must become index 1, hence
                               // + 0.5.
                               float u = start.x + 0.5f, v = start.y + 0.5f;
                               // One step to the right in the frame is a fixed step in the level,
                               // which spares a transformation for each pixel.
                               for (int x = left; x < right; ++x, u += back.a, v += back.b) {
                                   if (!(u >= 0 && v >= 0 && u < wide && v < high))
                                       continue;
                                   const Pixel raw = level.sample(u, v);
                                   if (raw[3] <= 0)
                                       continue;
                                   const Pixel color = (raw * own + haze * (raw[3] / 255)) * alpha * hides;
                                   to[x] = color + to[x] * (1 - color[3]);
                               }
                           }
                       }});
}

void Frame::show(const Picture& picture, Point at, float scale, Look look, Point anchor, float angle) {
    show(picture,
        Affine()
            .translated(-anchor.x * picture.width(), -anchor.y * picture.height())
            .scaled(scale, scale)
            .rotated(angle)
            .translated(at.x, at.y),
        look);
}

bool Frame::differs() const {
    return std::ranges::any_of(layers_, &Layer::differs);
}

std::vector<uint8_t> Frame::paint(const std::vector<uint8_t>& other) const {
    // `other` must be empty or the painting of a frame that matches this one in all layers not
    // marked as differing. Bands without a marked layer keep its pixels.
    std::vector<uint8_t> rgba = other;
    rgba.resize(size_t{4} * width * height);
    for (Band band{0}; band.top < height; band.top += rows) {
        const auto differs = [&](const Layer& layer) { return layer.differs && layer.touches(band.top); };
        if (!other.empty() && std::ranges::none_of(layers_, differs))
            continue;
        // A band to be redone needs all its layers, not just the differing ones, since they mix
        // with what lies below.
        for (const Layer& layer : layers_)
            if (layer.touches(band.top))
                layer.paint(band);
        for (size_t i = 0; i < band.pixels.size(); ++i) {
            const uint32_t packed = pack(band.pixels[i] * 255);
            std::memcpy(&rgba[(size_t(band.top) * width + i) * 4], &packed, 4);
        }
    }
    return rgba;
}

} // namespace films
