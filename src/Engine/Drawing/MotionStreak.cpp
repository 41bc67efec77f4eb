/*
 * Remembers the places a moving node has passed and draws a ribbon through them. `setPosition`
 * adds knots while following is on, `update` ages them and drops the expired ones, and `draw`
 * spans one quad between neighbouring knots, fainter with age.
 */
#include "Engine/Drawing/MotionStreak.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"

namespace qelvo::engine {

bool MotionStreak::init(float fade, float step, float width, Color3 color, Texture* texture) {
    fade_ = fade;
    step_ = step;
    width_ = width;
    texture_ = texture;
    setColor(color);
    scheduleUpdate();
    return true;
}

void MotionStreak::reset() {
    knots_.clear();
}

void MotionStreak::setFollowing(bool following) {
    following_ = following;
}

void MotionStreak::setPosition(Point position) {
    ColorNode::setPosition(position);
    // Measured from the last knot, not the last position, so short moves add up: with a step of
    // 10, moves of 4 in one direction leave a knot at every third.
    if (following_ && (knots_.empty() || distance(knots_.back().place, position) >= step_))
        knots_.push_back({position, 0});
}

void MotionStreak::update(float dt) {
    for (Knot& knot : knots_)
        knot.age += dt;
    // What remains is younger than `fade_`, which keeps the strength computed in `draw` above
    // zero.
    std::erase_if(knots_, [this](const Knot& knot) { return knot.age >= fade_; });
}

void MotionStreak::draw() {
    if (knots_.size() < 2 || !texture_)
        return;

    // The ribbon lies in the parent's space; only the node's place has to be taken off again.
    const bool multiply = texture_->hasPremultipliedAlpha();
    const auto edge = [&](size_t i, Vertex& left, Vertex& right) {
        // The direction at a knot runs from the one before to the one after; the two ends use
        // themselves for the missing neighbour. If both lie on the same spot the length is 0, and
        // a fixed side avoids dividing by it.
        const Point way = knots_[std::min(i + 1, knots_.size() - 1)].place - knots_[i > 0 ? i - 1 : 0].place;
        const float length = way.length();
        const Point side = length > 0 ? Point{-way.y, way.x} * (width_ / 2 / length) : Point{0, width_ / 2};
        const float strength = 1 - knots_[i].age / fade_;
        Color4 color{displayedColor_.r, displayedColor_.g, displayedColor_.b,
            static_cast<uint8_t>(strength * displayedOpacity_)};
        if (multiply)
            color = premultiplied(color);
        // Runs from 0 at the oldest knot to 1 at the newest by count, not by distance.
        const float along = static_cast<float>(i) / static_cast<float>(knots_.size() - 1);
        const Point middle = knots_[i].place - getPosition();
        const Point a = middle + side, b = middle - side;
        left = {a.x, a.y, 0, color, 0, along};
        right = {b.x, b.y, 0, color, 1, along};
    };

    quads_.resize(knots_.size() - 1);
    Vertex left, right;
    edge(0, left, right);
    for (size_t i = 0; i < quads_.size(); ++i) {
        Vertex nextLeft, nextRight;
        edge(i + 1, nextLeft, nextRight);
        quads_[i] = {{left, right, nextLeft, nextRight}};
        // Neighbouring quads share this edge, so the ribbon has no gaps at bends.
        left = nextLeft;
        right = nextRight;
    }
    Director::instance().renderer().draw(
        quads_, drawSpace().transform, texture_.get(), multiply ? Blend::premultiplied() : Blend::straight());
}

} // namespace qelvo::engine
