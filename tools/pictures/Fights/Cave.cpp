/*
 * Paints a cave's rock wall, floor and stored goods onto a canvas that the caller owns. One signed
 * measure of the mouths' outline decides where rock is filled, how the wall is shaded near its rim
 * and where water reaches the floor. Painting runs from back to front, so later shapes cover
 * earlier ones. Random sizes come from one running count, so the order of the draws is part of the
 * picture.
 */
#include "pictures/Fights/Props.h"
#include "pictures/Paint/Noise.h"

#include <cmath>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF), sunlight = rgb(0xFFE2A0);
// Mouths are centred at 320, 960 and so on, with solid rock around 0, 640 and 1280. The stores are
// set by the same step, so they stay in front of rock.
constexpr float mouthGap = 640; // from one mouth of the cave to the next

/// A smugglers' cave by the sea, and what they keep there.
class CavePainter {
public:
    CavePainter(Canvas& canvas, const Place& place, int seed)
        : canvas(canvas), place(place), seed(seed), row(static_cast<float>(seed)), near(canvas, place, 0) {}

    void paint() {
        // The measure is negated because the rock is what lies outside the mouths. The mouths
        // themselves stay unpainted and keep what the canvas already shows.
        canvas.fill([this](Point p, float inside) { return rockColor(p, inside); },
            Shape{[this](Point p) { return -fromOpening(p); }, {-20, -20, groundWidth + 40, 300}});
        const auto edge = [this](float x) { return groundLine - 4 + 10 * noise({x / 90, row}); };
        canvas.fill([this](Point p) { return floorColor(p); }, below(edge, groundLine - 6));

        // Stalactites grow longer away from a mouth: 24 to 40 at its middle, but 88 to 104 at x =
        // 640, where the distance of 320 adds 64.
        for (float x = 20; x < groundWidth; x += any(34, 90))
            drawStalactite(x, any(24, 40) + 0.2f * std::abs(fromMouth(x)));
        for (float x = 0; x <= groundWidth; x += mouthGap)
            drawStore(x);
        for (float x = any(60, 200); x < groundWidth; x += any(260, 520))
            near.draw(Prop::rock, {x, screenHeight + any(14, 26)}, any(0.6f, 0.9f), any(0, 0.4f));
    }

private:
    // Each call moves the count on, so one more or one fewer call changes the random values of
    // everything painted after it.
    float any(float from, float to) { return std::lerp(from, to, dice(++draws, seed)); }

    // Signed distance to the middle of the mouth in whose stretch x lies, from -320 up to 320. For
    // x = 700 it is 700 - 1.5 * 640 = -260.
    static float fromMouth(float x) { return x - (std::floor(x / mouthGap) + 0.5f) * mouthGap; }

    /// How far inside the rock a point lies.
    float fromOpening(Point p) const {
        // Below y = 210 the height term is 0, so the sides run straight down; above it they close
        // in an arch. In the middle at y = 210 the result is -150, and at x = 0 it is about 76,
        // before the noise roughens the rim.
        constexpr float wide = 212, high = 150;
        const float reach = std::hypot(fromMouth(p.x) / wide, std::min(p.y - 210, 0.f) / high);
        return (reach - 1) * high + 34 * (noise({p.x / 70, p.y / 70 + row}) - 0.5f);
    }

    Color4F rockColor(Point p, float inside) const {
        // Slanting layers of stone, each with an edge that catches the light.
        const float layer = (p.y + 0.22f * p.x + 46 * noise({p.x / 120, p.y / 90 + row})) / 44,
                    line = std::floor(layer), down = layer - line;
        // The layer's number picks its tone, so a whole layer has one shade. Layers are 44 high.
        Color4F color = mix(rgb(place.ground), ink, 0.16f * dice(static_cast<int>(line), seed));
        color = mix(color, white, 0.13f * smooth(0.14f, 0.06f, down));
        color = mix(color, ink, 0.2f * smooth(0.86f, 1, down));
        color = mix(color, ink, 0.4f * smooth(130, 0, p.y));
        color = mix(color, sunlight, 0.34f * smooth(26, 20, inside));
        // Mixed last, so that the dark outline along the rim covers the layers and the sunlight
        // alike.
        return mix(rgb(0x3A2433), color, smooth(2.2f, 3.6f, inside));
    }

    Color4F floorColor(Point p) const {
        // The floor's edge can rise above groundLine, and the square root below needs a depth that
        // isn't negative.
        const float depth = std::max(depth_at(p.y), 0.f);
        const Point at{p.x / 130, 14 * std::sqrt(depth) + row}; // patches get flatter towards the horizon
        const float patches = noise(at), grain = noise(at * 4.3f);
        Color4F color =
            mix(rgb(place.path), white, 0.1f * smooth(0.55f, 0.62f, 0.8f * patches + 0.2f * grain));
        color = mix(color, ink, 0.06f * smooth(0.4f, 0.34f, 0.8f * patches + 0.2f * grain));
        // Light comes in through the mouths, slanting.
        const float aside = std::abs(fromMouth(p.x - (p.y - groundLine) * 0.4f));
        color = mix(
            color, ink, 0.3f * smooth(190, 230, aside + 26 * (patches - 0.5f)) * smooth(1.5f, 0.2f, depth));
        color = mix(
            color, sunlight, 0.2f * smooth(200, 180, aside + 26 * (patches - 0.5f)) * smooth(0.9f, 0, depth));
        // The sea comes in as well, in a small bay with a line of foam.
        const float bay = smooth(0, 50, -fromOpening({p.x, groundLine}));
        // Negative on the water's side. In a mouth, where bay is 1, the shore lies 26 or more
        // below groundLine; beside it, where bay is 0, it draws back to groundLine - 4. The foam
        // is scaled by bay too, so none runs along the foot of the rock.
        const float shore = p.y - groundLine + 4 - bay * (30 + 12 * noise({p.x / 60, row + 2}));
        color = mix(color, rgb(place.distance), (0.9f - 0.5f * smooth(-26, 0, shore)) * smooth(1, -1, shore));
        color = mix(color, white, 0.7f * smooth(3, 1, std::abs(shore)) * smooth(0, 0.2f, bay));
        return mix(color, ink, 0.2f * smooth(0.8f, 1.1f, depth));
    }

    void drawStalactite(float x, float length) {
        const float half = any(9, 17);
        near.put(outline({{{x - half, -12}, 0, true}, {{x + half, -12}, 0, true},
                     {{x + half * 0.4f, length * 0.5f}}, {{x, length}, 0, true},
                     {{x - half * 0.5f, length * 0.45f}}}),
            mix(rgb(place.ground), ink, 0.3f), 1.8f);
    }

    /// What waits between two mouths for a moonless night, below a lantern.
    void drawStore(float x) {
        const float foot = groundLine + 30;
        const Point lantern{x + 6, 128};
        // The glow goes first, so that the cord and the lantern stay crisp on top of it.
        add_glow(canvas, lantern, 150, rgb(0xFFB850, 0.6f));
        canvas.fill(rgb(0x3A2433), stroke({lantern.x, -10}, lantern - Point{0, 20}, 1.6f));
        near.put(round_box({lantern.x - 13, lantern.y - 18, 26, 36}, 6), 0xFFD860);
        for (const float y : {-24.f, 16.f})
            near.put(round_box({lantern.x - 16, lantern.y + y, 32, 9}, 3), 0x6A4A3A, 1.6f);

        drawCrate({x - 62, foot - 6}, 58);
        drawCrate({x - 6, foot - 2}, 50);
        // The third crate rests on the first, whose top is at foot - 6 - 58 = foot - 64. An
        // overlap of 2 leaves no gap between them.
        drawCrate({x - 40, foot - 62}, 44);
        near.draw(Prop::barrel, {x + 62, foot}, any(0.9f, 1), 0);
        near.draw(Prop::barrel, {x + 112, foot + 6}, any(0.7f, 0.8f), 0);
    }

    void drawCrate(Point foot, float side) {
        const Rect box{foot.x - side / 2, foot.y - side, side, side};
        near.put(round_box(box, 3), 0xB07C48);
        for (const float share : {0.34f, 0.66f})
            canvas.fill(rgb(0x5A3824, 0.6f),
                stroke({box.x + 6, box.y + share * side}, {box.maxX() - 6, box.y + share * side}, 1));
        // The lower board starts at 0.82 and is 0.18 high, so it ends flush with the crate's foot.
        for (const float share : {0.f, 0.82f})
            near.put(round_box({box.x, box.y + share * side, side, 0.18f * side}, 2), 0xC8945C, 1.6f);
    }

    Canvas& canvas;
    const Place& place;
    int seed, draws = 0;
    float row;
    PropPainter near;
};

} // namespace

// The painter lives for this one call, so its count starts at 0 and the same place and seed repeat
// the same draws.
void paint_cave(Canvas& canvas, const Place& place, int seed) {
    CavePainter(canvas, place, seed).paint();
}

} // namespace pictures
