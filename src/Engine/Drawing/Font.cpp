#include "Engine/Drawing/Font.h"

#include "Engine/Base/Log.h"
#include "Engine/Director/Director.h"
#include "Engine/Files/Files.h"
#include "Engine/Rendering/Renderer.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_OUTLINE_H

#include <cmath>
#include <map>
#include <optional>
#include <string>
#include <tuple>

namespace qelvo::engine {

namespace {

constexpr int pageSide = 1024;
constexpr size_t mostPages = 8;

/// A font file, opened when its first letter is needed.
class Face {
public:
    /// `scale` makes up for small letters.
    explicit Face(std::string_view systemPath, float scale = 1) : systemPath_(systemPath), scale_(scale) {}

    /// Null when the file is nowhere.
    FT_Face open() {
        if (tried_)
            return face_;
        tried_ = true;
        static FT_Library library = [] {
            FT_Library made = nullptr;
            FT_Init_FreeType(&made);
            return made;
        }();
        // As the game ships it, else where the system keeps it. Of that, FreeType reads only what it needs.
        bytes_ = Files::instance().read("client/fonts" + systemPath_.substr(systemPath_.rfind('/')));
        const std::string systemPath = "/usr/share/fonts/" + systemPath_;
        const FT_Error error = bytes_ ? FT_New_Memory_Face(library, bytes_.data(),
                                            static_cast<FT_Long>(bytes_.size()), 0, &face_)
                                      : FT_New_Face(library, systemPath.c_str(), 0, &face_);
        if (error != 0) {
            log("Font %s can't be opened", systemPath_.c_str());
            face_ = nullptr;
        }
        return face_;
    }

    bool has(char32_t code) { return open() && FT_Get_Char_Index(face_, code) != 0; }

    /// As the font's designer set it, which needs no look at the outline. Nothing for a damaged font.
    std::optional<float> advance(char32_t code, float size) {
        FT_Fixed units = 0;
        if (!open() || face_->units_per_EM == 0 ||
            FT_Get_Advance(face_, FT_Get_Char_Index(face_, code), FT_LOAD_NO_SCALE, &units) != 0)
            return {};
        return static_cast<float>(units) * size * scale_ / face_->units_per_EM;
    }

    /// The letter's outline at that size. Null when there is none.
    FT_GlyphSlot load(char32_t code, float pixels) {
        const bool loaded = open() &&
                            FT_Set_Char_Size(face_, 0, std::lround(pixels * scale_ * 64), 72, 72) == 0 &&
                            FT_Load_Char(face_, code, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) == 0;
        return loaded && face_->glyph->format == FT_GLYPH_FORMAT_OUTLINE ? face_->glyph : nullptr;
    }

private:
    std::string systemPath_; // below the system's fonts
    float scale_;
    bool tried_ = false;
    Bytes bytes_; // FreeType reads from it as long as the face is open
    FT_Face face_ = nullptr;
};

/// The font that has the letter. `drawBold` tells that it has no bold style of its own.
Face& face_for(char32_t code, bool bold, bool& drawBold) {
    constexpr float larger = 1.06f;
    static Face regular("opentype/national-park/NationalPark-Regular.otf", larger);
    static Face heavy("opentype/national-park/NationalPark-Heavy.otf", larger);
    static Face spare("truetype/liberation2/LiberationSans-Bold.ttf"); // for rare letters
    static Face chinese("truetype/droid/DroidSansFallbackFull.ttf");
    static Face symbols("truetype/ancient-scripts/Symbola_hint.ttf");
    Face& latin = bold ? heavy : regular;
    for (Face* face : {&latin, &spare, &chinese, &symbols}) {
        if (face->has(code)) {
            drawBold = bold && face == &chinese;
            return *face;
        }
    }
    return latin; // its empty box
}

/// Joiners, marks of direction and the selectors of a sign's form.
bool is_invisible(char32_t code) {
    return (code >= 0x200B && code <= 0x200F) || code == 0x2060 || (code >= 0xFE00 && code <= 0xFE0F) ||
           code == 0xFEFF;
}

} // namespace

Font& Font::get(std::string_view name, float size) {
    using Key = std::tuple<bool, bool, long>;
    static auto* fonts = new std::map<Key, Font>;

    constexpr float smallest = 1, largest = 512;
    const long quarters =
        std::lround(std::clamp(std::isfinite(size) ? size : smallest, smallest, largest) * 4);
    const bool bold = name.find("Bold") != name.npos;
    const bool italic = name.find("Italic") != name.npos || name.find("Oblique") != name.npos;
    const Key key(bold, italic, quarters);
    auto found = fonts->find(key);
    if (found == fonts->end())
        found = fonts->emplace(key, Font(bold, italic, static_cast<float>(quarters) / 4)).first;
    return found->second;
}

void Font::preload() {
    // The first letter of each script makes FreeType study the font.
    for (const bool bold : {false, true}) {
        for (const char32_t code : std::u32string_view(U"A…“宠，❤")) {
            bool drawBold = false;
            face_for(code, bold, drawBold).load(code, 20);
        }
    }
}

// The heights are those of the first font, and hold Chinese characters as well.
Font::Font(bool bold, bool italic, float size)
    : bold_(bold), italic_(italic), size_(size), ascent_(std::round(size * 0.905f)),
      lineHeight_(std::ceil(size * 1.15f)) {}

Glyph& Font::glyph(char32_t code) {
    const auto found = glyphs_.find(code);
    if (found != glyphs_.end())
        return found->second;
    if (is_invisible(code))
        return glyphs_.emplace(code, Glyph{.font = this, .code = code, .advance = 0}).first->second;

    bool drawBold = false;
    Face& face = face_for(code, bold_, drawBold);
    // Whole points keep letters sharp and equal letters equally wide.
    const float advance = std::round(face.advance(code, size_).value_or(size_ / 2));
    return glyphs_.emplace(code, Glyph{.font = this, .code = code, .advance = advance}).first->second;
}

GlyphPages& GlyphPages::instance() {
    static auto* pages = new GlyphPages;
    return *pages;
}

void GlyphPages::prepare() {
    Director& director = Director::instance();
    const unsigned context = director.renderer().hasGL() ? Renderer::contextNumber() : 0;
    if (frame_ == director.getTotalFrames() && context == glContext_)
        return;
    frame_ = director.getTotalFrames();

    const float scale = director.convertToSurface({0, 0, 1, 1}).width;
    if (scale == scale_ && context == glContext_ && pages_.size() <= mostPages)
        return;
    glContext_ = context;
    scale_ = scale > 0 ? scale : 1;
    pages_.clear();
    ++version_;
}

void GlyphPages::fetch(Glyph& glyph) {
    if (glyph.version == version_)
        return;
    glyph.version = version_;
    glyph.page = 0;
    glyph.box = {};
    if (is_invisible(glyph.code))
        return;

    const Font& font = *glyph.font;
    bool drawBold = false;
    const float pixels = font.size_ * scale_;
    const FT_GlyphSlot slot = face_for(glyph.code, font.bold_, drawBold).load(glyph.code, pixels);
    if (!slot)
        return;
    if (drawBold)
        FT_Outline_Embolden(&slot->outline, static_cast<FT_Pos>(pixels * 64 / 24));
    if (font.italic_) {
        const FT_Matrix slant{0x10000, 0x3800, 0, 0x10000};
        FT_Outline_Transform(&slot->outline, &slant);
    }
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0)
        return;

    const FT_Bitmap& bitmap = slot->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    // Empty pixels all around keep smoothing from showing what lies beside the letter.
    const int outerWidth = width + 2, outerHeight = height + 2;
    if (width == 0 || height == 0 || !findRoom(outerWidth, outerHeight))
        return;

    pixels_.assign(static_cast<size_t>(outerWidth) * outerHeight * 4, 0);
    for (int y = 0; y < height; ++y) {
        const uint8_t* row = bitmap.buffer + y * bitmap.pitch;
        for (int x = 0; x < width; ++x)
            std::fill_n(&pixels_[(static_cast<size_t>(y + 1) * outerWidth + x + 1) * 4], 4, row[x]);
    }
    if (Director::instance().renderer().hasGL())
        pages_.back()->update(x_, y_, outerWidth, outerHeight, pixels_.data());

    glyph.page = static_cast<unsigned>(pages_.size() - 1);
    glyph.box = Rect{static_cast<float>(slot->bitmap_left) / scale_,
        static_cast<float>(slot->bitmap_top - height) / scale_, static_cast<float>(width) / scale_,
        static_cast<float>(height) / scale_};
    glyph.u0 = static_cast<float>(x_ + 1) / pageSide;
    glyph.v0 = static_cast<float>(y_ + 1) / pageSide;
    glyph.u1 = static_cast<float>(x_ + 1 + width) / pageSide;
    glyph.v1 = static_cast<float>(y_ + 1 + height) / pageSide;
    x_ += outerWidth;
    rowHeight_ = std::max(rowHeight_, outerHeight);
}

/// Sets `x_` and `y_`.
bool GlyphPages::findRoom(int width, int height) {
    if (width > pageSide || height > pageSide)
        return false;
    if (!pages_.empty() && x_ + width > pageSide) {
        x_ = 0;
        y_ += rowHeight_;
        rowHeight_ = 0;
    }
    if (pages_.empty() || y_ + height > pageSide) {
        pages_.push_back(Ref<Texture>::adopt(new Texture(pageSide, pageSide)));
        x_ = y_ = rowHeight_ = 0;
    }
    return true;
}

} // namespace qelvo::engine
