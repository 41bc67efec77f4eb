// Paints an island from its description: the ground, then lakes and roads, then all that stands, from the
// back to the front.

#include "pictures/Islands/Isles.h"
#include "pictures/Paint/Noise.h"

namespace pictures {

namespace {

// Points here are measured from the corner of the island's own frame, and may be negative. The
// canvas starts one margin further up and left: add the margin to paint, subtract it to ask about
// a pixel.
constexpr Point margin = IslePicture::margin;
constexpr int wide = Isle::width + 2 * static_cast<int>(margin.x),
              high = Isle::height + 2 * static_cast<int>(margin.y);

// Heights: 0 is the water's edge, 1 the middle of the island.
constexpr float plateau = 0.085f, openSea = -0.19f;
constexpr float cliffHeight = 24;    // pixels
constexpr Point clearing{92, 50};    // the radii of the ground under an icon
// Roads are given by the icons' middles; the ground they stand on lies 34 pixels lower.
constexpr Point iconToGround{0, 34}; // from an icon's middle

const Color4F white = rgb(0xFFFFFF), shade = rgb(0x12304A);

Color4F with_alpha(Color4F color, float alpha) {
    return {color.r, color.g, color.b, alpha};
}

/// Below 1 inside the ellipse.
float from_middle(Point p, Point middle, Point radii) {
    const Point way{(p.x - middle.x) / radii.x, (p.y - middle.y) / radii.y};
    return std::sqrt(way.x * way.x + way.y * way.y);
}

/// Close points along a smooth line through the stops.
std::vector<Point> winding(const std::vector<Point>& stops) {
    std::vector<Point> points;
    // Fewer than two stops give no points. Between two stops x runs evenly while y eases in and
    // out: from {305, 632} to {500, 582} the halfway point is (402.5, 641), which includes the 34
    // pixels down to the ground.
    for (size_t i = 1; i < stops.size(); ++i) {
        for (float along = 0; along <= 1; along += 0.02f) {
            const Point way = stops[i] - stops[i - 1];
            points.push_back(stops[i - 1] + iconToGround + Point{way.x * along, way.y * smooth(0, 1, along)});
        }
    }
    return points;
}

// Works out the coast once, in the constructor, and then only reads it. It keeps a reference to
// the island, which must outlive it.
class Painter {
public:
    // The seed comes from the place on the strip, so moving an island there also changes its
    // coast, its meadows and its woods.
    explicit Painter(const Isle& isle) : isle(isle), seed{isle.onStrip.x / 100, isle.onStrip.y / 100} {
        for (const std::vector<Point>& stops : isle.roads) {
            for (const Point stop : stops)
                clearings.push_back(stop + iconToGround);
            roads.push_back(winding(stops));
        }
        // Has to come after the loop: measure() raises the ground under the clearings, and without
        // them an icon could end up in the water.
        survey();
    }

    IslePicture paint() const {
        IslePicture result{Canvas(wide, high), Canvas(wide, high)};
        Canvas& canvas = result.picture;
        canvas.fill([this](Point p) { return ground(p - margin); });
        for (const Isle::Lake& lake : isle.lakes)
            addLake(canvas, lake);
        addRoads(canvas);

        std::vector<Standing> standing = plants();
        // The alpha of a thing is used only for the weather; what stands is painted without it.
        for (const Isle::Thing& thing : isle.things)
            standing.push_back({thing.paint, thing.foot, thing.size, rgb(thing.color)});
        // A foot further down the picture is nearer to the viewer and is painted later, over what
        // lies behind. The sort is stable, so at equal feet plants stay behind things, and things
        // keep the order of their list.
        std::stable_sort(
            standing.begin(), standing.end(), [](auto& a, auto& b) { return a.foot.y < b.foot.y; });
        for (const Standing& each : standing)
            each.paint(canvas, each.foot + margin, each.size, each.color);
        for (const Isle::Thing& thing : isle.weather)
            thing.paint(canvas, thing.foot + margin, thing.size, rgb(thing.color, thing.alpha));

        // The shape is plain white, either opaque or clear, and leaves out the weather and the
        // smaller things that stick out over the water.
        result.shape.fill(
            [this](Point p) { return with_alpha(white, isLandOrLandmark(p - margin) ? 1 : 0); });
        return result;
    }

private:
    // Gives plants and things one form, so that they can be sorted together. The foot is still
    // without the margin.
    struct Standing {
        Scenery* paint;
        Point foot;
        float size;
        Color4F color;
    };

    // Heights

    static constexpr int surveyStep = 4, surveyColumns = wide / surveyStep + 2,
                         surveyRows = high / surveyStep + 2;

    // The island starts as a rounded box about (768, 440): `round` is 0 there and 1 on the curve
    // through (1513, 440), where the height would be 0. Noise then moves the coast in and out, but
    // fades between 1.05 and 1.35, so that no stray islets rise far out.
    float measure(Point p) const {
        const Point way{std::abs(p.x - 768) / 745, std::abs(p.y - 440) / 385};
        const float round = std::pow(std::pow(way.x, 2.4f) + std::pow(way.y, 2.4f), 1 / 2.4f);
        float height = 1 - round + 0.3f * (rough(p / 210 + seed, 4) - 0.47f) * smooth(1.35f, 1.05f, round);
        // No icon stands in the sea, however the coast runs.
        for (const Point place : clearings)
            height += std::max(0.f, 0.2f - height) * smooth(2.1f, 1.1f, from_middle(p, place, clearing));
        // Within 1.1 clearing radii of an icon the ground is now at least 0.2, well above the
        // plateau's 0.085; up to 2.1 radii the lift fades. A spot at -0.1 is raised by 0.3 close
        // by, and by 0.15 where half the lift is left. Ground that was higher stays as it was.
        return height;
    }

    // Measures every fourth pixel, row by row, in the order in which height() finds the values
    // again. It appends, so it may run only once.
    void survey() {
        for (int row = 0; row < surveyRows; ++row)
            for (int column = 0; column < surveyColumns; ++column)
                heights.push_back(measure(
                    Point{static_cast<float>(column), static_cast<float>(row)} * surveyStep - margin));
    }

    // Blends the four surveyed heights around the point: 10 pixels from the canvas's left edge is
    // 2.5 steps, halfway between columns 2 and 3. Points off the canvas get the height at its
    // edge, which beachHeight() relies on near the top. At the far edge the right and lower
    // neighbours are still read, hence the extra column and row in the survey.
    float height(Point p) const {
        const float x = std::clamp(p.x + margin.x, 0.f, float{wide}) / surveyStep;
        const float y = std::clamp(p.y + margin.y, 0.f, float{high}) / surveyStep;
        const float* at = &heights[static_cast<size_t>(y) * surveyColumns + static_cast<size_t>(x)];
        const float right = x - std::floor(x), down = y - std::floor(y);
        const float upper = at[0] + (at[1] - at[0]) * right;
        const float lower = at[surveyColumns] + (at[surveyColumns + 1] - at[surveyColumns]) * right;
        return upper + (lower - upper) * down;
    }

    /// Beach and sea lie at the foot of the cliff, and so lower in the picture than the plateau.
    float beachHeight(Point p) const { return height(p - Point{0, cliffHeight}); }

    // A landmark, of size 150 or more, counts as a triangle on its foot: one of size 200 reaches
    // 70 pixels to each side at 100 pixels up, and nothing at its tip. The land includes a narrow
    // rim of shallow water, down to -0.02.
    bool isLandOrLandmark(Point p) const {
        const auto covers = [p](const Isle::Thing& thing) {
            const float up = thing.foot.y - p.y;
            return thing.size >= 150 && up > 0 && std::abs(p.x - thing.foot.x) < 0.7f * (thing.size - up);
        };
        return beachHeight(p) > -0.02f || std::any_of(isle.things.begin(), isle.things.end(), covers);
    }

    // The ground

    Color4F ground(Point p) const {
        // Only in a thin band around the plateau's height are both colours worked out and blended,
        // which softens the edge; elsewhere one is enough.
        const float top = smooth(plateau - 0.002f, plateau + 0.002f, height(p));
        if (top == 1)
            return meadow(p);
        return top == 0 ? lowland(p) : mix(lowland(p), meadow(p), top);
    }

    Color4F meadow(Point p) const {
        const Color4F light = rgb(isle.colors.ground), dark = rgb(isle.colors.darkGround);
        const float patches = rough(Point{p.x / 150, p.y / 90} + seed, 3);
        const Color4F color =
            mix(light, dark, 0.55f * smooth(0.25f, 0.7f, patches) + 0.22f * smooth(0.47f, 0.48f, patches));
        const float rim = height(p) - plateau;
        // From the edge inwards come a dark line, gone at 0.012 above the plateau, and then a
        // light border, full up to 0.015 and gone at 0.035.
        return mix(mix(color, white, 0.22f * smooth(0.035f, 0.015f, rim)), mix(dark, shade, 0.3f),
            smooth(0.012f, 0.005f, rim));
    }

    Color4F lowland(Point p) const {
        const float level = beachHeight(p);
        const Color4F below = level > 0.004f ? beach(level, p) : shallows(-level, p);
        // The shadow below the cliff starts at plateau - 0.03 and the rock later still, so leaving
        // here changes no colour. If either is made to start lower, this limit must go down too.
        if (level < plateau - 0.05f)
            return below;

        // Under the plateau's near edge hangs its cliff.
        const float face = smooth(plateau - 0.002f, plateau + 0.002f, level);
        // The share is 1 right under the plateau's rim, where height(p) is nearly the plateau's,
        // and 0 at the cliff's foot, so the rock is darkest at the top. A level of 0.095 over a
        // height of 0.075 gives 0.01 / 0.02 = 0.5.
        const float down = ratio_of(level - plateau, level - height(p));
        const float cracks = noise({p.x / 11, p.y / 60});
        const Color4F rock =
            mix(rgb(isle.colors.cliff), shade, 0.3f * down + 0.2f * smooth(0.52f, 0.6f, cracks));
        return mix(mix(below, shade, 0.2f * smooth(plateau - 0.03f, plateau, level)), rock, face);
    }

    // Where the ground doesn't fall there is nothing to divide by, and the share is 0.
    static float ratio_of(float part, float whole) {
        return whole > 0 ? std::clamp(part / whole, 0.f, 1.f) : 0;
    }

    Color4F beach(float level, Point p) const {
        const Color4F sand = mix(rgb(isle.colors.sand), rgb(isle.colors.cliff),
            0.1f * noise(p / 5) + 0.16f * smooth(0.03f, 0.015f, level));
        // Starts from white at 0.004, the level at which lowland() changes over from the shallows,
        // whose surf is white there too; so no seam shows.
        return mix(white, sand, smooth(0.004f, 0.008f, level));
    }

    static Color4F shallows(float depth, Point p) {
        if (depth > -openSea)
            return with_alpha(white, 0);
        Color4F water = mix(rgb(0x9CF4E0), rgb(0x35C3DA), smooth(0, 0.1f, depth));
        // Lines of surf, broken here and there.
        const float wobble = (noise(p / 46) - 0.5f) * 0.016f,
                    gaps = smooth(0.3f, 0.5f, noise(p / 70 + Point{9, 9}));
        // The first line hugs the shore; the second runs near depth 0.045, is fainter and has
        // gaps. The wobble keeps both from following the coast exactly.
        const float surf = std::max(smooth(0.012f, 0.006f, depth + wobble * 0.5f),
            0.6f * gaps * smooth(0.007f, 0.003f, std::abs(depth - 0.045f + wobble)));
        // Opaque down to depth 0.05, then fading to nothing at 0.19, so that the island melts into
        // whatever sea it is stamped on.
        return with_alpha(mix(water, white, surf), smooth(-openSea, 0.05f, depth));
    }

    float lakeShore(Point p, const Isle::Lake& lake) const {
        return from_middle(p, lake.middle, {lake.radiusX, lake.radiusY}) +
               0.35f * (noise(p / 42 + seed) - 0.5f);
    }

    void addLake(Canvas& canvas, const Isle::Lake& lake) const {
        const auto color = [&](Point onCanvas) {
            const Point p = onCanvas - margin;
            const float shore = lakeShore(p, lake);
            Color4F water =
                mix(rgb(isle.colors.lakeMiddle), rgb(isle.colors.lakeEdge), smooth(0.35f, 0.95f, shore));
            water = mix(water, white, 0.35f * smooth(0.72f, 0.78f, noise({p.x / 22, p.y / 5})));
            // The far bank shows mostly the cliff's colour; the near one turns sandy within 20
            // pixels below the lake's middle.
            const Color4F bank = mix(rgb(isle.colors.cliff), rgb(isle.colors.sand),
                p.y < lake.middle.y ? 0.1f : 0.1f + 0.6f * smooth(0, 20, p.y - lake.middle.y));
            return with_alpha(mix(water, bank, smooth(0.97f, 1, shore)), smooth(1.14f, 1.11f, shore));
        };
        // The ellipse only saves work and must not cut the bank. With noise between 0 and 1 the
        // shore moves by up to 0.175, so the bank ends by 1.14 + 0.175 = 1.315 radii, inside the
        // 1.4.
        canvas.fill(color, ellipse(lake.middle + margin, lake.radiusX * 1.4f, lake.radiusY * 1.4f));
    }

    void addRoads(Canvas& canvas) const {
        const Color4F road = rgb(isle.colors.road), edge = mix(road, rgb(isle.colors.cliff), 0.55f);
        // All edges are painted before any road surface. Road by road, the edge of one would cross
        // the surface of another wherever they meet.
        for (const auto& [color, inset] : {std::pair(edge, 0.f), std::pair(road, 3.f)}) {
            for (const std::vector<Point>& points : roads)
                for (const Point p : points)
                    canvas.fill(color,
                        ellipse(p + margin, 17 + 5 * noise(p / 30) - inset, 13 + 4 * noise(p / 30) - inset));
            for (const Point place : clearings)
                canvas.fill(
                    color, ellipse(place + margin, clearing.x * 0.8f - inset, clearing.y * 0.7f - inset));
        }
        for (const std::vector<Point>& points : roads)
            for (size_t i = 0; i < points.size(); i += 3)
                canvas.fill(with_alpha(edge, 0.55f),
                    ellipse(points[i] + margin + Point{0, 14 * dice(static_cast<int>(i), 1) - 7}, 3.5f, 2));
    }

    // What grows wild

    /// Nothing may hide a road, an icon, a lake or a building. `tall` things hide what lies behind them too.
    bool isFree(Point foot, float tall) const {
        // The plant counts as an ellipse about its middle, and its size is added to the radii of
        // what it must not cover. A tree 52 tall is tested 26 pixels above its foot, and the 22 by
        // 16 around a road's point grows to 45.4 by 44.6.
        const Point body = foot - Point{0, tall / 2};
        const Point room{tall * 0.45f, tall * 0.55f};
        const auto near = [&](Point place, Point radii) {
            return from_middle(body, place, radii + room) < 1;
        };

        for (const std::vector<Point>& points : roads)
            if (std::any_of(points.begin(), points.end(), [&](Point p) { return near(p, {22, 16}); }))
                return false;
        for (const Point place : clearings)
            if (near(place, clearing * 0.9f))
                return false;
        for (const Isle::Lake& lake : isle.lakes)
            if (near(lake.middle, Point{lake.radiusX, lake.radiusY} * 1.15f))
                return false;
        return std::none_of(isle.things.begin(), isle.things.end(), [&](const Isle::Thing& thing) {
            const bool large = thing.size >= 150; // woods may stand before those
            return large ? from_middle(foot, thing.foot - Point{0, thing.size * 0.2f},
                               Point{0.6f, 0.28f} * thing.size) < 1
                         : near(thing.foot - Point{0, thing.size * 0.3f}, Point{0.6f, 0.5f} * thing.size);
        });
    }

    bool suits(const Isle::Plant& plant, Point foot) const {
        const float level = height(foot);
        // Woods need a higher noise value the higher the ground, 0.314 at height 0.2 but 0.49 at
        // 1, so they thin out towards the middle. Beach plants must be off the plateau, clear of
        // the water and not on the cliff's face.
        switch (plant.where) {
        case Isle::Plant::wood:
            return level > plateau + 0.025f && rough(foot / 170 - seed, 2) > 0.27f + 0.22f * level;
        case Isle::Plant::meadow:
            return level > plateau + 0.03f;
        case Isle::Plant::beach:
            return level < plateau - 0.01f && beachHeight(foot) > 0.02f &&
                   beachHeight(foot) < plateau - 0.01f;
        }
        return false;
    }

    // Goes through a grid of 32 by 20 pixels and shifts each foot within it, so that the rows
    // don't show. A cell gets one plant at most, the first in the island's list that passes, which
    // makes the list's order a ranking.
    std::vector<Standing> plants() const {
        std::vector<Standing> grown;
        for (int y = -40; y < Isle::height; y += 20) {
            for (int x = -40; x < Isle::width + 40; x += 32) {
                const Point foot{
                    static_cast<float>(x) + 26 * dice(x, y), static_cast<float>(y) + 16 * dice(y, x)};
                int question = 0;
                for (const Isle::Plant& plant : isle.plants) {
                    const float size = plant.size * (0.8f + 0.4f * dice(y * 5, x));
                    // Meadow plants count as 10 tall whatever their size, and so may grow closer
                    // to roads and icons.
                    const float tall = plant.where == Isle::Plant::meadow ? 10 : size;
                    // The count gives each plant in the list its own throw; a plant put in ahead
                    // of others changes theirs too. The costly search through the roads comes
                    // last.
                    if (dice(x * 3 + ++question, y * 7) >= plant.share || !suits(plant, foot) ||
                        !isFree(foot, tall))
                        continue;
                    grown.push_back({plant.paint, foot, size,
                        mix(rgb(plant.color), rgb(plant.otherColor), dice(y, x + y))});
                    break;
                }
            }
        }
        return grown;
    }

    const Isle& isle;
    Point seed; // each island has its own part of the noise
    // The ground below each icon, once for every road that names it.
    std::vector<Point> clearings;
    std::vector<std::vector<Point>> roads;
    // Row by row, surveyColumns to a row.
    std::vector<float> heights;
};

} // namespace

IslePicture paint_isle(const Isle& isle) {
    return Painter(isle).paint();
}

} // namespace pictures
