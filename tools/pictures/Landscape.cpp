#include "pictures/Landscape.h"

#include "pictures/Paint/Noise.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace pictures {

namespace {

constexpr int wide = 1136, high = 640;
constexpr float horizon = 372;
constexpr Point sun{850, 205};

const Color4F white = rgb(0xFFFFFF);

/// Hills on hills, 0 to 1.
float clouds(float x, float y, int layers = 5) {
    float sum = 0, weight = 0.5f;
    for (int i = 0; i < layers; ++i, weight /= 2) {
        sum += weight * noise({x, y});
        x = x * 2 + 17;
        y = y * 2 + 31;
    }
    return sum / (1 - weight * 2);
}

Color4F sky(Point p) {
    const Color4F high_up = rgb(0x2C7FD2), low = rgb(0xA9E2F7), haze = rgb(0xFFF0CF);
    const float down = p.y / horizon;
    Color4F color = mix(mix(high_up, low, smooth(0, 0.85f, down)), haze, 0.75f * smooth(0.6f, 1.05f, down));
    const float far = distance(p, sun);
    color = mix(color, rgb(0xFFF6D5), 0.85f * std::exp(-far / 130));

    // Thicker towards the sun means darker: the light comes from there.
    const auto thickness = [](float x, float y) {
        return clouds(x / 210, y / 95) - 0.1f * smooth(150, 0, y) - 0.16f * smooth(270, 370, y);
    };
    const float here = thickness(p.x, p.y);
    const float light = std::clamp(0.62f + (here - thickness(p.x + 14, p.y - 12)) * 5, 0.f, 1.f);
    return mix(color, mix(rgb(0x9DBFE0), white, light), 0.95f * smooth(0.5f, 0.64f, here));
}

/// A chain of mountains behind the sea, paler with distance.
struct Ridge {
    float middle, width, height; // of the chain
    float roughness, seed;
    unsigned rock, green;
    float haze; // 0 to 1
};

constexpr Ridge ridges[] = {
    {980, 520, 105, 60, 3, 0x7FA0C4, 0x8FB8C4, 0.62f},
    {130, 420, 120, 70, 11, 0x7895B8, 0x7FB3A6, 0.5f},
    {520, 430, 235, 95, 24, 0x8592A6, 0x4FA35E, 0.16f},
    {700, 300, 110, 55, 37, 0x93887E, 0x68B85A, 0.08f},
};

float height_of(const Ridge& ridge, float x) {
    const float away = std::abs(x - ridge.middle) / ridge.width;
    if (away >= 1)
        return 0;
    const float bump = std::pow(1 - away * away, 2.2f);
    return bump * (ridge.height + ridge.roughness * (clouds(x / 70 + ridge.seed, ridge.seed) * 2 - 1));
}

void add_ridge(Canvas& canvas, const Ridge& ridge) {
    canvas.fill([&ridge](Point p) {
        const float top = height_of(ridge, p.x), up = horizon - p.y;
        if (top <= 0 || up < -1 || up > top)
            return Color4F{0, 0, 0, 0};
        const auto rock = [&ridge](float x, float y) { return clouds(x / 62 + ridge.seed, y / 88, 6); };
        const float grain = rock(p.x, p.y) * 2 - 1;
        const float slope = (height_of(ridge, p.x + 5) - height_of(ridge, p.x - 5)) / 10;
        const float relief = rock(p.x, p.y) - rock(p.x + 5, p.y - 3);
        const float light = std::clamp(0.52f - slope * 0.16f + relief * 7, 0.f, 1.f);
        const float altitude = up + grain * 26;
        Color4F color = mix(rgb(ridge.green), rgb(ridge.rock), smooth(70, 120, altitude));
        color = mix(color, rgb(0xF7FBFF), smooth(150, 172, altitude));
        color = mix(mix(color, rgb(0x24406B), 0.5f), mix(color, rgb(0xFFF3C4), 0.35f), light);
        color = mix(rgb(0xFBE6B0), color, smooth(1, 7, up + grain * 4)); // the beach
        color = mix(color, rgb(0xCDE9F4), ridge.haze * (0.75f + 0.25f * smooth(60, 0, up)));
        color.a = std::clamp(top - up, 0.f, 1.f);
        return color;
    });
}

Color4F sea(Point p) {
    const float depth = (p.y - horizon) / (high - horizon); // 0 at the horizon
    const float near = 0.03f + depth;
    Color4F color = mix(rgb(0xA4EAE6), rgb(0x1289B4), smooth(0, 0.75f, depth));
    const float wave = clouds(p.x / (90 * near + 8), 16 * std::log(near * 12 + 1) * 2.2f, 4);
    color = mix(color, rgb(0x0B6A9C), 0.45f * smooth(0.52f, 0.3f, wave) * smooth(0, 0.3f, depth));
    color = mix(color, rgb(0xD7FBFA), 0.55f * smooth(0.6f, 0.72f, wave));
    const float path = std::exp(-std::abs(p.x - sun.x) / (50 + 190 * depth));
    return mix(color, rgb(0xFFFBE2), 0.9f * path * smooth(0.47f, 0.62f, wave));
}

/// The meadow in front, which rises to both sides.
float meadow_top(float x) {
    const float side = (x - 568) / 568;
    return 612 - 118 * std::pow(std::abs(side), 1.7f) - 9 * clouds(x / 120, 5, 3);
}

Color4F meadow(Point p) {
    const float down = p.y - meadow_top(p.x);
    const float blades = clouds(p.x / 7, p.y / 26, 3), patches = clouds(p.x / 130, p.y / 50, 3);
    Color4F color = mix(rgb(0xB6E45E), rgb(0x2F8F4C), smooth(0, 105, down + 46 * (patches - 0.5f)));
    color = mix(color, rgb(0x1F7440), 0.5f * smooth(0.5f, 0.3f, blades));
    color = mix(color, rgb(0xE6F796), 0.6f * smooth(0.58f, 0.75f, blades) * smooth(90, 10, down));
    color.a = std::clamp(down + 5 * (blades - 0.3f), 0.f, 1.f);
    return color;
}

void add_flowers(Canvas& canvas) {
    constexpr unsigned colors[] = {0xFFFFFF, 0xFFD84D, 0xFF8FB5, 0xC9A2FF};
    for (int i = 0; i < 170; ++i) {
        const float x = dice(i, 1) * wide;
        const Point at{x, meadow_top(x) + 12 + dice(i, 2) * 110};
        const float size = 1.6f + (at.y - 500) / 60;
        for (int petal = 0; petal < 5; ++petal) {
            const float angle = static_cast<float>(petal) * 1.257f;
            canvas.fill(rgb(colors[i % 4]),
                circle(at + Point{std::sin(angle) * size, std::cos(angle) * size * 0.8f}, size * 0.62f));
        }
        canvas.fill(rgb(0xF7A93B), circle(at, size * 0.55f));
    }
}

/// Leaves catch the light from the upper right.
void add_tree(Canvas& canvas, Point foot, float size) {
    canvas.fill(rgb(0x1C5A36, 0.45f), ellipse(foot + Point{0, size * 0.08f}, size * 0.3f, size * 0.06f));
    canvas.fillDown(rgb(0x8A5C36), rgb(0x5E3B24), foot.y - size, foot.y,
        polygon({foot + Point{-size * 0.06f, -size * 0.9f}, foot + Point{size * 0.06f, -size * 0.9f},
            foot + Point{size * 0.12f, 0}, foot + Point{-size * 0.12f, 0}}));
    const Point crown = foot + Point{0, -size * 1.18f};
    const Shape leaves{[=](Point p) {
                           const float edge = clouds(p.x / 15, p.y / 15, 3) * 0.6f - 0.3f;
                           const float x = (p.x - crown.x) / (size * 0.62f),
                                       y = (p.y - crown.y) / (size * 0.6f);
                           return (std::hypot(x, y) - 0.85f - edge) * size * 0.5f;
                       },
        {crown.x - size, crown.y - size, 2 * size, 2 * size}};
    canvas.fill(
        [=](Point p) {
            const float grain = clouds(p.x / 11, p.y / 9, 3);
            const float light = (p.x - crown.x - (p.y - crown.y) * 1.3f) / size * 0.55f + grain * 1.5f - 0.4f;
            return mix(mix(rgb(0x17623F), rgb(0x46A94E), smooth(0, 0.5f, light)), rgb(0xC8EE6A),
                smooth(0.5f, 1, light));
        },
        leaves);
}

} // namespace

Canvas landscape() {
    Canvas canvas(wide, high);
    canvas.fill([](Point p) { return p.y < horizon ? sky(p) : sea(p); });
    canvas.fill(rgb(0xFFFEF2), circle(sun, 34));
    for (const Ridge& ridge : ridges)
        add_ridge(canvas, ridge);
    canvas.fill(meadow);
    add_flowers(canvas);
    add_tree(canvas, {58, 520}, 150);
    add_tree(canvas, {1092, 516}, 170);
    return canvas;
}

} // namespace pictures
