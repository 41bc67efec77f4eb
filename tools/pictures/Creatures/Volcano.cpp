/*
 * Draws three families of fire creatures, a mouse, a fox and a lion, in three forms each. A head
 * helper per family takes a centre and a size and places the features relative to them, while each
 * form builds its own body around it. The order of calls is the depth: tails and far legs first,
 * then the body, near legs and head, with some flames behind and some in front. Sway bends tails,
 * ears and flames, and step moves feet. volcano_families hands the forms out.
 */
#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/Parts.h"

/// Sparks, flames and molten rock.
namespace pictures {

namespace {

// Shared across the families: ember colours the ruff of the third mouse, the fox's tail tips and
// the inner mane of the lava king, so a change here shows in several creatures.
constexpr unsigned lava = 0xFF8A2A, ember = 0xFFD45A, rock = 0x5A4450;

// ---- A mouse with a tail like a fuse

constexpr unsigned mouse = 0xF4B36A, mouseDark = 0xC9653A, mouseBelly = 0xFFF0D2;

// Here at is the middle of the skull, size a little more than its radius, and ears the radius of
// an ear as a part of size. The features sit left of the middle, so the mouse looks left.
void mouse_head(Figure& f, Point at, float size, float ears, unsigned color = mouse) {
    const float s = f.pose.sway;
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    for (const float side : {1.f, -1.f}) {
        // Bigger ears move outwards and up, so that they don't sink into the skull. For size 30
        // and ears 0.74 the right one has radius 22 and sits 34 to the right and 29 above the
        // middle. The 0.1 shifts both away from the side it looks to.
        const Point ear = to(side * (0.72f + 0.42f * ears) + 0.1f, -0.5f - 0.62f * ears) + Point{3 * s, 0};
        f.put(circle(ear, size * ears), color,
            {{circle(ear + Point{-1, 2}, size * ears * 0.66f), rgb(0xFF9C8A)}});
    }
    f.put(
        blend({circle(at, size * 0.92f), ellipse(to(-0.5f, 0.34f), size * 0.6f, size * 0.42f)}, size * 0.3f),
        color, {{ellipse(to(-0.5f, 0.62f), size * 0.75f, size * 0.38f), rgb(mouseBelly)}});
    // The whiskers spread as they go: the upper runs from 0.34 to 0.194, the lower from 0.5 to
    // 0.45, so their distance grows from 0.16 to 0.256 of the size.
    for (const float y : {0.34f, 0.5f})
        f.flat(limb(to(-0.1f, y), 1, to(0.72f, y * 1.6f - 0.35f), 0.7f), ink);
    draw_eyes(f, {.middle = to(-0.28f, -0.08f), .gap = size * 0.45f, .size = size * 0.3f, .iris = 0x8A3A2A});
    draw_nose(f, to(-0.5f, 0.24f), size * 0.3f, 0xE0476A);
    draw_mouth(f, {.at = to(-0.48f, 0.46f), .width = size * 0.36f});
}

void tinder(Figure& f) {
    const float s = f.pose.sway;
    f.put(tube({{{18, -12}, 5}, {{48, -6}, 4.5f}, {{62, -28}, 4}, {{46 + 3 * s, -48}, 3.5f},
              {{60 + 5 * s, -68}, 3}}),
        mouseDark);
    // The root must take the same 5 * s as the last knot of the tail, or the flame would come off
    // it. Its tip takes 9 * s and so leans further.
    draw_flame(f, {60 + 5 * s, -66}, {62 + 9 * s, -104}, 23, 3 * s);
    draw_feet(f, 15, 11, rgb(0xFF9C8A));
    f.put(ellipse({0, -30}, 29, 27), mouse, {{ellipse({-7, -22}, 19, 20), rgb(mouseBelly)}});
    mouse_head(f, {-3, -66}, 30, 0.74f);
    for (const float x : {-16.f, 4.f})
        f.put(ellipse({x, -36}, 6.5f, 8), mouse);
}

void sparkmouse(Figure& f) {
    const float s = f.pose.sway;
    // Low and long: it runs, and its tail burns behind it.
    f.put(tube({{{50, -44}, 7}, {{74, -54}, 6}, {{92, -42 + 6 * s}, 5}}), mouseDark);
    // The tip lies up and to the right of the root by parts of size: for 26 it goes from (84, -52)
    // to (116.5, -70.2) at rest.
    for (const auto& [x, y, size] : {std::tuple(84.f, -52.f, 26.f), std::tuple(94.f, -40.f, 34.f)})
        draw_flame(f, {x, y + 4 * s}, {x + size * 1.25f, y - size * 0.7f + 8 * s}, size * 0.85f, -5);
    // These go in before the body, which hides their roots at -62. They run from rump to neck and
    // grow on the way, so each overlaps the one behind it.
    for (const auto& [x, size] :
        {std::pair(44.f, 27.f), std::pair(18.f, 33.f), std::pair(-10.f, 35.f)}) // a burning back
        draw_flame(f, {x, -62}, {x + size + 5 * s, -70 - size}, size * 0.9f, -5);
    draw_leg(f, {44, -30}, 8, -1, rgb(0xD98A4A), rgb(0xFF9C8A), -20);
    draw_leg(f, {-22, -30}, 7, 1, rgb(0xD98A4A), rgb(0xFF9C8A), 24);
    f.put(blend({ellipse({34, -44}, 33, 32), ellipse({-6, -44}, 36, 27)}, 12), mouse,
        {{ellipse({0, -20}, 46, 12), rgb(mouseBelly)}, {leaf({28, -76}, {18, -44}, 13), rgb(mouseDark)},
            {leaf({46, -72}, {38, -42}, 13), rgb(mouseDark)}});
    // The near hind leg is one bent tube over the body, 15 thick at the thigh and 6 at the toes.
    // It has the body's colour so that the thigh seems to belong to it.
    f.put(tube({{{44, -36}, 15}, {{56, -20}, 9}, {{38, -6}, 7}, {{24, -6}, 6}}), mouse);
    draw_leg(f, {-14, -28}, 8, -1, rgb(mouse), rgb(0xFF9C8A), 8);
    mouse_head(f, {-44, -66}, 31, 0.7f);
}

void blazefur(Figure& f) {
    const float s = f.pose.sway;
    f.put(tube({{{22, -26}, 9}, {{66, -12}, 8}, {{92, -44}, 7}, {{74 + 4 * s, -88}, 6},
              {{92 + 6 * s, -122}, 5}}),
        mouseDark);
    // Starts 8 below the end of the tail, inside it, and follows the same 6 * s, so that no gap
    // opens when it swings.
    draw_flame(f, {91 + 6 * s, -114}, {92 + 12 * s, -190}, 46, 6 * s);
    // A back on fire, from the neck down.
    for (const auto& [y, size] : {std::pair(-56.f, 40.f), std::pair(-80.f, 48.f), std::pair(-106.f, 50.f)})
        draw_flame(f, {20, y}, {24 + size + 4 * s, y - size * 0.62f}, size * 0.62f, -5);
    // Strong hind legs to leap with.
    for (const float side : {1.f, -1.f}) {
        const float x = side * 25;
        // The heel stays while the toes move by 6 * step * side. The sign differs between the
        // feet, so one reaches forward as the other draws back.
        f.put(outline({{{x + 8, -14}}, {{x - 30 - 6 * f.pose.step * side, -14}},
                  {{x - 38 - 6 * f.pose.step * side, -2}}, {{x + 8, 0}}}),
            0xFF9C8A);
        f.put(ellipse({x + 3, -31}, 21, 25), side > 0 ? 0xE0743Au : 0xE8823Eu);
    }
    f.put(blend({ellipse({2, -56}, 33, 34), ellipse({-4, -94}, 27, 30)}, 10), 0xE8823E,
        {{ellipse({-10, -66}, 20, 38), rgb(mouseBelly)}});
    // A ruff with a jagged edge, where just the lowest point sways. It follows the body and
    // precedes the arms, which have to lie on top of it.
    f.put(outline({{{-34, -104}, 0, true}, {{-4, -110}}, {{28, -104}, 0, true}, {{20, -88}},
              {{18, -70}, 0, true}, {{4, -80}}, {{-8, -60 + 2 * s}, 0, true}, {{-18, -80}},
              {{-32, -72}, 0, true}, {{-30, -90}}}),
        ember);
    for (const float side : {1.f, -1.f}) {
        f.put(
            tube({{{side * 24 - 4, -92}, 8}, {{side * 34 - 12, -76}, 8}, {{side * 28 - 26, -84 + 3 * s}, 8}}),
            0xE8823E);
        // The fist shares the 3 * s of the wrist, so the two move as one.
        f.put(circle({side * 28 - 28, -86 + 3 * s}, 10), 0xE8823E);
    }
    // One flame goes in before the head and one after it, so the head stands in the middle of its
    // burning hair. Both roots lie below the top of the skull, which reaches about -159.
    draw_flame(f, {2, -152}, {30 + 6 * s, -204}, 28, -8);
    mouse_head(f, {-6, -130}, 32, 0.72f, 0xE8823E);
    draw_flame(f, {-8, -150}, {0 + 5 * s, -196}, 25, -6);
}

// ---- A fox that grows tails of fire

constexpr unsigned fox = 0xF47A32, foxDark = 0x6B2E2A, foxWhite = 0xFFF2DC;

/// A tail that ends in a flame.
void fire_tail(Figure& f, Point root, Point tip, float width, float bend) {
    // The glow is measured by the length of the tail, not its width: a tail of 150 gets an ember
    // circle of 63 and a pale one of 39. The pale one must come second, or the larger would cover
    // it.
    f.put(leaf(root, tip, width, bend), fox,
        {{circle(tip, distance(root, tip) * 0.42f), rgb(ember)},
            {circle(tip, distance(root, tip) * 0.26f), rgb(0xFFF6C0)}});
}

void fox_head(Figure& f, Point at, float size, float ears) {
    const float s = f.pose.sway;
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    for (const float side : {1.f, -1.f}) {
        // Just the tip takes the sway, so the ear bends instead of sliding. Lining and dark end
        // are built from the same point and follow it. The face is drawn later and covers the
        // roots.
        const Point tip = to(side * 0.85f + 0.1f, -0.6f - 1.1f * ears) + Point{3 * s, 0};
        f.put(
            outline({{to(side * 0.1f, -0.62f), 0, true}, {to(side * 0.42f, -0.6f - 0.75f * ears)},
                {tip, 0, true}, {to(side * 1.02f, -0.5f - 0.4f * ears)}, {to(side * 0.98f, -0.1f), 0, true}}),
            fox,
            {{leaf(to(side * 0.56f, -0.35f), tip, size * 0.42f), rgb(foxWhite)},
                {circle(tip, size * ears * 0.5f), rgb(foxDark)}});
    }
    // Broad cheeks, a pointed chin.
    const Shape face = outline({{to(0, -0.82f)}, {to(0.75f, -0.52f)}, {to(1.02f, 0.02f)},
        {to(1.3f, 0.36f), 0, true}, {to(0.62f, 0.62f)}, {to(-0.18f, 0.86f)}, {to(-0.82f, 0.58f)},
        {to(-1.28f, 0.36f), 0, true}, {to(-1.02f, 0)}, {to(-0.76f, -0.52f)}});
    f.put(face, fox,
        {{ellipse(to(0.72f, 0.6f), size * 0.78f, size * 0.4f), rgb(foxWhite)},
            {ellipse(to(-0.98f, 0.6f), size * 0.7f, size * 0.4f), rgb(foxWhite)}});
    draw_eyes(f, {.middle = to(-0.14f, -0.06f), .gap = size * 0.46f, .size = size * 0.27f, .iris = 0xD87A1A});
    draw_nose(f, to(-0.16f, 0.36f), size * 0.26f);
    draw_mouth(f, {.at = to(-0.16f, 0.54f), .width = size * 0.42f, .cat = true});
}

void emberkit(Figure& f) {
    const float s = f.pose.sway;
    f.put(outline({{{12, -8}}, {{52, -6}}, {{76, -34}}, {{70 + 3 * s, -70}}, {{50 + 4 * s, -84}}, {{46, -56}},
              {{30, -34}}}),
        fox);
    // Rooted between the two upper knots of the tail, whose sways are 3 * s and 4 * s, so it stays
    // on the tail while its own tip swings by 8 * s.
    draw_flame(f, {60 + 3 * s, -66}, {54 + 8 * s, -116}, 34, -6 + 4 * s);
    f.put(
        outline({{{0, -70}}, {{-24, -44}}, {{-27, -10}}, {{-12, -2}}, {{20, -2}}, {{34, -16}}, {{24, -46}}}),
        fox, {{ellipse({-12, -48}, 16, 24), rgb(foxWhite)}});
    for (const float x : {-18.f, 2.f})
        f.put(limb({x, -30}, 7.5f, {x - 2 - 4 * f.pose.step, -7}, 7.5f), fox,
            {{ellipse({x - 2, 0}, 18, 16), rgb(foxDark)}});
    fox_head(f, {-6, -72}, 31, 0.95f);
}

void flametail(Figure& f) {
    const float s = f.pose.sway;
    // The three tails start within 10 of each other and fan out from steep to almost level. They
    // come first, so the rump hides where they start.
    fire_tail(f, {36, -66}, {82 + 8 * s, -132 + 3 * s}, 36, -14);
    fire_tail(f, {38, -62}, {112 + 4 * s, -92 + 6 * s}, 36, -14);
    fire_tail(f, {38, -56}, {112, -44 + 8 * s}, 34, -14);
    // Legs on the far side are mixed a quarter towards ink and drawn before the body. The near
    // ones keep the full colour and come after it, which gives the body its depth.
    const Color4F far = mix(rgb(fox), ink, 0.25f), socks = rgb(foxDark);
    draw_leg(f, {30, -54}, 7, -1, far, socks, -12);
    draw_leg(f, {-20, -54}, 6.5f, 1, far, socks, 14);
    f.put(
        blend({ellipse({24, -62}, 25, 20), ellipse({-16, -66}, 27, 24), limb({-24, -70}, 18, {-34, -92}, 14)},
            12),
        fox, {{ellipse({-34, -62}, 20, 28), rgb(foxWhite)}});
    draw_leg(f, {34, -54}, 8, 1, rgb(fox), socks, -3);
    draw_leg(f, {-22, -50}, 7, -1, rgb(fox), socks, 2);
    fox_head(f, {-40, -106}, 31, 0.85f);
}

void ninefire(Figure& f) {
    const float s = f.pose.sway;
    // Nine tails, the outer ones first.
    for (const int i : {4, -4, 3, -3, 2, -2, 1, -1, 0}) {
        const auto at = static_cast<float>(i);
        // At rest the fan runs from -1.36 radians (i = -4) to 1.6 (i = 4), almost flat on either
        // side; the 0.12 tilts it to the right. Sway turns the middle tail by 0.1 * s and the
        // outermost by 0.22 * s, so the fan ripples.
        const float angle = at * 0.37f + 0.1f * s * (1 + std::abs(at) * 0.3f) + 0.12f;
        const Point root{8 + at * 2.4f, -34};
        // The tail is first set upright over its root and then turned. Its length falls from 182
        // in the middle to 122 at the edges, and the sign of i makes the two halves bend opposite
        // ways.
        fire_tail(f, root, turned(root - Point{0, 182 - std::abs(at) * 15}, root, angle), 46, at * 3);
    }
    f.put(outline({{{0, -112}}, {{-28, -84}}, {{-31, -34}}, {{-24, -3}}, {{26, -3}}, {{42, -18}}, {{36, -46}},
              {{24, -86}}}),
        fox);
    for (const float x : {-18.f, 4.f})
        f.put(limb({x, -50}, 9, {x - 2 - 4 * f.pose.step, -8}, 8.5f), fox,
            {{ellipse({x - 2, 0}, 20, 24), rgb(foxDark)}});
    f.put(outline({{{-42, -100}, 0, true}, {{-6, -112}}, {{32, -100}, 0, true}, {{28, -78}},
              {{30, -58}, 0, true}, {{12, -64}}, {{-6, -38 + 2 * s}, 0, true}, {{-20, -64}},
              {{-38, -58}, 0, true}, {{-36, -78}}}),
        foxWhite);
    f.put(circle({-7, -76}, 9), 0xE8384A, {}, 3);
    fox_head(f, {-6, -122}, 35, 0.8f);
    draw_flame(f, {-11, -136}, {-11 + 2 * s, -164}, 16);
}

// ---- A lion whose mane is lava

constexpr unsigned lion = 0xFFBE55, lionDark = 0xB8502E, lionBelly = 0xFFEBC2;

/// A round mane of `count` molten locks.
void lava_mane(Figure& f, Point at, float radius, int count, float length, unsigned outer, unsigned inner) {
    // The second ring lies on the first, reaches half as far beyond the radius and is turned by
    // half a step, so its locks fill the gaps. With 9 locks, radius 28 and length 9, a step is 40
    // degrees and the rings reach 37 and 32.5 at rest.
    for (int ring = 0; ring < 2; ++ring) {
        for (int i = 0; i < count; ++i) {
            const float angle = (static_cast<float>(i) + 0.5f * static_cast<float>(ring)) * 6.2832f /
                                static_cast<float>(count);
            // Odd and even locks get opposite signs: as one grows by up to 8 percent of the length
            // for a sway of 1, the next one shrinks, which looks like flickering.
            const float far =
                radius + length * (ring ? 0.5f : 1) * (1 + 0.08f * f.pose.sway * (i % 2 ? 1.f : -1.f));
            // Roots lie at 0.55 of the radius, inside the head, so the head has to be drawn after
            // the mane to hide them. The extra 0.16 radians at the tip give the locks a common
            // swirl.
            const Point root = turned(at - Point{0, radius * 0.55f}, at, angle),
                        tip = turned(at - Point{0, far}, at, angle + 0.16f);
            f.put(drop(root, tip, radius * 0.72f, radius * 0.1f), ring ? inner : outer);
        }
    }
}

// Ears go in first and the face covers their inner edges. The ears are centred on at but the
// features on -0.14, which turns the look slightly to the left.
void lion_head(Figure& f, Point at, float size) {
    const auto to = [&](float x, float y) { return at + Point{x, y} * size; };
    for (const float side : {1.f, -1.f})
        f.put(circle(to(side * 0.78f, -0.66f), size * 0.3f), lion,
            {{circle(to(side * 0.76f, -0.6f), size * 0.16f), rgb(lionDark)}});
    f.put(blend({ellipse(at, size * 0.98f, size * 0.88f),
                    ellipse(to(-0.14f, 0.5f), size * 0.56f, size * 0.38f)},
              size * 0.25f),
        lion,
        {{ellipse(to(-0.15f, 0.56f), size * 0.54f, size * 0.36f), rgb(lionBelly)},
            {leaf(to(-0.12f, -0.95f), to(-0.12f, -0.3f), size * 0.22f), rgb(lionDark)}});
    draw_eyes(f, {.middle = to(-0.14f, -0.08f),
                     .gap = size * 0.47f,
                     .size = size * 0.25f,
                     .iris = 0xD8541A,
                     .width = 0.85f});
    f.flat(outline({{to(-0.38f, 0.2f), 0, true}, {to(-0.14f, 0.16f)}, {to(0.1f, 0.2f), 0, true},
               {to(-0.14f, 0.42f), 0, true}}),
        0x6B2A2A);
    draw_mouth(f, {.at = to(-0.14f, 0.54f), .width = size * 0.56f, .fangs = true, .cat = true});
}

void lavacub(Figure& f) {
    const float s = f.pose.sway;
    // It bows to play: the chest low, the tail high.
    f.put(tube({{{46, -56}, 6}, {{66, -76}, 5}, {{60 + 5 * s, -100}, 4.5f}}), lion);
    draw_flame(f, {60 + 5 * s, -94}, {66 + 9 * s, -128}, 26, 4 * s);
    draw_leg(f, {42, -36}, 9, -1, rgb(0xD9963F), rgb(lionDark), -8);
    f.put(blend({ellipse({34, -50}, 27, 25), ellipse({-4, -34}, 31, 23)}, 14), lion,
        {{leaf({30, -78}, {26, -46}, 12), rgb(lionDark)}, {leaf({46, -76}, {44, -44}, 12), rgb(lionDark)}});
    draw_leg(f, {38, -36}, 10, 1, rgb(lion), rgb(lionDark), 4);
    // The forelegs run 26 forward but only 8 down, so they lie stretched along the ground.
    for (const float x : {-4.f, -34.f})
        f.put(limb({x, -18}, 11, {x - 26 - 4 * f.pose.step, -10}, 10), lion,
            {{circle({x - 34, -10}, 15), rgb(lionDark)}});
    // Mane and head need the same middle: the mane reaches 37 and the head about 29, which leaves
    // a rim of some 8 all round.
    lava_mane(f, {-28, -54}, 28, 9, 9, lionDark, lava);
    lion_head(f, {-28, -54}, 30);
    draw_flame(f, {-32, -78}, {-22 + 4 * s, -106}, 20, -4);
}

/// A four-legged body with strong shoulders; `high` is that of the back.
void lion_body(Figure& f, float high, unsigned color, unsigned feet) {
    // The measures all follow from high. For 88 the hips lie at -58, a leg is 11 thick, and the
    // two halves of the trunk end at about -84 and -92, the shoulders being the higher.
    const float y = -high * 0.66f, w = high * 0.5f, leg = high * 0.125f;
    const Color4F far = mix(rgb(color), ink, 0.25f);
    draw_leg(f, {w * 0.95f, y}, leg, -1, far, rgb(feet), -6);
    draw_leg(f, {-w * 0.3f, y}, leg, 1, far, rgb(feet), 12);
    f.put(blend({ellipse({w * 0.72f, y - 2}, w * 0.62f, w * 0.54f),
                    ellipse({-w * 0.3f, y - 4}, w * 0.74f, w * 0.68f)},
              14),
        color, {{ellipse({0, y + w * 0.62f}, w * 1.2f, w * 0.26f), rgb(lionBelly)}});
    draw_leg(f, {w, y + 4}, leg * 1.15f, 1, rgb(color), rgb(feet), 2);
    draw_leg(f, {-w * 0.58f, y + 4}, leg * 1.2f, -1, rgb(color), rgb(feet), 2);
}

void lavamane(Figure& f) {
    const float s = f.pose.sway;
    f.put(tube({{{56, -62}, 6}, {{84, -58}, 5.5f}, {{92 + 3 * s, -86}, 5}}), lion);
    draw_flame(f, {92 + 3 * s, -80}, {94 + 9 * s, -124}, 32, 4 * s);
    lion_body(f, 88, lion, lionDark);
    lava_mane(f, {-34, -92}, 33, 10, 23, 0xD8391E, lava);
    lion_head(f, {-36, -92}, 33);
}

/// Black glass, which glows at its tip.
void glass_horn(Figure& f, Point head, float side) {
    // A side of 1 or -1 mirrors the horn about the middle of the head. Its root lies inside the
    // head, so it must be drawn before the head is.
    const auto at = [&](float x, float y) { return head + Point{side * x, y}; };
    f.put(tube({{at(20, -26), 12}, {at(52, -44), 10}, {at(60, -74), 7}, {at(42, -100), 1.5f}}), 0x4A3A5C,
        {{circle(at(42, -102), 28), rgb(lava)}});
}

void lava_king(Figure& f) {
    const float s = f.pose.sway;
    // Enthroned, on legs of cooled lava.
    f.put(tube({{{40, -22}, 10}, {{84, -14}, 8}, {{108, -46}, 7}, {{98 + 3 * s, -80}, 6}}), rock);
    draw_flame(f, {98 + 3 * s, -72}, {104 + 10 * s, -142}, 46, 6 * s);
    for (const float side : {1.f, -1.f}) {
        f.put(ellipse({side * 50, -34}, 32, 34), rock,
            {{tube({{{side * 36, -56}, 2.4f}, {{side * 52, -44}, 2.4f}, {{side * 48, -30}, 2.2f},
                  {{side * 62, -20}, 1.4f}}),
                rgb(lava)}});
        f.put(ellipse({side * 54 - 6, -9}, 25, 11), 0x3E2E3A);
    }
    f.put(outline({{{0, -132}}, {{-46, -104}}, {{-40, -40}}, {{-26, -10}}, {{26, -10}}, {{42, -40}},
              {{48, -104}}}),
        rock, {{tube({{{-4, -70}, 3}, {{4, -54}, 3}, {{-5, -38}, 2.6f}, {{3, -14}, 2}}), rgb(lava)}});
    // The step is multiplied by side, so the two forelegs move against each other.
    for (const float side : {1.f, -1.f})
        f.put(tube({{{side * 30, -86}, 17}, {{side * 28 - 2, -44}, 14},
                  {{side * 25 - 4 - 5 * f.pose.step * side, -13}, 14}}),
            0x6A5260, {{ellipse({side * 25 - 6, 2}, 30, 18), rgb(0x3E2E3A)}});
    // Two manes, the horns and the head hang on this one point and must keep their order. The big
    // mane reaches 85, the ember one 49, and the head about 41, so a glowing rim of 8 stays
    // visible between face and mane.
    const Point head{-5, -122};
    lava_mane(f, head, 48, 12, 37, 0xC42A1E, 0xFF7A22);
    lava_mane(f, head, 38, 10, 11, ember, ember);
    glass_horn(f, head, 1);
    glass_horn(f, head, -1);
    lion_head(f, head, 42);
}

} // namespace

// The lists go from the young form to the grown one, as in the lion's cub, lavamane and king. The
// forms are local to this file and can be reached through this table alone.
std::vector<Family> volcano_families() {
    return {{"tinder", 0xC8452C, {tinder, sparkmouse, blazefur}},
        {"fox", 0xF0A050, {emberkit, flametail, ninefire}},
        {"lion", 0xD2401F, {lavacub, lavamane, lava_king}}};
}

} // namespace pictures
