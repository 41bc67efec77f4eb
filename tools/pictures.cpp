// Draws the sample pictures: pictures TARGET. Each is a row of the table at the end.

#include "pictures/Canvas.h"
#include "pictures/Controls.h"
#include "pictures/Island.h"
#include "pictures/Login.h"
#include "pictures/MainScreen.h"
#include "pictures/Pets.h"
#include "pictures/Places.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <nlohmann/json.hpp>
#include <numbers>
#include <string>

using namespace qelvo::engine;
using namespace pictures;

namespace {

/// A round fellow standing on `ground`, pressed flat by `squash`.
void draw_pet(Canvas& canvas, Point ground, float size, float squash, unsigned color) {
    const float width = size * 0.42f * (1 + squash), height = size * 0.38f * (1 - squash);
    const Point middle{ground.x, ground.y - height};
    const auto at = [&](float x, float y) { return Point{middle.x + x * width, middle.y + y * height}; };
    const Color4F body = rgb(color), edge = mix(body, rgb(0x201030), 0.55f);

    for (const float side : {-1.f, 1.f}) {
        canvas.fill(edge, ellipse(at(side * 0.55f, -0.95f), size * 0.11f, size * 0.16f));
        canvas.fill(body, ellipse(at(side * 0.55f, -0.95f), size * 0.08f, size * 0.13f));
    }
    const Shape round = ellipse(middle, width, height);
    canvas.fill(edge, round);
    canvas.fillDown(mix(body, rgb(0xFFFFFF), 0.35f), body, middle.y - height, middle.y + height * 0.6f,
        grown(round, -size * 0.03f));
    canvas.fill(rgb(0xFFFFFF, 0.75f), ellipse(at(0, 0.5f), width * 0.5f, height * 0.38f));
    for (const float side : {-1.f, 1.f}) {
        canvas.fill(rgb(0x201030), circle(at(side * 0.36f, -0.12f), size * 0.055f));
        canvas.fill(rgb(0xFFFFFF), circle(at(side * 0.36f + 0.04f, -0.18f), size * 0.02f));
        canvas.fill(rgb(0xFF6080, 0.6f), circle(at(side * 0.62f, 0.15f), size * 0.045f));
    }
    canvas.fill(rgb(0x201030), ellipse(at(0, 0.08f), size * 0.035f, size * 0.022f));
}

Canvas pet() {
    Canvas canvas(96, 96);
    draw_pet(canvas, {48, 92}, 96, 0, 0xF79A3E);
    return canvas;
}

Canvas gold_star(int size) {
    Canvas canvas(size, size);
    const float unit = static_cast<float>(size) / 64;
    const Shape shape = star({32 * unit, 35 * unit}, 26 * unit);
    canvas.fill(rgb(0x8A4B08), grown(shape, 2 * unit));
    canvas.fillDown(rgb(0xFFF3A0), rgb(0xFFB020), 8 * unit, 56 * unit, grown(shape, -unit));
    return canvas;
}
Canvas big_star() {
    return gold_star(64);
}
Canvas small_star() {
    return gold_star(30);
}

Canvas toast_back() {
    Canvas canvas(60, 40);
    canvas.fill(rgb(0xFFEA3B, 0.8f), round_box({1, 1, 58, 38}, 19));
    canvas.fill(rgb(0x101828, 0.92f), round_box({3, 3, 54, 34}, 17));
    return canvas;
}

Canvas toast_icon() {
    Canvas canvas(48, 48);
    canvas.fill(rgb(0x8A4B08), circle({24, 24}, 22));
    canvas.fillDown(rgb(0xFFF3A0), rgb(0xFFB020), 4, 44, circle({24, 24}, 19));
    canvas.fill(rgb(0x6B2E0A), round_box({21, 11, 6, 17}, 3));
    canvas.fill(rgb(0x6B2E0A), circle({24, 34}, 3.5f));
    return canvas;
}

/// Its tail stands in the lower left corner, which stays as it is when the bubble grows.
Canvas speech() {
    Canvas canvas(64, 64);
    const Rect box{2, 2, 60, 44};
    const auto tail = [](float by) {
        return polygon({{14 - by, 40}, {36 + by, 40}, {20, 60 + by * 1.5f}});
    };
    canvas.fill(rgb(0x8A5A3C), round_box(box, 14));
    canvas.fill(rgb(0x8A5A3C), tail(1));
    canvas.fill(rgb(0xFFF8E8), grown(round_box(box, 14), -2.5f));
    canvas.fill(rgb(0xFFF8E8), tail(-2));
    return canvas;
}

Canvas panel() {
    Canvas canvas(48, 48);
    const Rect box{2, 2, 44, 44};
    canvas.fill(rgb(0xE8C477), round_box(box, 12));
    canvas.fill(rgb(0x7A5320), grown(round_box(box, 12), -2));
    canvas.fillDown(rgb(0x2C4468), rgb(0x1C2C48), 0, 48, grown(round_box(box, 12), -4));
    return canvas;
}

Canvas button(int width) {
    Canvas canvas(width, 56);
    const float right = static_cast<float>(width);
    canvas.fill(rgb(0x6B2E0A), round_box({1, 1, right - 2, 54}, 14));
    canvas.fill(rgb(0xC2570F), round_box({3, 3, right - 6, 50}, 12));
    canvas.fillDown(rgb(0xFFC34D), rgb(0xF08A1C), 4, 46, round_box({3, 3, right - 6, 45}, 12));
    canvas.fill(rgb(0xFFFFFF, 0.25f), round_box({8, 7, right - 16, 14}, 7));
    return canvas;
}
Canvas small_button() {
    return button(64);
}
Canvas wide_button() {
    return button(124);
}

Canvas close_button() {
    Canvas canvas(48, 48);
    canvas.fill(rgb(0xE8C477), circle({24, 24}, 22));
    canvas.fillDown(rgb(0xE0604A), rgb(0x9C2A22), 4, 44, circle({24, 24}, 19));
    canvas.fill(rgb(0xFFF6E0), stroke({17, 17}, {31, 31}, 2.4f));
    canvas.fill(rgb(0xFFF6E0), stroke({31, 17}, {17, 31}, 2.4f));
    return canvas;
}

/// A choice of a menu.
Canvas choice() {
    Canvas canvas(130, 55);
    canvas.fill(rgb(0x7A5320), round_box({1, 1, 128, 53}, 10));
    canvas.fillDown(rgb(0x4A6FA5), rgb(0x2F4E7E), 2, 53, round_box({3, 3, 124, 49}, 8));
    return canvas;
}

Canvas arrow_down() {
    Canvas canvas(32, 20);
    for (const auto& [color, radius] : {std::pair(0x6B2E0A, 4.f), std::pair(0xFFD36B, 2.5f)})
        for (const float side : {4.f, 28.f})
            canvas.fill(rgb(static_cast<unsigned>(color)), stroke({side, 5}, {16, 15}, radius));
    return canvas;
}

Canvas check_box(unsigned frame, unsigned inside) {
    Canvas canvas(40, 40);
    canvas.fill(rgb(frame), round_box({2, 2, 36, 36}, 8));
    canvas.fill(rgb(inside), round_box({5, 5, 30, 30}, 6));
    return canvas;
}
Canvas check_empty() {
    return check_box(0xE8C477, 0x1C2C48);
}
Canvas check_off() {
    Canvas canvas = check_box(0x6A7484, 0x39424F);
    canvas.fill(rgb(0x6A7484), stroke({13, 20}, {27, 20}, 2.5f));
    return canvas;
}
Canvas check_tick() {
    Canvas canvas(40, 40);
    for (const auto& [color, radius] : {std::pair(0x1E5A1E, 5.f), std::pair(0x8CE65A, 3.2f)}) {
        canvas.fill(rgb(static_cast<unsigned>(color)), stroke({10, 20}, {18, 29}, radius));
        canvas.fill(rgb(static_cast<unsigned>(color)), stroke({18, 29}, {33, 10}, radius));
    }
    return canvas;
}

Canvas diamond() {
    Canvas canvas(36, 36);
    // A stone seen from the side: a flat top, a girdle and a point below.
    const auto stone = [](float inset) {
        return [inset](Point p) {
            const float x = std::abs(p.x - 18);
            const float crown = (x - 10 - (p.y - 6)) * 0.7f, point = (x * 18 + (p.y - 33) * 15) / 23.4f;
            return std::max({6 - p.y, crown, point}) + inset;
        };
    };
    canvas.fill(rgb(0x124A78), stone(0));
    canvas.fillDown(rgb(0xBDF3FF), rgb(0x2FA8E8), 7, 32, stone(2));
    canvas.fill(rgb(0xFFFFFF, 0.55f), stroke({8, 13}, {28, 13}, 0.8f));
    canvas.fill(rgb(0xFFFFFF, 0.55f), stroke({13, 13}, {18, 28}, 0.8f));
    canvas.fill(rgb(0xFFFFFF, 0.55f), stroke({23, 13}, {18, 28}, 0.8f));
    return canvas;
}

Canvas glow() {
    Canvas canvas(64, 64);
    canvas.fill([](Point p) {
        const float light = std::max(0.f, 1 - distance(p, {32, 32}) / 31);
        return Color4F{1, 1, 1, light * light};
    });
    return canvas;
}

/// Bright in the middle, with edges that fade to both sides.
Canvas streak() {
    Canvas canvas(32, 32);
    canvas.fill([](Point p) {
        const float light = 1 - std::abs(p.x - 16) / 16;
        return Color4F{1, 1, 1, light};
    });
    return canvas;
}

Canvas meadow() {
    Canvas canvas(1136, 640);
    canvas.fillDown(rgb(0x4FA3E0), rgb(0xCDEBFA), 0, 420);
    canvas.fill([](Point p) { return rgb(0xFFF6C8, std::max(0.f, 0.9f - distance(p, {880, 130}) / 180)); });
    canvas.fill(rgb(0xFFFBE0), circle({880, 130}, 46));
    for (const Point cloud : {Point{210, 130}, Point{560, 90}, Point{1010, 250}})
        for (const Point puff : {Point{0, 0}, Point{42, -16}, Point{84, 0}, Point{42, 8}})
            canvas.fill(rgb(0xF4FAFE), ellipse(cloud + puff, 46, 26));
    canvas.fillDown(rgb(0x8CCB8A), rgb(0x5DA968), 330, 560, ellipse({250, 760}, 620, 400));
    canvas.fillDown(rgb(0x79BE72), rgb(0x4E9A57), 360, 600, ellipse({930, 800}, 640, 400));
    canvas.fillDown(rgb(0x6DB35B), rgb(0x37803F), 480, 640, ellipse({560, 950}, 1000, 440));
    return canvas;
}

/// A pet on a hill, at another time of day for each number.
template<int number> Canvas photo() {
    constexpr struct {
        unsigned sky, horizon, hill, sun, pet;
    } looks[] = {
        {0x4FA3E0, 0xCDEBFA, 0x5DA968, 0xFFFBE0, 0xF79A3E},
        {0x5B3A8C, 0xFF9E6B, 0x5A6B48, 0xFFD36B, 0xE86A92},
        {0x0C1530, 0x34508A, 0x1F4A4E, 0xF4F6FF, 0x8C7BE8},
        {0x9CB4C8, 0xE4ECF2, 0xF2F7FA, 0xFFFFFF, 0x5FB8E8},
    };
    constexpr auto look = looks[number - 1];
    constexpr float at = number;
    Canvas canvas(560, 360);
    canvas.fillDown(rgb(look.sky), rgb(look.horizon), 0, 260);
    canvas.fill(rgb(look.sun), circle({90 * at, 60 + 12 * at}, 30));
    canvas.fillDown(mix(rgb(look.hill), rgb(0xFFFFFF), 0.2f), rgb(look.hill), 220, 360,
        ellipse({180 + 50 * at, 420}, 480, 190));
    draw_pet(canvas, {430 - 60 * at, 316}, 150, 0, look.pet);
    return canvas;
}

constexpr int hop_frames = 8, hop_side = 96;

Canvas hop() {
    Canvas canvas(hop_side * hop_frames / 2, hop_side * 2);
    for (int i = 0; i < hop_frames; ++i) {
        const float phase = static_cast<float>(i) / hop_frames * 2 * std::numbers::pi_v<float>;
        const float height = std::max(0.f, std::sin(phase)) * 22;
        const float squash = std::max(0.f, -std::sin(phase)) * 0.16f;
        const Point cell{static_cast<float>(i % 4 * hop_side), static_cast<float>(i / 4 * hop_side)};
        draw_pet(
            canvas, cell + Point{hop_side / 2, hop_side - 4 - height}, hop_side * 0.76f, squash, 0x5FB8E8);
    }
    return canvas;
}

/// The sheet that names the frames of `hop`.
nlohmann::ordered_json hop_sheet() {
    nlohmann::ordered_json frames;
    for (int i = 0; i < hop_frames; ++i) {
        frames["hop_" + std::to_string(i + 1) + ".png"] = {
            {"rect", {i % 4 * hop_side, i / 4 * hop_side, hop_side, hop_side}}, {"rotated", false},
            {"offset", {0, 0}}, {"size", {hop_side, hop_side}}};
    }
    return {{"frames", frames}, {"metadata", {{"textureFileName", "hop.png"}}}};
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 2) {
        std::cerr << "usage: pictures TARGET\n";
        return 2;
    }
    const struct {
        const char* name;
        Canvas (*draw)();
    } pictures[] = {
        {"pet", pet},
        {"star", big_star},
        {"star_small", small_star},
        {"toast_back", toast_back},
        {"toast_icon", toast_icon},
        {"panel", panel},
        {"speech", speech},
        {"button", small_button},
        {"button_wide", wide_button},
        {"button_close", close_button},
        {"button_choice", choice},
        {"arrow_down", arrow_down},
        {"check_empty", check_empty},
        {"check_off", check_off},
        {"check_tick", check_tick},
        {"diamond", diamond},
        {"glow", glow},
        {"streak", streak},
        {"meadow", meadow},
        {"photo_1", photo<1>},
        {"photo_2", photo<2>},
        {"photo_3", photo<3>},
        {"photo_4", photo<4>},
        {"hop", hop},
    };
    const std::filesystem::path images = std::filesystem::path(argv[1]) / "client/images";
    std::filesystem::create_directories(images);
    for (const auto& picture : pictures) {
        const std::string path = images / (std::string(picture.name) + ".png");
        if (!write_png(picture.draw().image(), path)) {
            std::cerr << "pictures: can't write " << path << '\n';
            return 1;
        }
    }
    std::ofstream(images / "hop.json") << hop_sheet().dump(2) << '\n';
    if (!draw_pets(images) || !draw_controls(images)) {
        std::cerr << "pictures: can't write pets or controls\n";
        return 1;
    }
    if (!draw_login(images)) {
        std::cerr << "pictures: can't write those of the login\n";
        return 1;
    }
    if (!draw_places(argv[1]) || !draw_maps(images) || !draw_main_screen(images)) {
        std::cerr << "pictures: can't write places or the main screen\n";
        return 1;
    }
}
