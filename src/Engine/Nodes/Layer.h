#pragma once

#include "Engine/Input/TouchHandler.h"
#include "Engine/Nodes/ColorNode.h"

namespace qelvo::engine {

struct Acceleration;

/// A node as large as the window that may take touches and accelerometer readings.
/// Passes its opacity on to its children, not its colour.
class Layer : public ColorNode, public TouchHandler {
public:
    enum class TouchMode { allAtOnce, oneByOne };

    Layer();
    bool init() override;

    bool isTouchEnabled() const { return touchEnabled_; }
    /// Off at first. While on stage a change of any of these registers again. Children keep theirs.
    void setTouchEnabled(bool enabled);
    TouchMode getTouchMode() const { return touchMode_; }
    void setTouchMode(TouchMode mode);
    int getTouchPriority() const { return touchPriority_; }
    /// Counts at once, and keeps the swallow flag given last.
    virtual void setTouchPriority(int priority);
    /// Registers again as after a change, while touch is on and the layer on stage.
    void refreshTouch();
    /// Registers with its own priority, swallowing, in one-by-one mode; does nothing in the other.
    virtual void registerWithTouchDispatcher();

    void setAccelerometerEnabled(bool enabled);
    void setAccelerometerInterval(double seconds);
    virtual void didAccelerate(const Acceleration&) {}

    // Nothing is claimed unless a class says so.
    bool onTouchBegan(Touch&) override { return false; }
    void onTouchMoved(Touch&) override {}
    void onTouchEnded(Touch&) override {}
    void onTouchCancelled(Touch&) override {}
    Node* touchNode() override { return this; }

    void onEnter() override;
    void onExit() override;

private:
    bool touchEnabled_ = false;
    bool accelerometerEnabled_ = false;
    TouchMode touchMode_ = TouchMode::allAtOnce;
    int touchPriority_ = 0;
};

} // namespace qelvo::engine
