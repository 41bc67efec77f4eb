/*
 * Draws the pictures of the login screen and writes them as PNG files into one folder. A hero
 * gives a sheet of waving frames and a smaller, faded still; the input field goes into a sheet
 * too, and the other pictures become single files named after their table entry. Success is passed
 * up as a bool, so the caller learns that something failed but not what.
 */
#include "pictures/Login.h"

#include "pictures/Heroes.h"
#include "pictures/Paint/Sheet.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>
#include <vector>

namespace pictures {

namespace {

constexpr int heroFrames = 8;

bool write(const Canvas& canvas, const std::filesystem::path& path) {
    return qelvo::engine::write_png(canvas.image(), path);
}

bool write_hero(const std::filesystem::path& images, const std::string& name, bool girl) {
    std::vector<Frame> frames;
    // `moment` runs from 0 to 7/8 and leaves out 1, so that a wave that repeats does not show the
    // same pose twice in a row.
    for (int i = 0; i < heroFrames; ++i) {
        Canvas frame(Hero::width, Hero::height);
        frame.fill([](Point p) { // the light in which the chosen one stands
            const float far = std::hypot((p.x - Hero::feet.x) / 140, (p.y - Hero::feet.y + 8) / 26);
            return rgb(0xFFF3A8, std::max(0.f, 1 - far));
        });
        draw_hero(frame, {.girl = girl, .waving = true, .moment = static_cast<float>(i) / heroFrames});
        frames.push_back({name + "_" + std::to_string(i + 1) + ".png", std::move(frame)});
    }
    constexpr float smaller = 0.86f;
    Canvas waiting(Hero::width, Hero::height), still(Hero::width, Hero::height);
    // Must come before drawing. The shift holds the feet in place while the hero shrinks: a foot
    // at 100 lands at 86 + 14 = 100.
    waiting.zoom(smaller, Hero::feet * (1 - smaller));
    draw_hero(waiting, {.girl = girl, .faded = 0.08f});
    // The game shows the boy the other way round.
    still.stamp(waiting, girl ? Affine() : Affine().scaled(-1, 1).translated(Hero::width, 0));
    return write_sheet(frames, images, name) && write(still, images / (name + "_still.png"));
}

// Points right at angle 0. As y grows downwards, a negative quarter turn points up.
Canvas arrow(float angle, int side) {
    Canvas canvas(side, side);
    const auto size = static_cast<float>(side);
    const Point middle{size / 2, size / 2};
    paint(canvas,
        turned(polygon({{size * 0.86f, size * 0.5f}, {size * 0.2f, size * 0.9f}, {size * 0.2f, size * 0.1f}}),
            middle, angle),
        rgb(0xFFD34D), size * 0.06f);
    return canvas;
}

/// How busy a zone is.
Canvas lamp(unsigned color) {
    Canvas canvas(28, 28);
    canvas.fill(rgb(color, 0.35f), circle({14, 14}, 13));
    paint(canvas, circle({14, 14}, 9), rgb(color), 1.5f);
    canvas.fill(rgb(0xFFFFFF, 0.7f), circle({11, 10.5f}, 2.6f));
    return canvas;
}

Canvas input() {
    Canvas canvas(48, 48);
    // The inner box is 2 pixels smaller all round, and so is its radius, which keeps the border
    // even at the corners.
    canvas.fill(rgb(0xC9A266), round_box({1, 1, 46, 46}, 12));
    canvas.fill(rgb(0x4A2412), round_box({3, 3, 42, 42}, 10));
    return canvas;
}

/// Behind the button that begins the game.
Canvas begin_glow() {
    Canvas canvas(460, 200);
    canvas.fill([](Point p) {
        // Reaches 0 just inside the picture's edge, so no border shows. The root keeps the light
        // strong far out: at 0.75 of the way it is still 0.5.
        const float far = std::hypot((p.x - 230) / 228, (p.y - 100) / 98);
        return rgb(0xFFF3A8, std::sqrt(std::max(0.f, 1 - far)));
    });
    return canvas;
}

/// Rays behind a new level.
Canvas level_up() {
    Canvas canvas(300, 300);
    canvas.fill([](Point p) {
        const Point from = p - Point{150, 150};
        // Twelve rays, one for each wave of the cosine; the factor 2 and the clamp give them
        // broad, full middles. Between them 0.35 of the light remains.
        const float ray = std::clamp(0.5f + 2 * std::cos(std::atan2(from.y, from.x) * 12), 0.f, 1.f);
        return rgb(0xFFE27A, std::max(0.f, 1 - from.length() / 148) * (0.35f + 0.65f * ray));
    });
    paint(canvas, star({150, 156}, 96), rgb(0xFFC13A), 6);
    canvas.fillDown(rgb(0xFFF3B0), rgb(0xFFA92E), 70, 230, star({150, 156}, 78));
    return canvas;
}

} // namespace

bool draw_login(const std::filesystem::path& images) {
    const std::pair<const char*, Canvas> pictures[] = {{"arrow_right", arrow(0, 28)},
        {"arrow_up", arrow(-std::numbers::pi_v<float> / 2, 44)}, {"zone_new", lamp(0x4FC3FF)},
        {"zone_free", lamp(0x5FE06A)}, {"zone_busy", lamp(0xFFC83A)}, {"zone_full", lamp(0xFF5A4D)},
        {"zone_closed", lamp(0x9AA4B0)}, {"begin_glow", begin_glow()}, {"level_up", level_up()}};
    // The first failure skips the rest of this chain. The loop below still tries each of its
    // pictures, as &= does not stop early.
    bool written = write_hero(images, "hero_boy", false) && write_hero(images, "hero_girl", true) &&
                   write_sheet({{"input.png", input()}}, images, "input");
    for (const auto& [name, picture] : pictures)
        written &= write(picture, images / (std::string(name) + ".png"));
    return written;
}

} // namespace pictures
