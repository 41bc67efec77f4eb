/*
 * Paints the child in layers from back to front, at fixed coordinates. Both free functions build a
 * painter for a single picture and draw the tails first, because head and body must cover them.
 * The painter turns the moment of the breath into `swing` and `lift`, which the parts share, so
 * head, shoulders and clothes rise together while the feet stay on the ground.
 */
#include "pictures/Heroes.h"

#include "pictures/Creatures/Parts.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace pictures {

namespace {

constexpr unsigned skin = 0xFFE0C8, cream = 0xFFF3D6, pink = 0xFF6F8E, red = 0xE8483C, gold = 0xFFE27A;

class HeroPainter {
public:
    // The eyes also close by themselves while `moment` is between 0.7 and 0.8. The sine is 0 at
    // both ends of the breath, so it repeats without a jump; at 0.25 `swing` is 1 and `lift` 2.5
    // points.
    HeroPainter(Canvas& canvas, const Hero& hero)
        : canvas(canvas),
          figure(
              canvas, {.mood = hero.mood, .blink = hero.blink || (hero.moment > 0.7f && hero.moment < 0.8f)}),
          hero(hero), swing(std::sin(hero.moment * 2 * std::numbers::pi_v<float>)), lift(2.5f * swing) {}

    void drawTails(float length) {
        if (!hero.girl)
            return;
        for (const float side : {-1.f, 1.f}) {
            const Point root{150 + side * 74, 122 - lift};
            // The oval reaches from 0.08 of the length above the root to 0.92 below it. It is
            // turned about the root, so it stays under the pink band.
            const Shape tail = ellipse({root.x + side * 16, root.y + length * 0.42f}, 24, length / 2);
            put(turned(tail, root, -side * (0.2f + 0.05f * swing)), hair());
            put(circle(root, 14), pink);
        }
    }

    // Cape or rucksack come first, behind the rest. The clothes are drawn between the two arms, so
    // one arm is behind them and the other in front.
    void drawBody() {
        if (hero.famous)
            put(grown(polygon({{112, 216}, {188, 216}, {238, 346}, {62, 346}}), 8), 0xC9342F);
        else
            put(round_box({92, 214, 116, 84}, 30), 0xA9683A); // rucksack
        drawLegs();
        // Any mood but calm stretches this arm out to the side, as 1.5 is nearly a right angle.
        drawArm(-1, hero.mood == Mood::calm ? 0.3f + 0.04f * swing : 1.5f);
        drawClothes();
        drawArm(1, hero.waving ? 2.45f + 0.16f * swing : 0.3f);
    }

    void drawHead() {
        const Point head{150, 124 - lift};
        const auto at = [head](float x, float y) { return head + Point{x, y}; };
        put(ellipse(at(0, -6), 86, 82), hair());
        // Smaller than the hair behind it, so a rim of hair stays in sight.
        put(ellipse(at(-3, 12), 74, 61), skin, 3);
        // A fringe of pointed locks, with a shine on it.
        const Shape fringe = outline({{at(-74, 22), 0, true}, {at(-80, -26)}, {at(-46, -74)}, {at(0, -87)},
            {at(46, -74)}, {at(80, -26)}, {at(74, 22), 0, true}, {at(56, -10)}, {at(42, 8), 0, true},
            {at(22, -16)}, {at(6, 2), 0, true}, {at(-18, -18)}, {at(-32, 6), 0, true}, {at(-52, -10)}});
        put(fringe, hair(), 4);
        // Kept 6 inside the fringe, clear of its line. The white isn't toned, so `faded` takes
        // away opacity instead.
        canvas.fill(rgb(0xFFFFFF, 0.28f * (1 - hero.faded)),
            common(grown(fringe, -6), tube({{at(-62, -26), 3}, {at(-20, -50), 5}, {at(40, -44), 3}})));
        if (hero.girl)
            drawBow(at(20, -76));
        else
            drawCap(at(0, -38));
        drawFace(at(-7, 24));
    }

private:
    Color4F tone(unsigned color) const { return mix(rgb(color), rgb(0x6F8DB4), hero.faded); }
    void put(const Shape& shape, unsigned color, float line = 6) { figure.put(shape, tone(color), {}, line); }
    void flat(const Shape& shape, unsigned color) { canvas.fill(tone(color), shape); }

    unsigned hair() const { return hero.girl ? 0xC9683A : 0x5B3B2C; }
    unsigned clothes() const { return hero.famous ? 0x8A62D8 : hero.girl ? 0xFFB43C : 0x2F8FD8; }

    void drawLegs() {
        for (const float side : {-1.f, 1.f}) {
            // The legs move against each other, and only one foot is lifted. At step 1 the foot on
            // the right of the picture goes 16 to the left and 14 up, the other 16 to the right
            // along the ground.
            const float forth = -16 * side * hero.step, up = std::max(0.f, side * hero.step) * 14;
            put(limb({150 + side * 24, 296}, 15, {150 + side * 24 + forth, 352 - up}, 14),
                hero.girl ? skin : 0x3A4C74);
            put(round_box({150 + side * 25 - 25 + forth, 346 - up, 46, 34}, 14),
                hero.girl ? 0xB5563C : 0x8A5632);
        }
    }

    void drawClothes() {
        if (hero.girl) {
            put(polygon({{118, 212 - lift}, {182, 212 - lift}, {214, 318}, {86, 318}}), clothes());
            flat(polygon({{96, 300}, {204, 300}, {208, 314}, {92, 314}}), cream);
        } else {
            // The height grows by `lift` as the top rises, so the hem stays at 314.
            put(round_box({104, 202 - lift, 92, 112 + lift}, 26), clothes());
            flat(round_box({146, 214 - lift, 8, 94}, 3), cream);
        }

        // The famous hero has a cape in place of the rucksack, hence no straps.
        if (hero.famous) {
            put(star({148, 260 - lift}, 26), gold, 3);
        } else {
            for (const float side : {-1.f, 1.f}) { // straps
                const Point top{150 + side * 26, 208 - lift};
                flat(turned(round_box({top.x - 5, top.y, 10, 70}, 4), top, -side * 0.06f), 0x7A4626);
            }
        }

        const unsigned scarf = hero.girl && !hero.famous ? 0x58B368 : red;
        // The loose end goes before the band, which covers its upper end.
        put(turned(round_box({170, 214 - lift, 22, 58}, 9), {178, 216}, -0.5f - 0.12f * swing), scarf);
        put(round_box({104, 196 - lift, 92, 28}, 14), scarf);
    }

    /// `angle` 0 hangs down, 3 points up.
    void drawArm(float side, float angle) {
        const Point shoulder{150 + side * 44, 232 - lift};
        // Sine goes sideways and cosine down, since y grows downwards. At 1.57 the hand is 62
        // points beside the shoulder.
        const Point hand = shoulder + Point{side * std::sin(angle), std::cos(angle)} * 62;
        put(stroke(shoulder, hand, 15), hero.girl ? cream : clothes());
        put(circle(hand, 15), skin);
    }

    void drawBow(Point knot) {
        for (const float side : {-1.f, 1.f})
            put(turned(ellipse(knot + Point{side * 18, -4}, 26, 16), knot, side * 0.35f), pink);
        put(circle(knot, 10), 0xFFD84D);
    }

    void drawCap(Point brim) {
        const Shape dome = ellipse(brim + Point{0, 2}, 88, 62);
        // The larger of two distances describes where both shapes overlap, here the part of the
        // dome above the brim. The box is cut to match.
        put({[=](Point p) { return std::max(dome.outside(p), p.y - brim.y); },
                {dome.box.x, dome.box.y, dome.box.width, brim.y - dome.box.y}},
            red);
        // Reaches 100 to the left but only 50 to the right, the way the face looks.
        put(round_box({brim.x - 100, brim.y - 16, 150, 26}, 13), 0xC4352C);
        flat(star(brim + Point{0, -32}, 17), gold);
    }

    void drawFace(Point middle) {
        for (const float side : {-1.f, 1.f}) {
            draw_eye(figure, {.size = 18, .iris = hero.girl ? 0x2F9A5Cu : 0x2F74D0u, .width = 0.74f},
                middle + Point{side * 30, 0}, side);
            canvas.fill(
                rgb(0xFF7A8A, 0.45f * (1 - hero.faded)), ellipse(middle + Point{side * 46, 20}, 11, 7));
        }

        const Point mouth = middle + Point{0, 19};
        const Shape smile = ellipse(mouth, 12, 14);
        // The lower half of the oval makes a smile; in other moods the mouth is a whole open oval.
        if (hero.mood == Mood::calm)
            flat({[=](Point p) { return std::max(smile.outside(p), mouth.y - p.y); }, smile.box}, 0xA8323C);
        else
            flat(ellipse(mouth + Point{0, 8}, 10, 11), 0xA8323C);
    }

    Canvas& canvas;
    Figure figure;
    const Hero& hero;
    // `lift` is computed from `swing`, so it must stay declared after it.
    float swing, lift;
};

} // namespace

void draw_hero(Canvas& canvas, const Hero& hero) {
    HeroPainter painter(canvas, hero);
    painter.drawTails(132);
    painter.drawBody();
    painter.drawHead();
}

// The tails are shorter here, 76 instead of 132.
void draw_hero_head(Canvas& canvas, const Hero& hero) {
    HeroPainter painter(canvas, hero);
    painter.drawTails(76);
    painter.drawHead();
}

} // namespace pictures
