/*
 * Paints nine water figures and groups them into three families: frogs, otters and dragons. A
 * figure is a function that lays shapes over one another from back to front, with small helpers
 * for parts that recur, such as heads, horns, fins and bubbles. Many helpers define a local
 * function that turns shares of a size into figure coordinates, so one set of numbers serves
 * several sizes. The pose drives the rest: sway moves tails and fins, step moves some of the feet,
 * and the mood opens mouths.
 */
#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/Parts.h"

/// Ponds, waves and reefs.
namespace pictures {

namespace {

constexpr unsigned gold = 0xFFC93C, foam = 0xE8FBFF;

// The rim is a disc with a smaller disc taken out, so it stays 1.8 units wide whatever the size,
// and size has to be larger than that. The body is half transparent and lets what lies behind it
// show; the highlight sits at the upper left.
void bubble_at(Figure& f, Point middle, float size) {
    f.flat(circle(middle, size), rgb(0xD8F6FF, 0.55f));
    f.flat(without(circle(middle, size), circle(middle, size - 1.8f)), 0x3E8FB8);
    f.flat(ellipse(middle - Point{size * 0.35f, size * 0.4f}, size * 0.26f, size * 0.2f), 0xFFFFFF);
}

/// A band of gold with points, for kings.
void draw_crown(Figure& f, Point middle, float width, float high, unsigned jewel) {
    // Here x counts in half widths and y upwards in heights, and each knot is marked as a corner.
    // For middle (-5, -146), width 46 and high 36, the right outer point at (1.1, 0.85) lands at
    // (20.3, -176.6).
    const auto at = [&](float x, float y) { return Knot{middle + Point{x * width / 2, -y * high}, 0, true}; };
    f.put(outline({at(-0.8f, 0), at(-1.1f, 0.85f), at(-0.48f, 0.5f), at(0, 1.1f), at(0.48f, 0.5f),
              at(1.1f, 0.85f), at(0.8f, 0)}),
        gold, {}, 3.4f);
    // Sets a ball on the middle and the two outer points; the heights 1.1 and 0.85 repeat those in
    // the outline above and have to follow them.
    for (const float x : {-1.1f, 0.f, 1.1f})
        f.put(circle(at(x, x == 0 ? 1.1f : 0.85f).at, width * 0.09f), gold, {}, 2);
    f.put(ellipse(middle - Point{0, high * 0.3f}, width * 0.09f, width * 0.1f), jewel, {}, 1.8f);
}

// ---- A tadpole that becomes the pond's king

constexpr unsigned frogBlue = 0x4FBDDC, frogBelly = 0xE2F8E4, frogDark = 0x2C7FA8;

void bubblet(Figure& f) {
    const float s = f.pose.sway;
    const Shape tail =
        tube({{{20, -34}, 16}, {{50, -30}, 11}, {{66, -56 + 4 * s}, 8}, {{56 + 6 * s, -88}, 3}});
    // The fin comes before the tail, so it shows as a border around it. Both move with sway near
    // the tip, the fin a little further.
    f.put(outline({{{24, -54}}, {{46, -48}}, {{50, -70}}, {{54 + 8 * s, -108}, 0, true}, {{84, -76}},
              {{82, -40}}, {{56, -14}}, {{24, -12}}}),
        0x9BE6EC);
    f.put(tail, frogBlue);
    f.put(ellipse({-6, -38}, 46, 37), frogBlue,
        {{ellipse({-16, -14}, 36, 20), rgb(frogBelly)}, {circle({14, -64}, 6), rgb(frogDark)},
            {circle({26, -54}, 4), rgb(frogDark)}});
    for (const float x : {-34.f, 14.f})
        f.put(ellipse({x - 5 * f.pose.step, -6}, 11, 7), frogBlue);
    draw_eyes(f, {.middle = {-16, -46}, .gap = 21, .size = 13, .iris = 0x2F6FC0});
    draw_cheeks(f, {-12, -28}, 28, 7);
    draw_mouth(f, {.at = {-16, -28}, .width = 14});
    bubble_at(f, {-46, -92 - 3 * s}, 10);
    bubble_at(f, {-28, -110 + 3 * s}, 6);
}

void hind_leg(Figure& f, float side, float x, float size) {
    // side mirrors the leg and x is where it joins the body. Unlike in draw_crown, y is not
    // flipped here, so heights are written as negative numbers. With side -1, x -34 and size 1.05,
    // the knee at (24, -32) lands at (-59.2, -33.6).
    const auto at = [&](float ax, float ay) { return Point{x + side * ax * size, ay * size}; };
    f.put(outline({{at(-14, -4)}, {at(16, -9)}, {at(44, -7)}, {at(48, 0)}, {at(14, 0)}, {at(-14, 0)}}),
        0x8FDDE8);
    f.put(tube({{at(2, -34), 17 * size}, {at(24, -32), 15 * size}, {at(22, -12), 10 * size}}), frogBlue,
        {{circle(at(30, -42), 6 * size), rgb(frogDark)}});
}

/// Eyes on top of a wide head, as frogs have them.
void frog_eyes(Figure& f, Point middle, float gap, float size) {
    // Each eye sits in a skin-coloured disc half as large again as the eye's size. The figures
    // call this before they paint the body, whose upper edge then overlaps the lower part of the
    // discs and joins them to the head.
    for (const float side : {-1.f, 1.f}) {
        const Point eye = middle + Point{side * gap, 0};
        f.put(circle(eye, size * 1.5f), frogBlue);
        draw_eye(
            f, {.size = size, .iris = 0xE8A020, .ball = 0xFFF2A8, .width = 0.95f}, eye + Point{-2, 0}, side);
    }
}

void bubblefrog(Figure& f) {
    const float s = f.pose.sway;
    for (const float side : {1.f, -1.f})
        hind_leg(f, side, side * 34, 1.05f);
    frog_eyes(f, {-6, -112}, 29, 12.5f);
    f.put(blend({ellipse({0, -46}, 46, 38), ellipse({-6, -82}, 56, 28)}, 10), frogBlue,
        {{ellipse({-6, -42}, 33, 36), rgb(frogBelly)}, {circle({36, -92}, 6), rgb(frogDark)},
            {circle({26, -101}, 4), rgb(frogDark)}});
    // The line of the mouth and the open mouth below hang on this one point. A calm frog shows
    // just the line; the other moods add the open mouth over it.
    const Point mouth{-8, -78};
    f.flat(tube({{mouth - Point{38, 6}, 2}, {mouth + Point{0, 7}, 2}, {mouth + Point{40, -6}, 2}}), ink);
    if (f.pose.mood != Mood::calm)
        draw_mouth(f, {.at = mouth + Point{0, 2}, .width = 34});
    draw_cheeks(f, {-8, -74}, 46, 7);
    for (const float x : {-26.f, 18.f}) {
        f.put(limb({x * 1.1f, -44}, 8, {x * 0.95f - 4 * f.pose.step, -10}, 7), frogBlue);
        f.put(ellipse({x * 0.95f - 3 - 4 * f.pose.step, -6}, 14, 7), 0x8FDDE8);
    }
    bubble_at(f, {54, -118 - 4 * s}, 9);
}

void bubble_king(Figure& f) {
    const float s = f.pose.sway;
    // A cloak of water, held by a lily.
    f.put(outline({{{-30, -120}}, {{-76 + 2 * s, -60}}, {{-92 + 4 * s, -4}, 0, true}, {{-46, -10}}, {{0, -3}},
              {{46, -10}}, {{98 + 4 * s, -4}, 0, true}, {{80 + 2 * s, -60}}, {{34, -120}}}),
        0x6A5BD0, {{ellipse({0, 6}, 110, 18), rgb(0xF3F0FF)}});
    for (const float side : {1.f, -1.f})
        hind_leg(f, side, side * 36, 1.2f);
    frog_eyes(f, {-6, -152}, 35, 14.5f);
    f.put(blend({ellipse({0, -58}, 58, 50), ellipse({-6, -118}, 68, 32)}, 12), frogBlue,
        {{ellipse({-6, -44}, 42, 44), rgb(frogBelly)}, {circle({46, -130}, 7), rgb(frogDark)},
            {circle({34, -141}, 4.5f), rgb(frogDark)}, {circle({-52, -134}, 5), rgb(frogDark)}});
    const Point mouth{-8, -116};
    f.flat(tube({{mouth - Point{48, 8}, 2.2f}, {mouth + Point{0, 7}, 2.2f}, {mouth + Point{50, -8}, 2.2f}}),
        ink);
    if (f.pose.mood != Mood::calm)
        draw_mouth(f, {.at = mouth + Point{0, 2}, .width = 42});
    // The throat with which it sings.
    const float song = f.pose.mood == Mood::fierce ? 1.25f : 1 + 0.05f * s;
    // The throat and the mark on it grow by the same factor. A fierce mood sets it to 1.25, which
    // takes the half width from 42 to 52.5; otherwise it breathes with sway, for example 1.03 at
    // 0.6.
    f.put(ellipse({-10, -82}, 42 * song, 27 * song), 0xFFF0B8,
        {{ellipse({-10, -66}, 36 * song, 16 * song), rgb(0xFFD890)}});
    for (const float side : {-1.f, 1.f})
        f.put(tube({{{side * 58, -84}, 10}, {{side * 66, -58}, 9}, {{side * 46 - 4, -46}, 9}}), frogBlue);
    draw_crown(f, {-5, -146}, 46, 36, 0xE8486A);
    f.put(tube({{{-74, -6}, 4}, {{-78, -128}, 4}}), gold);
    f.put(circle({-62, -58}, 10), frogBlue);
    // With radius 18 around y -146 the bubble's lower edge is at -128, just where the staff ends,
    // so a new size needs a new height.
    bubble_at(f, {-79, -146}, 18);
}

// ---- An otter that rides, then rules the waves

constexpr unsigned fur = 0xBC7C48, cream = 0xF8E4C0;

/// Round, with small ears, a broad pale muzzle and whiskers.
void otter_head(Figure& f, Point at, float size, unsigned color = fur) {
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    for (const float side : {-1.f, 1.f})
        f.put(circle(to(side * 0.86f, -0.58f), size * 0.28f), color,
            {{circle(to(side * 0.86f, -0.54f), size * 0.14f), rgb(0xF0A890)}});
    f.put(ellipse(at, size * 1.08f, size * 0.9f), color,
        {{ellipse(to(-0.15f, 0.55f), size * 0.85f, size * 0.5f), rgb(cream)}});
    // Two whiskers on each side start from the muzzle, whose centre lies 0.15 to the left. The
    // formula for the outer end spreads them: a start at 0.3 rises to 0.23, one at 0.46 sinks to
    // 0.47, before sway moves both.
    for (const float side : {-1.f, 1.f})
        for (const float y : {0.3f, 0.46f})
            f.flat(limb(to(-0.15f + side * 0.5f, y), 1.1f,
                       to(-0.15f + side * 1.28f, y * 1.5f - 0.22f + 0.05f * f.pose.sway), 0.8f),
                ink);
    draw_eyes(f, {.middle = to(-0.15f, -0.1f), .gap = size * 0.47f, .size = size * 0.27f, .iris = 0x2F6FA0});
    draw_nose(f, to(-0.17f, 0.2f), size * 0.36f);
    draw_mouth(f, {.at = to(-0.17f, 0.42f), .width = size * 0.5f, .cat = true});
}

void ripple(Figure& f) {
    const float s = f.pose.sway;
    f.put(tube({{{14, -16}, 13}, {{44, -9}, 11}, {{66, -20}, 8}, {{74 + 3 * s, -42}, 4}}), fur);
    draw_feet(f, 18, 13, rgb(0x8A5A3A));
    f.put(
        outline({{{0, -86}}, {{-24, -60}}, {{-30, -24}}, {{-18, -5}}, {{20, -5}}, {{32, -24}}, {{24, -60}}}),
        fur, {{ellipse({-6, -30}, 20, 32), rgb(cream)}});
    otter_head(f, {-2, -90}, 30);
    // The shell is painted over head and body, and the paws at the end of the function over the
    // shell, so the otter seems to hold it.
    f.put(outline({{{-8, -26}, 0, true}, {{-30, -42}}, {{-24, -58}}, {{-8, -62}}, {{8, -58}}, {{14, -42}}}),
        0xFF9FB4);
    for (const float x : {-18.f, -8.f, 2.f})
        f.flat(limb({-8, -31}, 1, {x, -54}, 1.4f), 0xB84A6A);
    for (const float side : {-1.f, 1.f})
        f.put(limb({side * 26 - 2, -58}, 8, {side * 17 - 8, -44}, 7.5f), fur);
}

/// A crest of water that curls over, from right to left.
void draw_wave(Figure& f, float left, float right, float high) {
    const float s = f.pose.sway, w = right - left;
    // x runs from 0 at left to 1 at right, and y upwards in shares of high. With left -74, right
    // 92 and high 118, the tip of the curl at (0.5, 0.74) lands at (9, -87.3). Sway lifts that tip
    // by 0.03 of high, about 3.5 units at a sway of 1.
    const auto at = [&](float x, float y) { return Point{left + x * w, -y * high}; };
    f.put(outline({{at(0, 0), 0, true}, {at(0.3f, 0.22f)}, {at(0.6f, 0.34f)}, {at(0.78f, 0.62f)},
              {at(0.7f, 0.8f)}, {at(0.5f, 0.74f + 0.03f * s), 0, true}, {at(0.68f, 1.02f)},
              {at(0.94f, 0.86f)}, {at(1.04f, 0.4f)}, {at(1, 0), 0, true}}),
        0x3FA9E0,
        {{tube({{at(0.2f, 0), 4}, {at(0.6f, 0.14f), 5}, {at(0.88f, 0.5f), 4}, {at(0.82f, 0.84f), 3}}),
            rgb(0x9FE2F6)}});
    for (const Point p : {at(0.5f, 0.76f), at(0.57f, 0.9f), at(0.7f, 1)})
        f.put(circle(p, high * 0.085f), foam, {}, 2.4f);
}

void surfotter(Figure& f) {
    const float s = f.pose.sway;
    draw_wave(f, -74, 92, 118);
    // The board and its stripe are turned by the same angle about the same point; change both
    // together, or the stripe will lie askew.
    f.put(turned(ellipse({-8, -26}, 76, 9), {-8, -26}, -0.1f), 0xFFD24A,
        {{turned(ellipse({-8, -26}, 76, 3), {-8, -26}, -0.1f), rgb(0xF0563C)}});
    f.put(tube({{{20, -56}, 11}, {{44, -62}, 10}, {{62, -82 + 4 * s}, 7}, {{60, -102 + 4 * s}, 4}}), fur);
    // The legs come before the body, which covers their upper ends, and after the board, so that
    // the feet stand on it.
    for (const float x : {24.f, -26.f})
        f.put(tube({{{x * 0.4f, -58}, 12}, {{x + 4, -46}, 10}, {{x - 3, -34}, 8}}), 0x8A5A3A);
    f.put(blend({ellipse({2, -64}, 26, 22), ellipse({-14, -88}, 23, 24)}, 10), fur,
        {{ellipse({-20, -76}, 16, 27), rgb(cream)}});
    f.put(tube({{{4, -92}, 8}, {{28, -104 - 4 * s}, 7.5f}, {{44, -116 - 6 * s}, 7.5f}}), fur);
    f.put(tube({{{-28, -88}, 8}, {{-52, -84 + 3 * s}, 7.5f}, {{-66, -92 + 5 * s}, 7.5f}}), fur);
    otter_head(f, {-18, -122}, 31);
    f.put(outline({{{-46, -134}, 0, true}, {{-18, -144}}, {{12, -134}, 0, true}, {{10, -143}}, {{-18, -154}},
              {{-45, -143}}}),
        0xF0563C, {}, 3);
}

void tide_lord(Figure& f) {
    const float s = f.pose.sway;
    // A tail like a paddle, high behind it.
    f.put(outline({{{34, -20}}, {{62, -34}}, {{66, -84}}, {{58 + 5 * s, -140}}, {{84 + 7 * s, -168}},
              {{112 + 6 * s, -140}}, {{108, -70}}, {{84, -16}}, {{40, -4}}}),
        0x7A5238, {{tube({{{88, -30}, 2}, {{88, -90}, 3}, {{86 + 6 * s, -148}, 2}}), rgb(0x4E3222)}});
    draw_feet(f, 27, 19, rgb(0x6B4530));
    f.put(outline(
              {{{0, -146}}, {{-34, -112}}, {{-46, -52}}, {{-32, -8}}, {{32, -8}}, {{48, -50}}, {{36, -112}}}),
        0xA0673C, {{ellipse({-7, -52}, 29, 50), rgb(cream)}});
    // Waves for a mantle.
    for (const float side : {1.f, -1.f})
        f.put(outline({{{side * 6, -118}}, {{side * 44, -124}}, {{side * 66, -100}},
                  {{side * 78, -64 + 4 * s}, 0, true}, {{side * 52, -80}}, {{side * 40, -62}, 0, true},
                  {{side * 32, -84}}, {{side * 8, -96}}}),
            0x3FA9E0,
            {{tube({{{side * 20, -118}, 4}, {{side * 50, -108}, 4}, {{side * 66, -84}, 3}}), rgb(foam)}});
    f.put(tube({{{44, -92}, 11}, {{54, -66}, 10}, {{36, -52}, 10}}), 0xA0673C);
    // A trident of shell.
    f.put(limb({-72, -4}, 4.5f, {-72, -136}, 4.5f), gold);
    f.put(tube({{{-96, -176}, 2}, {{-94, -146}, 5}, {{-72, -134}, 6}, {{-50, -146}, 5}, {{-48, -176}, 2}}),
        gold);
    f.put(drop({-72, -138}, {-72, -190}, 14), gold);
    // This arm ends at x -72, the line of the trident's shaft, and is painted after it, so the paw
    // closes over the shaft.
    f.put(tube({{{-44, -96}, 11}, {{-62, -82}, 10}, {{-72, -88}, 10}}), 0xA0673C);
    otter_head(f, {-6, -146}, 38, 0xA0673C);
    f.put(outline({{{-42, -158}, 0, true}, {{-50, -186}, 0, true}, {{-26, -174}}, {{-8, -202}, 0, true},
              {{12, -174}}, {{38, -186}, 0, true}, {{30, -158}, 0, true}, {{-6, -170}}}),
        0x62D0EE);
    f.put(circle({-7, -177}, 6), 0xFFF3B0, {}, 2.4f);
    f.put(outline({{{-6, -96}, 0, true}, {{-26, -108}}, {{-18, -122}}, {{6, -122}}, {{14, -108}}}), 0xFF9FB4,
        {}, 3);
}

// ---- A dragon that hatches on the reef

constexpr unsigned coral = 0xFF7E8E, coralDark = 0xD23F6A, sand = 0xFFE4B8, fin = 0xFFB04A;

void coral_horn(Figure& f, Point root, float lean, float size, unsigned color = fin) {
    // y counts upwards from the root, and the finished point is turned about the root, so lean
    // never moves the foot of the horn. Both side branches start on the stem, which lets blend
    // join the three pieces. At size 0.55 the stem is about 25 units tall.
    const auto at = [&](float x, float y) { return turned(root + Point{x, -y} * size, root, lean); };
    f.put(blend({tube({{at(0, 0), 6 * size}, {at(1, 22), 5 * size}, {at(-3, 46), 4 * size}}),
                    limb(at(1, 16), 4.5f * size, at(16, 34), 3.6f * size),
                    limb(at(0, 26), 4.5f * size, at(-14, 38), 3.4f * size)},
              4),
        color, {}, 3.4f);
}

void coralling(Figure& f) {
    const float s = f.pose.sway;
    // A sea horse that stands on its curled tail.
    f.put(outline({{{14, -78}, 0, true}, {{46, -90 - 4 * s}, 0, true}, {{42, -70}}, {{54, -58}, 0, true},
              {{40, -52}}, {{42, -38 + 3 * s}, 0, true}, {{18, -42}}}),
        fin);
    f.put(tube({{{-4, -84}, 20}, {{6, -60}, 24}, {{8, -36}, 16}, {{-6, -13}, 11}, {{-28, -11}, 9},
              {{-34, -26}, 7}, {{-22, -32}, 5}}),
        coral, {{ellipse({-16, -60}, 16, 32), rgb(sand)}});
    for (const float y : {-70.f, -57.f, -44.f})
        f.flat(tube({{{-16, y}, 1.2f}, {{-7, y + 3}, 1.4f}, {{1, y}, 1.2f}}), 0xD8A46A);
    // The horn's root lies about 23 units from the centre of the head painted next, within its
    // radius of 27, and so stays hidden.
    coral_horn(f, {4, -118}, 0.35f, 0.55f);
    f.put(blend({circle({-8, -98}, 27), limb({-24, -92}, 12, {-50, -88}, 9)}, 8), coral,
        {{circle({8, -112}, 4), rgb(coralDark)}, {circle({13, -101}, 3), rgb(coralDark)}});
    f.put(ellipse({-55, -88}, 6, 10), coral, {}, 3.4f);
    draw_eye(f, {.size = 11.5f, .iris = 0x2FA39A}, {-6, -101}, 1);
    draw_eye(f, {.size = 9.5f, .iris = 0x2FA39A, .width = 0.55f}, {-28, -103}, -1);
    f.flat(ellipse({-4, -84}, 7, 4.5f), rgb(0xFF4F6F, 0.5f));
    f.put(leaf({10, -92}, {36, -102 - 4 * s}, 17), fin);
}

/// A long head with a jaw, fins for ears and horns of coral.
void dragon_head(Figure& f, Point at, float size, unsigned skin, unsigned iris) {
    const float s = f.pose.sway;
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    // This horn belongs to the far side and comes before the skull; the near one is painted at the
    // very end.
    coral_horn(f, to(0.2f, -0.6f), 0.75f, size / 30);
    // A calm dragon keeps its mouth shut; other moods drop the lower jaw by 0.28 of the head's
    // size, about 10 units at size 36. Jaw and gullet come before the skull, so the upper jaw
    // covers their upper edge.
    const float jaw = f.pose.mood == Mood::calm ? 0 : 0.28f;
    if (jaw > 0) {
        f.put(outline({{to(0.1f, 0.4f)}, {to(-0.8f, 0.56f + jaw)}, {to(-1.36f, 0.5f + jaw)},
                  {to(-0.9f, 0.84f + jaw)}, {to(0, 0.86f)}}),
            sand);
        f.flat(outline({{to(0, 0.3f)}, {to(-1.3f, 0.36f)}, {to(-1.1f, 0.5f + jaw)}, {to(-0.1f, 0.56f)}}),
            0x8E2A3E);
    }
    f.put(blend({circle(to(0, 0), size * 0.78f), ellipse(to(-0.85f, 0.2f), size * 0.62f, size * 0.36f)},
              size * 0.4f),
        skin, {{ellipse(to(-0.8f, 0.62f), size * 0.9f, size * 0.3f), rgb(sand)}});
    f.flat(ellipse(to(-1.22f, 0.05f), size * 0.08f, size * 0.05f), ink);
    // The exact comparison works because jaw is either 0 or 0.28. The drawn line stands for the
    // closed mouth, while the tooth below appears in both cases.
    if (jaw == 0)
        f.flat(tube({{to(-1.3f, 0.34f), 1.7f}, {to(-0.8f, 0.44f), 1.7f}, {to(-0.3f, 0.34f), 1.7f}}), ink);
    f.flat(outline({{to(-1, 0.38f), 0, true}, {to(-0.86f, 0.41f), 0, true}, {to(-0.94f, 0.62f), 0, true}}),
        0xFFFFFF);
    f.put(outline({{to(0.35f, 0.1f), 0, true}, {to(1.2f, -0.55f - 0.15f * s), 0, true}, {to(1.05f, -0.05f)},
              {to(1.4f, 0.2f - 0.1f * s), 0, true}, {to(0.95f, 0.35f)}, {to(1.05f, 0.72f), 0, true},
              {to(0.4f, 0.5f)}}),
        fin, {}, 3.4f);
    draw_eye(f, {.size = size * 0.32f, .iris = iris, .ball = 0xFFF6D0}, to(-0.08f, -0.14f), 1);
    draw_eye(
        f, {.size = size * 0.26f, .iris = iris, .ball = 0xFFF6D0, .width = 0.5f}, to(-0.66f, -0.16f), -1);
    coral_horn(f, to(-0.18f, -0.64f), 0.3f, size / 27);
}

/// A row of pointed fins along a back.
void sail(Figure& f, std::initializer_list<Point> roots, float size, float lean) {
    // Each fin points straight up by size and is then turned about its own root, so the row leans
    // evenly and trembles by 0.08 radians per unit of sway. The callers paint the body afterwards,
    // which covers the roots.
    for (const Point root : roots)
        f.put(drop(root, turned(root - Point{0, size}, root, lean + 0.08f * f.pose.sway), size * 0.72f,
                  size * 0.2f),
            fin, {}, 3.4f);
}

/// A wing of skin between rays, as flying fish have them.
void draw_fan(Figure& f, Point root, Point tip, float spread) {
    constexpr int rays = 5;
    std::vector<Knot> knots{{root, 0, true}};
    std::vector<Point> ends;
    for (int i = 0; i < rays; ++i) {
        // share goes from 0 for the first ray to 1 for the last, so rays has to be at least 2. It
        // turns each ray further from tip and shortens it to 65 percent in the end: a first ray of
        // 113.5 units gives a last one of 73.7.
        const float share = static_cast<float>(i) / (rays - 1);
        ends.push_back(turned(root + (tip - root) * (1 - 0.35f * share), root, spread * share));
        // Between two ray ends the edge is drawn in to 84 percent of the way from the root to
        // their midpoint, which makes the hollows of the skin. The first ray has no neighbour
        // before it, hence the test.
        if (i > 0)
            knots.push_back({root + ((ends[i - 1] + ends[i]) / 2 - root) * 0.84f});
        knots.push_back({ends.back(), 0, true});
    }
    const Shape skin = outline(knots);
    f.put(skin, fin);
    // The rays are cut to the skin shrunk by 3, so they stop short of its edge and leave the
    // border free.
    for (const Point end : ends)
        f.flat(common(grown(skin, -3), limb(root, 3, end, 1)), 0xE06A3A);
}

void coraldrake(Figure& f) {
    const float s = f.pose.sway;
    // A serpent that rises from one loop.
    f.put(tube({{{30, -20}, 16}, {{66, -16}, 12}, {{84, -36}, 9}, {{80 + 3 * s, -60}, 5}}), coral);
    // The tail fin's root moves by 3 * s like the end of the tail, and its points by more, so it
    // flutters without coming off.
    f.put(outline({{{80 + 3 * s, -56}, 0, true}, {{60 + 6 * s, -88}, 0, true}, {{82 + 5 * s, -80}},
              {{104 + 6 * s, -92}, 0, true}, {{94, -64}}}),
        fin);
    sail(f, {{20, -100}, {28, -76}, {32, -52}}, 32, 1.1f);
    f.put(tube({{{-18, -124}, 17}, {{8, -104}, 19}, {{12, -72}, 23}, {{14, -42}, 25}, {{-10, -20}, 20},
              {{-42, -18}, 15}, {{-62, -12}, 6}}),
        coral,
        {{tube({{{-24, -116}, 8}, {{-6, -98}, 11}, {{-8, -68}, 14}, {{-8, -40}, 14}}), rgb(sand)},
            {circle({24, -70}, 4.5f), rgb(coralDark)}, {circle({28, -56}, 3.5f), rgb(coralDark)},
            {circle({24, -38}, 4.5f), rgb(coralDark)}});
    for (const float x : {20.f, -18.f}) // flippers
        f.put(leaf({x * 0.7f, -60}, {x - 34, -34 + 4 * s}, 24, -6), fin);
    dragon_head(f, {-22, -128}, 29, coral, 0x2FA39A);
}

void reef_dragon(Figure& f) {
    const float s = f.pose.sway;
    const Color4F body = rgb(0xE8506E), dark = rgb(0xA82A58);
    // Loops that rise behind it, as from the sea.
    f.put(tube({{{84, -8}, 11}, {{100, -44}, 10}, {{92, -92}, 8}, {{104 + 4 * s, -122}, 5}}), body);
    f.put(outline({{{104 + 4 * s, -116}, 0, true}, {{74 + 6 * s, -142}, 0, true}, {{100 + 5 * s, -142}},
              {{112 + 6 * s, -172}, 0, true}, {{118 + 5 * s, -140}}, {{138 + 6 * s, -132}, 0, true}}),
        fin);
    sail(f, {{34, -70}, {54, -82}, {74, -70}}, 32, 0.3f);
    f.put(tube({{{20, -14}, 19}, {{30, -50}, 19}, {{54, -66}, 18}, {{76, -48}, 17}, {{84, -10}, 15}}), body,
        {{tube({{{38, -20}, 7}, {{46, -42}, 7}, {{60, -44}, 7}, {{66, -16}, 7}}), rgb(sand)}});
    sail(f, {{-4, -164}, {14, -142}}, 34, 1.05f);
    // The wing comes before the neck, whose thick middle covers the root at (2, -112), so it seems
    // to grow from the far side.
    draw_fan(f, {2, -112}, {88, -186 - 10 * s}, 1.15f);
    f.put(tube({{{-36, -154}, 20}, {{-8, -138}, 23}, {{-2, -104}, 27}, {{-8, -66}, 31}, {{-12, -32}, 32},
              {{-44, -18}, 20}, {{-78, -14}, 12}, {{-98, -24}, 4}}),
        body,
        {{tube({{{-42, -146}, 9}, {{-22, -128}, 12}, {{-20, -98}, 15}, {{-28, -62}, 18}, {{-32, -30}, 18}}),
             rgb(sand)},
            {circle({10, -106}, 5), dark}, {circle({12, -88}, 4), dark}, {circle({12, -66}, 6), dark},
            {circle({8, -46}, 4), dark}});
    // The left ends of the belly lines move outwards as the body widens: x -36 at y -112, but
    // -43.2 at y -52.
    for (const float y : {-112.f, -92.f, -72.f, -52.f})
        f.flat(tube({{{-36 + (y + 112) * -0.12f, y}, 1.2f}, {{-24, y + 5}, 1.6f}, {{-10, y + 1}, 1.2f}}),
            0xD8A46A);
    for (const float x : {18.f, -32.f}) {
        f.put(tube({{{x, -70}, 12}, {{x - 24, -52 + 3 * s}, 10}, {{x - 34, -62 + 4 * s}, 8}}), body);
        // Three claws fan out around one point beside the end of the arm. They take the same 4 * s
        // as that end and so stay on the paw.
        for (const float turn : {-0.5f, 0.1f, 0.7f})
            f.put(drop({x - 36, -64 + 4 * s}, turned({x - 52, -72 + 4 * s}, {x - 36, -64 + 4 * s}, turn), 7),
                sand, {}, 2.4f);
    }
    // turn spreads the two whiskers: without sway one ends at y -142 and the other at -122. Their
    // roots lie where the muzzle is painted next, so the head has to come afterwards.
    for (const float turn : {0.f, 0.5f}) // whiskers
        f.put(
            tube({{{-78, -150}, 4}, {{-96, -134 + 20 * turn}, 3}, {{-112, -142 + 40 * turn + 5 * s}, 1.4f}}),
            fin, {}, 2);
    dragon_head(f, {-42, -160}, 36, 0xE8506E, 0xE8A020);
}

} // namespace

// As in the forest, the three figures of an entry go from the youngest to the fully grown.
std::vector<Family> ocean_families() {
    return {{"bubble", 0x2A86B8, {bubblet, bubblefrog, bubble_king}},
        {"otter", 0x3C87C9, {ripple, surfotter, tide_lord}},
        {"coral", 0xC6456B, {coralling, coraldrake, reef_dragon}}};
}

} // namespace pictures
