/*
 * Draws the round badges for camps, professions and buffs, the auras and the star bars. A badge is
 * a coloured disc on which a sign function paints in white, so one sign can serve several badges.
 * The camps share one sheet with a description, while the others get a PNG each.
 */
#include "pictures/PetSigns.h"

#include "pictures/Paint/Canvas.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <functional>
#include <nlohmann/json.hpp>
#include <string>

namespace pictures {

namespace {

bool write(const Canvas& canvas, const std::filesystem::path& path) {
    return qelvo::engine::write_png(canvas.image(), path);
}

bool write_json(const nlohmann::ordered_json& json, const std::filesystem::path& path) {
    // A file that can't be opened leaves the stream failed, which gives false.
    return static_cast<bool>(std::ofstream(path) << json.dump(2) << '\n');
}

// Nothing is trimmed from these pictures, so the offset is 0 and the size equals the rectangle's.
nlohmann::ordered_json frame_json(int x, int y, int side) {
    return {{"rect", {x, y, side, side}}, {"rotated", false}, {"offset", {0, 0}}, {"size", {side, side}}};
}

/// A round badge with a sign on it.
Canvas badge(unsigned color, const std::function<void(Canvas&, Color4F)>& sign) {
    Canvas canvas(40, 40);
    // A radius of 19 in a 40 pixel square leaves room for the soft edge. Signs share these
    // coordinates, with the middle at 20, 20.
    paint(canvas, circle({20, 20}, 19), rgb(color), 2.5f);
    sign(canvas, rgb(0xFFFFFF));
    return canvas;
}

void sign_drop(Canvas& canvas, Color4F color) {
    canvas.fill(color, circle({20, 24}, 7.5f));
    // The triangle's lower corners, 6.5 from the middle, lie just inside the circle, which is 6.6
    // wide to each side at that height. The two merge without a step.
    canvas.fill(color, polygon({{20, 8}, {26.5f, 20.5f}, {13.5f, 20.5f}}));
}
void sign_leaf(Canvas& canvas, Color4F color) {
    canvas.fill(color, turned(ellipse({20, 20}, 6, 12), {20, 20}, 0.7f));
}
void sign_flame(Canvas& canvas, Color4F color) {
    sign_drop(canvas, color);
    canvas.fill(color, polygon({{28, 13}, {28, 25}, {20, 25}}));
}
void sign_star(Canvas& canvas, Color4F color) {
    canvas.fill(color, star({20, 21}, 13));
}
void sign_sword(Canvas& canvas, Color4F color) {
    // Blade and guard are drawn upright and turned about the same point by the same angle, so they
    // stay at right angles.
    canvas.fill(color, turned(round_box({18, 7, 4, 21}, 2), {20, 20}, 0.7f));
    canvas.fill(color, turned(round_box({13, 25, 14, 4}, 2), {20, 20}, 0.7f));
}
void sign_shield(Canvas& canvas, Color4F color) {
    canvas.fill(color, polygon({{11, 11}, {29, 11}, {28, 22}, {20, 31}, {12, 22}}));
}
void sign_arrows(Canvas& canvas, Color4F color) {
    // The triangles span 12 to 22 and 20 to 30, overlapping by 2.
    for (const float x : {12.f, 20.f})
        canvas.fill(color, polygon({{x, 11}, {x + 10, 20}, {x, 29}}));
}
void sign_cross(Canvas& canvas, Color4F color) {
    canvas.fill(color, round_box({17, 10, 6, 20}, 2));
    canvas.fill(color, round_box({10, 17, 20, 6}, 2));
}
void sign_eye(Canvas& canvas, Color4F color) {
    canvas.fill(color, ellipse({20, 20}, 13, 8));
    // The pupil is always dark, whatever the sign's colour.
    canvas.fill(ink, circle({20, 20}, 4.5f));
}

bool write_camps(const std::filesystem::path& images) {
    const std::pair<const char*, Canvas> camps[] = {{"camp_forest.png", badge(0x57A85A, sign_leaf)},
        {"camp_ocean.png", badge(0x3F8FD6, sign_drop)}, {"camp_volcano.png", badge(0xE0552F, sign_flame)},
        {"camp_stars.png", badge(0x8468D8, sign_star)}};
    // The width follows the list: four camps make 160.
    Canvas sheet(40 * static_cast<int>(std::size(camps)), 40);
    nlohmann::ordered_json frames;
    for (int x = 0; const auto& [name, picture] : camps) {
        sheet.stamp(picture, Affine().translated(static_cast<float>(x), 0));
        frames[name] = frame_json(x, 0, 40);
        x += 40;
    }
    // Without the picture, no description is written.
    return write(sheet, images / "camps.png") &&
           write_json(
               {{"frames", frames}, {"metadata", {{"textureFileName", "camps.png"}}}}, images / "camps.json");
}

/// Light around the feet of evolved pets.
Canvas aura(unsigned color) {
    Canvas canvas(128, 128);
    canvas.fill([color](Point p) {
        // 0 on a circle of radius 44 and 1 at 18 to either side, so the light spans 26 to 62 and
        // ends before the border at 64.
        const float away = std::abs(distance(p, {64, 64}) - 44) / 18;
        // Eight brighter rays, between half and full strength. At distance 53 `away` is 0.5, and
        // the alpha lies between 0.25 and 0.5.
        const float ray = 0.75f + 0.25f * std::cos(8 * std::atan2(p.y - 64, p.x - 64));
        return rgb(color, std::max(0.f, 1 - away) * ray);
    });
    return canvas;
}

Canvas star_bar(int stars) {
    constexpr unsigned colors[] = {0x8A97A6, 0x6FA86A, 0x4C8FD0, 0x8D66D0, 0xE08A2C, 0xD8443C};
    Canvas canvas(160, 32);
    // `stars` must be 1 to 6 to find its colour. The corner radius is half the height of 30, which
    // rounds the ends fully.
    paint(canvas, round_box({1, 1, 158, 30}, 15), rgb(colors[stars - 1]), 2);
    return canvas;
}

} // namespace

bool draw_pet_signs(const std::filesystem::path& images) {
    bool written = write_camps(images);
    const std::pair<const char*, Canvas> signs[] = {{"profession_power", badge(0xC8452C, sign_sword)},
        {"profession_guard", badge(0x4A7FB8, sign_shield)},
        {"profession_swift", badge(0x3FA37A, sign_arrows)}, {"buff_hp", badge(0x57A85A, sign_cross)},
        {"buff_attack", badge(0xE0552F, sign_sword)}, {"buff_speed", badge(0x3F8FD6, sign_arrows)},
        {"buff_critical", badge(0xE0A020, sign_star)}, {"buff_evasion", badge(0x8468D8, sign_eye)},
        {"aura_1", aura(0x8FD8FF)}, {"aura_2", aura(0xFFD86B)}};
    // &= goes on after a failure, so one bad file doesn't stop the others.
    for (const auto& [name, picture] : signs)
        written &= write(picture, images / (std::string(name) + ".png"));
    for (int stars = 1; stars <= 6; ++stars)
        written &= write(star_bar(stars), images / ("star_bar_" + std::to_string(stars) + ".png"));
    return written;
}

} // namespace pictures
