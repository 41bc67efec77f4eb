#pragma once

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

/// A sprite whose colour runs from a start colour to an end colour along a vector; at first downwards.
class SpriteGradient : public engine::Sprite {
public:
    engine::Color4 getStartColor() const { return startColor; }
    void setStartColor(engine::Color4 color);
    engine::Color4 getEndColor() const { return endColor; }
    void setEndColor(engine::Color4 color);
    engine::Point getVector() const { return vector; }
    /// (0, 0) leaves the corners as they are.
    void setVector(engine::Point direction);

    void updateDisplayedColor(engine::Color3 parentColor) override;
    void updateDisplayedOpacity(uint8_t parentOpacity) override;
    void setOpacityModifyRGB(bool modify) override;

private:
    void updateColor();

    engine::Color4 startColor, endColor;
    engine::Point vector{0, -1};
};

} // namespace qelvo
