/*
 * Inserts and removes typedMark; scanning bytes is enough, because in UTF-8 '<' never occurs
 * inside a longer character. UIStyleStringSplitter relies on the mark standing directly behind it.
 */
#include "Foundation/StyleString/AsTyped.h"

#include "Foundation/Strings.h"

namespace qelvo {

std::string as_typed(std::string_view typed) {
    std::string text(typed.starts_with('@') ? typedMark : "");
    for (const char byte : typed) {
        text += byte;
        if (byte == '<')
            text += typedMark;
    }
    return text;
}

std::string without_typed_marks(std::string_view text) {
    std::string shown(text);
    strings::str_replace_all(shown, typedMark, "");
    return shown;
}

} // namespace qelvo
