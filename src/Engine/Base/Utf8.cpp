/*
 * Decodes UTF-8 one character at a time from the front of a view that the caller keeps passing
 * back until it is empty.
 */
#include "Engine/Base/Utf8.h"

#include <bit>

namespace qelvo::engine {

char32_t take_character(std::string_view& text) {
    constexpr char32_t damaged = 0xFFFD;
    const auto first = static_cast<unsigned char>(text.front());
    // The leading one bits give the length: 0xE2 is 1110 0010, so three bytes, and the mask below
    // leaves 2. With 0x82 and 0xAC after it the loop makes 0x20AC.
    const size_t length = static_cast<size_t>(std::countl_one(first));
    if (length == 0) {
        text.remove_prefix(1);
        return first;
    }

    char32_t code = first & (0x7Fu >> length);
    bool good = length >= 2 && length <= 4 && length <= text.size();
    for (size_t i = 1; good && i < length; ++i) {
        const auto next = static_cast<unsigned char>(text[i]);
        good = (next & 0xC0) == 0x80;
        code = code << 6 | (next & 0x3F);
    }
    // What a shorter form could say, halves of UTF-16 pairs, beyond Unicode.
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    // `good` comes first, since a damaged length could index past `least`.
    if (!good || code < least[length] || (code >= 0xD800 && code < 0xE000) || code > 0x10FFFF) {
        text.remove_prefix(1);
        return damaged;
    }
    text.remove_prefix(length);
    return code;
}

} // namespace qelvo::engine
