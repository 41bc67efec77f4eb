#pragma once

namespace qelvo::engine {

class Node;
class Touch;

/// Who wants touches one by one. Moved, ended and cancelled only come for touches that it claimed.
class TouchHandler {
public:
    /// True claims the touch.
    virtual bool onTouchBegan(Touch& touch) = 0;
    virtual void onTouchMoved(Touch& touch) = 0;
    virtual void onTouchEnded(Touch& touch) = 0;
    virtual void onTouchCancelled(Touch& touch) = 0;
    /// The node whose place in the drawing order decides between equal priorities.
    virtual Node* touchNode() = 0;

protected:
    ~TouchHandler() = default;
};

} // namespace qelvo::engine
