/*
 * Paints the ground picture of a fight and returns it as a canvas, choosing the painter by the
 * place's kind of floor. Fields, decks and halls are painted here, while ice halls and caves are
 * handed to painters of their own that fill the same canvas. Each scene is layered from back to
 * front, with flat shapes for things and a colour function for each large surface. Those functions
 * work out every point on its own from noise and dice, while the placing of things draws from a
 * running count, so its order matters.
 */
#include "pictures/Creatures/Parts.h"
#include "pictures/Fights/Props.h"
#include "pictures/Paint/Noise.h"

#include <algorithm>
#include <cmath>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF), sunlight = rgb(0xFFF6C0), night = rgb(0x10203A);

// Good for one picture: paint() moves the canvas out at the end, so a second call would have
// nothing proper to paint on.
class GroundPainter {
public:
    GroundPainter(const Place& place, int seed)
        : place(place), seed(seed), row(static_cast<float>(seed)), canvas(groundWidth, screenHeight),
          figure(canvas, {}) {}

    // The cases for the ice hall and the cave pass the seed on but not the count, so their random
    // values don't depend on draws made here.
    Canvas paint() {
        switch (place.floor) {
        case Floor::field:
            paintField();
            break;
        case Floor::deck:
            paintDeck();
            break;
        case Floor::hall:
            paintHall();
            break;
        case Floor::iceHall:
            paint_ice_hall(canvas, place, seed);
            break;
        case Floor::cave:
            paint_cave(canvas, place, seed);
            break;
        }
        // A member isn't moved out by a plain return, so without std::move the whole canvas would
        // be copied.
        return std::move(canvas);
    }

private:
    // The count is shared by all things placed in a scene. A new call in the middle shifts the
    // values of everything placed after it, while the colour functions stay as they are, because
    // they don't use it.
    float any(float from, float to) { return std::lerp(from, to, dice(++draws, seed)); }

    // ---- Fields: a path between two borders of grass, sand, ash or snow

    void paintField() {
        PropPainter far(canvas, place, 0.3f), near(canvas, place, 0);
        // In a wood the steps are halved, so large trees stand 115 to 190 apart instead of 230 to
        // 380.
        const float gap = place.horizon == Horizon::wood ? 0.5f : 1; // between the trees
        for (float x = 20; x < groundWidth; x += gap * any(70, 210))
            far.draw(place.small, {x, groundLine + 12}, any(0.4f, 0.62f), any(0, 1));

        const auto edge = [this](float x) { return groundLine - 8 + 16 * noise({x / 170, row}); };
        canvas.fill([this](Point p) { return fieldColor(p); }, below(edge, groundLine - 10));

        // The places of the trees are kept because they are needed twice: the shade must lie under
        // the tufts, and the trees themselves must stand over them.
        std::vector<Point> trees;
        for (float x = 50; x < groundWidth; x += gap * any(230, 380))
            trees.push_back({x, groundLine + any(16, 28)});
        for (const Point tree : trees)
            shadeBelow(tree);
        for (int i = 0; i < 300; ++i)
            drawTuft({any(0, groundWidth), any(groundLine + 16, screenHeight)});
        for (const Point tree : trees) {
            near.draw(place.large, tree, any(0.85f, 1.1f), any(0, 1));
            near.draw(Prop::rock, tree + Point{any(60, 120), any(6, 14)}, any(0.3f, 0.55f), any(0, 1));
        }
        // Large stones at the rims, out of the fighters' way.
        for (float x = any(120, 300); x < groundWidth; x += any(420, 640)) {
            // The stones follow the winding upper border, just inside the path, and the grass is
            // drawn after each stone to hide where it meets the ground.
            const Point foot{x, borderAt(x, true) + any(2, 12)};
            near.draw(Prop::rock, foot, any(0.55f, 0.75f), any(0.5f, 1));
            for (const float aside : {-44.f, 38.f, 52.f})
                drawGrass(foot + Point{aside, 4}, 1.1f);
        }
        // These come last and have their feet below the lower edge of the picture, so they cover
        // whatever else is there and show no stems.
        for (float x = any(0, 60); x < groundWidth; x += any(110, 460))
            drawClump({x, screenHeight + any(2, 12)}, any(0.8f, 1.3f));
    }

    /// Where the path begins, from above or from below.
    float borderAt(float x, bool upper) const {
        // Two noises are added, a broad one for the bends and a fine one for the ragged rim. With
        // noise from 0 to 1 the upper border stays at a depth of 0.09 to 0.28 and the lower one at
        // 0.815 to 0.98, so the two can't cross. The separate rows, 3 and 7, keep their broad
        // bends from running in parallel.
        const float wide = noise({x / 230, row + (upper ? 3.f : 7.f)}), fine = noise({x / 41, row + 5});
        const float depth =
            upper ? 0.09f + 0.16f * wide + 0.03f * fine : 0.98f - 0.14f * wide - 0.025f * fine;
        return std::lerp(groundLine, static_cast<float>(screenHeight), depth);
    }

    Color4F fieldColor(Point p) const {
        // Points above groundLine count as depth 0, because the square root below can't take a
        // negative number.
        const float depth = std::max(depth_at(p.y), 0.f);
        const Point at{p.x / 130, 14 * std::sqrt(depth) + row}; // patches get flatter towards the horizon
        const float patches = noise(at), grain = noise(at * 4.3f), blades = noise({p.x / 3.5f, p.y / 11});
        // Positive on the path and negative in the grass, as the distance to the nearer border. At
        // the lower one, blades push the grass up to 9 into the path, so it looks fringed.
        const float inside = std::min(p.y - borderAt(p.x, true), borderAt(p.x, false) - 9 * blades - p.y);

        Color4F grass = mix(rgb(place.ground), white, 0.14f * smooth(0.5f, 0.6f, patches));
        grass = mix(grass, ink, 0.1f * smooth(0.6f, 0.3f, blades));
        Color4F path =
            mix(rgb(place.path), white, 0.1f * smooth(0.55f, 0.62f, 0.8f * patches + 0.2f * grain));
        path = mix(path, ink, 0.035f * smooth(0.6f, 0.75f, grain));
        // Two ruts that wind along it.
        for (const float rut : {0.4f, 0.66f}) {
            // Each rut wanders by up to 0.035 around its depth. The grain is added to the
            // distance, which makes its edges crumble.
            const float away = std::abs(depth - rut - 0.07f * (noise({p.x / 300, row + rut}) - 0.5f));
            path = mix(path, ink, 0.07f * smooth(0.035f, 0.012f, away + 0.012f * grain));
        }
        path = mix(path, ink, 0.2f * smooth(13, 2, p.y - borderAt(p.x, true))); // below the bank

        // Both colours are finished before they meet here, so the ruts and the bank's shadow end
        // where the grass begins. The darker line, the haze and the light come afterwards and lie
        // over both.
        Color4F color = mix(grass, path, smooth(-1, 1, inside));
        color = mix(color, ink, 0.18f * smooth(3, 0, std::abs(inside)));
        color = mix(color, rgb(place.haze), 0.28f * (1 - smooth(-0.03f, 0.2f, depth)));
        // The noise changes only with p.x + 0.8 * p.y, so it is even along slanting lines and
        // gives beams instead of spots.
        const float beams = smooth(0.5f, 0.75f, noise({(p.x + p.y * 0.8f) / 190, row + 11}));
        color = mix(color, sunlight, place.night ? 0 : 0.16f * beams * (1 - depth));
        return mix(color, ink, 0.16f * smooth(0.8f, 1.1f, depth));
    }

    /// Light falls through the leaves.
    void shadeBelow(Point tree) {
        // The pool of shade is moved to the right and down from the tree's foot, as if light came
        // from the upper left.
        const Shape pool = ellipse(tree + Point{70, 44}, 150, 44);
        canvas.fill(
            [&](Point p, float inside) {
                // 1 in full shade and 0 in a gap. The result goes into the alpha, so the ground
                // shows through, and the last factor softens the rim over 22.
                const float holes = smooth(0.62f, 0.5f, noise({p.x / 19, p.y / 8}));
                return Color4F{night.r, night.g, night.b, 0.17f * holes * smooth(0, 22, inside)};
            },
            pool);
    }

    void drawGrass(Point at, float size) {
        const Color4F dark = mix(rgb(place.ground), ink, 0.3f),
                      light = mix(rgb(place.ground), sunlight, 0.25f);
        // The two outer blades are dark and come first, so the light inner ones lie in front. Each
        // blade takes a height of its own from the count, four draws for one tuft.
        for (const float lean : {-8.f, 7.f, -3.f, 3.f})
            canvas.fill(
                std::abs(lean) > 5 ? dark : light, limb(at + Point{lean * 0.3f, 0} * size, 1.9f * size,
                                                       at + Point{lean, -any(9, 15)} * size, 0.5f));
    }

    /// Pebbles on the path, grass and flowers beside it.
    void drawTuft(Point at) {
        // Things lower in the picture are nearer, so they are drawn larger.
        const float size = 0.6f + depth_at(at.y);
        // The same borders as in fieldColor() decide this, so pebbles stay on the path and flowers
        // beside it. The 4 lets the path's side begin slightly above its border.
        if (at.y > borderAt(at.x, true) - 4 && at.y < borderAt(at.x, false)) {
            const float middle = std::abs(depth_at(at.y) - 0.53f);
            // Pebbles are rarer where people walk. At a depth of 0.53 the chance is 12%, and at
            // 0.8 it is 0.12 + 0.27 = 39%. Where no pebble falls, grass grows if the middle is
            // more than 0.22 away; nearer than that the path stays bare.
            if (any(0, 1) < 0.12f + middle) {
                const float width = any(3, 7) * size;
                canvas.fill(mix(rgb(place.path), ink, 0.25f), ellipse(at, width, width * 0.55f));
                canvas.fill(mix(rgb(place.path), white, 0.35f),
                    ellipse(at - Point{0.5f, 1.5f}, width * 0.8f, width * 0.4f));
            } else if (middle > 0.22f) {
                drawGrass(at, size * 0.9f);
            }
            return;
        }
        drawGrass(at, size);
        if (any(0, 1) < 0.5f) {
            const Point bloom = at - Point{0, 13 * size};
            // The larger dark star stays visible as a rim around the bright one, 1.2 * size wide
            // at the points.
            canvas.fill(mix(rgb(place.flowers), ink, 0.5f), star(bloom, 7 * size));
            canvas.fill(rgb(place.flowers), star(bloom, 5.8f * size));
            canvas.fill(rgb(0xFFC83C), circle(bloom, 1.8f * size));
        }
    }

    /// Large leaves at the lower edge, nearer than the fight.
    void drawClump(Point foot, float size) {
        const Color4F light = mix(rgb(place.ground), rgb(place.foliage), 0.4f);
        const Color4F color{light.r * 0.72f, light.g * 0.78f, light.b * 0.74f, 1};
        // Outer leaves come first and the upright one last, so it lies in front. It is also the
        // longest and lightest: 50 * size against 35.6 * size for a lean of -0.9.
        for (const float lean : {-0.9f, 0.85f, -0.45f, 0.4f, 0.f})
            figure.put(leaf(foot, turned(foot - Point{0, (50 - 16 * std::abs(lean)) * size}, foot, lean),
                           15 * size, lean * -5),
                mix(color, white, 0.1f * (1 - std::abs(lean))), {}, 1.8f);
    }

    // ---- A ship's deck under way

    void paintDeck() {
        PropPainter near(canvas, place, 0);
        // Mast, deck and bulwark take their colours from the place, while ropes, rings and barrels
        // don't depend on it here.
        const Color4F wood = rgb(place.path), rail = rgb(place.ground);
        // Masts with furled sails and their ropes.
        for (float x = 330; x < groundWidth; x += 760) {
            // The ropes go first, so that the mast and its yard cover their upper ends.
            for (const float side : {-1.f, 1.f})
                for (const float far : {110.f, 150.f, 190.f})
                    canvas.fill(
                        rgb(0x5A3C2A), stroke({x + side * far, groundLine - 40}, {x + side * 8, -30}, 1.6f));
            near.put(limb({x, -20}, 13, {x, groundLine + 34}, 17), mix(wood, ink, 0.12f));
            near.put(limb({x - 170, 62}, 7, {x + 170, 62}, 7), mix(wood, ink, 0.2f));
            // Six bundles, 56 apart and 66 wide, overlap to look like one rolled sail along the
            // yard.
            for (float at = -140; at <= 140; at += 56)
                near.put(ellipse({x + at, 76}, 33, 17), rgb(place.foliage));
            for (const float ring : {groundLine - 20, groundLine - 66})
                near.put(round_box({x - 19, ring, 38, 11}, 4), 0x8A6A3C);
        }
        // The bulwark.
        near.put(round_box({-20, groundLine - 34, groundWidth + 40, 52}, 4), mix(rail, ink, 0.1f));
        // The posts are painted between the wall and the handrail, so they stand out from the one
        // and end under the other.
        for (float x = 30; x < groundWidth; x += 96)
            near.put(round_box({x, groundLine - 50, 17, 72}, 4), rail);
        near.put(round_box({-20, groundLine - 56, groundWidth + 40, 15}, 6), mix(rail, white, 0.12f));

        // The deck covers everything below groundLine + 16, which hides the lower ends of the
        // mast, the bulwark and its posts.
        canvas.fill(
            [&](Point p) { return deckColor(p); }, below([](float) { return groundLine + 16; }, groundLine));
        // Start and step must match the loop for the masts, or the shadows would lie beside them.
        // They come after the deck, which would otherwise cover them.
        for (float x = 330; x < groundWidth; x += 760) // the mast's shadow
            canvas.fill(rgb(0x10203A, 0.13f),
                outline({{{x - 16, groundLine + 34}, 0, true}, {{x + 16, groundLine + 34}, 0, true},
                    {{x + 250, 660}, 0, true}, {{x + 190, 660}, 0, true}}));
        for (float x = 90; x < groundWidth; x += any(260, 430)) {
            if (any(0, 1) < 0.6f)
                near.draw(Prop::barrel, {x, groundLine + any(34, 44)}, any(0.8f, 1), 0);
            else
                drawRope({x, groundLine + any(40, 52)});
        }
        for (float x = any(40, 200); x < groundWidth; x += any(420, 700))
            drawRope({x, screenHeight - any(24, 40)});
    }

    Color4F deckColor(Point p) const {
        // Planks along the ship, broader the nearer they lie.
        const float along = 11 * std::pow(std::max(depth_at(p.y), 0.f), 0.72f), plank = std::floor(along);
        // The plank's number picks its tone, so a plank has one shade over its whole length.
        const float across = along - plank, tone = dice(static_cast<int>(plank), seed + 1);
        // Boards are 430 long, and each row is shifted by its own amount so that their ends don't
        // line up. Another seed than for the tone keeps the shift independent of the shade.
        const float piece = (p.x + 430 * dice(static_cast<int>(plank), seed + 2)) / 430,
                    end = piece - std::floor(piece);
        const float fibre = noise({p.x / 60, p.y / 2.2f}), depth = depth_at(p.y);
        Color4F color = mix(rgb(place.path), tone < 0.5f ? ink : white, 0.07f * std::abs(tone - 0.5f) * 2);
        color = mix(color, ink, 0.06f * smooth(0.55f, 0.8f, fibre));
        // Turns both distances into rough pixels before comparing them, because a plank looks
        // higher the nearer it lies. Without this, joints would get thicker towards the lower
        // edge.
        const float seam =
            std::min(std::min(across, 1 - across) * (10 + 30 * depth), std::min(end, 1 - end) * 430);
        color = mix(color, ink, 0.3f * smooth(2.2f, 0.8f, seam));
        color = mix(color, ink, 0.25f * smooth(40, 0, p.y - groundLine - 16)); // below the bulwark
        return mix(mix(color, sunlight, 0.1f * smooth(0.5f, 0.7f, noise({(p.x + p.y) / 210, row}))), ink,
            0.14f * smooth(0.8f, 1.1f, depth));
    }

    void drawRope(Point middle) {
        canvas.fill(rgb(0x10203A, 0.2f), ellipse(middle + Point{7, 4}, 36, 13));
        // Each turn lies a little higher than the one around it, and the last leaves a dark middle.
        for (const float turn : {34.f, 26.f, 18.f})
            figure.put(ellipse(middle - Point{0, (34 - turn) * 0.35f}, turn, turn * 0.42f),
                mix(rgb(0xC89C5C), rgb(0xF0D8A4), (34 - turn) / 16), {}, 1.6f);
        figure.put(ellipse(middle - Point{0, 7}, 9, 3.6f), 0x7A5230, {}, 1.2f);
    }

    // ---- A hall of the tower, open to the sky

    void paintHall() {
        PropPainter near(canvas, place, 0);
        constexpr float bay = 320;
        const Color4F stone = rgb(place.ground);
        const auto window = [](float x) {
            return blend({round_box({x - 74, 66, 148, 150}, 3), circle({x, 82}, 74)}, 1);
        };
        // Not numbered.
        const Shape wall{[&](Point p) {
            // The middle of the bay that holds the point, so one formula cuts all the windows. The
            // hole joins a box from y = 84 to 200 with a circle of radius 74 around its top, and
            // its negated distance takes it out of the wall.
            const float x = (std::floor(p.x / bay) + 0.5f) * bay;
            return std::max(p.y - groundLine - 10,
                -std::min(std::max(std::abs(p.x - x) - 74, std::max(p.y - 200, 84 - p.y)),
                    distance(p, {x, 84}) - 74));
        }};
        canvas.fill([&](Point p) { return wallColor(p); }, wall);
        for (float x = bay / 2; x < groundWidth; x += bay) { // frames and sills
            // The frame is the window grown by 13 with the window taken out again. Its arch would
            // reach y = 8 - 13 = -5, so it is cut off at 0.
            const Shape frame = without(grown(window(x), 13), window(x));
            near.put(common(frame, below([](float) { return 0.f; }, 0)), mix(stone, white, 0.3f));
            near.put(round_box({x - 98, 200, 196, 17}, 5), mix(stone, white, 0.3f));
        }
        canvas.fill(
            [&](Point p) { return hallColor(p); }, below([](float) { return groundLine + 4; }, groundLine));
        // Pillars come after the floor, so their feet stand on it. The loop includes both ends,
        // which leaves half a pillar at the left edge.
        for (float x = 0; x <= groundWidth; x += bay) {
            // A pillar, a torch and a banner between two windows.
            near.put(round_box({x - 31, -20, 62, groundLine + 34}, 5), mix(stone, white, 0.16f));
            near.put(round_box({x - 42, groundLine - 6, 84, 26}, 6), mix(stone, white, 0.24f));
            near.put(outline({{{x - 22, 20}, 0, true}, {{x + 22, 20}, 0, true}, {{x + 22, 132}, 0, true},
                         {{x, 154}, 0, true}, {{x - 22, 132}, 0, true}}),
                rgb(place.flowers));
            near.put(star({x, 76}, 17), 0xFFE27A);
            // The glow lies over the pillar and banner but under the torch and its flame.
            add_glow(canvas, {x, 184}, 84, rgb(0xFFC060, 0.5f));
            near.put(limb({x, 224}, 5, {x, 200}, 7), 0x6B4A3A);
            draw_flame(figure, {x, 196}, {x + 3, 160}, 21);
        }
    }

    Color4F wallColor(Point p) const {
        // Odd courses are shifted by half a block, as in a real wall. At (100, 50) the course is 1
        // and x is 1.35 + 0.5 = 1.85, so the block is 1 and its nearest joint is 0.15 * 74 = 11
        // away, too far to darken the point.
        const float course = std::floor(p.y / 34), x = p.x / 74 + (static_cast<int>(course) % 2 ? 0.5f : 0),
                    block = std::floor(x);
        const float tone = dice(static_cast<int>(block), static_cast<int>(course) + seed);
        const float seam = std::min(
            std::min(x - block, block + 1 - x) * 74, std::min(p.y / 34 - course, course + 1 - p.y / 34) * 34);
        Color4F color = mix(rgb(place.ground), tone < 0.5f ? ink : white, 0.1f * std::abs(tone - 0.5f) * 2);
        color = mix(color, ink, 0.2f * smooth(2.4f, 0.6f, seam));
        return mix(color, ink, 0.22f * smooth(150, groundLine, p.y));
    }

    Color4F hallColor(Point p) const {
        // The power makes rows of tiles broader towards the viewer. It needs the clamp, since a
        // negative depth would give no number.
        const float depth = depth_at(p.y), along = 7 * std::pow(std::max(depth, 0.f), 0.75f),
                    line = std::floor(along);
        const float width = 150, x = p.x / width + (static_cast<int>(line) % 2 ? 0.5f : 0),
                    tile = std::floor(x);
        const float tone = dice(static_cast<int>(tile), static_cast<int>(line) + seed + 5);
        const float seam = std::min(std::min(x - tile, tile + 1 - x) * width,
            std::min(along - line, line + 1 - along) * (14 + 44 * depth));
        Color4F color = mix(rgb(place.path), tone < 0.5f ? ink : white, 0.09f * std::abs(tone - 0.5f) * 2);
        // Light reaches farther from the joint than dark does, so after the next line a pale bevel
        // remains beside each dark joint.
        color = mix(color, white, 0.1f * smooth(3, 0, seam - 2));
        color = mix(color, ink, 0.2f * smooth(2.4f, 0.8f, seam));
        // Light from the windows lies on the floor, slanting.
        const float from = (p.x - (p.y - groundLine) * 0.55f) / 320,
                    bay = std::abs(from - std::floor(from) - 0.5f);
        color = mix(color, sunlight,
            (place.night ? 0.1f : 0.26f) * smooth(0.24f, 0.2f, bay) * smooth(0.62f, 0.5f, depth));
        color = mix(color, ink, 0.3f * smooth(34, 0, p.y - groundLine));
        // A carpet's border along the lower edge.
        const float carpet = p.y - 596;
        // The carpet replaces the colour instead of tinting it, so no joints or light show
        // through. The gold stripe runs from 5 to 11 below its upper edge.
        if (carpet > 0)
            color = mix(carpet > 5 && carpet < 11 ? rgb(0xFFD76A) : rgb(place.flowers), ink,
                0.12f + 0.1f * noise({p.x / 4, p.y / 4}));
        return mix(color, ink, 0.12f * smooth(0.8f, 1.1f, depth));
    }

    const Place& place;
    int seed, draws = 0;
    float row;
    // Must stay above figure, which is built from it: members are built in the order they are
    // declared.
    Canvas canvas;
    Figure figure;
};

} // namespace

// The canvas is moved out before the painter goes away, so the caller owns the finished picture.
Canvas paint_ground(const Place& place, int seed) {
    return GroundPainter(place, seed).paint();
}

} // namespace pictures
