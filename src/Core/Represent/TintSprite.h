#pragma once

#include "Engine/Drawing/Sprite.h"

#include <memory>

namespace qelvo::engine {
class ParticleSystem;
} // namespace qelvo::engine

namespace qelvo {

/// The sprite of a pet. Pixels that the artist has marked with alpha 238 take its tint colour, and a particle
/// system can be pinned to a place of whatever frame it shows.
class TintSprite : public engine::Sprite {
public:
    using Sprite::initWithTexture;
    bool initWithTexture(engine::Texture* texture, const engine::Rect& rect, bool rotated) override;

    void setTintColor(engine::Color4F color) { tintColor = color; }
    void setTintColor(engine::Color4 color);
    void setShouldTintColor(bool on) { shouldTint = on; }

    /// The system must be a sibling of the sprite: it is only moved, not added anywhere.
    void setParticleEffect(std::shared_ptr<engine::ParticleSystem> system) { particles = std::move(system); }
    /// From the middle of the frame, as a share of its size.
    void setParticleEffectOffset(engine::Point offset) { particleOffset = offset; }

    /// The box of the picture without its transparent border, around the sprite's position.
    engine::Rect getFrameRect() const;

    void draw() override;

private:
    void adjustParticleEffect();

    engine::Color4F tintColor{1, 0, 0, 1};
    bool shouldTint = true;
    std::shared_ptr<engine::ParticleSystem> particles;
    engine::Point particleOffset;
};

} // namespace qelvo
