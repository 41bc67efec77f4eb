/*
 * Paints creatures by laying shapes on a Figure from back to front, so that a later put covers an
 * earlier one. Y grows downwards and the ground lies near 0, so heights are negative. Shared
 * helpers for jelly, bank, egg and stone take sizes and colours, and short functions call them
 * with the numbers of one form. Movement comes from f.pose.sway, which is added to coordinates,
 * mostly more at the top than near the foot. The table at the end is the one way in from outside.
 */
#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/Parts.h"

/// Food, treasure, eggs, stones and fruit: with faces, but no fighters.
namespace pictures {

namespace {

// ---- Jelly, which wobbles

struct Jelly {
    float width, high;
    unsigned color, sauce;
};

// The outline starts at the top left. Sway moves the top corners by 3 * s, the sides by s and the
// foot not at all, which makes the wobble. With foot -3, width 92, high 58 and s 1, the top lies
// at -61 and its corners at -30.1 and 36.1.
Shape pudding(float foot, float width, float high, float s) {
    return outline({{{-width * 0.36f + 3 * s, foot - high}}, {{width * 0.36f + 3 * s, foot - high}},
        {{width * 0.47f + s, foot - high * 0.4f}}, {{width * 0.5f, foot - 3}}, {{0, foot}},
        {{-width * 0.5f, foot - 3}}, {{-width * 0.47f + s, foot - high * 0.4f}}});
}

// Needs the same foot, width, high and s as the pudding beneath, because its two upper corners
// repeat those of the pudding, 1 lower. The lower edge jumps between 0.2 and 0.3 to 0.36 of the
// height, which gives the drips.
Shape sauce_on(float foot, float width, float high, float s) {
    const float y = foot - high;
    return outline({{{-width * 0.36f + 3 * s, y + 1}}, {{0, y - 4}}, {{width * 0.36f + 3 * s, y + 1}},
        {{width * 0.42f, y + high * 0.34f}}, {{width * 0.27f, y + high * 0.2f}},
        {{width * 0.1f, y + high * 0.36f}}, {{-width * 0.08f, y + high * 0.2f}},
        {{-width * 0.24f, y + high * 0.3f}}, {{-width * 0.38f, y + high * 0.2f}}});
}

// Distances follow the eye size: at 9 the eyes get a gap of 14.4, and the cheeks sit 10.8 and the
// mouth 9.9 below the given point.
void jelly_face(Figure& f, Point at, float size) {
    draw_eyes(f, {.middle = at, .gap = size * 1.6f, .size = size, .iris = 0xA03A78});
    draw_cheeks(f, at + Point{0, size * 1.2f}, size * 2.7f, size * 0.6f);
    draw_mouth(f, {.at = at + Point{0, size * 1.1f}, .width = size});
}

void small_jelly(Figure& f) {
    const float s = f.pose.sway;
    f.put(pudding(-3, 92, 58, s), 0xFF9FD0);
    f.put(sauce_on(-3, 92, 58, s), 0xFFF0C8);
    jelly_face(f, {-6, -27}, 9);
}

void jelly(Figure& f) {
    const float s = f.pose.sway;
    f.put(ellipse({0, -6}, 74, 9), 0xE8F2FF);
    f.put(pudding(-8, 112, 82, s), 0xFFD36A);
    f.put(sauce_on(-8, 112, 82, s), 0xB0602A);
    jelly_face(f, {-6, -42}, 11);
    // Stalk and cherry share the shift of 4 * s, close to the 3 * s of the top they rest on. The
    // stalk goes first, so the cherry hides its lower end.
    f.put(tube({{{3 + 4 * s, -106}, 2.4f}, {{12 + 4 * s, -120}, 2}}), 0x5FA03A, {}, 2);
    f.put(circle({2 + 4 * s, -98}, 13), 0xF0384F);
}

void big_jelly(Figure& f) {
    const float s = f.pose.sway;
    f.put(ellipse({0, -6}, 92, 10), 0xFFE08A);
    // The tiers go from the bottom up, and each foot reaches below the top under it (-62 against
    // -70, -104 against -110), so no gap shows. The growing factors 0.6, 1 and 1.6 make the upper
    // tiers swing further.
    f.put(pudding(-8, 148, 62, s * 0.6f), 0xA8E070);
    f.put(pudding(-62, 112, 48, s), 0xFFB0D8);
    f.put(pudding(-104, 78, 38, s * 1.6f), 0xFFD36A);
    f.put(sauce_on(-104, 78, 38, s * 1.6f), 0xFFF8EC);
    for (const float x : {-62.f, -38.f, 40.f, 62.f})
        f.put(circle({x, -64}, 8), 0xFFF8EC, {}, 3);
    jelly_face(f, {-6, -40}, 12);
    f.put(star({3 + 6 * s, -158}, 19), 0xFFD23A);
}

// ---- A bank on four legs

void piggy(Figure& f, float size, unsigned color, unsigned dark, bool coin) {
    const float s = f.pose.sway;
    // Scales positions only. Lengths must be multiplied by size where they are written; the tail's
    // thickness and the slot's 3.4 are not, and stay alike in both banks.
    const auto at = [&](float x, float y) { return Point{x, y} * size; };
    // The coin comes before the body, which then hides its lower edge: at size 1 the coin reaches
    // down to -83 and the body begins at -91.
    if (coin)
        f.put(ellipse(at(12, -104 - 4 * s), 21 * size, 21 * size), 0xFFE27A,
            {{star(at(12, -106 - 4 * s), 13 * size), rgb(0xD88A1A)}});
    f.put(tube({{at(50, -46), 4}, {at(64, -54), 4}, {at(60, -66), 3.5f}, {at(54, -56), 3},
              {at(70, -50 - 4 * s), 2.5f}}),
        dark);
    for (const float x : {36.f, -18.f})
        draw_leg(f, at(x, -26), 9 * size, -1, rgb(dark), rgb(dark));
    f.put(ellipse(at(6, -50), 55 * size, 41 * size), color);
    for (const float x : {28.f, -26.f})
        draw_leg(f, at(x, -22), 10 * size, 1, rgb(color), rgb(dark));
    f.flat(limb(at(0, -86), 3.4f, at(24, -86), 3.4f), ink);
    for (const float side : {1.f, -1.f})
        f.put(leaf(at(-30 + side * 15, -76), at(-28 + side * 31, -101 + 3 * s), 23 * size, side * 4), color,
            {{leaf(at(-30 + side * 16, -78), at(-28 + side * 27, -95), 10 * size), rgb(0xFF9CA8)}});
    f.put(ellipse(at(-32, -58), 32 * size, 28 * size), color);
    draw_eyes(f, {.middle = at(-36, -65), .gap = 15 * size, .size = 8 * size, .iris = 0x7A5A3A});
    f.put(ellipse(at(-39, -50), 14 * size, 10 * size), 0xFFA9B4, {}, 3.4f);
    for (const float x : {-44.f, -35.f})
        f.flat(ellipse(at(x, -50), 2.4f * size, 3.8f * size), 0x8E3A50);
    draw_mouth(f, {.at = at(-38, -37), .width = 10 * size});
}

void silver_piggy(Figure& f) {
    piggy(f, 0.95f, 0xD5DFEF, 0x93A3BF, false);
}
void gold_piggy(Figure& f) {
    piggy(f, 1.25f, 0xFFD04A, 0xD0861C, true);
}

// ---- Eggs, with a pattern of their camp, from which somebody looks out

void egg(Figure& f, unsigned shell, unsigned pattern, const std::vector<Shape>& marks) {
    // The caller must pass at least four marks, as entries 0 to 3 are read without a check. The
    // shell rocks about the origin, just below its foot, by 0.035 radians (2 degrees) for a sway
    // of 1.
    const float s = f.pose.sway;
    const Shape whole = turned(outline({{{0, -124}}, {{-34, -96}}, {{-49, -50}}, {{-32, -10}}, {{0, -2}},
                                   {{32, -10}}, {{49, -50}}, {{34, -96}}}),
        {0, 0}, 0.035f * s);
    f.put(whole, shell,
        {{marks[0], rgb(pattern)}, {marks[1], rgb(pattern)}, {marks[2], rgb(pattern)},
            {marks[3], rgb(pattern)}});
    // The crack through which it sees.
    const Shape hole =
        outline({{{-42, -66}, 0, true}, {{-30, -78}, 0, true}, {{-20, -72}, 0, true}, {{-8, -84}, 0, true},
            {{6, -73}, 0, true}, {{18, -80}, 0, true}, {{32, -64}, 0, true}, {{22, -48}, 0, true},
            {{8, -54}, 0, true}, {{-6, -44}, 0, true}, {{-20, -53}, 0, true}, {{-33, -47}, 0, true}});
    f.put(hole, 0x3A2A50);
    draw_eyes(f, {.middle = {-7, -63}, .gap = 14, .size = 8.5f, .iris = pattern, .ball = 0xFFFBE8});
}

void forest_egg(Figure& f) {
    egg(f, 0xF2F6D0, 0x57A85A,
        {leaf({-30, -34}, {-6, -14}, 15), leaf({30, -36}, {6, -14}, 15), leaf({-4, -88}, {-14, -118}, 16),
            leaf({2, -90}, {22, -112}, 15)});
}
void volcano_egg(Figure& f) {
    egg(f, 0xFFE2C4, 0xE0552F,
        {drop({-24, -14}, {-26, -42}, 17), drop({0, -10}, {2, -40}, 19), drop({25, -14}, {28, -42}, 17),
            drop({0, -94}, {6, -120}, 20)});
}
void ocean_egg(Figure& f) {
    egg(f, 0xE2F4FF, 0x3F8FD6,
        {tube({{{-46, -30}, 4}, {{-24, -38}, 4}, {{0, -29}, 4}, {{24, -38}, 4}, {{46, -30}, 4}}),
            tube({{{-36, -14}, 4}, {{-14, -21}, 4}, {{8, -13}, 4}, {{34, -20}, 4}}), circle({-12, -102}, 8),
            circle({10, -110}, 5)});
}

// ---- Stones of light

void stone(Figure& f, int crystals, unsigned color) {
    struct Crystal {
        float x, lean, high, width;
    };
    // The order is that of growth: a stone takes the first 1, 3 or 5 entries, so the count must
    // stay within 1 to 5. The loop runs backwards to put the tall middle crystal in front.
    constexpr Crystal all[] = {{0, 0, 104, 42}, {26, 0.42f, 76, 32}, {-28, -0.45f, 84, 32},
        {44, 0.85f, 54, 25}, {-46, -0.9f, 54, 25}};
    // Bigger stones are also taller: 1, 3 and 5 crystals add 0, 10 and 20, which makes the middle
    // one 104, 114 or 124 high.
    const float more = static_cast<float>(crystals - 1) * 5;
    for (int i = crystals - 1; i >= 0; --i) {
        const Crystal& each = all[i];
        const float top = each.high + more, half = each.width / 2;
        const Point foot{each.x * 0.6f, -8};
        // Lets the outlines below be written as if the crystal stood upright: ax goes sideways, up
        // goes upwards, and the point is then turned about the foot by the lean.
        const auto at = [&](float ax, float up) {
            return Knot{turned(foot + Point{ax, -up}, foot, each.lean), 0, true};
        };
        f.put(outline({at(-half * 0.7f, 0), at(-half, top * 0.72f), at(0, top), at(half, top * 0.72f),
                  at(half * 0.7f, 0)}),
            color);
        f.flat(outline({at(-half * 0.45f, 6), at(-half * 0.68f, top * 0.7f), at(-half * 0.1f, top * 0.9f),
                   at(-half * 0.1f, 6)}),
            rgb(0xFFFFFF, 0.45f));
    }
    // Comes last to cover the feet of the crystals, and widens with their number: 37, 47 or 57 to
    // either side.
    f.put(ellipse({0, -9}, 32 + 5 * static_cast<float>(crystals), 10), 0x8A8398);
}

void glow_stone(Figure& f) {
    stone(f, 1, 0x6FE0BC);
}
void shine_stone(Figure& f) {
    stone(f, 3, 0x62AEF8);
}
void star_stone(Figure& f) {
    stone(f, 5, 0xB486FF);
    f.put(star({0, -62}, 19), 0xFFE27A, {}, 3);
}

void fruit(Figure& f) {
    const float s = f.pose.sway;
    // The stalk begins at -92, in the dip where the two round halves of the fruit meet (54 + 38),
    // and goes in before them so that they cover its root.
    f.put(tube({{{0, -92}, 5}, {{6 + 2 * s, -116}, 4}}), 0x8A5A34);
    f.put(leaf({5, -108}, {54 + 3 * s, -124}, 28, -7), 0x5DB55A);
    f.put(blend({circle({-22, -54}, 44), circle({22, -54}, 44), ellipse({0, -28}, 34, 26)}, 6), 0xF2504F,
        {{circle({46, -90}, 36), rgb(0xFFB648)}});
    f.flat(turned(ellipse({-38, -74}, 8, 14), {-38, -74}, 0.6f), rgb(0xFFFFFF, 0.75f));
    f.put(star({4, -46}, 18), 0xFFE27A, {}, 3);
}

} // namespace

// The drawing functions are local to this file, so a new one appears nowhere until it is listed
// here. Keep the order within a list: the stones, for one, go from 1 to 3 to 5 crystals.
std::vector<Family> useful_families() {
    return {{"jelly", 0xE86FB4, {small_jelly, jelly, big_jelly}},
        {"piggy", 0xC98A14, {silver_piggy, gold_piggy}},
        {"egg", 0x8CBF9A, {forest_egg, volcano_egg, ocean_egg}},
        {"stone", 0x6B7FB0, {glow_stone, shine_stone, star_stone}}, {"fruit", 0x8CBF5A, {fruit}}};
}

} // namespace pictures
