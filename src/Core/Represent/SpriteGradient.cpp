/*
 * Colours the four corners of the sprite's quad, so that drawing blends them into a gradient. Each
 * setter and override ends in updateColor, which works the corners out afresh from the stored
 * state. The overrides call Sprite first, because updateColor reads the displayed colour, the
 * opacity and the modify flag.
 */
#include "Core/Represent/SpriteGradient.h"

#include <numbers>

namespace qelvo {

using engine::Color4;
using engine::Point;

void SpriteGradient::setStartColor(Color4 color) {
    startColor = color;
    updateColor();
}

void SpriteGradient::setEndColor(Color4 color) {
    endColor = color;
    updateColor();
}

void SpriteGradient::setVector(Point direction) {
    vector = direction;
    updateColor();
}

void SpriteGradient::updateDisplayedColor(engine::Color3 parentColor) {
    Sprite::updateDisplayedColor(parentColor);
    updateColor();
}

void SpriteGradient::updateDisplayedOpacity(uint8_t parentOpacity) {
    Sprite::updateDisplayedOpacity(parentOpacity);
    updateColor();
}

void SpriteGradient::setOpacityModifyRGB(bool modify) {
    Sprite::setOpacityModifyRGB(modify);
    updateColor();
}

void SpriteGradient::updateColor() {
    const float length = vector.length();
    // A zero vector has no direction, and dividing by its length would fail.
    if (length == 0)
        return;

    constexpr float diagonal = std::numbers::sqrt2_v<float>;
    constexpr Point corners[] = {{-1, 1}, {-1, -1}, {1, 1}, {1, -1}}; // as in the quad
    const Point along = vector / length;
    const Color4 own{displayedColor_.r, displayedColor_.g, displayedColor_.b, displayedOpacity_};

    for (size_t i = 0; i < std::size(corners); ++i) {
        // The start colour's share. For (0, -1) it is about 0.85 at the top corners and 0.15 at
        // the bottom; only a vector along a diagonal reaches 1 and 0.
        const float weight = (diagonal - along.x * corners[i].x - along.y * corners[i].y) / (2 * diagonal);
        const auto mix = [&](uint8_t Color4::*channel) {
            const int start = own.*channel * startColor.*channel / 255;
            const int end = own.*channel * endColor.*channel / 255;
            return static_cast<uint8_t>(static_cast<float>(end) + static_cast<float>(start - end) * weight);
        };
        const Color4 color{mix(&Color4::r), mix(&Color4::g), mix(&Color4::b), mix(&Color4::a)};
        quad().corners[i].color = isOpacityModifyRGB() ? engine::premultiplied(color) : color;
    }
}

} // namespace qelvo
