#pragma once

#include "Engine/Actions/NodeAction.h"
#include "Engine/Base/Geometry.h"
#include "Foundation/Time/Durations.h"

#include <functional>
#include <memory>

namespace qelvo::engine {
class Node;
class Sprite;
} // namespace qelvo::engine

namespace qelvo {

/// Collects steps for one node and runs them as one sequence. Nothing happens before `runAction`; afterwards
/// the builder may go.
class Action {
public:
    /// The node is not retained.
    explicit Action(engine::Node* node);
    Action(const Action&) = delete;
    Action& operator=(const Action&) = delete;
    virtual ~Action();

    engine::Node* getNode() const;

    Action& delay(const FPS& frames);
    Action& delay(const Seconds& seconds);
    /// `faceDirection` turns the node towards the target at once, as seen from where it is now.
    Action& moveTo(float duration, engine::Point target, bool faceDirection);
    Action& fireFunction(std::function<void(engine::Node*)> function);

    /// Pauses the node with all its actions, this sequence too, until another builder notifies this one.
    Action& wait();
    Action& notify(Action& other);

    /// Turns for ever, by `angle` in each `duration`. -1 is no tag.
    Action& beginRotate(float duration, float angle, int tag);
    Action& endRotate(int tag);

    Action& setFlipX(engine::Sprite* sprite, bool flip);
    Action& setFlipY(engine::Sprite* sprite, bool flip);
    /// The node itself must be a sprite; others are left alone.
    Action& setFlipX(bool flip);
    Action& setFlipY(bool flip);
    Action& setRotationX(float degrees);
    Action& setRotationY(float degrees);

    /// Each animation that this builder starts on a node ends the one that it started there before.
    Action& asyncPlayAnimate(engine::Node* node, engine::NodeAction* animation);
    /// As above, and waits for its end.
    Action& syncPlayAnimate(engine::Node* node, engine::NodeAction* animation);
    Action& stopAnimate(engine::Node* node, engine::NodeAction* animation);
    Action& stopAnimate(engine::NodeAction* animation);

    void runAction();

private:
    struct Impl;
    std::unique_ptr<Impl> impl;
};

/// A projectile: an animation that flies to a point.
class BulletAction {
public:
    BulletAction(engine::Node* node, engine::NodeAction* animation);

    void setTarget(float duration, engine::Point target);
    /// Sets out, and calls `onHit` with the target and the node on arrival.
    void fire(std::function<void(const engine::Point&, engine::Node*)> onHit);
    Action& getAction() { return action; }

private:
    Action action;
    engine::Point target;
    engine::Ref<engine::NodeAction> animation;
};

} // namespace qelvo
