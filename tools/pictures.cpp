// Paints the sample pictures that are computed: pictures TARGET. What an artist would draw is in content/art.

#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/People.h"
#include "pictures/FightMaps.h"
#include "pictures/Islands/IslandMaps.h"
#include "pictures/Login.h"
#include "pictures/MainScreen.h"
#include "pictures/Pets.h"
#include "pictures/Places.h"
#include "pictures/SkillEffects.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <functional>
#include <future>
#include <iostream>
#include <nlohmann/json.hpp>
#include <numbers>
#include <string>

using namespace qelvo::engine;
using namespace pictures;

namespace {

/// The young form of a family, some `size` high, pressed flat by `squash`.
void draw_pet(Canvas& canvas, Point ground, float size, float squash, const Family& family) {
    const float scale = size / 124;
    Canvas layer(canvas.width(), canvas.height());
    layer.place(Affine().scaled(scale * (1 + squash), scale * (1 - squash)).translated(ground.x, ground.y));
    Figure figure(layer, {});
    family.forms.front()(figure);
    canvas.stamp(layer, {});
}

Canvas pet() {
    Canvas canvas(96, 96);
    draw_pet(canvas, {46, 92}, 88, 0, volcano_families()[1]);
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
        unsigned sky, horizon, hill, sun;
    } looks[] = {
        {0x4FA3E0, 0xCDEBFA, 0x5DA968, 0xFFFBE0},
        {0x5B3A8C, 0xFF9E6B, 0x5A6B48, 0xFFD36B},
        {0x0C1530, 0x34508A, 0x1F4A4E, 0xF4F6FF},
        {0x9CB4C8, 0xE4ECF2, 0xF2F7FA, 0xFFFFFF},
    };
    constexpr auto look = looks[number - 1];
    constexpr float at = number;
    Canvas canvas(560, 360);
    canvas.fillDown(rgb(look.sky), rgb(look.horizon), 0, 260);
    canvas.fill(rgb(look.sun), circle({90 * at, 60 + 12 * at}, 30));
    canvas.fillDown(mix(rgb(look.hill), rgb(0xFFFFFF), 0.2f), rgb(look.hill), 220, 360,
        ellipse({180 + 50 * at, 420}, 480, 190));
    const Family pets[] = {
        volcano_families()[1], ocean_families()[2], star_families()[0], ocean_families()[1]};
    draw_pet(canvas, {430 - 60 * at, 316}, 150, 0, pets[number - 1]);
    return canvas;
}

constexpr int hopFrames = 8, hopSide = 96;

Canvas hop() {
    Canvas canvas(hopSide * hopFrames / 2, hopSide * 2);
    for (int i = 0; i < hopFrames; ++i) {
        const float phase = static_cast<float>(i) / hopFrames * 2 * std::numbers::pi_v<float>;
        const float height = std::max(0.f, std::sin(phase)) * 22;
        const float squash = std::max(0.f, -std::sin(phase)) * 0.16f;
        const Point cell{static_cast<float>(i % 4 * hopSide), static_cast<float>(i / 4 * hopSide)};
        draw_pet(canvas, cell + Point{hopSide / 2, hopSide - 4 - height}, hopSide * 0.6f, squash,
            forest_families()[0]);
    }
    return canvas;
}

/// The sheet that names the frames of `hop`.
nlohmann::ordered_json hop_sheet() {
    nlohmann::ordered_json frames;
    for (int i = 0; i < hopFrames; ++i) {
        frames["hop_" + std::to_string(i + 1) + ".png"] = {
            {"rect", {i % 4 * hopSide, i / 4 * hopSide, hopSide, hopSide}}, {"rotated", false},
            {"offset", {0, 0}}, {"size", {hopSide, hopSide}}};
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
    const std::filesystem::path target = argv[1];
    std::pair<const char*, std::future<bool>> jobs[] = {
        {"the pets", std::async(std::launch::async, draw_pets, images)},
        {"the people", std::async(std::launch::async, draw_people, images)},
        {"the places of the fights", std::async(std::launch::async, draw_fight_maps, target)},
        {"the island maps", std::async(std::launch::async, draw_island_maps, images)},
        {"the splash and the landscape", std::async(std::launch::async, draw_places, target)},
        {"the login", std::async(std::launch::async, draw_login, images)},
        {"the skills' effects", std::async(std::launch::async, draw_skill_effects, images)},
        {"the main screen", std::async(std::launch::async, draw_main_screen, images)}};
    bool written = true;
    for (auto& [what, job] : jobs) {
        if (job.get())
            continue;
        std::cerr << "pictures: can't write " << what << '\n';
        written = false;
    }
    return written ? 0 : 1;
}
