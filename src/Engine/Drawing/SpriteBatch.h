#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Engine/Rendering/Blend.h"
#include "Engine/Textures/Texture.h"

#include <string>

namespace qelvo::engine {

/// Sprites that are drawn with one texture and one blend function: the batch's, whatever their own is.
class SpriteBatch : public ColorNode {
public:
    bool init() override { return true; }
    bool init(const std::string& path);
    bool init(Texture* texture);

    Texture* getTexture() const { return texture_.get(); }
    void setTexture(Texture* texture);
    Blend getBlendFunc() const { return blend_; }
    void setBlendFunc(Blend blend);

    void visit() override;

private:
    Ref<Texture> texture_;
    Blend blend_ = Blend::premultiplied();
    bool blendSet_ = false;
};

} // namespace qelvo::engine
