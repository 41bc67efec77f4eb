/*
 * Paints nine forest figures out of simple shapes and hands them out as three families. Each
 * figure is a function that draws from back to front, so the order of calls decides what covers
 * what. The ground is near y 0 and heights are negative; the figures look to the left. Movement
 * comes from the figure's pose: sway shifts hanging parts by a few units, step moves feet. Turtles
 * and deer share body painters that take a small struct of measures, and each figure then adds its
 * own head and plants.
 */
#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/Parts.h"

/// Leaves, moss and vines.
namespace pictures {

namespace {

constexpr unsigned leafGreen = 0x57B947, darkLeaf = 0x2F8A45, bark = 0x9A6B43, blossom = 0xFF9CC2;

void blossom_at(Figure& f, Point middle, float size, unsigned color = blossom) {
    for (int i = 0; i < 5; ++i)
        f.put(circle(turned(middle - Point{0, size * 0.6f}, middle, static_cast<float>(i) * 1.2566f),
                  size * 0.5f),
            color, {}, 1.8f);
    f.flat(circle(middle, size * 0.36f), 0xFFD54A);
}

// ---- A seed that becomes the wisest tree of the wood

void sprout(Figure& f) {
    const float s = f.pose.sway;
    draw_feet(f, 17, 14, rgb(0x7FB04E));
    f.put(tube({{{0, -78}, 5}, {{2 + 3 * s, -98}, 4}}), 0x8CC152);
    f.put(leaf({3 + 3 * s, -96}, {-46 + 5 * s, -122 - 5 * s}, 34, 8), leafGreen);
    f.put(leaf({3 + 3 * s, -96}, {50 + 5 * s, -126 + 5 * s}, 38, -9), leafGreen);
    f.put(outline({{{0, -90}, 0, true}, {{-31, -62}}, {{-41, -34}}, {{-27, -8}}, {{27, -8}}, {{41, -34}},
              {{31, -62}}}),
        0xD9E97A, {{ellipse({0, -92}, 60, 40), rgb(0x9FD45C)}});
    draw_eyes(
        f, {.middle = {-7, -40}, .gap = 16, .size = 10, .iris = 0x4B7A2C, .sleepy = 0.75f, .lid = 0xCBE070});
    draw_cheeks(f, {-7, -26}, 26, 6);
    draw_mouth(f, {.at = {-7, -25}, .width = 9});
}

void leafpuff(Figure& f) {
    const float s = f.pose.sway;
    draw_feet(f, 20, 16, rgb(0x6F9E44));
    // A parasol for all its friends.
    f.put(tube({{{40, -44}, 5}, {{36, -80}, 5}, {{16 + 4 * s, -122}, 4}}), 0x8CC152);
    f.put(outline({{{0, -92}, 0, true}, {{-19, -36}}, {{0, -10}}, {{19, -36}}}), 0x8CC152);
    f.put(
        outline({{{2, -100}}, {{-34, -76}}, {{-44, -38}}, {{-30, -9}}, {{30, -9}}, {{44, -38}}, {{36, -76}}}),
        0xC6E36C, {{ellipse({-8, -24}, 27, 22), rgb(0xF1F7B8)}});
    // The leaves run from x -34 to 34 in steps of 17, and the outer ones end higher, at y -10.8
    // against -4 in the middle. In C++ -1 % 2 is -1, which still counts as true, so both odd
    // leaves come out dark.
    for (int i = -2; i <= 2; ++i) { // a skirt of leaves
        const auto x = static_cast<float>(i) * 17;
        f.put(leaf({x * 0.9f, -36}, {x * 1.35f + 2 * s, -4 - std::abs(x) * 0.2f}, 19),
            i % 2 ? darkLeaf : leafGreen);
    }
    // The roof has a name because it is used twice: painted as it is, and shrunk by 6 to cut the
    // veins off before they reach its edge.
    const Shape roof = outline({{{-84 + 4 * s, -98 + 6 * s}, 0, true}, {{-58, -140}}, {{0, -160}},
        {{56, -146}}, {{92 + 4 * s, -112 - 6 * s}, 0, true}, {{58, -108}}, {{30, -114}}, {{0, -104}},
        {{-34, -108}}, {{-60, -98}}});
    f.put(roof, leafGreen);
    for (const float x : {-48.f, -20.f, 14.f, 48.f})
        f.flat(common(grown(roof, -6),
                   tube({{{6, -160}, 1.6f}, {{x * 0.7f, -132}, 1.6f}, {{x * 1.3f, -98}, 1.6f}})),
            0x2F8A45);
    draw_eyes(
        f, {.middle = {-8, -66}, .gap = 18, .size = 11, .iris = 0x4B7A2C, .sleepy = 0.35f, .lid = 0xBBD964});
    draw_cheeks(f, {-8, -50}, 29, 7);
    draw_mouth(f, {.at = {-8, -50}, .width = 12});
    f.put(circle({40, -48}, 9), 0xC6E36C);
}

// The beard is laid from the outside in, so the two light middle leaves lie on top. Distance from
// x -7 sets how low a leaf hangs: the one for 30 ends at y -10.25, the one for 3 at -30.5.
void leaf_elder(Figure& f) {
    const float s = f.pose.sway;
    // Roots to walk on.
    for (const float x : {-34.f, 30.f, -8.f})
        f.put(tube({{{x * 0.6f, -50}, 16}, {{x, -18}, 11}, {{x * 1.5f - 8 - f.pose.step * 8, -5}, 5}}), bark);
    // A staff with a lantern of light.
    f.put(tube({{{-66, -4}, 5}, {{-62, -70}, 5}, {{-70, -128}, 5}, {{-54, -146}, 4}, {{-46, -132}, 3}}),
        0x7A5130);
    f.flat(circle({-46 + 2 * s, -116}, 20), rgb(0xFFF3A0, 0.4f));
    f.put(drop({-46 + 2 * s, -110}, {-46, -132}, 20), 0xFFD84D);
    f.put(outline({{{-30, -140}}, {{-42, -70}}, {{-46, -26}}, {{46, -26}}, {{44, -70}}, {{30, -140}}}), bark,
        {{tube({{{26, -120}, 2}, {{32, -70}, 3}, {{34, -30}, 2}}), rgb(0x6B4527)}});
    f.put(tube({{{-30, -88}, 10}, {{-52, -76}, 8}, {{-64, -82}, 8}}), bark);
    f.put(tube({{{36, -92}, 10}, {{56, -66}, 9}, {{50, -46}, 8}}), bark);
    // The crown of a whole tree.
    f.put(blend({ellipse({0, -160}, 62, 34), circle({-52, -146 + 2 * s}, 30), circle({54, -148 - 2 * s}, 32),
                    circle({-26, -176}, 28), circle({26, -178}, 30)},
              5),
        darkLeaf);
    f.put(
        blend({ellipse({-4, -146}, 50, 22), circle({-40, -138 + 2 * s}, 18), circle({36, -142 - 2 * s}, 20)},
            5),
        leafGreen);
    // Beard and brows.
    for (const float x : {30.f, -44.f, 17.f, -31.f, 3.f, -15.f})
        f.put(leaf({-7 + (x + 7) * 0.55f, -92}, {x + 4 * s, -38 + std::abs(x + 7) * 0.75f}, 24),
            x < -20 || x > 10 ? darkLeaf : leafGreen);
    draw_eyes(f, {.middle = {-8, -111}, .gap = 17, .size = 9.5f, .iris = 0xFFD84D});
    for (const float side : {-1.f, 1.f})
        f.put(leaf({-8 + side * 5, -121}, {-8 + side * 40, -128 - 3 * s}, 15, side * 4), 0xA9D65C);
    f.put(ellipse({-9, -97}, 9, 8), 0xB98352);
    blossom_at(f, {-34, -164}, 11);
    blossom_at(f, {22, -158}, 9, 0xFFFFFF);
    blossom_at(f, {46, -172}, 11);
}

// ---- A turtle on whose back a wood grows

struct Turtle {
    float length, high;
    unsigned skin = 0xC3CF82, shell = 0x8A7A4A;
};

/// Legs, tail, shell and its moss; the head follows.
void turtle_body(Figure& f, const Turtle& t) {
    // For length 104 and height 74, half is 52 and leg is 14.8. leg is a thickness, but it also
    // sets how far the shell's rim lies above the ground: 1.7 * 14.8, about 25 units.
    const float half = t.length / 2, leg = t.high * 0.2f;
    f.put(drop({half * 0.8f, -leg * 1.4f}, {half * 1.35f, -leg * 0.7f + 4 * f.pose.sway}, leg), t.skin);
    // The far legs come before the shell, which covers their upper ends; thinner and darker, they
    // fall back behind the near pair painted at the end.
    for (const float x : {0.62f, -0.42f})
        draw_leg(f, {half * x + leg * 0.7f, -leg * 1.7f}, leg * 0.85f, -1, mix(rgb(t.skin), ink, 0.2f),
            rgb(t.shell));
    const float top = -t.high;
    f.put(outline({{{-half, -leg * 1.7f}, 0, true}, {{-half * 0.78f, top * 0.7f}}, {{0, top}},
              {{half * 0.78f, top * 0.7f}}, {{half, -leg * 1.7f}, 0, true}, {{0, -leg * 1.1f}}}),
        t.shell,
        {{ellipse({-half * 0.42f, top * 0.56f}, half * 0.2f, t.high * 0.16f), rgb(0xB7A264)},
            {ellipse({half * 0.08f, top * 0.5f}, half * 0.22f, t.high * 0.18f), rgb(0xB7A264)},
            {ellipse({half * 0.56f, top * 0.5f}, half * 0.16f, t.high * 0.14f), rgb(0xB7A264)}});
    for (const float x : {0.42f, -0.66f})
        draw_leg(f, {half * x + leg * 0.6f, -leg * 1.5f}, leg, 1, rgb(t.skin), rgb(t.shell));
}

/// Moss that hangs over the shell's upper edge.
Shape moss_cap(float half, float high, float depth) {
    // The upper edge runs from left to right and the loop below comes back from right to left, so
    // the outline closes without crossing itself. The top lies at 1.12 times high: 72 makes 80.6.
    std::vector<Knot> knots{{{-half * 0.8f, -high * 0.72f}, 0, true}, {{-half * 0.45f, -high * 1.02f}},
        {{0, -high * 1.12f}}, {{half * 0.45f, -high * 1.02f}}, {{half * 0.8f, -high * 0.72f}, 0, true}};
    // Each turn adds a notch and then a lobe that hangs lower by depth * high. With half 52, high
    // 72 and depth 0.16 the first notch is at (30.2, -60.5) and its lobe at (23.4, -49). Keep the
    // x values falling.
    for (const float x : {0.5f, 0.25f, 0.f, -0.25f, -0.5f}) {
        knots.push_back({{half * (x + 0.08f), -high * 0.84f}});
        knots.push_back({{half * (x - 0.05f), -high * (0.84f - depth)}});
    }
    return outline(knots);
}

void mossling(Figure& f) {
    turtle_body(f, {.length = 104, .high = 74});
    // The first argument has to be half the length given to turtle_body, or the moss does not fit
    // the shell's width.
    f.put(moss_cap(52, 72, 0.16f), 0x6FAE3C);
    const float s = f.pose.sway;
    f.put(tube({{{8, -78}, 3.5f}, {{11 + 3 * s, -96}, 3}}), 0x6FAE3C);
    f.put(leaf({11 + 3 * s, -94}, {-10 + 5 * s, -108}, 15), leafGreen);
    f.put(leaf({11 + 3 * s, -94}, {34 + 5 * s, -106}, 17), leafGreen);
    f.put(blend({circle({-54, -40}, 25), limb({-34, -28}, 13, {-46, -34}, 15)}, 6), 0xD5DE95);
    draw_eyes(f, {.middle = {-60, -43}, .gap = 12.5f, .size = 8.5f, .iris = 0x6B5A2A});
    draw_mouth(f, {.at = {-62, -29}, .width = 13});
    draw_cheeks(f, {-60, -31}, 18, 5);
}

void mossback(Figure& f) {
    const float s = f.pose.sway;
    for (const auto& [x, tall] : {std::pair(-34.f, 20.f), std::pair(2.f, 27.f), std::pair(38.f, 20.f)})
        f.put(outline({{{x - 15, -86}, 0, true}, {{x + 7, -102 - tall}, 0, true}, {{x + 17, -84}, 0, true}}),
            0xB9B2A4);
    turtle_body(f, {.length = 146, .high = 100});
    f.put(moss_cap(73, 92, 0.2f), 0x5C9A38);
    f.put(blend({limb({-54, -42}, 18, {-78, -72}, 15), ellipse({-84, -82}, 28, 24),
                    ellipse({-98, -74}, 18, 15)},
              8),
        0xC3CF82, {{ellipse({-60, -40}, 14, 30), rgb(0xE3E6AE)}});
    f.put(outline({{{-112, -96}, 0, true}, {{-88, -114}}, {{-58, -98 + 2 * s}}, {{-62, -90}}, {{-86, -97}}}),
        0x5C9A38);
    draw_eye(f, {.size = 8.5f, .iris = 0xC98A2A}, {-84, -84}, 1);
    draw_eye(f, {.size = 7.5f, .iris = 0xC98A2A, .width = 0.6f}, {-105, -84}, -1);
    draw_mouth(f, {.at = {-100, -70}, .width = 18});
}

// root is the foot of the trunk; size scales the tree but not its sway. The crown moves twice as
// far as the trunk's top and is large enough to keep it covered. With size 1.25 and a root at y
// -108 the trunk ends at -153 and the crown is centred at -170.5.
void small_tree(Figure& f, Point root, float size, float sway, unsigned color) {
    f.put(tube({{root, 6 * size}, {root + Point{2 * sway, -36 * size}, 4.5f * size}}), bark);
    const Point top = root + Point{4 * sway, -50 * size};
    f.put(blend({ellipse(top, 30 * size, 21 * size), circle(top + Point{-16 * size, 5 * size}, 16 * size),
                    circle(top + Point{15 * size, 3 * size}, 17 * size),
                    circle(top + Point{0, -13 * size}, 18 * size)},
              5),
        color);
}

void old_grove(Figure& f) {
    const float s = f.pose.sway;
    // These two trees stand behind the shell and so come before the body; the third is painted
    // after the moss and stands in front.
    small_tree(f, {54, -92}, 0.95f, s, 0x4FA84A);
    small_tree(f, {-28, -100}, 0.85f, s, 0x7DBB3E);
    turtle_body(f, {.length = 178, .high = 112, .skin = 0xAFA877, .shell = 0x75623F});
    f.put(moss_cap(89, 104, 0.24f), 0x4C8A38);
    small_tree(f, {14, -108}, 1.25f, s, 0x3E9A4C);
    blossom_at(f, {-46, -98}, 8);
    blossom_at(f, {56, -90}, 8, 0xFFE27A);
    f.put(blend({limb({-62, -48}, 23, {-88, -78}, 18), ellipse({-96, -90}, 31, 27),
                    ellipse({-114, -80}, 20, 17)},
              9),
        0xC2BB8A);
    for (const float x : {-82.f, -116.f, -93.f, -105.f}) // a beard of moss
        f.put(leaf({x, -70}, {x + 6 + 4 * s, -28 - std::abs(x + 100) * 0.7f}, 17), 0x8FB85A);
    draw_mouth(f, {.at = {-113, -74}, .width = 18});
    draw_eye(f, {.size = 9, .iris = 0xF0B33A, .sleepy = 0.5f, .lid = 0xB2AB7A}, {-94, -93}, 1);
    draw_eye(
        f, {.size = 8, .iris = 0xF0B33A, .sleepy = 0.5f, .width = 0.6f, .lid = 0xB2AB7A}, {-117, -93}, -1);
    f.put(leaf({-84, -107}, {-110, -104}, 10, 3), 0x8FB85A);
    f.put(tube({{{-76, -108}, 6}, {{-66, -126}, 5}, {{-72, -142}, 1.5f}}), 0xE7DDBC);
}

// ---- A fawn whose antlers are vines

struct Deer {
    float high; // of the back
    unsigned coat, belly = 0xFFF0D0;
    float legs = 7;
    // Lifts the far foreleg while the pose's step is 0.
    bool prancing = true;
};

void deer_body(Figure& f, const Deer& d) {
    const Color4F coat = rgb(d.coat), far = mix(coat, ink, 0.25f), hoof = rgb(0x6B4527);
    // Legs, tail and trunk are placed by y and w. For high 64 they are -43.5 and 26.9, and the
    // upper edge of the chest comes to y - 0.86 * w, about -66.6, close to the height asked for.
    const float y = -d.high * 0.68f, w = d.high * 0.42f;
    draw_leg(f, {w * 0.7f, y}, d.legs, -1, far, hoof, -w * 0.75f);
    // The comparison is exact, so a step of 0.2 already brings this leg down to walk. With high 94
    // the lifted leg ends at about (-44, -19), well above the ground.
    if (d.prancing && f.pose.step == 0)
        f.put(tube({{{-w * 0.5f, y}, d.legs * 1.2f}, {{-w * 1.35f, y * 0.78f}, d.legs},
                  {{-w * 1.12f, y * 0.3f}, d.legs * 0.8f}}),
            far, {{circle({-w * 1.12f, y * 0.2f}, d.legs * 2), hoof}});
    else
        draw_leg(f, {-w * 0.5f, y}, d.legs, 1, far, hoof, w * 0.5f);
    f.put(
        leaf({w * 0.95f, y - w * 0.35f}, {w * 1.5f, y - w * (0.9f + 0.2f * f.pose.sway)}, w * 0.5f), d.belly);
    f.put(blend({ellipse({w * 0.42f, y - w * 0.1f}, w * 0.78f, w * 0.58f),
                    ellipse({-w * 0.5f, y - w * 0.2f}, w * 0.66f, w * 0.66f)},
              10),
        coat,
        {{ellipse({-w * 0.1f, y + w * 0.55f}, w * 1.1f, w * 0.3f), rgb(d.belly)},
            {circle({w * 0.3f, y - w * 0.4f}, w * 0.09f), rgb(d.belly)},
            {circle({w * 0.72f, y - w * 0.25f}, w * 0.1f), rgb(d.belly)},
            {circle({w * 0.02f, y - w * 0.22f}, w * 0.08f), rgb(d.belly)}});
    draw_leg(f, {w * 0.9f, y + w * 0.1f}, d.legs * 1.1f, 1, coat, hoof, -w * 0.1f);
    draw_leg(f, {-w * 0.72f, y + w * 0.1f}, d.legs * 1.1f, -1, coat, hoof, w * 0.06f);
}

/// Seen from the side, with big ears; `at` is between the eyes.
void deer_head(Figure& f, Point at, float size, const Deer& d, Point chest) {
    const float s = f.pose.sway;
    // Counts in head sizes from the point between the eyes, so the face scales as a whole. With at
    // (-22, -88) and size 29 the muzzle's centre lands at (-42.9, -75.8).
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    f.put(leaf(to(0.55f, -0.4f), to(1.8f, -0.75f + 0.2f * s), size * 0.75f), d.coat,
        {{leaf(to(0.75f, -0.45f), to(1.5f, -0.66f + 0.2f * s), size * 0.34f), rgb(0xFFB9A8)}});
    // chest is the lower end of the neck and should lie within the body painted earlier, so that
    // the neck seems to grow out of it.
    f.put(blend({limb(chest, size * 0.75f, to(0.35f, 0.5f), size * 0.52f), circle(to(0.1f, 0), size * 0.86f),
                    ellipse(to(-0.72f, 0.42f), size * 0.5f, size * 0.38f)},
              size * 0.3f),
        d.coat,
        {{ellipse(to(-0.85f, 0.62f), size * 0.62f, size * 0.36f), rgb(d.belly)},
            {ellipse(chest + Point{-size * 0.5f, 0}, size * 0.5f, size * 1.3f), rgb(d.belly)}});
    f.put(leaf(to(-0.35f, -0.6f), to(-1.25f, -1.15f - 0.2f * s), size * 0.55f), d.coat);
    draw_nose(f, to(-1.12f, 0.3f), size * 0.34f);
    draw_mouth(f, {.at = to(-0.8f, 0.62f), .width = size * 0.4f});
    draw_eye(f, {.size = size * 0.34f, .iris = 0x3F8A4C}, to(0.12f, -0.02f), 1);
    draw_eye(f, {.size = size * 0.3f, .iris = 0x3F8A4C, .width = 0.55f}, to(-0.58f, -0.06f), -1);
}

void vinefawn(Figure& f) {
    const Deer deer{.high = 64, .coat = 0xEBA763, .legs = 6, .prancing = false};
    deer_body(f, deer);
    const float s = f.pose.sway;
    for (const float x : {-30.f, -8.f}) {
        // Mirrors the two antlers about x -19: the lean is -7.7 for x -30 and 7.7 for x -8. The
        // head comes afterwards and covers their roots.
        const float lean = (x + 19) * 0.7f;
        f.put(tube({{{x, -108}, 4.5f}, {{x + lean, -126}, 3.5f}}), bark);
        f.put(leaf({x + lean, -124}, {x + lean * 3.2f + 3 * s, -142}, 17), leafGreen);
    }
    deer_head(f, {-22, -88}, 29, deer, {-17, -54});
}

/// One antler, with `tines` on its outer side, and leaves.
void antler(Figure& f, Point root, float side, float size, int tines, unsigned color) {
    const auto at = [&](float x, float y) { return root + Point{side * x, -y} * size; };
    // Tines start at heights 24, 46, 68 and so on, while the beam ends at 86, so a fourth would
    // start above it, at 90. They come before the beam, which covers their inner ends.
    for (int i = 0; i < tines; ++i) {
        const float y = 24 + 22 * static_cast<float>(i);
        f.put(tube({{at(14 + y * 0.25f, y), 5 * size}, {at(36 + y * 0.22f, y + 12), 4 * size},
                  {at(42 + y * 0.2f, y + 30), 2 * size}}),
            color);
    }
    f.put(tube({{at(0, 0), 7 * size}, {at(16, 22), 6.5f * size}, {at(24, 52), 5.5f * size},
              {at(14, 86), 2 * size}}),
        color);
    // This is a second loop because the leaves have to lie over the beam as well as the tines.
    for (int i = 0; i < tines; ++i) {
        const float y = 24 + 22 * static_cast<float>(i);
        const Point tip = at(42 + y * 0.2f, y + 28);
        f.put(leaf(tip, tip + Point{side * 17, -9 + 4 * f.pose.sway} * size, 13 * size),
            i % 2 ? darkLeaf : leafGreen, {}, 3);
    }
}

void vinehorn(Figure& f) {
    const Deer deer{.high = 94, .coat = 0xCF8848, .legs = 7.5f};
    deer_body(f, deer);
    antler(f, {-20, -144}, 1, 0.62f, 2, 0x8A6038);
    antler(f, {-40, -142}, -1, 0.62f, 2, 0x8A6038);
    deer_head(f, {-32, -122}, 29, deer, {-25, -78});
    f.put(tube({{{-48, -82}, 5}, {{-28, -68}, 5}, {{-4, -84}, 5}}), darkLeaf);
    f.put(leaf({-30, -69}, {-40, -46}, 16), leafGreen);
    f.put(leaf({-22, -69}, {-16, -48}, 15), leafGreen);
}

/// A tuft of leaves where an antler ends.
void foliage(Figure& f, Point middle, float size, unsigned color) {
    f.put(blend({circle(middle, size), circle(middle + Point{-size * 0.9f, size * 0.3f}, size * 0.7f),
                    circle(middle + Point{size * 0.9f, size * 0.25f}, size * 0.74f)},
              4),
        color);
}

void grove_stag(Figure& f) {
    const float s = f.pose.sway;
    const Deer deer{.high = 112, .coat = 0xA88264, .belly = 0xF2E6C4, .legs = 9};
    deer_body(f, deer);
    // Antlers that have become the crowns of two trees.
    for (const float side : {1.f, -1.f}) {
        const Point root{-30 + side * 11, -156};
        // Unlike in antler these are plain units, again with y upwards. For side 1 the root is at
        // (-19, -156), so the outer tuft at (76, 30) lands at (57, -186) without sway.
        const auto at = [&](float x, float y) { return root + Point{side * x, -y}; };
        f.put(tube({{at(30, 20), 6}, {at(58, 14), 5}, {at(72, 26), 4}}), 0xD9B677);
        f.put(tube({{at(0, 0), 8}, {at(22, 16), 7.5f}, {at(38, 38), 6}, {at(32, 58), 4}}), 0xD9B677);
        foliage(f, at(76, 30 + 2 * s), 15, darkLeaf);
        foliage(f, at(36, 60 + 2 * s), 19, leafGreen);
        blossom_at(f, at(40, 62 + 2 * s), 9, side > 0 ? blossom : 0xFFFFFF);
    }
    // The leaves go from the outer pairs to the middle, where they hang lowest: without sway, y
    // -70.4 for x 22 and -50 for x -12. Head and neck come afterwards and cover their upper ends.
    for (const float x : {22.f, -66.f, 2.f, -48.f, -12.f, -32.f}) // a mane of leaves
        f.put(leaf({-22 + (x + 22) * 0.5f, -108}, {x, -44 - std::abs(x + 22) * 0.6f + 3 * s}, 29),
            std::abs(x + 22) > 20 ? darkLeaf : leafGreen);
    deer_head(f, {-33, -134}, 31, deer, {-23, -100});
    blossom_at(f, {36, -90}, 10);
}

} // namespace

// Each entry holds a name, a colour and three figures in order of growth, so the order within the
// inner braces matters.
std::vector<Family> forest_families() {
    return {{"sprout", 0x3E9B4F, {sprout, leafpuff, leaf_elder}},
        {"moss", 0x5C7F3A, {mossling, mossback, old_grove}},
        {"deer", 0x4FA05A, {vinefawn, vinehorn, grove_stag}}};
}

} // namespace pictures
