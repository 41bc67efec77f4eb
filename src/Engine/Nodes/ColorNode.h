#pragma once

#include "Engine/Nodes/Node.h"

namespace qelvo::engine {

/// A node with a colour and an opacity, which it may pass on to its children.
/// What shows is its own value × the parent's displayed value ÷ 255, the integer part.
/// A child that is no ColorNode ends the chain.
class ColorNode : public Node {
public:
    ColorNode() { hasColor_ = true; }

    Color3 getColor() const { return color_; }
    Color3 getDisplayedColor() const { return displayedColor_; }
    virtual void setColor(Color3 color);

    uint8_t getOpacity() const { return opacity_; }
    uint8_t getDisplayedOpacity() const { return displayedOpacity_; }
    virtual void setOpacity(uint8_t opacity);

    /// Both are off unless a class or its user switches them on.
    virtual void setCascadeColorEnabled(bool enabled);
    bool isCascadeOpacityEnabled() const { return cascadeOpacity_; }
    virtual void setCascadeOpacityEnabled(bool enabled);

    /// Whether the vertex colours are multiplied by the opacity, as premultiplied textures need.
    virtual bool isOpacityModifyRGB() const { return opacityModifiesColor_; }
    virtual void setOpacityModifyRGB(bool modify) { opacityModifiesColor_ = modify; }

    /// The parent's displayed value has changed.
    virtual void updateDisplayedColor(Color3 parentColor);
    virtual void updateDisplayedOpacity(uint8_t parentOpacity);

    /// Under a parent that passes its values on, they count at once.
    void setParent(Node* parent) override;

protected:
    Color3 color_, displayedColor_;
    uint8_t opacity_ = 255, displayedOpacity_ = 255;
    bool cascadeColor_ = false, cascadeOpacity_ = false;
    bool opacityModifiesColor_ = false;

private:
    Color3 passedColor() const { return cascadeColor_ ? displayedColor_ : Color3{}; }
    uint8_t passedOpacity() const { return cascadeOpacity_ ? displayedOpacity_ : 255; }
    void passColorOn();
    void passOpacityOn();
};

/// The node as one with a colour, or null. Much quicker than a cast.
inline ColorNode* color_node(Node* node) {
    return node && node->hasColor_ ? static_cast<ColorNode*>(node) : nullptr;
}

} // namespace qelvo::engine
