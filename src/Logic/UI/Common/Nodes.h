#pragma once

#include "Engine/Base/Geometry.h"

#include <initializer_list>
#include <limits>

namespace qelvo::engine {
class Node;
class ScrollView;
} // namespace qelvo::engine

/// Small things that windows and controls do with their parts.
namespace qelvo {

/// The middle of the node's box, in its own space: where a child stands centred.
engine::Point middle_of(const engine::Node& node);

/// For a side of a room that doesn't count.
inline constexpr float anyLength = std::numeric_limits<float>::infinity();
/// Scales the node down as far as the room asks for, and never up.
void shrink_to_fit(engine::Node& node, engine::Size room);

/// For the board behind a list, hung by its upper edge: as high as the rows, and at most as the list, with a
/// margin above and below. Layouts may do without one.
void fit_to_rows(engine::Node* board, const engine::ScrollView& list, float margin);

void set_visible(std::initializer_list<engine::Node*> nodes, bool visible);
void hide_children(const engine::Node& parent);
/// Nothing happens without a child of this tag.
void show_child(const engine::Node& parent, int tag, bool visible);

/// Takes a node off its parent and empties the pointer to it, which may be plain or counting, and null.
template<class Pointer> void discard(Pointer& node) {
    if (node)
        node->removeFromParent();
    node = nullptr;
}

} // namespace qelvo
