/*
 * Keeps a node's own colour and opacity apart from the displayed ones, which are its own scaled by
 * what the parent passes on. A change recomputes the node and then runs down the tree through the
 * children, as far as each node cascades. Children without colour are passed over, and their
 * subtrees with them.
 */
#include "Engine/Nodes/ColorNode.h"

namespace qelvo::engine {

namespace {

// 255 leaves the other value as it is; 200 under a parent's 128 gives 25600 / 255, rounded down to
// 100.
uint8_t share(uint8_t own, uint8_t parent) {
    return static_cast<uint8_t>(own * parent / 255);
}

} // namespace

void ColorNode::setColor(Color3 color) {
    color_ = color;
    const ColorNode* parent = color_node(getParent());
    updateDisplayedColor(parent ? parent->passedColor() : Color3{});
}

void ColorNode::setOpacity(uint8_t opacity) {
    opacity_ = opacity;
    const ColorNode* parent = color_node(getParent());
    updateDisplayedOpacity(parent ? parent->passedOpacity() : 255);
}

void ColorNode::setCascadeColorEnabled(bool enabled) {
    if (enabled == cascadeColor_)
        return;
    cascadeColor_ = enabled;
    // Also when switched off, since the children still show what was passed to them before.
    passColorOn();
}

void ColorNode::setCascadeOpacityEnabled(bool enabled) {
    if (enabled == cascadeOpacity_)
        return;
    cascadeOpacity_ = enabled;
    passOpacityOn();
}

void ColorNode::updateDisplayedColor(Color3 parent) {
    displayedColor_ = {share(color_.r, parent.r), share(color_.g, parent.g), share(color_.b, parent.b)};
    if (cascadeColor_)
        passColorOn();
}

void ColorNode::updateDisplayedOpacity(uint8_t parent) {
    displayedOpacity_ = share(opacity_, parent);
    if (cascadeOpacity_)
        passOpacityOn();
}

void ColorNode::passColorOn() {
    // By number, since an own class may rebuild its parts meanwhile.
    for (size_t i = 0; i < getChildren().size(); ++i)
        if (ColorNode* colored = color_node(getChildren()[i]))
            colored->updateDisplayedColor(passedColor());
}

void ColorNode::passOpacityOn() {
    for (size_t i = 0; i < getChildren().size(); ++i)
        if (ColorNode* colored = color_node(getChildren()[i]))
            colored->updateDisplayedOpacity(passedOpacity());
}

void ColorNode::setParent(Node* parent) {
    Node::setParent(parent);
    // A node taken out of its parent keeps its displayed values until it is added again or set
    // anew.
    if (!parent)
        return;
    const ColorNode* colored = color_node(parent);
    updateDisplayedColor(colored ? colored->passedColor() : Color3{});
    updateDisplayedOpacity(colored ? colored->passedOpacity() : 255);
}

} // namespace qelvo::engine
