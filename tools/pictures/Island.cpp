/*
 * Paints two maps from formulas and writes them as PNG files: an island seen from above at a
 * slant, and a grid of streets with the player in the middle. For the island, a height is computed
 * per pixel first; its sign parts sea from land, and the same heights later decide where trees may
 * grow. Everything else is painted over that from back to front, so the order of calls in `island`
 * and `streets` matters. Chance comes from `noise` and `dice` with fixed arguments, not from a
 * running generator.
 */
#include "pictures/Island.h"

#include "pictures/Noise.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

namespace pictures {

namespace {

constexpr int wide = 1136, high = 640;

/// Hills on hills on hills.
float rough(Point p, int layers) {
    // Each layer has half the weight of the one before, so the weights add up to 0.875 for three
    // layers and 0.97 for five. The thresholds that callers compare with depend on their number of
    // layers.
    float sum = 0, weight = 0.5f;
    for (int i = 0; i < layers; ++i, weight /= 2) {
        sum += weight * noise(p);
        // Each layer is about twice as fine. Without the shift all layers would look up the same
        // spot at the origin.
        p = Point{p.x * 2.03f + 17, p.y * 2.03f + 31};
    }
    return sum;
}

// The island. Heights: 0 is the sea's edge, 1 the highest peak.

constexpr Point village{566, 412}, lake{640, 318};

// Falls from the middle to 0 on an oval of 440 by 212, with `bays` pushing the shore in and out.
// The cap of 0.6 makes a plateau at 0.32 * 0.6 = 0.192. Results below 0 are the depth of the sea.
float ground(Point p) {
    const Point way{(p.x - 566) / 440, (p.y - 330) / 212};
    const float bays = 0.75f * (rough(p / 140, 5) - 0.48f);
    return 0.32f * std::min(1 - way.length() + bays, 0.6f);
}

/// Above 1 outside the lake.
float lake_shore(Point p) {
    // An oval of 66 by 27 with a ragged edge: small near the middle and growing outwards. The
    // painting of the lake and the planting of trees both use it, so they agree about the shore.
    const Point way = p - lake;
    return std::hypot(way.x / 66, way.y / 27) + 0.5f * (rough(p / 24, 3) - 0.45f);
}

// `depth` is positive, a height with its sign turned. The colour goes from shallow to bright up to
// 0.05, so 0.025 is half of each, and then on to deep at 0.32.
Color4F sea(float depth, Point p) {
    const Color4F shallow = rgb(0x8DF0DE), bright = rgb(0x35C3DA), deep = rgb(0x1374B6);
    Color4F water =
        depth < 0.05f ? mix(shallow, bright, depth / 0.05f) : mix(bright, deep, smooth(0.05f, 0.32f, depth));
    // Dividing x by 60 but y by 16 stretches the noise sideways into long, flat swells.
    const float swell = rough({p.x / 60, p.y / 16}, 3);
    water = mix(water, rgb(0xFFFFFF), 0.10f * smooth(0.5f, 0.62f, swell));
    // Two lines of surf, broken here and there.
    const float wave = rough(p / 28, 2) * 0.012f;
    // The limits of `smooth` are given from high to low, so the white is full within 0.001 of the
    // line and gone at 0.006. `wave` moves the line a little to and fro.
    for (const auto& [at, strength] : {std::pair(0.006f, 0.9f), std::pair(0.03f, 0.45f)})
        water = mix(water, rgb(0xFFFFFF), strength * smooth(0.006f, 0.001f, std::abs(depth - at - wave)));
    return water;
}

Color4F land(float height, Point p) {
    // Used twice: it colours the grass and also shifts the border of the meadow. At 0.5 the meadow
    // begins at height 0.052 - 0.01 = 0.042.
    const float patches = rough(p / 70, 3);
    const Color4F sand = mix(rgb(0xFFF0C2), rgb(0xF0D08C), smooth(0, 0.045f, height));
    const Color4F grass = mix(rgb(0xA8E262), rgb(0x5DB64E), smooth(0.3f, 0.6f, patches));
    // The meadow begins with a dark edge, as if it lay higher than the beach.
    const float meadow = height + 0.02f * patches - 0.052f;
    // Sand gives way to dark green within 0.003 above the border, and the dark green to grass only
    // between 0.002 and 0.014. What lies between is the edge.
    return mix(sand, mix(rgb(0x3E8C46), grass, smooth(0.002f, 0.014f, meadow)), smooth(0, 0.003f, meadow));
}

// Heights of all pixels, computed once, row by row. Both the first fill and the planting read
// them, which saves working out five layers of noise again for each question.
class Ground {
public:
    Ground() : heights(size_t{wide} * high) {
        for (int y = 0; y < high; ++y)
            for (int x = 0; x < wide; ++x)
                heights[index(x, y)] = ground({static_cast<float>(x), static_cast<float>(y)});
    }
    // Cuts the fraction off and clamps, so a point outside the picture gets the height of the
    // nearest edge pixel.
    float at(Point p) const {
        return heights[index(
            std::clamp(static_cast<int>(p.x), 0, wide - 1), std::clamp(static_cast<int>(p.y), 0, high - 1))];
    }

private:
    static size_t index(int x, int y) { return size_t(y) * wide + size_t(x); }
    std::vector<float> heights;
};

// What stands on it. `foot` is where it touches the ground.

void add_tree(Canvas& canvas, Point foot, float size, Color4F leaves) {
    canvas.fill(rgb(0x1C4A3A, 0.35f), ellipse(foot + Point{size * 0.2f, 0}, size * 0.6f, size * 0.22f));
    canvas.fill(rgb(0x7A5236), stroke(foot, foot + Point{0, -size * 0.5f}, size * 0.09f));
    const Point crown = foot + Point{0, -size * 0.85f};
    // Dark first, then a slightly smaller crown moved up and to the left, so a dark rim is left at
    // the lower right. The light spot goes the same way.
    canvas.fill(mix(leaves, rgb(0x0E3A34), 0.55f), ellipse(crown, size * 0.53f, size * 0.56f));
    canvas.fill(leaves, ellipse(crown + Point{-size * 0.03f, -size * 0.04f}, size * 0.47f, size * 0.48f));
    canvas.fill(mix(leaves, rgb(0xF2FF9A), 0.45f),
        ellipse(crown + Point{-size * 0.14f, -size * 0.18f}, size * 0.24f, size * 0.2f));
}

void add_fir(Canvas& canvas, Point foot, float size, Color4F leaves) {
    canvas.fill(rgb(0x1C4A3A, 0.35f), ellipse(foot + Point{size * 0.2f, 0}, size * 0.45f, size * 0.16f));
    // Three tiers from the bottom up, with half widths of 0.44, 0.338 and 0.242 of the size. Each
    // begins below the tip of the one before.
    for (const float step : {0.f, 0.34f, 0.66f}) {
        const float half = size * (0.44f - step * 0.3f);
        const Point base = foot + Point{0, -size * (0.12f + step)};
        const Point top = base + Point{0, -size * 0.55f};
        canvas.fill(
            mix(leaves, rgb(0x0E3A34), 0.4f), polygon({top, base + Point{half, 0}, base + Point{-half, 0}}));
        // Covers the left side and a quarter of the right, and leaves the rest of the dark
        // triangle as shade.
        canvas.fill(leaves, polygon({top, base + Point{half * 0.25f, 0}, base + Point{-half, 0}}));
    }
}

void add_palm(Canvas& canvas, Point foot, float size) {
    const Point top = foot + Point{size * 0.22f, -size};
    canvas.fill(rgb(0x8A6A3A, 0.3f), ellipse(foot + Point{size * 0.3f, 1}, size * 0.45f, size * 0.12f));
    // Two straight strokes that meet halfway make the bent trunk.
    canvas.fill(rgb(0x9A6B3C), stroke(foot, foot + Point{size * 0.08f, -size * 0.5f}, size * 0.06f));
    canvas.fill(rgb(0x9A6B3C), stroke(foot + Point{size * 0.08f, -size * 0.5f}, top, size * 0.05f));
    for (const Point leaf : {Point{-0.62f, 0.12f}, Point{-0.48f, -0.22f}, Point{0, -0.36f},
             Point{0.48f, -0.2f}, Point{0.6f, 0.16f}, Point{0.2f, 0.3f}, Point{-0.26f, 0.3f}}) {
        canvas.fill(rgb(0x2F8A4A), stroke(top, top + leaf * size, size * 0.085f));
        // A shorter, thinner stroke set 1.5 points higher, so that the dark one shows below it and
        // at the tip.
        canvas.fill(rgb(0x7CD05A), stroke(top, top + leaf * (size * 0.85f) + Point{0, -1.5f}, size * 0.035f));
    }
}

void add_hut(Canvas& canvas, Point foot, float size, Color4F roof) {
    const auto at = [&](float x, float y) { return foot + Point{x * size, y * size}; };
    canvas.fill(rgb(0x1C4A3A, 0.35f), ellipse(at(0.2f, 0), size * 0.8f, size * 0.2f));
    // The wall begins at 0.7 of the size, above the eaves at 0.56, so the roof painted later
    // leaves no gap.
    canvas.fillDown(rgb(0xFFF4DC), rgb(0xE2C49A), foot.y - size * 0.7f, foot.y,
        round_box({at(-0.48f, 0).x, at(0, -0.7f).y, size * 0.96f, size * 0.72f}, 2));
    canvas.fill(rgb(0x7A4A30), round_box({at(-0.12f, 0).x, at(0, -0.4f).y, size * 0.24f, size * 0.42f}, 3));
    canvas.fill(rgb(0x6FD0F0), round_box({at(0.2f, 0).x, at(0, -0.46f).y, size * 0.16f, size * 0.16f}, 1.5f));
    const Color4F dark = mix(roof, rgb(0x3A1A2A), 0.4f);
    canvas.fill(dark, polygon({at(0, -1.32f), at(0.74f, -0.56f), at(-0.74f, -0.56f)}));
    // A smaller triangle within the dark one, which stays as a rim.
    canvas.fillDown(mix(roof, rgb(0xFFFFFF), 0.35f), roof, foot.y - size * 1.3f, foot.y - size * 0.6f,
        polygon({at(0, -1.24f), at(0.62f, -0.62f), at(-0.62f, -0.62f)}));
}

struct Mountain {
    Point foot; // its middle
    float half, height;
    bool burns;

    /// Along the foot from -1 to 1, and up from 0 to 1.
    Point place(Point p) const { return {(p.x - foot.x) / half, (foot.y - p.y) / height}; }
    /// How high the outline is there.
    float outline(float along) const {
        // 1 in the middle and 0 at both ends of the foot. Without the limit at 0, `std::pow` would
        // get a negative base further out and return NaN.
        const float side = std::max(0.f, 1 - std::abs(along));
        // Scaled by `side`, so the ends stay on the ground. `foot.x` moves the noise along, which
        // gives each mountain its own outline.
        const float jagged = 0.16f * side * (rough({along * 5 + foot.x, 3}, 3) - 0.45f);
        // The burning one is cut off at 0.84, which makes the flat rim of a crater. The cut holds
        // where `side` is above about 0.67, so for a half width of 132 the rim reaches some 44
        // points to each side.
        return burns ? std::min(std::pow(side, 1.35f) * 1.45f, 0.84f) : std::pow(side, 1.15f) + jagged;
    }
    // Also counts a strip of a tenth of the height below the foot, so nothing is planted right at
    // the base.
    bool covers(Point p) const {
        const Point at = place(p);
        return std::abs(at.x) < 1 && at.y > -0.1f && at.y < outline(at.x);
    }
};
// Painted in this order, so the large third mountain, whose foot lies lower, covers parts of the
// first two. `island` takes the volcano by its index, 3, so it has to keep that place.
constexpr Mountain mountains[] = {{{312, 262}, 92, 112, false}, {{478, 256}, 88, 104, false},
    {{398, 276}, 122, 172, false}, {{790, 272}, 132, 150, true}};

void add_mountain(Canvas& canvas, const Mountain& mountain) {
    const Point foot = mountain.foot;
    const float half = mountain.half, height = mountain.height;
    const bool burns = mountain.burns;
    canvas.fill(rgb(0x1C4A3A, 0.3f), ellipse(foot + Point{half * 0.16f, 0}, half, half * 0.16f));
    const Color4F bright = burns ? rgb(0xC98A6A) : rgb(0xC4D0E0),
                  dark = burns ? rgb(0x6A3B40) : rgb(0x64779A);
    const auto paint = [&](Point p) {
        const Point at = mountain.place(p);
        // Mostly a little above or below 0. It roughens the crest, the snow line and the lower
        // edge alike, so they look like one kind of rock.
        const float cracks = rough({p.x / 15 + p.y / 40, p.y / 34}, 4) - 0.47f;
        // The crest winds down from the top and parts light from shade.
        const float crest = 0.10f * std::sin(at.y * 9 + foot.x) * (1.1f - at.y) + 0.5f * cracks;
        // Left of the crest is light and right of it is shade, with a soft passage from 0.10
        // before it to 0.06 behind.
        Color4F color = mix(bright, dark, smooth(-0.10f, 0.06f, at.x - crest));
        // Only cracks above 0 count, up to a share of 0.35: they brighten the light side and
        // darken the shaded one.
        color =
            mix(color, at.x < crest ? rgb(0xFFFFFF) : rgb(0x2B3560), std::clamp(2.2f * cracks, 0.f, 0.35f));
        if (!burns) {
            // Snow begins at a little over half the height, along a wavy line. The volcano has
            // none.
            const float line = 0.56f + 0.1f * std::sin(at.x * 26) + 0.5f * cracks;
            const Color4F snow = at.x < crest ? rgb(0xFFFFFF) : rgb(0xBFD4F2);
            color = mix(color, snow, smooth(line, line + 0.03f, at.y));
        }
        // The lowest part goes over into the green of the meadow, so the mountain has no hard
        // lower edge.
        return mix(rgb(0x5DA850), color, smooth(-0.08f, 0.14f, at.y + 0.5f * cracks));
    };
    // Both functions refer to `mountain` and are used up within this call.
    canvas.fill(paint, Shape(
                           [&](Point p) {
                               const Point at = mountain.place(p);
                               // Bends the lower edge down like half an oval, by 7% of the height
                               // in the middle: 10.5 points for a height of 150. The limit at 0
                               // keeps the root valid beyond the ends.
                               const float base = -0.07f * std::sqrt(std::max(0.f, 1 - at.x * at.x));
                               // The larger value wins, so a point is inside only if it is under
                               // the outline and above the base. Both are turned back into points;
                               // the factor 0.6 is there because on a slope the vertical gap is
                               // longer than the way to the edge.
                               return std::max(
                                   (at.y - mountain.outline(at.x)) * height * 0.6f, (base - at.y) * height);
                           },
                           {foot.x - half, foot.y - height * 1.1f, half * 2, height * 1.2f}));
}

void add_boat(Canvas& canvas, Point at, float size, Color4F sail) {
    canvas.fill(rgb(0xFFFFFF, 0.55f), ellipse(at + Point{0, size * 0.1f}, size * 0.9f, size * 0.16f));
    // `at` is the middle of the hull on the water. The foam goes before it, the mast and the sails
    // after.
    canvas.fill(rgb(0x8A4A28), ellipse(at, size * 0.6f, size * 0.2f));
    canvas.fill(rgb(0xC9804A), ellipse(at + Point{0, -size * 0.05f}, size * 0.5f, size * 0.12f));
    canvas.fill(rgb(0x6B3A20), stroke(at, at + Point{0, -size * 1.2f}, size * 0.035f));
    canvas.fill(sail, polygon({at + Point{size * 0.06f, -size * 1.15f}, at + Point{size * 0.6f, -size * 0.2f},
                          at + Point{size * 0.06f, -size * 0.2f}}));
    canvas.fill(mix(sail, rgb(0x405070), 0.2f),
        polygon({at + Point{-size * 0.06f, -size * 0.95f}, at + Point{-size * 0.06f, -size * 0.2f},
            at + Point{-size * 0.42f, -size * 0.2f}}));
}

void add_lighthouse(Canvas& canvas, Point foot, float size) {
    // `from` and `to` are shares of the height. The tower narrows from a half width of 0.2 at the
    // foot to 0.13 at the top, 11.6 and about 7.5 points for size 58. Neighbouring bands share an
    // edge, so the sides stay straight.
    const auto band = [&](float from, float to, Color4F color) {
        const auto half = [&](float y) { return size * (0.2f - 0.07f * y); };
        const float low = foot.y - from * size, up = foot.y - to * size;
        canvas.fill(color, polygon({{foot.x - half(to), up}, {foot.x + half(to), up},
                               {foot.x + half(from), low}, {foot.x - half(from), low}}));
    };
    canvas.fill(rgb(0x1C4A3A, 0.3f), ellipse(foot + Point{size * 0.16f, 0}, size * 0.36f, size * 0.1f));
    // Five bands with red on the even ones, so the tower is red both at the foot and at the top.
    for (int i = 0; i < 5; ++i)
        band(0.2f * static_cast<float>(i), 0.2f * static_cast<float>(i + 1),
            i % 2 ? rgb(0xFFFFFF) : rgb(0xE8524A));
    canvas.fill(rgb(0xFFF3A0, 0.35f), circle(foot + Point{0, -size * 1.1f}, size * 0.3f));
    canvas.fill(rgb(0xFFE26B),
        round_box({foot.x - size * 0.11f, foot.y - size * 1.2f, size * 0.22f, size * 0.2f}, 2));
    canvas.fill(rgb(0x3A4A7A), ellipse(foot + Point{0, -size * 1.22f}, size * 0.15f, size * 0.08f));
}

/// A soft cloud, and its shadow on the water far below.
void add_cloud(Canvas& canvas, Point at, float size, float alpha) {
    // Each point takes the thickest of four overlapping puffs, and noise frays the result.
    // Thickness becomes opacity, from nothing at 0.02 to full strength at 0.3, so the oval around
    // it only limits the work and has to be large enough for all the puffs.
    const auto body = [&](Point middle, Color4F color, float strength) {
        canvas.fill(
            [=](Point p) {
                const Point way = p - middle;
                float thick = 0;
                for (const Point puff :
                    {Point{-0.9f, 0.1f}, Point{-0.35f, -0.2f}, Point{0.3f, -0.12f}, Point{0.9f, 0.1f}})
                    thick = std::max(thick,
                        1 - std::hypot((way.x / size - puff.x) / 0.75f, (way.y / size - puff.y) / 0.42f));
                thick += 0.5f * (rough(p / (size * 0.4f), 4) - 0.5f);
                // The lower part of the cloud turns bluish.
                const Color4F shaded = mix(color, rgb(0x9CC0E6), 0.55f * smooth(-0.1f, 0.5f, way.y / size));
                return Color4F{shaded.r, shaded.g, shaded.b, strength * smooth(0.02f, 0.3f, thick)};
            },
            ellipse(middle, size * 1.9f, size * 0.8f));
    };
    // The shadow first, to the right and below, with a quarter of the opacity, so the cloud covers
    // it where they meet.
    body(at + Point{size * 0.5f, size * 0.75f}, rgb(0x0C3A66), alpha * 0.25f);
    body(at, rgb(0xFFFFFF), alpha);
}

void plant(Canvas& canvas, const Ground& ground) {
    // Keeps trees off the village, the lake with a margin around it, and the mountains.
    const auto is_free = [](Point foot) {
        const Point way = foot - village;
        return std::hypot(way.x / 132, way.y / 66) > 1 && lake_shore(foot) > 1.35f &&
               std::none_of(std::begin(mountains), std::end(mountains),
                   [foot](const Mountain& mountain) { return mountain.covers(foot); });
    };
    // Rows from the back to the front, so that near trees stand before far ones.
    for (float y = 130; y < 560; y += 8) {
        for (float x = 120; x < 1030; x += 13) {
            const int column = static_cast<int>(x), row = static_cast<int>(y);
            // The shift down is at most 7 as long as `dice` stays within 0 and 1, less than the 8
            // between rows, so the order from back to front holds. Swapped or multiplied arguments
            // give separate chances for the same cell.
            const Point foot{x + 10 * dice(column, row), y + 7 * dice(row, column)};
            const float height = ground.at(foot), luck = dice(column * 3, row * 7);
            const float size = 18 + 8 * dice(row * 5, column), wood = rough(foot / 75, 2);
            // Below 0.018 is sea or wet sand.
            if (height < 0.018f || !is_free(foot))
                continue;
            // On the beach a few spots get a palm and the others stay empty: at height 0.03 a luck
            // of 0.05 plants one, a luck of 0.5 doesn't. Higher up, trees need height 0.07, a
            // wooded patch of the noise and a luck of at most 0.75, which leaves clearings and
            // gaps. Firs take the upper left, near the snowy mountains.
            if (height < 0.04f && luck < 0.08f)
                add_palm(canvas, foot, size * 1.25f);
            else if (height < 0.07f || wood < 0.4f || luck > 0.75f)
                continue;
            else if (foot.x < 520 && foot.y < 330)
                add_fir(canvas, foot, size, rgb(0x2E8E6C));
            else
                add_tree(canvas, foot, size, mix(rgb(0x3FA54E), rgb(0x86CC4A), dice(row, row + column)));
        }
    }
}

void build_village(Canvas& canvas) {
    // Paths first: to the lake, to the harbour, to the volcano.
    constexpr Point ways[][4] = {{{556, 404}, {590, 380}, {602, 360}, {612, 346}},
        {{556, 404}, {600, 440}, {640, 470}, {668, 508}}, {{556, 404}, {640, 396}, {700, 360}, {750, 290}},
        {{556, 404}, {500, 396}, {440, 372}, {408, 316}}};
    // All paths in the wide dark colour first, then all in the narrow light one. Path by path, the
    // dark edge of one would cut across another where they meet.
    for (const auto& [color, radius] : {std::pair(0xC99A5Bu, 5.5f), std::pair(0xF3D79Cu, 4.f)})
        for (const auto& way : ways)
            for (int i = 0; i < 3; ++i)
                canvas.fill(rgb(color), stroke(way[i], way[i + 1], radius));
    canvas.fill(rgb(0xC99A5B), ellipse(village, 40, 17));
    canvas.fill(rgb(0xF3D79C), ellipse(village, 37, 15));

    constexpr struct {
        Point foot;
        float size;
        unsigned roof;
    } huts[] = {{{500, 380}, 30, 0x3E8FE0}, {{560, 374}, 34, 0xE8574A}, {{622, 388}, 30, 0xF2A52C},
        {{478, 424}, 34, 0xF2A52C}, {{634, 436}, 36, 0x8B6BE0}, {{530, 450}, 38, 0xE8574A},
        {{586, 456}, 32, 0x3FB489}};
    // Painted in the order of the list, so a hut that should cover another has to come after it.
    for (const auto& hut : huts)
        add_hut(canvas, hut.foot, hut.size, rgb(hut.roof));

    // The harbour.
    for (const auto& [color, radius] : {std::pair(0x6B4426u, 6.f), std::pair(0xC08A55u, 4.2f)})
        canvas.fill(rgb(color), stroke({668, 506}, {704, 556}, radius));
}

void light_volcano(Canvas& canvas, const Mountain& mountain) {
    // At 0.83 of the height, just under the rim where the outline is cut off at 0.84.
    const Point crater = mountain.foot + Point{0, -mountain.height * 0.83f};
    canvas.fill(
        [=](Point p) {
            // Strongest at the crater and gone at 80, just inside the circle of 82, so no edge
            // shows. The factor 1.4 makes the glow flatter than it is wide.
            return rgb(0xFF8A2C, 0.6f * smooth(80, 0, std::hypot(p.x - crater.x, (p.y - crater.y) * 1.4f)));
        },
        circle(crater, 82));
    canvas.fill(rgb(0x5A2A34), ellipse(crater, 42, 12));
    canvas.fill(rgb(0xE0401E), ellipse(crater + Point{0, 1}, 35, 8.5f));
    canvas.fill(rgb(0xFFD24A), ellipse(crater + Point{0, 2.5f}, 25, 5));
    // Measured from the crater and running down the slope, wide and dark first, then narrow and
    // bright.
    constexpr Point lava[] = {{-8, 8}, {-2, 30}, {-16, 52}, {-6, 74}, {-20, 98}};
    for (const auto& [color, radius] : {std::pair(0xD8402Au, 6.f), std::pair(0xFFC04Au, 3.f)})
        for (size_t i = 1; i < std::size(lava); ++i)
            canvas.fill(rgb(color), stroke(crater + lava[i - 1], crater + lava[i], radius));
    // Smoke drifts up to the right while it grows and thins out: the last puff has size 33 and
    // opacity 0.28.
    for (int i = 0; i < 5; ++i) {
        const float up = static_cast<float>(i);
        add_cloud(canvas, crater + Point{6 + up * 11, -14 - up * 13}, 13 + up * 5, 0.6f - up * 0.08f);
    }
}

Canvas island() {
    Canvas canvas(wide, high);
    const Ground ground;
    // A height of exactly 0 counts as land. The sea gets the depth as a positive number.
    canvas.fill([&ground](Point p) {
        const float height = ground.at(p);
        return height < 0 ? sea(-height, p) : land(height, p);
    });
    // From the middle outwards: deep water, light water, a rim of sand from about 0.94, and then a
    // fade to nothing between 1.08 and 1.12. The oval is larger than the lake, to leave room for
    // its ragged shore.
    canvas.fill(
        [](Point p) {
            const float shore = lake_shore(p);
            const Color4F water = mix(rgb(0x2FA6DA), rgb(0xA9F2F2), smooth(0.5f, 0.9f, shore));
            const Color4F color = mix(water, rgb(0xF6E2A8), smooth(0.94f, 0.98f, shore));
            return Color4F{color.r, color.g, color.b, smooth(1.12f, 1.08f, shore)};
        },
        ellipse(lake, 90, 42));
    for (const Mountain& mountain : mountains)
        add_mountain(canvas, mountain);
    // Needs the finished mountain under it, since glow and lava are painted on its slope.
    light_volcano(canvas, mountains[3]);
    build_village(canvas);
    // After the mountains and the village, so that trees in front may cover the feet of what
    // stands behind them.
    plant(canvas, ground);
    add_lighthouse(canvas, {176, 344}, 58);
    add_boat(canvas, {742, 578}, 34, rgb(0xFFFFFF));
    add_boat(canvas, {196, 520}, 28, rgb(0xFFD36B));
    add_boat(canvas, {1040, 440}, 26, rgb(0xFF9A8A));

    // Clouds come after all that stands on the ground, since their shadows fall on it too.
    add_cloud(canvas, {120, 150}, 84, 0.92f);
    add_cloud(canvas, {1030, 130}, 96, 0.92f);
    add_cloud(canvas, {980, 570}, 70, 0.8f);
    add_cloud(canvas, {330, 600}, 62, 0.7f);
    // Sunlight over everything.
    canvas.fill(
        [](Point p) { return rgb(0xFFF2C0, 0.34f * smooth(620, 0, std::hypot(p.x - 150, p.y + 40))); });
    return canvas;
}

// The streets around the player, until there are real ones

void add_building(Canvas& canvas, Rect box, float height, Color4F roof) {
    // The wall fills the whole ground plan and the roof is the same box moved up by `height`, so a
    // strip of wall that high stays in sight below. `height` has to stay under the depth of the
    // box, or a gap opens between the two.
    canvas.fill(rgb(0x5A6A78, 0.25f), round_box({box.x + 4, box.y + 4, box.width, box.height}, 4));
    canvas.fill(mix(roof, rgb(0x4A4A70), 0.35f), round_box(box, 3));
    canvas.fillDown(mix(roof, rgb(0xFFFFFF), 0.35f), roof, box.y - height, box.maxY() - height,
        round_box({box.x, box.y - height, box.width, box.height}, 3));
}

Canvas streets() {
    Canvas canvas(wide, high);
    canvas.fill([](Point p) { return mix(rgb(0xDDEBC8), rgb(0xF2EFDC), rough(p / 120, 3)); });

    constexpr int columns = 9, rows = 6;
    constexpr float block = 142, pitch = 124;
    // The grid starts outside the upper left corner and ends at 1238 by 714, beyond the picture of
    // 1136 by 640, so blocks and streets run off all sides.
    const auto corner = [](int column, int row) {
        return Point{static_cast<float>(column) * block - 40, static_cast<float>(row) * pitch - 30};
    };
    constexpr unsigned roofs[] = {0xF2B27A, 0xE88A7A, 0x8FB8E8, 0xC9A6E0, 0xF0D27A, 0x9AD0B4};
    constexpr struct { int column, row; } parks[] = {{2, 1}, {5, 3}, {7, 1}, {1, 3}};
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // Leaves 32 points between blocks. The streets painted later are 26 wide with their
            // border, so 3 points are left on each side.
            const Point at = corner(column, row) + Point{16, 16};
            const Rect inside{at.x, at.y, block - 32, pitch - 32};
            const bool park = std::any_of(std::begin(parks), std::end(parks),
                [=](const auto& known) { return known.column == column && known.row == row; });
            canvas.fill(park ? rgb(0x9BD67A) : rgb(0xE9E2CC), round_box(inside, 12));
            // Six plots per block, three across and two down.
            for (int i = 0; i < 6; ++i) {
                const Point place =
                    at + Point{8 + static_cast<float>(i % 3) * 33, 24 + static_cast<float>(i / 3) * 40};
                const float luck = dice(column * 7 + i, row * 5);
                // A park has trees on all its plots; elsewhere a luck below 0.3 plants one between
                // the houses.
                if (park || luck < 0.3f)
                    add_tree(canvas, place + Point{14, 18}, 22, rgb(0x5DB64E));
                else
                    add_building(canvas, {place.x, place.y, 26, 22}, 8 + 12 * luck,
                        rgb(roofs[static_cast<size_t>(column + row * 2 + i) % std::size(roofs)]));
            }
        }
    }
    // The border of the whole net goes first and the white on top, so crossings stay open.
    for (const auto& [color, radius] : {std::pair(0xC9C2B0u, 13.f), std::pair(0xFFFFFFu, 10.5f)}) {
        // One street more than there are blocks, to close the last side.
        for (int column = 0; column <= columns; ++column)
            canvas.fill(rgb(color), stroke(corner(column, 0), corner(column, rows), radius));
        for (int row = 0; row <= rows; ++row)
            canvas.fill(rgb(color), stroke(corner(0, row), corner(columns, row), radius));
    }
    // Begins and ends outside the picture. It is painted after the streets and covers them.
    constexpr Point river[] = {
        {-20, 470}, {180, 500}, {360, 560}, {560, 590}, {760, 560}, {960, 600}, {1160, 570}};
    for (const auto& [color, radius] : {std::pair(0xFFFFFFu, 30.f), std::pair(0x6CC6EEu, 25.f)})
        for (size_t i = 1; i < std::size(river); ++i)
            canvas.fill(rgb(color), stroke(river[i - 1], river[i], radius));

    // The player.
    const Point here{wide / 2.f, high / 2.f};
    // Two faint rings around the dot. The white disc is 4 points larger than the blue one and
    // stays as a rim.
    canvas.fill(rgb(0x3E8FE0, 0.18f), circle(here, 96));
    canvas.fill(rgb(0x3E8FE0, 0.22f), circle(here, 56));
    canvas.fill(rgb(0xFFFFFF), circle(here, 17));
    canvas.fillDown(rgb(0x6FC0FF), rgb(0x2470D0), here.y - 13, here.y + 13, circle(here, 13));
    return canvas;
}

} // namespace

// False if either file can't be written. When the first one fails, the streets aren't painted at
// all.
bool draw_maps(const std::filesystem::path& images) {
    return write_png(island().image(), images / "island.png") &&
           write_png(streets().image(), images / "streets.png");
}

} // namespace pictures
