#pragma once

#include "Foundation/Subscriptions.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace qelvo::engine {
class Node;
} // namespace qelvo::engine

namespace qelvo {

class FunctionInfo;

/// Parts of the game that open as the player gets on, by level or by the server's word. Their buttons wear a
/// lock until then; the lock blinks once it is open, and goes with the first tap.
class FunctionManager {
public:
    void init();

    /// False for unknown functions too.
    bool isFunctionLocked(int functionId) const;
    /// `silent` takes the locks away without telling the player.
    void unlockFunction(int functionId, bool silent);
    /// Open locks blink again after their window was hidden.
    void resumeActions();

private:
    using Entry = std::shared_ptr<FunctionInfo>;

    void load();
    /// The locks on a window's buttons; none for another node.
    std::vector<Entry> entriesOf(engine::Node* window) const;
    /// Those that the character's level has reached.
    std::vector<int> functionsInReach() const;
    void onLogin();
    void onClick(Entry entry);
    /// Takes the marks off the function's buttons and forgets it.
    void release(int functionId);

    std::map<int, std::vector<Entry>> locks; // by function, one entry for each button
    Subscriptions subscriptions, heroSubscriptions;
};

} // namespace qelvo
