/*
 * Paints six people and writes each as a PNG. draw_people goes through a table of file names and
 * drawing functions, turns each function into an actor and saves its close-up. Each function
 * paints from back to front, so the order of its calls decides what covers what: back hair, body,
 * face, beard or fringe, headgear, then things in hand and the arms that hold them. The head's
 * place is shared by everything that hangs on it, while bodies, hands and tools have coordinates
 * of their own.
 */
#include "pictures/Creatures/People.h"

#include "pictures/Creatures/Actor.h"
#include "pictures/Creatures/Parts.h"

#include <string>

/// They look to the left and are some 215 high, as the heroes are.
namespace pictures {

namespace {

constexpr unsigned skin = 0xFFDDC0, gold = 0xFFCF4A, wood = 0xA8703F;
// The middle of the face. on_head() counts from here, so on_head(-6, 6) is {-8, -146}. Moving it
// takes along hair, hats and beards, but not the coats and arms.
constexpr Point head{-2, -152};

Point on_head(float x, float y) {
    return head + Point{x, y};
}

// `stout` stretches just the coat sideways: 1.12 takes the hem from 42 to 47 on each side, while
// the legs stay at 16. The coat is painted after the legs to hide their upper ends.
void draw_body(Figure& f, unsigned coat, unsigned legs, float stout = 1) {
    for (const float side : {-1.f, 1.f}) {
        f.put(limb({side * 16, -50}, 11, {side * 16, -18}, 10), legs);
        f.put(ellipse({side * 17 - 4, -9}, 18, 10), 0x6B4530);
    }
    f.put(outline({{{-24 * stout, -112}}, {{-36 * stout, -66}}, {{-42 * stout, -32}, 0, true}, {{0, -26}},
              {{42 * stout, -32}, 0, true}, {{36 * stout, -66}}, {{24 * stout, -112}}}),
        coat);
}

// The elbow is halfway to the hand, pushed 10 outwards and 4 down: from the shoulder {-27, -98} to
// a hand at {-44, -58} it is at {-45.5, -74}. Call this after painting what the hand holds, or the
// thing will cover the fingers.
void draw_arm(Figure& f, float side, Point hand, unsigned sleeve) {
    const Point shoulder{side * 27, -98};
    f.put(tube({{shoulder, 11}, {(shoulder + hand) / 2 + Point{side * 10, 4}, 10}, {hand, 9}}), sleeve);
    f.put(circle(hand, 10), skin);
}

// Leaves out the mouth, because beards have to come between face and mouth. `color` is for the
// head alone; draw_arm paints hands in `skin`.
void draw_face(Figure& f, unsigned iris, unsigned color = skin) {
    f.put(ellipse(head, 55, 50), color);
    draw_eyes(f, {.middle = on_head(-6, 6), .gap = 21, .size = 12, .iris = iris, .width = 0.76f});
    draw_cheeks(f, on_head(-6, 24), 33, 8);
}

void draw_buttons(Figure& f, std::initializer_list<Point> places) {
    for (const Point place : places)
        f.put(circle(place, 4.5f), gold, {}, 2);
}

/// A cap with a band, a peak and a star.
void draw_cap(Figure& f, unsigned top, unsigned band) {
    // The top goes first, as the band has to cover its lower edge.
    f.put(outline({{on_head(-54, -22)}, {on_head(-66, -48)}, {on_head(-30, -68)}, {on_head(10, -72)},
              {on_head(50, -62)}, {on_head(64, -44)}, {on_head(54, -22)}}),
        top);
    f.put(outline({{on_head(-56, -18), 0, true}, {on_head(-56, -36), 0, true}, {on_head(0, -44)},
              {on_head(56, -36), 0, true}, {on_head(56, -18), 0, true}, {on_head(0, -25)}}),
        band);
    // The peak reaches left to -74, past the band's end at -56, the way the face looks.
    f.put(outline({{on_head(-74, -10), 0, true}, {on_head(-50, -29)}, {on_head(10, -28), 0, true},
              {on_head(-20, -15)}}),
        band);
    f.put(star(on_head(-4, -52), 14), gold, {}, 2.6f);
}

// Bun and back hair come before body and face. The hair is 66 by 60 against a face of 55 by 50, so
// a rim of it stays visible all round.
void professor_maple(Figure& f) {
    f.put(circle(on_head(6, -68), 21), 0xDCE4EE);
    f.put(ellipse(on_head(2, -6), 66, 60), 0xCBD6E4);
    draw_body(f, 0xFFFFF4, 0x7A5A78);
    f.put(outline({{{-14, -112}, 0, true}, {{12, -112}, 0, true}, {{0, -62}, 0, true}}), 0xE8524A, {}, 3);
    f.put(limb({0, -64}, 1.5f, {-1, -34}, 1.5f), 0xC8C4B4, {}, 1.5f);
    draw_face(f, 0x6B7A9A);
    draw_mouth(f, {.at = on_head(-8, 27), .width = 18});
    // The fringe has to follow the face it falls over, and to precede the glasses that sit on top
    // of it.
    f.put(
        outline({{on_head(-58, 4), 0, true}, {on_head(-54, -34)}, {on_head(0, -58)}, {on_head(56, -34)},
            {on_head(60, 8), 0, true}, {on_head(34, -20)}, {on_head(-2, -40), 0, true}, {on_head(-30, -18)}}),
        0xDCE4EE);
    // The rings use the numbers of draw_face, a middle of -6, 6 and a gap of 21. Change them
    // together, or the eyes slip out of the glasses.
    for (const float side : {-1.f, 1.f})
        f.put(without(circle(on_head(-6 + side * 21, 6), 19), circle(on_head(-6 + side * 21, 6), 15.5f)),
            0xC98A3A, {}, 1.2f);
    // The outer lobes come first and the middle one last, on top of the rest. The added 0.5 tilts
    // the whole leaf to the right.
    for (const float angle : {-1.1f, 1.1f, -0.5f, 0.5f, 0.f}) // a maple leaf in her hair
        f.put(leaf(on_head(40, -50), turned(on_head(40, -86), on_head(40, -50), angle + 0.5f), 15), 0xF0802A,
            {}, 2.6f);
    // {33, -63} is the middle of the book's box. Its spine turns about the same point by the same
    // angle, which keeps it along the left edge.
    f.put(turned(round_box({14, -88, 38, 50}, 5), {33, -63}, 0.12f), 0x4F90E8,
        {{turned(round_box({14, -88, 8, 50}, 1), {33, -63}, 0.12f), rgb(0x2F62B0)}});
    draw_arm(f, -1, {-44, -58}, 0xFFFFF4);
    draw_arm(f, 1, {34, -50}, 0xFFFFF4);
}

void captain_brine(Figure& f) {
    draw_body(f, 0x2F66B4, 0xE8E0D0, 1.12f);
    draw_buttons(f, {{-15, -86}, {-17, -66}, {9, -86}, {11, -66}});
    draw_face(f, 0x2F7AB0);
    // The beard covers the lower face, so the mouth has to be painted again on top of it, after
    // the moustache.
    f.put(outline({{on_head(-56, 2), 0, true}, {on_head(-54, 40)}, {on_head(-8, 74)}, {on_head(50, 42)},
              {on_head(56, 2), 0, true}, {on_head(34, 21)}, {on_head(-6, 18)}, {on_head(-42, 21)}}),
        0xDE7430);
    // Both halves of the moustache start from one point, and `side` mirrors their ends and their
    // bend. The nose, painted later, hides where they meet.
    for (const float side : {-1.f, 1.f})
        f.put(leaf(on_head(-7, 22), on_head(-7 + side * 38, 27), 19, side * 5), 0xF08A40, {}, 3);
    draw_mouth(f, {.at = on_head(-7, 39), .width = 16});
    f.put(ellipse(on_head(-9, 19), 9, 7), 0xFFB89A, {}, 3);
    draw_cap(f, 0xFFFDF4, 0x27406E);
    // A spyglass at hand.
    f.put(limb({-78, -104}, 12, {-56, -82}, 10), 0xC88A3A);
    // The thinner piece continues the line of the wide one, and the left hand at {-54, -74} closes
    // over it.
    f.put(limb({-54, -80}, 8, {-40, -66}, 7), gold);
    draw_arm(f, -1, {-54, -74}, 0x2F66B4);
    draw_arm(f, 1, {50, -56}, 0x2F66B4);
}

void pip(Figure& f) {
    // Has to come before any painting, for it shrinks all that follows. Scaling about the origin
    // leaves the feet on the ground and makes a height of 215 about 176.
    f.canvas.place(Affine().scaled(0.82f, 0.82f));
    draw_body(f, 0xFFC94A, 0x4F74B8);
    f.put(outline({{{-24, -76}, 0, true}, {{24, -76}, 0, true}, {{34, -34}, 0, true}, {{0, -28}},
              {{-34, -34}, 0, true}}),
        0x4F90E8);
    f.put(ellipse(on_head(0, -4), 61, 55), 0x8A5230);
    draw_face(f, 0x7A4A2A);
    draw_mouth(f, {.at = on_head(-8, 26), .width = 22});
    // The corners at y -4 and -5 are the tips of the fringe; the rounded points between them are
    // the gaps. The hat comes later and hides the upper edge.
    f.put(outline({{on_head(-56, 8), 0, true}, {on_head(-54, -40)}, {on_head(54, -40)},
              {on_head(57, 8), 0, true}, {on_head(38, -18)}, {on_head(24, -4), 0, true}, {on_head(6, -20)},
              {on_head(-12, -5), 0, true}, {on_head(-34, -20)}}),
        0x9A6038);
    // A hat of newspaper, and a wooden sword.
    f.put(outline({{on_head(-66, -32), 0, true}, {on_head(0, -100), 0, true}, {on_head(66, -32), 0, true}}),
        0xFFFDF2,
        {{outline({{on_head(0, -98), 0, true}, {on_head(64, -32), 0, true}, {on_head(8, -32), 0, true}}),
            rgb(0xE6E0CC)}});
    // The brim comes after the hat's triangle and covers its lower edge.
    f.put(outline({{on_head(-78, -20), 0, true}, {on_head(-70, -42), 0, true}, {on_head(0, -48)},
              {on_head(70, -42), 0, true}, {on_head(78, -20), 0, true}, {on_head(0, -28)}}),
        0xF2ECD8);
    // The blade begins at the left hand. The crosspiece goes over it, and the arm over both.
    f.put(limb({-52, -56}, 5, {-84, -142}, 5), 0xD9A05A);
    f.put(limb({-70, -66}, 5, {-44, -76}, 5), wood);
    draw_arm(f, -1, {-52, -58}, 0xFFC94A);
    draw_arm(f, 1, {44, -74}, 0xFFC94A);
}

void shepherd_willa(Figure& f) {
    // Three beads on each side, painted before the body so that they hang behind it. They draw in
    // on the way down: 56 from the middle at y -112, about 52 at y -76.
    for (const float side : {-1.f, 1.f}) // plaits
        for (const float y : {-112.f, -94.f, -76.f})
            f.put(ellipse({side * (56 - (y + 112) * 0.12f) - 2, y}, 12, 12), 0xFFD05A);
    draw_body(f, 0x62B85A, 0xFFF3DC);
    f.put(outline({{{-17, -92}, 0, true}, {{17, -92}, 0, true}, {{26, -38}, 0, true}, {{0, -33}},
              {{-26, -38}, 0, true}}),
        0xFFFDF2);
    draw_face(f, 0x3F8A4C);
    draw_mouth(f, {.at = on_head(-8, 26), .width = 16});
    f.put(outline({{on_head(-57, 10), 0, true}, {on_head(-54, -36)}, {on_head(54, -36)},
              {on_head(58, 10), 0, true}, {on_head(34, -14)}, {on_head(10, -26), 0, true},
              {on_head(-24, -10)}}),
        0xFFD86A);
    // The brim is painted before the crown, which then stands on it and hides the middle of its
    // upper half.
    f.put(ellipse(on_head(0, -34), 88, 19), 0xF2CE84);
    f.put(outline({{on_head(-46, -36)}, {on_head(-40, -72)}, {on_head(0, -84)}, {on_head(42, -72)},
              {on_head(48, -36)}, {on_head(0, -28)}}),
        0xFADB96,
        {{tube({{on_head(-50, -44), 7}, {on_head(0, -37), 7}, {on_head(50, -44), 7}}), rgb(0xFF7E9C)}});
    // One tube makes staff and hook: straight up from the ground to y -120, then over to the left
    // and down again, getting thinner. The left hand at {-61, -66} lies on the straight part.
    f.put(tube({{{-64, -4}, 5}, {{-62, -120}, 5}, {{-76, -148}, 5}, {{-94, -134}, 4}, {{-86, -120}, 3.5f}}),
        0xC98A4A);
    draw_arm(f, -1, {-61, -66}, 0x62B85A);
    draw_arm(f, 1, {42, -50}, 0x62B85A);
    // A lamb keeps close to her.
    for (const float x : {46.f, 66.f})
        f.put(limb({x, -20}, 4, {x, -5}, 4), 0x5A4650);
    // blend() melts the four pieces into a single fleece, with no seams between them. It covers
    // the upper ends of the legs, and the dark face comes after it.
    f.put(blend({circle({44, -32}, 16), circle({62, -38}, 17), circle({74, -28}, 15),
                    ellipse({58, -26}, 26, 13)},
              4),
        0xFFFDF4);
    f.put(ellipse({36, -44}, 12, 13), 0x6B5560);
    f.flat(circle({31, -46}, 2.6f), 0xFFFFFF);
    f.put(ellipse({40, -55}, 11, 7), 0xFFFDF4, {}, 3);
}

void captain_gale(Figure& f) {
    draw_body(f, 0x2C4272, 0xF2F0E8, 1.15f);
    f.put(limb({-2, -60}, 2.5f, {-2, -34}, 2.5f), gold, {}, 2);
    // The shoulder pieces are painted before the arms, which overlap their lower edge.
    for (const float side : {-1.f, 1.f})
        f.put(ellipse({side * 37, -106}, 17, 8), gold);
    draw_face(f, 0x4A7AA8, 0xFFD2AE);
    // Longer than the beard of captain_brine, and with a sharp corner at its lower end.
    f.put(outline({{on_head(-57, -2), 0, true}, {on_head(-60, 40)}, {on_head(-34, 70)},
              {on_head(-8, 98), 0, true}, {on_head(24, 72)}, {on_head(56, 40)}, {on_head(57, -2), 0, true},
              {on_head(36, 20)}, {on_head(-6, 17)}, {on_head(-42, 20)}}),
        0xF2F6FC);
    for (const float side : {-1.f, 1.f})
        f.put(leaf(on_head(-7, 23), on_head(-7 + side * 44, 34), 21, side * 7), 0xFFFFFF, {}, 3);
    draw_mouth(f, {.at = on_head(-7, 42), .width = 16});
    f.put(ellipse(on_head(-9, 19), 10, 8), 0xFFA98C, {}, 3);
    for (const float side : {-1.f, 1.f})
        f.put(leaf(on_head(-6 + side * 9, -11), on_head(-6 + side * 37, -9), 10, side * -4), 0xFFFFFF, {},
            2.4f);
    draw_cap(f, 0xE8EEF8, 0x2C4272);
    // A ship's wheel.
    for (int i = 0; i < 4; ++i) {
        // 0.7854 is an eighth of a turn. Each of the four bars runs right through the hub, so they
        // give eight spokes, which reach 36 and stick out 9 beyond the rim as handles.
        const float angle = static_cast<float>(i) * 0.7854f;
        const Point hub{-58, -44};
        f.put(
            limb(turned(hub - Point{0, 36}, hub, angle), 4.5f, turned(hub + Point{0, 36}, hub, angle), 4.5f),
            wood, {}, 2.6f);
    }
    // Painted over the spokes, so that they seem to run through the rim. It lies between 17 and 27
    // from the hub, and the left hand, 23 away, rests on it.
    f.put(without(circle({-58, -44}, 27), circle({-58, -44}, 17)), 0xC0844A);
    f.put(circle({-58, -44}, 8), gold);
    draw_arm(f, -1, {-50, -66}, 0x2C4272);
    draw_arm(f, 1, {54, -54}, 0x2C4272);
}

void sly(Figure& f) {
    // The sack comes before the body because it hangs behind the shoulder. Its neck ends near {36,
    // -116}, where the right hand at {40, -104} grips it.
    f.put(blend({circle({62, -76}, 36), limb({50, -100}, 12, {36, -116}, 9)}, 10), 0xD8B078);
    f.put(circle({70, -74}, 15), gold);
    f.put(star({70, -74}, 8), 0xD8901C, {}, 1.6f);
    draw_body(f, 0x8A62D8, 0x4A4458);
    for (const float y : {-84.f, -64.f})
        f.put(tube({{{-35, y}, 4}, {{0, y + 6}, 4}, {{35, y}, 4}}), 0xF2ECFF, {}, 0.8f);
    f.put(tube({{{-38, -44}, 6}, {{0, -38}, 6}, {{38, -44}, 6}}), 0x5A3A28);
    f.put(round_box({-9, -48, 18, 16}, 4), gold);
    // The face is put together here and not by draw_face, since the mask has to lie between the
    // head and the eyes.
    f.put(ellipse(head, 55, 50), 0xFFD2AE);
    f.put(
        outline({{on_head(-55, -10), 0, true}, {on_head(-6, -14)}, {on_head(55, -10), 0, true},
            {on_head(52, 18)}, {on_head(20, 24)}, {on_head(-6, 15)}, {on_head(-30, 24)}, {on_head(-53, 18)}}),
        0x3A3450);
    // The lids have the colour of the mask and seem to be part of it. The white ball makes
    // draw_eye take its light branch, with a pupil that looks to the left.
    draw_eyes(f, {.middle = on_head(-6, 5),
                     .gap = 21,
                     .size = 11,
                     .iris = 0x8A62D8,
                     .sleepy = 0.45f,
                     .ball = 0xFFFFFF,
                     .width = 0.9f,
                     .lid = 0x3A3450});
    const Shape grin = outline({{on_head(-30, 25), 0, true}, {on_head(-4, 31)}, {on_head(20, 22), 0, true},
        {on_head(4, 41)}, {on_head(-20, 40)}});
    f.put(grin, 0xFFFFFF, {}, 2.6f);
    // The loose ends of the headscarf go first, so that the scarf itself covers where they start.
    f.put(outline({{on_head(46, -36), 0, true}, {on_head(92, -56), 0, true}, {on_head(80, -34)},
              {on_head(94, -14), 0, true}, {on_head(48, -24), 0, true}}),
        0xC8342A);
    f.put(outline({{on_head(-57, -16), 0, true}, {on_head(-52, -46)}, {on_head(0, -66)}, {on_head(52, -46)},
              {on_head(58, -16), 0, true}, {on_head(0, -30)}}),
        0xE8483C);
    for (const Point dot : {Point{-34, -38}, Point{-8, -50}, Point{20, -44}, Point{40, -32}, Point{4, -36}})
        f.flat(circle(head + dot, 4.5f), 0xFFF6DC);
    draw_arm(f, -1, {-54, -74}, 0x8A62D8);
    draw_arm(f, 1, {40, -104}, 0x8A62D8);
}

} // namespace

// A new person needs a row in the table, and the folder in its name is made when it is absent. The
// picture shows x from -122 to 122 and y from -244 to 0, so whatever goes beyond that is cut off.
bool draw_people(const std::filesystem::path& images) {
    const struct {
        const char* file;
        void (*form)(Figure&);
    } people[] = {{"tasks/maple", professor_maple}, {"tasks/brine", captain_brine}, {"tasks/pip", pip},
        {"tasks/willa", shepherd_willa}, {"streets/captain", captain_gale}, {"streets/bandit", sly}};
    bool written = true;
    for (const auto& [file, form] : people) {
        const std::filesystem::path path = images / (std::string(file) + ".png");
        // This overload throws when the folder can't be made, which ends the whole run. A picture
        // that can't be written just turns the result to false, and the others are still drawn.
        std::filesystem::create_directories(path.parent_path());
        written &= write_png(close_up(actor_of(form), {-122, -244, 244, 244}).image(), path);
    }
    return written;
}

} // namespace pictures
