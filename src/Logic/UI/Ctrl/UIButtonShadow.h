#pragma once

#include "Logic/UI/Ctrl/UIControlButton.h"

#include <map>

namespace qelvo {

/// A button whose title has a shadow, and may have another size in each state. Layout files don't name it.
class UIButtonShadow : public UIControlButton {
public:
    static constexpr int stateDisabled = 4;

    /// A state without a size takes that of the normal one.
    void setTitleTTFSizeForState(float size, int state);

    void needsLayout() override;

private:
    std::map<int, float> titleSizes; // by state
};

/// Takes the title's size for all three states.
class UIButtonShadowPropertyLoader : public UIControlButtonLoader {
public:
    void onHandlePropTypeFloatScale(engine::Node* node, std::string_view name, float value) override;
};

using UIButtonShadowLoader = engine::LoaderOf<UIButtonShadow, UIButtonShadowPropertyLoader>;

} // namespace qelvo
