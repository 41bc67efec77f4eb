#include "Engine/Drawing/ClipNode.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"

namespace qelvo::engine {

ClipScope::ClipScope(const Rect& box, const Affine& toTarget) {
    Renderer& renderer = Director::instance().renderer();
    Rect clip = toTarget.apply(box);
    clipped_ = renderer.isScissorEnabled();
    if (clipped_) {
        outer_ = renderer.getScissor();
        clip = clip.intersection(outer_);
    }
    empty_ = clip.empty();
    renderer.setScissor(clip);
}

ClipScope::~ClipScope() {
    Renderer& renderer = Director::instance().renderer();
    if (clipped_)
        renderer.setScissor(outer_);
    else
        renderer.disableScissor();
}

void ClipNode::setStencil(std::vector<Rect> rectangles) {
    stencil_ = std::move(rectangles);
    hasStencil_ = true;
}

void ClipNode::removeStencil() {
    hasStencil_ = false;
}

void ClipNode::visit() {
    if (!isVisible())
        return;
    enterSpace();
    const Rect box{0, 0, getContentSize().width, getContentSize().height};
    for (const Rect& rect : hasStencil_ ? std::span<const Rect>(stencil_) : std::span<const Rect>(&box, 1)) {
        const ClipScope clip(rect, drawSpace().transform);
        if (!clip.empty())
            visitChildren();
    }
    leaveSpace();
}

} // namespace qelvo::engine
