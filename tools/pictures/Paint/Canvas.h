#pragma once

#include "Engine/Base/Geometry.h"
#include "Engine/Textures/Image.h"

#include <concepts>
#include <functional>
#include <utility>
#include <vector>

/// Draws with shapes and colours. Lengths are pixels, y points down.
namespace pictures {

using qelvo::engine::Affine;
using qelvo::engine::Color4F;
using qelvo::engine::Point;
using qelvo::engine::Rect;

struct Shape {
    Shape() = default;
    /// Without a box, the shape is looked for everywhere.
    template<std::invocable<Point> Outside>
    Shape(Outside outside, Rect box = {-1e4f, -1e4f, 2e4f, 2e4f}) : outside(std::move(outside)), box(box) {}

    std::function<float(Point)> outside; // how far a point lies outside; negative inside
    Rect box;                            // holds the whole shape

    explicit operator bool() const { return outside != nullptr; }
};

Shape ellipse(Point middle, float radiusX, float radiusY);
Shape circle(Point middle, float radius);
Shape round_box(Rect box, float radius);
/// A line with round ends.
Shape stroke(Point from, Point to, float radius);
Shape star(Point middle, float radius);
/// With the corners in clockwise order, and no dents.
Shape polygon(std::vector<Point> corners);
Shape grown(Shape shape, float by);
/// Clockwise, in radians.
Shape turned(Shape shape, Point about, float angle);

Color4F mix(Color4F a, Color4F b, float share);
Color4F rgb(unsigned hex, float alpha = 1);

class Canvas {
public:
    Canvas(int width, int height);
    int width() const { return width_; }
    int height() const { return height_; }

    /// What is filled from now on is this much larger, and its origin lies here. Zooms add up.
    void zoom(float scale, Point origin) {
        place(Affine().scaled(scale, scale).translated(origin.x, origin.y));
    }
    /// What is filled from now on is moved, turned, squashed or mirrored like this. Adds up.
    void place(const Affine& way);

    using Paint = std::function<Color4F(Point)>;
    /// Is told how deep inside the shape a point lies, too.
    using DeepPaint = std::function<Color4F(Point, float)>;
    void fill(const DeepPaint& paint, const Shape& shape);
    /// Without a shape, everything.
    void fill(const Paint& paint, const Shape& shape = {});
    void fill(Color4F color, const Shape& shape = {});
    /// From the top to the bottom of a range.
    void fillDown(Color4F top, Color4F bottom, float from, float to, const Shape& shape = {});
    /// Leaves only what lies inside.
    void cut(const Shape& shape);
    /// Mixes all that is drawn with a colour.
    void tint(Color4F color, float share);
    /// Another picture, moved to its place here.
    void stamp(const Canvas& picture, const Affine& place);

    /// At half the size.
    Canvas half() const;
    qelvo::engine::Image image() const;

private:
    void blend(int x, int y, Color4F premultiplied);
    Color4F at(int x, int y) const;

    int width_, height_;
    Affine place_, back_; // from shapes to pixels, and from pixels to shapes
    float scale_ = 1;
    std::vector<Color4F> pixels_; // premultiplied
};

/// Of eyes and outlines.
inline const Color4F ink = rgb(0x2B1B3D);
/// Fills a shape, a little lighter at its top, inside a dark line.
void paint(Canvas& canvas, const Shape& shape, Color4F color, float line = 3);

} // namespace pictures
