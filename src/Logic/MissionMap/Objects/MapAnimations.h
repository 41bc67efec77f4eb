#pragma once

namespace qelvo::engine {
class NodeAction;
} // namespace qelvo::engine

/// Animations by id, autoreleased like all other actions, so that they fit into a sequence.
namespace qelvo {

engine::NodeAction* play_once(int animationId);
/// The tag is what stops it.
engine::NodeAction* play_for_ever(int animationId, int tag = -1);

} // namespace qelvo
