/*
 * Builds two pages of things that move by themselves. The first gives a pet to each kind of action
 * and sends two more along a spline and a Bézier curve; the second draws eased moves as curves,
 * each beside a star that rises with the same ease. In both, a table pairs captions with actions,
 * or with functions that make them, and a loop places the entries and starts them. Sprites repeat
 * their actions forever; only the traces of the eases are stepped by hand.
 */
#include "Pages.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/LabelTTF.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Nodes/ColorLayer.h"

using namespace qelvo::engine;

namespace gallery {

Node* actions_page() {
    auto* page = create<Node>();
    // Relative moves need a pair that cancels out, such as +60 and -60, or the sprite would drift
    // further with each round.
    const auto back_and_forth = [](IntervalAction* there, IntervalAction* back) {
        return repeat_forever(sequence({there, back}));
    };
    const struct {
        const char* text;
        IntervalAction* action;
    } kinds[] = {
        {"move", back_and_forth(move_by(1, {0, 60}), move_by(1, {0, -60}))},
        {"two moves at once", parallel({back_and_forth(move_by(1, {0, 60}), move_by(1, {0, -60})),
                                  back_and_forth(move_by(0.5f, {30, 0}), move_by(0.5f, {-30, 0}))})},
        {"scale", back_and_forth(scale_to(1, 1.5f), scale_to(1, 0.5f))},
        {"rotate", repeat_forever(rotate_by(2, 360))},
        {"skew", back_and_forth(skew_to(1, 30, 0), skew_to(1, -30, 0))},
        {"fade", back_and_forth(fade_out(1), fade_in(1))},
        {"tint", back_and_forth(tint_to(1, {80, 160, 255}), tint_to(1, {255, 255, 255}))},
        {"orbit", repeat_forever(orbit_camera(2, 1, 0, 0, 360, 0, 0))},
        {"blink", repeat_forever(sequence({delay(0.4f), hide(), delay(0.4f), show()}))},
    };
    for (int i = 0; const auto& kind : kinds) {
        // Nine columns, 122 points apart, run from x 80 to 1056; a tenth would lie at 1178, off
        // the page.
        const Point place{80 + static_cast<float>(i) * 122, 420};
        Sprite* sprite = add_sprite(page, "pet.png", place);
        sprite->setScale(0.9f);
        sprite->runAction(kind.action);
        add_text(page, kind.text, {place.x, 330}, 14);
        ++i;
    }

    const Point points[] = {{90, 90}, {260, 250}, {480, 60}, {560, 240}};
    for (const Point point : points)
        add_sprite(page, "star.png", point)->setScale(0.4f);
    // The spline ends at the last point, so place() puts the pet back on the first one before the
    // next round.
    add_sprite(page, "pet.png", points[0])
        ->runAction(repeat_forever(sequence(
            {cardinal_spline_to(3, {points[0], points[1], points[2], points[3]}), place(points[0])})));
    add_text(page, "spline", {325, 30}, 14);

    const Point start{680, 90}, one{700, 300}, two{1000, 300}, end{1050, 90};
    for (const Point point : {start, one, two, end})
        add_sprite(page, "star.png", point)->setScale(0.4f);
    // The stars at `one` and `two` are control points, which the curve only leans towards: halfway
    // it is at y 247.5, below their 300.
    add_sprite(page, "pet.png", start)
        ->runAction(repeat_forever(sequence({bezier_to(2, one, two, end), place(start)})));
    add_text(page, "Bézier", {865, 30}, 14);
    return page;
}

Node* eases_page() {
    auto* page = create<Node>();
    // Each row holds a function, not a finished action, because it is needed twice: for the trace
    // and for the star.
    const struct {
        const char* text;
        IntervalAction* (*ease)(IntervalAction*);
    } kinds[] = {
        {"in, 2", [](IntervalAction* a) { return ease_in(a, 2); }},
        {"out, 2", [](IntervalAction* a) { return ease_out(a, 2); }},
        {"in and out, 2", [](IntervalAction* a) { return ease_in_out(a, 2); }},
        {"sine in", ease_sine_in},
        {"sine out", ease_sine_out},
        {"sine in and out", ease_sine_in_out},
        {"exponential in", ease_exponential_in},
        {"exponential out", ease_exponential_out},
        {"back in", ease_back_in},
        {"back out", ease_back_out},
        {"back in and out", ease_back_in_out},
        {"elastic out", [](IntervalAction* a) { return ease_elastic_out(a); }},
    };
    constexpr float width = 200, height = 90;
    constexpr int dots = 50;
    for (int i = 0; const auto& kind : kinds) {
        // Four columns and three rows: entry 5 is in column 1 of row 1, at {322, 230}.
        const Point corner{50 + static_cast<float>(i % 4) * 272, 410 - static_cast<float>(i / 4) * 180.f};
        auto* field = create<ColorLayer>(Color4{40, 60, 92, 255}, Size{width, height});
        field->setPosition(corner);
        page->addChild(field);
        add_text(page, kind.text, corner + Point{width / 2, -20}, 16);

        // The curve, traced by running the action by hand.
        auto* tracer = create<Node>();
        // The trace moves a node that is on no page, just to read its height. It has to be started
        // with its target before the first update.
        IntervalAction* trace = kind.ease(move_by(1, {0, height}));
        trace->startWithTarget(tracer);
        // Both ends count, so there are 51 dots; dot 25 has time 0.5 and x 100.
        for (int dot = 0; dot <= dots; ++dot) {
            const float time = static_cast<float>(dot) / dots;
            trace->update(time);
            add_sprite(field, "glow.png", {time * width, tracer->getPosition().y})->setScale(0.12f);
        }
        trace->stop();

        Sprite* ball = add_sprite(field, "star.png", {width + 20, 0});
        ball->setScale(0.5f);
        // The move is relative, so place() must bring the star down again before the next round.
        ball->runAction(repeat_forever(
            sequence({kind.ease(move_by(1.5f, {0, height})), delay(0.3f), place({width + 20, 0})})));
        ++i;
    }
    return page;
}

} // namespace gallery
