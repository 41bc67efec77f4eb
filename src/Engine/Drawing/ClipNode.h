#pragma once

#include "Engine/Nodes/Node.h"

#include <vector>

namespace qelvo::engine {

/// Shows its children only inside its own box, or inside the rectangles of its stencil.
class ClipNode : public Node {
public:
    /// In the node's own space, not overlapping. An empty stencil shows nothing.
    void setStencil(std::vector<Rect> rectangles);
    /// Back to the own box.
    void removeStencil();

    void visit() override;

private:
    std::vector<Rect> stencil_;
    bool hasStencil_ = false;
};

} // namespace qelvo::engine
