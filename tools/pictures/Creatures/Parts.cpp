/*
 * Paints features that creatures share, each as a few shapes laid on a Figure, later ones covering
 * earlier ones. Faces look to the left, y grows downwards and feet stand at about y 0, so a raised
 * thing has a smaller y. The figure's pose picks the variant: its mood and blink change eyes and
 * mouth, its step moves feet and legs. The eyes also leave a record, as draw_eye widens f.eyes by
 * the box of each eye it paints.
 */
#include "pictures/Creatures/Parts.h"

#include <algorithm>
#include <cmath>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF);

Shape line(std::initializer_list<Point> way, float width) {
    std::vector<Knot> knots;
    for (const Point p : way)
        knots.push_back({p, width});
    return tube(knots);
}

} // namespace

// With y growing downwards, the usual rotation formula turns clockwise on screen: {0, -10} about
// the origin by 1.5708 lands on {10, 0}.
Point turned(Point p, Point about, float angle) {
    const Point q = p - about;
    const float s = std::sin(angle), c = std::cos(angle);
    return about + Point{q.x * c - q.y * s, q.x * s + q.y * c};
}

void draw_eye(Figure& f, const Eyes& eyes, Point eye, float side) {
    const float high = eyes.size, wide = eyes.size * eyes.width;
    const Rect box{eye.x - wide, eye.y - high, 2 * wide, 2 * high};
    // Done before the mood is looked at, so the early returns below still leave the eye's box in
    // f.eyes. The first box replaces the empty one instead of being united with it.
    f.eyes = f.eyes.empty() ? box : united(f.eyes, box);
    // Both axes count in half heights, and `side` mirrors x, so that positive x points away from
    // the nose for either eye.
    const auto at = [&](float x, float y) { return eye + Point{side * x * high, y * high}; };
    // Hurt wins over a blink. The corner of the bent stroke points towards the nose.
    if (f.pose.mood == Mood::hurt) {
        f.flat(line({at(0.8f, -0.6f), at(-0.6f, 0), at(0.8f, 0.6f)}, high * 0.2f), ink);
        return;
    }
    if (f.pose.blink) {
        f.flat(line({at(-0.9f, 0), at(0, 0.4f), at(0.9f, 0)}, high * 0.19f), ink);
        return;
    }

    const Shape ball = ellipse(eye, wide, high);
    // The default ball has a green of 0x1B out of 0xFF and counts as dark; a white one takes the
    // other branch.
    const bool dark = rgb(eyes.ball).g < 0.4f; // a young one's: all iris, with a glow from below
    const Color4F iris = rgb(eyes.iris);
    f.flat(grown(ball, 1.8f), ink);
    if (dark) {
        f.canvas.fillDown(
            mix(iris, ink, 0.82f), mix(iris, white, 0.12f), eye.y - high * 0.15f, eye.y + high * 0.95f, ball);
        f.flat(common(ball, ellipse(eye - Point{0, high * 0.12f}, wide * 0.62f, high * 0.66f)), ink);
    } else {
        f.flat(ball, eyes.ball);
        // Shifted to the left without `side`, so both eyes look the same way. common() cuts off
        // whatever would leave the ball.
        const Point pupil = eye + Point{-high * 0.14f, high * 0.04f};
        f.flat(common(ball, ellipse(pupil, wide * 0.72f, high * 0.74f)), mix(iris, ink, 0.25f));
        f.flat(common(ball, ellipse(pupil + Point{0, high * 0.1f}, wide * 0.58f, high * 0.56f)),
            mix(iris, white, 0.15f));
        f.flat(common(ball, ellipse(pupil, wide * 0.36f, high * 0.5f)), ink);
    }
    if (eyes.sleepy > 0) {
        // The lid comes down from the top of the ball to its middle at most: size 11 and sleepy
        // 0.45 put the edge 6.05 above the middle, sleepy 1 right on it.
        const float edge = eye.y - high + 2 * high * 0.5f * eyes.sleepy;
        const Shape above{[edge](Point p) { return p.y - edge; }, ball.box};
        f.flat(common(grown(ball, 1), above), eyes.lid);
        f.flat(line({{eye.x - wide - 1, edge}, {eye.x, edge + 1}, {eye.x + wide + 1, edge}}, 1.5f), ink);
    }
    // The glint sinks with the lid. For size 11 and sleepy 0.45 its middle is 2.1 above the eye's
    // and its top 5.6, just below the lid's edge at 6.05.
    f.flat(circle(eye + Point{-wide * 0.3f, -high * (0.42f - 0.5f * eyes.sleepy)}, high * 0.31f), white);
    f.flat(circle(eye + Point{wide * 0.32f, high * 0.45f}, high * 0.13f), rgb(0xFFFFFF, 0.8f));
    // The brow falls towards the nose and gets thicker there, which makes the angry look.
    if (f.pose.mood == Mood::fierce)
        f.flat(limb(at(1.15f, -1.5f), high * 0.14f, at(-0.85f, -0.72f), high * 0.24f), ink);
}

// Narrows a copy, so that just the far eye changes: a width of 0.8 becomes 0.704. Each eye is one
// whole gap away from the middle.
void draw_eyes(Figure& f, const Eyes& eyes) {
    Eyes far = eyes; // they look to the left
    far.width *= 0.88f;
    draw_eye(f, far, eyes.middle - Point{eyes.gap, 0}, -1);
    draw_eye(f, eyes, eyes.middle + Point{eyes.gap, 0}, 1);
}

void draw_mouth(Figure& f, const Mouth& mouth) {
    const Point at = mouth.at;
    const float half = mouth.width / 2;
    if (f.pose.mood == Mood::calm) {
        if (mouth.cat) {
            for (const float side : {-1.f, 1.f})
                f.flat(line({at, at + Point{side * half * 0.2f, half * 0.32f},
                                at + Point{side * half * 0.7f, half * 0.34f}, at + Point{side * half, 0}},
                           1.6f),
                    ink);
        } else {
            f.flat(line({at - Point{half, 0}, at + Point{0, half * 0.5f}, at + Point{half, 0}}, 1.8f), ink);
        }
    } else {
        // A mood other than calm opens the mouth. At width 12 it is 9 deep when fierce and 6.6
        // otherwise.
        const float deep = half * (f.pose.mood == Mood::fierce ? 1.5f : 1.1f);
        const Shape open =
            outline({{at - Point{half, 0}, 0, true}, {at + Point{0, -1}}, {at + Point{half, 0}, 0, true},
                {at + Point{half * 0.5f, deep}}, {at + Point{-half * 0.5f, deep}}});
        f.flat(grown(open, 1.8f), ink);
        f.flat(open, 0x8E2A3E);
        f.flat(common(open, ellipse(at + Point{0, deep}, half * 0.7f, deep * 0.45f)), 0xFF8FA3);
    }
    // Fangs come last, over a closed mouth as well as an open one. Their size is fixed, and just
    // their places follow the mouth's width.
    if (mouth.fangs)
        for (const float side : {-0.62f, 0.62f})
            f.flat(outline({{at + Point{side * half - 2.4f, 0}, 0, true},
                       {at + Point{side * half + 2.4f, 0}, 0, true}, {at + Point{side * half, 7}, 0, true}}),
                white);
}

void draw_cheeks(Figure& f, Point middle, float gap, float size) {
    // The left cheek is the far one, so it sits a little nearer to the middle.
    for (const float side : {-0.9f, 1.f})
        f.flat(ellipse(middle + Point{side * gap, 0}, size, size * 0.62f), rgb(0xFF5F7F, 0.5f));
}

void draw_nose(Figure& f, Point middle, float width, unsigned color) {
    f.flat(ellipse(middle, width / 2, width * 0.36f), color);
    f.flat(ellipse(middle - Point{width * 0.12f, width * 0.13f}, width * 0.16f, width * 0.08f),
        rgb(0xFFFFFF, 0.7f));
}

Shape drop(Point root, Point tip, float width, float bend) {
    const Point way = tip - root, side = Point{-way.y, way.x} / way.length();
    const auto at = [&](float along, float aside) {
        return Knot{root + way * along + side * (bend * along * along + aside * width)};
    };
    return outline({at(0, -0.3f), at(0.28f, -0.5f), at(0.6f, -0.32f), {tip + side * bend, 0, true},
        at(0.6f, 0.24f), at(0.28f, 0.5f), at(0, 0.3f)});
}

void draw_flame(Figure& f, Point root, Point tip, float width, float bend) {
    const Point way = tip - root;
    f.put(drop(root, tip, width, bend), 0xF4512C);
    // The inner drops end at 0.74 and 0.5 of the way, where the outer one has bent by 0.55 and
    // 0.25 of its bend. Their smaller bends keep them inside its curve.
    f.flat(drop(root + way * 0.06f, root + way * 0.74f, width * 0.62f, bend * 0.5f), 0xFFA02E);
    f.flat(drop(root + way * 0.1f, root + way * 0.5f, width * 0.34f, bend * 0.25f), 0xFFE678);
}

void draw_wing(Figure& f, Point root, Point tip, int feathers, float spread, Color4F color, Color4F tips) {
    // Runs backwards so that feather 0, the longest, is painted last and lies on top.
    for (int i = feathers - 1; i >= 0; --i) {
        // From 0 for the longest feather to 1 for the last, which is 0.58 as long and turned by
        // the whole spread. std::max keeps a single feather from dividing by zero.
        const float share = static_cast<float>(i) / static_cast<float>(std::max(feathers - 1, 1));
        const Point end = turned(root + (tip - root) * (1 - 0.42f * share), root, spread * share);
        const float length = distance(root, end);
        f.put(leaf(root, end, length * 0.36f, length * 0.06f), mix(color, tips, 0.25f * share),
            {{circle(end, length * 0.36f), tips}}, 3.6f);
    }
}

void draw_feet(Figure& f, float gap, float size, Color4F color, float x) {
    for (const float side : {-1.f, 1.f}) {
        // Just the foot whose side has the sign of the step leaves the ground. At size 10 and step
        // 1, the right foot goes 4 to the left and up to y -10, while the left one slides 4 to the
        // right at y -5.
        const float lifted = std::max(0.f, side * f.pose.step);
        f.put(ellipse({x + side * gap - size * 0.25f - side * f.pose.step * size * 0.4f,
                          -size * (0.5f + 0.5f * lifted)},
                  size * 1.05f, size * 0.62f),
            color);
    }
}

void draw_leg(Figure& f, Point hip, float thick, float phase, Color4F color, Color4F foot, float reach) {
    const float step = f.pose.step * phase;
    // A leg swinging forwards, to the left, is lifted, and one going back stays down. With thick
    // 10 and a step of 1, the foot is 15 ahead at y -15.2; with -1 it is 15 behind at y -6.2.
    const float x = hip.x - reach - step * 15, y = -thick * 0.62f - std::max(0.f, step) * 9;
    const Point knee{(hip.x + x) / 2 + thick * 0.2f, (hip.y + y) / 2};
    f.put(tube({{hip, thick * 1.15f}, {knee, thick * 0.9f}, {{x, y}, thick * 0.82f}}), color,
        {{ellipse({x, 0}, thick * 2.5f, thick * 1.5f), foot}});
}

} // namespace pictures
