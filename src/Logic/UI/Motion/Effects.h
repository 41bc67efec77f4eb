#pragma once

namespace qelvo::engine {
class Action;
class Node;
} // namespace qelvo::engine

namespace qelvo {

/// Starts a glow, a pulse or a spin that goes on for ever, in place of the one that the node still has.
/// Belongs into the owner's `onEnter`: hiding a window drops all actions in it.
void run_endless(engine::Node* node, engine::Action* action);

} // namespace qelvo
