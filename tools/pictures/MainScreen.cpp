#include "pictures/MainScreen.h"

#include "pictures/Canvas.h"
#include "pictures/Sheet.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <vector>

namespace pictures {

namespace {

constexpr unsigned ink = 0x4A2412, gold = 0xFFC94A, cream = 0xFFF6DC, white = 0xFFFFFF;

/// What a button shows, piece by piece. Signs are 48 wide and high.
struct Piece {
    Shape shape;
    unsigned color;
};
using Sign = std::vector<Piece>;

Shape moved(const Shape& shape, Point by) {
    return {[=](Point p) { return shape.outside(p - by); },
        {shape.box.x + by.x, shape.box.y + by.y, shape.box.width, shape.box.height}};
}

Shape ring(Point middle, float radius, float thick) {
    return {[=](Point p) { return std::abs(distance(p, middle) - radius) - thick; },
        grown(circle(middle, radius), thick).box};
}

/// All pieces get one dark outline together, and light from above.
void add_sign(Canvas& canvas, const Sign& sign, Point corner, float outline = 2.6f) {
    for (const Piece& piece : sign)
        canvas.fill(rgb(ink), grown(moved(piece.shape, corner), outline));
    for (const auto& [shape, color] : sign)
        canvas.fillDown(mix(rgb(color), rgb(white), 0.45f), rgb(color), corner.y + shape.box.y,
            corner.y + shape.box.maxY(), moved(shape, corner));
}

// Signs

Sign paw() {
    return {{ellipse({24, 32}, 12, 10), cream}, {ellipse({9, 22}, 4.5f, 6), cream},
        {ellipse({18, 12}, 4.8f, 6.5f), cream}, {ellipse({30, 12}, 4.8f, 6.5f), cream},
        {ellipse({39, 22}, 4.5f, 6), cream}};
}

Sign people(unsigned color, std::initializer_list<Point> heads) {
    Sign sign;
    for (const Point head : heads) {
        sign.push_back({ellipse(head + Point{0, 17}, 10, 8), color});
        sign.push_back({circle(head, 7), 0xFFE2C0});
    }
    return sign;
}

Sign arrow_up() {
    return {{polygon({{24, 3}, {43, 23}, {5, 23}}), gold}, {round_box({16, 21, 16, 11}, 2), gold},
        {round_box({16, 36, 16, 7}, 2), 0xFF9A3C}};
}

Sign wand() {
    return {{stroke({8, 41}, {27, 21}, 3.2f), 0xC98A4A}, {star({32, 16}, 14), gold},
        {circle({10, 16}, 2.6f), cream}, {circle({40, 38}, 2.6f), cream}};
}

Sign book() {
    return {{round_box({3, 8, 21, 32}, 3), 0x4FA0E8}, {round_box({24, 8, 21, 32}, 3), 0x4FA0E8},
        {round_box({7, 10, 16, 26}, 2), cream}, {round_box({25, 10, 16, 26}, 2), cream},
        {star({33, 23}, 7), gold}};
}

Sign medal() {
    return {{polygon({{12, 2}, {22, 2}, {27, 20}, {19, 24}}), 0xE8524A},
        {polygon({{26, 2}, {36, 2}, {29, 24}, {21, 20}}), 0x4F90E8}, {circle({24, 31}, 13), gold},
        {star({24, 32}, 8), cream}};
}

Sign egg() {
    return {{ellipse({24, 26}, 15, 19), cream}, {circle({17, 22}, 4), 0xFF8FA8},
        {circle({30, 17}, 3.4f), 0x7CC8FF}, {circle({28, 33}, 5), 0xFFC94A}};
}

Sign swords() {
    Sign sign;
    for (const float side : {-1.f, 1.f}) {
        const auto at = [side](float x, float y) { return Point{24 + side * x, y}; };
        sign.push_back({stroke(at(-17, 6), at(9, 33), 2.8f), 0xE4EEF8});
        sign.push_back({stroke(at(3, 37), at(14, 27), 2.2f), gold});
        sign.push_back({stroke(at(11, 35), at(17, 41), 2.6f), 0xC0603A});
    }
    return sign;
}

Sign trophy() {
    return {{ring({11, 15}, 6, 1.8f), gold}, {ring({37, 15}, 6, 1.8f), gold},
        {polygon({{11, 5}, {37, 5}, {31, 28}, {17, 28}}), gold}, {round_box({21, 27, 6, 9}, 1), gold},
        {round_box({13, 36, 22, 6}, 2), 0xC0703A}, {star({24, 16}, 7), cream}};
}

Sign calendar() {
    return {{round_box({5, 8, 38, 35}, 5), cream}, {round_box({5, 8, 38, 11}, 5), 0xE8524A},
        {stroke({15, 5}, {15, 11}, 2), white}, {stroke({33, 5}, {33, 11}, 2), white},
        {star({24, 31}, 10), gold}};
}

Sign bubble() {
    return {{polygon({{12, 30}, {24, 30}, {12, 44}}), cream}, {ellipse({24, 21}, 20, 15), cream},
        {circle({15, 21}, 2.6f), 0x4F90E8}, {circle({24, 21}, 2.6f), 0x4F90E8},
        {circle({33, 21}, 2.6f), 0x4F90E8}};
}

Sign horn() {
    return {{stroke({16, 30}, {19, 41}, 3), 0xC0703A},
        {polygon({{12, 17}, {36, 5}, {36, 39}, {12, 30}}), cream}, {round_box({5, 16, 10, 15}, 4), 0xE8524A},
        {ellipse({37, 22}, 4, 17), gold}};
}

Sign question() {
    Sign sign;
    constexpr int steps = 8;
    const auto at = [](int i) {
        const float angle = std::numbers::pi_v<float> * (-1.f + 1.45f * static_cast<float>(i) / steps);
        return Point{24 + 10 * std::cos(angle), 15 + 10 * std::sin(angle)};
    };
    for (int i = 0; i < steps; ++i)
        sign.push_back({stroke(at(i), at(i + 1), 3.2f), cream});
    sign.push_back({stroke(at(steps), {24, 31}, 3.2f), cream});
    sign.push_back({circle({24, 41}, 3.6f), cream});
    return sign;
}

Sign scroll() {
    return {{round_box({10, 6, 28, 36}, 3), cream}, {round_box({6, 3, 36, 8}, 4), 0xE8B45A},
        {round_box({6, 37, 36, 8}, 4), 0xE8B45A}, {stroke({16, 18}, {32, 18}, 1.4f), 0xB08050},
        {stroke({16, 25}, {32, 25}, 1.4f), 0xB08050}, {stroke({16, 32}, {26, 32}, 1.4f), 0xB08050}};
}

Sign gift() {
    return {{round_box({7, 20, 34, 23}, 3), 0xE8524A}, {round_box({4, 13, 40, 10}, 3), 0xFF7A6A},
        {round_box({20, 13, 8, 30}, 1), gold}, {ellipse({16, 8}, 7, 4.5f), gold},
        {ellipse({32, 8}, 7, 4.5f), gold}};
}

Sign gem() {
    return {{polygon({{13, 8}, {35, 8}, {45, 20}, {24, 43}, {3, 20}}), 0x3FA8F0},
        {polygon({{17, 11}, {31, 11}, {34, 19}, {14, 19}}), 0xC8F4FF},
        {polygon({{15, 21}, {33, 21}, {24, 38}}), 0x8ADCFF}};
}

Sign magnifier() {
    return {{stroke({31, 31}, {42, 42}, 4), 0xC0703A}, {circle({20, 20}, 16), cream},
        {circle({20, 20}, 11), 0x7CC8FF}};
}

Sign chevrons() {
    Sign sign;
    for (const float x : {10.f, 25.f}) {
        sign.push_back({stroke({x, 10}, {x + 13, 24}, 4), cream});
        sign.push_back({stroke({x + 13, 24}, {x, 38}, 4), cream});
    }
    return sign;
}

Sign back_arrow() {
    return {{polygon({{3, 24}, {24, 5}, {24, 43}}), cream}, {round_box({22, 16, 22, 16}, 4), cream}};
}

Sign castle() {
    return {{round_box({8, 18, 32, 26}, 2), 0xE8E2F4}, {round_box({3, 14, 11, 30}, 2), cream},
        {round_box({34, 14, 11, 30}, 2), cream}, {polygon({{8.5f, 0}, {16, 15}, {1, 15}}), 0x5A7BE8},
        {polygon({{39.5f, 0}, {47, 15}, {32, 15}}), 0x5A7BE8},
        {polygon({{24, 3}, {35, 19}, {13, 19}}), 0xE8524A}, {round_box({19, 29, 10, 15}, 5), 0x8A5A3A}};
}

Sign gear() {
    const Shape teeth{[](Point p) {
                          const Point way = p - Point{24, 24};
                          const float tooth =
                              std::clamp(2.2f * std::cos(8 * std::atan2(way.y, way.x)), -1.f, 1.f);
                          return std::max(way.length() - 17 - 3 * tooth, 7 - way.length());
                      },
        {3, 3, 42, 42}};
    return {{teeth, cream}};
}

Sign bolt() {
    return {{polygon({{28, 2}, {31, 22}, {8, 28}}), 0xFFD83C},
        {polygon({{40, 19}, {20, 46}, {17, 26}}), 0xFFD83C}};
}

Sign flag() {
    return {{stroke({13, 5}, {13, 43}, 2.6f), 0xC98A4A}, {polygon({{15, 6}, {42, 15}, {15, 26}}), 0xF0524A}};
}

Sign note() {
    return {{stroke({18, 36}, {18, 9}, 2.2f), cream}, {stroke({38, 31}, {38, 6}, 2.2f), cream},
        {stroke({18, 10}, {38, 6}, 4), cream}, {ellipse({13, 37}, 7, 5.5f), cream},
        {ellipse({33, 33}, 7, 5.5f), cream}};
}

Sign speaker() {
    Sign sign = {
        {round_box({4, 16, 13, 16}, 3), cream}, {polygon({{12, 17}, {26, 6}, {26, 42}, {12, 31}}), cream}};
    for (const float x : {33.f, 41.f})
        sign.push_back({stroke({x, 24 - (x - 24) * 0.8f}, {x, 24 + (x - 24) * 0.8f}, 2), gold});
    return sign;
}

Sign chain() {
    return {{ring({16, 24}, 9, 2.8f), cream}, {ring({32, 24}, 9, 2.8f), gold}};
}

Sign swap() {
    return {{stroke({8, 16}, {30, 16}, 3), cream}, {polygon({{29, 6}, {42, 16}, {29, 26}}), cream},
        {stroke({18, 33}, {40, 33}, 3), gold}, {polygon({{19, 23}, {19, 43}, {6, 33}}), gold}};
}

Sign ticket() {
    return {{round_box({3, 12, 42, 25}, 5), gold}, {stroke({17, 16}, {17, 33}, 1.2f), 0xA0642A},
        {star({31, 25}, 8), cream}};
}

Sign for_vip(Sign sign) {
    sign.push_back({star({37, 36}, 12), 0xFF9A2C});
    return sign;
}

// Buttons and bars

/// For the name of a button.
void add_ribbon(Canvas& canvas, Point middle) {
    canvas.fill(rgb(ink), round_box({middle.x - 33, middle.y - 12, 66, 24}, 12));
    canvas.fillDown(rgb(0x8A5230), rgb(0x5E3118), middle.y - 10, middle.y + 10,
        round_box({middle.x - 31, middle.y - 10, 62, 20}, 10));
}

/// A round button with a name.
Canvas badge(const Sign& sign, unsigned color) {
    Canvas canvas(84, 90);
    const Point middle{42, 39};
    canvas.fill(rgb(0x10203A, 0.35f), circle(middle + Point{0, 4}, 38));
    canvas.fill(rgb(ink), circle(middle, 38));
    canvas.fillDown(rgb(0xFFF0B0), rgb(0xD8902C), 2, 76, circle(middle, 36));
    canvas.fill(rgb(ink, 0.8f), circle(middle, 31.5f));
    canvas.fillDown(mix(rgb(color), rgb(white), 0.35f), rgb(color), 8, 62, circle(middle, 30));
    canvas.fill(rgb(white, 0.25f), ellipse(middle + Point{0, -15}, 22, 11));
    add_sign(canvas, sign, middle - Point{24, 26});
    add_ribbon(canvas, {42, 75});
    return canvas;
}

/// Without a name, for small places.
Canvas icon(const Sign& sign) {
    Canvas canvas(56, 56);
    add_sign(canvas, sign, {4, 4});
    return canvas;
}

/// The two large buttons in the lower corners.
Canvas big_disc(unsigned color) {
    Canvas canvas(116, 122);
    const Point middle{58, 56};
    canvas.fill(rgb(0x10203A, 0.35f), circle(middle + Point{0, 3}, 55));
    canvas.fill(rgb(ink), circle(middle, 54));
    canvas.fillDown(rgb(0xFFF0B0), rgb(0xD8902C), 4, 108, circle(middle, 51.5f));
    canvas.fill(rgb(ink, 0.8f), circle(middle, 45.5f));
    canvas.fillDown(mix(rgb(color), rgb(white), 0.4f), rgb(color), 12, 96, circle(middle, 44));
    return canvas;
}

Canvas named_disc(unsigned color) {
    Canvas canvas = big_disc(color);
    add_ribbon(canvas, {58, 108});
    return canvas;
}

Canvas globe() {
    Canvas canvas = big_disc(0x2F8FE0);
    const Point middle{58, 56};
    const Shape inside = circle(middle, 44);
    const auto land = [&](Shape shape) {
        canvas.fillDown(rgb(0xA8E262), rgb(0x4FAE4B), 14, 100,
            {[=](Point p) { return std::max(shape.outside(p), inside.outside(p)); }, shape.box});
    };
    land(ellipse({38, 40}, 20, 14));
    land(ellipse({48, 60}, 9, 18));
    land(ellipse({84, 52}, 13, 20));
    land(ellipse({72, 88}, 16, 8));
    land(ellipse({76, 24}, 12, 6));
    canvas.fill(rgb(white, 0.28f), ellipse({46, 30}, 26, 13));
    add_ribbon(canvas, {58, 108});
    return canvas;
}

/// Turns around a large button.
Canvas compass_ring() {
    Canvas canvas(148, 148);
    const Point middle{74, 74};
    canvas.fill(rgb(ink, 0.65f), ring(middle, 64, 8));
    canvas.fill(rgb(0x7A4A24), ring(middle, 64, 6));
    for (int i = 0; i < 24; ++i) {
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 12;
        const Point way{std::sin(angle), -std::cos(angle)};
        canvas.fill(rgb(gold, i % 6 ? 0.6f : 1), circle(middle + way * 64, i % 6 ? 1.8f : 3.6f));
    }
    canvas.fill(rgb(ink), polygon({{74, -1}, {86, 18}, {62, 18}}));
    canvas.fill(rgb(0xFF5A4A), polygon({{74, 3}, {82, 16}, {66, 16}}));
    return canvas;
}

/// The menu's sign looks the same after each quarter turn.
Canvas compass_rose() {
    Canvas canvas(84, 84);
    const Point middle{42, 42};
    const auto points = [&](float length, float half, float from, Color4F light, Color4F dark) {
        for (int i = 0; i < 4; ++i) {
            const float angle = std::numbers::pi_v<float> * (from + static_cast<float>(i) / 2);
            const Point way{std::sin(angle), -std::cos(angle)}, side{-way.y, way.x};
            const Point tip = middle + way * length, foot = middle + way * half;
            canvas.fill(light, polygon({middle, foot - side * half, tip}));
            canvas.fill(dark, polygon({middle, tip, foot + side * half}));
        }
    };
    points(34, 7.5f, 0.25f, rgb(0xFFB04A), rgb(0xB0582A));
    points(41, 9, 0, rgb(0xFFFFFF), rgb(0xFFCF5A));
    canvas.fill(rgb(ink), circle(middle, 8));
    canvas.fill(rgb(0xFF6A4A), circle(middle, 5.5f));
    return canvas;
}

Canvas dots() {
    Canvas canvas(96, 96);
    for (const Point way : {Point{0, -1}, Point{1, 0}, Point{0, 1}, Point{-1, 0}})
        canvas.fill(rgb(0xFFF0B0), circle(Point{48, 48} + way * 40, 3.2f));
    return canvas;
}

/// White rays, to turn for ever.
Canvas rays() {
    Canvas canvas(92, 92);
    canvas.fill(
        [](Point p) {
            const Point way = p - Point{46, 46};
            const float light = std::max(0.f, std::cos(8 * std::atan2(way.y, way.x)));
            return rgb(white, 0.4f * light * std::clamp(way.length() / 20, 0.f, 1.f));
        },
        circle({46, 46}, 43));
    return canvas;
}

/// For numbers and names: light, with a golden edge.
Canvas capsule() {
    Canvas canvas(48, 36);
    canvas.fill(rgb(0x10203A, 0.3f), round_box({1, 3, 46, 33}, 16));
    canvas.fill(rgb(ink), round_box({0, 0, 48, 34}, 17));
    canvas.fillDown(rgb(0xFFE08A), rgb(0xD8902C), 0, 34, round_box({2, 2, 44, 30}, 15));
    canvas.fillDown(rgb(0xEED9A8), rgb(0xFFF8E2), 4, 30, round_box({4, 4, 40, 26}, 13));
    return canvas;
}

Canvas wood_panel() {
    Canvas canvas(64, 64);
    canvas.fill(rgb(0x10203A, 0.3f), round_box({1, 3, 62, 61}, 14));
    canvas.fill(rgb(ink), round_box({0, 0, 64, 62}, 14));
    canvas.fillDown(rgb(0xFFE08A), rgb(0xD8902C), 0, 62, round_box({2, 2, 60, 58}, 12));
    canvas.fillDown(rgb(0xFFF8E2), rgb(0xF0DDB0), 5, 57, round_box({5, 5, 54, 52}, 9));
    return canvas;
}

/// Of a list on a panel.
Canvas row() {
    Canvas canvas(40, 40);
    canvas.fill(rgb(0xD8B070), round_box({0, 0, 40, 40}, 11));
    canvas.fillDown(rgb(0xFFFDF2), rgb(0xF8E8C4), 2, 38, round_box({2, 2, 36, 35}, 9));
    return canvas;
}

Canvas portrait_frame() {
    Canvas canvas(88, 88);
    const Shape edge = round_box({2, 2, 84, 84}, 17);
    const auto band = [&](float outer, float inner, const auto& paint) {
        paint(Shape(
            [=](Point p) { return std::max(edge.outside(p) + outer, -edge.outside(p) - inner); }, edge.box));
    };
    band(0, 9, [&](const Shape& shape) { canvas.fill(rgb(ink), shape); });
    band(2, 7, [&](const Shape& shape) { canvas.fillDown(rgb(0xFFF0B0), rgb(0xD8902C), 2, 86, shape); });
    return canvas;
}

Canvas level_badge() {
    Canvas canvas(40, 40);
    canvas.fill(rgb(ink), circle({20, 20}, 19));
    canvas.fillDown(rgb(0xFFF0B0), rgb(0xD8902C), 2, 38, circle({20, 20}, 17));
    canvas.fillDown(rgb(0x6FB4FF), rgb(0x2458B8), 5, 35, circle({20, 20}, 14));
    return canvas;
}

Canvas vip_plate(unsigned light, unsigned dark) {
    Canvas canvas(40, 24);
    canvas.fill(rgb(ink), round_box({0, 0, 40, 24}, 8));
    canvas.fillDown(rgb(light), rgb(dark), 2, 22, round_box({2, 2, 36, 20}, 6));
    canvas.fill(rgb(white, 0.3f), round_box({5, 4, 30, 6}, 3));
    return canvas;
}

/// Sticks out from the left edge of the screen.
Canvas tab() {
    Canvas canvas(128, 44);
    canvas.fill(rgb(0x10203A, 0.3f), round_box({-20, 3, 148, 41}, 16));
    canvas.fill(rgb(ink), round_box({-20, 0, 147, 42}, 16));
    canvas.fillDown(rgb(0xFFE08A), rgb(0xD8902C), 0, 42, round_box({-20, 2, 145, 38}, 14));
    canvas.fillDown(rgb(0x8A5230), rgb(0x5E3118), 4, 38, round_box({-20, 5, 142, 32}, 11));
    return canvas;
}

Canvas small_arrow() {
    Canvas canvas(24, 24);
    add_sign(canvas, {{polygon({{5, 3}, {19, 12}, {5, 21}}), gold}}, {}, 2);
    return canvas;
}

Canvas hint_mark() {
    Canvas canvas(30, 30);
    canvas.fill(rgb(white), circle({15, 15}, 14));
    canvas.fillDown(rgb(0xFF8A7A), rgb(0xE0282A), 2, 28, circle({15, 15}, 11.5f));
    canvas.fill(rgb(white), stroke({15, 8}, {15, 16}, 2.1f));
    canvas.fill(rgb(white), circle({15, 21.5f}, 2.2f));
    return canvas;
}

// Animations

constexpr int animationFrames = 8;

std::string numbered(const char* name, int frame) {
    return std::string(name) + "_" + std::to_string(frame + 1) + ".png";
}

std::vector<Frame> spinning_coin() {
    std::vector<Frame> frames;
    for (int i = 0; i < animationFrames; ++i) {
        const float width =
            std::max(0.14f, std::abs(std::cos(std::numbers::pi_v<float> * static_cast<float>(i) / 8)));
        Canvas canvas(36, 36);
        canvas.fill(rgb(ink), ellipse({18, 18}, 16 * width + 1.5f, 17.5f));
        canvas.fillDown(rgb(0xFFF3A0), rgb(0xF0A020), 2, 34, ellipse({18, 18}, 16 * width, 16));
        canvas.fillDown(rgb(0xE89418), rgb(0xFFD65A), 8, 28, ellipse({18, 18}, 10.5f * width, 10.5f));
        frames.push_back({numbered("coin_spin", i), canvas});
    }
    return frames;
}

/// Rings that close in on what the player should touch.
std::vector<Frame> pointing_rings() {
    std::vector<Frame> frames;
    for (int i = 0; i < animationFrames; ++i) {
        const float done = static_cast<float>(i) / (animationFrames - 1);
        Canvas canvas(128, 128);
        canvas.fill(rgb(0xFFF6C0, 0.4f + 0.6f * done), ring({64, 64}, 60 - 34 * done, 3));
        canvas.fill(rgb(gold, 0.8f * done), ring({64, 64}, 58 - 16 * done, 2));
        frames.push_back({numbered("pointing", i), canvas});
    }
    return frames;
}

} // namespace

bool draw_main_screen(const std::filesystem::path& images) {
    return write_sheet(spinning_coin(), images, "coin_spin") &&
           write_sheet(pointing_rings(), images, "pointing") &&
           write_sheet(
               {
                   {"main_pets.png", badge(paw(), 0xF08A3C)},
                   {"main_team.png", badge(people(0xE8524A, {{12, 14}, {36, 14}, {24, 18}}), 0x4FB46A)},
                   {"main_strengthen.png", badge(arrow_up(), 0xD8483C)},
                   {"main_skill.png", badge(wand(), 0x8A5AE0)},
                   {"main_manual.png", badge(book(), 0x38A8A0)},
                   {"main_title.png", badge(medal(), 0x5A7BE8)},
                   {"main_shop.png", badge(egg(), 0xE86AA0)},
                   {"main_arena.png", badge(swords(), 0xB8483C)},
                   {"main_rank.png", badge(trophy(), 0x3E7FE0)},
                   {"main_daily.png", badge(calendar(), 0x4FB46A)},
                   {"main_friend.png", badge(people(0x4F90E8, {{14, 15}, {34, 15}}), 0x38A8C8)},
                   {"main_message.png", badge(bubble(), 0x5A7BE8)},
                   {"main_news.png", badge(horn(), 0xF08A3C)},
                   {"main_help.png", badge(question(), 0x8A5AE0)},
                   {"main_award.png", badge(gift(), 0x4FB46A)},
                   {"main_charge.png", badge(gem(), 0xE86AA0)},
                   {"main_search.png", badge(magnifier(), 0xF0A03C)},
                   {"main_next.png", badge(chevrons(), 0x3E7FE0)},
                   {"main_globe.png", globe()},
                   {"main_disc_red.png", named_disc(0xE8603C)},
                   {"main_disc_blue.png", named_disc(0x3E7FE8)},
                   {"main_ring.png", compass_ring()},
                   {"main_rose.png", compass_rose()},
                   {"main_dots.png", dots()},
                   {"main_rays.png", rays()},
                   {"main_castle.png", icon(castle())},
                   {"main_back.png", icon(back_arrow())},
                   {"main_task.png", icon(scroll())},
                   {"main_gear.png", icon(gear())},
                   {"main_vp.png", icon(bolt())},
                   {"main_cp.png", icon(flag())},
                   {"main_vp_vip.png", icon(for_vip(bolt()))},
                   {"main_cp_vip.png", icon(for_vip(flag()))},
                   {"main_gem.png", icon(gem())},
                   {"icon_code.png", icon(ticket())},
                   {"icon_music.png", icon(note())},
                   {"icon_sound.png", icon(speaker())},
                   {"icon_bind.png", icon(chain())},
                   {"icon_switch.png", icon(swap())},
                   {"icon_service.png", icon(bubble())},
                   {"icon_sign_in.png", icon(calendar())},
                   {"icon_news.png", icon(horn())},
                   {"main_portrait.png", portrait_frame()},
                   {"main_level.png", level_badge()},
                   {"main_capsule.png", capsule()},
                   {"main_panel.png", wood_panel()},
                   {"main_row.png", row()},
                   {"main_vip.png", vip_plate(0xFFE27A, 0xE88A1C)},
                   {"main_no_vip.png", vip_plate(0xC8CCD4, 0x8890A0)},
                   {"main_tab.png", tab()},
                   {"main_arrow.png", small_arrow()},
                   {"main_hint.png", hint_mark()},
               },
               images, "main_screen");
}

} // namespace pictures
