/*
 * Scales, turns, skews, fades and tints a node, and moves its camera eye. Starting an action
 * usually reads the node's present values; the orbit and a fade from nothing bring their own.
 * Updates then work out the state from the progress alone and write it outright, so two actions on
 * one property don't add up: the later write wins. Colour and opacity share a base that first
 * looks for a colour node.
 */
#include "Engine/Actions/Actions.h"

#include "Engine/Nodes/ColorNode.h"

// Changes of everything but the place.
namespace qelvo::engine {

namespace {

constexpr float pi = 3.14159265f;

// Exact at both ends.
float between(float from, float to, float progress) {
    // The shorter from + (to - from) * progress could miss `to` by a rounding error. Progress
    // beyond 1 carries on past the goal: from 1 to 2 at 1.1 gives 2.1.
    return from * (1 - progress) + to * progress;
}

uint8_t byte_between(uint8_t from, uint8_t to, float progress) {
    // The cast cuts off, so adding a half rounds to the nearest: 0 to 255 at 0.5 gives 128. The
    // clamp catches the 255.5 at the end, and eases that overshoot; a float outside the range of a
    // byte must not be cast.
    return static_cast<uint8_t>(std::clamp(between(from, to, progress) + 0.5f, 0.f, 255.f));
}

/// Two values of a node that go to others.
struct Pair {
    float x = 0, y = 0;
    bool equal() const { return x == y; }
};

Pair between(Pair from, Pair to, float progress) {
    return {between(from.x, to.x, progress), between(from.y, to.y, progress)};
}

class Scale final : public IntervalAction {
public:
    Scale(float duration, Pair to) : IntervalAction(duration), to_(to) {}

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        // Read at each start, so a second round of a repeat begins at the scale the first one
        // left.
        from_ = {target->getScaleX(), target->getScaleY()};
    }
    void update(float progress) override {
        const Pair scale = between(from_, to_, progress);
        Node* node = getTarget();
        // Both ends must be even: from (1, 1) to (2, 1) the axes part on the way, and one value
        // could not stand for both.
        if (from_.equal() && to_.equal())
            return node->setScale(scale.x);
        node->setScaleX(scale.x);
        node->setScaleY(scale.y);
    }
    Scale* clone() const override { return autoreleased(new Scale(*this)); }

private:
    Pair from_, to_;
};

class Rotate final : public IntervalAction {
public:
    Rotate(float duration, float goal, bool relative)
        : IntervalAction(duration), goal_(goal), relative_(relative) {}

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        from_ = {target->getRotationX(), target->getRotationY()};
        // Turning by an angle keeps the axes apart as they were: (10, 30) by 90 ends at (100,
        // 120). Turning to one brings both to the goal by plain numbers, not the shorter way
        // round: 350 to 10 goes back through 340 degrees.
        to_ = relative_ ? Pair{from_.x + goal_, from_.y + goal_} : Pair{goal_, goal_};
    }
    void update(float progress) override {
        const Pair angle = between(from_, to_, progress);
        Node* node = getTarget();
        // Equal at the start means equal at the end, as both goals are made with the same number.
        // So `to_` needs no check here, unlike in Scale.
        if (from_.equal())
            return node->setRotation(angle.x);
        node->setRotationX(angle.x);
        node->setRotationY(angle.y);
    }
    Rotate* clone() const override { return autoreleased(new Rotate(*this)); }

private:
    float goal_;
    bool relative_;
    Pair from_, to_;
};

class Skew final : public IntervalAction {
public:
    Skew(float duration, Pair to) : IntervalAction(duration), to_(to) {}

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        from_ = {target->getSkewX(), target->getSkewY()};
    }
    void update(float progress) override {
        const Pair skew = between(from_, to_, progress);
        getTarget()->setSkewX(skew.x);
        getTarget()->setSkewY(skew.y);
    }
    Skew* clone() const override { return autoreleased(new Skew(*this)); }

private:
    Pair from_, to_;
};

// Takes nothing from the node when it starts, so the eye jumps to the given radius and angles at
// the first update.
class Orbit final : public IntervalAction {
public:
    struct Path {
        float from, change;
        float at(float progress) const { return from + change * progress; }
    };

    Orbit(float duration, Path radius, Path angleZ, Path angleX)
        : IntervalAction(duration), radius_(radius), angleZ_(angleZ), angleX_(angleX) {}

    void update(float progress) override {
        const float radius = radius_.at(progress);
        const float z = angleZ_.at(progress) * pi / 180, x = angleX_.at(progress) * pi / 180;
        // `z` tilts the eye away from the z axis and `x` turns it around that axis. With z at 0
        // the eye is at (0, 0, radius); with z at 90 and x at 0 it is at (radius, 0, 0).
        getTarget()->setCameraEye(
            {radius * std::sin(z) * std::cos(x), radius * std::sin(z) * std::sin(x), radius * std::cos(z)});
    }
    Orbit* clone() const override { return autoreleased(new Orbit(*this)); }

private:
    Path radius_, angleZ_, angleX_;
};

/// Base of what changes colour or opacity; leaves nodes without them alone.
class ColorAction : public IntervalAction {
public:
    using IntervalAction::IntervalAction;

    void startWithTarget(Node* target) override {
        IntervalAction::startWithTarget(target);
        // Looked up at each start, since one action may run on different nodes. When there is
        // none, the action still takes its full time, and a sequence waits for it.
        node_ = color_node(target);
        if (node_)
            start(*node_);
    }
    void update(float progress) final {
        if (node_)
            show(*node_, progress);
    }

protected:
    virtual void start(ColorNode& node) = 0;
    virtual void show(ColorNode& node, float progress) = 0;

private:
    ColorNode* node_ = nullptr;
};

class Fade final : public ColorAction {
public:
    Fade(float duration, uint8_t to, bool fromNothing)
        : ColorAction(duration), to_(to), fromNothing_(fromNothing) {}

    Fade* clone() const override { return autoreleased(new Fade(*this)); }

private:
    void start(ColorNode& node) override {
        from_ = fromNothing_ ? 0 : node.getOpacity();
        // Done at the start already, so the node doesn't show its old opacity until the first
        // update.
        if (fromNothing_)
            node.setOpacity(0);
    }
    void show(ColorNode& node, float progress) override {
        node.setOpacity(byte_between(from_, to_, progress));
    }

    uint8_t to_;
    bool fromNothing_;
    uint8_t from_ = 0;
};

class Tint final : public ColorAction {
public:
    Tint(float duration, Color3 to) : ColorAction(duration), to_(to) {}

    Tint* clone() const override { return autoreleased(new Tint(*this)); }

private:
    void start(ColorNode& node) override { from_ = node.getColor(); }
    void show(ColorNode& node, float progress) override {
        node.setColor({byte_between(from_.r, to_.r, progress), byte_between(from_.g, to_.g, progress),
            byte_between(from_.b, to_.b, progress)});
    }

    Color3 from_, to_;
};

} // namespace

IntervalAction* scale_to(float duration, float scale) {
    return scale_to(duration, scale, scale);
}

IntervalAction* scale_to(float duration, float scaleX, float scaleY) {
    return autoreleased(new Scale(duration, {scaleX, scaleY}));
}

IntervalAction* rotate_to(float duration, float degrees) {
    return autoreleased(new Rotate(duration, degrees, false));
}

IntervalAction* rotate_by(float duration, float degrees) {
    return autoreleased(new Rotate(duration, degrees, true));
}

IntervalAction* skew_to(float duration, float skewX, float skewY) {
    return autoreleased(new Skew(duration, {skewX, skewY}));
}

IntervalAction* orbit_camera(float duration, float radius, float deltaRadius, float angleZ, float deltaAngleZ,
    float angleX, float deltaAngleX) {
    return autoreleased(
        new Orbit(duration, {radius, deltaRadius}, {angleZ, deltaAngleZ}, {angleX, deltaAngleX}));
}

IntervalAction* fade_in(float duration) {
    return autoreleased(new Fade(duration, 255, true));
}

IntervalAction* fade_out(float duration) {
    // Starts from the present opacity, so a half faded node doesn't flash up first.
    return fade_to(duration, 0);
}

IntervalAction* fade_to(float duration, uint8_t opacity) {
    return autoreleased(new Fade(duration, opacity, false));
}

IntervalAction* tint_to(float duration, Color3 color) {
    return autoreleased(new Tint(duration, color));
}

} // namespace qelvo::engine
