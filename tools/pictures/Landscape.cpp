/*
 * Paints one wide view from back to front: sky and sea in a single fill, clouds, three islands
 * from the farthest to the nearest, then the meadow with its props and flowers. The horizon parts
 * sky from sea, and the sun's place also sets the glitter on the water. The line of the meadow
 * serves twice, as the edge of the hill and to keep the flowers on it.
 */
#include "pictures/Landscape.h"

#include "pictures/Fights/Props.h"
#include "pictures/Islands/Isles.h"
#include "pictures/Paint/Noise.h"

#include <cmath>

namespace pictures {

namespace {

constexpr int wide = 1136, high = 640;
constexpr float horizon = 232;
constexpr Point sun{880, 120};

const Color4F white = rgb(0xFFFFFF), sunlight = rgb(0xFFF3C0);

Color4F sky(Point p) {
    const Color4F color = mix(rgb(0x3C96E4), rgb(0xD2F0FA), smooth(0, horizon, p.y));
    // Wide and soft: narrow screens stretch the picture.
    return mix(color, sunlight, 0.95f * std::exp(-distance(p, sun) / 95));
}

/// The same water as around the islands, from a hill.
Color4F sea(Point p) {
    // Only for rows from the horizon down. `near` starts at 0.12, so neither the division nor the
    // logarithm meets zero. It stretches the waves towards the viewer: one step of noise is 18
    // pixels wide at the horizon and 168 at the bottom.
    const float depth = (p.y - horizon) / (high - horizon), near = 0.12f + depth;
    const Point at{(p.x - wide / 2.f) / near / 150, 9 * std::log(near * 10)};
    const float swell = 0.65f * noise(at) + 0.35f * noise(at * 2.6f);
    Color4F color = mix(rgb(0x7ED4EC), rgb(0x1684C4), smooth(0, 0.5f, depth));
    color = mix(color, white, 0.05f * swell + 0.13f * smooth(0.62f, 0.72f, swell));
    const float path = std::exp(-std::abs(p.x - sun.x) / (60 + 160 * depth));
    return mix(color, sunlight, 0.6f * path * smooth(0.5f, 0.66f, swell));
}

/// An island of the game's map as it lies in the distance.
void add_isle(Canvas& canvas, const Canvas& isle, Point middle, float scale, float haze) {
    // A layer of its own, so that the haze tints the island and not what is already on the canvas.
    // The island's middle is moved to the origin first, so scaling keeps it centred.
    Canvas far(wide, high);
    far.stamp(isle, Affine()
                        .translated(-isle.width() / 2.f, -isle.height() / 2.f)
                        .scaled(scale, scale * 0.74f)
                        .translated(middle.x, middle.y));
    far.tint(rgb(0xC4E8F4), haze);
    canvas.stamp(far, {});
}

/// The meadow in front, which rises to both sides.
float meadow_top(float x) {
    // -1 at the left edge, 1 at the right. The line lies at 604 in the middle and 604 - 112 = 492
    // at the edges, less up to 10 where noise is 1.
    const float side = (x - wide / 2.f) / (wide / 2.f);
    return 604 - 112 * std::pow(std::abs(side), 1.6f) - 10 * noise({x / 120, 5});
}

Color4F meadow(Point p, float inside) {
    const float blades = noise({p.x / 3.5f, p.y / 12}), patches = rough({p.x / 130, p.y / 60}, 3);
    Color4F color = mix(rgb(0x8ED653), rgb(0x4FAE48), smooth(0, 90, inside + 70 * (patches - 0.45f)));
    color = mix(color, rgb(0x2F8A42), 0.28f * smooth(0.55f, 0.25f, blades));
    return mix(color, rgb(0xE4F99A), 0.6f * smooth(9, 2, inside));
}

void add_front(Canvas& canvas) {
    // The small noise roughens the edge like grass. The box must start above the highest point,
    // which is 492 - 10 - 4 = 478 with noise at 1.
    const Shape hill{[](Point p) {
                         return meadow_top(p.x) - p.y - 4 * noise({p.x / 3, 2});
                     },
        {-10, 460, wide + 20, 200}};
    canvas.fill([](Point p, float inside) { return meadow(p, inside); }, hill);

    const Place place{
        .haze = 0xD2F0FA, .ground = 0x5DB84C, .path = 0xDCD0B8, .foliage = 0x4FB04A, .flowers = 0xFF8FB5};
    PropPainter props(canvas, place, 0);
    props.draw(Prop::tree, {54, 528}, 1.5f, 0.7f);
    props.draw(Prop::tree, {1092, 524}, 1.65f, 0.3f);
    props.draw(Prop::bush, {-4, 560}, 1.1f, 0);
    props.draw(Prop::bush, {1010, 548}, 0.8f, 0);
    props.draw(Prop::rock, {402, 622}, 0.55f, 0.8f);
    props.draw(Prop::rock, {1128, 600}, 0.8f, 0.5f);
    constexpr unsigned colors[] = {0xFFFFFF, 0xFFD84D, 0xFF8FB5, 0xC9A2FF};
    for (int i = 0; i < 46; ++i) {
        const float x = dice(i, 1) * wide;
        add_flowers(canvas, {x, meadow_top(x) + 16 + dice(i, 2) * 90}, 26, rgb(colors[i % 4]));
    }
}

} // namespace

Canvas landscape() {
    Canvas canvas(wide, high);
    canvas.fill([](Point p) { return p.y < horizon ? sky(p) : sea(p); });
    for (const auto& [x, y, size] : {std::tuple(150.f, 70.f, 62.f), std::tuple(1010.f, 60.f, 54.f),
             std::tuple(330.f, 176.f, 34.f), std::tuple(700.f, 190.f, 28.f), std::tuple(1090.f, 178.f, 40.f)})
        add_cloud(canvas, {x, y}, size, rgb(0xFFFFFF, 0.92f));

    // Index 2 is area 3, as areas count from 1. The farther an island, the more haze it gets.
    add_isle(canvas, paint_isle(isles()[2]).picture, {196, 268}, 0.17f, 0.42f);
    add_isle(canvas, paint_isle(isles()[1]).picture, {960, 276}, 0.2f, 0.34f);
    add_isle(canvas, paint_isle(isles()[0]).picture, {568, 400}, 0.5f, 0.05f);
    add_front(canvas);
    return canvas;
}

} // namespace pictures
