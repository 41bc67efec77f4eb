/*
 * Builds rounded bodies as distance functions, from knots or from other shapes. Tubes and outlines
 * cut their curves into short straight pieces once, when they are made, and then walk through the
 * pieces for each point asked about. The box grows along with the pieces, because a curve may
 * swing out past its knots and a fill doesn't look beyond the box. `leaf` is an outline with
 * computed knots, and the last three functions join, intersect or subtract finished shapes.
 */
#include "pictures/Paint/Forms.h"

#include <algorithm>
#include <cmath>

namespace pictures {

namespace {

constexpr int steps = 6; // from knot to knot

/// On the smooth way from b to c, which comes from a and goes on to d.
Point between(Point a, Point b, Point c, Point d, float share) {
    // The direction at a knot is half the way between its two neighbours. The pieces before and
    // after a knot thus agree on it, and the curve has no kink. A share of 0 gives b, and 1 gives
    // c.
    const Point leave = (c - a) / 2, arrive = (d - b) / 2;
    const float s2 = share * share, s3 = s2 * share;
    return b * (2 * s3 - 3 * s2 + 1) + leave * (s3 - 2 * s2 + share) + c * (3 * s2 - 2 * s3) +
           arrive * (s3 - s2);
}

Rect around(Point middle, float radius) {
    return {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius};
}

float to_limb(Point p, const Knot& from, const Knot& to) {
    const Point way = to.at - from.at, q = p - from.at;
    const float length = way.x * way.x + way.y * way.y;
    // Two knots in the same place leave a circle instead of a division by 0. `length` is squared
    // here.
    const float share = length > 0 ? std::clamp((q.x * way.x + q.y * way.y) / length, 0.f, 1.f) : 0;
    // The radius changes evenly along the way: from 6 to 2, it is 4 halfway.
    return std::hypot(q.x - way.x * share, q.y - way.y * share) - std::lerp(from.radius, to.radius, share);
}

} // namespace

Rect united(const Rect& a, const Rect& b) {
    const float left = std::min(a.x, b.x), top = std::min(a.y, b.y);
    return {left, top, std::max(a.maxX(), b.maxX()) - left, std::max(a.maxY(), b.maxY()) - top};
}

Shape limb(Point from, float fromRadius, Point to, float toRadius) {
    return {[a = Knot{from, fromRadius}, b = Knot{to, toRadius}](Point p) { return to_limb(p, a, b); },
        united(around(from, fromRadius), around(to, toRadius))};
}

Shape tube(const std::vector<Knot>& knots) {
    // Takes two knots or more; a single one gives no piece, and nothing is drawn.
    const size_t last = knots.size() - 1;
    std::vector<Knot> way{knots.front()};
    Rect box = around(knots.front().at, knots.front().radius);
    for (size_t i = 0; i < last; ++i) {
        // Step 0 is left out, as it is the end of the piece before. At the two ends a knot stands
        // in for its missing neighbour.
        for (int step = 1; step <= steps; ++step) {
            const float share = static_cast<float>(step) / steps;
            way.push_back({between(knots[i > 0 ? i - 1 : 0].at, knots[i].at, knots[i + 1].at,
                               knots[std::min(i + 2, last)].at, share),
                std::lerp(knots[i].radius, knots[i + 1].radius, share)});
            box = united(box, around(way.back().at, way.back().radius));
        }
    }
    return {[way = std::move(way)](Point p) {
                float outside = 1e9f;
                for (size_t i = 1; i < way.size(); ++i)
                    outside = std::min(outside, to_limb(p, way[i - 1], way[i]));
                return outside;
            },
        box};
}

Shape outline(const std::vector<Knot>& knots) {
    const size_t count = knots.size();
    std::vector<Point> corners;
    Rect box = around(knots.front().at, 0);
    for (size_t i = 0; i < count; ++i) {
        // The indices wrap round to close the curve. Adding count - 1 instead of subtracting 1
        // keeps the unsigned index from dropping below 0.
        const Knot &before = knots[(i + count - 1) % count], &from = knots[i], &to = knots[(i + 1) % count],
                   &after = knots[(i + 2) % count];
        // Stops before the next knot, which the next round adds. Eight knots make 48 corners.
        for (int step = 0; step < steps; ++step) {
            // Beyond a sharp knot the curve goes on as if it came back.
            corners.push_back(between(from.sharp ? to.at : before.at, from.at, to.at,
                to.sharp ? from.at : after.at, static_cast<float>(step) / steps));
            box = united(box, around(corners.back(), 0));
        }
    }
    return {[corners = std::move(corners)](Point p) {
                float nearest = 1e9f;
                bool inside = false;
                // j trails i by one and starts at the last corner, so the closing edge counts too.
                for (size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
                    const Point edge = corners[j] - corners[i], q = p - corners[i];
                    const float length = edge.x * edge.x + edge.y * edge.y;
                    const float share =
                        length > 0 ? std::clamp((q.x * edge.x + q.y * edge.y) / length, 0.f, 1.f) : 0;
                    const float x = q.x - edge.x * share, y = q.y - edge.y * share;
                    nearest = std::min(nearest, x * x + y * y);
                    // Counts the edges crossed on the way to the right; an odd number means
                    // inside. With > on both ends, a corner at exactly p.y isn't counted twice,
                    // and level edges are skipped before edge.y divides. Unlike in `polygon`,
                    // dents and either direction work.
                    if ((corners[i].y > p.y) != (corners[j].y > p.y) && q.x < edge.x * q.y / edge.y)
                        inside = !inside;
                }
                return inside ? -std::sqrt(nearest) : std::sqrt(nearest);
            },
        box};
}

Shape leaf(Point root, Point tip, float width, float bend) {
    // Root and tip must differ, or there is no direction to divide by.
    const Point way = tip - root, side = Point{-way.y, way.x} / way.length();
    const auto at = [&](float along, float aside) {
        // The bend is 0 at both ends and full at the middle: 4 * 0.5 * 0.5 = 1, and 0.75 a quarter
        // of the way along.
        return Knot{root + way * along + side * (bend * 4 * along * (1 - along) + aside * width)};
    };
    // Down one side and back up the other, so that the curve doesn't cross itself.
    return outline({{root, 0, true}, at(0.25f, -0.4f), at(0.55f, -0.46f), at(0.82f, -0.24f), {tip, 0, true},
        at(0.82f, 0.24f), at(0.55f, 0.46f), at(0.25f, 0.4f)});
}

Shape blend(std::vector<Shape> shapes, float softness) {
    Rect box = shapes.front().box;
    for (const Shape& shape : shapes)
        box = united(box, shape.box);
    return {[shapes = std::move(shapes), softness](Point p) {
                float outside = shapes.front().outside(p);
                for (size_t i = 1; i < shapes.size(); ++i) {
                    const float next = shapes[i].outside(p);
                    // Where two distances differ by less than `softness`, the nearer one is
                    // lowered to fill the seam. With softness 8 and both at 1, the result is 1 - 8
                    // / 4 = -1, which is inside. It must be above 0.
                    const float near = std::max(softness - std::abs(outside - next), 0.f) / softness;
                    outside = std::min(outside, next) - near * near * softness / 4;
                }
                return outside;
            },
        grown({[](Point) { return 0.f; }, box}, softness / 4).box};
}

// The larger distance is negative just where both are.
Shape common(Shape a, Shape b) {
    const Rect box = a.box.intersection(b.box);
    return {
        [a = std::move(a), b = std::move(b)](Point p) { return std::max(a.outside(p), b.outside(p)); }, box};
}

// Negating the hole's distance turns it inside out. The box stays, as cutting never makes a shape
// larger.
Shape without(Shape shape, Shape hole) {
    const Rect box = shape.box;
    return {[shape = std::move(shape), hole = std::move(hole)](
                Point p) { return std::max(shape.outside(p), -hole.outside(p)); },
        box};
}

} // namespace pictures
