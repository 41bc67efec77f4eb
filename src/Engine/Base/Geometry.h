#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>

/// Lengths are points, y points up.
namespace qelvo::engine {

struct Point {
    float x = 0, y = 0;

    Point operator+(Point o) const { return {x + o.x, y + o.y}; }
    Point operator-(Point o) const { return {x - o.x, y - o.y}; }
    Point operator-() const { return {-x, -y}; }
    Point operator*(float f) const { return {x * f, y * f}; }
    Point operator/(float f) const { return {x / f, y / f}; }
    Point& operator+=(Point o) { return *this = *this + o; }
    Point& operator-=(Point o) { return *this = *this - o; }
    bool operator==(const Point&) const = default;
    float length() const { return std::hypot(x, y); }
};

inline float distance(Point a, Point b) {
    return (a - b).length();
}
/// The rotation that turns what points to the right into this direction.
inline float rotation_towards(Point way) {
    return -std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
}
/// The rotation that lays a level picture along a line, whichever way that runs, and never upside down.
inline float rotation_along(Point line) {
    return rotation_towards(line.x < 0 ? -line : line);
}

struct Size {
    float width = 0, height = 0;

    Size operator*(float f) const { return {width * f, height * f}; }
    bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    Point origin() const { return {x, y}; }
    Size size() const { return {width, height}; }
    float maxX() const { return x + width; }
    float maxY() const { return y + height; }
    Point center() const { return {x + width / 2, y + height / 2}; }
    bool empty() const { return width <= 0 || height <= 0; }
    bool operator==(const Rect&) const = default;

    /// The edges belong to the rectangle.
    bool contains(Point p) const { return p.x >= x && p.x <= maxX() && p.y >= y && p.y <= maxY(); }
    bool intersects(const Rect& o) const {
        return x <= o.maxX() && o.x <= maxX() && y <= o.maxY() && o.y <= maxY();
    }
    /// Empty when they don't meet.
    Rect intersection(const Rect& o) const {
        const float left = std::max(x, o.x), bottom = std::max(y, o.y);
        const float right = std::min(maxX(), o.maxX()), top = std::min(maxY(), o.maxY());
        return {left, bottom, std::max(0.f, right - left), std::max(0.f, top - bottom)};
    }
};

struct Color3 {
    uint8_t r = 255, g = 255, b = 255;
    bool operator==(const Color3&) const = default;
};

struct Color4 {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    bool operator==(const Color4&) const = default;
};

/// With the colours multiplied by alpha.
inline Color4 premultiplied(Color4 c) {
    const auto times_alpha = [&](uint8_t value) { return static_cast<uint8_t>(value * c.a / 255); };
    return {times_alpha(c.r), times_alpha(c.g), times_alpha(c.b), c.a};
}

struct Color4F {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color4F&) const = default;
};

/// x' = a·x + c·y + tx, y' = b·x + d·y + ty.
/// Steps chained on one transform apply in the order written:
/// `Affine().scaled(2, 2).translated(5, 0)` doubles a point first and shifts it then.
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    bool operator==(const Affine&) const = default;

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// The upright box around the transformed rectangle.
    Rect apply(const Rect& r) const {
        const Point p[] = {apply(Point{r.x, r.y}), apply(Point{r.maxX(), r.y}), apply(Point{r.x, r.maxY()}),
            apply(Point{r.maxX(), r.maxY()})};
        const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        const auto [bottom, top] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {left, bottom, right - left, top - bottom};
    }

    /// This transform first, then `next`.
    Affine then(const Affine& next) const {
        return {a * next.a + b * next.c, a * next.b + b * next.d, c * next.a + d * next.c,
            c * next.b + d * next.d, tx * next.a + ty * next.c + next.tx,
            tx * next.b + ty * next.d + next.ty};
    }
    Affine translated(float x, float y) const { return {a, b, c, d, tx + x, ty + y}; }
    Affine scaled(float x, float y) const { return {a * x, b * y, c * x, d * y, tx * x, ty * y}; }
    /// Counter-clockwise, in radians.
    Affine rotated(float radians) const {
        const float s = std::sin(radians), k = std::cos(radians);
        return then({k, s, -s, k, 0, 0});
    }
    /// The identity when it can't be undone (a scale of 0).
    Affine inverted() const {
        const float det = a * d - b * c;
        if (det == 0)
            return {};
        return {d / det, -b / det, -c / det, a / det, (c * ty - d * tx) / det, (b * tx - a * ty) / det};
    }
};

} // namespace qelvo::engine
