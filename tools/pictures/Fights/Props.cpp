/*
 * Paints trees, rocks, pillars and other props from simple shapes, in units that grow with `size`
 * and count up from the foot. `draw` lays a shadow and hands over to one painter per prop. Bodies
 * go through `put`, which tones them towards the haze and gives them a line, while details filled
 * straight onto the canvas have to be toned on the spot. Later shapes cover earlier ones, so the
 * order of calls in a painter decides what stands in front.
 */
#include "pictures/Fights/Props.h"

#include "pictures/Creatures/Parts.h"
#include "pictures/Paint/Noise.h"

#include <cmath>

namespace pictures {

namespace {

constexpr unsigned bark = 0x8A5C3C;
const Color4F white = rgb(0xFFFFFF);

} // namespace

void PropPainter::draw(Prop prop, Point foot, float size, float luck) {
    // Only props without haze get a shadow, and it comes first so that the prop covers it. For a
    // barrel of size 1 it is 80 wide and 18 high, moved 10 to the right.
    if (hazy == 0) {
        const float half = prop == Prop::barrel ? 40 : 58;
        canvas.fill(rgb(0x10203A, 0.2f), ellipse(foot + Point{half / 4 * size, 1}, half * size, 9 * size));
    }
    switch (prop) {
    case Prop::palm:
        return drawPalm(foot, size, luck);
    case Prop::tree:
        return drawTree(foot, size, luck);
    case Prop::pine:
        return drawPine(foot, size);
    case Prop::deadTree:
        return drawDeadTree(foot, size);
    case Prop::rock:
        return drawRock(foot, size, luck);
    case Prop::crystal:
        return drawCrystal(foot, size);
    case Prop::pillar:
        return drawPillar(foot, size, luck);
    case Prop::bush:
        return drawBush(foot, size);
    case Prop::barrel:
        return drawBarrel(foot, size);
    }
}

void PropPainter::drawPalm(Point foot, float size, float luck) {
    // Mirrors the trunk and its rings: luck below 0.5 bends the palm to the left, otherwise to the
    // right. The crown hangs on the trunk's end and isn't mirrored itself.
    const float lean = luck < 0.5f ? -1 : 1;
    const auto at = [&](float x, float y) { return foot + Point{lean * x, -y} * size; };
    const Shape trunk = tube(
        {{at(-4, 0), 12 * size}, {at(2, 50), 9 * size}, {at(16, 108), 7.5f * size}, {at(38, 156), 7 * size}});
    put(trunk, 0xB08254);
    // Eight rings, at heights from 14 to 133. y * y / 640 follows the bend of the trunk: 18 to the
    // side at height 108, where the trunk is at 16. Cutting them with a slightly shrunken trunk
    // keeps them off its line.
    for (float y = 14; y < 150; y += 17) {
        const float x = y * y / 640;
        canvas.fill(tone(rgb(0x7E5634)),
            common(grown(trunk, -2), limb(at(x - 14, y + 3), 1.2f, at(x + 14, y - 3), 1.2f)));
    }
    const Point top = at(38, 158);
    // Each frond starts upright and is turned about the top, the lowest ones first so that the
    // upper ones cover them. At 2.2 radians a tip hangs 62 * 0.59 = 36 units below the top. The
    // bend changes sign with the angle, so the two sides mirror each other.
    for (const auto& [angle, length] : {std::pair(2.2f, 62.f), std::pair(-2.2f, 62.f), std::pair(1.6f, 76.f),
             std::pair(-1.6f, 76.f), std::pair(0.95f, 74.f), std::pair(-0.95f, 74.f), std::pair(0.2f, 62.f)})
        put(leaf(top, turned(top - Point{0, length * size}, top, angle), 28 * size,
                (angle > 0 ? -13.f : 13.f) * size),
            mix(rgb(place.foliage), white, angle > 1.8f ? 0 : 0.08f));
    for (const float x : {-8.f, 7.f})
        put(circle(top + Point{x, 6} * size, 8 * size), 0x7A4E2C);
}

void PropPainter::drawTree(Point foot, float size, float luck) {
    const auto at = [&](float x, float y) { return foot + Point{x, -y} * size; };
    put(outline({{at(-9, 96)}, {at(-11, 30)}, {at(-26, 1), 0, true}, {at(0, 5)}, {at(24, 0), 0, true},
            {at(12, 30)}, {at(10, 96)}}),
        bark);
    put(limb(at(6, 60), 5 * size, at(30, 92), 4 * size), bark);
    const Color4F leaves = rgb(place.foliage);
    const float more = 10 * luck;
    // Blended into one shape, so that a single line runs round the crown. It goes over the trunk
    // and hides its upper end at 96.
    const Shape crown = blend({circle(at(-44, 112), 33 * size), circle(at(46, 116 + more), 35 * size),
                                  circle(at(0, 108), 34 * size), circle(at(-16, 150 + more), 38 * size),
                                  circle(at(24, 146), 37 * size)},
        5 * size);
    put(crown, leaves);

    // Tufts of leaves, lit from above.
    const Color4F lit = tone(mix(leaves, rgb(0xF8FFB8), 0.36f)), shaded = tone(mix(leaves, ink, 0.26f));
    const Shape inside = grown(crown, -5 * size);
    // The number falls with the size but the radius only with its square root, so a small tree has
    // fewer and relatively larger tufts: 10 at size 0.5.
    const int tufts = static_cast<int>(20 * size);
    for (int i = 0; i < tufts; ++i) {
        // Luck goes into x alone. Heights and radii depend on `i`, so they follow the same pattern
        // from tree to tree.
        const float x = -74 + 148 * dice(i, static_cast<int>(luck * 999)), y = 82 + 104 * dice(i, 7);
        const Point middle = at(x, y);
        const float radius = std::sqrt(size) * (8 + 7 * dice(i, 9));
        const Shape tuft = circle(middle, radius);
        // A circle without its copy moved up leaves a crescent along the lower edge: the shade.
        canvas.fill({shaded.r, shaded.g, shaded.b, 0.45f},
            common(inside, without(tuft, circle(middle - Point{0, radius * 0.3f}, radius))));
        // Here the circle taken away lies lower, so the upper edge is left. Its opacity climbs
        // from 0.12 at height 110 to 0.52 at 175.
        canvas.fill({lit.r, lit.g, lit.b, 0.12f + 0.4f * smooth(110, 175, y)},
            common(inside, without(circle(middle - Point{0, 2}, radius * 0.9f),
                               circle(middle + Point{0, radius * 0.3f}, radius))));
    }
}

void PropPainter::drawPine(Point foot, float size) {
    const auto at = [&](float x, float y) { return foot + Point{x, -y} * size; };
    put(limb(foot, 10 * size, at(0, 40), 8 * size), bark);
    // From the bottom up, so that each tier covers the tip of the one below. The half widths are
    // 62.8, 50.2 and 37.6.
    for (const float y : {24.f, 66.f, 108.f}) {
        const float half = 70 - y * 0.3f;
        const auto corner = [&](float x, float up) { return Knot{at(x, up), 0, true}; };
        put(outline({corner(0, y + 86), corner(half, y), {at(half * 0.55f, y + 7)}, {at(half * 0.2f, y - 4)},
                {at(-half * 0.25f, y + 6)}, {at(-half * 0.6f, y - 3)}, corner(-half, y)}),
            place.foliage);
        // The snow starts 3 units under the tip, which leaves the tier's own line in sight.
        canvas.fill(tone(white),
            outline({corner(0, y + 83), corner(half * 0.5f, y + 36), {at(half * 0.2f, y + 42)},
                {at(-half * 0.05f, y + 30)}, {at(-half * 0.3f, y + 40)}, corner(-half * 0.6f, y + 30)}));
    }
}

void PropPainter::drawDeadTree(Point foot, float size) {
    const auto at = [&](float x, float y) { return foot + Point{x, -y} * size; };
    // The branches start inside the wood they grow from and are blended with it, so one line goes
    // round the whole tree without seams at the forks.
    put(blend({tube({{at(0, 0), 15 * size}, {at(-4, 60), 9 * size}, {at(6, 112), 6 * size},
                   {at(-6, 160), 2 * size}}),
                  tube({{at(-3, 56), 7 * size}, {at(34, 92), 5 * size}, {at(40, 134), 2 * size}}),
                  tube({{at(0, 74), 6 * size}, {at(-36, 102), 4 * size}, {at(-58, 98), 2 * size}}),
                  limb(at(-32, 100), 4 * size, at(-38, 132), 1.5f * size)},
            6 * size),
        0x4E343C);
}

void PropPainter::drawRock(Point foot, float size, float luck) {
    const Color4F stone = mix(rgb(0xA8A4A8), rgb(place.path), 0.35f);
    // From -20 to 10. The outline and the lit face share it, so the light follows the top when
    // luck moves it.
    const float peak = 30 * luck - 20;
    // Gives sharp corners; the round knots below are written out instead.
    const auto at = [&](float x, float y) { return Knot{foot + Point{x, -y} * size, 0, true}; };
    put(outline({at(-56, 0), at(-44, 40), at(peak, 70), at(42, 46), at(58, 2), {foot + Point{0, 5} * size}}),
        stone);
    canvas.fill(
        tone(mix(stone, white, 0.35f)), outline({at(-42, 37), at(peak, 64), at(peak + 16, 40), at(-20, 22)}));
    if (luck > 0.4f) // moss
        canvas.fill(tone(mix(rgb(place.ground), ink, 0.12f)),
            outline({at(-52, 2), at(-47, 16), {foot + Point{-30, -9} * size}, {foot + Point{-12, -14} * size},
                {foot + Point{6, -5} * size}, at(14, -2)}));
}

void PropPainter::drawCrystal(Point foot, float size) {
    // The tall upright crystal comes last and stands in front of the two leaning ones.
    for (const auto& [angle, height] :
        {std::pair(-0.5f, 96.f), std::pair(0.55f, 80.f), std::pair(0.f, 150.f)}) {
        // `angle` is copied by name because C++17 doesn't let a lambda capture a structured
        // binding directly.
        const auto at = [&, angle = angle](float x, float y) {
            return Knot{turned(foot + Point{x, -y} * size, foot, angle), 0, true};
        };
        put(outline({at(-13, 0), at(-21, height - 30), at(0, height), at(21, height - 30), at(13, 0)}),
            place.foliage);
        // The shine isn't toned; it loses opacity with the haze instead and is gone at 1.
        canvas.fill(rgb(0xFFFFFF, 0.42f * (1 - hazy)),
            outline({at(-9, 6), at(-16, height - 32), at(-2, height - 8), at(-2, 6)}));
    }
}

void PropPainter::drawPillar(Point foot, float size, float luck) {
    const float high = 110 + 70 * luck;
    const Color4F stone = mix(rgb(0xD8D0CC), rgb(place.path), 0.35f);
    // x and y are the upper left corner, with y counted up from the foot, and the box reaches down
    // from there. The shaft is as tall as its own y and so ends at the foot.
    const auto box = [&](float x, float y, float width, float height) {
        return round_box({foot.x + x * size, foot.y - y * size, width * size, height * size}, 4 * size);
    };
    put(box(-22, high, 44, high), stone);
    // The grooves run from 22 to high - 12, clear of the base, which ends at 18, and of the
    // capital, which begins at high - 5.
    for (const float x : {-11.f, 0.f, 11.f})
        canvas.fill(tone(mix(stone, ink, 0.22f)),
            stroke(foot + Point{x, -22} * size, foot + Point{x, 12 - high} * size, 1.5f * size));
    for (const float y : {18.f, high + 15})
        put(box(-33, y, 66, 20), stone);
    // The taller the pillar, the more leaves: four at height 110, seven at 180. The tips point to
    // the left and 12 down.
    for (float y = 30; y < high; y += 24) // ivy
        put(leaf(foot + Point{-18 + y * 0.1f, -y} * size, foot + Point{-36 + y * 0.2f, -y + 12} * size,
                14 * size),
            place.foliage, 1.6f);
}

void PropPainter::drawBush(Point foot, float size) {
    const auto at = [&](float x, float y) { return foot + Point{x, -y} * size; };
    put(blend({circle(at(-34, 18), 22 * size), circle(at(0, 30), 30 * size), circle(at(34, 18), 23 * size)},
            5 * size),
        mix(rgb(place.foliage), white, 0.1f));
    for (const Point berry : {Point{-30, 24}, Point{-4, 44}, Point{16, 22}, Point{38, 26}, Point{-14, 18}})
        canvas.fill(tone(rgb(place.flowers)), circle(at(berry.x, berry.y), 4 * size));
}

void PropPainter::drawBarrel(Point foot, float size) {
    const auto at = [&](float x, float y) { return foot + Point{x, -y} * size; };
    put(outline({{at(-24, 62)}, {at(-31, 32)}, {at(-24, 1)}, {at(0, -2)}, {at(24, 1)}, {at(31, 32)},
            {at(24, 62)}}),
        0xA8703F);
    // The hoops sag by 4 in the middle, as if seen from a little above, which fits the oval lid.
    for (const float y : {14.f, 48.f})
        put(outline({{at(-29, y + 4)}, {at(0, y)}, {at(29, y + 4)}, {at(29, y - 3)}, {at(0, y - 8)},
                {at(-29, y - 3)}}),
            0x6A6470, 1.6f);
    put(ellipse(at(0, 62), 23 * size, 7 * size), 0xC48A52);
}

} // namespace pictures
