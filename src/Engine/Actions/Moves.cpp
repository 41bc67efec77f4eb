/*
 * Moves a node along a line, a Bezier curve or a spline. Each update works out a place from the
 * progress alone and gives it to `go`, which shifts it by what others have moved the node
 * meanwhile. The base start must run first, as it notes the position that `go` compares with.
 */
#include "Engine/Actions/Actions.h"

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {

namespace {

/// Adds its own way to where the node is, so that several moves of one node add up.
class Move : public IntervalAction {
public:
    using IntervalAction::IntervalAction;

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        previous_ = target->getPosition();
        others_ = {};
    }

protected:
    /// `place` is where the node would stand if nobody else moved it.
    void go(Point place) {
        Node* node = getTarget();
        // If this action left the node at x 10 and it is now at 13, others moved it by 3. A place
        // of 12 then becomes 15, and 15 is what the next call compares with.
        others_ += node->getPosition() - previous_;
        previous_ = place + others_;
        node->setPosition(previous_);
    }

private:
    Point previous_; // where this action left the node
    Point others_;   // what others have moved it since the start
};

// Exact at both ends.
Point between(Point from, Point to, float progress) {
    return from * (1 - progress) + to * progress;
}

class Line final : public Move {
public:
    Line(float duration, Point goal, bool relative) : Move(duration), goal_(goal), relative_(relative) {}

    void startWithTarget(Node* target) override {
        Move::startWithTarget(target);
        from_ = target->getPosition();
        // Fixed at the start. With other moves running, even a move to a goal ends beside it, by
        // the way they added.
        to_ = relative_ ? from_ + goal_ : goal_;
    }
    void update(float progress) override { go(between(from_, to_, progress)); }
    Line* clone() const override { return autoreleased(new Line(*this)); }

private:
    Point goal_;
    bool relative_;
    Point from_, to_;
};

class Bezier final : public Move {
public:
    // The first point is only filled in at the start, from where the node is then.
    Bezier(float duration, Point control1, Point control2, Point end)
        : Move(duration), points_{{}, control1, control2, end} {}

    void startWithTarget(Node* target) override {
        Move::startWithTarget(target);
        points_[0] = target->getPosition();
    }
    void update(float t) override {
        const float u = 1 - t;
        go(points_[0] * (u * u * u) + points_[1] * (3 * u * u * t) + points_[2] * (3 * u * t * t) +
            points_[3] * (t * t * t));
    }
    Bezier* clone() const override { return autoreleased(new Bezier(*this)); }

private:
    Point points_[4];
};

class Spline final : public Move {
public:
    // Tension 0 gives half the distance between a point's neighbours as its tangent; tension 1
    // gives none, so the node slows to a halt at each point.
    Spline(float duration, std::vector<Point> points, float tension)
        : Move(duration), points_(std::move(points)), pull_((1 - tension) / 2) {}

    void update(float progress) override {
        if (points_.empty())
            return;
        const auto segments = static_cast<float>(points_.size() - 1);
        const float at = std::clamp(progress, 0.f, 1.f) * segments;
        // Progress 1 must stay in the last segment, at its end. With 4 points there are 3
        // segments: 0.5 gives segment 1 at 0.5, and 1 gives segment 2 at 1. A single point has no
        // segment; the inner `max` then keeps the index at 0.
        const float segment = std::min(std::floor(at), std::max(segments - 1, 0.f));
        go(curve(static_cast<int>(segment), at - segment));
    }
    Spline* clone() const override { return autoreleased(new Spline(*this)); }

private:
    /// The ends count twice.
    Point point(int index) const {
        // The curve asks for one point before and one after its segment, so -1 and the size do
        // come in here.
        return points_[std::clamp<int>(index, 0, static_cast<int>(points_.size()) - 1)];
    }

    Point curve(int segment, float t) const {
        const float t2 = t * t, t3 = t2 * t;
        const Point from = point(segment), to = point(segment + 1);
        const Point leaving = (to - point(segment - 1)) * pull_,
                    arriving = (point(segment + 2) - from) * pull_;
        // Both tangent weights are 0 at t 0 and 1, so the curve passes exactly through the points.
        // Neighbouring segments share the tangent at their common point, which keeps the path free
        // of corners.
        return from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) +
               arriving * (t3 - t2);
    }

    std::vector<Point> points_;
    float pull_;
};

} // namespace

IntervalAction* move_to(float duration, Point position) {
    return autoreleased(new Line(duration, position, false));
}

IntervalAction* move_by(float duration, Point way) {
    return autoreleased(new Line(duration, way, true));
}

IntervalAction* bezier_to(float duration, Point control1, Point control2, Point end) {
    return autoreleased(new Bezier(duration, control1, control2, end));
}

IntervalAction* cardinal_spline_to(float duration, std::vector<Point> points, float tension) {
    return autoreleased(new Spline(duration, std::move(points), tension));
}

} // namespace qelvo::engine
