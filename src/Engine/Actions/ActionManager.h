#pragma once

#include <memory>

namespace qelvo::engine {

class Action;
class Node;

/// Runs the actions of all nodes. Keeps no reference to the nodes, but each lives until its own call returns.
class ActionManager {
public:
    ActionManager();
    ~ActionManager();

    void add(Action* action, Node* target, bool paused);
    void remove(Action* action);
    void removeByTag(int tag, Node* target);
    void removeAll(Node* target);
    Action* getByTag(int tag, const Node* target) const;
    /// Those stopped in this very step no longer count.
    unsigned count(const Node* target) const;

    void pause(Node* target);
    void resume(Node* target);

    void step(float dt);

private:
    struct Impl;
    std::unique_ptr<Impl> impl_;
};

} // namespace qelvo::engine
