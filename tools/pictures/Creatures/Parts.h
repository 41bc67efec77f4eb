#pragma once

#include "pictures/Creatures/Figure.h"

/// Eyes, mouths, ears, wings and flames, to be put together. All follow the figure's pose.
namespace pictures {

struct Eyes {
    Point middle;    // between the two
    float gap = 17;  // from there to each
    float size = 11; // half as high as an eye
    unsigned iris = 0x6B3F2A;
    float sleepy = 0;         // up to 1: half closed
    unsigned ball = 0x2B1B3D; // what lies around the iris
    float width = 0.8f;       // for a height of 1
    unsigned lid = 0x6B3F2A;  // of sleepy ones
};
void draw_eyes(Figure&, const Eyes&);
/// A single one, as of somebody seen from the side. `side` -1 is the left one.
void draw_eye(Figure&, const Eyes&, Point middle, float side);

struct Mouth {
    Point at;
    float width = 12;
    bool fangs = false;
    bool cat = false; // two bows instead of one
};
void draw_mouth(Figure&, const Mouth&);
void draw_cheeks(Figure&, Point middle, float gap, float size = 7);
void draw_nose(Figure&, Point middle, float width, unsigned color = 0x3A2030);

/// Round at its root, pointed at its tip: flames, drops, spikes.
Shape drop(Point root, Point tip, float width, float bend = 0);
/// Red outside, yellow within.
void draw_flame(Figure&, Point root, Point tip, float width, float bend = 0);
/// Feathers from `root`, the longest towards `tip`, the others fanned out by `spread` in all, clockwise.
void draw_wing(Figure&, Point root, Point tip, int feathers, float spread, Color4F color, Color4F tips);
/// Two feet beside each other, which walk.
void draw_feet(Figure&, float gap, float size, Color4F color, float x = 0);
/// One leg of a four-legged animal. `phase` 1 goes forwards when -1 goes back.
void draw_leg(Figure&, Point hip, float thick, float phase, Color4F color, Color4F foot, float reach = 0);

/// `p` after a turn about `about`, clockwise.
Point turned(Point p, Point about, float angle);

} // namespace pictures
