#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Engine/Textures/Texture.h"

namespace qelvo::engine {

class Sprite;

/// What callers may ask for; all are stored as RGBA8888.
enum class PixelFormat { RGBA8888, RGBA4444, RGB565 };

/// A picture that nodes are drawn into, between `begin` and `end`, at any time on the main thread.
/// Shows it with a sprite of its own, which can be faded, hidden and moved. Other children are never drawn by
/// themselves: they wait to be drawn into the picture. Passes its opacity on.
class RenderTexture : public ColorNode {
public:
    bool init(int width, int height, PixelFormat format = PixelFormat::RGBA8888) {
        return initWithWidthAndHeight(width, height, format, 0);
    }
    virtual bool initWithWidthAndHeight(
        int width, int height, PixelFormat format, unsigned depthStencilFormat);
    using ColorNode::init;
    ~RenderTexture() override;

    /// Until `end`, what is visited lands in the picture, whose lower left corner is the origin.
    void begin(Color4F clearColor);
    void end();

    Texture* getTexture() const { return texture_.get(); }
    /// Centred on the node's origin. It is turned over, as the picture's rows are: y scale -1.
    Sprite* getSprite() const { return sprite_.get(); }

    void visit() override;

private:
    Ref<Texture> texture_;
    Ref<Sprite> sprite_;
    unsigned framebuffer_ = 0;
    unsigned glContext_ = 0;
};

/// How opaque the node itself, without its children, draws the pixel at this point of its own space.
/// 0 without a GL context.
uint8_t alpha_at(Node& node, Point point);

} // namespace qelvo::engine
