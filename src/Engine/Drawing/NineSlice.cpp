/*
 * Draws a picture as three by three quads, of which the corners keep their size while the rest
 * stretches. Changes of picture, size, insets or tint only mark the quads stale, and `pieces`
 * rebuilds them when they are next asked for. The size follows the picture until a content size is
 * set on the node itself.
 */
#include "Engine/Drawing/NineSlice.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"

namespace qelvo::engine {

namespace {

/// Where the pieces begin and end along one side. Edges that don't fit share what there is.
void cut(float (&cuts)[4], float length, float first, float last) {
    length = std::max(length, 0.f);
    const float edges = first + last;
    // Edges of 30 and 10 on a length of 20 shrink by half, which gives cuts at 0, 15, 15 and 20:
    // the middle vanishes and the edges keep their proportion.
    const float shrink = edges > length ? length / edges : 1;
    cuts[0] = 0;
    cuts[1] = first * shrink;
    cuts[2] = length - last * shrink;
    cuts[3] = length;
}

} // namespace

NineSlice::NineSlice() {
    setAnchorPoint({0.5f, 0.5f});
}

bool NineSlice::init(const std::string& path, const Rect& rect, const Rect& middle) {
    Texture* texture = Textures::instance().load(path);
    if (!texture)
        return false;
    const Rect all{0, 0, texture->getContentSize().width, texture->getContentSize().height};
    const auto frame = Ref<SpriteFrame>::adopt(new SpriteFrame(texture, rect.empty() ? all : rect));
    return init(frame.get(), middle);
}

bool NineSlice::init(SpriteFrame* frame, const Rect& middle) {
    if (!frame)
        return false;
    // Turns the growing part into distances from the edges: in a frame 100 wide, a middle at 30
    // with width 20 leaves 30 on the left and 50 on the right.
    if (!middle.empty()) {
        const Size size = frame->getRect().size();
        insets_ = Insets{middle.x, size.width - middle.maxX(), middle.y, size.height - middle.maxY()};
    }
    setSpriteFrame(frame);
    return true;
}

void NineSlice::setSpriteFrame(SpriteFrame* frame) {
    if (!frame)
        return;
    frame_ = frame;
    piecesDirty_ = true;
    // Calls the base version on purpose: the override would set `sizeSet_`, and later pictures
    // could no longer bring their own size.
    if (!sizeSet_)
        Node::setContentSize(frame->getRect().size());
}

void NineSlice::setInsets(const Insets& insets) {
    insets_ = insets;
    piecesDirty_ = true;
}

NineSlice::Insets NineSlice::getInsets() const {
    // The thirds are worked out on each call and not stored, so they fit a new picture too: 90 by
    // 60 gives 30 at the sides and 20 at top and bottom.
    if (insets_ || !frame_)
        return insets_.value_or(Insets{});
    const Size third = frame_->getRect().size() * (1 / 3.f);
    return {third.width, third.width, third.height, third.height};
}

void NineSlice::setContentSize(Size size) {
    Node::setContentSize(size);
    sizeSet_ = true;
    piecesDirty_ = true;
}

void NineSlice::updateDisplayedColor(Color3 parentColor) {
    ColorNode::updateDisplayedColor(parentColor);
    piecesDirty_ = true;
}

void NineSlice::updateDisplayedOpacity(uint8_t parentOpacity) {
    ColorNode::updateDisplayedOpacity(parentOpacity);
    piecesDirty_ = true;
}

std::span<const Quad> NineSlice::pieces() {
    if (!frame_)
        return {};
    if (piecesDirty_)
        updatePieces();
    return pieces_;
}

// Needs a frame; `pieces` checks for it before calling.
void NineSlice::updatePieces() {
    piecesDirty_ = false;
    const Insets insets = getInsets();
    const Rect& rect = frame_->getRect();
    const Size size = getContentSize(), texture = frame_->getTexture()->getContentSize();
    float across[4], down[4], pictureAcross[4], pictureDown[4];
    // The same insets cut the node and the picture. A picture 90 wide with insets of 30, drawn 200
    // wide, has its middle 30 pixels stretched over 140 points.
    cut(across, size.width, insets.left, insets.right);
    cut(down, size.height, insets.top, insets.bottom);
    cut(pictureAcross, rect.width, insets.left, insets.right);
    cut(pictureDown, rect.height, insets.top, insets.bottom);

    Color4 color{displayedColor_.r, displayedColor_.g, displayedColor_.b, displayedOpacity_};
    if (frame_->getTexture()->hasPremultipliedAlpha())
        color = premultiplied(color);

    const auto corner = [&](int column, int row) {
        const float x = pictureAcross[column], y = pictureDown[row];
        // A frame that is stored turned clockwise has its top at the right.
        const Point pixel =
            frame_->isRotated() ? Point{rect.x + rect.height - y, rect.y + x} : Point{rect.x + x, rect.y + y};
        // The cuts count down from the top, while the node's y runs upwards.
        return Vertex{across[column], size.height - down[row], 0, color, pixel.x / texture.width,
            pixel.y / texture.height};
    };
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            pieces_[row * 3 + column] = {{corner(column, row), corner(column, row + 1),
                corner(column + 1, row), corner(column + 1, row + 1)}};
}

void NineSlice::draw() {
    if (!frame_)
        return;
    Texture* texture = frame_->getTexture();
    // A blend that was set replaces this choice, but the vertex colours still follow the texture's
    // kind of alpha.
    const Blend automatic = texture->hasPremultipliedAlpha() ? Blend::premultiplied() : Blend::straight();
    Director::instance().renderer().draw(
        pieces(), drawSpace().transform, texture, blend_.value_or(automatic));
}

} // namespace qelvo::engine
