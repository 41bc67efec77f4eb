/*
 * Makes the waiting and the instant steps of a sequence. The instant ones share one class that
 * holds a function and runs it on the target node at each update. All come back autoreleased, so
 * whoever wants one beyond the frame must retain it.
 */
#include "Engine/Actions/Actions.h"

#include "Engine/Nodes/Node.h"

// What a sequence is filled up with: waiting, and steps of code.
namespace qelvo::engine {

namespace {

class Delay final : public IntervalAction {
public:
    using IntervalAction::IntervalAction;
    void update(float) override {}
    Delay* clone() const override { return autoreleased(new Delay(*this)); }
};

class Step final : public InstantAction {
public:
    explicit Step(std::function<void(Node&)> run) : run_(std::move(run)) {}
    // Needs a target by now, since the pointer is dereferenced unchecked.
    void update(float) override { run_(*getTarget()); }
    // The function is copied with its captured values, so both steps can run independently.
    Step* clone() const override { return autoreleased(new Step(*this)); }

private:
    std::function<void(Node&)> run_;
};

NodeAction* step(std::function<void(Node&)> run) {
    return autoreleased(new Step(std::move(run)));
}

} // namespace

IntervalAction* delay(float duration) {
    return autoreleased(new Delay(duration));
}

NodeAction* call(std::function<void()> fn) {
    return step([fn = std::move(fn)](Node&) {
        // Calling an empty std::function would throw; this way it makes a step that does nothing.
        if (fn)
            fn();
    });
}

NodeAction* show() {
    return step([](Node& node) { node.setVisible(true); });
}

NodeAction* hide() {
    return step([](Node& node) { node.setVisible(false); });
}

NodeAction* place(Point position) {
    return step([position](Node& node) { node.setPosition(position); });
}

NodeAction* remove_self(bool cleanup) {
    return step([cleanup](Node& node) { node.removeFromParent(cleanup); });
}

} // namespace qelvo::engine
