#include "pictures/Login.h"

#include "pictures/Paint/Sheet.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>
#include <vector>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF);

constexpr int hero_wide = 300, hero_high = 400, hero_frames = 8;

/// A child with a rucksack, who breathes, waves and blinks.
class Hero {
public:
    /// `moment` runs from 0 to 1 through the animation. Who isn't chosen is as pale as `faded` says.
    Hero(Canvas& canvas, bool girl, float moment, float faded = 0)
        : canvas(canvas), girl(girl), faded(faded), swing(std::sin(moment * 2 * std::numbers::pi_v<float>)),
          blinking(moment > 0.7f && moment < 0.8f) {}

    void draw() {
        canvas.fill(rgb(0x0A2A3A, 0.3f), ellipse({150, 382}, 78, 12));
        if (girl)
            drawTails();
        put(round_box({92, 214, 116, 84}, 30), 0xA9683A); // rucksack
        drawLegs();
        drawArm(-1, 0.25f + 0.04f * swing);
        drawBody();
        drawArm(1, 2.45f + 0.16f * swing);
        drawHead();
    }

private:
    Color4F tone(unsigned color) const { return mix(rgb(color), rgb(0x6F8DB4), faded); }
    void put(const Shape& shape, unsigned color, float line = 3.5f) {
        paint(canvas, shape, tone(color), line);
    }
    void flat(const Shape& shape, unsigned color) { canvas.fill(tone(color), shape); }
    float lift() const { return 2.5f * swing; }

    void drawTails() {
        for (const float side : {-1.f, 1.f}) {
            const Point root{150 + side * 74, 122 - lift()};
            put(turned(
                    ellipse({root.x + side * 16, root.y + 56}, 24, 66), root, -side * (0.2f + 0.05f * swing)),
                hair());
            put(circle(root, 14), 0xFF6F8E);
        }
    }

    void drawLegs() {
        for (const float side : {-1.f, 1.f}) {
            put(round_box({150 + side * 24 - 15, 288, 30, 74}, 12), girl ? 0xFFE0C8 : 0x3A4C74);
            put(round_box({150 + side * 25 - 21, 346, 42, 34}, 14), girl ? 0xB5563C : 0x8A5632);
        }
    }

    void drawBody() {
        if (girl) {
            put(polygon({{118, 212 - lift()}, {182, 212 - lift()}, {214, 318}, {86, 318}}), 0xFFB43C);
            flat(polygon({{91, 300}, {209, 300}, {213, 314}, {87, 314}}), 0xFFF3D6);
        } else {
            put(round_box({104, 202 - lift(), 92, 112 + lift()}, 26), 0x2F8FD8);
            flat(round_box({146, 214 - lift(), 8, 94}, 3), 0xFFF3D6);
        }
        for (const float side : {-1.f, 1.f}) // straps
            flat(turned(round_box({150 + side * 30 - 5, 208 - lift(), 10, 76}, 4), {150 + side * 30, 208},
                     side * 0.06f),
                0x7A4626);
        const unsigned scarf = girl ? 0x58B368 : 0xE8483C;
        put(turned(round_box({170, 214 - lift(), 22, 58}, 9), {178, 216}, -0.5f - 0.12f * swing), scarf);
        put(round_box({104, 196 - lift(), 92, 28}, 14), scarf);
    }

    /// `angle` 0 hangs down, 3 points up.
    void drawArm(float side, float angle) {
        const Point shoulder{150 + side * 44, 226 - lift()};
        const Point hand = shoulder + Point{side * std::sin(angle) * 74, std::cos(angle) * 74};
        put(stroke(shoulder, hand, 15), girl ? 0xFFF3D6 : 0x2F8FD8);
        put(circle(hand, 15), 0xFFE0C8);
    }

    void drawHead() {
        const Point head{150, 124 - lift()};
        const auto at = [head](float x, float y) { return head + Point{x, y}; };
        put(ellipse(at(0, -6), 86, 82), hair(), 4);
        flat(ellipse(at(0, 14), 71, 61), 0xFFE3CC);
        for (const float x : {-50.f, -16.f, 20.f, 52.f}) // fringe
            flat(turned(ellipse(at(x, -34), 24, 30 - std::abs(x) * 0.1f), at(x, -34), x * 0.012f), hair());
        if (girl) {
            put(turned(ellipse(at(38, -80), 26, 16), at(20, -76), 0.35f), 0xFF6F8E);
            put(turned(ellipse(at(2, -80), 26, 16), at(20, -76), -0.35f), 0xFF6F8E);
            put(circle(at(20, -77), 10), 0xFFD84D);
        } else {
            Shape cap = ellipse(at(0, -36), 88, 62);
            const float brim = head.y - 38;
            cap = {[cap, brim](Point p) { return std::max(cap.outside(p), p.y - brim); },
                {cap.box.x, cap.box.y, cap.box.width, brim - cap.box.y}};
            put(cap, 0xE8483C, 4);
            put(round_box({head.x - 100, head.y - 54, 150, 26}, 13), 0xC4352C);
            canvas.fill(tone(0xFFE27A), star(at(0, -68), 17));
        }
        drawFace(at(0, 22));
    }

    void drawFace(Point middle) {
        for (const float side : {-1.f, 1.f}) {
            const Point eye = middle + Point{side * 31, 0};
            if (blinking) {
                canvas.fill(ink, stroke(eye + Point{-10, 2}, eye + Point{10, 2}, 2.5f));
            } else {
                canvas.fill(ink, ellipse(eye, 11.5f, 16));
                flat(ellipse(eye + Point{0, 5}, 7.5f, 8), girl ? 0x3FA36A : 0x3A7FD0);
                canvas.fill(white, circle(eye + Point{3.5f, -6}, 4.5f));
            }
            canvas.fill(rgb(0xFF7A8A, 0.45f * (1 - faded)), ellipse(middle + Point{side * 50, 19}, 11, 7));
        }
        const Point mouth = middle + Point{0, 17};
        const Shape smile = ellipse(mouth, 12, 14);
        canvas.fill(
            tone(0xA8323C), {[=](Point p) { return std::max(smile.outside(p), mouth.y - p.y); }, smile.box});
    }

    unsigned hair() const { return girl ? 0xC9683A : 0x5B3B2C; }

    Canvas& canvas;
    bool girl;
    float faded, swing;
    bool blinking;
};

bool write(const Canvas& canvas, const std::filesystem::path& path) {
    return qelvo::engine::write_png(canvas.image(), path);
}

bool write_hero(const std::filesystem::path& images, const std::string& name, bool girl) {
    std::vector<Frame> frames;
    for (int i = 0; i < hero_frames; ++i) {
        Canvas frame(hero_wide, hero_high);
        Hero(frame, girl, static_cast<float>(i) / hero_frames).draw();
        frames.push_back({name + "_" + std::to_string(i + 1) + ".png", std::move(frame)});
    }
    Canvas waiting(hero_wide, hero_high), still(hero_wide, hero_high);
    Hero(waiting, girl, 0, 0.6f).draw();
    // The game shows the boy the other way round.
    still.stamp(waiting, girl ? Affine() : Affine().scaled(-1, 1).translated(hero_wide, 0));
    return write_sheet(frames, images, name) && write(still, images / (name + "_still.png"));
}

Canvas start_button() {
    Canvas canvas(320, 100);
    canvas.fill(rgb(0x0B3A5A, 0.35f), round_box({4, 8, 312, 90}, 44));
    canvas.fill(white, round_box({2, 2, 316, 90}, 45));
    canvas.fill(rgb(0xB4510C), round_box({7, 7, 306, 80}, 40));
    canvas.fillDown(rgb(0xFFD04A), rgb(0xF47A1A), 8, 80, round_box({7, 7, 306, 74}, 37));
    canvas.fill(rgb(0xFFFFFF, 0.35f), round_box({28, 12, 264, 22}, 11));
    return canvas;
}

Canvas second_button() {
    Canvas canvas(200, 60);
    canvas.fill(white, round_box({1, 1, 198, 57}, 28));
    canvas.fill(rgb(0x1D5C94), round_box({4, 4, 192, 51}, 25));
    canvas.fillDown(rgb(0x5CB8F0), rgb(0x2C7FC8), 4, 52, round_box({4, 4, 192, 47}, 23));
    canvas.fill(rgb(0xFFFFFF, 0.3f), round_box({18, 8, 164, 12}, 6));
    return canvas;
}

Canvas zone_row(bool chosen) {
    Canvas canvas(420, 62);
    canvas.fill(chosen ? rgb(0xFFD36B) : rgb(0x9FD4F2, 0.5f), round_box({1, 1, 418, 60}, 18));
    canvas.fillDown(chosen ? rgb(0x2F78B8) : rgb(0x1D4468), chosen ? rgb(0x1F5790) : rgb(0x16344F), 3, 59,
        round_box({4, 4, 412, 54}, 15));
    return canvas;
}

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

Canvas again_button() {
    Canvas canvas(56, 56);
    canvas.fill(white, circle({28, 28}, 27));
    canvas.fillDown(rgb(0x5CB8F0), rgb(0x2C7FC8), 4, 52, circle({28, 28}, 24));
    canvas.fill(white, Shape([](Point p) {
        const bool gap = p.x > 28 && p.y < 28 && p.y > 15;
        return gap ? 1 : std::abs(distance(p, {28, 28}) - 13) - 2.6f;
    }));
    canvas.fill(white, polygon({{34, 20}, {48, 20}, {41, 30}}));
    return canvas;
}

Canvas input() {
    Canvas canvas(48, 48);
    canvas.fill(rgb(0xE8C477), round_box({1, 1, 46, 46}, 12));
    canvas.fill(rgb(0x101C30), round_box({3, 3, 42, 42}, 10));
    return canvas;
}

/// Behind the button that begins the game.
Canvas begin_glow() {
    Canvas canvas(460, 200);
    canvas.fill([](Point p) {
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
        const float ray = std::clamp(0.5f + 2 * std::cos(std::atan2(from.y, from.x) * 12), 0.f, 1.f);
        return rgb(0xFFE27A, std::max(0.f, 1 - from.length() / 148) * (0.35f + 0.65f * ray));
    });
    paint(canvas, star({150, 156}, 96), rgb(0xFFC13A), 6);
    canvas.fillDown(rgb(0xFFF3B0), rgb(0xFFA92E), 70, 230, star({150, 156}, 78));
    return canvas;
}

} // namespace

bool draw_login(const std::filesystem::path& images) {
    const std::pair<const char*, Canvas> pictures[] = {{"button_start", start_button()},
        {"button_second", second_button()}, {"button_again", again_button()}, {"zone_off", zone_row(false)},
        {"zone_on", zone_row(true)}, {"arrow_right", arrow(0, 28)},
        {"arrow_up", arrow(-std::numbers::pi_v<float> / 2, 44)}, {"zone_new", lamp(0x4FC3FF)},
        {"zone_free", lamp(0x5FE06A)}, {"zone_busy", lamp(0xFFC83A)}, {"zone_full", lamp(0xFF5A4D)},
        {"zone_closed", lamp(0x9AA4B0)}, {"begin_glow", begin_glow()}, {"level_up", level_up()}};
    bool written = write_hero(images, "hero_boy", false) && write_hero(images, "hero_girl", true) &&
                   write_sheet({{"input.png", input()}}, images, "input");
    for (const auto& [name, picture] : pictures)
        written &= write(picture, images / (std::string(name) + ".png"));
    return written;
}

} // namespace pictures
