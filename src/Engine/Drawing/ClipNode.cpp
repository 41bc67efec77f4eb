/*
 * Decides on each visit whether the children are clipped by the stencil or by the default box.
 */
#include "Engine/Drawing/ClipNode.h"

namespace qelvo::engine {

void ClipNode::setStencil(std::vector<Rect> rectangles) {
    stencil_ = std::move(rectangles);
    // Kept apart from the list, because an empty stencil still counts.
    hasStencil_ = true;
}

void ClipNode::removeStencil() {
    hasStencil_ = false;
}

void ClipNode::visit() {
    if (hasStencil_)
        visitClipped(stencil_);
    else
        visitClipped();
}

} // namespace qelvo::engine
