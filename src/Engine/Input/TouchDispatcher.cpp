/*
 * Keeps the registered handlers and, for each finger, the claims that began() collected. moved()
 * walks those claims, while finish() takes them off one by one and then drops the finger.
 * Callbacks may add, remove or cancel, so the code looks up fingers and handlers afresh after them
 * instead of trusting pointers into the vectors. A claim whose handler has gone stays in its place
 * with a null handler, so indices in a running loop still fit.
 */
#include "Engine/Input/TouchDispatcher.h"

#include "Engine/Nodes/Node.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace qelvo::engine {

namespace {

int depth(const Node* node) {
    int depth = 0;
    for (; node; node = node->getParent())
        ++depth;
    return depth;
}

} // namespace

bool TouchDispatcher::drawnAfter(const Node* a, const Node* b) {
    // Both climb to where their ways meet, remembering the last step of each.
    const Node *fromA = nullptr, *fromB = nullptr;
    const auto climb = [](const Node*& node, const Node*& from) {
        from = std::exchange(node, node->getParent());
    };
    // The deeper node climbs first. From equal depth both then reach their common ancestor in the
    // same step, or null together when there is none.
    int above = depth(a) - depth(b);
    for (; above > 0; --above)
        climb(a, fromA);
    for (; above < 0; ++above)
        climb(b, fromB);
    while (a != b) {
        climb(a, fromA);
        climb(b, fromB);
    }

    if (!a)
        return std::greater<>()(fromA, fromB); // of two trees; any order will do
    // Here a is an ancestor of b, or the same node. For the same node the answer is false, as
    // std::sort demands of its comparison.
    if (!fromA)
        return fromB && fromB->getZOrder() < 0; // a parent is drawn after its children below 0
    if (!fromB)
        return fromA->getZOrder() >= 0;
    // Both last steps are children of the common ancestor, so their order there decides for
    // everything below them.
    return fromB->drawnBefore(*fromA);
}

void TouchDispatcher::add(TouchHandler* handler, int priority, bool swallows) {
    if (Handler* known = find(handler)) {
        known->priority = priority;
        known->swallows = swallows;
        return;
    }
    Node* node = handler->touchNode();
    node->takesTouches_ = true;
    // The node is asked for once and stored, so forget() can match it without calling the handler.
    handlers_.push_back({handler, node, priority, swallows, ++numbers_});
}

void TouchDispatcher::setPriority(TouchHandler* handler, int priority) {
    if (Handler* known = find(handler))
        known->priority = priority;
}

void TouchDispatcher::remove(TouchHandler* handler) {
    std::erase_if(handlers_, [handler](const Handler& h) { return h.handler == handler; });

    // Goes by index, because the callback below may change the list of fingers.
    for (size_t f = 0; f < fingers_.size(); ++f)
        for (Claim& claim : fingers_[f].claims)
            if (claim.handler == handler) {
                // Cleared before the callback, so a nested remove() finds no claim and doesn't
                // tell it twice.
                claim.handler = nullptr;
                if (!claim.node->isDying()) {
                    // The callback may erase the finger, and this reference keeps the touch valid
                    // until it returns.
                    const Ref<Touch> touch = fingers_[f].touch;
                    const KeepAlive alive(claim.node);
                    handler->onTouchCancelled(*touch);
                }
                break; // the list may be another one now
            }
}

void TouchDispatcher::forget(Node* node) {
    std::erase_if(handlers_, [node](const Handler& h) { return h.node == node; });
    for (Finger& finger : fingers_)
        for (Claim& claim : finger.claims)
            if (claim.node == node)
                claim.handler = nullptr;
}

void TouchDispatcher::began(int id, Point location) {
    cancelled(id); // in case its end got lost

    const auto touch = Ref<Touch>::adopt(new Touch(id, location));
    fingers_.push_back({touch, {}});
    for (const Handler& asked : inOrder()) {
        // Asks only those of the copied list that are still registered. One that left and came
        // back has a new number and waits for the next touch.
        const Handler* known = find(asked.handler);
        if (!known || known->number != asked.number)
            continue;

        const KeepAlive alive(asked.node);
        if (!asked.handler->onTouchBegan(*touch))
            continue;

        known = find(asked.handler);
        Finger* holder = finger(id);
        // Comparing the touch as well as the id tells this finger from a new one that began under
        // the same id during the callback.
        if (!holder || holder->touch != touch) {
            asked.handler->onTouchCancelled(*touch); // all touches were cancelled meanwhile
            return;
        }
        if (known)
            holder->claims.push_back({asked.handler, asked.node});
        else
            asked.handler->onTouchCancelled(*touch); // claimed it and left at once
        // A handler that stays may have changed its flag during the callback, so the present one
        // counts; for one that left, the copied flag does.
        if (known ? known->swallows : asked.swallows)
            return;
    }
}

void TouchDispatcher::moved(int id, Point location) {
    const Finger* holder = finger(id);
    if (!holder)
        return;

    const Ref<Touch> touch = holder->touch;
    touch->moveTo(location);
    // Looks the finger up on every pass and stops once it has gone or holds another touch.
    for (size_t i = 0; (holder = finger(id)) && holder->touch == touch && i < holder->claims.size(); ++i) {
        // A copy, since the callback may change or free the list of claims.
        const Claim claim = holder->claims[i];
        if (!claim.handler)
            continue;
        const KeepAlive alive(claim.node);
        claim.handler->onTouchMoved(*touch);
    }
}

void TouchDispatcher::ended(int id, Point location) {
    if (const Finger* holder = finger(id)) {
        // Moved first, so that the handlers see the final location and the reach includes it.
        holder->touch->moveTo(location);
        finish(id, &TouchHandler::onTouchEnded);
    }
}

void TouchDispatcher::cancelled(int id) {
    finish(id, &TouchHandler::onTouchCancelled);
}

void TouchDispatcher::cancelAll() {
    // The ids are collected first, because cancelled() erases from the list of fingers.
    std::vector<int> ids;
    for (const Finger& finger : fingers_)
        ids.push_back(finger.touch->getID());
    for (const int id : ids)
        cancelled(id);
}

/// Tells all claimers and forgets the touch. Those who go before their turn are told "cancelled" instead.
void TouchDispatcher::finish(int id, Event event) {
    while (Finger* holder = finger(id)) {
        if (holder->claims.empty()) {
            fingers_.erase(fingers_.begin() + (holder - fingers_.data()));
            return;
        }
        const Ref<Touch> touch = holder->touch;
        const Claim claim = holder->claims.front();
        // Taken off before it is told, so a remove() from within the callback doesn't tell it
        // again, and a nested cancel goes on with the rest.
        holder->claims.erase(holder->claims.begin());
        if (!claim.handler)
            continue;
        const KeepAlive alive(claim.node);
        (claim.handler->*event)(*touch);
    }
}

std::vector<TouchDispatcher::Handler> TouchDispatcher::inOrder() const {
    auto handlers = handlers_;
    std::sort(handlers.begin(), handlers.end(), [](const Handler& a, const Handler& b) {
        // With priorities 0, 0 and -1, the -1 is asked first, then whichever 0 is drawn later.
        return a.priority != b.priority ? a.priority < b.priority : drawnAfter(a.node, b.node);
    });
    return handlers;
}

TouchDispatcher::Handler* TouchDispatcher::find(const TouchHandler* handler) {
    const auto found = std::find_if(
        handlers_.begin(), handlers_.end(), [handler](const Handler& h) { return h.handler == handler; });
    // Points into the vector, so it holds only until handlers are added or removed.
    return found == handlers_.end() ? nullptr : &*found;
}

TouchDispatcher::Finger* TouchDispatcher::finger(int id) {
    const auto found = std::find_if(
        fingers_.begin(), fingers_.end(), [id](const Finger& f) { return f.touch->getID() == id; });
    return found == fingers_.end() ? nullptr : &*found;
}

} // namespace qelvo::engine
