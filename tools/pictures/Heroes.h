#pragma once

#include "pictures/Creatures/Figure.h"

namespace pictures {

/// The boy or the girl whom one plays: a child with a rucksack, who looks a little to the left.
struct Hero {
    static constexpr int width = 300, height = 400;
    static constexpr Point feet{150, 380};

    bool girl = false;
    bool famous = false; // wears a cape and a star
    Mood mood = Mood::calm;
    bool waving = false;
    float moment = 0; // from 0 to 1 through one breath, with a blink in it
    float faded = 0;  // from 0 to 1: how pale one is who isn't chosen
    float step = 0;   // from -1 to 1: the legs, walking
    bool blink = false;
};

void draw_hero(Canvas& canvas, const Hero& hero);
/// In the place that it has in `draw_hero`.
void draw_hero_head(Canvas& canvas, const Hero& hero);

} // namespace pictures
