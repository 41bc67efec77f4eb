/*
 * Queues steps for one node as engine actions and hands them to it as a single sequence in
 * `runAction`. Builder calls mostly append to the list of steps, so their effect comes when the
 * sequence gets there; only the turn of `moveTo` is made at once. Steps that start animations
 * share one Context and hold it themselves, so it outlasts the builder. BulletAction uses the same
 * calls: `setTarget` queues the animation and the flight, and `fire` adds the callback and starts
 * everything, so it has to come last.
 */
#include "Foundation/Actions/Action.h"

#include "Engine/Actions/Actions.h"
#include "Engine/Drawing/Sprite.h"
#include "Foundation/Device/Device.h"

#include <unordered_map>

namespace qelvo {

using engine::Node;
using engine::Ref;

namespace {

constexpr FPS handover(10); // how long a sequence rests after it has paused or notified

// The frame time is read when the step is queued, so a later change of it doesn't touch delays
// already in the list. With 1/60 s a frame, 10 frames give about 0.17 s.
float seconds_of(const FPS& delay) {
    return static_cast<float>(delay.frames) * Device::getCurrentDevice()->getSecondsPerFrame();
}

/// Which animation a builder started last on each node.
class Context : public engine::Counted {
public:
    void tryStopAction(Node* node) {
        if (const auto found = tags.find(node); found != tags.end()) {
            node->stopActionByTag(found->second);
            tags.erase(found);
        }
    }
    // The old animation has to be stopped before the new tag is stored: `tryStopAction` looks up
    // the node's entry and erases it, and would otherwise take the new tag for the old one.
    void replace(Node* node, engine::NodeAction* animation, int tag) {
        tryStopAction(node);
        tags[node] = tag;
        animation->setTag(tag);
    }

private:
    std::unordered_map<Node*, int> tags;
};

} // namespace

struct Action::Impl {
    explicit Impl(Node* node) : node(node) {}

    Node* const node;
    std::vector<Ref<engine::NodeAction>> steps;
    Ref<Context> context = Ref<Context>::adopt(new Context);
    // Lowered before each use, so the first animation gets 0x7FFFFFFE and the second 0x7FFFFFFD. A
    // tag is taken when the step is queued, not when it runs.
    int nextTag = 0x7FFFFFFF;

    void step(std::function<void()> code) { steps.push_back(engine::call(std::move(code))); }

    /// A step about a node. The builder's own one runs the sequence and so needs no holding; others are kept
    /// until then.
    template<class T> void stepOn(T* on, std::function<void(T*)> code) {
        // `code` works with the plain pointer; `held` is there only for its reference. The
        // comparison converts a sprite to its Node base, so the builder's own node is recognised
        // when it comes as a sprite too.
        step([on, held = Ref<Node>(on == node ? nullptr : on), code = std::move(code)] { code(on); });
    }
};

Action::Action(Node* node) : impl(std::make_unique<Impl>(node)) {}
Action::~Action() = default;

Node* Action::getNode() const {
    return impl->node;
}

Action& Action::delay(const FPS& frames) {
    impl->steps.push_back(engine::delay(seconds_of(frames)));
    return *this;
}

Action& Action::delay(const Seconds& seconds) {
    impl->steps.push_back(engine::delay(static_cast<float>(seconds.value())));
    return *this;
}

Action& Action::moveTo(float duration, engine::Point target, bool faceDirection) {
    // The turn is reckoned from the present position, not from where earlier queued moves will
    // end. At (0, 0), moves to (100, 0) and then (100, 100) leave the node facing along the
    // diagonal before either has begun. A way of no length has no direction, so the rotation
    // stays.
    if (const engine::Point way = target - impl->node->getPosition(); faceDirection && way != engine::Point{})
        impl->node->setRotation(engine::rotation_along(way));
    impl->steps.push_back(engine::move_to(duration, target));
    return *this;
}

Action& Action::fireFunction(std::function<void(Node*)> function) {
    impl->stepOn<Node>(impl->node, std::move(function));
    return *this;
}

// The step pauses the very node that runs it. The delay behind it keeps the next step from
// following directly on the pause.
Action& Action::wait() {
    impl->stepOn<Node>(impl->node, [](Node* node) { node->pause(); });
    return delay(handover);
}

// Only the other builder's node is captured, so that builder may be gone by the time this runs.
// Nothing here remembers a notification: it has to come after the other sequence has paused.
Action& Action::notify(Action& other) {
    impl->stepOn<Node>(other.impl->node, [](Node* node) { node->resume(); });
    return delay(handover);
}

// The rotation runs beside the sequence, not as a step of it, because it never ends and the steps
// behind it would never be reached.
Action& Action::beginRotate(float duration, float angle, int tag) {
    impl->stepOn<Node>(impl->node, [duration, angle, tag](Node* node) {
        engine::NodeAction* rotation = engine::repeat_forever(engine::rotate_by(duration, angle));
        rotation->setTag(tag);
        node->runAction(rotation);
    });
    return *this;
}

Action& Action::endRotate(int tag) {
    impl->stepOn<Node>(impl->node, [tag](Node* node) {
        // A rotation without a tag can't be found again here, so it is left turning.
        if (tag != engine::NodeAction::noTag)
            node->stopActionByTag(tag);
    });
    return *this;
}

Action& Action::setFlipX(engine::Sprite* sprite, bool flip) {
    // Without a sprite no step is queued at all. The overloads for the node itself rely on this,
    // as their cast gives null for other nodes.
    if (sprite)
        impl->stepOn<engine::Sprite>(sprite, [flip](engine::Sprite* s) { s->setFlipX(flip); });
    return *this;
}

Action& Action::setFlipY(engine::Sprite* sprite, bool flip) {
    if (sprite)
        impl->stepOn<engine::Sprite>(sprite, [flip](engine::Sprite* s) { s->setFlipY(flip); });
    return *this;
}

Action& Action::setFlipX(bool flip) {
    return setFlipX(dynamic_cast<engine::Sprite*>(impl->node), flip);
}
Action& Action::setFlipY(bool flip) {
    return setFlipY(dynamic_cast<engine::Sprite*>(impl->node), flip);
}

Action& Action::setRotationX(float degrees) {
    impl->stepOn<Node>(impl->node, [degrees](Node* node) { node->setRotationX(degrees); });
    return *this;
}

Action& Action::setRotationY(float degrees) {
    impl->stepOn<Node>(impl->node, [degrees](Node* node) { node->setRotationY(degrees); });
    return *this;
}

// The animation is run on its node separately, so the sequence goes straight on to the next step.
// It gets its tag before it starts, which lets the next animation from this builder find and stop
// it.
Action& Action::asyncPlayAnimate(Node* node, engine::NodeAction* animation) {
    impl->stepOn<Node>(
        node, [context = impl->context, animation = Ref(animation), tag = --impl->nextTag](Node* node) {
            context->replace(node, animation.get(), tag);
            node->runAction(animation.get());
        });
    return *this;
}

Action& Action::syncPlayAnimate(Node* node, engine::NodeAction* animation) {
    const auto begin = [context = impl->context, animation = Ref(animation), tag = --impl->nextTag](
                           Node* node) { context->replace(node, animation.get(), tag); };
    // On the builder's own node the animation can be a step itself, and the sequence waits for it
    // without any pausing.
    if (node == impl->node) {
        impl->stepOn<Node>(node, begin);
        impl->steps.push_back(animation);
        return *this;
    }
    // For another node, that node gets a sequence of its own, which wakes the waiting one at its
    // end. The pause comes before the run, so that the resume can't overtake it. The last call
    // holds the waiting node, since it belongs to a different node's sequence.
    impl->stepOn<Node>(node, [begin, animation = Ref(animation), waiting = impl->node](Node* node) {
        waiting->pause();
        node->runAction(engine::sequence({engine::call([begin, node] { begin(node); }), animation.get(),
            engine::call([waiting = Ref(waiting)] { waiting->resume(); })}));
    });
    return delay(handover);
}

// Stops by object, not by tag: it must be the one that the node was given to run, as
// `asyncPlayAnimate` does, and not a clone.
Action& Action::stopAnimate(Node* node, engine::NodeAction* animation) {
    impl->stepOn<Node>(node, [animation = Ref(animation)](Node* node) { node->stopAction(animation.get()); });
    return *this;
}

Action& Action::stopAnimate(engine::NodeAction* animation) {
    return stopAnimate(impl->node, animation);
}

void Action::runAction() {
    std::vector<engine::NodeAction*> steps;
    for (const auto& step : impl->steps)
        steps.push_back(step.get());
    impl->node->runAction(engine::sequence(steps));
}

BulletAction::BulletAction(Node* node, engine::NodeAction* animation) : action(node), animation(animation) {}

// The node turns to the target here already, though it sets out only with `fire`. Each call queues
// another flight, while `target` keeps just the last one.
void BulletAction::setTarget(float duration, engine::Point newTarget) {
    target = newTarget;
    action.asyncPlayAnimate(action.getNode(), animation.get()).moveTo(duration, target, true);
}

void BulletAction::fire(std::function<void(const engine::Point&, Node*)> onHit) {
    // The target is copied into the step, so the callback doesn't need this object any more. Being
    // queued behind the move, it runs on arrival.
    action.fireFunction([target = target, onHit = std::move(onHit)](Node* node) { onHit(target, node); });
    action.runAction();
}

} // namespace qelvo
