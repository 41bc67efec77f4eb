/*
 * Keeps a textured quad ready so that drawing only has to hand it to the renderer. Every change of
 * picture ends in show(), which swaps the frame, takes texture and content size from it and has
 * the corners computed anew; a different texture also chooses the blending again. Corner positions
 * and texture coordinates come from updateCorners(), corner colours from updateColors(), each run
 * by the setters that touch what it reads.
 */
#include "Engine/Drawing/Sprite.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/SpriteFrameCache.h"
#include "Engine/Textures/Textures.h"

#include <utility>

namespace qelvo::engine {

namespace {

Rect whole(const Texture& texture) {
    const auto [width, height] = texture.getContentSize();
    return {0, 0, width, height};
}

} // namespace

Sprite::Sprite() {
    setAnchorPoint({0.5f, 0.5f});
    opacityModifiesColor_ = true;
}

bool Sprite::init() {
    return initWithTexture(nullptr, {}, false);
}

bool Sprite::initWithFile(const std::string& path) {
    Texture* texture = Textures::instance().load(path);
    return texture && initWithTexture(texture);
}

bool Sprite::initWithSpriteFrame(SpriteFrame* frame) {
    if (!frame || !initWithTexture(frame->getTexture(), frame->getRect(), frame->isRotated()))
        return false;
    // initWithTexture() has made a plain frame from texture, rectangle and rotation alone. The
    // given frame now takes its place and brings its offset and original size along.
    setDisplayFrame(frame);
    return true;
}

bool Sprite::initWithSpriteFrameName(const std::string& name) {
    return initWithSpriteFrame(SpriteFrameCache::instance().find(name));
}

bool Sprite::initWithTexture(Texture* texture) {
    return texture && initWithTexture(texture, whole(*texture), false);
}

bool Sprite::initWithTexture(Texture* texture, const Rect& rect, bool rotated) {
    show(texture ? Ref<SpriteFrame>::adopt(new SpriteFrame(texture, rect, rotated)) : nullptr);
    return true;
}

void Sprite::setTexture(Texture* texture) {
    if (texture == getTexture())
        return;
    // Without a frame the rectangle is empty too, so a first texture shows whole. Null makes a
    // frame without a texture that still holds the rectangle, ready for the next texture.
    if (texture && getTextureRect().empty())
        show(Ref<SpriteFrame>::adopt(new SpriteFrame(texture, whole(*texture))));
    else if (frame_)
        show(Ref<SpriteFrame>::adopt(new SpriteFrame(texture, frame_->getRect(), frame_->isRotated(),
            frame_->getOffset(), frame_->getOriginalSize())));
}

void Sprite::setTextureRect(const Rect& rect, bool rotated, Size originalSize) {
    show(Ref<SpriteFrame>::adopt(new SpriteFrame(getTexture(), rect, rotated, {}, originalSize)));
}

void Sprite::setDisplayFrame(SpriteFrame* frame) {
    if (frame && frame != frame_.get())
        show(frame);
}

void Sprite::show(Ref<SpriteFrame> frame) {
    const Ref<Texture> before = texture_;
    frame_ = std::move(frame);
    // Must follow the frame at once, as it is a plain pointer to what the frame holds, and
    // updateCorners() reads both.
    texture_ = frame_ ? frame_->getTexture() : nullptr;
    setContentSize(frame_ ? frame_->getOriginalSize() : Size{});
    updateCorners();
    // Another rectangle of the same texture needs no new blending.
    if (before != texture_)
        updateBlendFunc();
}

void Sprite::setFlipX(bool flip) {
    flipX_ = flip;
    updateCorners();
}

void Sprite::setFlipY(bool flip) {
    flipY_ = flip;
    updateCorners();
}

void Sprite::setBlendFunc(Blend blend) {
    blend_ = blend;
    blendSet_ = true;
}

void Sprite::setAutomaticBlendFunc(Blend blend) {
    if (!blendSet_)
        blend_ = blend;
}

void Sprite::updateBlendFunc() {
    const bool premultiplied = !getTexture() || getTexture()->hasPremultipliedAlpha();
    setAutomaticBlendFunc(premultiplied ? Blend::premultiplied() : Blend::straight());
    // Follows the texture even when a caller has set the blending, because the corner colours must
    // be multiplied by their opacity just as the texture's are.
    setOpacityModifyRGB(premultiplied);
}

void Sprite::draw() {
    // Own blend functions and programs can make something of a transparent picture.
    const bool invisible = displayedOpacity_ == 0 && !blendSet_ && !program_;
    if (getTexture() && !invisible)
        Director::instance().renderer().draw(
            {&quad_, 1}, drawSpace().transform, getTexture(), blend_, program_.get());
}

void Sprite::updateDisplayedColor(Color3 parentColor) {
    ColorNode::updateDisplayedColor(parentColor);
    updateColors();
}

void Sprite::updateDisplayedOpacity(uint8_t parentOpacity) {
    ColorNode::updateDisplayedOpacity(parentOpacity);
    updateColors();
}

void Sprite::setOpacityModifyRGB(bool modify) {
    ColorNode::setOpacityModifyRGB(modify);
    updateColors();
}

void Sprite::updateCorners() {
    // No frame to read and no size to divide by. Flips set meanwhile stay in their flags and count
    // once show() brings a texture.
    if (!getTexture())
        return;
    auto& [upperLeft, lowerLeft, upperRight, lowerRight] = quad_.corners;

    const Rect& rect = frame_->getRect();
    const Size whole = frame_->getOriginalSize();
    const Point offset = frame_->getOffset();
    // The rectangle may be a trimmed part of the original picture, its offset measured from centre
    // to centre. With an original width of 100, a rectangle 60 wide and an offset of 5, left is 20
    // + 5 = 25; flipped it is 20 - 5 = 15, the mirror image within the same 100.
    const float left = (whole.width - rect.width) / 2 + (flipX_ ? -offset.x : offset.x);
    const float bottom = (whole.height - rect.height) / 2 + (flipY_ ? -offset.y : offset.y);
    upperLeft.x = lowerLeft.x = left;
    upperRight.x = lowerRight.x = left + rect.width;
    lowerLeft.y = lowerRight.y = bottom;
    upperLeft.y = upperRight.y = bottom + rect.height;

    const Size texture = getTexture()->getContentSize();
    const auto place = [&](Vertex& corner, float x, float y) {
        corner.u = x / texture.width;
        corner.v = y / texture.height;
    };
    // `rect` keeps the upright width and height, so in the texture they change places: 30 by 50 at
    // (10, 20) covers x 10 to 60 and y 20 to 50, with the upper left corner at (60, 20).
    if (frame_->isRotated()) { // the upright picture's left edge is the upper one in the texture
        place(upperLeft, rect.x + rect.height, rect.y);
        place(lowerLeft, rect.x, rect.y);
        place(upperRight, rect.x + rect.height, rect.y + rect.width);
        place(lowerRight, rect.x, rect.y + rect.width);
    } else {
        place(upperLeft, rect.x, rect.y);
        place(lowerLeft, rect.x, rect.maxY());
        place(upperRight, rect.maxX(), rect.y);
        place(lowerRight, rect.maxX(), rect.maxY());
    }

    const auto swap = [](Vertex& a, Vertex& b) {
        std::swap(a.u, b.u);
        std::swap(a.v, b.v);
    };
    // Only texture coordinates change sides, whole pairs at a time, which also suits rotated
    // frames. The positions already have their mirrored offset.
    if (flipX_) {
        swap(upperLeft, upperRight);
        swap(lowerLeft, lowerRight);
    }
    if (flipY_) {
        swap(upperLeft, lowerLeft);
        swap(upperRight, lowerRight);
    }
}

void Sprite::updateColors() {
    Color4 color{displayedColor_.r, displayedColor_.g, displayedColor_.b, displayedOpacity_};
    if (opacityModifiesColor_)
        color = premultiplied(color);
    for (Vertex& corner : quad_.corners)
        corner.color = color;
}

} // namespace qelvo::engine
