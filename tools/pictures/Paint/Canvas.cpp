/*
 * Shapes are functions that tell how far a point lies outside, with a box that limits where a fill
 * looks. A fill asks the shape at the centre of each pixel in that box, turns the distance into a
 * soft edge and lays the colour over what is there. The simpler fills hand their work to the one
 * with DeepPaint. `place` changes later fills, while `cut`, `tint` and `stamp` work in plain
 * canvas pixels and ignore it. Pixels stay premultiplied from `blend` to `image`.
 */
#include "pictures/Paint/Canvas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace pictures {

namespace {

// Needs at least one point, since minmax has no answer for an empty range.
Rect around(const std::vector<Point>& points) {
    const auto [left, right] = std::ranges::minmax(points, {}, &Point::x);
    const auto [top, bottom] = std::ranges::minmax(points, {}, &Point::y);
    return {left.x, top.y, right.x - left.x, bottom.y - top.y};
}

Color4F scaled(Color4F c, float by) {
    return {c.r * by, c.g * by, c.b * by, c.a * by};
}

Color4F sum(Color4F a, Color4F b) {
    return {a.r + b.r, a.g + b.g, a.b + b.b, a.a + b.a};
}

} // namespace

Shape ellipse(Point middle, float radiusX, float radiusY) {
    return {[=](Point p) {
                // Right on the edge, and near enough beside it.
                const Point q{(p.x - middle.x) / radiusX, (p.y - middle.y) / radiusY};
                // Dividing by the slope turns the stretched distance back into pixels. For a
                // circle this is exact: radius 10 and a point 12 away give far 1.2 and slope 0.12,
                // so 1.2 * 0.2 / 0.12 = 2. In the very middle the slope is 0, hence the separate
                // answer.
                const float far = q.length(), slope = std::hypot(q.x / radiusX, q.y / radiusY);
                return slope > 0 ? far * (far - 1) / slope : -std::min(radiusX, radiusY);
            },
        {middle.x - radiusX, middle.y - radiusY, 2 * radiusX, 2 * radiusY}};
}

Shape circle(Point middle, float radius) {
    return ellipse(middle, radius, radius);
}

Shape round_box(Rect box, float radius) {
    return {[=](Point p) {
                // Measured from a core that is `radius` smaller on each side. Outside the core the
                // hypot rounds the corners; inside it the larger of the two negative values
                // counts.
                const float x = std::abs(p.x - box.center().x) - box.width / 2 + radius;
                const float y = std::abs(p.y - box.center().y) - box.height / 2 + radius;
                return std::hypot(std::max(x, 0.f), std::max(y, 0.f)) + std::min(std::max(x, y), 0.f) -
                       radius;
            },
        box};
}

Shape stroke(Point from, Point to, float radius) {
    return {[=](Point p) {
                const Point way = to - from, q = p - from;
                // How far along the line the nearest point lies, held between the ends, which
                // makes them round. The ends must differ, because the squared length divides.
                const float share =
                    std::clamp((q.x * way.x + q.y * way.y) / (way.x * way.x + way.y * way.y), 0.f, 1.f);
                return distance(q, {way.x * share, way.y * share}) - radius;
            },
        grown({[](Point) { return 0.f; }, around({from, to})}, radius).box};
}

Shape star(Point middle, float radius) {
    return {[=](Point p) {
                constexpr float fifth = 2 * std::numbers::pi_v<float> / 5;
                const Point q = p - middle;
                // Folded into half a point of the star, which has one straight edge.
                float angle = std::fmod(std::atan2(q.x, -q.y) + 5 * fifth, fifth);
                // Angles run clockwise from the upward tip, and each fifth is mirrored on itself.
                // Straight below the middle, 180 degrees becomes 36 after the fmod, which is a
                // notch at half the radius.
                angle = std::min(angle, fifth - angle);
                const Point folded{q.length() * std::sin(angle), q.length() * std::cos(angle)};
                const Point tip{0, radius};
                const Point notch{radius * 0.5f * std::sin(fifth / 2), radius * 0.5f * std::cos(fifth / 2)};
                const Point edge = notch - tip;
                return (edge.x * (folded.y - tip.y) - edge.y * (folded.x - tip.x)) / edge.length();
            },
        {middle.x - radius, middle.y - radius, 2 * radius, 2 * radius}};
}

Shape polygon(std::vector<Point> corners) {
    // Taken before the corners are moved into the function below.
    const Rect box = around(corners);
    return {[corners = std::move(corners)](Point p) {
                // The largest distance to an edge's line wins, so a point is inside when it is on
                // the inner side of each edge. This is why dents can't be drawn, and why the
                // corners' order decides the sign. Two equal neighbours would divide by 0.
                float outside = -1e9f;
                for (size_t i = 0; i < corners.size(); ++i) {
                    const Point from = corners[i], edge = corners[(i + 1) % corners.size()] - from;
                    outside = std::max(
                        outside, (edge.y * (p.x - from.x) - edge.x * (p.y - from.y)) / edge.length());
                }
                return outside;
            },
        box};
}

// A negative `by` shrinks the shape, as `paint` does to leave its outline.
Shape grown(Shape shape, float by) {
    const Rect box{shape.box.x - by, shape.box.y - by, shape.box.width + 2 * by, shape.box.height + 2 * by};
    return {[shape = std::move(shape), by](Point p) { return shape.outside(p) - by; }, box};
}

Shape turned(Shape shape, Point about, float angle) {
    const Affine turn = Affine().translated(-about.x, -about.y).rotated(angle).translated(about.x, about.y);
    const Rect box = turn.apply(shape.box);
    // The shape itself stays as it is; the point asked about is turned back instead.
    return {
        [shape = std::move(shape), back = turn.inverted()](Point p) { return shape.outside(back.apply(p)); },
        box};
}

Color4F mix(Color4F a, Color4F b, float share) {
    return sum(scaled(a, 1 - share), scaled(b, share));
}

Color4F rgb(unsigned hex, float alpha) {
    // The shift comes before the mask: 0xFFC94A shifted by 8 and masked is 0xC9, or 201 / 255 =
    // 0.79.
    const auto channel = [hex](int shift) { return static_cast<float>(hex >> shift & 255) / 255; };
    return {channel(16), channel(8), channel(0), alpha};
}

Canvas::Canvas(int width, int height)
    : width_(width), height_(height), pixels_(size_t(width) * size_t(height), {0, 0, 0, 0}) {}

// `fill` reads all three fields, so they must change together. The scale is the root of the area's
// growth: a zoom of 2 gives 2, and a squash to half the width and twice the height gives 1.
void Canvas::place(const Affine& way) {
    place_ = way.then(place_);
    back_ = place_.inverted();
    scale_ = std::sqrt(std::abs(place_.a * place_.d - place_.b * place_.c));
}

void Canvas::fill(const DeepPaint& paint, const Shape& shape) {
    const Rect all{0, 0, static_cast<float>(width_), static_cast<float>(height_)};
    // One unit larger, as the soft edge reaches half a pixel beyond the shape. Clipping to the
    // canvas also keeps `blend` in range, which checks nothing itself.
    const Rect box = shape ? place_.apply(grown(shape, 1).box).intersection(all) : all;
    if (box.empty())
        return;
    for (int y = static_cast<int>(box.y); y < static_cast<int>(std::ceil(box.maxY())); ++y) {
        for (int x = static_cast<int>(box.x); x < static_cast<int>(std::ceil(box.maxX())); ++x) {
            const Point p = back_.apply(Point{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f});
            const float outside = shape ? shape.outside(p) : -1e9f;
            // The scale turns shape units into pixels. An edge through the pixel's centre covers
            // half of it; 0.1 outside at scale 2 leaves 0.5 - 0.2 = 0.3.
            const float cover = std::clamp(0.5f - outside * scale_, 0.f, 1.f);
            if (cover == 0)
                continue;
            // Paints return plain colours; they are multiplied by their alpha below, once the
            // cover is in it.
            Color4F color = paint(p, -outside);
            color.a *= cover;
            blend(x, y, {color.r * color.a, color.g * color.a, color.b * color.a, color.a});
        }
    }
}

void Canvas::fill(const Paint& paint, const Shape& shape) {
    fill([&paint](Point p, float) { return paint(p); }, shape);
}

void Canvas::fill(Color4F color, const Shape& shape) {
    fill([color](Point) { return color; }, shape);
}

void Canvas::fillDown(Color4F top, Color4F bottom, float from, float to, const Shape& shape) {
    // The range is in the shape's own units, before `place`, and its ends must differ.
    fill([=](Point p) { return mix(top, bottom, std::clamp((p.y - from) / (to - from), 0.f, 1.f)); }, shape);
}

// Visits the whole canvas, not just the shape's box, because what lies beyond the box has to go
// too.
void Canvas::cut(const Shape& shape) {
    for (int y = 0; y < height_; ++y) {
        for (int x = 0; x < width_; ++x) {
            const float outside = shape.outside({static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f});
            Color4F& pixel = pixels_[size_t(y) * size_t(width_) + size_t(x)];
            pixel = scaled(pixel, std::clamp(0.5f - outside, 0.f, 1.f));
        }
    }
}

void Canvas::tint(Color4F color, float share) {
    // The colour is first given the pixel's own alpha, so the mix changes no transparency and
    // empty pixels stay empty. The alpha of `color` is not used.
    for (Color4F& pixel : pixels_)
        pixel = mix(pixel, scaled({color.r, color.g, color.b, 1}, pixel.a), share);
}

void Canvas::stamp(const Canvas& picture, const Affine& place) {
    const Rect all{0, 0, static_cast<float>(width_), static_cast<float>(height_)};
    const Rect box =
        place.apply(Rect{0, 0, static_cast<float>(picture.width_), static_cast<float>(picture.height_)})
            .intersection(all);
    if (box.empty())
        return;
    const Affine back = place.inverted();
    for (int y = static_cast<int>(box.y); y < static_cast<int>(std::ceil(box.maxY())); ++y) {
        for (int x = static_cast<int>(box.x); x < static_cast<int>(std::ceil(box.maxX())); ++x) {
            const Point p = back.apply(Point{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f});
            // Pixel centres lie at halves, so 0.5 comes off before the four neighbours are chosen.
            // At p.x = 3.75 pixel 3 counts 0.75 and pixel 4 counts 0.25; at 3.5 pixel 3 is taken
            // unchanged. floor also rounds down left of 0, where a cast would give pixel 0.
            const float left = std::floor(p.x - 0.5f), top = std::floor(p.y - 0.5f);
            const int i = static_cast<int>(left), j = static_cast<int>(top);
            const float right = p.x - 0.5f - left, down = p.y - 0.5f - top;
            blend(x, y,
                mix(mix(picture.at(i, j), picture.at(i + 1, j), right),
                    mix(picture.at(i, j + 1), picture.at(i + 1, j + 1), right), down));
        }
    }
}

// An odd last row or column is dropped: 5 pixels become 2. Averaging premultiplied colours keeps
// transparent pixels from darkening the edges.
Canvas Canvas::half() const {
    Canvas small(width_ / 2, height_ / 2);
    for (int y = 0; y < small.height_; ++y)
        for (int x = 0; x < small.width_; ++x)
            small.blend(x, y,
                scaled(sum(sum(at(2 * x, 2 * y), at(2 * x + 1, 2 * y)),
                           sum(at(2 * x, 2 * y + 1), at(2 * x + 1, 2 * y + 1))),
                    0.25f));
    return small;
}

qelvo::engine::Image Canvas::image() const {
    qelvo::engine::Image image{.width = width_, .height = height_, .rgba = {}, .premultiplied = true};
    image.rgba.reserve(pixels_.size() * 4);
    // Channels must lie between 0 and 1, since larger ones don't fit a byte. 0.5 becomes 128.
    for (const Color4F& pixel : pixels_)
        for (const float channel : {pixel.r, pixel.g, pixel.b, pixel.a})
            image.rgba.push_back(static_cast<uint8_t>(std::lround(channel * 255)));
    return image;
}

void Canvas::blend(int x, int y, Color4F color) {
    Color4F& pixel = pixels_[size_t(y) * size_t(width_) + size_t(x)];
    // The new colour already contains its alpha, so just the old one is weakened.
    pixel = sum(color, scaled(pixel, 1 - color.a));
}

// Transparent beyond the rim, which lets `stamp` fade out the edges of a picture.
Color4F Canvas::at(int x, int y) const {
    if (x < 0 || y < 0 || x >= width_ || y >= height_)
        return {0, 0, 0, 0};
    return pixels_[size_t(y) * size_t(width_) + size_t(x)];
}

void paint(Canvas& canvas, const Shape& shape, Color4F color, float line) {
    // The dark shape is drawn whole and then covered by a smaller one, which leaves a rim as wide
    // as `line`.
    canvas.fill(mix(color, ink, 0.6f), shape);
    canvas.fillDown(
        mix(color, rgb(0xFFFFFF), 0.25f), color, shape.box.y, shape.box.maxY(), grown(shape, -line));
}

} // namespace pictures
