#include "pictures/Places.h"

#include "pictures/Canvas.h"
#include "pictures/Landscape.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <jpeglib.h>
#include <vector>

namespace pictures {

namespace {

using qelvo::engine::Image;

constexpr int wide = 1136, high = 640;
constexpr Point middle{wide / 2, high / 2};

/// The i-th of many places that look random but keep their distance.
Point scattered(int i, float width, float height) {
    const auto share = [i](double step) { return static_cast<float>(std::fmod(i * step, 1)); };
    return {share(0.7548776662) * width, share(0.5698402910) * height};
}

/// Small bright lines all over a part of the picture.
void add_waves(Canvas& canvas, Color4F color) {
    for (int i = 0; i < 150; ++i) {
        const Point at = scattered(i, wide, high);
        const Point half{8 + static_cast<float>(i % 5) * 5, 0};
        canvas.fill(color, stroke(at - half, at + half, 1.4f));
    }
}

void add_tree(Canvas& canvas, Point foot, float size, Color4F leaves) {
    canvas.fill(rgb(0x1E3A28, 0.3f), ellipse(foot, size * 0.55f, size * 0.18f));
    canvas.fill(rgb(0x7A5236), stroke(foot, foot + Point{0, -size * 0.5f}, size * 0.08f));
    for (const float step : {0.55f, 0.95f, 1.3f}) {
        const float width = size * (0.62f - step * 0.28f);
        canvas.fillDown(mix(leaves, rgb(0xFFFFFF), 0.25f), leaves, foot.y - size * (step + 0.35f),
            foot.y - size * step + size * 0.1f, ellipse(foot + Point{0, -size * step}, width, size * 0.34f));
    }
}

void add_mountain(Canvas& canvas, Point foot, float width, float height, Color4F rock, Color4F peak) {
    const Point top = foot + Point{0, -height};
    canvas.fillDown(mix(rock, rgb(0xFFFFFF), 0.2f), rock, top.y, foot.y,
        polygon({top, foot + Point{width / 2, 0}, foot + Point{-width / 2, 0}}));
    canvas.fill(
        rgb(0x20304A, 0.18f), polygon({top, foot + Point{width / 2, 0}, foot + Point{width * 0.08f, 0}}));
    const float cap = 0.28f;
    canvas.fill(peak,
        polygon({top, top + Point{width / 2 * cap, height * cap},
            top + Point{width * 0.04f, height * cap * 0.75f}, top + Point{-width / 2 * cap, height * cap}}));
}

void add_house(Canvas& canvas, Point foot, float size, Color4F roof) {
    canvas.fill(rgb(0x1E3A28, 0.3f), ellipse(foot, size * 0.8f, size * 0.2f));
    canvas.fill(rgb(0xFFF0D2), round_box({foot.x - size * 0.5f, foot.y - size * 0.7f, size, size * 0.7f}, 3));
    canvas.fill(roof, polygon({foot + Point{0, -size * 1.3f}, foot + Point{size * 0.72f, -size * 0.6f},
                          foot + Point{-size * 0.72f, -size * 0.6f}}));
    canvas.fill(rgb(0x8A5A3A),
        round_box({foot.x - size * 0.12f, foot.y - size * 0.4f, size * 0.24f, size * 0.4f}, 2));
}

void add_cloud(Canvas& canvas, Point at, float size, float alpha) {
    for (const Point puff : {Point{-1, 0.1f}, Point{-0.35f, -0.25f}, Point{0.4f, -0.1f}, Point{1, 0.15f}})
        canvas.fill(rgb(0xFFFFFF, alpha),
            ellipse(at + Point{puff.x * size, puff.y * size}, size * 0.7f, size * 0.4f));
}

Canvas island() {
    Canvas canvas(wide, high);
    canvas.fillDown(rgb(0x3FB6D8), rgb(0x1B7FB8), 0, high);
    add_waves(canvas, rgb(0xD8F6FF, 0.35f));

    const auto land = [](Point at, float x, float y) {
        return Shape([=](Point p) {
            const float angle = std::atan2((p.y - at.y) / y, (p.x - at.x) / x);
            const float coast = 1 + 0.06f * std::sin(angle * 5 + 1) + 0.04f * std::sin(angle * 9);
            return (std::hypot((p.x - at.x) / x, (p.y - at.y) / y) - coast) * std::min(x, y);
        });
    };
    const Shape shore = land({560, 350}, 440, 215);
    canvas.fill(rgb(0x8EE3EA, 0.55f), grown(shore, 26));
    canvas.fill(rgb(0xFFFFFF, 0.6f), grown(shore, 8));
    canvas.fillDown(rgb(0xFBE7B0), rgb(0xE8C27A), 130, 570, shore);
    canvas.fillDown(rgb(0xA5DB6C), rgb(0x5FAE55), 140, 540, grown(shore, -28));
    canvas.fill(rgb(0xC4EA86, 0.6f), ellipse({470, 420}, 210, 60));

    add_mountain(canvas, {400, 290}, 260, 190, rgb(0x7B8CA6), rgb(0xFFFFFF));
    add_mountain(canvas, {520, 300}, 200, 130, rgb(0x8C9BB2), rgb(0xFFFFFF));
    add_mountain(canvas, {760, 300}, 230, 150, rgb(0x94584A), rgb(0xFF8A3C));
    canvas.fill(rgb(0x3FA7D6), ellipse({600, 400}, 92, 34)); // a lake
    canvas.fill(rgb(0xBDEBFA, 0.7f), ellipse({585, 394}, 60, 14));

    for (int i = 0; i < 34; ++i) {
        const float x = 210 + static_cast<float>(i * 67 % 230), y = 330 + static_cast<float>(i) * 3.2f;
        add_tree(canvas, {x, y}, 26 + static_cast<float>(i % 4) * 4, i % 3 ? rgb(0x3E9150) : rgb(0x58A850));
    }
    for (int i = 0; i < 12; ++i)
        add_tree(canvas, {780 + static_cast<float>(i * 41 % 150), 345 + static_cast<float>(i) * 6}, 26,
            rgb(0x4B9C62));
    add_house(canvas, {540, 480}, 44, rgb(0xD9573F));
    add_house(canvas, {620, 500}, 52, rgb(0x3F7FD0));
    add_house(canvas, {700, 476}, 40, rgb(0xE8A13A));

    add_cloud(canvas, {170, 120}, 70, 0.75f);
    add_cloud(canvas, {960, 90}, 90, 0.7f);
    add_cloud(canvas, {1010, 560}, 60, 0.55f);
    return canvas;
}

/// T, O, V, I and K, each `size` high.
void add_name(Canvas& canvas, Point at, float size, float thick, Color4F color) {
    const auto line = [&](float x, float y, float toX, float toY) {
        canvas.fill(color, stroke(at + Point{x * size, y * size}, at + Point{toX * size, toY * size}, thick));
    };
    line(0, 0, 0.8f, 0);
    line(0.4f, 0, 0.4f, 1);
    const Point ring = at + Point{1.55f * size, 0.5f * size};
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
        return rgb(0xFFD98A, std::max(0.f, 0.5f - std::hypot(p.x - middle.x, (p.y - middle.y) * 1.6f) / 900));
    });
    for (int i = 0; i < 90; ++i)
        canvas.fill(
            rgb(0xFFFFFF, 0.5f), circle(scattered(i, wide, high), 1 + static_cast<float>(i % 3) * 0.6f));
    constexpr float size = 120;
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
        const float rays = 0.55f + 0.45f * std::cos(std::atan2(y, x) * 8);
        const float light = std::max(0.f, 1 - far);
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
            const auto from = picture.rgba.begin() + (x * picture.width + picture.width - 1 - y) * 4;
            std::copy_n(from, 4, turned.rgba.begin() + (y * turned.width + x) * 4);
        }
    return turned;
}

bool write_jpeg(const Image& image, const std::string& path) {
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file)
        return false;
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors; // its standard way is to end the program
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_stdio_dest(&jpeg, file);
    jpeg.image_width = static_cast<JDIMENSION>(image.width);
    jpeg.image_height = static_cast<JDIMENSION>(image.height);
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_EXT_RGBX;
    jpeg_set_defaults(&jpeg);
    jpeg_set_quality(&jpeg, 90, TRUE);
    jpeg_start_compress(&jpeg, TRUE);
    while (jpeg.next_scanline < jpeg.image_height) {
        auto* row = const_cast<JSAMPROW>(&image.rgba[size_t{4} * jpeg.next_scanline * jpeg.image_width]);
        jpeg_write_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    return std::fclose(file) == 0;
}

} // namespace

bool draw_places(const std::filesystem::path& target) {
    const std::filesystem::path images = target / "client/images";
    std::filesystem::create_directories(images / "update");
    return write_jpeg(splash().image(), images / "splash.jpg") &&
           write_png(upright(landscape().image()), target / "Default-568h@2x.png") &&
           write_png(title().image(), images / "title.png") &&
           write_png(island().image(), images / "island.png") &&
           write_png(bar_frame().image(), images / "update/xp_01.png") &&
           write_png(bar_fill().image(), images / "update/xp_02.png") &&
           write_png(flash().image(), images / "update/flash.png");
}

} // namespace pictures
