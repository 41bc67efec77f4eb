#pragma once

#include "pictures/Paint/Canvas.h"

/// Soft shapes, of which bodies are made.
namespace pictures {

/// The smallest box around both.
Rect united(const Rect& a, const Rect& b);

struct Knot {
    Point at;
    float radius = 0;   // of a tube
    bool sharp = false; // a corner of an outline
};

/// A straight limb that may get thinner on its way.
Shape limb(Point from, float fromRadius, Point to, float toRadius);
/// A bent one, through all knots: tails, necks, horns.
Shape tube(const std::vector<Knot>& knots);
/// The inside of a closed curve through all knots.
Shape outline(const std::vector<Knot>& knots);
/// A leaf, a feather, a flame, an ear: pointed at both ends, broadest in the middle. `bend` moves the middle
/// aside, to the right of whoever looks from the root to the tip.
Shape leaf(Point root, Point tip, float width, float bend = 0);
/// One body of several parts, without a seam where they meet.
Shape blend(std::vector<Shape> shapes, float softness);
/// What lies in both.
Shape common(Shape a, Shape b);
Shape without(Shape shape, Shape hole);

} // namespace pictures
