/*
 * Fills the node's content rectangle with a single colour. The colour given to `init` is split
 * into the node's colour and opacity, and `draw` joins their displayed values again.
 */
#include "Engine/Nodes/ColorLayer.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"

namespace qelvo::engine {

bool ColorLayer::init(Color4 color) {
    return init(color, Director::instance().getWinSize());
}

bool ColorLayer::init(Color4 color, Size size) {
    if (!Layer::init())
        return false;
    setCascadeOpacityEnabled(false);
    setContentSize(size);
    setColor({color.r, color.g, color.b});
    setOpacity(color.a);
    return true;
}

void ColorLayer::draw() {
    if (getDisplayedOpacity() == 0)
        return;
    const auto [r, g, b] = getDisplayedColor();
    // Multiplied by its opacity here because the blend mode below expects that: half transparent
    // white becomes half grey.
    const Color4 color = premultiplied({r, g, b, getDisplayedOpacity()});
    const auto [width, height] = getContentSize();
    const Quad quad{
        {{0, height, 0, color}, {0, 0, 0, color}, {width, height, 0, color}, {width, 0, 0, color}}};
    Director::instance().renderer().draw({&quad, 1}, drawSpace().transform, nullptr, Blend::premultiplied());
}

} // namespace qelvo::engine
