#pragma once

#include "Engine/Base/Geometry.h"
#include "Logic/UI/UIWndBase.h"

#include <functional>
#include <string>

namespace qelvo {

/// A button with a price in diamonds. It shrinks as a whole while it is pressed.
class UIDiamondButton : public UIWndBase {
public:
    UIDiamondButton();

    /// A text, or "@Str{KEY}" for a text of the string table.
    void setTitle(const std::string& text);
    void setTextColor(engine::Color3 color);
    void setCost(int diamonds);
    void setCostColor(engine::Color3 color);
    /// A disabled button is grey and runs `disableHandle` when it is clicked.
    void setEnabled(bool enabled, std::function<void()> disableHandle);
    void setOnClicked(std::function<void()> handler) { clickHandler = std::move(handler); }

    void onLoaded() override;

private:
    void onClicked(engine::Control* sender, unsigned event);

    UIControlButton* button = nullptr;
    engine::LabelTTF* lblCost = nullptr;
    std::function<void()> clickHandler;
};

} // namespace qelvo
