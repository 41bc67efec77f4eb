/*
 * Draws a sprite through a shader that recolours marked pixels. Before each draw it also positions
 * the attached particle system by the frame then shown, so both follow a change of frame, flip or
 * scale.
 */
#include "Core/Represent/TintSprite.h"

#include "Core/Represent/Shaders.h"
#include "Engine/Drawing/ParticleSystem.h"

namespace qelvo {

using engine::Point;

namespace {

// The window from 237.5 to 238.5 picks out alpha 238 despite float rounding. Adding 16 makes it
// 254, nearly opaque, before the tint is multiplied in.
constexpr const char* tintShader = R"(
precision mediump float;
varying vec4 v_fragmentColor;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform vec4 u_tint_color;
uniform float u_should_tint;

void main() {
    vec4 c = texture2D(u_texture, v_texCoord);
    if (u_should_tint == 1.0 && c.a >= 237.5 / 255.0 && c.a <= 238.5 / 255.0) {
        c.a += 16.0 / 255.0;
        c *= u_tint_color;
    }
    gl_FragColor = c * v_fragmentColor;
}
)";

} // namespace

bool TintSprite::initWithTexture(engine::Texture* texture, const engine::Rect& rect, bool rotated) {
    if (!Sprite::initWithTexture(texture, rect, rotated))
        return false;
    setShaderProgram(kept_program("zqShader_PositionTextureColorTint", tintShader));
    return true;
}

void TintSprite::setTintColor(engine::Color4 color) {
    const auto share = [](uint8_t value) { return static_cast<float>(value) / 255; };
    tintColor = {share(color.r), share(color.g), share(color.b), share(color.a)};
}

engine::Rect TintSprite::getFrameRect() const {
    const engine::SpriteFrame* frame = displayFrame();
    if (!frame)
        return {};

    const auto [width, height] = frame->getRect().size();
    // The offset points to the middle of the box, so half the size comes off: offset 10 and width
    // 40 give a left edge of -10.
    const engine::Rect box{
        frame->getOffset().x - width / 2, frame->getOffset().y - height / 2, width, height};
    return engine::Affine().scaled(isFlipX() ? -getScaleX() : getScaleX(), getScaleY()).apply(box);
}

void TintSprite::adjustParticleEffect() {
    const engine::SpriteFrame* frame = displayFrame();
    if (!particles || !frame)
        return;

    const auto [width, height] = frame->getRect().size();
    // With frame offset 10, width 40 and a share of 0.5, x is 10 + 20 = 30. Flipped at scale 2 it
    // becomes -60.
    const Point place = frame->getOffset() + Point{width * particleOffset.x, height * particleOffset.y};
    particles->setPosition(place.x * (isFlipX() ? -getScaleX() : getScaleX()),
        place.y * (isFlipY() ? -getScaleY() : getScaleY()));
}

void TintSprite::draw() {
    adjustParticleEffect();
    if (engine::Program* program = getShaderProgram()) {
        // Sprites share the program kept under the key, so each must set its own values again
        // before drawing.
        program->set("u_tint_color", {tintColor.r, tintColor.g, tintColor.b, tintColor.a});
        program->set("u_should_tint", {shouldTint ? 1.f : 0.f});
    }
    Sprite::draw();
}

} // namespace qelvo
