/*
 * Combines the group's opacity with that from above, then either leaves the rest to the base class
 * or walks the whole subtree itself, depending on `reachesAll`.
 */
#include "Logic/UI/Layers/UINodeRGBA.h"

namespace qelvo {

namespace {

void pass_on(engine::Node& parent, uint8_t opacity) {
    for (engine::Node* child : parent.getChildren()) {
        engine::ColorNode* colored = engine::color_node(child);
        if (colored) {
            // The child hands on only what this function gives it.
            const bool cascades = colored->isCascadeOpacityEnabled();
            colored->setCascadeOpacityEnabled(false);
            colored->updateDisplayedOpacity(opacity);
            colored->setCascadeOpacityEnabled(cascades);
        }
        // A node without colour hands the opacity down unchanged, a coloured one its own result,
        // so the opacities multiply along the way.
        pass_on(*child, colored ? colored->getDisplayedOpacity() : opacity);
    }
}

} // namespace

bool UINodeRGBA::init() {
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    return true;
}

void UINodeRGBA::updateDisplayedOpacity(uint8_t parentOpacity) {
    if (!reachesAll)
        return ColorNode::updateDisplayedOpacity(parentOpacity);
    // Reckoned as int, so the product doesn't overflow: 128 from above and 128 of its own give 64.
    displayedOpacity_ = static_cast<uint8_t>(parentOpacity * getOpacity() / 255);
    pass_on(*this, displayedOpacity_);
}

} // namespace qelvo
