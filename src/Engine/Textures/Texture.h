#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Textures/Image.h"

#include <string>

namespace qelvo::engine {

/// A picture that sprites draw from. It is uploaded when first drawn, so everything but drawing works
/// without a GL context, and forgets its pixels then when it can read them again from its file.
class Texture : public Counted {
public:
    explicit Texture(Image image, std::string path = {});
    ~Texture() override;

    Size getContentSize() const { return size_; }
    int getWidth() const { return static_cast<int>(size_.width); }
    int getHeight() const { return static_cast<int>(size_.height); }
    bool hasPremultipliedAlpha() const { return premultiplied_; }
    /// On at first; off shows hard pixels when enlarged.
    void setSmooth(bool smooth);

    /// The GL name, uploaded if need be. Only with a GL context.
    unsigned glName();
    /// After the GL context was lost: the next drawing uploads again.
    void forgetGL();
    using Counted::update;
    /// Replaces a part of the picture, as glyph pages do.
    void update(int x, int y, int width, int height, const uint8_t* rgba);

private:
    Size size_;
    bool premultiplied_;
    bool smooth_ = true;
    bool parametersDirty_ = true;
    unsigned glName_ = 0;
    Image image_;
    std::string path_;
};

} // namespace qelvo::engine
