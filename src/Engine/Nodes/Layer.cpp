/*
 * Ties a node to touch and accelerometer input for as long as it is on stage. Switching either
 * input on sets a flag and registers at once if the layer is running; otherwise onEnter does it
 * later, and onExit signs the layer off from both. The touch mode decides whether
 * registerWithTouchDispatcher adds anything at all.
 */
#include "Engine/Nodes/Layer.h"

#include "Engine/Director/Director.h"
#include "Engine/Input/Accelerometer.h"
#include "Engine/Input/TouchDispatcher.h"

namespace qelvo::engine {

Layer::Layer() {
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
    cascadeOpacity_ = true;
}

bool Layer::init() {
    setContentSize(Director::instance().getWinSize());
    return true;
}

void Layer::setTouchEnabled(bool enabled) {
    if (enabled == touchEnabled_)
        return;
    touchEnabled_ = enabled;
    if (enabled)
        refreshTouch();
    else
        Director::instance().touches().remove(this);
}

void Layer::setTouchMode(TouchMode mode) {
    if (mode == touchMode_)
        return;
    touchMode_ = mode;
    // The old entry goes first, since a switch to allAtOnce puts none in its place.
    if (isRunning() && touchEnabled_)
        Director::instance().touches().remove(this);
    refreshTouch();
}

void Layer::setTouchPriority(int priority) {
    touchPriority_ = priority;
    Director::instance().touches().setPriority(this, priority);
}

void Layer::refreshTouch() {
    if (isRunning() && touchEnabled_)
        registerWithTouchDispatcher();
}

void Layer::registerWithTouchDispatcher() {
    if (touchMode_ == TouchMode::oneByOne)
        Director::instance().touches().add(this, touchPriority_, true);
}

void Layer::setAccelerometerEnabled(bool enabled) {
    accelerometerEnabled_ = enabled;
    // Off stage even a true ends in the removing branch; the flag stays set, and onEnter adds the
    // layer later.
    if (enabled && isRunning())
        Director::instance().accelerometer().add(this);
    else
        Director::instance().accelerometer().remove(this);
}

void Layer::setAccelerometerInterval(double seconds) {
    Director::instance().accelerometer().setInterval(seconds);
}

void Layer::onEnter() {
    Node::onEnter();
    refreshTouch();
    // Asked again because a child's hook, run by Node::onEnter, may have taken the layer off
    // stage.
    if (accelerometerEnabled_ && isRunning())
        Director::instance().accelerometer().add(this);
}

void Layer::onExit() {
    Node::onExit();
    if (isRunning()) // a child has brought it back
        return;
    Director::instance().accelerometer().remove(this);
    Director::instance().touches().remove(this);
}

} // namespace qelvo::engine
