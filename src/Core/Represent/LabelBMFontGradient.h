#pragma once

#include "Engine/Drawing/BitmapFont.h"
#include "Engine/Drawing/LabelProtocol.h"
#include "Engine/Drawing/SpriteBatch.h"
#include "Engine/Drawing/TextLayout.h"

#include <string>

namespace qelvo {

class SpriteGradient;

/// A text in a bitmap font, each letter with a gradient. The letters are its children, tagged with their
/// index in the text as it is shown.
class LabelBMFontGradient : public engine::SpriteBatch, public engine::LabelProtocol {
public:
    using Alignment = engine::HorizontalAlignment;
    static constexpr float noWidth = -1;

    /// Autoreleased. Shows nothing until it has a font.
    static LabelBMFontGradient* create() { return create("", ""); }
    /// Null when the font can't be loaded. `imageOffset` shifts the letters' places in the font's picture.
    static LabelBMFontGradient* create(std::string_view text, const std::string& fontFile,
        float width = noWidth, Alignment alignment = Alignment::left, engine::Point imageOffset = {});
    bool init() override { return initWithString("", "", noWidth, Alignment::left, {}); }
    bool initWithString(std::string_view text, const std::string& fontFile, float width, Alignment alignment,
        engine::Point imageOffset);

    /// Letters that the font lacks take no room.
    void setString(std::string_view text) override;
    void setCString(const char* text) { setString(text); }
    const std::string& getString() const override { return initialText; }

    /// A font that can't be loaded changes nothing.
    void setFntFile(const std::string& file);
    const std::string& getFntFile() const { return fntFile; }
    static void purgeCachedData() { engine::BitmapFont::purge(); }

    /// Lines are broken to fit this width on the screen, so scaling breaks them anew.
    void setWidth(float newWidth);
    void setDimensions(engine::Size size) override { setWidth(size.width); }
    engine::Size getDimensions() const override { return {std::max(width, 0.f), 0}; }
    void setAlignment(Alignment newAlignment);
    void setLineBreakWithoutSpace(bool on);
    void setScale(float scale) override;
    void setScaleX(float scale) override;

    engine::Color4 getStartColor() const { return startColor; }
    void setStartColor(engine::Color4 color);
    void setStartColor(engine::Color3 color) {
        setStartColor(engine::Color4{color.r, color.g, color.b, 255});
    }
    engine::Color4 getEndColor() const { return endColor; }
    void setEndColor(engine::Color4 color);
    void setEndColor(engine::Color3 color) { setEndColor(engine::Color4{color.r, color.g, color.b, 255}); }
    engine::Point getVector() const { return vector; }
    void setVector(engine::Point direction);
    void setOpacityModifyRGB(bool modify) override;

    float kerningAmountForFirst(char16_t first, char16_t second) const;
    /// The edges of a letter, with the label's scale.
    float getLetterPosXLeft(const engine::Node* letter) const;
    float getLetterPosXRight(const engine::Node* letter) const;

private:
    bool loadFont(const std::string& file);
    void updateLabel();
    std::u16string breakLines(std::u16string_view text) const;
    float measure(std::u16string_view line) const;
    void createFontChars(std::u16string_view text);
    SpriteGradient* letterAt(size_t index);
    void paint(SpriteGradient& letter) const;
    void paintAll();

    std::string initialText;
    std::string fntFile;
    engine::Ref<engine::BitmapFont> font;
    float width = noWidth;
    Alignment alignment = Alignment::left;
    bool lineBreakWithoutSpace = false;
    engine::Point imageOffset;
    engine::Color4 startColor, endColor;
    engine::Point vector{0, -1};
};

} // namespace qelvo
