/*
 * Makes the pictures that the films are put together from: many are drawn on canvases, while the
 * heroes, the pet and the map are read from files. The constructor of `Props` hands most of the
 * work to jobs that run side by side, each filling members or elements of its own, and waits for
 * them at the end. The painters keep to fixed sizes and heights that the storyboard counts on when
 * it places a picture. `at` then picks the picture of a loop that belongs to a moment.
 */
#include "films/Props.h"

#include "films/Boat.h"
#include "pictures/Islands/Scenery.h"
#include "pictures/Paint/Noise.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <future>
#include <iterator>
#include <nlohmann/json.hpp>
#include <numbers>
#include <stdexcept>
#include <string>

using namespace pictures;
using qelvo::engine::Image;

namespace films {

namespace {

namespace fs = std::filesystem;

constexpr float turn = 2 * std::numbers::pi_v<float>;

// A file that can't be opened leaves `bytes` empty, so it is the decoder's answer that decides
// whether this throws.
Image read_image(const fs::path& path) {
    std::ifstream file(path, std::ios::binary);
    const std::vector<char> bytes{std::istreambuf_iterator<char>(file), {}};
    auto image = qelvo::engine::decode_image({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
    if (!image)
        throw std::runtime_error("can't read " + path.string());
    return std::move(*image);
}

/// The frames of a sheet, in the order of their names.
Loop read_sheet(const fs::path& path) {
    const Image sheet = read_image(fs::path(path).replace_extension(".png"));
    // nlohmann's objects keep their keys sorted as text, which gives the frames their order: a
    // name ending in 10 comes before one ending in 2.
    const auto description = nlohmann::json::parse(std::ifstream(path));
    Loop frames;
    for (const auto& frame : description.at("frames")) {
        // Left, top, width and height, all within the sheet, as rows are found by counting: in a
        // sheet 100 wide, {10, 2, 5, 3} starts at byte (2 * 100 + 10) * 4 = 840 and takes 20 a
        // row.
        const std::vector<int> rect = frame.at("rect");
        Image cut{.width = rect[2], .height = rect[3], .rgba = {}, .premultiplied = true};
        for (int y = rect[1]; y < rect[1] + rect[3]; ++y) {
            const auto row = sheet.rgba.begin() + (std::ptrdiff_t{y} * sheet.width + rect[0]) * 4;
            cut.rgba.insert(cut.rgba.end(), row, row + rect[2] * 4);
        }
        frames.emplace_back(cut);
    }
    return frames;
}

// The sky

Picture paint_night() {
    Canvas canvas(Frame::width, Frame::height);
    canvas.fill([](Point p) {
        const float down = p.y / 430;
        Color4F color = mix(rgb(0x1E2A66), rgb(0x6A4A9E), smooth(0, 0.5f, down));
        color = mix(color, rgb(0xF0839A), smooth(0.4f, 0.8f, down));
        color = mix(color, rgb(0xFFC98A), smooth(0.72f, 1, down));
        const float far = std::hypot(p.x - 830, (p.y - 420) * 1.35f);
        return mix(color, rgb(0xFFF0C0), 0.85f * std::exp(-far / 150));
    });
    for (int i = 0; i < 110; ++i) {
        const Point at{dice(i, 1) * Frame::width, std::pow(dice(i, 2), 1.5f) * 240};
        const float size = 0.7f + 1.5f * dice(i, 3) * dice(i, 4);
        canvas.fill(rgb(0xFFF6E0, 0.9f - at.y / 300), circle(at, size));
    }
    return Picture(canvas);
}

Picture paint_morning() {
    Canvas canvas(Frame::width, Frame::height);
    canvas.fill([](Point p) {
        const float down = p.y / 430;
        const Color4F color = mix(mix(rgb(0x3E9BE6), rgb(0xA4E0F8), smooth(0, 0.8f, down)), rgb(0xFFF2CE),
            smooth(0.6f, 1.05f, down));
        const float far = std::hypot(p.x - 760, p.y - 190);
        return mix(color, rgb(0xFFF8DC), 0.8f * std::exp(-far / 150));
    });
    return Picture(canvas);
}

// White, so that a look with full haze can give it any colour. The storyboard counts on the size
// and takes 128 for both the middle and the radius.
Picture paint_glow() {
    Canvas canvas(256, 256);
    add_glow(canvas, {128, 128}, 126, rgb(0xFFFFFF));
    return Picture(canvas);
}

Picture paint_rays() {
    constexpr int side = 900;
    Canvas canvas(side, side);
    canvas.fill([](Point p) {
        const Point way = p - Point{side / 2, side / 2};
        const float angle = std::atan2(way.y, way.x), far = way.length() / (side / 2);
        // The angle jumps by a whole turn on the left side, and only whole numbers of beams, here
        // 9 and 14, meet there without a seam.
        const float beam = 0.5f + 0.3f * std::sin(angle * 9) + 0.2f * std::sin(angle * 14 + 1);
        return rgb(0xFFF3C8, smooth(0.45f, 0.95f, beam) * smooth(1, 0.1f, far) * 0.55f);
    });
    return Picture(canvas);
}

Picture paint_cloud(float size) {
    Canvas canvas(static_cast<int>(size * 4), static_cast<int>(size * 2));
    add_cloud(canvas, {size * 2, size}, size, rgb(0xFFFFFF, 0.95f));
    return Picture(canvas);
}

/// Waves as cut from paper, with foam on their crests. They look the same after each `waveLength`.
Picture paint_wave(float height, float length, unsigned top, unsigned bottom) {
    // Two lengths, so that the strip can be shifted by up to one of them and still has 1280 pixels
    // left, more than the frame's 1136.
    Canvas canvas(static_cast<int>(Props::waveLength) * 2, 260);
    const auto crest = [=](float x) {
        // The number of waves is rounded, as only whole ones fit together at the ends: a length of
        // 106 gives 12.08 and thus 12. The factors 3 and `count` * 2 + 1 are whole for the same
        // reason.
        const float a = x / Props::waveLength * turn, count = std::round(Props::waveLength / length);
        const float swell = std::sin(a * count);
        // The three shares add up to 1, so the crest stays at or below 46 - `height`. That has to
        // lie inside the canvas: it is 12 for a height of 34.
        return 46 - height * (0.55f * std::pow(0.5f + 0.5f * swell, 1.6f) + 0.3f * std::sin(a * 3 + 1) +
                                 0.15f * std::sin(a * (count * 2 + 1)));
    };
    canvas.fill([=](Point p) {
        const float down = p.y - crest(p.x);
        Color4F color = mix(rgb(top), rgb(bottom), smooth(0, 130, down));
        color = mix(color, rgb(0xFFFFFF),
            0.8f * smooth(6.5f, 4.5f, down) + 0.25f * smooth(17, 14, down) * smooth(10, 12, down));
        color.a = std::clamp(down + 0.5f, 0.f, 1.f);
        return color;
    });
    return Picture(canvas);
}

/// Wings go up and down with the `phase` from 0 to 1.
Picture paint_gull(float phase) {
    Canvas canvas(140, 100);
    const float lift = std::sin(phase * turn);
    const Point body{70, 52 - 3 * lift};
    const auto wing = [&](float side, float grow, Color4F color, float from, float to) {
        for (float share = from; share <= to; share += 0.02f) {
            const float bend = lift * share - 0.55f * share * share * lift + 0.22f * std::sin(share * 3);
            canvas.fill(
                color, circle(body + Point{side * share * 56, -bend * 44}, 7.5f * (1 - 0.8f * share) + grow));
        }
    };
    // The outlines of both wings and of the body come before anything white; otherwise a dark edge
    // would cut through where they join.
    for (const float side : {-1.f, 1.f})
        wing(side, 2.2f, rgb(0x3A3A5E), 0, 1);
    canvas.fill(rgb(0x3A3A5E), ellipse(body, 17, 9));
    for (const float side : {-1.f, 1.f}) {
        wing(side, 0, rgb(0xFFFFFF), 0, 1);
        wing(side, 0, rgb(0x8A94B4), 0.75f, 1);
    }
    canvas.fill(rgb(0xFFFFFF), ellipse(body, 15, 7));
    canvas.fill(rgb(0xF7A93B), ellipse(body + Point{17, 1}, 5, 2.5f));
    return Picture(canvas);
}

// Sunny Isle

constexpr float isleFoot = 400;

// The parts of the isle share this canvas size and are laid out around `isleFoot`. So the
// storyboard can put them on one point with the same anchor, 400 / 420 of the height, and they fit
// together.
Picture paint_mountains() {
    Canvas canvas(1300, 420);
    for (const auto& [x, size] : {std::pair(330.f, 190.f), std::pair(820.f, 210.f), std::pair(560.f, 350.f)})
        add_mountain(canvas, {x, isleFoot - 10}, size, rgb(0xC4D0E0));
    return Picture(canvas);
}

// Returning 0 outside the slope also keeps a negative sine away from the power, which would give
// no number. The bumps depend on `x` and `seed` alone, so slopes with the same seed have them in
// the same places.
float ridge(float x, float left, float right, float height, float seed) {
    const float share = (x - left) / (right - left);
    if (share <= 0 || share >= 1)
        return 0;
    return height * std::pow(std::sin(share * turn / 2), 0.6f) *
           (0.7f + 0.6f * (rough({x / 170 + seed, seed}, 3) - 0.2f));
}

/// A green slope with its outline, and what grows on it.
void add_slope(
    Canvas& canvas, float left, float right, float height, float seed, unsigned light, unsigned dark) {
    const auto top = [=](float x) { return isleFoot - ridge(x, left, right, height, seed); };
    const Rect box{left, isleFoot - height * 1.4f, right - left, height * 1.4f + 4};
    // Below zero is inside, and the larger of the two values cuts the slope off at its foot. The
    // outline is the same shape raised by 2.5 pixels; the slope painted over it leaves just that
    // edge.
    canvas.fill(mix(rgb(dark), ink, 0.5f),
        Shape([=](Point p) { return std::max(top(p.x) - 2.5f - p.y, p.y - isleFoot); }, box));
    canvas.fill(
        [=](Point p) {
            const float down = (p.y - top(p.x)) / height;
            const float patch = rough(p / 60 + Point{seed, 0}, 3);
            // The depth and the patches can add up to 1.3 or go down to -0.2, hence the clamp.
            return mix(rgb(light), rgb(dark),
                std::clamp(smooth(0, 0.9f, down) + 0.5f * smooth(0.45f, 0.5f, patch) - 0.2f, 0.f, 1.f));
        },
        Shape([=](Point p) { return std::max(top(p.x) - p.y, p.y - isleFoot); }, box));
}

// Callers pass the slope's seed and middle with a little less width and height, so that `ridge`
// stays below the slope's own line and the trees stand on the ground. 30 pixels are left free at
// each end.
void plant(Canvas& canvas, float left, float right, float height, float seed, int count, float size) {
    struct Tree {
        Point foot;
        int number;
    };
    std::vector<Tree> trees;
    for (int i = 0; i < count; ++i) {
        const float x = std::lerp(left + 30, right - 30, dice(i, static_cast<int>(seed) + 5));
        const float up = ridge(x, left, right, height, seed) * dice(i, static_cast<int>(seed) + 9);
        trees.push_back({{x, isleFoot - 6 - up}, i});
    }
    // Feet further down are nearer, so those trees are painted later and cover the ones behind.
    // `number` keeps colour and size with a tree when the sorting moves it.
    std::ranges::sort(trees, {}, [](const Tree& tree) { return tree.foot.y; });
    constexpr unsigned leaves[] = {
        0x3FA54E, 0x5CB84A, 0x7CC844, 0x3FA54E, 0x56B050, 0xFF9EC4, 0x7CC844, 0xFFB86B};
    for (const Tree& tree : trees)
        add_tree(
            canvas, tree.foot, size * (0.85f + 0.3f * dice(tree.number, 3)), rgb(leaves[tree.number % 8]));
}

Picture paint_hills() {
    Canvas canvas(1300, 420);
    add_slope(canvas, 150, 1180, 130, 4, 0xB4E66A, 0x4FAE55);
    add_castle(canvas, {870, isleFoot - 96}, 170, rgb(0x4F7BE8));
    add_windmill(canvas, {1030, isleFoot - 74}, 100, rgb(0xE8574A));
    plant(canvas, 170, 1160, 118, 4, 90, 46);
    return Picture(canvas);
}

/// Its flame has been stolen: without its light, which is all that is half clear, and with a dark lamp.
Picture paint_lighthouse() {
    Canvas canvas(1300, 420);
    constexpr Point foot{205, isleFoot - 52}, lamp{foot.x, foot.y - 165};
    add_lighthouse(canvas, foot, 150, rgb(0xE8524A));
    canvas.fill(rgb(0x46506E), round_box({lamp.x - 11, lamp.y - 11, 22, 20}, 2));
    Image image = canvas.image();
    for (size_t i = 0; i < image.rgba.size(); i += 4) {
        // Alpha up to 215 becomes 0 and the rest is spread out again: 235 gives 20 * 255 / 40 =
        // 127. All four channels shrink by the same ratio, so premultiplied colours still fit
        // their alpha. Clear pixels are skipped, as they would divide by zero.
        const int alpha = image.rgba[i + 3], kept = std::max(0, alpha - 215) * 255 / 40;
        for (size_t channel = i; alpha > 0 && channel < i + 4; ++channel)
            image.rgba[channel] = static_cast<uint8_t>(image.rgba[channel] * kept / alpha);
    }
    return Picture(image);
}

Picture paint_shore() {
    Canvas canvas(1300, 420);
    const Shape cliff = round_box({118, isleFoot - 58, 190, 90}, 26);
    canvas.fill(mix(rgb(0xB97F48), ink, 0.5f), grown(cliff, 2.5f));
    canvas.fillDown(rgb(0xD9A264), rgb(0x9A6238), isleFoot - 58, isleFoot, cliff);
    canvas.fill(rgb(0x8CD45C), round_box({112, isleFoot - 66, 202, 20}, 10));
    add_slope(canvas, 250, 1130, 58, 9, 0xC6F07A, 0x62BA4E);
    plant(canvas, 290, 1090, 46, 9, 34, 56);
    for (const auto& [x, up, size, color] :
        {std::tuple(420.f, 20.f, 44.f, 0x3E8FE0u), std::tuple(520.f, 12.f, 50.f, 0xE8574Au),
            std::tuple(600.f, 22.f, 44.f, 0xF2A52Cu), std::tuple(905.f, 14.f, 46.f, 0x8B6BE0u)})
        add_hut(canvas, {x, isleFoot - up}, size, rgb(color));
    const Shape sand = ellipse({690, isleFoot + 4}, 520, 17);
    canvas.fill(rgb(0xFFFFFF, 0.8f), ellipse({690, isleFoot + 5}, 535, 19));
    canvas.fillDown(rgb(0xFFF0C4), rgb(0xF2D08E), isleFoot - 14, isleFoot + 16, sand);
    for (const auto& [x, size] : {std::pair(350.f, 74.f), std::pair(675.f, 84.f), std::pair(760.f, 66.f),
             std::pair(1010.f, 80.f), std::pair(1090.f, 62.f)})
        add_palm(canvas, {x, isleFoot + 2}, size, rgb(0x3FA54E));
    return Picture(canvas);
}

// The beach

Picture paint_beach() {
    Canvas canvas(1260, Frame::height);
    // The edge of the sand. Left of 300 it lies at about 654, below the frame, so only water shows
    // there; at 560 it has risen to about 524.
    const auto top = [](float x) {
        return 524 + 130 * std::pow(smooth(560, 300, x), 1.5f) - 22 * smooth(520, 1200, x) +
               5 * noise({x / 60, 2});
    };
    for (const float reach : {15.f, 5.f}) // foam
        canvas.fill([&](Point p) {
            return rgb(reach > 10 ? 0xFFFFFF : 0xC9F4F2, 0.9f * std::clamp(p.y - top(p.x) + reach, 0.f, 1.f));
        });
    canvas.fill([&](Point p) {
        const float down = p.y - top(p.x), grain = rough(p / 24, 3);
        Color4F color = mix(rgb(0xFFF2C8), rgb(0xF0CC88), smooth(0, 120, down + 40 * (grain - 0.5f)));
        color = mix(rgb(0xDDB878), color, smooth(0, 14, down + 8 * grain)); // wet
        color.a = std::clamp(down, 0.f, 1.f);
        return color;
    });
    for (int i = 0; i < 40; ++i) {
        const Point at{600 + dice(i, 1) * 640, 556 + dice(i, 2) * 80};
        canvas.fill(
            rgb(i % 3 ? 0xD9B070 : 0xFFFFFF, 0.7f), ellipse(at, 2 + 3 * dice(i, 3), 1.5f + dice(i, 3)));
    }
    canvas.fill(rgb(0xC8523A), grown(star({1010, 604}, 17), 3));
    canvas.fillDown(rgb(0xFF9A6B), rgb(0xF2704A), 588, 620, star({1010, 604}, 17));

    // Planks on posts, from the boat to the sand.
    const Color4F dark = rgb(0x3A1E14);
    for (const float x : {300.f, 420.f, 540.f}) {
        canvas.fill(dark, round_box({x - 3, 492, 26, 130}, 6));
        canvas.fillDown(rgb(0xA8683A), rgb(0x6A3C22), 492, 610, round_box({x, 494, 20, 126}, 5));
    }
    // A step of 28 for planks 27 wide, from 256 to 619. The walkers in `ashore` start at a height
    // of 500, which is on these planks.
    for (int i = 0; i < 13; ++i) {
        const Rect plank{256 + 28 * static_cast<float>(i), 492 + 2 * dice(i, 7), 27, 20};
        canvas.fill(dark, grown(round_box(plank, 5), 2.5f));
        canvas.fillDown(rgb(0xE0A868), rgb(0xB87842), plank.y, plank.maxY(), round_box(plank, 4));
    }
    return Picture(canvas);
}

Picture paint_palm() {
    Canvas canvas(620, 700);
    add_palm(canvas, {310, 606}, 390, rgb(0x3FA54E));
    return Picture(canvas);
}

// The map

constexpr int mapColumns = 10, mapRows = 3, mapTile = 512;
constexpr int firstColumn = 3, seenColumns = 4; // of what the game shows when it begins

/// Where the game puts the map. It turns about a point far below the map, and its y points up.
Affine place_map() {
    constexpr Point pivot{2885, -4598}, pivotOnScreen{1136, -3872.7f};
    constexpr float scale = 0.75f, angle = 3.55f * turn / 360;
    // The steps apply in this order: turn y up, bring the pivot to the origin, scale and rotate
    // about it, move it to its place on the screen, turn y down again. The pivot is the map's
    // pixel (1349, 6134) and ends at (1136, 4512.7).
    return Affine()
        .scaled(1, -1)
        .translated(firstColumn * mapTile - pivot.x, mapRows * mapTile - pivot.y)
        .scaled(scale, scale)
        .rotated(angle)
        .translated(pivotOnScreen.x, pivotOnScreen.y)
        .scaled(1, -1)
        .translated(0, Frame::height);
}

Picture read_map(const fs::path& folder) {
    Image map{.width = seenColumns * mapTile, .height = mapRows * mapTile, .rgba = {}, .premultiplied = true};
    map.rgba.resize(size_t{4} * size_t(map.width) * size_t(map.height));
    for (int row = 0; row < mapRows; ++row) {
        for (int i = 0; i < seenColumns; ++i) {
            const int column = firstColumn + i;
            // A number counted from 0 through all ten columns, then row and column from 1: the
            // first tile taken from the second row is 13_2_4.
            const std::string name = std::to_string(row * mapColumns + column) + "_" +
                                     std::to_string(row + 1) + "_" + std::to_string(column + 1);
            const Image tile = read_image(folder / (name + ".jpg"));
            // Tiles have to be 512 pixels square, as their rows are found by that number and not
            // by the tile's own width.
            for (int y = 0; y < mapTile; ++y)
                std::copy_n(tile.rgba.begin() + std::ptrdiff_t{4} * y * mapTile, 4 * mapTile,
                    map.rgba.begin() + std::ptrdiff_t{4} * ((row * mapTile + y) * map.width + i * mapTile));
        }
    }
    return Picture(map);
}

} // namespace

const Picture& at(const Loop& loop, double seconds, double round) {
    // The floor makes this work for negative times too. With 16 pictures and a round of 1.7, 2
    // seconds give a share of 0.176 and picture 2.
    const double share = seconds / round - std::floor(seconds / round);
    // A share rounded up to 1 wraps to the first picture. The loop mustn't be empty, as its size
    // is the divisor.
    return loop[static_cast<size_t>(share * static_cast<double>(loop.size())) % loop.size()];
}

Props::Props(const fs::path& images) : mapToScreen(place_map()) {
    // Futures from std::async wait for their job when destroyed. If something throws here, this
    // vector goes before the members do, so no job writes into a picture that is gone.
    std::vector<std::future<void>> jobs;
    // With this launch policy the jobs start without waiting for `get`. They need no lock, as no
    // two write to the same member or element.
    const auto paint = [&jobs](auto job) { jobs.push_back(std::async(std::launch::async, std::move(job))); };
    constexpr int sailPhases = 16, gullPhases = 10;
    // Sized before the jobs start, since growing the loop would move pictures that others are
    // writing to. `gull` does grow, and is filled on this thread alone.
    sails.resize(sailPhases);
    for (int i = 0; i < sailPhases; ++i)
        paint([this, i] { sails[size_t(i)] = Picture(paint_sails(static_cast<float>(i) / sailPhases)); });
    for (int i = 0; i < gullPhases; ++i)
        gull.push_back(paint_gull(static_cast<float>(i) / gullPhases));
    paint([this] { hull = Picture(paint_hull()); });
    paint([this] { night = paint_night(); });
    paint([this] { morning = paint_morning(); });
    paint([this] { rays = paint_rays(); });
    paint([this] { mountains = paint_mountains(); });
    paint([this] { hills = paint_hills(); });
    paint([this] { lighthouse = paint_lighthouse(); });
    paint([this] { shore = paint_shore(); });
    paint([this] { beach = paint_beach(); });
    paint([this] { palm = paint_palm(); });
    paint([this, images] { map = read_map(images / "island_map"); });
    paint([this] { clouds = {paint_cloud(90), paint_cloud(120), paint_cloud(200)}; });
    paint([this] { waves[0] = paint_wave(20, 106, 0x49B6D8, 0x1E7FB8); });
    paint([this] { waves[1] = paint_wave(26, 160, 0x34A0CE, 0x14689E); });
    paint([this] { waves[2] = paint_wave(34, 256, 0x2388BC, 0x0E4E84); });
    paint([this, images] {
        heroine = read_sheet(images / "hero_girl.json");
        hero = read_sheet(images / "hero_boy.json");
        pet = Picture(read_image(images / "pets/tinder1_half.png"));
    });
    glow = paint_glow();
    // `get` also throws on what a job threw, so an unreadable image reaches whoever makes the
    // `Props`.
    for (auto& job : jobs)
        job.get();
}

} // namespace films
