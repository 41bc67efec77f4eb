/*
 * Paints the animations of fights frame by frame and writes each as a clip of its own. The table
 * `effects` pairs a drawing function with three tones, a number of frames and a size, so one
 * function serves several elements. write_effect makes a Brush for each frame, and the function
 * paints through it from the back to the front. The drawing functions keep nothing between frames:
 * what moves follows from the brush's time and from chance(). That lets draw_skill_effects run all
 * effects at once.
 */
#include "pictures/SkillEffects.h"

#include "pictures/Paint/Clips.h"
#include "pictures/Paint/Noise.h"

#include <future>
#include <numbers>

namespace pictures {

namespace {

constexpr float turn = 2 * std::numbers::pi_v<float>;
const Color4F white = rgb(0xFFFFFF);

/// The three tones of an element.
struct Tones {
    unsigned dark, main, light;
};
constexpr Tones fire{0xD8381A, 0xFF8A1E, 0xFFE98A}, water{0x1F64C8, 0x45B4F5, 0xD8F6FF},
    plant{0x25782E, 0x6CCB3C, 0xE0FFA8}, frost{0x4A8EDC, 0xA6E4FF, 0xFFFFFF},
    venom{0x5A2A9A, 0xA85CE8, 0xE6FFB0}, gold{0xE08A10, 0xFFD23C, 0xFFFBDC},
    spirit{0x4A3CD0, 0x8A96FF, 0xEAF0FF}, life{0x22A04E, 0x74F08C, 0xF0FFE6},
    rose{0xD03070, 0xFF80B0, 0xFFE6F0};

Color4F faded(Color4F color, float alpha) {
    // The clamp lets callers pass a ramp that overshoots, such as time * 4 in meteor, which stays
    // at full strength from 0.25 on.
    color.a *= std::clamp(alpha, 0.f, 1.f);
    return color;
}

Point polar(float angle, float length) {
    // With y down, angles grow clockwise on the screen, and -turn / 4 points straight up.
    return {std::cos(angle) * length, std::sin(angle) * length};
}

/// Quick at first, then slower.
float eased(float share) {
    const float rest = 1 - std::clamp(share, 0.f, 1.f);
    // Halfway it has already reached 0.875. Callers often pass a multiple of the time: with time *
    // 2.2 the move is over at 0.45 and the rest of the animation holds still.
    return 1 - rest * rest * rest;
}

/// Up and down again while `share` goes from 0 to 1.
float swell(float share) {
    // 0 at both ends and 1 in the middle; a share of 0.25 gives 0.71. Shares outside 0 to 1 count
    // as the nearer end, so a late starter simply isn't there yet.
    return std::sin(std::clamp(share, 0.f, 1.f) * turn / 2);
}

/// One frame. Places count from its middle, y down; `time` runs from 0 to 1 through the animation.
struct Brush {
    Canvas& canvas;
    Point middle;
    float time;
    Color4F dark, main, light;

    // The time is no part of the call, so things keep their own values through an animation.
    // Whoever wants new ones on the way has to put the time into the salt, as lightning does.
    float chance(int i, int salt = 0) const { return dice(i, salt + 7); }
    /// Where the i-th of `count` things is in its own round.
    float phase(int i, int count) const {
        // The fraction wraps around: thing 1 of 5 is at 0.1 when the time is 0.9. As time 1 equals
        // time 0 here, loops have no seam.
        return std::fmod(time + static_cast<float>(i) / static_cast<float>(count), 1.f);
    }
    /// 1 for most of the time, then down to 0.
    float fading(float from = 0.55f) const { return 1 - smooth(from, 1.05f, time); }

    void glow(Point at, float radius, Color4F color) const {
        at += middle;
        canvas.fill([=](Point p) { return faded(color, 1 - smooth(0, radius, distance(p, at))); },
            circle(at, radius + 1));
    }
    void disc(Point at, float radius, Color4F color) const {
        // Shrinking things reach sizes near or below 0, and are left out here so that callers need
        // no check of their own.
        if (radius > 0.3f)
            canvas.fill(color, circle(middle + at, radius));
    }
    void line(Point from, Point to, float radius, Color4F color) const {
        if (radius > 0.2f && from != to)
            canvas.fill(color, stroke(middle + from, middle + to, radius));
    }
    /// `flat` below 1 lays it on the ground.
    void ring(Point at, float radius, float thick, Color4F color, float flat = 1) const {
        at += middle;
        const auto outside = [=](Point p) {
            // Dividing y by `flat` squeezes the ring: a radius of 60 at 0.35 is 21 high. The line
            // gets thinner above and below in the same measure.
            return std::abs(std::hypot(p.x - at.x, (p.y - at.y) / flat) - radius) - thick;
        };
        // The box is that of the unsqueezed circle, which is big enough only while `flat` is at
        // most 1.
        canvas.fill(color, {outside, circle(at, radius + thick + 1).box});
    }
    /// Pointed at both ends.
    void blade(Point from, Point to, float width, Color4F color) const {
        const float length = distance(from, to);
        // Comes before the division by length, and also drops blades whose tail and head are still
        // in one place.
        if (length < 1 || width < 0.3f)
            return;
        from += middle;
        to += middle;
        const Point along = (to - from) / length;
        const auto outside = [=](Point p) {
            const Point way = p - from;
            const float share = (way.x * along.x + way.y * along.y) / length;
            // Beyond either end any positive distance will do. Between them the half width is a
            // parabola: all of `width` in the middle, three quarters of it at a quarter of the
            // way, and 0 at the tips.
            return share <= 0 || share >= 1
                       ? 9
                       : std::abs(way.x * along.y - way.y * along.x) - width * 4 * share * (1 - share) + 0.4f;
        };
        canvas.fill(color, {outside, stroke(from, to, width).box});
    }
    void sparkle(Point at, float radius, Color4F color) const {
        for (const Point arm : {Point{radius, 0}, Point{0, radius}})
            blade(at - arm, at + arm, radius * 0.2f, color);
    }
    /// A drop that stands on `foot` and ends in `tip`, in all three tones.
    void tongue(Point foot, Point tip, float width, float alpha = 1) const {
        // All three layers start at the same foot and shrink in length and width together. A width
        // of 23 gives 23, 17.9 and 10.4, so the dark tone is left as an outline and the light one
        // as a core.
        const std::pair<Color4F, float> layers[] = {{dark, 1.f}, {main, 0.78f}, {light, 0.45f}};
        for (const auto& [color, size] : layers) {
            const Point base = middle + foot, end = base + (tip - foot) * size;
            const float radius = width * size;
            const auto outside = [=](Point p) {
                const Point way = end - base;
                const float share = std::clamp(
                    ((p.x - base.x) * way.x + (p.y - base.y) * way.y) / (way.x * way.x + way.y * way.y + 1),
                    0.f, 1.f);
                return distance(p, base + way * share) - radius * (1 - share * share) + 0.4f;
            };
            // The 0.1 keeps the stroke that gives the box from having no length.
            canvas.fill(faded(color, alpha), {outside, stroke(base, end + Point{0.1f, 0}, radius + 1).box});
        }
    }
};

// Bullets fly to the right, and loop.

void comet(const Brush& b) {
    b.glow({}, 48, faded(b.main, 0.6f));
    for (int i = 0; i < 5; ++i) {
        // Each spark drifts back from the head, spreads and shrinks to nothing, so its jump to the
        // front of the tail isn't seen.
        const float back = b.phase(i, 5);
        b.disc({-20 - 72 * back, (b.chance(i) - 0.5f) * 44 * back}, 7 * (1 - back), b.main);
    }
    b.tongue({}, {-84 - 9 * std::sin(b.time * turn), 7 * std::cos(b.time * turn)}, 23);
}

void bubbles(const Brush& b) {
    // Counts down so that the biggest bubble, in front at the right, is painted over those that
    // follow it.
    for (int i = 3; i >= 0; --i) {
        const auto n = static_cast<float>(i);
        const Point at{-27 * n, 9 * std::sin(b.time * turn + n * 2)};
        const float radius = 21 - 4 * n;
        b.disc(at, radius, faded(b.main, 0.7f));
        b.ring(at, radius, 1.6f, b.dark);
        b.disc(at - Point{radius, radius} * 0.35f, radius * 0.28f, b.light);
    }
}

void leaves(const Brush& b) {
    for (int i = 2; i >= 0; --i) {
        const auto n = static_cast<float>(i);
        // Half a turn in each loop is enough, because a blade looks the same with its ends
        // swapped.
        const Point at{-34 * n, i == 1 ? -16 : 12 * n / 2}, arm = polar(b.time * turn / 2 + n, 26 - 4 * n);
        b.blade(at - arm, at + arm, 12 - n, b.dark);
        b.blade(at - arm * 0.85f, at + arm * 0.85f, 9 - n, b.main);
        b.line(at - arm * 0.6f, at + arm * 0.6f, 1, b.light);
    }
}

void shell(const Brush& b) {
    // The hinge lies 17 opposite to where the fan points, so that the shell spins around its
    // middle and not around the hinge.
    const Point hinge = polar(b.time * turn, -17);
    // All dark ribs come first and the coloured ones over them, 2.5 thinner on each side. What
    // remains is one outline around the whole shell, without dark lines across it.
    for (const bool inside : {false, true}) {
        for (int i = -2; i <= 2; ++i) {
            const Point rim = hinge + polar(b.time * turn + static_cast<float>(i) * 0.36f, 31);
            b.line(hinge, rim, inside ? 5.5f : 8, !inside ? b.dark : i % 2 ? b.main : b.light);
        }
    }
}

void shard(const Brush& b) {
    b.glow({-10, 0}, 52, faded(b.main, 0.55f));
    // The middle shard comes last to lie on top. The other two are smaller and trail by 25.5.
    for (const float y : {-17.f, 17.f, 0.f}) {
        const Point shift{-std::abs(y) * 1.5f, y};
        const float size = y == 0 ? 1 : 0.6f;
        b.blade(shift - Point{52 * size, 0}, shift + Point{40 * size, 0}, 11 * size, b.dark);
        b.blade(shift - Point{44 * size, 0}, shift + Point{35 * size, 0}, 8 * size, b.light);
    }
    for (int i = 0; i < 3; ++i)
        b.sparkle({-40 - 50 * b.phase(i, 3), (b.chance(i) - 0.5f) * 50}, 10 * (1 - b.phase(i, 3)), white);
}

// Hits play once.

void burst(const Brush& b) {
    const float reach = eased(b.time), left = 1 - b.time;
    b.glow({}, 50 + 50 * reach, faded(b.main, left));
    b.ring({}, 20 + 66 * reach, 7 * left, faded(b.main, b.fading()));
    for (int i = 0; i < 11; ++i) {
        const Point way =
            polar((static_cast<float>(i) + b.chance(i) * 0.7f) * turn / 11, 66 + 36 * b.chance(i, 1));
        // The tail moves evenly while the head rushes ahead: at time 0.5 they are at 0.48 and 0.92
        // of the way. Near the end the tail has almost caught up, and the blade vanishes.
        b.blade(way * (b.time * 0.95f), way * (0.35f + 0.65f * reach), 12 * left, b.dark);
        b.blade(way * (b.time * 0.95f), way * (0.3f + 0.62f * reach), 8 * left, b.light);
    }
    // Starts at 28, swells to 40 and is gone just after half the time.
    b.disc({}, 40 * swell(0.25f + b.time * 1.4f), white);
}

void claws(const Brush& b) {
    b.glow({}, 80, faded(b.main, 0.8f * swell(b.time)));
    for (int i = -1; i <= 1; ++i) {
        // The three scratches start 0.07 apart. While `late` is below 0, head and tail are both at
        // `from`, and blade() paints nothing.
        const float late = b.time - 0.07f * static_cast<float>(i + 1);
        const Point shift = Point{25, -16} * static_cast<float>(i), from = shift + Point{-56, -72},
                    way{112, 144};
        // The tail sets out at 0.35, when the head has done most of its way, so the scratch seems
        // to be wiped away from its start.
        const Point tail = from + way * smooth(0.35f, 1, late), head = from + way * eased(late * 2.2f);
        b.blade(tail, head, 13 * b.fading(), b.dark);
        b.blade(tail, head, 9 * b.fading(), b.main);
        b.blade(tail, head, 4 * b.fading(), white);
    }
}

/// Tongues of flame, water or vine that shoot up from the ground.
void geyser(const Brush& b) {
    b.ring({0, 50}, 30 + 60 * eased(b.time), 8 * (1 - b.time), faded(b.main, b.fading()), 0.35f);
    b.glow({0, 10}, 95, faded(b.main, 0.6f * swell(b.time)));
    // From the outside in, so that the highest tongue in the middle covers its neighbours.
    for (const int i : {-2, 2, -1, 1, 0}) {
        const auto n = static_cast<float>(i);
        const float height = swell(b.time * 1.1f - std::abs(n) * 0.05f);
        const Point foot{n * 24, 46 - 30 * smooth(0.5f, 1, b.time)};
        const Point tip =
            foot + Point{n * 13 + 12 * std::sin(b.time * 11 + n * 2), -(168 - 34 * std::abs(n)) * height};
        // At its end swell() takes the sine of a rounded pi, which may fall a hair below 0.
        // Without the max the root would then be no number.
        b.tongue(foot, tip, (26 - 4 * std::abs(n)) * std::sqrt(std::max(height, 0.f)), b.fading(0.75f));
    }
}

void spikes(const Brush& b) {
    // Fully grown at time 0.45; the fading starts only at 0.7, so the spikes stand still for a
    // moment.
    const float grown = eased(b.time * 2.2f);
    b.glow({0, 10}, 90, faded(b.main, 0.7f * b.fading()));
    for (const int i : {-3, 3, -2, 2, -1, 1, 0}) {
        const auto n = static_cast<float>(i);
        const Point foot{n * 13, 62},
            tip = foot + polar(-turn / 4 + n * 0.27f, (160 - 22 * std::abs(n)) * grown);
        b.blade(foot, tip, 16 * grown, faded(b.dark, b.fading(0.7f)));
        b.blade(foot, foot + (tip - foot) * 0.95f, 13 * grown, faded(b.main, b.fading(0.7f)));
        b.blade(foot, foot + (tip - foot) * 0.9f, 4 * grown, faded(b.light, b.fading(0.7f)));
    }
}

void lightning(const Brush& b) {
    constexpr int bends = 8;
    // Goes from 0 to 3 and serves as the salt, so that the bolt jumps to a new shape four times.
    // With 8 frames each shape stays for two.
    const int flicker = static_cast<int>(b.time * 4);
    const auto bend = [&](int i) {
        // Bend 0 has no sideways part: whatever the shape, the bolt strikes the same spot. The
        // last bend is at y = -306, which is why this effect reaches 330 up.
        return Point{i == 0 ? 0 : (b.chance(i, flicker) - 0.5f) * 76, 30 - 42 * static_cast<float>(i)};
    };
    b.glow({0, 20}, 100, faded(b.main, b.fading(0.3f)));
    b.ring({0, 44}, 20 + 66 * eased(b.time), 7 * (1 - b.time), b.light, 0.35f);
    const std::pair<Color4F, float> layers[] = {{b.dark, 11.f}, {b.main, 8.f}, {white, 4.f}};
    // The layers are the outer loop, so that the dark ends of one piece don't cover the bright
    // core of the next.
    for (const auto& [color, radius] : layers) {
        for (int i = 0; i < bends; ++i)
            b.line(bend(i), bend(i + 1), radius * b.fading(0.4f) * (1 - static_cast<float>(i) / 10), color);
    }
}

/// A comet that comes down from the upper left, and ends in the middle.
void meteor(const Brush& b) {
    const Point at = Point{-150, -250} * (1 - b.time);
    b.glow(at, 66, faded(b.main, 0.7f));
    // Fades in over the first quarter of the time, so it doesn't pop up in mid-air.
    b.tongue(at, at + Point{-70, -116}, 32, b.time * 4);
}

void puff(const Brush& b) {
    // The shaded discs all come before the white ones, which are 4 smaller and 3 higher. So the
    // puff is shaded at its lower edge, and not between its parts.
    for (const bool lit : {false, true}) {
        for (int i = 0; i < 9; ++i) {
            const Point at =
                polar(static_cast<float>(i) * turn / 9, 56 * eased(b.time) * (0.6f + 0.4f * b.chance(i)));
            const float radius = (26 + 10 * b.chance(i, 1)) * swell(0.2f + 0.8f * b.time);
            b.disc(at - Point{0, 14 * b.time + (lit ? 3.f : 0.f)}, radius - (lit ? 4.f : 0.f),
                lit ? white : b.main);
        }
    }
}

void healing(const Brush& b) {
    b.glow({}, 90, faded(b.main, 0.6f * swell(b.time)));
    b.ring({0, 50 - 90 * b.time}, 62 - 16 * b.time, 4, faded(b.light, swell(b.time)), 0.3f);
    for (int i = 0; i < 7; ++i) {
        const Point at{(static_cast<float>(i) - 3) * 18, 50 - 60 * b.chance(i) - 84 * b.time};
        // Each cross starts up to 0.2 late by its own chance; until then its size is 0 and line()
        // skips it.
        const float size = (8 + 5 * b.chance(i, 1)) * swell(b.time * 1.2f - 0.2f * b.chance(i, 2));
        for (const bool inside : {false, true}) {
            for (const Point arm : {Point{size, 0}, Point{0, size}})
                b.line(at - arm, at + arm, size * (inside ? 0.28f : 0.48f), inside ? b.light : b.dark);
        }
    }
}

template<int direction> void arrows(const Brush& b) {
    constexpr auto up = static_cast<float>(direction);
    b.glow({}, 86, faded(b.main, 0.6f * swell(b.time)));
    for (int i = 0; i < 5; ++i) {
        // With y down, direction 1 makes the arrows rise as the time passes. -1 mirrors both the
        // path and the arrowhead, so they point down and sink.
        const Point tip{(static_cast<float>(i) - 2) * 27, up * (40 - 44 * b.chance(i) - 84 * b.time)};
        for (const bool inside : {false, true}) {
            for (const float side : {-13.f, 13.f})
                b.line(tip, tip + Point{side, up * 15}, (inside ? 3.5f : 6) * swell(b.time),
                    inside ? b.light : b.dark);
        }
    }
}

/// A circle of runes on the ground, and a beam of light above it.
void beam(const Brush& b) {
    // The shift of 0.08 keeps this above 0 from the first frame to the last, about 0.25 at time 0
    // and 0.06 at time 1. The width of the beam below is measured by it.
    const float open = swell(b.time * 0.9f + 0.08f);
    b.canvas.fill([&](Point p) {
        const Point at = p - b.middle;
        const float across = 1 - smooth(0, 66 * open, std::abs(at.x));
        // Fades out upwards between 40 and 230 above the middle, and quickly again below the
        // ground line, so the beam has no hard ends.
        return faded(mix(b.main, white, across * across),
            across * smooth(-230, -40, at.y) * (1 - smooth(-6, 18, at.y)));
    });
    b.ring({}, 78 * open, 4, b.dark, 0.35f);
    b.ring({}, 62 * open, 3, b.light, 0.35f);
    for (int i = 0; i < 8; ++i) {
        const Point at = polar(static_cast<float>(i) * turn / 8 + b.time * 3, 70 * open);
        // The 0.35 is the flatness of the rings, so the sparkles circle on the same ground while
        // they rise.
        b.sparkle({at.x, at.y * 0.35f - 170 * b.time * b.chance(i)}, 13 * open, b.light);
    }
}

/// Power gathers in the caster.
void gathering(const Brush& b) {
    b.glow({}, 60 + 50 * b.time, faded(b.main, 0.55f * swell(b.time)));
    b.ring({}, 124 - 70 * b.time, 3 * swell(b.time), faded(b.light, 0.9f));
    for (int i = 0; i < 14; ++i) {
        const float own = std::fmod(b.time + b.chance(i), 1.f);
        const Point way = polar(static_cast<float>(i) * turn / 14, 1);
        // The blades run inwards, from 92 to 136 at the start of a round to 32 to 56 at its end.
        // swell(own) makes them thinnest at both ends, which hides the jump back out.
        b.blade(way * (136 - 80 * own), way * (92 - 60 * own), 5 * swell(own) * swell(b.time),
            i % 2 ? b.main : b.light);
    }
}

void glint(const Brush& b) {
    b.glow({}, 24, faded(b.light, swell(b.time)));
    b.sparkle({}, 26 * swell(b.time), white);
}

// Souls and the grounds of the full-screen show loop.

void soul(const Brush& b) {
    const float sway = std::sin(b.time * turn);
    b.glow({0, -4}, 56 + 4 * sway, faded(b.main, 0.85f));
    b.tongue({-8, 0}, {-22 - 4 * sway, -34}, 12);
    b.tongue({}, {9 * sway, -58}, 25);
    b.disc({0, 2}, 17, b.light);
    // ellipse() goes straight to the canvas here, so the middle has to be added by hand.
    for (const float x : {-7.f, 7.f})
        b.canvas.fill(ink, ellipse(b.middle + Point{x, 1}, 2.6f, 4.2f));
    b.sparkle(polar(b.time * turn, 38), 8, white);
}

/// A band across the screen, behind the character who casts. It is shown at twice its size.
void rush(const Brush& b) {
    b.canvas.fill(
        [&](Point p) {
            const float fromMiddle = std::abs(p.y - b.middle.y);
            return fromMiddle > 72 ? b.light : mix(b.main, b.dark, fromMiddle / 72);
        },
        round_box({-10, b.middle.y - 75, 2 * b.middle.x + 20, 150}, 1));
    for (int i = 0; i < 26; ++i) {
        // The streaks run to the left, 800 in each loop. On a canvas that reaches 300 to either
        // side they start and end outside, so nobody sees them wrap around.
        const float x = 400 - 800 * std::fmod(b.time + b.chance(i), 1.f), y = (b.chance(i, 1) - 0.5f) * 136;
        b.blade(
            {x - 50 - 50 * b.chance(i, 2), y}, {x + 60, y}, 1.5f + 2 * b.chance(i, 3), faded(b.light, 0.8f));
    }
}

struct Effect {
    const char* name;
    void (*draw)(const Brush&);
    Tones tones;
    int frames = 8;
    // Half the size of the canvas and also the brush's middle, so 112 gives frames of 224 x 224.
    // What a function paints farther out is lost.
    Point reach = {112, 112}; // from the middle to the edges
};

// The name is used for the clip and for its files. It must be unique, because the jobs run side by
// side and would write to the same place.
const Effect effects[] = {{"comet_fire", comet, fire, 4}, {"comet_spirit", comet, spirit, 4},
    {"comet_venom", comet, venom, 4}, {"comet_gold", comet, gold, 4}, {"comet_water", comet, water, 4},
    {"bubbles", bubbles, water, 6}, {"leaves", leaves, plant, 6}, {"shell", shell, rose},
    {"shard", shard, frost, 4},

    {"burst_fire", burst, fire}, {"burst_water", burst, water}, {"burst_plant", burst, plant},
    {"burst_gold", burst, gold}, {"burst_spirit", burst, spirit}, {"burst_venom", burst, venom},
    {"claws_fire", claws, fire}, {"claws_rose", claws, rose}, {"claws_frost", claws, frost},
    {"geyser_fire", geyser, fire, 10, {112, 170}}, {"geyser_water", geyser, water, 10, {112, 170}},
    {"spikes_frost", spikes, frost}, {"spikes_plant", spikes, plant},
    {"lightning", lightning, gold, 8, {112, 330}}, {"meteor_fire", meteor, fire, 8, {260, 400}},
    {"meteor_spirit", meteor, spirit, 8, {260, 400}}, {"puff", puff, {0, 0xB8C0D8, 0}},
    {"healing", healing, life, 10, {100, 130}}, {"rise_fire", arrows<1>, fire},
    {"rise_water", arrows<1>, water}, {"rise_rose", arrows<1>, rose}, {"rise_plant", arrows<1>, life},
    {"sink_venom", arrows<-1>, venom}, {"beam_gold", beam, gold, 10, {100, 240}},
    {"beam_spirit", beam, spirit, 10, {100, 240}}, {"gathering", gathering, gold, 10, {140, 140}},
    {"glint", glint, gold, 6, {30, 30}},

    {"soul", soul, water}, {"soul_rare", soul, gold}, {"rush_blue", rush, water, 6, {300, 80}},
    {"rush_rose", rush, rose, 6, {300, 80}}};

bool write_effect(const Effect& effect, const std::filesystem::path& folder) {
    std::vector<Cutout> cutouts;
    Clip clip{effect.name, {}};
    for (int i = 0; i < effect.frames; ++i) {
        Canvas canvas(static_cast<int>(2 * effect.reach.x), static_cast<int>(2 * effect.reach.y));
        // Takes the middle of each frame's span: 4 frames give 0.125, 0.375, 0.625 and 0.875. The
        // step from the last to the first is as long as the others, and effects that play once
        // spend no frame on their empty start or end.
        const float time = (static_cast<float>(i) + 0.5f) / static_cast<float>(effect.frames);
        const Tones& tones = effect.tones;
        effect.draw({canvas, effect.reach, time, rgb(tones.dark), rgb(tones.main), rgb(tones.light)});
        // Must come before the cutout is added, since the size is then the index it will get.
        clip.frames.push_back(cutouts.size());
        cutouts.emplace_back(canvas, effect.reach);
    }
    return write_clips(cutouts, {clip}, folder, effect.name);
}

} // namespace

bool draw_skill_effects(const std::filesystem::path& images) {
    const std::filesystem::path folder = images / "fights/effects";
    std::filesystem::create_directories(folder);

    std::vector<std::future<bool>> jobs;
    for (const Effect& effect : effects)
        jobs.push_back(std::async(std::launch::async, write_effect, effect, folder));

    bool written = true;
    // Collects all results even after a failure, so one bad file doesn't stop the other effects
    // from being written.
    for (std::future<bool>& job : jobs)
        written &= job.get();
    return written;
}

} // namespace pictures
