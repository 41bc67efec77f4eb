#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"
#include "Engine/Textures/Texture.h"

namespace qelvo::engine {

/// A part of a texture, as sheets name them. Transparent borders may have been cut off.
class SpriteFrame : public Counted {
public:
    SpriteFrame(
        Texture* texture, const Rect& rect, bool rotated = false, Point offset = {}, Size originalSize = {})
        : texture_(texture), rect_(rect), rotated_(rotated), offset_(offset),
          originalSize_(originalSize == Size{} ? rect.size() : originalSize) {}

    Texture* getTexture() const { return texture_.get(); }
    /// In the texture, y down, with the width and height of the upright picture.
    const Rect& getRect() const { return rect_; }
    /// Stored turned clockwise by 90 degrees.
    bool isRotated() const { return rotated_; }
    /// From the centre of the untrimmed picture to that of the trimmed one, y up.
    Point getOffset() const { return offset_; }
    Size getOriginalSize() const { return originalSize_; }

private:
    Ref<Texture> texture_;
    Rect rect_;
    bool rotated_;
    Point offset_;
    Size originalSize_;
};

} // namespace qelvo::engine
