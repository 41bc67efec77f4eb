/*
 * Draws its children under one blend function, which follows the texture's alpha until a caller
 * sets another.
 */
#include "Engine/Drawing/SpriteBatch.h"

#include "Engine/Director/Director.h"
#include "Engine/Rendering/Renderer.h"
#include "Engine/Textures/Textures.h"

namespace qelvo::engine {

bool SpriteBatch::init(const std::string& path) {
    return init(Textures::instance().load(path));
}

bool SpriteBatch::init(Texture* texture) {
    setTexture(texture);
    return texture != nullptr;
}

void SpriteBatch::setTexture(Texture* texture) {
    texture_ = texture;
    if (texture && !blendSet_)
        blend_ = texture->hasPremultipliedAlpha() ? Blend::premultiplied() : Blend::straight();
}

void SpriteBatch::setBlendFunc(Blend blend) {
    blend_ = blend;
    blendSet_ = true;
}

void SpriteBatch::visit() {
    Renderer& renderer = Director::instance().renderer();
    // The renderer gets a pointer to `blend_`, so it must be taken back after the visit, or nodes
    // drawn later would still use it.
    renderer.overrideBlend(&blend_);
    ColorNode::visit();
    renderer.overrideBlend(nullptr);
}

} // namespace qelvo::engine
