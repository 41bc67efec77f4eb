#pragma once

#include "pictures/Paint/Canvas.h"

#include <cstdint>
#include <functional>
#include <vector>

/// Puts the pictures of a film together, fast enough for thousands of them. Lengths are pixels, y points
/// down.
namespace films {

using pictures::Affine;
using pictures::Canvas;
using pictures::Color4F;
using pictures::Point;

/// Red, green, blue and alpha, each from 0 to 1; colours are multiplied by alpha. One without alpha adds
/// light.
typedef float Pixel __attribute__((vector_size(16)));

inline Pixel pixel(Color4F c) {
    return Pixel{c.r * c.a, c.g * c.a, c.b * c.a, c.a};
}
inline Pixel blend(Pixel a, Pixel b, float share) {
    return a + (b - a) * share;
}

/// A painted picture that can be shown at any size.
class Picture {
public:
    Picture() = default;
    explicit Picture(const Canvas& canvas) : Picture(canvas.image()) {}
    explicit Picture(const qelvo::engine::Image& image);

    float width() const { return levels_.empty() ? 0 : static_cast<float>(levels_[0].width); }
    float height() const { return levels_.empty() ? 0 : static_cast<float>(levels_[0].height); }

private:
    friend class Frame;
    /// Half as large as the one before. Has a clear border, so that edges are smooth.
    struct Level {
        int width, height;
        std::vector<uint32_t> pixels;

        uint32_t& at(int x, int y) { return pixels[size_t(y + 1) * size_t(width + 2) + size_t(x + 1)]; }
        Pixel sample(float x, float y) const;
    };
    std::vector<Level> levels_;
};

struct Look {
    float alpha = 1;
    float haze = 0; // from 0 to 1: how much of it has taken the haze's colour
    Color4F hazeColor{};
    float light = 0;      // from 0 to 1: how much it adds to what lies behind it, in place of hiding that
    bool differs = false; // between the two films
};

/// One picture of a film. It is kept as a list of layers, from the back to the front, and painted a few rows
/// at a time, which then stay in the processor's cache.
class Frame {
public:
    static constexpr int width = 1136, height = 640;

    void fill(Color4F color);
    /// `place` takes the picture's pixels to the frame's. The picture has to outlive the frame.
    void show(const Picture& picture, const Affine& place, Look look = {});
    /// With its middle, or another share of its size, on a point.
    void show(const Picture& picture, Point at, float scale, Look look = {}, Point anchor = {0.5f, 0.5f},
        float angle = 0);

    /// Four bytes a pixel. What doesn't differ from the other film's picture of this moment is copied from
    /// there.
    std::vector<uint8_t> paint(const std::vector<uint8_t>& other = {}) const;
    bool differs() const;

private:
    static constexpr int rows = 16;
    struct Band {
        int top;
        std::vector<Pixel> pixels = std::vector<Pixel>(size_t(width) * rows);
        Pixel* row(int y) { return &pixels[size_t(y - top) * width]; }
    };
    struct Layer {
        int top, bottom;
        bool differs;
        std::function<void(Band&)> paint;

        bool touches(int row) const { return top < row + rows && bottom > row; }
    };
    std::vector<Layer> layers_;
};

} // namespace films
