/*
 * Paints the backgrounds of the fights and writes them to disk. A table of places drives it: one
 * task per place paints the ground through paint_ground and the distance through FarPainter, then
 * saves two JPEG files and a mask with the ground's alpha. The number of a place, counted from 1
 * in table order, goes into its file names and its random seed. The tasks share nothing but the
 * constant table, and their results are joined into a single success flag.
 */
#include "pictures/FightMaps.h"

#include "pictures/Fights/Place.h"
#include "pictures/Paint/Forms.h"
#include "pictures/Paint/Noise.h"

#include <fstream>
#include <future>
#include <vector>

namespace pictures {

namespace {

constexpr int farWidth = 1424, farHeight = 300; // moves a fifth of the ground's way

// The position in the table is the number of the place, so new entries belong at the end: one put
// in between would rename and reshuffle those after it. The table is static, which lets painters
// and tasks hold references to its entries.
const std::vector<Place>& places() {
    static const std::vector<Place> all{
        {0x4FA3E0, 0xD8F2FA, Horizon::sea, 0x3FA8D8, 0x84C656, 0xEDD9A0, 0x4FAE4A, 0xFFF6DC, Prop::palm,
            Prop::rock, {{add_lighthouse, {420, 214}, 74, 0xE8503C}, {add_boat, {900, 216}, 30, 0xFFFFFF}}},
        {0x6CB8D8, 0xE2F4D4, Horizon::wood, 0x3E8A5C, 0x5AA648, 0xB4B070, 0x3A9448, 0xFFE27A, Prop::tree,
            Prop::tree},
        {0x58B0D0, 0xDCF4F0, Horizon::peaks, 0x5A9A9C, 0x4FA868, 0x9CC490, 0x36A078, 0xFFB4D8, Prop::tree,
            Prop::rock},
        {0x78A8D8, 0xFFEBC0, Horizon::hills, 0xB89850, 0xA8AC4C, 0xDCBC7C, 0xE8882C, 0xD8482C, Prop::tree,
            Prop::tree},
        {0x7880B8, 0xFFD0A0, Horizon::volcano, 0x84667C, 0x8E8078, 0xC4AE98, 0x8C9A48, 0xFF9A4A, Prop::palm,
            Prop::rock},
        {0x50305C, 0xF88A50, Horizon::volcano, 0x583848, 0x644848, 0x966C58, 0xFF7A38, 0xFFB040,
            Prop::deadTree, Prop::crystal},
        {0x8A68B0, 0xFFC880, Horizon::peaks, 0xB0705C, 0xC08C54, 0xE8C48C, 0x9AA048, 0xFFE9B0, Prop::pillar,
            Prop::rock},
        {0x68A8E0, 0xEAF6FF, Horizon::sea, 0x4C90C8, 0xDCEAF8, 0xA8D0EC, 0x8CD4F8, 0xFFFFFF, Prop::crystal,
            Prop::rock},
        {0x88A8CC, 0xF0F4FA, Horizon::peaks, 0x8CA4C8, 0xE0EAF6, 0xB8C8E0, 0x3C8470, 0xFFFFFF, Prop::pine,
            Prop::pine},
        {0x141C4C, 0x6C58A8, Horizon::peaks, 0x383470, 0x484C90, 0x7C78B8, 0xA888F8, 0xFFF0A0, Prop::pillar,
            Prop::crystal, {}, Floor::field, true},
        // 11 a meadow
        {0x5AB0E8, 0xE6F8E0, Horizon::hills, 0x6CB860, 0x63B548, 0xA9D96C, 0x4FA84A, 0xFFFFFF, Prop::tree,
            Prop::bush,
            {{add_windmill, {380, 214}, 72, 0xE0583C}, {add_hut, {470, 226}, 30, 0xD8784A},
                {add_windmill, {1010, 208}, 54, 0x4C8FD0}}},
        // 12 a ship
        {0x4C9CE0, 0xDDF4FC, Horizon::sea, 0x2F8FCC, 0xA8683C, 0xDCAE74, 0xFFF4E0, 0xE8503C, Prop::rock,
            Prop::rock, {{add_boat, {300, 188}, 46, 0xFFFFFF}, {add_boat, {840, 184}, 30, 0xF0A080}},
            Floor::deck},
        // 13 the tower
        {0x6CA8E8, 0xFFEFD8, Horizon::peaks, 0x90A0D8, 0xA89CB8, 0xD8CCD8, 0x8A62D8, 0xB8384C, Prop::pillar,
            Prop::rock, {}, Floor::hall},
        // 14 a palace of ice
        {0x6CA4E0, 0xF0F8FF, Horizon::peaks, 0x6E9CD4, 0xB4D8F2, 0xBCD6F0, 0x86DCF8, 0xFFFFFF, Prop::crystal,
            Prop::crystal, {}, Floor::iceHall},
        // 15 a cave by the sea
        {0x5C7CC0, 0xFFD8A0, Horizon::sea, 0x4C8CB8, 0x8A6C78, 0xC4A484, 0x7A8A5C, 0xFFB040, Prop::rock,
            Prop::barrel, {{add_boat, {330, 190}, 44, 0x5A4A6A}, {add_boat, {660, 186}, 30, 0xF0A080}},
            Floor::cave},
    };
    return all;
}

const Color4F white = rgb(0xFFFFFF);

/// What lies behind the ground.
class FarPainter {
public:
    FarPainter(const Place& place, int number) : place(place), seed(number * 100) {}

    Canvas paint() {
        Canvas canvas(farWidth, farHeight);
        canvas.fillDown(rgb(place.sky), rgb(place.haze), 0, 220);
        drawSky(canvas);

        const Color4F land = rgb(place.distance), haze = rgb(place.haze);
        if (place.horizon == Horizon::sea) {
            // The far shore comes before the water, which covers everything from 180 down. Its
            // foot is at 214 and it is 80 high, so just the parts that rise above 180 remain, like
            // islands.
            drawRange(canvas, 214, 80, 0.006f, mix(rgb(place.ground), haze, 0.45f));
            // The box begins 9 left of the picture and ends 9 right of it, which keeps its rounded
            // ends out of sight.
            canvas.fillDown(
                mix(land, haze, 0.4f), land, 180, 250, round_box({-9, 180, farWidth + 18, 200}, 1));
            for (int i = 0; i < 70; ++i)
                canvas.fill(rgb(0xFFFFFF, 0.55f), ellipse({any(0, farWidth), any(186, 250)}, any(8, 26), 1));
            drawLandmarks(canvas);
            return canvas;
        }

        if (place.horizon == Horizon::wood) {
            // Goes from far to near: the first row is mostly haze, the last mostly the land's own
            // colour. This branch returns without drawing landmarks, so a wood can't show any.
            for (const float near : {0.25f, 0.5f, 0.8f})
                drawTrees(canvas, mix(haze, land, near), near);
            return canvas;
        }

        const bool gentle = place.horizon == Horizon::hills;
        // The ranges have their feet at 210, 236 and 256 and lose haze on the way (0.6, 0.3,
        // none), so the later ones look nearer. The volcano stands between the first two, and the
        // second hides its base.
        drawRange(canvas, 210, gentle ? 100 : 170, gentle ? 0.004f : 0.009f, mix(land, haze, 0.6f));
        if (place.horizon == Horizon::volcano)
            drawVolcano(canvas, mix(land, haze, 0.25f));
        drawRange(canvas, 236, gentle ? 80 : 110, gentle ? 0.005f : 0.008f, mix(land, haze, 0.3f));
        drawRange(canvas, 256, 60, 0.006f, land);
        drawLandmarks(canvas);
        return canvas;
    }

private:
    // The result depends on the seed and on how many draws came before. One more call, or one
    // less, changes everything random that is painted after it in the same place.
    float any(float from, float to) { return std::lerp(from, to, dice(++draws, seed)); }

    void drawLandmarks(Canvas& canvas) {
        for (const Place::Landmark& each : place.landmarks)
            each.paint(canvas, each.foot, each.size, rgb(each.color));
    }

    void drawSky(Canvas& canvas) {
        const Point sun{any(750, 1050), 84};
        // The glow is strongest up to 20 from the middle and has faded out at 150, just where the
        // circle ends, so no edge shows.
        canvas.fill([=](Point p) { return rgb(0xFFF6D8, 0.6f * (1 - smooth(20, 150, distance(p, sun)))); },
            circle(sun, 150));
        canvas.fill(rgb(0xFFFBE8), circle(sun, 30));
        // The test of night inside the loop condition decides: 160 stars by night and none by day.
        // The clouds below use the opposite test.
        for (int i = 0; place.night && i < 160; ++i)
            canvas.fill(
                rgb(0xFFFFFF, any(0.4f, 1)), circle({any(0, farWidth), any(0, 200)}, any(0.6f, 1.7f)));

        const Color4F cloud = mix(rgb(place.haze), white, place.horizon == Horizon::volcano ? 0.1f : 0.75f);
        // Steps of 200 to 330 across 1424 give 5 to 7 clouds, each made of four ellipses scaled
        // together.
        for (float x = 60; !place.night && x < farWidth; x += any(200, 330)) {
            const Point at{x, any(60, 130)};
            const float size = any(0.6f, 1.1f);
            for (const Point puff : {Point{0, 0}, Point{36, -15}, Point{74, -2}, Point{38, 5}})
                canvas.fill(cloud, ellipse(at + puff * size, 42 * size, 19 * size));
        }
    }

    void drawRange(Canvas& canvas, float foot, float height, float steepness, Color4F color) {
        // A row of its own takes each range through another part of the noise, so that they don't
        // run parallel. The finer noise, at four times the pace, counts for 0.06 in hills and 0.22
        // elsewhere, which makes hills smooth and mountains jagged.
        const float row = any(0, 50), rough = place.horizon == Horizon::hills ? 0.06f : 0.22f;
        const auto ridge = [=](float x) {
            return foot - height * std::lerp(noise({x * steepness, row}), noise({x * steepness * 4, row + 9}),
                                       rough);
        };
        canvas.fillDown(
            mix(color, white, 0.18f), color, foot - height, foot - height / 2, below(ridge, foot - height));
    }

    /// A row of trunks below one roof of leaves.
    void drawTrees(Canvas& canvas, Color4F color, float near) {
        const float row = any(0, 50), size = 0.5f + near;
        // Trunks run up to 30 and are drawn first, so the roof of leaves covers their upper ends.
        for (float x = any(0, 60); x < farWidth; x += any(34, 110)) {
            const float lean = any(-9, 9);
            canvas.fill(mix(color, ink, 0.16f), limb({x, 300}, 11 * size, {x + lean, 30}, 6 * size));
        }
        const auto leaves = [=](float x) {
            // Cuts the edge into round tufts 64 * size wide. As bow stays within -0.5 and 0.5, the
            // value under the root is at least 1 - 3.2 * 0.25 = 0.2 and never negative. Nearer
            // rows end higher up (96 - 70 * near), which leaves the rows behind visible below
            // them.
            const float puff = x / (64 * size), bow = puff - std::floor(puff) - 0.5f;
            return 96 - 70 * near + 56 * noise({x / 150, row}) + 26 * size * std::sqrt(1 - 3.2f * bow * bow);
        };
        canvas.fill(
            [=](Point p) {
                const float tufts = noise({p.x / 34, p.y / 22 + row});
                const Color4F shaded = mix(mix(color, ink, 0.12f), color, smooth(0, 130, p.y));
                return mix(shaded, rgb(0xF8FFB8), 0.1f * smooth(0.52f, 0.57f, tufts));
            },
            Shape{[leaves](Point p) { return p.y - leaves(p.x); }, {-9, -9, farWidth + 18, 260}});
    }

    void drawVolcano(Canvas& canvas, Color4F color) {
        const float top = any(420, 640);
        // Level at 84 for 34 to either side of the top, the crater, then falling steeply at first
        // and ever more gently towards 274. At 170 beyond the rim it is at about 204.
        const auto slope = [=](float x) {
            return 84 + 190 * (1 - std::exp(-std::max(std::abs(x - top) - 34, 0.f) / 170));
        };
        // The smoke rises by 13 a puff and drifts by the square of i (0, 5, 20, up to 125), so it
        // bends to the right as it swells from 16 to 36. The cone comes next and covers its start.
        for (int i = 0; i < 6; ++i)
            canvas.fill(mix(color, rgb(place.haze), 0.5f),
                circle({top + static_cast<float>(i * i) * 5, 76 - static_cast<float>(i) * 13},
                    16 + static_cast<float>(i) * 4));
        canvas.fill(color, below(slope, 80));
        canvas.fill(rgb(0xFF8A30), ellipse({top, 86}, 33, 5));
        // Lava streams spread as they run down, from -20 to -48 for the first, and fade into the
        // colour of the mountain by 170.
        for (const float x : {-20.f, 2.f, 19.f})
            canvas.fillDown(
                rgb(0xFFA040), color, 86, 170, stroke({top + x, 88}, {top + x * 2.4f, any(130, 170)}, 3));
    }

    const Place& place;
    int seed, draws = 0;
};

/// The alpha of a picture as runs: two bytes of length, low one first, and the value.
bool write_mask(const qelvo::engine::Image& image, const std::filesystem::path& path) {
    std::ofstream file(path, std::ios::binary);
    // Starts at 3 and goes on by 4 because alpha is the last of a pixel's four bytes. Runs pass
    // over the ends of rows, and no size is written, so a reader has to know the picture's size.
    for (size_t at = 3; at < image.rgba.size();) {
        const uint8_t alpha = image.rgba[at];
        int run = 0;
        // A run stops at 0xFFFF to fit its two bytes, and the rest follows as another run of the
        // same value. 70000 opaque pixels give FF FF FF and then 71 11 FF, for 65535 and 4465.
        for (; at < image.rgba.size() && image.rgba[at] == alpha && run < 0xFFFF; at += 4)
            ++run;
        file.put(static_cast<char>(run & 0xFF))
            .put(static_cast<char>(run >> 8))
            .put(static_cast<char>(alpha));
    }
    // Flushing first brings out errors of the last buffered bytes. A file that could not be opened
    // also ends up here as false.
    return file.flush().good();
}

bool write_place(const Place& place, int number, const std::filesystem::path& target) {
    const std::filesystem::path images = target / "client/images/fights/maps",
                                masks = target / "client/masks/images/fights/maps";
    const std::string ground = "ground_" + std::to_string(number), far = "far_" + std::to_string(number);
    // An output stream doesn't create folders, so they must exist before the first write. Folders
    // that are already there are no error, which matters as several tasks get here at once.
    std::filesystem::create_directories(images);
    std::filesystem::create_directories(masks);

    const qelvo::engine::Image near = paint_ground(place, number * 100).image();
    // JPEG holds no alpha, hence the separate mask made from the same image. The chain stops at
    // the first failure: the distance isn't even painted if the ground could not be saved.
    return write_jpeg(near, images / (ground + ".m.jpg")) && write_mask(near, masks / (ground + ".mask")) &&
           write_jpeg(FarPainter(place, number).paint().image(), images / (far + ".jpg"));
}

} // namespace

bool draw_fight_maps(const std::filesystem::path& target) {
    std::vector<std::future<bool>> jobs;
    // The arguments are evaluated here, before the task starts, so each one gets its own number.
    // The place goes by reference and the path as a copy.
    for (int number = 1; const Place& place : places())
        jobs.push_back(std::async(std::launch::async, write_place, std::cref(place), number++, target));

    bool written = true;
    // Uses &= so that get is called for every job even after one has failed. An exception from a
    // task comes out of get at this point.
    for (std::future<bool>& job : jobs)
        written &= job.get();
    return written;
}

} // namespace pictures
