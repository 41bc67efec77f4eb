#pragma once

#include <cstdint>
#include <vector>

namespace qelvo::engine {

class NodeAction;
class Node;

/// Runs the actions of all nodes in the order in which they were started.
/// Keeps no reference to the nodes, but each lives until its own call returns.
class ActionManager {
public:
    ActionManager() = default;
    ActionManager(const ActionManager&) = delete;
    ActionManager& operator=(const ActionManager&) = delete;
    ~ActionManager();

    /// Starts it at once; its first step comes in the next pass and counts 0 seconds.
    /// An action that is running already begins anew.
    void add(NodeAction* action, Node* target, bool paused);
    void remove(NodeAction* action);
    void removeByTag(int tag, Node* target);
    void removeAll(Node* target);
    /// The one started first, or null.
    NodeAction* getByTag(int tag, const Node* target) const;
    /// Those stopped in this very step no longer count.
    unsigned count(const Node* target) const;

    void pause(Node* target) { setPaused(target, true); }
    void resume(Node* target) { setPaused(target, false); }

    /// One pass over all actions.
    void step(float dt);

private:
    struct Entry {
        NodeAction* action = nullptr; // null once removed
        Node* target = nullptr;
        bool paused = false;
        bool fresh = true;
    };

    static NodeAction* first(const Node* target);
    static NodeAction* next(const NodeAction* action, const Node* target);
    void setPaused(Node* target, bool paused);
    void unlist(NodeAction* action);

    std::vector<Entry> entries_;
};

} // namespace qelvo::engine
