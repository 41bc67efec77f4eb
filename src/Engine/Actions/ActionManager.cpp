#include "Engine/Actions/ActionManager.h"

#include "Engine/Actions/NodeAction.h"
#include "Engine/Nodes/Node.h"

namespace qelvo::engine {

namespace {

/// Thousands of actions don't fit into the nearest cache, so one that comes up soon is fetched while others
/// run. Those that it is made of were made just before it and mostly lie in front of it.
void fetch_early(const NodeAction* action) {
    constexpr uintptr_t line = 64;
    const auto place = reinterpret_cast<uintptr_t>(action);
    for (uintptr_t address = place - 6 * line; address != place + 2 * line; address += line)
        __builtin_prefetch(reinterpret_cast<const void*>(address));
}

} // namespace

// The actions of one node form a ring through NodeAction::next_. The node knows the last one, whose next is
// the first.

NodeAction* ActionManager::first(const Node* target) {
    const auto* last = static_cast<const NodeAction*>(target->actions_);
    return last ? last->next_ : nullptr;
}

NodeAction* ActionManager::next(const NodeAction* action, const Node* target) {
    return action == target->actions_ ? nullptr : action->next_;
}

ActionManager::~ActionManager() {
    for (size_t i = 0; i < entries_.size(); ++i)
        remove(entries_[i].action);
}

void ActionManager::add(NodeAction* action, Node* target, bool paused) {
    if (!action) // a maker that had nothing to go on
        return;
    const Ref<NodeAction> kept = action; // its own start may remove it
    remove(action);

    action->index_ = static_cast<uint32_t>(entries_.size());
    entries_.push_back({action, target, paused, true});
    action->retain();

    auto* last = static_cast<NodeAction*>(target->actions_);
    action->next_ = last ? last->next_ : action;
    if (last)
        last->next_ = action;
    target->actions_ = action;

    action->startWithTarget(target);
}

void ActionManager::remove(NodeAction* action) {
    if (!action || action->index_ == NodeAction::notListed)
        return;
    unlist(action);
    action->cancel();
    action->release();
}

void ActionManager::removeByTag(int tag, Node* target) {
    remove(getByTag(tag, target));
}

void ActionManager::removeAll(Node* target) {
    while (NodeAction* action = first(target))
        remove(action);
}

NodeAction* ActionManager::getByTag(int tag, const Node* target) const {
    NodeAction* action = first(target);
    while (action && action->getTag() != tag)
        action = next(action, target);
    return action;
}

unsigned ActionManager::count(const Node* target) const {
    unsigned result = 0;
    for (const NodeAction* action = first(target); action; action = next(action, target))
        ++result;
    return result;
}

void ActionManager::setPaused(Node* target, bool paused) {
    for (const NodeAction* action = first(target); action; action = next(action, target))
        entries_[action->index_].paused = paused;
}

void ActionManager::step(float dt) {
    const size_t count = entries_.size(); // what is started meanwhile waits for the next pass
    size_t kept = 0;
    for (size_t i = 0; i < entries_.size(); ++i) {
        if (i + 6 < entries_.size())
            fetch_early(entries_[i + 6].action);
        const Entry entry = entries_[i];
        if (!entry.action)
            continue;
        const size_t place = kept++;
        if (place != i) {
            entries_[place] = entry;
            entries_[i] = {};
            entry.action->index_ = static_cast<uint32_t>(place);
        }
        if (entry.paused || i >= count)
            continue;

        // Both may be dropped by what the action does.
        const Ref<NodeAction> action = entry.action;
        const Ref<Node> target = entry.target;
        entries_[place].fresh = false;
        const float left = action->stepOn(entry.target, entry.fresh ? 0 : dt);
        if (left < 0 || entries_[place].action != entry.action)
            continue;
        unlist(entry.action);
        action->stop();
        action->release();
    }
    entries_.resize(kept);
}

void ActionManager::unlist(NodeAction* action) {
    Entry& entry = entries_[action->index_];
    NodeAction* before = static_cast<NodeAction*>(entry.target->actions_);
    while (before->next_ != action)
        before = before->next_;
    before->next_ = action->next_;
    if (entry.target->actions_ == action)
        entry.target->actions_ = before == action ? nullptr : before;
    entry = {};
    action->index_ = NodeAction::notListed;
}

} // namespace qelvo::engine
