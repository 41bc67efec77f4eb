/*
 * Clips the children to the node's box, with the clip made in the space that `enterSpace` opens
 * and ended before `leaveSpace` closes it.
 */
#include "Logic/UI/Layers/UIClipNode.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/ClipNode.h"
#include "Engine/Rendering/Renderer.h"

#include <optional>

namespace qelvo {

void UIClipNode::visit() {
    if (!isVisible())
        return;
    enterSpace();
    const engine::Rect box{0, 0, getContentSize().width, getContentSize().height};
    const engine::Affine& toTarget = drawSpace().transform;
    const engine::Renderer& renderer = engine::Director::instance().renderer();

    // Stays empty if the box lies wholly outside the scissor in force; the children are visited
    // even then.
    std::optional<engine::ClipScope> clip;
    if (!renderer.isScissorEnabled() || renderer.getScissor().intersects(toTarget.apply(box)))
        clip.emplace(box, toTarget);
    visitChildren();
    clip.reset();
    leaveSpace();
}

} // namespace qelvo
