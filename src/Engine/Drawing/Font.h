#pragma once

#include "Engine/Base/Geometry.h"
#include "Engine/Textures/Texture.h"

#include <string_view>
#include <unordered_map>
#include <vector>

namespace qelvo::engine {

class Font;

/// A letter at one size, in points. Known from the first layout on, drawn when first shown.
struct Glyph {
    const Font* font;
    char32_t code;
    float advance;

    // Filled by GlyphPages.
    unsigned version = 0; // of the pages, 0 before the first drawing
    unsigned page = 0;
    Rect box{}; // from the pen on the base line; empty for spaces
    float u0 = 0, v0 = 0, u1 = 0, v1 = 0;
};

/// One style at one size. A letter comes from the first of the game's fonts that has it: Latin, Chinese, or
/// signs and emoji. Fonts live until the process ends.
class Font {
public:
    /// "Bold" and "Italic" or "Oblique" in the name choose the style.
    static Font& get(std::string_view name, float size);

    /// Opens all fonts now. Else each is opened by its first letter, which then takes several milliseconds.
    static void preload();

    /// From the base line to the top of the line.
    float ascent() const { return ascent_; }
    float lineHeight() const { return lineHeight_; }
    /// Stays where it is.
    Glyph& glyph(char32_t code);

private:
    friend class GlyphPages;
    Font(bool bold, bool italic, float size);

    bool bold_, italic_;
    float size_;
    float ascent_, lineHeight_;
    std::unordered_map<char32_t, Glyph> glyphs_;
};

/// The pictures of all letters, on a few textures that all labels share.
class GlyphPages {
public:
    static GlyphPages& instance();

    /// Called before text is drawn. Once a frame it may start the pages afresh: when there are too many, the
    /// GL context is another, or the window's size has changed, for letters are drawn in the window's own
    /// pixels.
    void prepare();
    /// Changes when all letters must be fetched again.
    unsigned version() const { return version_; }
    /// The window's pixels for one point.
    float scale() const { return scale_; }

    /// Draws the letter if need be and tells where it is.
    void fetch(Glyph& glyph);
    Texture* page(unsigned index) const { return pages_[index].get(); }

private:
    bool findRoom(int width, int height);

    std::vector<Ref<Texture>> pages_;
    int x_ = 0, y_ = 0, rowHeight_ = 0; // where the next letter goes on the last page
    unsigned version_ = 1;
    unsigned frame_ = ~0u;
    unsigned glContext_ = 0; // that holds the pages
    float scale_ = 1;
    std::vector<uint8_t> pixels_;
};

} // namespace qelvo::engine
