/*
 * Draws nodes into a texture by way of a framebuffer. `begin` makes the framebuffer where the
 * present context has none yet, then turns the renderer to it; `end` goes back to the former
 * target, so the two must come in pairs. `alpha_at` takes the same path with a picture of one
 * pixel and reads that back.
 */
#include "Engine/Rendering/RenderTexture.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Rendering/InGL.h"
#include "Engine/Rendering/Renderer.h"

#include <GLES2/gl2.h>
#include <array>
#include <cmath>

namespace qelvo::engine {

bool RenderTexture::initWithWidthAndHeight(int width, int height, PixelFormat, unsigned) {
    if (!init() || width <= 0 || height <= 0)
        return false;
    setCascadeOpacityEnabled(true);
    texture_ = Ref<Texture>::adopt(new Texture(width, height));
    sprite_ = create<Sprite>(texture_.get());
    sprite_->setScaleY(-1);
    addChild(sprite_.get());
    return true;
}

RenderTexture::~RenderTexture() {
    if (framebuffer_ != 0 && glContext_ == Renderer::contextNumber())
        glDeleteFramebuffers(1, &framebuffer_);
}

void RenderTexture::begin(Color4F clearColor) {
    Renderer& renderer = Director::instance().renderer();
    if (renderer.hasGL() && glContext_ != Renderer::contextNumber()) {
        const InGL inGL;
        glContext_ = Renderer::contextNumber();
        texture_->bind();
        glGenFramebuffers(1, &framebuffer_);
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture_->glName(), 0);
    }
    // This flushes quads of the former target first. The framebuffer bound above doesn't catch
    // them, as drawing binds its own.
    renderer.beginTarget(framebuffer_, texture_->getWidth(), texture_->getHeight());
    renderer.clear(clearColor);
}

void RenderTexture::end() {
    Director::instance().renderer().endTarget();
}

void RenderTexture::visit() {
    if (!isVisible())
        return;
    enterSpace();
    sprite_->visit();
    leaveSpace();
}

uint8_t alpha_at(Node& node, Point point) {
    Renderer& renderer = Director::instance().renderer();
    if (!renderer.hasGL() || !node.isVisible())
        return 0;

    static RenderTexture* pixel = nullptr; // kept until the process ends
    if (!pixel) {
        pixel = create<RenderTexture>(1, 1);
        pixel->retain();
    }
    // Undoes the node's own transform and moves the point's pixel to the origin: (12.7, 3.2)
    // shifts by (-12, -3).
    const Space own(
        node.nodeToParentTransform().inverted().translated(-std::floor(point.x), -std::floor(point.y)));
    pixel->begin({0, 0, 0, 0});
    // Must follow `begin`, which resets the space. Only the address is kept, so `own` has to live
    // until `end`.
    renderer.setSpace(own);
    node.drawAlone();
    // Quads still waiting would be missing from the pixel read below.
    renderer.flush();
    std::array<uint8_t, 4> rgba{};
    {
        const InGL inGL;
        glReadPixels(0, 0, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
    }
    pixel->end();
    return rgba[3];
}

} // namespace qelvo::engine
