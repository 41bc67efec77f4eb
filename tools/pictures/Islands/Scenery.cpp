/*
 * Paints trees, buildings, mountains and weather straight onto a canvas, layer over layer, so the
 * order of the fills decides what hides what. Measures are mostly shares of `size`, counted from
 * the foot, with negative y upwards. The usual recipe is a shadow, a slightly grown dark shape as
 * outline, the body, and light on the left; shared helpers for crowns, spires and walls apply it.
 * No state is kept between calls: what varies is worked out from the place.
 */
#include "pictures/Islands/Scenery.h"

#include "pictures/Paint/Noise.h"

#include <numbers>

namespace pictures {

namespace {

const Color4F white = rgb(0xFFFFFF), deepShade = rgb(0x0E2A3A);

// Lies to the right of the foot, away from the light: with half = 10 its middle is 3 to the right.
// Paint it before the thing itself, or it darkens the foot.
void add_shadow(Canvas& canvas, Point foot, float half) {
    canvas.fill(rgb(0x12304A, 0.26f), ellipse(foot + Point{half * 0.3f, 0}, half, half * 0.34f));
}

/// The same number from 0 to 1 for the same place.
float luck(Point foot, int question) {
    // The casts drop fractions, so places within one pixel share their luck. `question` gives one
    // foot several numbers by looking further right: question 1 here is question 0 of a foot 131
    // pixels on.
    return dice(static_cast<int>(foot.x) + question * 131, static_cast<int>(foot.y));
}

/// Round puffs that make one crown: dark edge, body, and light from the upper left.
void add_foliage(Canvas& canvas, Point middle, float size, Color4F leaves) {
    constexpr struct {
        Point at;
        float radius;
    } puffs[] = {
        {{0, -0.24f}, 0.33f}, {{-0.27f, 0.02f}, 0.29f}, {{0.27f, 0.04f}, 0.29f}, {{0, 0.12f}, 0.32f}};

    // The dark edges go down together before the bodies; both in one loop would leave dark arcs
    // across the crown.
    for (const auto& puff : puffs)
        canvas.fill(mix(leaves, deepShade, 0.6f), circle(middle + puff.at * size, puff.radius * size + 1.6f));
    // The gradient spans the whole crown, not a single puff, so that overlapping puffs blend into
    // one.
    for (const auto& puff : puffs)
        canvas.fillDown(mix(leaves, rgb(0xF6FFB0), 0.2f), mix(leaves, deepShade, 0.3f),
            middle.y - size * 0.4f, middle.y + size * 0.5f,
            circle(middle + puff.at * size, puff.radius * size));
    for (const Point light : {Point{-0.09f, -0.36f}, Point{-0.35f, -0.06f}, Point{0.16f, -0.08f}})
        canvas.fill(
            mix(leaves, rgb(0xFBFFC8), 0.5f), ellipse(middle + light * size, size * 0.12f, size * 0.08f));
}

/// A lit face and a shaded one under a tip.
void add_spire(Canvas& canvas, Point base, float half, float height, Color4F color) {
    // The shaded triangle is painted whole and the lit one over it, so no gap shows between them.
    // With half = 10 the lit face covers the base from -10 to 2.
    const Point top = base + Point{0, -height}, left = base + Point{-half, 0}, right = base + Point{half, 0};
    canvas.fill(mix(color, deepShade, 0.6f), grown(polygon({top, right, left}), 1.2f));
    canvas.fill(mix(color, deepShade, 0.28f), polygon({top, right, left}));
    canvas.fill(color, polygon({top, base + Point{half * 0.2f, 0}, left}));
}

/// A round tower that narrows upwards.
Shape tower(Point foot, float lowHalf, float highHalf, float height) {
    return polygon({foot + Point{-highHalf, -height}, foot + Point{highHalf, -height},
        foot + Point{lowHalf, 0}, foot + Point{-lowHalf, 0}});
}

void add_wall(Canvas& canvas, const Shape& shape, Color4F color) {
    canvas.fill(mix(color, rgb(0x3A2030), 0.7f), grown(shape, 1.5f));
    const Rect box = shape.box;
    // Plain up to the middle of the box, then darker to the right, up to 35% at its edge. The
    // shape's box must fit its sides, or the roundness sits askew.
    canvas.fill(
        [=](Point p) { return mix(color, rgb(0x5A4A70), 0.35f * smooth(box.center().x, box.maxX(), p.x)); },
        shape);
}

} // namespace

// Plants and stones

void add_tree(Canvas& canvas, Point foot, float size, Color4F leaves) {
    // The crown comes after the trunk to hide its end: it reaches down to 0.72 - 0.12 - 0.32 =
    // 0.28 of size above the foot, while the trunk goes up to 0.5.
    add_shadow(canvas, foot, size * 0.55f);
    canvas.fill(rgb(0x5A3822), stroke(foot, foot + Point{0, -size * 0.5f}, size * 0.09f));
    canvas.fill(rgb(0x8E6038), stroke(foot + Point{-1, -1}, foot + Point{-1, -size * 0.5f}, size * 0.05f));
    add_foliage(canvas, foot + Point{0, -size * 0.72f}, size, leaves);
}

void add_bush(Canvas& canvas, Point foot, float size, Color4F leaves) {
    add_shadow(canvas, foot, size * 0.3f);
    add_foliage(canvas, foot + Point{0, -size * 0.18f}, size * 0.48f, leaves);
}

void add_fir(Canvas& canvas, Point foot, float size, Color4F leaves) {
    add_shadow(canvas, foot, size * 0.42f);
    canvas.fill(rgb(0x5A3822), stroke(foot, foot + Point{0, -size * 0.2f}, size * 0.06f));
    // From the bottom up, so that a tier covers the tip of the one below. The first spans 0.14 to
    // 0.7 of size, the next starts at 0.44.
    for (const float step : {0.f, 0.3f, 0.58f})
        add_spire(canvas, foot + Point{0, -size * (0.14f + step)}, size * (0.42f - step * 0.3f), size * 0.56f,
            leaves);
}

void add_snowy_fir(Canvas& canvas, Point foot, float size, Color4F leaves) {
    add_shadow(canvas, foot, size * 0.42f);
    for (const float step : {0.f, 0.3f, 0.58f}) {
        const Point base = foot + Point{0, -size * (0.06f + step)};
        const float half = size * (0.42f - step * 0.3f);
        add_spire(canvas, base, half, size * 0.56f, leaves);
        // The snow begins 0.16 up a tier that is 0.56 high. There the tier has 1 - 0.16 / 0.56 =
        // 0.71 of its half width, hence the 0.72 below.
        const Point edge = base + Point{0, -size * 0.16f}, top = base + Point{0, -size * 0.56f};
        canvas.fill(
            rgb(0xC8DEF6), polygon({top, edge + Point{half * 0.72f, 0}, edge + Point{-half * 0.72f, 0}}));
        canvas.fill(white, polygon({top, edge + Point{half * 0.15f, 0}, edge + Point{-half * 0.72f, 0}}));
    }
}

void add_palm(Canvas& canvas, Point foot, float size, Color4F leaves) {
    const float lean = luck(foot, 1) < 0.5f ? -1 : 1;
    const Point knee = foot + Point{lean * size * 0.05f, -size * 0.5f},
                top = foot + Point{lean * size * 0.22f, -size};
    add_shadow(canvas, foot, size * 0.4f);
    for (const auto& [color, radius] : {std::pair(0x6B4426u, 0.065f), std::pair(0xB98A50u, 0.04f)}) {
        canvas.fill(rgb(color), stroke(foot, knee, size * radius));
        canvas.fill(rgb(color), stroke(knee, top, size * radius * 0.85f));
    }
    // Leaves are made lying to the right, then turned about the top of the trunk. As y grows
    // downwards, negative angles point up; the two hanging leaves come last and lie over the
    // others.
    for (const float angle : {-1.2f, -2.f, -0.45f, -2.7f, 0.4f, 2.75f}) {
        const Shape leaf =
            turned(ellipse(top + Point{size * 0.28f, 0}, size * 0.3f, size * 0.085f), top, angle);
        canvas.fill(mix(leaves, deepShade, 0.55f), grown(leaf, 1.3f));
        canvas.fillDown(
            mix(leaves, rgb(0xF6FFB0), 0.4f), leaves, top.y - size * 0.4f, top.y + size * 0.2f, leaf);
    }
    canvas.fill(rgb(0x6B4426), circle(top + Point{0, size * 0.06f}, size * 0.07f));
}

void add_rock(Canvas& canvas, Point foot, float size, Color4F stone) {
    const auto at = [&](float x, float y) { return foot + Point{x, y} * (size * 0.5f); };
    // From -0.2 to 0.1: the tip differs from rock to rock but stays between the shoulders at -0.45
    // and 0.5.
    const float peak = 0.3f * luck(foot, 2) - 0.2f;
    const Shape body = polygon(
        {at(-0.6f, 0), at(-0.45f, -0.5f), at(peak, -0.8f), at(0.5f, -0.5f), at(0.65f, 0), at(0, 0.12f)});
    add_shadow(canvas, foot, size * 0.34f);
    canvas.fill(mix(stone, deepShade, 0.65f), grown(body, 1.4f));
    canvas.fill(mix(stone, deepShade, 0.25f), body);
    canvas.fill(mix(stone, white, 0.25f),
        polygon({at(-0.58f, -0.04f), at(-0.45f, -0.5f), at(peak, -0.8f), at(0.1f, -0.3f)}));
}

void add_crystal(Canvas& canvas, Point foot, float size, Color4F color) {
    add_glow(canvas, foot + Point{0, -size * 0.3f}, size * 0.8f, {color.r, color.g, color.b, 0.45f});
    for (const auto& [angle, length] :
        {std::pair(-0.5f, 0.55f), std::pair(0.45f, 0.65f), std::pair(0.f, 0.95f)}) {
        const auto at = [&, length = length](float x, float y) {
            return foot + Point{x * size, y * size * length};
        };
        const Shape body =
            polygon({at(-0.08f, 0), at(-0.14f, -0.75f), at(0, -1), at(0.14f, -0.75f), at(0.08f, 0)});
        const Shape lit = polygon({at(-0.08f, 0), at(-0.14f, -0.75f), at(0, -1), at(0, 0)});
        // Built upright and turned about the foot afterwards, so that the three crystals spring
        // from one point and the upright one, painted last, stands in front.
        canvas.fill(mix(color, deepShade, 0.6f), turned(grown(body, 1.3f), foot, angle));
        canvas.fill(color, turned(body, foot, angle));
        canvas.fill(mix(color, white, 0.6f), turned(lit, foot, angle));
    }
}

void add_flowers(Canvas& canvas, Point foot, float size, Color4F petals) {
    for (int i = 0; i < 4; ++i) {
        // Questions 0 to 3 place the flowers sideways and 5 to 8 up and down, so the two do not
        // share a number. `size` only spreads the flowers; they themselves keep their size in
        // pixels.
        const Point at = foot + Point{luck(foot, i) - 0.5f, (luck(foot, i + 5) - 0.5f) * 0.5f} * size;
        canvas.fill(rgb(0x2E7A3A, 0.4f), ellipse(at + Point{1, 3}, 4, 2));
        canvas.fill(petals, grown(star(at, 3.4f), 0.8f));
        canvas.fill(rgb(0xFFC226), circle(at, 1.4f));
    }
}

void add_tuft(Canvas& canvas, Point foot, float size, Color4F color) {
    for (const float lean : {-0.12f, 0.f, 0.12f})
        canvas.fill(color, stroke(foot + Point{lean * size * 0.4f, 0},
                               foot + Point{lean, std::abs(lean) * 0.5f - 0.2f} * size, 1));
}

// What people have built

void add_hut(Canvas& canvas, Point foot, float size, Color4F roof) {
    const auto at = [&](float x, float y) { return foot + Point{x, y} * size; };
    const auto box = [&](float x, float y, float width, float height, float radius) {
        return round_box({at(x, y).x, at(x, y).y, width * size, height * size}, radius * size);
    };
    add_shadow(canvas, foot, size * 0.75f);
    // The chimney goes first: it reaches down to -0.8 while the roof starts at -1.08, so the tiles
    // hide its foot and 0.12 sticks out.
    add_wall(canvas, box(0.18f, -1.2f, 0.16f, 0.4f, 0.02f), rgb(0xC8B8A8));
    add_wall(canvas, box(-0.5f, -0.62f, 1, 0.64f, 0.04f), rgb(0xFFF4DC));
    add_wall(canvas, box(-0.3f, -0.4f, 0.24f, 0.41f, 0.1f), rgb(0x9A5E34));
    add_wall(canvas, box(0.12f, -0.4f, 0.22f, 0.2f, 0.03f), rgb(0xFFE27A));

    const Shape tiles =
        polygon({at(-0.36f, -1.08f), at(0.36f, -1.08f), at(0.66f, -0.54f), at(-0.66f, -0.54f)});
    canvas.fill(mix(roof, rgb(0x3A1A2A), 0.65f), grown(tiles, 1.8f));
    canvas.fill(
        [=](Point p) {
            // 0 at the top of the roof and 0.54 at its lower edge, which makes four rows of 0.135.
            // The last 0.025 of a row is darkened as its joint.
            const float down = (p.y - foot.y) / size + 1.08f;
            return mix(mix(roof, white, 0.35f - 0.6f * down), rgb(0x3A1A2A),
                std::fmod(down, 0.135f) > 0.11f ? 0.2f : 0);
        },
        tiles);
}

void add_windmill(Canvas& canvas, Point foot, float size, Color4F roof) {
    add_shadow(canvas, foot, size * 0.42f);
    add_wall(canvas, tower(foot, size * 0.27f, size * 0.17f, size * 0.78f), rgb(0xFFF4DC));
    add_wall(canvas, round_box({foot.x - size * 0.07f, foot.y - size * 0.22f, size * 0.14f, size * 0.22f}, 5),
        rgb(0x9A5E34));
    add_spire(canvas, foot + Point{0, -size * 0.76f}, size * 0.24f, size * 0.3f, roof);

    const Point hub = foot + Point{0, -size * 0.74f};
    for (int sail = 0; sail < 4; ++sail) {
        // A sail is laid out to the right of the hub, then turned. The 0.5 sets the cross at a
        // slant; quarter turns follow.
        const float angle = 0.5f + static_cast<float>(sail) * std::numbers::pi_v<float> / 2;
        const Shape cloth = round_box({hub.x + size * 0.14f, hub.y, size * 0.44f, size * 0.14f}, 2);
        canvas.fill(rgb(0x6B4426), turned(grown(cloth, 1.5f), hub, angle));
        canvas.fill(rgb(0xFFFDF2), turned(cloth, hub, angle));
        canvas.fill(rgb(0x6B4426), turned(stroke(hub, hub + Point{size * 0.6f, 0}, 2.2f), hub, angle));
    }
    canvas.fill(roof, circle(hub, size * 0.04f));
}

void add_lighthouse(Canvas& canvas, Point foot, float size, Color4F stripes) {
    add_shadow(canvas, foot, size * 0.3f);
    const Shape body = tower(foot, size * 0.19f, size * 0.12f, size);
    add_wall(canvas, body, white);
    canvas.fill(
        [=](Point p) {
            // Alpha is 1 for the first 0.2 of size above the foot, 0 for the next 0.2, and so on:
            // three stripes with bare wall between. They need a shade of their own, as they cover
            // that of the wall.
            const Color4F color = mix(stripes, deepShade, 0.3f * smooth(0, size * 0.18f, p.x - foot.x));
            return Color4F{
                color.r, color.g, color.b, std::fmod((foot.y - p.y) / size, 0.4f) < 0.2f ? 1.f : 0};
        },
        body);

    // The lamp room spans 1.01 to 1.19 of size, just over the tower's top at 1, where the bar
    // painted after it covers the seam.
    const Point lamp = foot + Point{0, -size * 1.1f};
    add_glow(canvas, lamp, size * 0.5f, rgb(0xFFF3A0, 0.8f));
    add_wall(canvas, round_box({lamp.x - size * 0.09f, lamp.y - size * 0.09f, size * 0.18f, size * 0.18f}, 2),
        rgb(0xFFE26B));
    canvas.fill(
        rgb(0x3A4A7A), stroke(lamp + Point{-0.16f, 0.1f} * size, lamp + Point{0.16f, 0.1f} * size, 3));
    add_spire(canvas, lamp + Point{0, -size * 0.08f}, size * 0.15f, size * 0.17f, stripes);
}

void add_castle(Canvas& canvas, Point foot, float size, Color4F roofs) {
    add_shadow(canvas, foot, size * 0.7f);
    constexpr struct {
        float x, half, height;
    } towers[] = {{0, 0.14f, 1}, {-0.24f, 0.1f, 0.7f}, {0.25f, 0.1f, 0.76f}, {-0.46f, 0.11f, 0.44f},
        {0.46f, 0.11f, 0.44f}};
    const Color4F stone = rgb(0xF4ECFA);

    for (const auto& each : towers) {
        // True only for the fourth entry, so the order of the table matters: the wall covers the
        // feet of the first three towers and is covered by the last two.
        if (each.height < 0.5f && each.x < 0) // the wall stands between the far towers and the near ones
            add_wall(canvas, tower(foot, size * 0.44f, size * 0.44f, size * 0.32f), stone);
        const Point base = foot + Point{each.x * size, 0}, top = base + Point{0, -each.height * size};
        add_wall(canvas, tower(base, each.half * size, each.half * size * 0.9f, each.height * size), stone);
        add_spire(canvas, top, each.half * size * 1.3f, size * 0.34f, roofs);
        canvas.fill(
            rgb(0xFFC94A), stroke(top + Point{0, size * 0.08f}, top + Point{0, size * 0.13f}, size * 0.025f));
    }
    add_wall(canvas,
        round_box({foot.x - size * 0.08f, foot.y - size * 0.2f, size * 0.16f, size * 0.2f}, size * 0.06f),
        rgb(0x6B4A7A));
}

void add_igloo(Canvas& canvas, Point foot, float size, Color4F light) {
    // Half a ball: the larger of two distances is inside only where both are, which cuts off what
    // lies below `base`. Keeping the ball's box lets add_wall shade from its middle.
    const auto dome = [&](Point base, float radius, Color4F color) {
        const Shape ball = circle(base, radius);
        add_wall(
            canvas, Shape([=](Point p) { return std::max(ball.outside(p), p.y - base.y); }, ball.box), color);
    };
    add_shadow(canvas, foot, size * 0.7f);
    dome(foot, size * 0.6f, white);
    for (const float up : {0.18f, 0.36f}) {
        // Half the dome's width at that height, 0.36 being its radius 0.6 squared, less a little
        // to stay off the outline. At 0.18 up that is 0.57 - 0.04 = 0.53.
        const float half = std::sqrt(0.36f - up * up) - 0.04f;
        canvas.fill(
            rgb(0x9CBCE0), stroke(foot + Point{-half, -up} * size, foot + Point{half, -up} * size, 0.8f));
    }
    dome(foot + Point{-0.14f, 0.08f} * size, size * 0.28f, white);
    dome(foot + Point{-0.14f, 0.08f} * size, size * 0.17f, light);
}

void add_pier(Canvas& canvas, Point foot, float size, Color4F wood) {
    // Here `size` is the length, from the foot downwards; the planks stay 40 wide. A size of 30
    // gives four, at 0, 9, 18 and 27, and zero gives none.
    for (float along = 0; along < size; along += 9) {
        const Point middle = foot + Point{along * 0.35f, along};
        const Shape plank = round_box({middle.x - 20, middle.y, 40, 7}, 2);
        canvas.fill(mix(wood, deepShade, 0.6f), grown(plank, 1.5f));
        canvas.fill(mix(wood, white, 0.2f * luck(middle, 0)), plank);
    }
}

void add_boat(Canvas& canvas, Point at, float size, Color4F sail) {
    canvas.fill(rgb(0xFFFFFF, 0.55f), ellipse(at + Point{0, size * 0.1f}, size * 0.9f, size * 0.16f));
    canvas.fill(rgb(0x8A4A28), ellipse(at, size * 0.6f, size * 0.2f));
    canvas.fill(rgb(0xC9804A), ellipse(at + Point{0, -size * 0.05f}, size * 0.5f, size * 0.12f));
    canvas.fill(rgb(0x6B3A20), stroke(at, at + Point{0, -size * 1.2f}, size * 0.035f));
    canvas.fill(sail, polygon({at + Point{size * 0.06f, -size * 1.15f}, at + Point{size * 0.6f, -size * 0.2f},
                          at + Point{size * 0.06f, -size * 0.2f}}));
    canvas.fill(mix(sail, rgb(0x405070), 0.2f),
        polygon({at + Point{-size * 0.06f, -size * 0.95f}, at + Point{-size * 0.06f, -size * 0.2f},
            at + Point{-size * 0.42f, -size * 0.2f}}));
}

// Mountains and weather

namespace {

// place() turns pixels into shares of the mountain, in which outline() and the snow line are
// given; it divides by half and height, so neither may be zero. In paint() the outline bounds the
// top, and the alpha from color() ends the foot.
struct Mountain {
    Point foot; // its middle
    float half, height;
    bool burns;

    /// Along the foot from -1 to 1, and up from 0 to 1.
    Point place(Point p) const { return {(p.x - foot.x) / half, (foot.y - p.y) / height}; }

    /// How high the outline is there.
    float outline(float along) const {
        // 1 in the middle and 0 from the ends outwards; the clamp also keeps pow from a negative
        // base. The jags are multiplied by it and so vanish at the ends.
        const float side = std::max(0.f, 1 - std::abs(along));
        const float jagged = 0.2f * side * (rough({along * 5 + foot.x, 3}, 3) - 0.45f);
        // A volcano is cut flat at 0.84 wherever side is above 0.72, so within 0.28 of the middle.
        // With half at 0.72 of size that is 0.2 of size, about the half width of the crater in
        // add_volcano.
        return burns ? std::min(std::pow(side, 1.35f) * 1.3f, 0.84f) : std::pow(side, 1.1f) + jagged;
    }

    Color4F color(Point p, Color4F rock) const {
        const Point at = place(p);
        const float cracks = rough({p.x / 26 + (p.y - foot.y) * at.x / -60, p.y / 70}, 4) - 0.47f;
        // The crest winds down from the top and parts light from shade.
        const float crest = 0.1f * std::sin(at.y * 9 + foot.x) * (1.1f - at.y) + 0.6f * cracks;
        const float shade = smooth(-0.02f, 0.02f, at.x - crest);

        Color4F color = mix(rock, rgb(0x2B2550), 0.42f * shade + 0.14f * smooth(0.04f, 0.06f, cracks));
        color = mix(color, white, 0.16f * smooth(-0.08f, -0.1f, cracks) * (1 - shade));
        if (!burns) {
            const float snowLine = 0.54f + 0.06f * std::sin(at.x * 26) + 0.6f * cracks;
            color = mix(color, mix(white, rgb(0xBFD4F2), shade), smooth(snowLine, snowLine + 0.012f, at.y));
        }
        // The body has no lower edge, so alpha makes one that bulges downwards in the middle.
        // There, where cracks is 0, the rock is clear at -0.1 and full from -0.01.
        const float base = -0.1f * std::sqrt(std::max(0.f, 1 - at.x * at.x));
        color.a = smooth(0, 0.09f, at.y - base + 0.25f * cracks);
        return color;
    }

    void paint(Canvas& canvas, Color4F rock) const {
        // The difference is measured straight down; 0.6 brings it near the true distance to a
        // slope. For one that rises 1 over 0.7, the edge is 0.7 / 1.22 = 0.57 times as far.
        const Shape body([this](Point p) { return (place(p).y - outline(place(p).x)) * height * 0.6f; },
            {foot.x - half, foot.y - height * 1.15f, half * 2, height * 1.3f});
        canvas.fill([&](Point p) { return color(p, rock); }, body);
    }
};

} // namespace

void add_mountain(Canvas& canvas, Point foot, float size, Color4F rock) {
    Mountain{foot, size * 0.7f, size, false}.paint(canvas, rock);
}

void add_volcano(Canvas& canvas, Point foot, float size, Color4F rock) {
    Mountain{foot, size * 0.72f, size, true}.paint(canvas, rock);

    const Point crater = foot + Point{0, -size * 0.835f};
    add_glow(canvas, crater, size * 0.5f, rgb(0xFF8A2C, 0.6f));
    canvas.fill(rgb(0x4A222E), ellipse(crater, size * 0.205f, size * 0.058f));
    canvas.fill(rgb(0xE0401E), ellipse(crater + Point{0, 2}, size * 0.17f, size * 0.042f));
    canvas.fill(rgb(0xFFD24A), ellipse(crater + Point{0, 5}, size * 0.12f, size * 0.024f));

    // Colour is the outer loop, so both streams get their dark edge before either gets its bright
    // core.
    for (const auto& [color, width] :
        {std::pair(0xC8301Eu, 1.f), std::pair(0xFF8A24u, 0.68f), std::pair(0xFFE070u, 0.3f)}) {
        for (const auto& [side, length] : {std::pair(-0.35f, 0.78f), std::pair(0.6f, 0.48f)}) {
            // A chain of circles that narrows from about 0.034 to 0.014 of size, times `width`.
            // The step must stay small against the thinnest, 0.3 * 0.014 = 0.004, or the core
            // breaks into dots.
            for (float down = 0.04f; down < length; down += 0.006f) {
                const Point at{side * (0.12f + down * 0.45f) + 0.03f * std::sin(down * 21 + side * 4), down};
                canvas.fill(
                    rgb(color), circle(crater + at * size, size * width * (0.034f - 0.02f * down / length)));
            }
        }
    }
}

void add_cloud(Canvas& canvas, Point middle, float size, Color4F color) {
    canvas.fill(
        [=](Point p) {
            // In units of size, which must not be zero. The thickest puff counts, not the sum, so
            // overlaps do not swell. Puffs reach 0.9 + 0.75 = 1.65 sideways, inside the 1.9 of the
            // bounding ellipse.
            const Point way = (p - middle) / size;
            float thick = 0;
            for (const Point puff :
                {Point{-0.9f, 0.1f}, Point{-0.35f, -0.2f}, Point{0.3f, -0.12f}, Point{0.9f, 0.1f}})
                thick = std::max(thick, 1 - std::hypot((way.x - puff.x) / 0.75f, (way.y - puff.y) / 0.42f));
            // Noise works only where there is cloud, and less towards the rim, so no shreds appear
            // outside it.
            if (thick > 0)
                thick += 0.5f * smooth(0, 0.2f, thick) * (rough(p / (size * 0.4f), 4) - 0.5f);
            const Color4F shaded = mix(color, rgb(0x9CC0E6), 0.5f * smooth(-0.1f, 0.5f, way.y));
            return Color4F{shaded.r, shaded.g, shaded.b, color.a * smooth(0.02f, 0.4f, thick)};
        },
        ellipse(middle, size * 1.9f, size * 0.8f));
}

void add_glow(Canvas& canvas, Point middle, float size, Color4F color) {
    canvas.fill(
        [=](Point p) {
            // The limits are given in reverse: 1 in the middle, 0 at `size`. Squared below, a
            // light of 0.5 counts as a quarter, so the glow gathers in the middle.
            const float light = smooth(size, 0, distance(p, middle));
            return Color4F{color.r, color.g, color.b, color.a * light * light};
        },
        circle(middle, size));
}

} // namespace pictures
