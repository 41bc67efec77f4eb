#pragma once

#include "Engine/Base/Geometry.h"

#include <string_view>

namespace qelvo::engine {
class Node;
}

namespace desktop {

/// The visible node that a window knows by this name: as its member, or as the control that calls the handler
/// of this name. The topmost window that has one counts. Null when there is none.
qelvo::engine::Node* find_node(std::string_view name);

/// Its middle in pixels of the surface, y down: where a finger hits it.
qelvo::engine::Point middle_of(const qelvo::engine::Node& node);

} // namespace desktop
