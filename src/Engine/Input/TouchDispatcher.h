#pragma once

#include "Engine/Base/Geometry.h"

#include <memory>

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

/// Hands touches to handlers: smaller priorities first, among equals the one drawn last.
/// A claimer that swallows ends the round; others go on, so several may hold one touch.
/// Handlers come, go and die during dispatch. One that goes while it holds a touch is told "cancelled".
class TouchDispatcher {
public:
    TouchDispatcher();
    ~TouchDispatcher();

    /// A handler that is registered already gets the new priority and swallow flag.
    void add(TouchHandler* handler, int priority, bool swallows);
    /// As `add`, with the swallow flag given last. An unknown handler is added swallowing.
    void setPriority(TouchHandler* handler, int priority);
    void remove(TouchHandler* handler);

    void began(int id, Point location);
    void moved(int id, Point location);
    void ended(int id, Point location);
    void cancelled(int id);
    /// As when the application goes to the background.
    void cancelAll();

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo::engine
