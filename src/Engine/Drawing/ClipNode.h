#pragma once

#include "Engine/Nodes/Node.h"

#include <vector>

namespace qelvo::engine {

/// Clips what is drawn while it lives to a box, within the clipping already in force.
class ClipScope {
public:
    /// `box` lies in the space that `toTarget` leads out of, as a node's `drawSpace().transform` does.
    ClipScope(const Rect& box, const Affine& toTarget);
    ~ClipScope();
    ClipScope(const ClipScope&) = delete;
    ClipScope& operator=(const ClipScope&) = delete;

    /// Nothing can be seen: drawing may be left out.
    bool empty() const { return empty_; }

private:
    Rect outer_;
    bool clipped_;
    bool empty_;
};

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
