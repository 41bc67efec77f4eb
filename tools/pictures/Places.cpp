/*
 * Paints the splash, the title, the two parts of the update bar and its flash from plain shapes
 * and colour formulas, and turns the landscape for upright phones. Each painter returns a finished
 * canvas, and draw_places alone knows the file names and formats. The lettering is shared: splash
 * and title call add_name several times, from the thickest strokes to the thinnest, so that each
 * layer leaves a rim of the one below.
 */
#include "pictures/Places.h"

#include "pictures/Landscape.h"
#include "pictures/Paint/Canvas.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <vector>

namespace pictures {

namespace {

using qelvo::engine::Image;

constexpr int wide = 1136, high = 640;
constexpr Point middle{wide / 2, high / 2};

/// The i-th of many places that look random but keep their distance.
Point scattered(int i, float width, float height) {
    // Keeps only the fraction of i * step. Place 1 of 1136 x 640 is about (858, 365), place 2
    // about (579, 89), and place 0 is the corner itself.
    const auto share = [i](double step) { return static_cast<float>(std::fmod(i * step, 1)); };
    return {share(0.7548776662) * width, share(0.5698402910) * height};
}

/// T, O, V, I and K, each `size` high.
void add_name(Canvas& canvas, Point at, float size, float thick, Color4F color) {
    const auto line = [&](float x, float y, float toX, float toY) {
        canvas.fill(color, stroke(at + Point{x * size, y * size}, at + Point{toX * size, toY * size}, thick));
    };
    line(0, 0, 0.8f, 0);
    line(0.4f, 0, 0.4f, 1);
    const Point ring = at + Point{1.55f * size, 0.5f * size};
    // The value is negative within `thick` of the circle and positive elsewhere, so `thick` is
    // half the width of the line, as it is for the strokes.
    canvas.fill(color, Shape([=](Point p) {
        return std::abs(std::hypot(p.x - ring.x, p.y - ring.y) - size * 0.5f) - thick;
    }));
    line(2.3f, 0, 2.7f, 1);
    line(2.7f, 1, 3.1f, 0);
    line(3.5f, 0, 3.5f, 1);
    line(3.95f, 0, 3.95f, 1);
    line(3.95f, 0.6f, 4.6f, 0);
    line(4.2f, 0.4f, 4.65f, 1);
}

Canvas splash() {
    Canvas canvas(wide, high);
    canvas.fillDown(rgb(0x14204A), rgb(0x2C6C9C), 0, high);
    canvas.fill([](Point p) {
        // The glow is 0.5 in the middle and gone 450 pixels to the side, but already 281 pixels up
        // or down, because y counts 1.6 times.
        return rgb(0xFFD98A, std::max(0.f, 0.5f - std::hypot(p.x - middle.x, (p.y - middle.y) * 1.6f) / 900));
    });
    for (int i = 0; i < 90; ++i)
        canvas.fill(
            rgb(0xFFFFFF, 0.5f), circle(scattered(i, wide, high), 1 + static_cast<float>(i % 3) * 0.6f));
    constexpr float size = 120;
    // The name is 4.65 sizes wide, so 2.33 sizes to the left of the middle centres it.
    const Point at{middle.x - 2.33f * size, middle.y - size / 2};
    add_name(canvas, at + Point{4, 7}, size, 19, rgb(0x0A1230, 0.6f));
    add_name(canvas, at, size, 19, rgb(0x8A4B08));
    add_name(canvas, at, size, 14, rgb(0xFFD24D));
    add_name(canvas, at + Point{0, -3}, size, 6, rgb(0xFFF6C8, 0.8f));
    return canvas;
}

/// The game's name, to be put over a picture.
Canvas title() {
    constexpr float size = 96;
    Canvas canvas(510, 150);
    const Point at{30, 26};
    add_name(canvas, at + Point{0, 6}, size, 19, rgb(0x0B3A6B, 0.55f));
    add_name(canvas, at, size, 18, rgb(0xFFFFFF));
    add_name(canvas, at, size, 13, rgb(0xE0701A));
    add_name(canvas, at + Point{0, -2}, size, 10, rgb(0xFFC83A));
    add_name(canvas, at + Point{0, -5}, size, 3, rgb(0xFFF3B8, 0.9f));
    return canvas;
}

Canvas bar_frame() {
    Canvas canvas(56, 50);
    canvas.fill(rgb(0x0C1430, 0.75f), round_box({1, 1, 54, 48}, 18));
    canvas.fill(rgb(0xE8C477), round_box({3, 3, 50, 44}, 17));
    canvas.fillDown(rgb(0x101A38), rgb(0x26386A), 6, 44, round_box({6, 6, 44, 38}, 15));
    return canvas;
}

Canvas bar_fill() {
    Canvas canvas(194, 28);
    canvas.fill(rgb(0x9A4A08), round_box({0, 0, 194, 28}, 13));
    canvas.fillDown(rgb(0xFFE27A), rgb(0xF08A1C), 2, 26, round_box({2, 2, 190, 24}, 12));
    canvas.fill(rgb(0xFFFFFF, 0.35f), round_box({12, 5, 170, 7}, 3.5f));
    return canvas;
}

Canvas flash() {
    Canvas canvas(96, 96);
    canvas.fill([](Point p) {
        const float x = p.x - 48, y = p.y - 48, far = std::hypot(x, y) / 47;
        // The cosine peaks eight times around the circle, which gives eight rays. It swings
        // between 0.1 and 1, so the gaps are dim but not empty.
        const float rays = 0.55f + 0.45f * std::cos(std::atan2(y, x) * 8);
        const float light = std::max(0.f, 1 - far);
        // In the middle this would be up to 3, hence the cap. Halfway out it lies between 0.275
        // and 0.5, depending on the ray.
        return rgb(0xFFF3B0, std::min(1.f, light * light * (rays + 2 * light)));
    });
    return canvas;
}

/// Upright phones show it turned by 90 degrees.
Image upright(const Image& picture) {
    Image turned{
        .width = picture.height, .height = picture.width, .rgba = {}, .premultiplied = picture.premultiplied};
    turned.rgba.resize(picture.rgba.size());
    for (int y = 0; y < turned.height; ++y)
        for (int x = 0; x < turned.width; ++x) {
            // Turns to the left: the right column becomes the top row. With a picture of 3 x 2,
            // the new pixel (0, 0) comes from index 2 and the new (1, 2) from index 3, each four
            // bytes long.
            const auto from = picture.rgba.begin() + (x * picture.width + picture.width - 1 - y) * 4;
            std::copy_n(from, 4, turned.rgba.begin() + (y * turned.width + x) * 4);
        }
    return turned;
}

} // namespace

bool draw_places(const std::filesystem::path& target) {
    const std::filesystem::path images = target / "client/images";
    std::filesystem::create_directories(images / "update");
    // The chain stops at the first file that fails, and the ones after it are not painted.
    return write_jpeg(splash().image(), images / "splash.jpg") &&
           write_png(upright(landscape().image()), target / "Default-568h@2x.png") &&
           write_png(title().image(), images / "title.png") &&
           write_png(bar_frame().image(), images / "update/xp_01.png") &&
           write_png(bar_fill().image(), images / "update/xp_02.png") &&
           write_png(flash().image(), images / "update/flash.png");
}

} // namespace pictures
