/*
 * Recolours a picture in its fragment shader by adding offsets to hue, saturation and lightness.
 * The setters store the offsets and make sure the shader is in place; drawHSL hands them over on
 * each draw, because sprites share one program. Lightness also decides the blend function, so its
 * setter does more than the others.
 */
#include "Core/Represent/ZqSprite.h"

#include "Core/Represent/Shaders.h"

namespace qelvo {

namespace {

// A grey pixel returns early from toHSL, since its d of 0 would be a divisor. When red is highest
// and blue exceeds green the hue comes out negative: (1, 0, 0.5) gives -0.5 / 6, about -0.08, and
// main adds 1 to make 0.92. The shader doesn't read the corner colours, so the sprite's own colour
// and opacity arrive as AddRed to AddAlpha.
constexpr const char* hslShader = R"(
precision mediump float;
varying vec2 v_texCoord;
uniform sampler2D u_texture;
uniform float AddHue, AddSat, AddLig, AddRed, AddGreen, AddBlue, AddAlpha;

vec3 toHSL(vec3 c) {
    float high = max(c.r, max(c.g, c.b)), low = min(c.r, min(c.g, c.b));
    float l = (high + low) / 2.0, d = high - low;
    if (d == 0.0)
        return vec3(0.0, 0.0, l);
    float s = l < 0.5 ? d / (high + low) : d / (2.0 - high - low);
    float h = c.r == high ? (c.g - c.b) / d : c.g == high ? 2.0 + (c.b - c.r) / d : 4.0 + (c.r - c.g) / d;
    return vec3(h / 6.0, s, l);
}

float channel(float p, float q, float h) {
    if (h < 0.0) h += 1.0;
    if (h > 1.0) h -= 1.0;
    if (6.0 * h < 1.0) return p + (q - p) * 6.0 * h;
    if (2.0 * h < 1.0) return q;
    if (3.0 * h < 2.0) return p + (q - p) * (2.0 / 3.0 - h) * 6.0;
    return p;
}

vec3 toRGB(vec3 hsl) {
    float h = hsl.x, s = hsl.y, l = hsl.z;
    float q = l < 0.5 ? l * (1.0 + s) : l + s - s * l;
    float p = 2.0 * l - q;
    return vec3(channel(p, q, h + 1.0 / 3.0), channel(p, q, h), channel(p, q, h - 1.0 / 3.0));
}

void main() {
    vec4 c = texture2D(u_texture, v_texCoord);
    vec3 hsl = toHSL(c.rgb) + vec3(AddHue, AddSat, AddLig);
    if (hsl.x < 0.0) hsl.x += 1.0;
    gl_FragColor = vec4(toRGB(clamp(hsl, 0.0, 1.0)), c.a) * vec4(AddRed, AddGreen, AddBlue, AddAlpha);
}
)";

float share(uint8_t value) {
    return static_cast<float>(value) / 255;
}

} // namespace

bool ZqSprite::initWithTexture(engine::Texture* texture, const engine::Rect& rect, bool rotated) {
    if (!Sprite::initWithTexture(texture, rect, rotated))
        return false;
    initHSL();
    return true;
}

void ZqSprite::initHSL() {
    setShaderProgram(kept_program("zqShader_PositionTextureSpriteHSL", hslShader));
}

void ZqSprite::setH(float offset) {
    // Installs the program again, so the offset takes effect even if another shader was set
    // meanwhile.
    initHSL();
    hue = offset;
}

void ZqSprite::setS(float offset) {
    initHSL();
    saturation = offset;
}

void ZqSprite::setL(float offset) {
    initHSL();
    // Must be stored before updateBlendFunc, which reads it.
    lightness = offset;
    updateBlendFunc();
}

void ZqSprite::setHSL(float newHue, float newSaturation, float newLightness) {
    setH(newHue);
    setS(newSaturation);
    setL(newLightness);
}

void ZqSprite::updateBlendFunc() {
    // Lightened, the transparent parts get a colour too, which only their alpha keeps from showing.
    setAutomaticBlendFunc(lightness > 0 ? engine::Blend::straight() : engine::Blend::premultiplied());
}

void ZqSprite::drawHSL() {
    engine::Program* program = getShaderProgram();
    if (!program || !getTexture())
        return;

    const engine::Color3 color = getDisplayedColor();
    program->set("AddHue", {hue});
    program->set("AddSat", {saturation});
    program->set("AddLig", {lightness});
    program->set("AddRed", {share(color.r)});
    program->set("AddGreen", {share(color.g)});
    program->set("AddBlue", {share(color.b)});
    program->set("AddAlpha", {share(getOpacity())});
    Sprite::draw();
}

} // namespace qelvo
