// How a newcomer comes to Sunny Isle: the crossing at dawn, the island in the haze, the way ashore, and up to
// the map on which the game begins.

#include "films/Storyboard.h"

#include "films/Boat.h"
#include "pictures/Paint/Noise.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using pictures::dice;
using pictures::rgb;
using pictures::smooth;

namespace films {

namespace {

constexpr float turn = 2 * std::numbers::pi_v<float>;
constexpr Point sun{830, 418};
const Color4F rose = rgb(0xF79A9A), peach = rgb(0xFFD9A8), haze = rgb(0xFFE9CC), violet = rgb(0x5A4A9E);

/// What a shot is drawn from. Its time runs from 0 to `length` seconds.
struct Shot {
    // Each `show` adds a layer in front of the earlier ones, so the order of calls in a shot is
    // the order of depth. The shot keeps nothing from one moment to the next: what it shows
    // follows from its time.
    Frame& frame;
    const Props& props;
    const Loop& hero; // or heroine
    float time, length;

    /// Goes from one value to another between two moments, gently.
    float ease(float from, float to, float start, float end) const {
        return std::lerp(from, to, smooth(start, end, time));
    }
    float ease(float from, float to) const { return ease(from, to, 0, length); }
    /// Swings to both sides by so much.
    float swing(float by, float round, float delay = 0) const {
        return by * std::sin((time - delay) / round * turn);
    }

    void wave(int number, float y, float speed, float scale = 1, Look look = {}) const {
        // Whole lengths are taken off, as the strip repeats: strip 2 at a speed of 330 gives 1920
        // after 4 seconds, and thus 640. The speed mustn't be negative. Below a scale of about
        // 0.89 the strip fills the frame only while `along` is small, as it is for the slow
        // distant waves.
        const float along = std::fmod(speed * time + 300 * static_cast<float>(number), Props::waveLength);
        frame.show(props.waves[size_t(number)],
            Affine().translated(-along, 0).scaled(scale, scale).translated(0, y), look);
    }
    void cloud(int number, Point from, float speed, float scale, Look look) const {
        frame.show(props.clouds[size_t(number)], from + Point{speed * time, 0}, scale, look);
    }
    void gull(Point from, Point to, float size, float delay) const {
        const float share = time / length;
        const Point at = from + (to - from) * share + Point{0, swing(14, 2.3f, delay)};
        // Larger gulls beat their wings more slowly: at a size of 0.5 a beat takes 0.67 seconds.
        // `films::` is needed because the local `at` hides the function.
        frame.show(films::at(props.gull, time + delay, 0.62 + 0.1 * size), at, size);
    }
    // `size` is a radius in the frame's pixels, as half the glow's picture is 128. Full haze swaps
    // its white for `color`, and full light adds it to what lies behind.
    void shine(Point at, float size, Color4F color, float strength) const {
        frame.show(
            props.glow, at, size / 128, {.alpha = strength, .haze = 1, .hazeColor = color, .light = 1});
    }

    /// `at` is where its middle meets the water.
    void boat(Point at, float size, Look look, bool hasCrew = true) const;
    void spray(Point bow, float size) const;
};

void Shot::boat(Point at, float size, Look look, bool hasCrew) const {
    const float nod = hasCrew ? 1 : 0.4f; // calmer where it is moored
    // The point at the waterline goes to the origin first, so that the boat is scaled and rocks
    // about it, and only then onto the water.
    const Affine place = Affine()
                             .translated(-310, -Props::boatWaterline)
                             .scaled(size, size)
                             .rotated(swing(0.028f * nod, 3.1f) - 0.02f)
                             .translated(at.x, at.y + swing(7 * size * nod, 2.4f));
    // `feet` are given in the boat's pixels and `place` comes last, so the crew rocks along with
    // the boat. The soles are taken to be at 0.95 of a figure's height. `differs` is set for each
    // figure alone, so that the boat's other layers can be the same in both films.
    const auto stand = [&](const Picture& figure, Point feet, float scale, bool differs) {
        Look own = look;
        own.differs = differs;
        frame.show(figure,
            Affine()
                .translated(-figure.width() / 2, -figure.height() * 0.95f)
                .scaled(-scale, scale) // they are painted looking to the left
                .translated(feet.x, feet.y)
                .then(place),
            own);
    };
    frame.show(films::at(props.sails, time, 1.7), place, look);
    if (hasCrew) {
        stand(props.pet, {225, 508 - std::abs(swing(9, 1.3f))}, 0.42f, false);
        stand(films::at(hero, time, 2.1), {432, 522}, 0.56f, true);
    }
    // After the crew, so that the hull covers the part of them that stands inside it.
    frame.show(props.hull, place, look);
    const Point lantern = place.apply(Point{84, 350});
    // A haze of 0.1 or more gives the lantern its full strength and 0.05 half of it. Without haze
    // it is out, as in `ashore`.
    shine(lantern, 95 * size, rgb(0xFFC860),
        std::min(look.haze * 10, 1.f) * (0.55f + swing(0.06f, 0.37f))); // at dusk
}

void Shot::spray(Point bow, float size) const {
    for (int i = 0; i < 26; ++i) {
        const float round = 0.7f + 0.4f * dice(i, 1), age = std::fmod(time + 3 * dice(i, 2), round) / round;
        // Up and down again: a drop is highest at an age of 0.47 and back at the bow's height by
        // 0.94. Its alpha reaches 0 at an age of 1, so the jump back to the start isn't seen.
        const Point way{(30 + 110 * dice(i, 3)) * age, (-150 * age + 160 * age * age) * (0.5f + dice(i, 4))};
        frame.show(
            props.glow, bow + way * size, size * (0.07f + 0.1f * dice(i, 5)), {.alpha = 0.9f * (1 - age)});
    }
}

/// The open sea before sunrise. The camera comes closer to the boat.
void crossing(const Shot& shot) {
    Frame& frame = shot.frame;
    const float near = shot.ease(0, 1);
    frame.show(shot.props.night, {568, 320}, 1.06f + 0.04f * near);
    const Look pink{.alpha = 0.85f, .haze = 0.55f, .hazeColor = rose},
        grey{.alpha = 0.6f, .haze = 0.75f, .hazeColor = violet};
    shot.cloud(2, {930, 150}, -9, 0.62f, grey);
    shot.cloud(1, {240, 250}, -12, 0.7f, pink);
    shot.cloud(0, {690, 300}, -15, 0.75f, pink);
    shot.cloud(1, {1130, 330}, -18, 0.6f, pink);
    shot.shine(sun, 330, peach, 0.7f);
    shot.shine(sun, 90, rgb(0xFFF6DC), 1);

    shot.wave(0, 388, 26, 0.7f, {.haze = 0.5f, .hazeColor = rgb(0xE88AA0)});
    shot.wave(0, 424 + shot.swing(3, 2.8f), 60, 1, {.haze = 0.36f, .hazeColor = rgb(0xB86A9E)});
    for (int i = 0; i < 9; ++i) { // its path over the water
        const auto down = static_cast<float>(i);
        frame.show(shot.props.glow,
            Affine()
                .translated(-128, -128)
                .scaled(0.5f + 0.12f * down, 0.05f + 0.006f * down)
                .translated(sun.x + shot.swing(12, 1.1f + 0.2f * dice(i, 1), dice(i, 2)), 432 + 14 * down),
            {.alpha = 0.75f - 0.05f * down, .haze = 1, .hazeColor = peach, .light = 1});
    }
    shot.gull({1180, 120}, {620, 190}, 0.5f, 0);
    shot.gull({1260, 170}, {720, 225}, 0.4f, 0.3f);

    const float size = std::lerp(0.74f, 0.94f, near);
    const Point at{std::lerp(330.f, 470.f, near), std::lerp(520.f, 562.f, near)};
    shot.boat(at, size, {.haze = 0.1f, .hazeColor = rgb(0xC86A8E)});
    shot.spray(at + Point{215, -18} * size, size);
    // Swings with the same round as the boat, 2.4 seconds, so that both rise and fall together.
    shot.wave(1, std::lerp(500.f, 524.f, near) + shot.swing(5, 2.4f), 190, 1,
        {.haze = 0.26f, .hazeColor = rgb(0x8A5AA0)});
    shot.gull({-120, 420}, {900, 70}, 0.95f, 0.5f);
    shot.wave(2, std::lerp(574.f, 590.f, near) + shot.swing(7, 2.1f, 0.5f), 330, 1.1f,
        {.haze = 0.22f, .hazeColor = rgb(0x4A3A8A)});
    // Last, so that it lies over everything: the shot opens from the dark within 0.9 seconds.
    frame.fill(rgb(0x14102E, shot.ease(1, 0, 0, 0.9f)));
}

/// The sun comes up, and with it the island.
void landfall(const Shot& shot) {
    Frame& frame = shot.frame;
    const float clear = shot.ease(0, 1, 0.5f, 3.4f), near = shot.ease(0, 1);
    const Point isle{std::lerp(690.f, 735.f, near), 424};
    // The night has to stay underneath, as the morning begins at an alpha of 0.25 and is full only
    // after 2.8 seconds.
    frame.show(shot.props.night, {568, 320}, 1.06f);
    frame.show(shot.props.morning, {568, 320}, 1.06f, {.alpha = shot.ease(0.25f, 1, 0, 2.8f)});
    const Point rising{isle.x + 60, std::lerp(400.f, 175.f, clear)};
    frame.show(shot.props.rays, rising, 1.5f, {.alpha = 0.75f * clear, .light = 0.35f}, {0.5f, 0.5f},
        0.05f * shot.time);
    shot.shine(rising, 190, rgb(0xFFD890), 0.45f);
    shot.shine(rising, 58, rgb(0xFFFBE0), 0.9f);
    const Look pale{.alpha = 0.9f, .haze = 0.35f * (1 - clear), .hazeColor = peach};
    shot.cloud(1, {170, 120}, 10, 0.9f, pale);
    shot.cloud(2, {1010, 90}, 13, 0.55f, pale);

    const auto land = [&](const Picture& part, float depth, float fog) {
        // Nearer parts grow more: the shore from 0.62 to 0.92, the mountains only to 0.86. They
        // also start up to 46 pixels too low and rise as the haze clears.
        const float scale = std::lerp(0.62f, 0.62f + 0.3f * depth, near);
        frame.show(part, isle + Point{0, 46 * (1 - clear) * depth}, scale,
            {.haze = std::lerp(1.f, fog, clear), .hazeColor = haze}, {0.5f, 400.f / 420});
    };
    land(shot.props.mountains, 0.8f, 0.16f);
    land(shot.props.hills, 0.93f, 0.05f);
    land(shot.props.lighthouse, 1, 0);
    land(shot.props.shore, 1, 0);
    for (int i = 0; i < 6; ++i) { // the haze parts
        const float side = i % 2 ? 1 : -1, from = 560 + 190 * (dice(i, 1) - 0.5f);
        shot.frame.show(shot.props.clouds[2],
            Affine()
                .translated(-400, -200)
                .scaled(1.15f, 0.36f)
                .translated(from + side * (150 + 640 * clear), 330 + 26 * static_cast<float>(i % 4)),
            {.alpha = 0.92f * (1 - 0.75f * clear), .haze = 0.8f, .hazeColor = haze});
    }

    // The share of dawn's colours still left on the water and the boat. As it falls to 0, the
    // boat's haze goes with it and the lantern dies down.
    const float day = shot.ease(0.5f, 0, 0, 3);
    shot.wave(0, 396 + shot.swing(2, 2.6f), 30, 0.8f, {.haze = day, .hazeColor = rgb(0xF2B0A0)});
    shot.gull({560, 330}, {130, 60}, 0.5f, 0.1f);
    shot.gull({620, 340}, {330, 20}, 0.62f, 0.4f);
    shot.gull({700, 320}, {1010, 30}, 0.45f, 0.7f);
    shot.wave(0, 438 + shot.swing(3, 2.8f, 1), 60, 1, {.haze = 0.7f * day, .hazeColor = rgb(0xC890B0)});
    const float size = std::lerp(0.5f, 0.4f, near);
    const Point at{std::lerp(40.f, 300.f, near), std::lerp(546.f, 524.f, near)};
    shot.boat(at, size, {.haze = 0.2f * day, .hazeColor = rose});
    shot.spray(at + Point{215, -18} * size, size);
    shot.wave(1, 492 + shot.swing(4, 2.4f), 120, 1, {.haze = 0.5f * day, .hazeColor = rgb(0x8A6AA8)});
    shot.wave(2, 566 + shot.swing(6, 2.2f), 210, 1.1f, {.haze = 0.4f * day, .hazeColor = rgb(0x5A4A98)});
}

/// Over the pier onto the sand, the pet behind.
void ashore(const Shot& shot) {
    Frame& frame = shot.frame;
    // Pictures shift by their distance: the mountains by 20, the hills by 40, the beach and what
    // stands on it by 70. The beach is 1260 wide, so it still reaches to 1190, past the frame's
    // edge.
    const float pan = shot.ease(0, 1);
    frame.show(shot.props.morning, {568, 320}, 1.06f);
    frame.show(
        shot.props.rays, {760, 120}, 1.4f, {.alpha = 0.6f, .light = 0.35f}, {0.5f, 0.5f}, 0.05f * shot.time);
    shot.cloud(1, {300, 110}, 8, 0.9f, {.alpha = 0.95f});
    shot.cloud(0, {860, 70}, 10, 0.9f, {.alpha = 0.95f});
    frame.show(shot.props.mountains, {820 - 20 * pan, 440}, 1.15f, {.haze = 0.3f, .hazeColor = rgb(0xCBEAF6)},
        {0.5f, 400.f / 420});
    frame.show(shot.props.hills, {930 - 40 * pan, 452}, 1.25f, {.haze = 0.1f, .hazeColor = rgb(0xCBEAF6)},
        {0.5f, 400.f / 420});
    shot.wave(0, 396, 30, 0.9f);
    shot.wave(0, 440 + shot.swing(3, 2.8f), 50);
    shot.boat({150 - 70 * pan, 548}, 0.86f, {}, false);
    shot.wave(1, 520 + shot.swing(4, 2.4f), 60);
    frame.show(shot.props.beach, {-70 * pan, 0}, 1, {}, {0, 0});

    frame.show(shot.props.palm, {1085 - 70 * pan, 592}, 1, {}, {0.5f, 606.f / 700}, shot.swing(0.012f, 2.7f));

    const auto walk = [&](const Picture& figure, float start, float from, float to, float size, int hops,
                          bool differs) {
        const float share = shot.ease(0, 1, start, start + 2.1f);
        // A hop is half a wave of the sine, so a whole number of them ends on the ground. With 5
        // hops the first is highest at a share of 0.1.
        const float hop = std::abs(std::sin(share * turn / 2 * static_cast<float>(hops)));
        // 6% flatter on the ground and 5% taller in the air, but only on the way: a standing
        // figure keeps its shape. The width is divided by the same number, which keeps the area.
        const float squash =
            1 + 0.05f * hop - 0.06f * smooth(0.25f, 0, hop) * (share > 0 && share < 1 ? 1.f : 0.f);
        // From the pier at 500 down to the sand at 566. The pan is taken off because the ground
        // moves to the left under the walkers.
        const Point feet{
            std::lerp(from, to, share) - 70 * pan, std::lerp(500.f, 566.f, smooth(0.35f, 0.75f, share))};
        // The shadow leaves out the hop and so stays on the ground.
        frame.show(shot.props.glow,
            Affine().translated(-128, -128).scaled(size * 0.8f, size * 0.13f).translated(feet.x, feet.y),
            {.alpha = 0.3f, .haze = 1, .hazeColor = rgb(0x5A3A20)});
        frame.show(figure,
            Affine()
                .translated(-figure.width() / 2, -figure.height() * 0.95f)
                .scaled(-size / squash, size * squash)
                .translated(feet.x, feet.y - 34 * hop),
            {.differs = differs});
    };
    walk(at(shot.hero, shot.time, 1.5), 0.1f, 330, 830, 0.78f, 5, true);
    walk(shot.props.pet, 0.5f, 260, 640, 0.55f, 7, false);
    shot.gull({1200, 90}, {500, 150}, 0.7f, 0);
}

/// From above, as the game shows it when it begins.
void rise(const Shot& shot) {
    Frame& frame = shot.frame;
    frame.fill(rgb(0x1E8CC8));
    const float back = shot.ease(0, 1, 0, shot.length - 0.4f);
    const float zoom = std::lerp(2.3f, 1.f, back);
    // With `back` at 0 the isle is in the middle of the frame, enlarged 2.3 times. At 1 the zoom
    // is 1 and `focus` equals `isle`, so the steps cancel out and leave `mapToScreen` itself for
    // the last 0.4 seconds.
    const Point isle{821, 337}, focus{std::lerp(568.f, isle.x, back), std::lerp(320.f, isle.y, back)};
    frame.show(shot.props.map, Affine(shot.props.mapToScreen)
                                   .translated(-isle.x, -isle.y)
                                   .scaled(zoom, zoom)
                                   .translated(focus.x, focus.y));
    for (int i = 0; i < 12; ++i) { // the camera leaves the clouds behind
        // Steps of 2.4 radians, about 137 degrees, spread the clouds all around. As `grow` goes
        // from 1 to 4.2, their distance goes from 0.42 to 10.7 times `far`.
        const float angle = static_cast<float>(i) * 2.4f, far = 90 + 90 * dice(i, 1);
        const float grow = shot.ease(1, 4.2f, 0, 1.9f);
        frame.show(shot.props.clouds[2],
            Point{568, 320} +
                Point{std::cos(angle) * 1.5f, std::sin(angle)} * (far * (grow * grow * 0.62f - 0.2f)),
            0.75f + 0.3f * grow, {.alpha = shot.ease(1, 0, 0.9f, 2.1f)});
    }
    frame.fill(rgb(0xFFFFFF, shot.ease(1, 0, 0.1f, 0.9f)));
}

/// Shots that overlap fade into each other.
struct Entry {
    void (*draw)(const Shot&);
    double start, end;
};
// Sorted by start, and each shot overlaps at most the one before it, as `paint_moment` measures a
// fade by that one's end. The moment `end` no longer belongs to a shot.
constexpr Entry storyboard[] = {
    {crossing, 0, 5.2},
    {landfall, 4.6, 9.6},
    {ashore, 9.2, 12.6},
    {rise, 12.2, filmLength},
};

void fade(std::vector<uint8_t>& picture, const std::vector<uint8_t>& next, double share) {
    // Whole steps of 1/256: from 200 to 100 at a share of 0.25 the weight is 64, and -100 * 64 /
    // 256 = -25 gives 175. Both pictures need the same size.
    const auto weight = static_cast<int>(256 * share);
    for (size_t i = 0; i < next.size(); ++i)
        picture[i] = static_cast<uint8_t>(picture[i] + (next[i] - picture[i]) * weight / 256);
}

} // namespace

Moment paint_moment(const Props& props, double seconds) {
    Moment moment;
    bool differs = false;
    for (double lastEnd = 0; const Entry& entry : storyboard) {
        if (seconds >= entry.start && seconds < entry.end) {
            const auto draw = [&](const Loop& hero) {
                Frame frame;
                entry.draw({frame, props, hero, static_cast<float>(seconds - entry.start),
                    static_cast<float>(entry.end - entry.start)});
                return frame;
            };
            const Frame hers = draw(props.heroine);
            differs |= hers.differs();
            // The heroine's picture has to be ready first, as the hero's copies from it what
            // doesn't differ.
            std::vector<uint8_t> heroine = hers.paint(), hero = draw(props.hero).paint(heroine);
            if (moment.heroine.empty()) {
                moment = {std::move(heroine), std::move(hero)};
            } else {
                // At 4.9 seconds `landfall` is 0.3 into an overlap of 0.6, so its share is 0.5.
                // The divisor is above zero, because the shot before is still running and so ends
                // after this moment.
                const double share = (seconds - entry.start) / (lastEnd - entry.start);
                fade(moment.heroine, heroine, share);
                fade(moment.hero, hero, share);
            }
        }
        lastEnd = entry.end;
    }
    // In an overlap, one shot that differs is enough to keep the hero's picture. Otherwise it is
    // left empty, as when `rise` is alone.
    if (!differs)
        moment.hero.clear();
    return moment;
}

} // namespace films
