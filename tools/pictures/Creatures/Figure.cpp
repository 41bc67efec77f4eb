#include "pictures/Creatures/Figure.h"

#include "pictures/Paint/Noise.h"

#include <algorithm>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF), outlines = rgb(0x34180F);
/// Nothing else in a figure is of a pure, light grey.
constexpr uint8_t lightest = 250, darkest = 205;

/// About how far its deepest point lies from its edge.
float depth_of(const Shape& shape) {
    constexpr int steps = 9;
    float deepest = 0;
    for (int i = 1; i < steps; ++i)
        for (int j = 1; j < steps; ++j)
            deepest = std::max(
                deepest, -shape.outside({shape.box.x + shape.box.width * static_cast<float>(i) / steps,
                             shape.box.y + shape.box.height * static_cast<float>(j) / steps}));
    return deepest;
}

} // namespace

void Figure::put(const Shape& shape, Color4F color, std::initializer_list<Patch> patches, float line) {
    const Rect box = shape.box;
    const float bulge = std::clamp(depth_of(shape) * 0.34f, 2.f, 13.f);
    canvas.fill(
        [&](Point p, float depth) {
            Color4F own = color;
            for (const Patch& patch : patches)
                own = mix(own, patch.color, std::clamp(0.5f - patch.shape.outside(p), 0.f, 1.f));
            const Color4F edge = mix(own, outlines, 0.88f);
            if (depth < line - 0.6f)
                return edge;

            // What would lie outside if the light came from nearer is in the shade, or catches the light.
            const float low =
                smooth(-bulge * 0.5f, bulge * 0.5f, shape.outside(p + Point{bulge * 0.45f, bulge}) + line);
            const float high = smooth(
                -bulge * 0.3f, bulge * 0.3f, shape.outside(p - Point{bulge * 0.3f, bulge * 0.62f}) + line);
            const float down = std::clamp((p.y - box.y) / box.height, 0.f, 1.f);
            const Color4F shade{own.r * 0.74f, own.g * 0.52f, own.b * 0.66f, own.a};
            Color4F inner = mix(mix(own, white, 0.14f * (1 - down)), shade, 0.2f * down);
            inner = mix(mix(inner, shade, 0.72f * low), white, 0.34f * high * (1 - low));
            return mix(edge, inner, smooth(line - 0.6f, line + 0.6f, depth));
        },
        shape);
}

void Figure::tinted(const Shape& shape) {
    canvas.fill(outlines, grown(shape, 2.5f));
    canvas.fillDown(
        rgb(lightest * 0x010101u), rgb(darkest * 0x010101u), shape.box.y, shape.box.maxY(), shape);
}

void mark_tinted(qelvo::engine::Image& image) {
    constexpr uint8_t alpha = 238;
    for (auto pixel = image.rgba.begin(); pixel != image.rgba.end(); pixel += 4) {
        const uint8_t grey = pixel[0];
        if (pixel[3] == 255 && pixel[1] == grey && pixel[2] == grey && grey >= darkest && grey <= lightest) {
            std::fill_n(pixel, 3, static_cast<uint8_t>(grey * alpha / 255));
            pixel[3] = alpha;
        }
    }
}

} // namespace pictures
