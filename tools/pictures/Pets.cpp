/*
 * Paints the picture files of each form in the pet families and of four heroes, and has the signs,
 * the hug and two large avatars written as well. Each subject becomes a Sitter, which pairs the
 * functions that draw it with the name, colour and framing of its cards. The list of sitters is
 * finished first; then each sitter gets a job of its own for close-up, cards and motions, while
 * the calling thread does the rest. A single false from any of them makes the whole result false.
 */
#include "pictures/Pets.h"

#include "pictures/Creatures/Families.h"
#include "pictures/Creatures/Motions.h"
#include "pictures/Heroes.h"
#include "pictures/PetSigns.h"

#include <algorithm>
#include <future>
#include <string>
#include <vector>

namespace pictures {

namespace {

bool write(const Canvas& canvas, const std::filesystem::path& path) {
    return qelvo::engine::write_png(canvas.image(), path);
}

/// Whoever has pictures of his own.
struct Sitter {
    std::string name; // of the files
    unsigned color;   // of the cards
    Actor actor;
    Actor face;         // what the cards show,
    Rect focus;         // and which part of it
    bool framed = true; // else the game has a frame for the cards
};

/// A coloured card with somebody on it.
Canvas card(const Sitter& sitter, int side) {
    const auto size = static_cast<float>(side);
    // The figure has a canvas of its own, so that the cut below trims the figure and its
    // background but not the cream rim.
    Canvas figure(side, side);
    figure.fillDown(mix(rgb(sitter.color), rgb(0xFFFFFF), 0.7f), mix(rgb(sitter.color), ink, 0.15f), 0, size);
    // The corner of the focus moves to 0, 0 before the scaling, so the focus fills the card
    // exactly: one that is 136 wide is drawn at 0.94 on a card of 128.
    figure.place(Affine()
                     .translated(-sitter.focus.x, -sitter.focus.y)
                     .scaled(size / sitter.focus.width, size / sitter.focus.height));
    sitter.face(figure, {});
    if (!sitter.framed)
        return figure;

    const Shape whole = round_box({1, 1, size - 2, size - 2}, size * 0.16f);
    // The figure ends 4% of the side inside the cream shape, about 5 pixels on a card of 128. What
    // it leaves uncovered is the rim.
    figure.cut(grown(whole, -size * 0.04f));
    Canvas canvas(side, side);
    canvas.fill(rgb(0xFFF4D6), whole);
    canvas.stamp(figure, {});
    return canvas;
}

bool write_pictures(const Sitter& sitter, const std::filesystem::path& folder) {
    const Rect whole = drawn_part(sitter.actor);
    // Up to 205 high and 230 wide the scale stays 0.8. A pet 328 high gets 0.5, which makes it 164
    // high.
    const float inFights = std::min({0.8f, 164 / whole.height, 184 / whole.width}); // else they hide others
    return write(close_up(sitter.actor, whole), folder / (sitter.name + "_half.png")) &&
           write(card(sitter, 128), folder / (sitter.name + "_portrait.png")) &&
           write(card(sitter, 72), folder / (sitter.name + "_icon.png")) &&
           write_motions(sitter.actor, inFights, folder, sitter.name);
}

/// A square around the face and what grows on the head, with as much beside it as tells one form from
/// another.
Rect focus_on(const Rect& eyes, const Rect& whole) {
    const float all = std::max(whole.width, whole.height);
    // Without eyes to go by, the square is centred on the whole figure and leaves 8% of the longer
    // side free at either end.
    if (eyes.empty())
        return {whole.center().x - all * 0.58f, whole.center().y - all * 0.58f, all * 1.16f, all * 1.16f};
    const float head = eyes.maxY() - whole.y;
    // For a whole of {-50, -100, 100, 100} and eyes of {-15, -75, 30, 10}, head is 35 and side is
    // max(72, 50.4) = 72, within 70 to 110. The square then starts at y = -104.32, a little above
    // the head.
    const float side = std::clamp(std::max(eyes.width * 2.4f, head * 1.44f), all * 0.7f, all * 1.1f);
    const Point middle = eyes.center() * 0.7f + whole.center() * 0.3f;
    const float top = std::max(whole.y - side * 0.06f, eyes.maxY() - side * 0.74f);
    return {middle.x - side / 2, std::min(middle.y - side / 2, top), side, side};
}

Sitter pet(const Family& family, size_t form) {
    const Actor actor = actor_of(family.forms[form]);
    // The form is drawn once on a throwaway canvas, because the figure's eyes are read only after
    // the drawing has run.
    Canvas nothing(1, 1);
    Figure figure(nothing, {});
    family.forms[form](figure);
    return {.name = family.file + std::to_string(form + 1),
        .color = family.color,
        .actor = actor,
        .face = actor,
        .focus = focus_on(figure.eyes, drawn_part(actor))};
}

Sitter hero(const std::string& name, bool girl, bool famous) {
    const auto actor = [girl, famous](void (*draw)(Canvas&, const Hero&)) {
        // Copies girl, famous and draw, since the actor is called long after hero() has returned.
        return [=](Canvas& canvas, const Pose& pose) {
            constexpr float scale = 0.64f;
            canvas.place(Affine().translated(-Hero::feet.x, -Hero::feet.y).scaled(scale, scale));
            draw(canvas, {.girl = girl,
                             .famous = famous,
                             .mood = pose.mood,
                             .moment = 0.1f * pose.sway + 0.1f,
                             .step = pose.step,
                             .blink = pose.blink});
        };
    };
    return {.name = name,
        .color = girl ? 0x58B3A8u : 0x4C8FD0u,
        .actor = actor(draw_hero),
        .face = actor(draw_hero_head),
        .focus = {-68, -228, 136, 136},
        .framed = false};
}

/// The girl hugs a little fox: to comfort whoever has lost, and as good when one has won.
Canvas hug() {
    Canvas girl(closeUpSide, closeUpSide), fox(closeUpSide, closeUpSide);
    const float scale = closeUpSide / 330.f;
    girl.place(Affine()
                   .translated(10 - Hero::feet.x, -Hero::feet.y)
                   .scaled(scale, scale)
                   .translated(closeUpSide * 0.55f, closeUpSide * 1.08f));
    draw_hero(girl, {.girl = true, .blink = true});

    fox.place(
        Affine().scaled(scale * 1.32f, scale * 1.32f).translated(closeUpSide * 0.5f, closeUpSide * 0.98f));
    Figure figure(fox, {.blink = true});
    volcano_families()[1].forms[0](figure);
    // The arms go on the fox's canvas after the fox, and that canvas is stamped over the girl, so
    // she seems to reach around it.
    for (const float side : {-1.f, 1.f}) { // her arms
        figure.put(
            tube({{{side * 44 + 2, -56}, 9}, {{side * 36, -28}, 9}, {{side * 14 - 2, -20}, 8}}), 0xFFF3D6);
        figure.put(circle({side * 9 - 2, -20}, 9), 0xFFE0C8);
    }
    girl.stamp(fox, {});
    return girl;
}

/// What a player without a photo sees on tapping the own portrait.
bool write_large_avatars(const std::filesystem::path& images) {
    std::filesystem::create_directories(images / "social");
    return write(card(hero("boy1", false, false), 320), images / "social/large_male.png") &&
           write(card(hero("girl1", true, false), 320), images / "social/large_female.png");
}

} // namespace

bool draw_pets(const std::filesystem::path& images) {
    const std::filesystem::path folder = images / "pets";
    std::filesystem::create_directories(folder);

    std::vector<Sitter> sitters{hero("boy1", false, false), hero("boy2", false, true),
        hero("girl1", true, false), hero("girl2", true, true)};
    for (const auto& families :
        {forest_families(), ocean_families(), volcano_families(), star_families(), useful_families()})
        for (const Family& family : families)
            for (size_t form = 0; form < family.forms.size(); ++form)
                sitters.push_back(pet(family, form));

    // Jobs hold references into sitters, so the vector must not grow from here on. It is also
    // declared before jobs, and so outlives them if something below throws.
    std::vector<std::future<bool>> jobs;
    for (const Sitter& sitter : sitters)
        jobs.push_back(std::async(std::launch::async, write_pictures, std::cref(sitter), folder));
    bool written = draw_pet_signs(images) && write(hug(), folder / "hug.png") && write_large_avatars(images);
    // Each job is waited for, even after a failure, because &= has no short cut. An exception from
    // a job comes out of get().
    for (std::future<bool>& job : jobs)
        written &= job.get();
    return written;
}

} // namespace pictures
