#pragma once

#include "Engine/Input/Touch.h"
#include "Engine/Input/TouchHandler.h"

#include <vector>

namespace qelvo::engine {

class Node;

/// Hands touches to handlers: smaller priorities first, among equals the one drawn last.
/// A claimer that swallows ends the round; others go on, so several may hold one touch.
/// Handlers come, go and die during dispatch. One that goes while it holds a touch is told "cancelled".
class TouchDispatcher {
public:
    /// A handler that is registered already gets the new priority and swallow flag.
    void add(TouchHandler* handler, int priority, bool swallows);
    /// Keeps the swallow flag. Nothing for one that isn't registered.
    void setPriority(TouchHandler* handler, int priority);
    void remove(TouchHandler* handler);
    /// All handlers of a node that dies; they are told nothing any more.
    void forget(Node* node);

    void began(int id, Point location);
    void moved(int id, Point location);
    void ended(int id, Point location);
    void cancelled(int id);
    /// As when the application goes to the background.
    void cancelAll();

private:
    struct Handler {
        TouchHandler* handler;
        Node* node;
        int priority;
        bool swallows;
        unsigned number; // tells it from one that is registered later at the same address
    };
    struct Claim {
        TouchHandler* handler; // null once it has gone
        Node* node;
    };
    struct Finger {
        Ref<Touch> touch;
        std::vector<Claim> claims;
    };
    using Event = void (TouchHandler::*)(Touch&);

    /// The order in which nodes are drawn now, whatever the order of registering was.
    static bool drawnAfter(const Node* a, const Node* b);
    std::vector<Handler> inOrder() const;
    Handler* find(const TouchHandler* handler);
    Finger* finger(int id);
    void finish(int id, Event event);

    std::vector<Handler> handlers_;
    std::vector<Finger> fingers_;
    unsigned numbers_ = 0;
};

} // namespace qelvo::engine
