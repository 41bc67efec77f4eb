#include "Controls.h"

#include "Canvas.h"

#include <algorithm>
#include <string>

using qelvo::engine::Point;

namespace pictures {

namespace {

Canvas coin() {
    Canvas canvas(36, 36);
    canvas.fill(rgb(0x8A4B08), circle({18, 18}, 17));
    canvas.fillDown(rgb(0xFFF3A0), rgb(0xFFB020), 2, 34, circle({18, 18}, 15));
    canvas.fillDown(rgb(0xE89418), rgb(0xFFD65A), 8, 28, circle({18, 18}, 10.5f));
    canvas.fill(rgb(0xFFF3A0), star({18, 19}, 8));
    return canvas;
}

Canvas crown() {
    Canvas canvas(36, 36);
    for (const auto& [color, radius] : {std::pair(0x8A4B08u, 4.5f), std::pair(0xFFD24Du, 2.6f)}) {
        constexpr Point zigzag[] = {
            {7, 27}, {6, 12}, {13, 19}, {18, 8}, {23, 19}, {30, 12}, {29, 27}, {7, 27}};
        for (size_t i = 1; i < std::size(zigzag); ++i)
            canvas.fill(rgb(color), stroke(zigzag[i - 1], zigzag[i], radius));
        canvas.fill(rgb(color), stroke({10, 23}, {26, 23}, radius + 1));
    }
    for (const float x : {11.f, 18.f, 25.f})
        canvas.fill(rgb(0xE04A5A), circle({x, 25}, 1.8f));
    return canvas;
}

Canvas plus() {
    Canvas canvas(40, 40);
    for (const auto& [color, radius] : {std::pair(0x1E5A1Eu, 6.f), std::pair(0x8CE65Au, 4.f)}) {
        canvas.fill(rgb(color), stroke({9, 20}, {31, 20}, radius));
        canvas.fill(rgb(color), stroke({20, 9}, {20, 31}, radius));
    }
    return canvas;
}

Canvas icon_back() {
    Canvas canvas(88, 88);
    canvas.fillDown(rgb(0x4A6FA5), rgb(0x22365A), 4, 84, round_box({3, 3, 82, 82}, 12));
    return canvas;
}

/// White, to be tinted.
Canvas icon_frame() {
    Canvas canvas(88, 88);
    const Shape box = round_box({1, 1, 86, 86}, 14);
    const auto ring = [box](float inside, float outside) {
        return [=](Point p) { return std::max(box.outside(p) + outside, -box.outside(p) - inside); };
    };
    canvas.fill(rgb(0x303848), ring(6, 0));
    canvas.fillDown(rgb(0xFFFFFF), rgb(0xC8C8C8), 0, 88, ring(5, 1));
    return canvas;
}

Canvas bar_back(float radius) {
    Canvas canvas(32, 24);
    canvas.fill(rgb(0xE8C477, 0.8f), round_box({0, 0, 32, 24}, radius));
    canvas.fill(rgb(0x141C2C), round_box({2, 2, 28, 20}, radius - 2));
    return canvas;
}

Canvas bar_fill(int width, float radius, unsigned light, unsigned dark) {
    Canvas canvas(width, 18);
    const float right = static_cast<float>(width);
    canvas.fillDown(rgb(light), rgb(dark), 2, 16, round_box({0, 0, right, 18}, radius));
    canvas.fill(rgb(0xFFFFFF, 0.35f), round_box({radius / 2, 3, right - radius, 4}, 2));
    return canvas;
}

} // namespace

bool draw_controls(const std::filesystem::path& images) {
    const std::pair<const char*, Canvas> pictures[] = {{"coin", coin()}, {"crown", crown()}, {"plus", plus()},
        {"icon_back", icon_back()}, {"icon_frame", icon_frame()}, {"bar_back", bar_back(12)},
        {"bar_square", bar_back(5)}, {"bar_green", bar_fill(32, 9, 0x9CEB62, 0x3C9A2E)},
        {"bar_blue", bar_fill(236, 3, 0x7CC8FF, 0x2B6CC8)},
        {"bar_yellow", bar_fill(236, 3, 0xFFE98A, 0xD89A20)}};
    bool written = true;
    for (const auto& [name, picture] : pictures)
        written &= write_png(picture.image(), images / (std::string(name) + ".png"));
    return written;
}

} // namespace pictures
