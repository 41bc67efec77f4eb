#pragma once

#include "Engine/Drawing/Sprite.h"

namespace qelvo {

/// A sprite whose hue, saturation and lightness can be shifted, so that one picture serves in many colours.
/// Each offset is added to a value from 0 to 1: `setS(-1)` makes the picture grey.
class ZqSprite : public engine::Sprite {
public:
    /// Autoreleased; null when there is no such picture. `engine::create<ZqSprite>()` makes an empty one.
    static ZqSprite* create(const std::string& file) { return engine::create<ZqSprite>(file); }

    using Sprite::initWithTexture;
    bool initWithTexture(engine::Texture* texture, const engine::Rect& rect, bool rotated) override;

    void setH(float offset);
    void setS(float offset);
    float getS() const { return saturation; }
    void setL(float offset);
    void setHSL(float hue, float saturation, float lightness);

    void draw() override { drawHSL(); }

protected:
    void updateBlendFunc() override;

private:
    void initHSL();
    void drawHSL();

    float hue = 0, saturation = 0, lightness = 0;
};

} // namespace qelvo
