#pragma once

#include "pictures/Paint/Forms.h"

#include <initializer_list>

/// What all living things in the pictures share: dark outlines, light from above, and poses.
///
/// They look to the left, the way the game wants its portraits. Their feet stand at {0, 0}, and what is above
/// the ground has a negative y. A young pet is some 120 high, a grown one 150, a last form 190.
namespace pictures {

enum class Mood { calm, fierce, hurt };

/// One moment of a motion. The canvas squashes and leans the whole figure; the rest is up to its parts.
struct Pose {
    float stretch = 1; // upwards; the width makes up for it
    float lean = 0;    // forwards
    Point shift;       // forwards and up
    float sway = 0;    // -1 to 1: tails, ears and wings come after the body
    float step = 0;    // -1 to 1: legs apart
    Mood mood = Mood::calm;
    bool blink = false;
};

/// A patch of another colour on a body.
struct Patch {
    Shape shape;
    Color4F color;
};

class Figure {
public:
    Figure(Canvas& canvas, const Pose& pose) : canvas(canvas), pose(pose) {}

    /// A part with its outline, light above and shade below. Patches lie below both.
    void put(const Shape& shape, Color4F color, std::initializer_list<Patch> patches = {}, float line = 4.2f);
    void put(
        const Shape& shape, unsigned color, std::initializer_list<Patch> patches = {}, float line = 4.2f) {
        put(shape, rgb(color), patches, line);
    }
    /// Without any.
    void flat(const Shape& shape, Color4F color) { canvas.fill(color, shape); }
    void flat(const Shape& shape, unsigned color) { flat(shape, rgb(color)); }
    /// A part to which the game gives a colour of its own for each stage of evolution.
    void tinted(const Shape& shape);

    Canvas& canvas;
    const Pose pose;
    Rect eyes; // around all of them, once they are drawn
};

/// Gives what `tinted` has painted the alpha by which the game knows it.
void mark_tinted(qelvo::engine::Image& image);

} // namespace pictures
