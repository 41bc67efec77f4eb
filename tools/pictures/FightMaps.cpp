#include "pictures/FightMaps.h"

#include "pictures/Paint/Noise.h"

#include <fstream>
#include <future>
#include <vector>

namespace pictures {

namespace {

// The ground holds three stages, 700 points apart, on the wide screen; the far picture a fifth of that way.
constexpr int groundWidth = 2560, farWidth = 1424, farHeight = 300, screenHeight = 640;
constexpr float groundLine = 246; // from the top of the screen

enum class Prop { palm, tree, pine, deadTree, rock, crystal, pillar };
enum class Horizon { sea, hills, peaks, volcano };

struct Place {
    unsigned sky, haze; // at the top and at the horizon
    Horizon horizon;
    unsigned distance;
    unsigned ground, path; // the path is where the fighters stand
    unsigned foliage, flowers;
    Prop large, small;
    bool night = false;
};

constexpr Place places[] = {
    {0x4FA3E0, 0xD8F2FA, Horizon::sea, 0x3FA8D8, 0x84C656, 0xEDD9A0, 0x4FAE4A, 0xFFF6DC, Prop::palm,
        Prop::rock},
    {0x6CB8D8, 0xE2F4D4, Horizon::hills, 0x4C9A70, 0x5AA648, 0xB4B070, 0x3A9448, 0xFFE27A, Prop::tree,
        Prop::tree},
    {0x58B0D0, 0xDCF4F0, Horizon::peaks, 0x5A9A9C, 0x4FA868, 0x9CC490, 0x36A078, 0xFFB4D8, Prop::tree,
        Prop::rock},
    {0x78A8D8, 0xFFEBC0, Horizon::hills, 0xB89850, 0xA8AC4C, 0xDCBC7C, 0xE8882C, 0xD8482C, Prop::tree,
        Prop::tree},
    {0x7880B8, 0xFFD0A0, Horizon::volcano, 0x84667C, 0x8E8078, 0xC4AE98, 0x8C9A48, 0xFF9A4A, Prop::palm,
        Prop::rock},
    {0x50305C, 0xF88A50, Horizon::volcano, 0x583848, 0x644848, 0x966C58, 0xFF7A38, 0xFFB040, Prop::deadTree,
        Prop::crystal},
    {0x8A68B0, 0xFFC880, Horizon::peaks, 0xB0705C, 0xC08C54, 0xE8C48C, 0x9AA048, 0xFFE9B0, Prop::pillar,
        Prop::rock},
    {0x68A8E0, 0xEAF6FF, Horizon::sea, 0x4C90C8, 0xDCEAF8, 0xA8D0EC, 0x8CD4F8, 0xFFFFFF, Prop::crystal,
        Prop::rock},
    {0x88A8CC, 0xF0F4FA, Horizon::peaks, 0x8CA4C8, 0xE0EAF6, 0xB8C8E0, 0x3C8470, 0xFFFFFF, Prop::pine,
        Prop::pine},
    {0x141C4C, 0x6C58A8, Horizon::peaks, 0x383470, 0x484C90, 0x7C78B8, 0xA888F8, 0xFFF0A0, Prop::pillar,
        Prop::crystal, true},
};

const Color4F white = rgb(0xFFFFFF);

/// Everything below a line.
template<class Line> Shape below(Line line, float top) {
    return {[line](Point p) { return line(p.x) - p.y; }, {-1e4f, top, 2e4f, 2e4f}};
}

class Painter {
public:
    Painter(const Place& place, int number) : place(place), seed(number * 100) {}

    Canvas far() {
        Canvas canvas(farWidth, farHeight);
        canvas.fillDown(rgb(place.sky), rgb(place.haze), 0, 220);
        drawSky(canvas);

        const Color4F land = rgb(place.distance), haze = rgb(place.haze);
        if (place.horizon == Horizon::sea) {
            drawRange(canvas, 214, 80, 0.006f, mix(rgb(place.ground), haze, 0.45f));
            canvas.fillDown(
                mix(land, haze, 0.4f), land, 180, 250, round_box({-9, 180, farWidth + 18, 200}, 1));
            for (int i = 0; i < 70; ++i)
                canvas.fill(rgb(0xFFFFFF, 0.55f), ellipse({any(0, farWidth), any(186, 250)}, any(8, 26), 1));
            return canvas;
        }

        const bool gentle = place.horizon == Horizon::hills;
        drawRange(canvas, 210, gentle ? 100 : 170, gentle ? 0.004f : 0.009f, mix(land, haze, 0.6f));
        if (place.horizon == Horizon::volcano)
            drawVolcano(canvas, mix(land, haze, 0.25f));
        drawRange(canvas, 236, gentle ? 80 : 110, gentle ? 0.005f : 0.008f, mix(land, haze, 0.3f));
        drawRange(canvas, 256, 60, 0.006f, land);
        return canvas;
    }

    Canvas near() {
        Canvas canvas(groundWidth, screenHeight);
        for (float x = 20; x < groundWidth; x += any(70, 210))
            drawProp(canvas, place.small, {x, groundLine + 12}, any(0.4f, 0.62f), 0.3f);
        drawGround(canvas);
        for (int i = 0; i < 420; ++i)
            drawTuft(canvas, {any(0, groundWidth), any(groundLine + 16, screenHeight)});

        for (float x = 50; x < groundWidth; x += any(230, 400)) {
            drawProp(canvas, place.large, {x, groundLine + any(16, 28)}, any(0.8f, 1.05f), 0);
            drawProp(canvas, Prop::rock, {x + any(50, 110), groundLine + any(22, 34)}, any(0.3f, 0.5f), 0);
        }
        return canvas;
    }

private:
    float any(float from, float to) { return std::lerp(from, to, dice(++draws, seed)); }

    void drawSky(Canvas& canvas) {
        const Point sun{any(750, 1050), 84};
        canvas.fill([=](Point p) { return rgb(0xFFF6D8, 0.6f * (1 - smooth(20, 150, distance(p, sun)))); },
            circle(sun, 150));
        canvas.fill(rgb(0xFFFBE8), circle(sun, 30));
        for (int i = 0; place.night && i < 160; ++i)
            canvas.fill(
                rgb(0xFFFFFF, any(0.4f, 1)), circle({any(0, farWidth), any(0, 200)}, any(0.6f, 1.7f)));

        const Color4F cloud = mix(rgb(place.haze), white, place.horizon == Horizon::volcano ? 0.1f : 0.75f);
        for (float x = 60; !place.night && x < farWidth; x += any(200, 330)) {
            const Point at{x, any(60, 130)};
            const float size = any(0.6f, 1.1f);
            for (const Point puff : {Point{0, 0}, Point{36, -15}, Point{74, -2}, Point{38, 5}})
                canvas.fill(cloud, ellipse(at + puff * size, 42 * size, 19 * size));
        }
    }

    void drawRange(Canvas& canvas, float foot, float height, float steepness, Color4F color) {
        const float row = any(0, 50), rough = place.horizon == Horizon::hills ? 0.06f : 0.22f;
        const auto ridge = [=](float x) {
            return foot - height * std::lerp(noise({x * steepness, row}), noise({x * steepness * 4, row + 9}),
                                       rough);
        };
        canvas.fillDown(
            mix(color, white, 0.18f), color, foot - height, foot - height / 2, below(ridge, foot - height));
    }

    void drawVolcano(Canvas& canvas, Color4F color) {
        const float top = any(420, 640);
        const auto slope = [=](float x) {
            return 84 + 190 * (1 - std::exp(-std::max(std::abs(x - top) - 34, 0.f) / 170));
        };
        for (int i = 0; i < 6; ++i)
            canvas.fill(mix(color, rgb(place.haze), 0.5f),
                circle({top + static_cast<float>(i * i) * 5, 76 - static_cast<float>(i) * 13},
                    16 + static_cast<float>(i) * 4));
        canvas.fill(color, below(slope, 80));
        canvas.fill(rgb(0xFF8A30), ellipse({top, 86}, 33, 5));
        for (const float x : {-20.f, 2.f, 19.f})
            canvas.fillDown(
                rgb(0xFFA040), color, 86, 170, stroke({top + x, 88}, {top + x * 2.4f, any(130, 170)}, 3));
    }

    void drawGround(Canvas& canvas) {
        const Color4F ground = rgb(place.ground), path = rgb(place.path);
        const auto row = static_cast<float>(seed);
        const auto edge = [row](float x) { return groundLine - 8 + 16 * noise({x / 170, row}); };
        canvas.fill(
            [&](Point p) {
                // Patches get flatter towards the horizon.
                const float depth = (p.y - groundLine) / (screenHeight - groundLine);
                const Point at{p.x / 130, 7 * std::sqrt(std::max(depth, 0.f)) * 2 + row};
                const float patches = noise(at), grain = noise(at * 4.3f);
                const float fromMiddle = std::abs(depth - 0.5f) + 0.08f * patches + 0.03f * grain;

                Color4F color = mix(mix(ground, ink, 0.12f * (1 - smooth(0.455f, 0.48f, fromMiddle))), path,
                    1 - smooth(0.435f, 0.445f, fromMiddle));
                color = mix(color, white, 0.09f * smooth(0.58f, 0.61f, 0.8f * patches + 0.2f * grain));
                color = mix(color, rgb(place.haze), 0.3f * (1 - smooth(-0.03f, 0.2f, depth)));
                return mix(color, ink, 0.2f * smooth(0.75f, 1.1f, depth));
            },
            below(edge, groundLine - 10));
    }

    /// Pebbles on the path, grass and flowers beside it.
    void drawTuft(Canvas& canvas, Point at) {
        const float depth = (at.y - groundLine) / (screenHeight - groundLine), size = 0.6f + depth;
        if (std::abs(depth - 0.5f) < 0.39f) {
            if (any(0, 1) < 0.3f) {
                const float width = any(3, 7) * size;
                canvas.fill(mix(rgb(place.path), ink, 0.2f), ellipse(at, width, width * 0.55f));
                canvas.fill(mix(rgb(place.path), white, 0.3f),
                    ellipse(at - Point{0.5f, 1.5f}, width * 0.8f, width * 0.4f));
            }
            return;
        }
        for (const float lean : {-5.f, 0.f, 6.f})
            canvas.fill(mix(rgb(place.ground), ink, 0.22f),
                stroke(at, at + Point{lean, -any(7, 12)} * size, 1.1f * size));
        if (any(0, 1) < 0.45f) {
            const Point bloom = at - Point{0, 12 * size};
            canvas.fill(rgb(place.flowers), star(bloom, 5.5f * size));
            canvas.fill(rgb(0xFFC83C), circle(bloom, 1.7f * size));
        }
    }

    void drawProp(Canvas& canvas, Prop prop, Point foot, float size, float hazy) {
        const auto at = [&](float x, float y) { return foot + Point{x, -y} * size; };
        const auto tone = [&](Color4F color) { return mix(color, rgb(place.haze), hazy); };
        const Color4F leaf = tone(rgb(place.foliage)), bark = tone(rgb(0x94603A));
        const Color4F stone = tone(mix(rgb(0xA8A4A8), rgb(place.path), 0.45f));
        const float line = hazy > 0 ? 0.8f : 2.2f;
        if (hazy == 0)
            canvas.fill(rgb(0x10203A, 0.2f), ellipse(foot, 62 * size, 10 * size));

        switch (prop) {
        case Prop::palm:
            for (float y = 0; y < 140; y += 18)
                paint(canvas,
                    stroke(at(y * y / 800, y), at((y + 16) * (y + 16) / 800, y + 16), (11 - y / 40) * size),
                    bark, line);
            for (const float angle : {-2.1f, 2.1f, -1.4f, 1.4f, -0.6f, 0.6f})
                paint(canvas, turned(ellipse(at(28, 188), 13 * size, 42 * size), at(28, 148), angle), leaf,
                    line);
            break;
        case Prop::tree:
            paint(
                canvas, round_box({at(-13, 0).x, at(0, 100).y, 26 * size, 102 * size}, 6 * size), bark, line);
            for (const Point crown : {Point{0, 150}, Point{-44, 116}, Point{46, 118}, Point{0, 108}})
                paint(canvas, ellipse(at(crown.x, crown.y), 50 * size, 40 * size), leaf, line);
            break;
        case Prop::pine:
            paint(canvas, round_box({at(-9, 0).x, at(0, 40).y, 18 * size, 42 * size}, 4 * size), bark, line);
            for (const float y : {26.f, 68.f, 110.f}) {
                const float half = 68 - y * 0.28f;
                paint(canvas, polygon({at(0, y + 84), at(half, y), at(-half, y)}), leaf, line);
            }
            canvas.fill(tone(white), polygon({at(0, 190), at(15, 158), at(0, 150), at(-15, 158)}));
            break;
        case Prop::deadTree:
            for (const auto& [from, to] :
                {std::pair(at(2, 70), at(48, 128)), std::pair(at(0, 52), at(-44, 104)),
                    std::pair(at(28, 102), at(24, 146)), std::pair(at(-26, 82), at(-56, 80))})
                canvas.fill(tone(rgb(0x38242C)), stroke(from, to, 4.5f * size));
            canvas.fill(tone(rgb(0x38242C)), polygon({at(-3, 160), at(3, 160), at(14, 0), at(-14, 0)}));
            break;
        case Prop::rock:
            paint(canvas, polygon({at(-38, 52), at(4, 74), at(46, 44), at(58, 0), at(-56, 0)}), stone, line);
            canvas.fill(rgb(0xFFFFFF, 0.25f), polygon({at(-34, 49), at(3, 68), at(10, 40), at(-40, 20)}));
            break;
        case Prop::crystal:
            for (const auto& [angle, height] :
                {std::pair(-0.45f, 96.f), std::pair(0.5f, 80.f), std::pair(0.f, 150.f)}) {
                paint(canvas,
                    turned(polygon({at(0, height), at(21, height - 30), at(13, 0), at(-13, 0),
                               at(-21, height - 30)}),
                        foot, angle),
                    leaf, line);
                canvas.fill(rgb(0xFFFFFF, 0.4f),
                    turned(polygon({at(0, height - 5), at(0, 6), at(-16, height - 32)}), foot, angle));
            }
            break;
        case Prop::pillar: {
            const float height = any(110, 180);
            paint(
                canvas, round_box({at(-22, 0).x, at(0, height).y, 44 * size, height * size}, 3), stone, line);
            for (const float x : {-11.f, 0.f, 11.f})
                canvas.fill(mix(stone, ink, 0.2f), stroke(at(x, 22), at(x, height - 10), 1.4f));
            for (const float y : {18.f, height + 14})
                paint(canvas, round_box({at(-32, 0).x, at(0, y).y, 64 * size, 19 * size}, 4), stone, line);
            break;
        }
        }
    }

    const Place& place;
    int seed, draws = 0;
};

/// The alpha of a picture as runs: two bytes of length, low one first, and the value.
bool write_mask(const qelvo::engine::Image& image, const std::filesystem::path& path) {
    std::ofstream file(path, std::ios::binary);
    for (size_t at = 3; at < image.rgba.size();) {
        const uint8_t alpha = image.rgba[at];
        int run = 0;
        for (; at < image.rgba.size() && image.rgba[at] == alpha && run < 0xFFFF; at += 4)
            ++run;
        file.put(static_cast<char>(run & 0xFF))
            .put(static_cast<char>(run >> 8))
            .put(static_cast<char>(alpha));
    }
    return file.flush().good();
}

bool write_place(const Place& place, int number, const std::filesystem::path& target) {
    const std::filesystem::path images = target / "client/images/fights/maps",
                                masks = target / "client/masks/images/fights/maps";
    const std::string ground = "ground_" + std::to_string(number), far = "far_" + std::to_string(number);
    std::filesystem::create_directories(images);
    std::filesystem::create_directories(masks);

    Painter painter(place, number);
    const qelvo::engine::Image near = painter.near().image();
    return write_jpeg(near, images / (ground + ".m.jpg")) && write_mask(near, masks / (ground + ".mask")) &&
           write_jpeg(painter.far().image(), images / (far + ".jpg"));
}

} // namespace

bool draw_fight_maps(const std::filesystem::path& target) {
    std::vector<std::future<bool>> jobs;
    for (int number = 1; const Place& place : places)
        jobs.push_back(std::async(std::launch::async, write_place, place, number++, target));

    bool written = true;
    for (std::future<bool>& job : jobs)
        written &= job.get();
    return written;
}

} // namespace pictures
