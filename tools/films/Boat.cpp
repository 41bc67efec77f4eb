// The boat that brings a newcomer to the islands, seen from its side.

#include "films/Boat.h"

#include "pictures/Paint/Noise.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using namespace pictures;

namespace films {

namespace {

constexpr float turn = 2 * std::numbers::pi_v<float>;
// `mast` is an x, `deck` and `keel` are y, which grows downward.
constexpr float mast = 300, deck = 470, keel = 590;
constexpr unsigned wood = 0xB8713C, darkWood = 0x7A4424, cloth = 0xFFF6E2, blue = 0x3F8FD6;

/// A dark line around a shape, light at its top.
void put(Canvas& canvas, const Shape& shape, unsigned color, float line = 4) {
    // The whole shape is filled dark and then covered by a narrower copy, so the line lies within
    // the shape's edge and doesn't widen it.
    canvas.fill(rgb(0x3A1E14), shape);
    canvas.fillDown(mix(rgb(color), rgb(0xFFFFFF), 0.22f), mix(rgb(color), rgb(0x5A2450), 0.14f), shape.box.y,
        shape.box.maxY(), grown(shape, -line));
}

/// The hull reaches from the stern at 0 to the bow at 1.
float along(float x) {
    return (x - 60) / 500;
}
// The rail is lowest at 0.42 of the length, at x 270 and y 484, and rises to both ends. The cube
// lifts the bow further: y is about 453 at the stern and 413 at the bow.
float rail(float x) {
    const float far = along(x) - 0.42f;
    return deck + 14 - 175 * far * far - (far > 0 ? 60 * far * far * far : 0);
}
float bottom(float x) {
    const float share = std::clamp(along(x), 0.f, 1.f);
    // Starts at y 430 at both ends and reaches the keel's 590 near x 281, since the inner power
    // moves the deepest point toward the stern. The max is needed because the sine of a rounded pi
    // can fall just below 0, and a fractional power of that is no number.
    return deck - 40 +
           (keel - deck + 40) * std::pow(std::max(0.f, std::sin(turn / 2 * std::pow(share, 0.85f))), 0.42f);
}

/// A sail that the wind has filled. `phase` goes from 0 to 1 and round again.
struct Sail {
    // `top` and `bottom` are y, `half` is half the width, and `belly` is how far the wind pushes
    // the middle to the right at half height.
    float top, bottom, half, belly;
    float phase;

    float down(Point p) const { return (p.y - top) / (bottom - top); }
    /// -1 at the left edge, 1 at the right one.
    float across(Point p) const {
        // `full` is 0 at the top and bottom edges and 1 halfway, so the yard and the lower edge
        // stay in place while the cloth between them swells.
        const float v = std::clamp(down(p), 0.f, 1.f), full = std::sin(v * turn / 2);
        // `phase` enters as a whole turn, so 0 and 1 give the same sail and the motion closes
        // without a jump.
        const float wind = std::sin(turn * (phase + v * 0.35f));
        const float middle = mast + full * (belly + 7 * wind);
        return (p.x - middle) / (half * (0.86f + 0.18f * v) + full * (8 + 4 * wind));
    }
    // Below 0 inside the sail, above 0 outside; the largest of the conditions decides. In the
    // middle the upper edge hangs 5 lower and the lower edge is drawn up by 16, while both meet
    // the corners at `top` and `bottom`.
    float outside(Point p) const {
        const float x = across(p), sag = 16 * (1 - x * x);
        return std::max({(std::abs(x) - 1) * half, top + 5 * (1 - x * x) - p.y, p.y - bottom + sag});
    }
    Shape shape() const {
        // The function holds a copy of the sail, so the shape may outlive it. The box has more
        // room on the right, where the belly goes.
        return {[sail = *this](Point p) { return sail.outside(p); },
            {mast - half - 40, top - 4, 2 * half + 150, bottom - top + 8}};
    }
    Color4F color(Point p) const {
        const float x = across(p), v = down(p);
        const float fold = std::sin(turn * (x * 0.9f + 0.12f * v - phase)) * 0.5f + 0.5f;
        // One stripe on each side, where the distance from the middle is between 0.49 and 0.75 of
        // the half width. As it is measured with `across`, it bends with the cloth.
        const bool isStripe = std::abs(std::abs(x) - 0.62f) < 0.13f;
        Color4F color = isStripe ? rgb(blue) : rgb(cloth);
        color = mix(color, rgb(0xFFFFFF), 0.35f * smooth(-0.2f, 0.5f, x) * smooth(1.1f, 0.5f, x) * (1 - v));
        return mix(color, rgb(0x6A5A9A),
            0.10f * fold + 0.22f * smooth(0.45f, 1.1f, v) + 0.14f * smooth(0.5f, 1, -x));
    }
};

void add_star(Canvas& canvas, const Sail& sail) {
    // Repeats the sway from Sail::across at the height 0.47, where 0.47 * 0.35 is about 0.16, so
    // that the star moves with the cloth. Change the two together.
    const Point middle{mast + sail.belly + 7 * std::sin(turn * (sail.phase + 0.16f)) + 4,
        sail.top + (sail.bottom - sail.top) * 0.47f};
    canvas.fill(rgb(0xB06A1E), star(middle, 44));
    canvas.fillDown(rgb(0xFFE88A), rgb(0xF7B32E), middle.y - 36, middle.y + 36, star(middle, 37));
}

void add_pennant(Canvas& canvas, Point root, float phase) {
    // The whole dark row comes first; circle by circle, the next dark one would cover the red
    // before it.
    for (const auto& [grow, color] : {std::pair(2.5f, 0x3A1E14u), std::pair(0.f, 0xE8483Cu)})
        for (float x = 0; x < 92; x += 1.5f) {
            // The last factor is 0 at the root, which ties the pennant to the mast. Two whole
            // waves pass in one round of `phase`, so this motion closes too.
            const float wave = 9 * std::sin(turn * (phase * 2 - x / 62)) * std::min(1.f, x / 40);
            canvas.fill(rgb(color), circle(root + Point{x, wave}, 11 * (1 - x / 105) + grow));
        }
}

} // namespace

// Has the size and coordinates of paint_hull, so the two fit together when laid at the same place.
// Everything is painted from back to front.
Canvas paint_sails(float phase) {
    Canvas canvas(boatWidth, boatHeight);
    // Ropes, the far side of the hull, the mast, the cloth.
    for (const float end : {92.f, 522.f})
        canvas.fill(rgb(0x5A3A28), stroke({mast, 50}, {end, rail(end) + 6}, 1.6f));
    const Shape inside{
        [](Point p) { return std::max(rail(p.x) - 10 - p.y, p.y - rail(p.x) - 30); }, {72, 380, 470, 130}};
    canvas.fill(rgb(0x4A2816), inside);
    put(canvas, stroke({mast, 26}, {mast, deck + 30}, 9), darkWood, 3);

    const Sail large{74, 332, 138, 34, phase};
    put(canvas, stroke({mast - 142, 70}, {mast + 150, 70}, 7), darkWood, 3);
    canvas.fill(rgb(0x3A1E14), grown(large.shape(), 3.5f));
    canvas.fill([&large](Point p) { return large.color(p); }, large.shape());
    add_star(canvas, large);
    add_pennant(canvas, {mast + 6, 34}, phase);
    canvas.fill(rgb(0xFFD86B), circle({mast, 22}, 9));
    return canvas;
}

Canvas paint_hull() {
    Canvas canvas(boatWidth, boatHeight);
    // The largest of the four is below 0 where all hold: under the rail, above the bottom, and
    // between x 62 and 558.
    const Shape hull{[](Point p) {
                         return std::max({rail(p.x) - p.y, p.y - bottom(p.x), 62 - p.x, p.x - 558});
                     },
        {56, 360, 510, 236}};
    canvas.fill(rgb(0x3A1E14), grown(hull, 4));
    canvas.fill(
        [](Point p) {
            const float down = p.y - rail(p.x);
            // Planks are 24 high and counted from the rail, so that their seams follow its curve.
            const float plank = std::fmod(down, 24.f);
            Color4F color = mix(rgb(wood), rgb(0xFFD9A0), 0.25f * smooth(60, 0, down));
            color = mix(color, rgb(darkWood), 0.55f * smooth(21, 23, plank) + 0.35f * smooth(40, 120, down));
            // The plank's number picks the row of the noise, 7.4 for the third plank, so the grain
            // runs along x and breaks off at a seam.
            return mix(color, rgb(0x5A2A1A),
                0.25f * smooth(0.55f, 0.62f, noise({p.x / 46, std::floor(down / 24) * 3.7f})));
        },
        hull);
    // A painted band under the rail, and the rail.
    const Shape band{[](Point p) {
                         // From 22 to 40 below the rail, but ending 3 above the bottom where the
                         // hull gets shallow.
                         return std::max({rail(p.x) + 22 - p.y, p.y - rail(p.x) - 40, p.y - bottom(p.x) + 3,
                             66 - p.x, p.x - 552});
                     },
        {60, 380, 500, 150}};
    canvas.fill(rgb(0xF4E4C0), band);
    for (const auto& [grow, color] : {std::pair(9.f, 0x3A1E14u), std::pair(5.5f, 0xE0A25Cu)})
        for (float x = 62; x < 560; x += 2)
            canvas.fill(rgb(color), circle({x, rail(x)}, grow));

    // A lantern at the stern.
    put(canvas, stroke({84, rail(84)}, {84, rail(84) - 62}, 4), darkWood, 2);
    put(canvas, round_box({70, rail(84) - 96, 28, 36}, 8), 0xFFD86B, 3.5f);
    put(canvas, round_box({66, rail(84) - 102, 36, 10}, 5), 0x7A4424, 2.5f);
    return canvas;
}

} // namespace films
