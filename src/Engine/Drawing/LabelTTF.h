#pragma once

#include "Engine/Drawing/LabelProtocol.h"
#include "Engine/Drawing/Sprite.h"
#include "Engine/Drawing/TextLayout.h"

#include <string>
#include <vector>

namespace qelvo::engine {

/// A text in a scalable font. Its content size is right after every setter.
/// Counts as a sprite where code looks for sprites, but has no picture of its own: all labels draw from
/// shared glyph pages, so that a text may change every frame.
class LabelTTF : public Sprite, public LabelProtocol {
public:
    /// An empty text in "Helvetica-Bold", 22 points.
    bool init() override;
    bool init(std::string_view text, std::string_view fontName, float fontSize);

    void setString(std::string_view text) override;
    const std::string& getString() const override { return text_; }

    /// "Bold" and "Italic" in the name count; the family is always the game's own.
    void setFontName(std::string_view name);
    const std::string& getFontName() const { return fontName_; }
    void setFontSize(float size);
    float getFontSize() const { return fontSize_; }

    /// The box in which the text is wrapped and aligned; 0 leaves a side free.
    /// Lines that don't fit into a fixed height are left out, but never the first.
    void setDimensions(Size size) override;
    Size getDimensions() const override { return dimensions_; }
    void setHorizontalAlignment(HorizontalAlignment alignment);
    void setVerticalAlignment(VerticalAlignment alignment);

    /// The colour of the letters, which the node's colour tints.
    void setFontFillColor(Color3 color);
    /// A sharp, black copy of the text beneath it.
    void enableShadow(Point offset, float opacity = 1);

    void draw() override;
    void updateDisplayedColor(Color3 parentColor) override;
    void updateDisplayedOpacity(uint8_t parentOpacity) override;

private:
    /// Neighbours in `quads_` that are drawn from the same glyph page.
    struct Run {
        unsigned page;
        size_t end;
    };

    void chooseFont();
    void layOut();
    void updateQuads();
    void addLetters(unsigned page, Point offset, Color4 color);

    std::string text_;
    std::string fontName_ = "Helvetica-Bold";
    float fontSize_ = 22;
    Size dimensions_;
    HorizontalAlignment horizontal_ = HorizontalAlignment::center;
    VerticalAlignment vertical_ = VerticalAlignment::top;
    Color3 fill_;
    Point shadowOffset_;
    float shadowOpacity_ = 0;

    Font* font_ = nullptr;
    TextLayout layout_;
    std::vector<Quad> quads_;
    std::vector<Run> runs_;
    unsigned pagesVersion_ = 0;
    bool quadsDirty_ = true;
};

} // namespace qelvo::engine
