/*
 * Turns a text into textured quads in two stages. Setters that affect measurement lay the text out
 * at once; what touches only colour or shadow sets a flag, and the quads are rebuilt at the next
 * draw. The glyph pages are shared with other labels and may start afresh, so a draw also compares
 * their version with the one its quads were built from. Quads are grouped by page, with the shadow
 * before the letters, so that one renderer call serves a whole run.
 */
#include "Engine/Drawing/LabelTTF.h"

#include "Engine/Director/Director.h"
#include "Engine/Drawing/Font.h"
#include "Engine/Drawing/Snap.h"
#include "Engine/Rendering/Renderer.h"

namespace qelvo::engine {

bool LabelTTF::init() {
    return init({}, fontName_, fontSize_);
}

bool LabelTTF::init(std::string_view text, std::string_view fontName, float fontSize) {
    if (!Sprite::init())
        return false;
    text_ = text;
    fontName_ = fontName;
    fontSize_ = fontSize;
    chooseFont();
    return true;
}

void LabelTTF::setString(std::string_view text) {
    if (text == text_)
        return;
    text_ = text;
    layOut();
}

void LabelTTF::setFontName(std::string_view name) {
    fontName_ = name;
    chooseFont();
}

void LabelTTF::setFontSize(float size) {
    fontSize_ = size;
    chooseFont();
}

void LabelTTF::setDimensions(Size size) {
    dimensions_ = size;
    layOut();
}

void LabelTTF::setHorizontalAlignment(HorizontalAlignment alignment) {
    horizontal_ = alignment;
    layOut();
}

void LabelTTF::setVerticalAlignment(VerticalAlignment alignment) {
    vertical_ = alignment;
    layOut();
}

void LabelTTF::setFontFillColor(Color3 color) {
    fill_ = color;
    quadsDirty_ = true;
}

void LabelTTF::enableShadow(Point offset, float opacity) {
    shadowOffset_ = offset;
    shadowOpacity_ = std::clamp(opacity, 0.f, 1.f);
    quadsDirty_ = true;
}

void LabelTTF::chooseFont() {
    font_ = &Font::get(fontName_, fontSize_);
    layOut();
}

// Dereferences `font_`, which `init` sets through `chooseFont`, so a label needs its font before
// its text, box or alignment is changed.
void LabelTTF::layOut() {
    layout_.set(text_, *font_, dimensions_, horizontal_, vertical_);
    setContentSize(layout_.size());
    quadsDirty_ = true;
}

void LabelTTF::updateDisplayedColor(Color3 parentColor) {
    ColorNode::updateDisplayedColor(parentColor);
    quadsDirty_ = true;
}

void LabelTTF::updateDisplayedOpacity(uint8_t parentOpacity) {
    ColorNode::updateDisplayedOpacity(parentOpacity);
    quadsDirty_ = true;
}

void LabelTTF::draw() {
    GlyphPages& pages = GlyphPages::instance();
    // Must come before the version check: it may start the pages afresh, which makes the texture
    // coordinates in `quads_` stale.
    pages.prepare();
    if (quadsDirty_ || pagesVersion_ != pages.version())
        updateQuads();

    const Affine place = snapped(drawSpace().transform, pages.scale());
    Renderer& renderer = Director::instance().renderer();
    size_t start = 0;
    // `end` counts from the start of `quads_`: ends of 4 and 10 mean quads 0 to 3 and 4 to 9.
    for (const Run& run : runs_) {
        renderer.draw({&quads_[start], run.end - start}, place, pages.page(run.page), Blend::premultiplied());
        start = run.end;
    }
}

void LabelTTF::updateQuads() {
    GlyphPages& pages = GlyphPages::instance();
    quadsDirty_ = false;
    pagesVersion_ = pages.version();
    quads_.clear();
    runs_.clear();

    // Fetching settles a letter's page, by which `addLetters` then filters, so it has to be
    // finished for the whole text first. Letters on pages 0 and 2 give a count of 3.
    unsigned pageCount = 0;
    for (const TextLayout::Letter& letter : layout_.letters()) {
        pages.fetch(*letter.glyph);
        pageCount = std::max(pageCount, letter.glyph->page + 1);
    }

    // A tint of 255 keeps the fill; 200 tinted with 128 gives 25600 / 255, cut to 100.
    const auto tinted = [](int fill, int tint) { return static_cast<uint8_t>(fill * tint / 255); };
    const Color4 color{tinted(fill_.r, displayedColor_.r), tinted(fill_.g, displayedColor_.g),
        tinted(fill_.b, displayedColor_.b), displayedOpacity_};
    const Color4 shadow =
        premultiplied({40, 20, 8, static_cast<uint8_t>(shadowOpacity_ * displayedOpacity_)});
    // The shadows of all pages go in before the first letter, or a shadow could cover a
    // neighbouring letter.
    if (shadow.a > 0)
        for (unsigned page = 0; page < pageCount; ++page)
            addLetters(page, shadowOffset_, shadow);
    for (unsigned page = 0; page < pageCount; ++page)
        addLetters(page, {}, premultiplied(color));
}

void LabelTTF::addLetters(unsigned page, Point offset, Color4 color) {
    const size_t before = quads_.size();
    for (const auto& [glyph, pen] : layout_.letters()) {
        if (glyph->page != page || glyph->box.empty())
            continue;
        const Rect& box = glyph->box;
        const float left = pen.x + box.x + offset.x, right = left + box.width;
        const float bottom = pen.y + box.y + offset.y, top = bottom + box.height;
        quads_.push_back({{{left, top, 0, color, glyph->u0, glyph->v0},
            {left, bottom, 0, color, glyph->u0, glyph->v1}, {right, top, 0, color, glyph->u1, glyph->v0},
            {right, bottom, 0, color, glyph->u1, glyph->v1}}});
    }
    // A page that added nothing gets no run, which spares an empty draw call.
    if (quads_.size() > before)
        runs_.push_back({page, quads_.size()});
}

} // namespace qelvo::engine
