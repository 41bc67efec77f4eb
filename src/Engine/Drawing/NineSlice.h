#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Engine/Rendering/Blend.h"
#include "Engine/Rendering/Quad.h"
#include "Engine/Textures/SpriteFrame.h"

#include <optional>
#include <string>

namespace qelvo::engine {

/// A picture that grows in the middle and keeps its corners, for frames, bars and bubbles.
/// A new picture keeps the size and the insets that were set.
class NineSlice : public ColorNode {
public:
    /// What keeps its size at each edge of the picture.
    struct Insets {
        float left = 0, right = 0, top = 0, bottom = 0;
    };

    NineSlice();
    bool init() override { return true; }
    /// `rect` is the part of the file to show, all of it when empty. `middle` is what grows, within `rect`;
    /// both with y down. Without `middle` the middle third grows.
    bool init(const std::string& path, const Rect& rect = {}, const Rect& middle = {});
    bool init(SpriteFrame* frame, const Rect& middle = {});
    /// Null changes nothing.
    void setSpriteFrame(SpriteFrame* frame);

    void setInsets(const Insets& insets);
    Insets getInsets() const;

    /// The size that is drawn. When it is smaller than the insets, the edges shrink.
    void setContentSize(Size size) override;
    void setPreferredSize(Size size) { setContentSize(size); }
    Size getPreferredSize() const { return getContentSize(); }

    void setBlendFunc(Blend blend) { blend_ = blend; }

    void draw() override;
    void updateDisplayedColor(Color3 parentColor) override;
    void updateDisplayedOpacity(uint8_t parentOpacity) override;

    /// The nine pieces in the node's own space, row by row from the top; empty without a picture.
    std::span<const Quad> pieces();

private:
    void updatePieces();

    Ref<SpriteFrame> frame_;
    std::optional<Insets> insets_;
    std::optional<Blend> blend_;
    Quad pieces_[9];
    bool sizeSet_ = false;
    bool piecesDirty_ = true;
};

} // namespace qelvo::engine
