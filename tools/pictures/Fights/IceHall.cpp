/*
 * Paints a hall of ice onto the caller's canvas: a faceted wall, arches that are either windows or
 * mirrors, a polished floor, pillars and drifted snow. Everything is laid out in bays of equal
 * width, and the same bay functions guide the wall, the arches and the reflections, so these stay
 * in line. Work goes from the wall forward to the snow, and each layer hides the rough ends of the
 * one before. Facets get their tones from their position and the seed, while loose things use a
 * running count.
 */
#include "pictures/Fights/Props.h"
#include "pictures/Paint/Noise.h"

#include <cmath>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF), gold = rgb(0xFFD76A);
// The reflections on the floor use fixed distances that fit this width, so they must change with
// it.
constexpr float bay = 320; // from pillar to pillar

/// A pointed arch in the middle of a bay.
Shape arch(float x, float grow) {
    // Growing by 12 widens each side from 66 to 78 and lowers the foot from 206 to 218. The tip
    // rises by 16.8, from 37 to 20.2, because a frame around a sharp point needs more room there.
    const float half = 66 + grow, foot = 206 + grow;
    return outline({{{x - half, foot}, 0, true}, {{x - half, 108}, 0, true}, {{x - half * 0.72f, 68 - grow}},
        {{x, 37 - 1.4f * grow}, 0, true}, {{x + half * 0.72f, 68 - grow}}, {{x + half, 108}, 0, true},
        {{x + half, foot}, 0, true}});
}

/// A hall of ice with many mirrors, and a window here and there.
class IceHallPainter {
public:
    IceHallPainter(Canvas& canvas, const Place& place, int seed)
        : canvas(canvas), place(place), seed(seed), near(canvas, place, 0) {}

    void paint() {
        // One arch around x = 0 serves all windows, because each point is first moved to its
        // distance from the middle of its bay.
        const Shape opening = arch(0, 0);
        canvas.fill([this](Point p) { return wallColor(p); },
            Shape{[&](Point p) {
                      const float wall = p.y - groundLine - 10;
                      // Inside a window the negated distance is positive, which leaves the hole
                      // unpainted. Bays with mirrors keep a solid wall.
                      return isWindow(p.x) ? std::max(wall, -opening.outside({fromMiddle(p.x), p.y})) : wall;
                  },
                {-20, -20, groundWidth + 40, groundLine + 40}});
        for (float x = bay / 2; x < groundWidth; x += bay) {
            if (!isWindow(x))
                drawMirror(x);
            near.put(
                without(arch(x, 12), arch(x, 0)), isWindow(x) ? mix(rgb(place.ground), white, 0.5f) : gold);
        }
        // The floor covers the wall's lower end, and the pillars follow so that their feet stand
        // on the floor.
        canvas.fill([this](Point p) { return floorColor(p); },
            below([](float) { return groundLine + 4; }, groundLine));
        for (float x = 0; x <= groundWidth; x += bay)
            drawPillar(x);
        for (float x = 8; x < groundWidth; x += any(15, 40))
            near.put(outline({{{x - 9, -12}, 0, true}, {{x + 9, -12}, 0, true}, {{x + 4, any(6, 12)}},
                         {{x, any(16, 40)}, 0, true}, {{x - 4, any(6, 12)}}}),
                mix(rgb(place.ground), white, 0.55f), 1.4f);
        drawDrift();
    }

private:
    float any(float from, float to) { return std::lerp(from, to, dice(++draws, seed)); }

    // Every third bay, starting with the second: x = 480 is in bay 1 and gets a window, while x =
    // 160 in bay 0 gets a mirror. Slightly left of the picture the remainder is -1, so there is no
    // window there either.
    static bool isWindow(float x) { return static_cast<int>(std::floor(x / bay)) % 3 == 1; }
    static float fromMiddle(float x) { return x - (std::floor(x / bay) + 0.5f) * bay; }

    /// Cut ice: triangles, each turned a little differently towards the light.
    float facet(float x, float y, float& seam) const {
        const float column = std::floor(x), row = std::floor(y), right = x - column, down = y - row;
        const bool upper = right + down < 1;
        // Distance to the nearest edge in parts of a cell, handed back through seam. The 0.7 is
        // about 1 / sqrt(2), which turns the sum into a true distance from the diagonal. At (2.3,
        // 1.2) the upper triangle is hit, and seam is 0.2.
        seam = std::min({right, down, 1 - right, 1 - down, std::abs(right + down - 1) * 0.7f});
        // Doubling the column leaves room for upper, so the two triangles of a cell get different
        // numbers and thus their own tones.
        return dice(static_cast<int>(column) * 2 + upper, static_cast<int>(row) + seed);
    }

    Color4F wallColor(Point p) const {
        float seam = 0;
        const float tone = facet((p.x + p.y * 0.4f) / 62, p.y / 52, seam);
        Color4F color = mix(
            rgb(place.ground), tone < 0.5f ? rgb(place.distance) : white, 0.42f * std::abs(tone - 0.5f) * 2);
        color = mix(color, white, 0.4f * smooth(0.035f, 0.01f, seam));
        return mix(color, ink, 0.2f * smooth(150, groundLine, p.y));
    }

    /// Shows the hall's other side, with the same light as its windows.
    void drawMirror(float x) {
        canvas.fill(
            [this, x](Point p) {
                Color4F color = mix(rgb(place.haze), rgb(place.sky), smooth(190, 30, p.y));
                // The far wall's arches, small and pale.
                const float aside = (p.x - x) / 34 - std::floor((p.x - x) / 34) - 0.5f;
                const float gate = std::hypot(aside * 34, std::min(p.y - 120, 0.f));
                color = mix(color, white, 0.55f * smooth(11, 9, gate) * smooth(166, 164, p.y));
                // The mirrored floor comes after the arches and covers their feet.
                color = mix(color, rgb(place.path), 0.8f * smooth(164, 168, p.y));
                // Zero along a slanting line; at y = 100 it lies 10 left of the middle. The broad
                // gleam follows this line, and a thin one runs 34 beside it.
                const float gleam = (p.x - x) + p.y * 0.7f - 60;
                return mix(color, white,
                    0.6f * std::max(smooth(20, 17, std::abs(gleam)), smooth(5, 3, std::abs(gleam - 34))));
            },
            arch(x, 0));
    }

    Color4F floorColor(Point p) const {
        const float depth = std::max(depth_at(p.y), 0.f), along = 6 * std::pow(depth, 0.75f);
        float seam = 0;
        const float across = (p.x - groundWidth / 2.f) / 210; // large diamonds
        // The sum and the difference of both directions turn the grid by an eighth, so its squares
        // become diamonds.
        const float tone = facet(across + along / 2, along / 2 - across + 40, seam);
        Color4F color = mix(
            rgb(place.path), tone < 0.5f ? rgb(place.distance) : white, 0.12f * std::abs(tone - 0.5f) * 2);
        color = mix(color, white, 0.3f * smooth(0.02f, 0.006f, seam));
        // Polished: windows and mirrors stand in it upside down, and the pillars darken it.
        const float aside = std::abs(fromMiddle(p.x)), fade = smooth(0.75f, 0.05f, depth);
        // Fits the shapes above: an arch reaches 66 from its bay's middle, and a pillar begins at
        // 160 - 28 = 132. Both reflections fade out by a depth of 0.75.
        color = mix(color, white, 0.45f * fade * smooth(70, 62, aside));
        color = mix(color, rgb(place.distance), 0.35f * fade * smooth(128, 134, aside));
        color = mix(color, ink, 0.22f * smooth(34, 0, p.y - groundLine));
        return mix(color, ink, 0.1f * smooth(0.8f, 1.1f, depth));
    }

    /// A column of ice with crystals at its foot, which give light.
    void drawPillar(float x) {
        const Color4F ice = mix(rgb(place.ground), white, 0.3f);
        near.put(round_box({x - 28, -20, 56, groundLine + 34}, 4), ice);
        // A pale stripe on the left and a tinted one on the right make the flat column look round.
        // The base follows and covers their lower ends.
        canvas.fill({1, 1, 1, 0.5f}, round_box({x - 15, -20, 9, groundLine + 14}, 3));
        canvas.fill(rgb(place.distance, 0.4f), round_box({x + 9, -20, 14, groundLine + 14}, 2));
        near.put(round_box({x - 38, groundLine - 6, 76, 24}, 5), mix(ice, white, 0.3f));
        add_glow(canvas, {x, groundLine - 40}, 120, rgb(place.foliage, 0.7f));
        near.draw(Prop::crystal, {x, groundLine + 18}, any(0.55f, 0.7f), 0);
    }

    /// Snow has blown in along the lower edge.
    void drawDrift() {
        // The rows 3 and 5 are fixed, so the drift has the same outline for every seed; only the
        // crystals in it vary.
        const auto edge = [](float x) {
            return screenHeight - 12 - 34 * noise({x / 210, 3.f}) - 7 * noise({x / 47, 5.f});
        };
        // Crystals stand 12 below the snow's edge and are painted before it, so the snow buries
        // their feet.
        for (float x = any(60, 260); x < groundWidth; x += any(330, 560))
            near.draw(Prop::crystal, {x, edge(x) + 12}, any(0.34f, 0.5f), 0);
        // The same shape, 2.5 higher, stays visible as a blue line above the snow.
        canvas.fill(rgb(0x6C8CB8), below([&](float x) { return edge(x) - 2.5f; }, 560));
        canvas.fill([&](Point p) { return mix(white, rgb(place.ground), smooth(4, 40, p.y - edge(p.x))); },
            below(edge, 560));
    }

    Canvas& canvas;
    const Place& place;
    int seed, draws = 0;
    PropPainter near;
};

} // namespace

// The canvas and the place are held by reference while painting, and nothing is kept afterwards.
void paint_ice_hall(Canvas& canvas, const Place& place, int seed) {
    IceHallPainter(canvas, place, seed).paint();
}

} // namespace pictures
