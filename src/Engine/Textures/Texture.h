#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Textures/Image.h"

#include <functional>

namespace qelvo::engine {

/// A picture that sprites draw from. It is uploaded when first drawn, so everything but drawing works
/// without a GL context.
class Texture : public Counted {
public:
    /// Gives the picture again after the GL context was lost.
    using Source = std::function<Image()>;

    /// With a source it drops its pixels once they are uploaded; without one it keeps them.
    explicit Texture(Image image, Source source = {});
    /// A picture that only GL holds, undefined at first. Its content is lost with the GL context.
    Texture(int width, int height);
    ~Texture() override;

    Size getContentSize() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
    int getWidth() const { return width_; }
    int getHeight() const { return height_; }
    bool hasPremultipliedAlpha() const { return premultiplied_; }
    /// On at first; off shows hard pixels when enlarged.
    void setSmooth(bool smooth);

    using Counted::update;
    /// Replaces a part of a picture that only GL holds, as glyph pages do. Quads that already wait to be
    /// drawn will show the new part. Only with a GL context.
    void update(int x, int y, int width, int height, const uint8_t* rgba);

    /// Binds it to the present texture unit, uploaded if need be. Only with a GL context.
    void bind();
    /// The GL name, after it was bound once.
    unsigned glName() const { return glName_; }

private:
    void upload();

    int width_, height_;
    bool premultiplied_;
    bool smooth_ = true;
    bool smoothDirty_ = true;
    unsigned glName_ = 0;
    unsigned glContext_ = 0;
    Image image_;
    Source source_;
};

} // namespace qelvo::engine
