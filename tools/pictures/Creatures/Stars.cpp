/*
 * Draws the three forms of one family of star creatures and hands them out through star_families.
 * Each form is a function that paints a Figure from back to front: trail, gate or tail first, then
 * wings, body, tinted breast and face. The pose's sway moves floating bodies, wing tips and
 * crests, while most roots stay fixed, so that parts bend without coming loose. The two birds
 * share owl_face, which also opens their beaks by mood.
 */
#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/Parts.h"

/// What has fallen from the sky, and flies back to it. The game tints its breast.
namespace pictures {

namespace {

constexpr unsigned violet = 0x8A70EA, night = 0x4A3AA8, gold = 0xFFD75A, pale = 0xF3EEFF;

void spark(Figure& f, Point middle, float size) {
    // A knot on one of the axes is a tip and gets a sharp corner; the four at 0.18 between them
    // stay soft and form the narrow waist.
    const auto at = [&](float x, float y) { return Knot{middle + Point{x, y} * size, 0, x == 0 || y == 0}; };
    f.flat(outline({at(0, -1), at(0.18f, -0.18f), at(1, 0), at(0.18f, 0.18f), at(0, 1), at(-0.18f, 0.18f),
               at(-1, 0), at(-0.18f, -0.18f)}),
        0xFFF6C4);
}

/// A star with round arms.
Shape soft_star(Point middle, float radius) {
    // Ten knots, a tenth of a turn (0.62832) apart, begin at the top and alternate between the
    // full radius and 0.62 of it: 50 and 31 for the starlet. None is marked as a corner, which
    // keeps the arms round.
    std::vector<Knot> knots;
    for (int i = 0; i < 10; ++i)
        knots.push_back({turned(
            middle - Point{0, radius * (i % 2 ? 0.62f : 1)}, middle, static_cast<float>(i) * 0.62832f)});
    return outline(knots);
}

void starlet(Figure& f) {
    // Body, face and trail are all placed from y, so they float together. At a sway of 1 the body
    // rises by 3, but the added 4 and 6 leave the trail's tips 1 and 3 lower, as if they lagged
    // behind.
    const float s = f.pose.sway, y = -56 - 3 * s; // it floats
    // The trail of the star that it was.
    f.put(
        outline({{{12, y - 16}}, {{60, y - 48 + 4 * s}, 0, true}, {{46, y - 18}},
            {{88, y - 14 + 6 * s}, 0, true}, {{50, y + 5}}, {{72, y + 24 + 4 * s}, 0, true}, {{14, y + 24}}}),
        0xFFB93A);
    f.flat(
        outline({{{12, y - 6}}, {{46, y - 26 + 4 * s}, 0, true}, {{36, y - 10}},
            {{68, y - 10 + 6 * s}, 0, true}, {{38, y + 3}}, {{52, y + 12 + 4 * s}, 0, true}, {{14, y + 14}}}),
        0xFFEE9A);
    f.put(soft_star({0, y}, 50), violet, {{circle({0, y - 58}, 26), rgb(gold)}});
    // Has to come after the star, which would cover it, and before the face.
    f.tinted(ellipse({-4, y + 24}, 14, 8));
    draw_eyes(f, {.middle = {-6, y - 5}, .gap = 15, .size = 11, .iris = 0xB86AF0});
    draw_cheeks(f, {-5, y + 9}, 23, 5);
    draw_mouth(f, {.at = {-6, y + 7}, .width = 9});
    spark(f, {58, -104}, 9);
    spark(f, {-48, -104 + 3 * s}, 7);
}

/// A bird's face under a pointed crest.
void owl_face(Figure& f, Point at, float size) {
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    // The right half is a little larger, being the nearer one with the head turned left.
    f.put(blend({circle(to(-0.42f, 0), size * 0.56f), circle(to(0.46f, 0), size * 0.6f)}, size * 0.2f), pale,
        {}, 3);
    draw_eyes(f, {.middle = to(0, -0.02f),
                     .gap = size * 0.44f,
                     .size = size * 0.34f,
                     .iris = 0xFFB52E,
                     .width = 0.95f});
    // A calm beak is closed and has no lower half. Otherwise that half goes first and hangs out
    // below the upper one: at size 30 its tip is 24.6 below the middle, the upper one's 19.8.
    const float open = f.pose.mood == Mood::calm ? 0 : 0.26f;
    if (open > 0)
        f.put(outline({{to(-0.2f, 0.34f), 0, true}, {to(0.18f, 0.34f), 0, true},
                  {to(-0.04f, 0.56f + open), 0, true}}),
            0xC8781A, {}, 2.6f);
    f.put(outline({{to(-0.22f, 0.26f)}, {to(0, 0.1f)}, {to(0.2f, 0.26f)}, {to(-0.04f, 0.66f), 0, true}}),
        0xFFB52E, {}, 2.8f);
}

void starwing(Figure& f) {
    const float s = f.pose.sway;
    // The middle feather, 7, comes last to lie on top, and it alone is violet. The comparison is
    // exact because 7 is among the listed values.
    for (const float x : {16.f, -2.f, 7.f})
        f.put(leaf({6, -34}, {x * 2.6f + 12 + 4 * s, -1 + std::abs(x - 7) * 0.5f}, 19),
            x == 7 ? violet : night, {{circle({x * 2.6f + 12, 0}, 13), rgb(gold)}});
    // Painted before the body, which hides the roots. The left wing has a negative spread, so both
    // fans open downwards from a raised first feather.
    draw_wing(f, {24, -74}, {104, -138 - 16 * s}, 5, 1.5f, rgb(violet), rgb(gold));
    draw_wing(f, {-24, -74}, {-100, -134 - 16 * s}, 5, -1.5f, rgb(violet), rgb(gold));
    f.put(outline({{{0, -132}}, {{-32, -112}}, {{-38, -62}}, {{-14, -22}}, {{14, -22}}, {{38, -62}},
              {{32, -112}}}),
        violet);
    f.tinted(ellipse({-3, -50}, 21, 22));
    for (const float x : {-14.f, 10.f})
        f.put(ellipse({x, -20}, 8, 10), 0xFFB52E);
    // Just the tips sway, and the gold patches move along with them.
    for (const float side : {1.f, -1.f})
        f.put(leaf({side * 14 - 2, -118}, {side * 42 + 3 * s, -164}, 21, side * -5), night,
            {{circle({side * 42 + 3 * s, -166}, 18), rgb(gold)}});
    owl_face(f, {-5, -96}, 30);
    f.put(star({-4, -124}, 12), gold, {}, 2.4f);
}

void sky_warden(Figure& f) {
    const float s = f.pose.sway;
    // The gate to the stars stands open behind it.
    const Point gate{4, -128};
    f.put(without(circle(gate, 78), circle(gate, 64)), gold);
    // Eight rays, an eighth of a turn apart. They start at 76, within the ring that ends at 78, so
    // no gap shows, and the sway rocks them all by up to 0.06 for a sway of 1.
    for (int i = 0; i < 8; ++i) {
        const float angle = static_cast<float>(i) * 0.7854f + 0.06f * s;
        f.put(drop(turned(gate - Point{0, 76}, gate, angle), turned(gate - Point{0, 96}, gate, angle), 17),
            gold, {}, 3);
    }
    // From the outer pair to the middle one, which ends lowest, at y -3 against -17, and lies on
    // top.
    for (const float x : {-2.f, 2.f, -1.f, 1.f, 0.f})
        f.put(leaf({4, -52}, {x * 24 + 8 + 6 * s, -3 - std::abs(x) * 7}, 23), x == 0 ? gold : violet,
            {{circle({x * 24 + 8 + 6 * s, -2}, 19), rgb(x == 0 ? pale : gold)}});
    // On each side the lower wing comes first and the upper one overlaps it. They beat against
    // each other: a positive sway lifts the upper tip by 15 and lowers the other by 9.
    for (const float side : {1.f, -1.f}) {
        draw_wing(f, {side * 22, -72}, {side * 96, -34 + 9 * s}, 4, side * 0.75f, rgb(night), rgb(0x9FE6FF));
        draw_wing(f, {side * 26, -104}, {side * 122, -166 - 15 * s}, 6, side * 1.45f, rgb(violet), rgb(pale));
    }
    f.put(outline({{{0, -170}}, {{-36, -146}}, {{-44, -92}}, {{-16, -42}}, {{16, -42}}, {{44, -92}},
              {{36, -146}}}),
        night);
    f.tinted(outline(
        {{{-3, -108}}, {{-32, -100}}, {{-26, -72}}, {{-3, -46}, 0, true}, {{22, -72}}, {{28, -100}}}));
    f.put(star({-3, -82}, 14), 0xFFF3B8, {}, 2.4f);
    for (const float x : {-14.f, 10.f})
        f.put(ellipse({x, -39}, 9, 10), 0xFFB52E);
    // The horns get thinner from 9 to 2, and the sway reaches just their tips.
    for (const float side : {1.f, -1.f})
        f.put(
            tube({{{side * 18 - 2, -156}, 9}, {{side * 44, -176}, 8}, {{side * 36 + 2 * s, -206}, 2}}), gold);
    owl_face(f, {-5, -130}, 34);
    f.put(drop({-4, -152}, {-4, -188}, 20), 0x9FE6FF, {}, 3);
}

} // namespace

// The one way into this code from outside. The forms are listed from the smallest to the largest.
std::vector<Family> star_families() {
    return {{"starwing", 0x8468D8, {starlet, starwing, sky_warden}}};
}

} // namespace pictures
