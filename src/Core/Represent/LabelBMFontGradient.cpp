/*
 * Lays out a text in a bitmap font with one sprite per letter, each painted with a gradient.
 * Setters that change the text, font or layout end in updateLabel(), which turns the text into
 * 16-bit codes, breaks it to the width if one is set, and places the letters. Setters for colours
 * only repaint the letters there are. Sprites are reused by index: a new layout hides them all,
 * and letterAt() shows again those it needs.
 */
#include "Core/Represent/LabelBMFontGradient.h"

#include "Core/Represent/SpriteGradient.h"
#include "Engine/Base/Utf8.h"
#include "Engine/Textures/Textures.h"

#include <utility>
#include <vector>

namespace qelvo {

using engine::BitmapFont;
using engine::Point;

namespace {

/// Bitmap fonts have no letters beyond 16 bits.
std::u16string codes_of(std::string_view text) {
    std::u16string codes;
    while (!text.empty()) {
        const char32_t code = engine::take_character(text);
        // One unit per character, even where UTF-16 would need a pair, so that an index in the
        // codes stays the index of a letter.
        codes += code <= 0xFFFF ? static_cast<char16_t>(code) : u'\uFFFD';
    }
    return codes;
}

/// A line break at the very end begins no line.
std::vector<std::u16string_view> lines_of(std::u16string_view text) {
    // "a\n\nb" gives "a", "" and "b". The views point into `text`, whose characters have to
    // outlive them.
    std::vector<std::u16string_view> lines;
    while (!text.empty()) {
        const size_t end = std::min(text.find(u'\n'), text.size());
        lines.push_back(text.substr(0, end));
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return lines;
}

} // namespace

LabelBMFontGradient* LabelBMFontGradient::create(
    std::string_view text, const std::string& fontFile, float width, Alignment alignment, Point imageOffset) {
    auto* label = engine::autoreleased(new LabelBMFontGradient);
    return label->initWithString(text, fontFile, width, alignment, imageOffset) ? label : nullptr;
}

bool LabelBMFontGradient::initWithString(std::string_view text, const std::string& fontFile, float newWidth,
    Alignment newAlignment, Point newImageOffset) {
    // The font comes first, so that a failed load leaves the other settings alone; setString()
    // comes last, to lay out the text with all of them in place.
    if (!fontFile.empty() && !loadFont(fontFile))
        return false;

    width = newWidth;
    alignment = newAlignment;
    imageOffset = newImageOffset;
    setCascadeColorEnabled(true);
    setCascadeOpacityEnabled(true);
    setAnchorPoint({0.5f, 0.5f});
    setString(text);
    return true;
}

bool LabelBMFontGradient::loadFont(const std::string& file) {
    BitmapFont* loaded = BitmapFont::load(file);
    if (!loaded)
        return false;

    font = loaded;
    fntFile = file;
    // Letters take their texture when letterAt() creates them, so those with the old picture can't
    // be reused.
    removeAllChildren();
    setTexture(engine::Textures::instance().load(font->getPage()));
    setOpacityModifyRGB(getTexture() && getTexture()->hasPremultipliedAlpha());
    return true;
}

void LabelBMFontGradient::setFntFile(const std::string& file) {
    if (!file.empty() && file != fntFile && loadFont(file))
        updateLabel();
}

void LabelBMFontGradient::setString(std::string_view text) {
    initialText = text;
    updateLabel();
}

void LabelBMFontGradient::setWidth(float newWidth) {
    width = newWidth;
    updateLabel();
}

void LabelBMFontGradient::setAlignment(Alignment newAlignment) {
    alignment = newAlignment;
    updateLabel();
}

void LabelBMFontGradient::setLineBreakWithoutSpace(bool on) {
    lineBreakWithoutSpace = on;
    updateLabel();
}

void LabelBMFontGradient::setScale(float scale) {
    SpriteBatch::setScale(scale);
    if (width > 0)
        updateLabel();
}

void LabelBMFontGradient::setScaleX(float scale) {
    SpriteBatch::setScaleX(scale);
    if (width > 0)
        updateLabel();
}

void LabelBMFontGradient::setStartColor(engine::Color4 color) {
    startColor = color;
    paintAll();
}

void LabelBMFontGradient::setEndColor(engine::Color4 color) {
    endColor = color;
    paintAll();
}

void LabelBMFontGradient::setVector(Point direction) {
    vector = direction;
    paintAll();
}

void LabelBMFontGradient::setOpacityModifyRGB(bool modify) {
    SpriteBatch::setOpacityModifyRGB(modify);
    paintAll();
}

void LabelBMFontGradient::paintAll() {
    for (Node* child : getChildren()) {
        if (auto* letter = dynamic_cast<SpriteGradient*>(child))
            paint(*letter);
    }
}

void LabelBMFontGradient::paint(SpriteGradient& letter) const {
    letter.setOpacityModifyRGB(isOpacityModifyRGB());
    letter.setStartColor(startColor);
    letter.setEndColor(endColor);
    letter.setVector(vector);
}

float LabelBMFontGradient::kerningAmountForFirst(char16_t first, char16_t second) const {
    return font ? font->kerning(first, second) : 0;
}

float LabelBMFontGradient::getLetterPosXLeft(const Node* letter) const {
    return (letter->getPosition().x - letter->getAnchorPointInPoints().x) * getScaleX();
}

float LabelBMFontGradient::getLetterPosXRight(const Node* letter) const {
    // Holds for letters anchored in their middle, the point that createFontChars() places: there
    // the anchor lies half the width from either edge.
    return (letter->getPosition().x + letter->getAnchorPointInPoints().x) * getScaleX();
}

void LabelBMFontGradient::updateLabel() {
    for (Node* letter : getChildren())
        letter->setVisible(false);
    if (!font || initialText.empty())
        return;

    const std::u16string codes = codes_of(initialText);
    createFontChars(width > 0 ? breakLines(codes) : codes);
}

/// To the pen's last place, or to the last letter's edge where that reaches further.
float LabelBMFontGradient::measure(std::u16string_view line) const {
    // Without kerning, two letters that advance 10 each, the last one 12 wide, leave the pen at 20
    // and measure 22. Letters absent from the font are passed over, also as kerning partners.
    float pen = 0, overhang = 0;
    char16_t previous = 0;
    for (const char16_t code : line) {
        if (const BitmapFont::Letter* letter = font->find(code)) {
            pen += letter->advance + kerningAmountForFirst(std::exchange(previous, code), code);
            overhang = std::max(letter->rect.width - letter->advance, 0.f);
        }
    }
    return pen + overhang;
}

std::u16string LabelBMFontGradient::breakLines(std::u16string_view text) const {
    std::u16string broken;
    for (std::u16string_view rest : lines_of(text)) {
        // Runs once even for an empty line, so that blank lines survive.
        do {
            size_t end = std::min<size_t>(1, rest.size()); // a line takes a letter even if that is too wide
            // Takes one more letter while the line still fits after scaling: at scale 2 a width of
            // 200 holds 100 units of the font.
            while (end < rest.size() && measure(rest.substr(0, end + 1)) * getScaleX() <= width)
                ++end;
            if (end < rest.size() && !lineBreakWithoutSpace) {
                // Before the word that doesn't fit; after it when it is the first.
                const size_t space = rest.rfind(u' ', end);
                // A space at index 0 doesn't count, as breaking there would give an empty line.
                end = space != rest.npos && space > 0 ? space : std::min(rest.find(u' ', end), rest.size());
            }

            const std::u16string_view line = rest.substr(0, end);
            // For a line of nothing but spaces find_last_not_of() gives npos, and npos + 1 is 0,
            // so the line becomes empty.
            broken.append(line.substr(0, line.find_last_not_of(u' ') + 1)) += u'\n';
            rest.remove_prefix(std::min(rest.find_first_not_of(u' ', end), rest.size()));
        } while (!rest.empty());
    }
    return broken;
}

void LabelBMFontGradient::createFontChars(std::u16string_view text) {
    const std::vector<std::u16string_view> lines = lines_of(text);
    float longest = 0;
    for (const std::u16string_view line : lines)
        longest = std::max(longest, measure(line));
    const float height = font->getLineHeight() * static_cast<float>(lines.size());
    setContentSize({longest, height});

    const float shareOfRoom = alignment == Alignment::left ? 0 : alignment == Alignment::center ? 0.5f : 1;
    // y grows upwards, so the first line starts at the full height and each further one lies a
    // line height lower.
    float top = height;
    for (const std::u16string_view line : lines) {
        // With the longest line at 100, one of 60 starts at 20 when centred and at 40 when aligned
        // right.
        float pen = (longest - measure(line)) * shareOfRoom;
        char16_t previous = 0;
        for (const char16_t& code : line) {
            const BitmapFont::Letter* shape = font->find(code);
            if (!shape)
                continue;
            pen += kerningAmountForFirst(std::exchange(previous, code), code);

            const engine::Rect& rect = shape->rect;
            // `code` refers into `text`, so its address gives the index, line breaks counted: in
            // "ab\ncd" the c has 3. A loop over copies would break this.
            SpriteGradient* letter = letterAt(static_cast<size_t>(&code - text.data()));
            letter->setTextureRect({rect.x + imageOffset.x, rect.y + imageOffset.y, rect.width, rect.height});
            letter->setPosition(
                pen + shape->offset.x + rect.width / 2, top - shape->offset.y - rect.height / 2);
            pen += shape->advance;
        }
        top -= font->getLineHeight();
    }
}

SpriteGradient* LabelBMFontGradient::letterAt(size_t index) {
    const int tag = static_cast<int>(index);
    auto* letter = dynamic_cast<SpriteGradient*>(getChildByTag(tag));
    if (!letter) {
        letter = engine::create<SpriteGradient>();
        letter->setTexture(getTexture());
        addChild(letter, tag, tag);
        // Needed only on creation, since paintAll() keeps existing letters up to date, hidden ones
        // included.
        paint(*letter);
    }
    letter->setVisible(true);
    return letter;
}

} // namespace qelvo
