#pragma once

#include "Engine/Base/Counted.h"
#include "Engine/Base/Geometry.h"

#include <cstdint>
#include <string>
#include <unordered_map>

namespace qelvo::engine {

/// A font whose letters are parts of a picture. Read once; labels share it. Its file is JSON:
///
///     {"lineHeight": 40, "page": "digits.png", "chars": {"48": [x, y, width, height, xOffset, yOffset,
///     advance]},
///      "kerning": [[first, second, amount]]}
class BitmapFont : public Counted {
public:
    struct Letter {
        Rect rect;    // in the page, y down
        Point offset; // from the pen at the top of the line, y down
        float advance = 0;
    };

    /// Null, with a line in the log, when the file is missing or no font.
    static BitmapFont* load(const std::string& path);
    /// Forgets all fonts; labels keep theirs.
    static void purge();

    float getLineHeight() const { return lineHeight_; }
    /// The full path of the picture.
    const std::string& getPage() const { return page_; }
    /// Null when the font hasn't got it.
    const Letter* find(char16_t code) const;
    /// What to add between two letters.
    float kerning(char16_t first, char16_t second) const;

private:
    bool read(const std::string& path);

    float lineHeight_ = 0;
    std::string page_;
    std::unordered_map<char16_t, Letter> letters_;
    std::unordered_map<uint32_t, float> kerning_; // first × 65536 + second
};

} // namespace qelvo::engine
