/*
 * Keeps a title size for each state and applies the fitting one at every layout. needsLayout looks
 * up the present state, falls back to the normal one and then lets the base class place the title.
 * The loader fills in the sizes.
 */
#include "Logic/UI/Ctrl/UIButtonShadow.h"

#include "Engine/Drawing/LabelTTF.h"

namespace qelvo {

void UIButtonShadow::setTitleTTFSizeForState(float size, int state) {
    titleSizes[state] = size;
    needsLayout();
}

void UIButtonShadow::needsLayout() {
    // A disabled button counts as stateDisabled, whatever getState says. With 24 for normal and 20
    // for disabled, a highlighted one gets 24.
    auto size = titleSizes.find(isEnabled() ? getState() : stateDisabled);
    if (size == titleSizes.end())
        size = titleSizes.find(stateNormal);
    // Without any size stored, the title keeps the one it has.
    if (size != titleSizes.end())
        setTitleTTFSize(size->second);
    UIControlButton::needsLayout();
}

void UIButtonShadowPropertyLoader::onHandlePropTypeFloatScale(
    engine::Node* node, std::string_view name, float value) {
    auto& button = static_cast<UIButtonShadow&>(*node);
    if (name == "titleTTFSize|1") {
        button.setTitleTTFSizeForState(value, UIButtonShadow::stateNormal);
        button.getTitleLabel()->enableShadow({1.5f, -1.5f});
    } else if (name == "titleTTFSize|2") {
        button.setTitleTTFSizeForState(value, UIButtonShadow::stateHighlighted);
    } else if (name == "titleTTFSize|3") {
        button.setTitleTTFSizeForState(value, UIButtonShadow::stateDisabled);
    } else {
        UIControlButtonLoader::onHandlePropTypeFloatScale(node, name, value);
    }
}

} // namespace qelvo
