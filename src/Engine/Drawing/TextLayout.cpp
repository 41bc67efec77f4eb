#include "Engine/Drawing/TextLayout.h"

#include "Engine/Base/Utf8.h"
#include "Engine/Drawing/Font.h"

#include <algorithm>
#include <cmath>

namespace qelvo::engine {

namespace {

/// Chinese and Japanese characters, Korean syllables and the punctuation that goes with them.
bool is_wide(char32_t code) {
    return code >= 0x2E80 && !(code >= 0xFB00 && code < 0xFE30) && code != 0xFFFD;
}

/// No line starts with one of these.
bool closes(char32_t code) {
    constexpr std::u32string_view marks = U",.!?;:)%]}，。、！？；：）》〉」』】〕％…”’";
    return marks.find(code) != marks.npos;
}

/// No line ends with one of these.
bool opens(char32_t code) {
    constexpr std::u32string_view marks = U"([{（《〈「『【〔“‘";
    return marks.find(code) != marks.npos;
}

bool may_break(char32_t before, char32_t after) {
    if (closes(after) || opens(before))
        return false;
    return before == ' ' || is_wide(before) || is_wide(after);
}

} // namespace

void TextLayout::set(
    std::string_view text, Font& font, Size box, HorizontalAlignment horizontal, VerticalAlignment vertical) {
    breakLines(text, font, box.width);

    const float lineHeight = font.lineHeight();
    if (box.height > 0) {
        // A line shows when at least half of it fits.
        const float fitting = std::max(1.f, std::floor(box.height / lineHeight + 0.5f));
        if (fitting < static_cast<float>(lines_.size())) {
            lines_.resize(static_cast<size_t>(fitting));
            letters_.resize(lines_.back().end);
        }
    }

    float widest = 0;
    for (const Line& line : lines_)
        widest = std::max(widest, line.width);
    const float textHeight = lineHeight * static_cast<float>(lines_.size());
    size_ = {box.width > 0 ? box.width : widest, box.height > 0 ? box.height : textHeight};

    // Halves become whole points, which keeps the letters sharp.
    const float fromTop = std::floor((size_.height - textHeight) * static_cast<float>(vertical) / 2);
    float baseLine = size_.height - fromTop - font.ascent();
    size_t i = 0;
    for (const Line& line : lines_) {
        const float shift = std::floor((size_.width - line.width) * static_cast<float>(horizontal) / 2);
        for (; i < line.end; ++i)
            letters_[i].pen += {shift, baseLine};
        baseLine -= lineHeight;
    }
}

/// Gives every letter its place on its own line.
void TextLayout::breakLines(std::string_view text, Font& font, float limit) {
    letters_.clear();
    lines_.clear();
    if (text.empty())
        return;

    size_t start = 0;  // of the line
    size_t chance = 0; // the last place where the line may break
    float pen = 0;
    float width = 0; // without spaces at the end
    float chanceWidth = 0;
    char32_t before = 0;
    const auto endLine = [&](size_t end, float lineWidth) {
        lines_.push_back({end, lineWidth});
        start = chance = end;
    };

    while (!text.empty()) {
        const char32_t code = take_character(text);
        if (code == '\n') {
            endLine(letters_.size(), width);
            pen = width = 0;
            before = 0;
            continue;
        }
        if (code < ' ')
            continue;

        Glyph& glyph = font.glyph(code);
        if (letters_.size() > start && may_break(before, code)) {
            chance = letters_.size();
            chanceWidth = width;
        }
        while (limit > 0 && code != ' ' && pen + glyph.advance > limit && letters_.size() > start) {
            if (chance == start) {
                chance = letters_.size();
                chanceWidth = width;
            }
            const float moved = chance < letters_.size() ? letters_[chance].pen.x : pen;
            endLine(chance, chanceWidth);
            for (size_t i = start; i < letters_.size(); ++i)
                letters_[i].pen.x -= moved;
            pen -= moved;
        }
        letters_.push_back({&glyph, {pen, 0}});
        pen += glyph.advance;
        if (code != ' ')
            width = pen;
        before = code;
    }
    endLine(letters_.size(), width);
}

} // namespace qelvo::engine
