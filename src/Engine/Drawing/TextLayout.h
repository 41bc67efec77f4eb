#pragma once

#include "Engine/Base/Geometry.h"

#include <string_view>
#include <vector>

namespace qelvo::engine {

class Font;
struct Glyph;

/// Their numbers stand in layout files.
enum class HorizontalAlignment { left, center, right };
enum class VerticalAlignment { top, center, bottom };

/// Where the letters of a text stand. Laying out another text of known letters allocates nothing.
class TextLayout {
public:
    struct Letter {
        Glyph* glyph;
        Point pen; // on the base line, from the lower left corner of the text's box
    };

    /// Line feeds break lines. A line wider than `box` goes on in the next one after a space, between Chinese
    /// characters, or, in a word that is too long itself, anywhere. A side of `box` that is 0 is free.
    void set(std::string_view text, Font& font, Size box, HorizontalAlignment, VerticalAlignment);

    const std::vector<Letter>& letters() const { return letters_; }
    /// The box, its free sides as large as the text.
    Size size() const { return size_; }

private:
    struct Line {
        size_t end; // in `letters_`
        float width;
    };

    void breakLines(std::string_view text, Font& font, float limit);

    std::vector<Letter> letters_;
    std::vector<Line> lines_;
    Size size_;
};

} // namespace qelvo::engine
