#pragma once

#include "Engine/Nodes/ColorNode.h"
#include "Engine/Rendering/Blend.h"
#include "Engine/Rendering/Program.h"
#include "Engine/Rendering/Quad.h"
#include "Engine/Textures/SpriteFrame.h"

#include <string>

namespace qelvo::engine {

/// A picture. Loading another one into a live sprite replaces the picture and the content size, nothing else;
/// a picture that can't be loaded changes nothing. Without a texture it draws nothing and keeps its children.
class Sprite : public ColorNode {
public:
    Sprite();

    /// An empty sprite.
    bool init() override;
    bool init(const std::string& path) { return initWithFile(path); }
    bool init(SpriteFrame* frame) { return initWithSpriteFrame(frame); }
    bool init(Texture* texture) { return initWithTexture(texture); }

    bool initWithFile(const std::string& path);
    bool initWithSpriteFrame(SpriteFrame* frame);
    bool initWithSpriteFrameName(const std::string& name);
    bool initWithTexture(Texture* texture);
    /// Every form ends here. `rect` lies in the texture, y down; `rotated` as in SpriteFrame.
    virtual bool initWithTexture(Texture* texture, const Rect& rect, bool rotated);

    Texture* getTexture() const { return texture_; }
    /// Keeps the rectangle; an empty one becomes the whole texture. Null draws nothing.
    virtual void setTexture(Texture* texture);
    Rect getTextureRect() const { return frame_ ? frame_->getRect() : Rect{}; }
    bool isTextureRectRotated() const { return frame_ && frame_->isRotated(); }
    /// `originalSize` becomes the content size.
    void setTextureRect(const Rect& rect, bool rotated, Size originalSize);
    void setTextureRect(const Rect& rect) { setTextureRect(rect, false, rect.size()); }

    /// Null changes nothing.
    void setDisplayFrame(SpriteFrame* frame);
    /// What shows now; null in an empty sprite.
    SpriteFrame* displayFrame() const { return frame_.get(); }

    bool isFlipX() const { return flipX_; }
    bool isFlipY() const { return flipY_; }
    void setFlipX(bool flip);
    void setFlipY(bool flip);

    Blend getBlendFunc() const { return blend_; }
    /// Stays through clearing and every later picture.
    void setBlendFunc(Blend blend);
    /// The program it draws with; null for the standard one.
    Program* getShaderProgram() const { return program_.get(); }
    void setShaderProgram(Program* program) { program_ = program; }

    /// The corners in the sprite's own space, colours included; own drawing code reads and writes them.
    Quad& quad() { return quad_; }

    void draw() override;
    void updateDisplayedColor(Color3 parentColor) override;
    void updateDisplayedOpacity(uint8_t parentOpacity) override;
    void setOpacityModifyRGB(bool modify) override;

protected:
    /// After a new texture: chooses the blending that fits its alpha.
    virtual void updateBlendFunc();
    /// Counts unless a caller has set another one.
    void setAutomaticBlendFunc(Blend blend);

private:
    void show(Ref<SpriteFrame> frame);
    void updateCorners();
    void updateColors();

    Ref<SpriteFrame> frame_;
    Texture* texture_ = nullptr; // the frame's, at hand for drawing
    Ref<Program> program_;
    Quad quad_;
    Blend blend_ = Blend::premultiplied();
    bool blendSet_ = false;
    bool flipX_ = false, flipY_ = false;
};

} // namespace qelvo::engine
